#include "Classes/Menu/shop/ShopPopupLayer.h"

#include "Classes/Menu/parts/ItemIcon.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

// A set comes off, and what the player wears below it shows again.
static void tryOn(Person& figure, ClothingKind kind, const std::string& tag) {
    figure.removeHat();
    for (Hair* hair : {figure.frontHair(), figure.backHair()})
        if (hair) hair->setVisible(true);
    if (StoreVal::shared()->equippedSetItem && kind != ClothingKind::Hair) {
        const ItemDataManager& items = *ItemDataManager::shared();
        for (const ItemTab tab : {tabTop, tabBottom, tabShoes})
            for (const int position : items.invenIndex[tab]) {
                const ItemData& piece = items.invenList[position];
                if (const auto of = clothingOf(piece.tag); of && piece.max_val == "100")
                    figure.wear(*of, piece.tag);
            }
    }
    figure.wear(makeClothes(kind, figure.gender, tag));
}

ShopPopupLayer::ShopPopupLayer(Person& shopper, int spotIndex, const ItemData& item, Price price,
                               std::function<void()> buy) {
    shopper.setStopAnim();
    shopper.rootNode()->setScaleX(-storeyScale);
    shopper.setPosition(275 * float(spotIndex) + 405, 20);

    Sprite* panel = put(make<Sprite>(pictures().file("Furniture/UI/Frame_Itemadd.png")), {.at = {640, 360}});
    const auto kind = clothingOf(item.tag);
    if (kind) {
        Person* preview = panel->put(dressedFigure(shopper.look()), {.at = {125, 90}, .scale = 0.8f});
        for (const auto worn : {ClothingKind::Hair, ClothingKind::Face, ClothingKind::Top,
                                ClothingKind::Bottoms, ClothingKind::Shoes})
            preview->wear(makeClothes(worn, shopper.gender, shopper.worn(worn).id));
        for (Person* figure : {&shopper, preview}) tryOn(*figure, *kind, item.tag);
    } else {
        panel->put(itemIcon(item, 0.8f), {.at = {125, 155}});
    }
    const auto label = [](const std::string& text, float size) {
        return styledLabel(text, {.size = size, .color = white, .outline = brownInk, .outlineWidth = 3});
    };
    panel->put(label(item.nick, 32), {.at = {205, 285}});
    panel->put(label(std::to_string(price.amount), 28), {.at = {190, 55}, .anchor = Vec2{1, 0.5f}});
    panel->put(
        Sprite::file(price.diamonds ? "UI/Dialog/Confirm/Icon_Cash.png" : "UI/Dialog/Confirm/Icon_Coin.png"),
        {.at = {55, 55}, .z = 7});

    const bool owned = kind && ItemDataManager::shared()->getItemData_Inven(item.tag);
    addButton("UI/Dialog/Button_Green_4_", owned ? "card_own" : "beauty_buy", greenInk, 370,
              owned ? nullptr : std::move(buy));
    addButton("UI/Dialog/Button_Gray_4_", "general_cancel", {84, 79, 73}, 275,
              [this] { removeinfoBoxAndExit(); });
}

void ShopPopupLayer::addButton(const std::string& picture, const char* caption, Color outline, float y,
                               std::function<void()> tapped) {
    Sprite* button = put(make<Sprite>(pictures().file(picture + "1.png")), {.at = {735, y}});
    button->put(textLabel(caption, {.size = 32, .color = white, .outline = outline, .outlineWidth = 3}),
                {.at = {button->size().w / 2, button->size().h / 2}});
    controls.add({.picture = button,
                  .normal = picture + "1.png",
                  .pressed = picture + "2.png",
                  .tapped = std::move(tapped),
                  .tapLimit = 10});
}
