/*
 * Lists the foods that the shop's seller can make here, each with its amount, price, experience
 * and ingredients for the chosen time. displayMode_ counts the times from 0, while the calls to
 * displays and stands take it plus 1. A tap on an open time moves the check mark and rebuilds the
 * whole list, since the amounts depend on the time. The button closes this layer and puts the
 * set-up in its place, with the shop's stands carrying the time over; the cross only closes it.
 */
#include "Classes/Menu/food/DisplayListLayer.h"

#include "Classes/Menu/food/DisplaySetUp.h"
#include "Classes/Menu/food/FoodParts.h"
#include "Classes/data/design/Foods.h"
#include "Classes/data/design/Ingredients.h"
#include "Classes/data/design/StandFoods.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/Displays.h"
#include "Classes/data/rules/Stock.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/shop/Stands.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "engine/scene/ScrollView.h"

using namespace engine;

static constexpr Size window{1147, 441};
static constexpr float rowWidth = 300;

DisplayListLayer::DisplayListLayer(VozaziFloor& shop, std::string standUuid, bool guided)
    : shop_(&shop), standUuid_(std::move(standUuid)) {
    setTouchEnabled(!guided);
    setUI();
    setList();
}

void DisplayListLayer::setUI() {
    put(sprite("Display/UI/Ingredient_Display_Main_2.png"), {.at = screenMiddle});
    put(sprite(inLanguage("Display/UI/Ingredient_Display_Title")), {.at = {75, 665}, .anchor = byLeft});

    controls.add(closingCross(*this, {.at = {1235, 675}, .z = 2}, [this] { Exit_displayLayer(); })).tapLimit =
        40;
    controls
        .add(captionedButton(*this, "UI/Dialog/Button_Green_1_",
                             textLabel("display_display", rimmed(40, greenInk)), {.at = {1122, 93}, .z = 3},
                             [this] { setUI_display_mode(); }))
        .tapLimit = 10;

    // timeCheck_ and the touch areas' left[] have six places, so timeCount must not grow beyond
    // that.
    for (int mode = 0; mode < displays::timeCount; ++mode) addTime(mode);
    listScroll_ =
        put(make<ScrollView>(window, nullptr, ScrollView::Axis::Horizontal), {.at = {66.5f, 164.5f}, .z = 6});
}

void DisplayListLayer::addTime(int mode) {
    constexpr float left[] = {77, 237, 395, 552, 710, 868};
    const float x = 158 * float(mode);
    // The times are in seconds: 1800 reads as 30 minutes, while 10800 gives 180 minutes and reads
    // as 3 hours.
    const int minutes = Display::times[mode] / 60;
    const bool open = displays::isOpen(mode + 1, shop_->furniture().seller());

    TextStyle style = brownText(32, true);
    if (!open) style.color = {190, 162, 149};
    put(styledLabel(minutes < 60 ? std::to_string(minutes) + textOf("general_minute")
                                 : std::to_string(minutes / 60) + textOf("general_hour"),
                    style),
        {.at = {167 + x, 93}, .z = 2});
    if (!open) put(sprite("Display/UI/Frame_Lock_Time.png"), {.at = {144 + x, 93}, .z = 1});
    timeCheck_[mode] = put(sprite("UI/Dialog/Gift_Check.png"), {.at = {113 + x, 100}, .z = 5, .scale = 0.6f});
    timeCheck_[mode]->setVisible(mode == displayMode_);

    // Closed times get a touch area too; check_time_visible() turns their taps away.
    controls.add({.picture = touchArea(*this, {left[mode], 64, 135, 65}),
                  .tapped = [this, mode] { check_time_visible(mode); },
                  .acts = Acts::onPress});
}

void DisplayListLayer::setList() {
    listScroll_->content()->removeAll();
    const Card* seller = shop_->furniture().seller();
    if (!seller) return;
    int rows = 0;
    for (const int code : seller->attributeSlots) {
        const int food = foodRow(code);
        // Skips a slot whose code has no food, which is row 0, and foods that belong to another
        // shop.
        if (!food || foodAt(food)->shop() != shop_->getVozazi()) continue;
        if (rows)
            listScroll_->content()->put(sprite("Display/UI/Display_list_Line.png"),
                                        {.at = {rowWidth * float(rows), 225}, .z = 3});
        // Only foods that are shown count, so the cards lie side by side without gaps, with a line
        // before each but the first.
        addList(food, rows++, *seller);
    }
    // Three rows take 900 of the window's 1147 and need no scrolling; four make the content 1200 +
    // 247 = 1447 wide.
    if (rows >= 4) listScroll_->setContentSize({rowWidth * float(rows) + 247, window.h});
}

