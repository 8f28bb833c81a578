/*
 * Shows one item with its price, a buy button and a cancel button. For clothes, the shopper is
 * placed at the given spot and a smaller figure in the panel is dressed like them, then tryOn()
 * puts the item on both. Anything else appears as an icon.
 */
#include "Classes/Menu/shop/ShopPopupLayer.h"

#include "Classes/Menu/parts/ItemIcon.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "Classes/ui/widgets/PriceTag.h"

using namespace engine;

// A set comes off, and what the player wears below it shows again.
static void tryOn(Person& figure, ClothingKind kind, const std::string& tag) {
    // A hat or a set may have hidden the hair, so this is undone before anything new goes on.
    // Either half of the hair may be missing.
    figure.removeHat();
    for (Hair* hair : {figure.frontHair(), figure.backHair()})
        if (hair) hair->setVisible(true);
    // A new hairstyle leaves the set on. For other kinds, the worn top, bottoms and shoes are
    // looked up in the inventory and put back on.
    if (StoreVal::shared()->equippedSetItem && kind != ClothingKind::Hair) {
        const ItemDataManager& items = *ItemDataManager::shared();
        for (const ItemTab tab : {tabTop, tabBottom, tabShoes})
            for (const int position : items.invenIndex[tab]) {
                const ItemData& piece = items.invenList[position];
                if (const auto of = clothingOf(piece.tag); of && piece.isWorn()) figure.wear(*of, piece.tag);
            }
    }
    // This comes last, so that the piece being tried wins over a worn one of the same kind from
    // the loop above.
    figure.wear(makeClothes(kind, figure.gender, tag));
}

ShopPopupLayer::ShopPopupLayer(Person& shopper, int spotIndex, const ItemData& item, Price price,
                               std::function<void()> buy) {
    shopper.setStopAnim();
    shopper.rootNode()->setScaleX(-storeyScale);
    // Spots are 275 apart: spot 0 stands at x = 405, spot 1 at 680, spot 2 at 955.
    shopper.setPosition(275 * float(spotIndex) + 405, 20);

    Sprite* panel = put(sprite("Furniture/UI/Frame_Itemadd.png"), {.at = screenMiddle});
    const auto kind = clothingOf(item.tag);
    if (kind) {
        Person* preview = panel->put(dressedFigure(shopper.look()), {.at = {125, 90}, .scale = 0.8f});
        // The shopper may be wearing something that was only tried on, so the preview copies what
        // the figure has on now, with pieces of its own.
        for (const auto worn : {ClothingKind::Hair, ClothingKind::Face, ClothingKind::Top,
                                ClothingKind::Bottoms, ClothingKind::Shoes})
            preview->wear(makeClothes(worn, shopper.gender, shopper.worn(worn).id));
        for (Person* figure : {&shopper, preview}) tryOn(*figure, *kind, item.tag);
    } else {
        panel->put(itemIcon(item, 0.8f), {.at = {125, 155}});
    }
    panel->put(fitted(styledLabel(item.nick, rimmed(32, brownInk)), 370), {.at = {205, 285}});
    panel->put(styledLabel(std::to_string(price.amount), rimmed(28, brownInk)),
               {.at = {190, 55}, .anchor = byRight});
    panel->put(currencyIcon(price), {.at = {55, 55}, .z = 7});

    // Only clothes can count as owned here. An owned piece gets the "card_own" caption and no
    // action, so it cannot be bought twice from this box.
    const bool owned = kind && ItemDataManager::shared()->getItemData_Inven(item.tag);
    addButton("UI/Dialog/Button_Green_4_", owned ? "card_own" : "beauty_buy", greenInk, 370,
              owned ? nullptr : std::move(buy));
    addButton("UI/Dialog/Button_Gray_4_", "general_cancel", {84, 79, 73}, 275,
              [this] { removeinfoBoxAndExit(); });
}

void ShopPopupLayer::addButton(const std::string& picture, const char* caption, Color outline, float y,
                               std::function<void()> tapped) {
    controls
        .add(captionedButton(*this, picture, textLabel(caption, rimmed(32, outline)), {.at = {735, y}},
                             std::move(tapped)))
        .tapLimit = 10;
}
