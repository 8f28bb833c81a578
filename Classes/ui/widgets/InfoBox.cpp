/*
 * Fills a confirm box with one of the game's questions or notices. pick() looks a question up by
 * its text key in the table, which gives the title and the function for a yes, and binds that
 * function to the storey and the price. Those functions leave the game, finish work for diamonds,
 * or close the popups and open the screen where the lacking thing is found. Notices bypass the
 * table and go to fill() or to a prize panel. The storey has to be set before a question is
 * picked, because pick() copies it.
 */
#include "Classes/ui/widgets/InfoBox.h"

#include "Classes/data/player/Texts.h"
#include "Classes/data/records/InterActionData.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/TimedWork.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/Screens.h"
#include "engine/Loop.h"
#include "engine/system/Log.h"

using namespace engine;
using screen::Shop;

namespace {

// --- What a yes does, with the storey and the price that the box is about

void leaveGame(int, int) { loop().quit(); }

// The work is looked up when the yes comes, not when the box opens; if there is none by then,
// nothing is paid. A payment that fails leads to the box about lacking diamonds.
void finishAtOnce(int floor, int price) {
    const InterActionData* work = buildingWork(floor);
    if (work && !finishWork(*work, price)) InfoBox::showLack(*runningBuilding(), Lack::Diamonds);
}

// To where the player can get what is lacking. What stands in the way closes.
void goTo(const Destination& place) {
    Building* building = runningBuilding();
    if (!building) return;
    // Closing comes before opening, or the new screen could be closed along with the old ones.
    popups().closeAll();
    building->screens().open(place);
}

// The tab is a template argument so that each currency yields a plain function that fits the
// table's pointer. The price is not needed here.
template<Shop::ChargeTab tab> void buy(int floor, int) {
    goTo(Shop{.page = ShopPageId::charge, .tab = tab, .floor = floor});
}

void fetchIngredients(int, int) { goTo(screen::Ingredients{}); }

void placeCard(int floor, int) { goTo(screen::Cards{.view = screen::Cards::placement, .floor = floor}); }

// Keys must be unique, since the search takes the first match. A row without a function asks its
// question, but a yes leads nowhere from here.
constexpr struct Question {
    std::string_view text;
    const char* title;
    void (*yes)(int floor, int price) = nullptr;
} questions[] = {
    {"general_lack_gold", "general_no_gold", buy<Shop::gold>},
    {"general_lack_diamond", "general_no_diamond", buy<Shop::diamonds>},
    {"general_lack_heart", "general_confirm", buy<Shop::hearts>},
    {"general_lack_ingredient", "general_confirm", fetchIngredients},
    {"card_notice1", "general_confirm", placeCard},
    {"building_add_complete", "general_confirm", finishAtOnce},
    {"building_extend_complete", "general_confirm", finishAtOnce},
    {"general_exit_notice", "general_game_exit", leaveGame},
    {"vozazi_still_play", "general_confirm"},
    {"luxury_notice_refresh", "luxury_refresh"},
    {"luxury_notice_curtain_open", "luxury_title_curtain_open"},
};

} // namespace

InfoBox& InfoBox::over(Building& building, int floor) {
    InfoBox* box = create();
    box->floor_ = floor;
    building.gate().takeTouch();
    // Only the plain building mode is changed; a screen that has already set another mode keeps
    // it.
    if (building.gate().mode() == modeBuilding) building.setMode(modeFull);
    building.display()->add(box, 9999);
    return *box;
}

InfoBox& InfoBox::showLack(Building& building, Lack lack, int floor) {
    InfoBox& box = over(building, floor);
    // Every lack other than gold gets the diamond question. This is the SetUI_Cash without a
    // price, which leads to the shop, not the one that offers to pay.
    lack == Lack::Gold ? box.SetUI_Gold() : box.SetUI_Cash();
    return box;
}