void DisplayListLayer::addList(int food, int row, const Card& seller) {
    const int amount = displays::amount(displayMode_ + 1, seller, shop_->getSpending());
    // A food can be displayed only if one of the shop's stands is for it. Stock alone isn't
    // enough: without a stand the card is tinted, and the lock at the end is put over it.
    const bool available =
        std::ranges::any_of(shop_->furniture().pieces(PieceKind::stand),
                            [&](const ItemData* stand) { return foodRowOfStand(stand->tag) == food; });
    const bool ok = available && displays::inStock(food, amount);
    const Color tint = ok ? white : Color{180, 180, 180};
    const auto redUnless = [](bool fine, TextStyle style) {
        if (!fine) style.color = {226, 42, 37}, style.outline = white;
        return style;
    };

    Node& card = *listScroll_->content()->put(make<Node>(), {.at = {rowWidth * float(row), 0}});
    const auto picture = [&](const std::string& name, Vec2 place, int z) {
        card.put(sprite("Display/UI/" + name + ".png"), {.at = place, .z = z});
    };
    const auto label = [&](const std::string& text, const TextStyle& style, Vec2 place, int z) {
        return card.put(styledLabel(text, style), {.at = place, .z = z});
    };
    picture("Display_list_BG", {150, 245}, 1);
    card.put(foodPicture(food), {.at = {150, 245}, .z = 3, .scale = 0.8f})->setColor(tint);
    fitted(label(foodName(food), redUnless(ok, brownText(36, true)), {150, 400}, 0), rowWidth - 20);
    for (Sprite* star : putStars(card, seller.strengthenNum, {150, 350})) star->setColor(tint);
    label("x" + std::to_string(amount), redUnless(ok, rimmed(34, brownInk)), {225, 300}, 5);

    picture("Reward_Icon_Coin2", {52, 153.5f}, 2);
    label(std::to_string(boosted(seller, foodAt(food)->price)), rimmed(28, brownInk), {102, 153.5f}, 2);
    picture("Reward_Icon_XP2", {172, 154.5f}, 2);
    label(std::to_string(foodAt(food)->exp), rimmed(28, brownInk), {222, 153.5f}, 2);

    picture("Ingredient_list", {150, 65.5f}, 1);
    label(textOf("display_consume_ingredient"), {.size = 26, .color = white}, {150, 105.5f}, 2);
    float x = 65;
    for (const IngredientKind* kind : displays::ingredientsOf(food)) {
        card.put(sprite(kind->displayPicture()), {.at = {x, 50.5f}, .z = 2, .scale = 0.9f})->setColor(tint);
        // Each ingredient is needed as often as the food's amount: with 8 held and 10 to make,
        // 8/10 stands in red.
        const int held = stock::count(kind->type);
        fitted(label(std::to_string(held) + "/" + std::to_string(amount),
                     redUnless(held >= amount, brownText(20)), {x, 30.5f}, 3),
               83);
        x += 85;
    }
    if (available) return;
    picture("Frame_Lock_DP", {150, 158.5f}, 5);
    label(textOf("display_not"), {.size = 28, .color = {253, 189, 66}, .outlineWidth = 3}, {164, 153.5f}, 8);
}

void DisplayListLayer::check_time_visible(int mode) {
    if (!displays::isOpen(mode + 1, shop_->furniture().seller())) return;
    // The old mark is hidden first, because the next line overwrites displayMode_ inside the
    // index.
    timeCheck_[displayMode_]->setVisible(false);
    timeCheck_[displayMode_ = mode]->setVisible(true);
    setList();
}

void DisplayListLayer::setUI_display_mode() {
    // Without a parent there is nowhere to put the set-up. The time is checked here too, because
    // displayMode_ starts at 0 without a check.
    if (!parent() || !displays::isOpen(displayMode_ + 1, shop_->furniture().seller())) return;
    // Taken before close(), for the set-up goes into the same parent.
    Node* display = parent();
    close(modeKept);
    // The time is chosen before the set-up is made, as its constructor reads it back from the
    // stands.
    shop_->stands().choose(displayMode_ + 1);
    shop_->displayStateCheck();
    display->add(make<DisplaySetUp>(*shop_), 101);
    shop_->stands().set_display_mode(standUuid_);
}

void DisplayListLayer::Exit_displayLayer() { close(modeBuilding); }
