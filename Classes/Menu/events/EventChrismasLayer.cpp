/*
 * Runs a shop where snowflakes buy furniture and diamonds buy snowflakes. The board is one picture
 * with touch areas laid over it. A tap on goods opens the item's box if the player holds enough,
 * and otherwise a question that leads to the sheet of packs, which the shop's button opens too.
 * Successful purchases of both kinds end in showCount, which renews the number and tells the
 * owner. While itemFrame_ is set, an item's box is open and the areas are off.
 */
#include "Classes/Menu/events/EventChrismasLayer.h"

#include "Classes/Menu/events/EventBoards.h"
#include "Classes/Menu/parts/ItemIcon.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/ui/widgets/InfoBox.h"

using namespace engine;
using snowflakes::Item, snowflakes::Pack;

static constexpr const char* snowflake = "UI/Dialog/Event/Chrismas/event_christmas_Point.png";

static std::string pieces(int count) { return std::to_string(count) + textOf("ingredient_unit"); }
static std::string nameOf(const Pack& pack) {
    return textOf("event_chrismas_material") + " " + pieces(pack.flakes);
}

EventChrismasLayer::EventChrismasLayer(std::function<void()> counted) : counted_(std::move(counted)) {
    StoreVal::shared()->load_current_time_session();
    setUI_ShopType();
}

// --- The shop. Its goods and its button are part of the picture.

void EventChrismasLayer::setUI_ShopType() {
    Node& shop =
        *put(sprite("UI/Dialog/Event/Chrismas/event_christmas_BG.png"), {.at = screenMiddle, .z = 1});
    addPetals(shop, 60, -60);
    addCross(*this, {.at = {1095, 622}, .z = 2}, 200, [this] { close(modeBuilding); });
    snowCountLabel_ =
        shop.put(styledLabel(std::to_string(snowflakes::held()), rimmed(34, black)), {.at = {640, 225}});

    for (const Item& item : snowflakes::items) {
        shop.put(styledLabel(pieces(item.price), rimmed(20.5f, black)), {.at = item.priceTag});
        // What the player holds is read at the tap, so snowflakes bought since the shop opened
        // count. Holding exactly the price is enough. The handler keeps a reference into
        // snowflakes::items, which must therefore stay in place as long as the layer lives.
        addArea(item.corner, {130, 140},
                [this, &item] { snowflakes::held() < item.price ? SetUI_lack_Snow() : buyItem_UI(item); });
    }
    shop.put(textLabel("event_chrismas_button1", rimmed(25, tealInk)), {.at = {660, 155}});
    addArea({530, 125}, {220, 45}, [this] { Snow_purchase_frame_create(); });

    shop.put(textLabel("event_chrismas_info1", {.size = 22, .color = {0, 0, 70}}), {.at = {640, 90}});
    shop.put(textLabel("event_chrismas_info2", {.size = 22, .color = {226, 78, 60}}), {.at = {640, 60}});
    shop.put(textLabel("event_chrismas_info4", rimmed(14, black)), {.at = {640, 267}});
}

void EventChrismasLayer::addArea(Vec2 corner, Size size, Tapped tapped) {
    controls.add({.picture = touchArea(*this, {corner.x, corner.y, size.w, size.h}),
                  .tapped = std::move(tapped),
                  .enabled = [this] { return !itemFrame_; }});
}

// Runs after each successful purchase. The label is renewed before the owner's function is called,
// and that function may be empty.
void EventChrismasLayer::showCount() {
    snowCountLabel_->setText(std::to_string(snowflakes::held()));
    if (counted_) counted_();
}

// --- An item's box, beside which the cross goes on working

static void addWorth(Node& card, const char* icon, float x, int value) {
    card.put(sprite(icon), {.at = {x, 110}, .z = 3});
    const TextStyle style = outlined(20, value < 0 ? Color{255, 90, 67} : brownInk, white, 2, true);
    // A negative number brings its own minus sign, so only the others get a plus: -5 gives "-5" in
    // red, 0 gives "+0" in brown.
    card.put(styledLabel((value < 0 ? "" : "+") + std::to_string(value), style),
             {.at = {x + 10, 110}, .anchor = byLeft, .z = 4});
}