void InfoBox::pick(std::string_view question, std::optional<Price> price) {
    // The question must be a key of the table, as the result of the search is used unchecked. For
    // example, SetUI_Cash(30) on storey 2 picks "building_extend_complete", and a yes calls
    // finishAtOnce(2, 30); on storey 0 it picks "building_add_complete". The storey is copied now,
    // so a later setFloor() doesn't change the answer.
    const auto& [text, title, yes] = *std::ranges::find(questions, question, &Question::text);
    fill(price ? DialogText::paying(title, text, *price) : DialogText{title, std::string(text)},
         [yes, floor = floor_, amount = price.value_or(Price{}).amount] {
             if (yes) yes(floor, amount);
         });
}

// --- Ready texts

void InfoBox::setUI_generalOK(const std::string& title, const std::string& text) {
    fill({.title = title, .text = text, .question = false});
}

void InfoBox::setUI_generalOKCancel(const std::string& title, const std::string& text, int tag, Answer yes) {
    fill({.title = title, .text = text}, std::move(yes));
    setTag(tag);
}

void InfoBox::setUI_getItem(const std::string& title, const std::string& text, int kind, int amount) {
    // Any kind other than gold and diamonds is shown as hearts.
    Sprite* picture = sprite(kind == giftGold       ? "UI/Dialog/Quest/Quest_Coin.png"
                             : kind == giftDiamonds ? "UI/Dialog/Quest/Quest_Cash.png"
                                                    : "UI/Dialog/Mail/Mail_Heart.png");
    // Held by its right edge, so "x5" and "x5000" both end at 160 and longer amounts grow to the
    // left.
    picture->put(styledLabel("x" + std::to_string(amount), outlined(32, white, brownInk, 4)),
                 {.at = {160, 20}, .anchor = byRight, .z = 1});
    fill({.title = title, .text = text, .picture = picture, .question = false});
}

// --- Notices

void InfoBox::SetUI_Event(int kind) {
    static constexpr const char* texts[] = {"event_wreath_info3", "event_chrismas_info3",
                                            "event_clear_reward"};
    // Kinds 0 to 2 have a text. Any other, such as -1 or 3, is logged and shown with the text of
    // kind 1.
    if (kind < 0 || kind >= int(std::size(texts))) {
        log("unknown event %d", kind);
        kind = 1;
    }
    setUI(texts[kind]);
}

// On a panel with a light behind it.
DialogPanel& InfoBox::showPrize(const std::string& text, Node* picture) {
    auto* panel = make<DialogPanel>("Temp/boxopen_BG_1.png");
    add(panel);
    const auto [w, h] = panel->size();
    panel->put(makeRays(125), {.at = screenMiddle, .z = -1, .scale = 0.6f});
    panel->put(textLabel("luxury_title_curtain_result", rimmed(40, {133, 51, 66})),
               {.at = {w / 2, h - 160}, .z = 1});
    panel->put(styledLabel(text, brownText(30).centred()), {.at = {w / 2, h * 0.68f}, .z = 1});
    panel->put(picture, {.at = {w / 2, h / 2 - 15}});
    // The button takes the same way out as backPressed(), so both must stay fit for closing a
    // prize.
    controls.add(panel->addConfirm([this] { backPressed(); }, {w / 2, 185}));
    return *panel;
}

void InfoBox::SetUI_MyShopResult(const ItemData& item, Node* picture) {
    // The name comes from the item table by tag; the item's own name stands in when the table has
    // no entry.
    const ItemData* definition = ItemDataManager::shared()->getItemData_All(item.tag);
    showPrize(definition ? definition->nick : item.nick, picture);
}

void InfoBox::SetUI_MyShopResult_Overlap(bool diamonds) {
    const char* currency = diamonds ? "UI/Dialog/Quest/Quest_Cash.png" : "UI/Dialog/Quest/Quest_Coin.png";
    DialogPanel& panel = showPrize(textOf("luxury_overlap_result"), sprite(currency));
    const auto [w, h] = panel.size();
    // The amounts are only drawn, and nothing is credited here. Whoever grants the compensation
    // has to keep to the same 10 diamonds or 60000 gold.
    panel.put(styledLabel(diamonds ? "10" : "60000", outlined(40, black, white)),
              {.at = {w / 2, h * 0.385f}});
}