void EventChrismasLayer::buyItem_UI(const Item& item) {
    const ItemData* definition = ItemDataManager::shared()->getItemData_All(item.tag);
    // Without a definition no box opens. Returning before itemFrame_ is set matters, as the touch
    // areas would otherwise stay off with nothing to close.
    if (!definition) return;
    // The card and both buttons hang on this one node, so removing it clears the whole box.
    // Setting the pointer also turns the touch areas off.
    itemFrame_ = put(make<Node>(), {.z = 9999});
    Node& card = *itemFrame_->put(sprite("Furniture/UI/Frame_Itemadd.png"), {.at = screenMiddle});
    card.put(styledLabel(definition->nick, rimmed(32, brownInk, true)), {.at = {205, 285}, .z = 3});
    card.put(itemIcon(*definition, definition->anim ? 0.7f : 0.8f), {.at = {123, 155}, .z = 2});
    addWorth(card, "UI/Dialog/Signboard/Icon_Fascination.png", 70, definition->attraction);
    addWorth(card, "UI/Dialog/Signboard/Icon_Purchasing_power.png", 150, definition->spending);
    card.put(sprite(snowflake), {.at = {55, 55}, .scale = 0.5f});
    card.put(styledLabel(std::to_string(item.price), rimmed(28, brownInk)),
             {.at = {190, 55}, .anchor = byRight});

    addButton(*itemFrame_, "UI/Dialog/Button_Blue_2_", textLabel("beauty_buy", rimmed(32, tealInk)),
              {.at = {730, 375}}, [this, &item] {
                  // The number changes only if the purchase succeeds, but the box closes either
                  // way. Closing comes last because it removes the node that holds the tapped
                  // button.
                  if (snowflakes::buyItem(item)) showCount();
                  remove_Item_purchase_frame();
              });
    addButton(*itemFrame_, "UI/Dialog/Button_Gray_1_", textLabel("general_cancel", rimmed(32, {84, 79, 73})),
              {.at = {730, 275}}, [this] { remove_Item_purchase_frame(); });
}

// Clears the pointer as it removes the node, so the touch areas work again and no pointer to a
// removed node is left. A box must be open, since the pointer is used without a test.
void EventChrismasLayer::remove_Item_purchase_frame() { std::exchange(itemFrame_, nullptr)->remove(); }

// --- Snowflakes for diamonds

static Node* packTile(const Pack& pack) {
    auto* tile = make<Sprite>(pictures().frame("MainStore_ItemTab_Cash_2.png"));
    tile->put(sprite(snowflake), {.at = {117.5f, 185}});
    tile->put(styledLabel(std::to_string(pack.diamonds), {.size = 30, .color = brownInk}),
              {.at = {205, 40}, .anchor = byRight});
    tile->put(styledLabel(nameOf(pack), brownText(25).centred(215)), {.at = {117.5f, 330}});
    return tile;
}

namespace {
// Makes the two inherited names public, so that EventChrismasLayer can add the cross and the packs
// to the sheet from outside its class.
struct Sheet : TapPopup {
    using TapPopup::addCross, TapPopup::controls;
};
} // namespace

void EventChrismasLayer::Snow_purchase_frame_create() {
    Sheet* sheet = put(make<Sheet>(), {.z = 1000});
    sheet->put(sprite("UI/Dialog/Event/Chrismas/event_buy_BG.png"), {.at = screenMiddle});
    sheet->put(textLabel("event_chrismas_button1", {.size = 35, .color = white}),
               {.at = {140, 585}, .anchor = byLeft});
    // Closes the sheet alone; the shop below it stays.
    sheet->addCross(*sheet, {.at = {1166, 613}}, 200, [sheet] { sheet->close(modeKept); });
    float x = 280;
    // The tiles stand 240 apart from x 280 on: 280, 520, 760. Buying a pack doesn't close the
    // sheet, so the player can go on to another.
    for (const Pack& pack : snowflakes::packs) {
        sheet->controls.add({.picture = sheet->put(packTile(pack), {.at = {x, 335}}),
                             .tapped = [this, &pack] { SetUI_buy_Snow(pack); }});
        x += 240;
    }
}

void EventChrismasLayer::SetUI_buy_Snow(const Pack& pack) {
    // The pack's name, built by nameOf as on its tile, takes the place of the @@@ in the question.
    ConfirmBox::ask(this,
                    {.text = textOf("event_chrismas_info5", {{"@@@", nameOf(pack)}}),
                     .price = Price::cash(pack.diamonds)},
                    [this, &pack] {
                        // A purchase that fails is taken as a lack of diamonds, and the count is
                        // left as it was.
                        if (snowflakes::buySnow(pack)) return showCount();
                        InfoBox::showLack(*building(), Lack::Diamonds);
                    });
}

void EventChrismasLayer::SetUI_lack_Snow() {
    ConfirmBox::ask(this, {.text = "event_chrismas_info6"}, [this] { Snow_purchase_frame_create(); });
}
