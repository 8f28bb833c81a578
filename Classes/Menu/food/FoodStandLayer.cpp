#include "Classes/Menu/food/FoodStandLayer.h"

#include "Classes/Menu/food/FoodParts.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/design/Ingredients.h"
#include "Classes/data/design/StandFoods.h"
#include "Classes/data/player/Durations.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/Displays.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/data/rules/Stock.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/shop/Stands.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/ui/Screens.h"
#include "Classes/ui/widgets/InfoBox.h"

using namespace engine;

FoodStandLayer::FoodStandLayer(VozaziFloor& shop, const ItemData& stand, const screen::FoodStand& how)
    : shop_(&shop) {
    setTouchEnabled(!how.guided);
    const int food = foodRowOfStand(stand.tag);
    const auto running = shop.stands().displayOn(stand.uuid);
    if (!running && !how.guided) {
        createEmptyUI(food);
        return;
    }
    createSellingUI(*shop.furniture().spriteOf(stand.uuid), food, how);
    if (!running) return;
    displayUuid_ = running->uuid;
    timeLabel_->setText(durationText(running->remaining()));
    schedule("countdown", 0.2f, [this](float) { tick(); });
}

void FoodStandLayer::touchBegan(const Touch& touch) {
    if (!controls.began(touch) && !panel_->box().contains(touch.at())) close(modeBuilding);
}

// --- A stand that sells

// How far the panel keeps from the stand at a zoom.
static float distanceAt(float zoom, bool below) {
    if (zoom > 1.35f || zoom < 0.24f) return 0;
    if (below) return 100 * zoom - (zoom > 0.9f ? 10.f : zoom > 0.4f ? 25.f : 15.f) / zoom;
    return 100 * zoom + (zoom > 0.9f ? 10.f : zoom > 0.3f ? 30.f : 25.f) / zoom;
}

void FoodStandLayer::createSellingUI(const Node& stand, int food, const screen::FoodStand& how) {
    const bool below = how.below;
    panel_ = storeyPicture(below ? "Display/UI/State_BG_Up.png" : "Display/UI/State_BG_Down.png");
    const auto [w, h] = panel_->size();
    const Vec2 over = shop_->objectLayer()->toWorld(stand.position() + Vec2{0, 130});
    const float distance = distanceAt(shop_->parent()->scale(), below);
    // The tutorial's highlight has a fixed place.
    const float y = how.guided ? 300 - distance : below ? over.y - 200 - distance : over.y + distance;
    // A stand at the screen's edge would take the buttons out of reach.
    put(panel_, {.at = {std::clamp(over.x, w / 2, 1280 - w / 2), std::clamp(y, h / 2, 720 - h / 2)}, .z = 1});

    const float o = below ? -23 : 0;
    panel_->put(foodPicture(food), {.at = {117, 162 + o}, .z = 1, .scale = 0.6f});
    fitInto(*panel_->put(styledLabel(foodName(food), brownText(24)), {.at = {189, 248.5f + o}, .z = 3}),
            w - 40);
    timeLabel_ = panel_->put(textLabel("display_selling", brownText(24)), {.at = {115, 81.5f + o}, .z = 3});

    const auto button = [&](const char* picture, float height, const char* tag, Color rim, auto ask) {
        Label* caption = textLabel(tag, whiteText(25, false, rim));
        Control& control = controls.add(putButton(*panel_, picture, {280, height + o}, caption));
        fitInto(*caption, control.picture->size().w - 14);
        control.tapLimit = 10;
        control.tapped = [this, ask] {
            if (const auto running = display(); running && !running->isOver()) (this->*ask)();
        };
        return control.picture.get();
    };
    button("UI/Dialog/Button_Gray_1_", 180, "food_throw", greyInk, &FoodStandLayer::Set_UI_throw_infobox);
    instantButton_ = button("UI/Dialog/Button_Blue_2_", 100, "ingredient_Immediate", {51, 126, 126},
                            &FoodStandLayer::Set_UI_instant_infobox);
}

std::optional<Display> FoodStandLayer::display() const {
    const InterActionData* record = interactions::find(displayUuid_);
    return record ? Display::read(*record) : std::nullopt;
}

void FoodStandLayer::tick() {
    const auto running = display();
    if (!running) return close(modeBuilding);
    if (!running->isOver()) return timeLabel_->setText(durationText(running->remaining()));
    timeLabel_->setText(textOf("general_sell") + " " + textOf("general_complete"));
    fitInto(*timeLabel_, 170);
    unschedule("countdown");
}

void FoodStandLayer::Set_UI_throw_infobox() {
    ConfirmBox::ask(this, {.title = "ingredient_Immediate", .text = "food_throw_warning"}, [this] {
        if (const auto running = display(); running && shop_->stands().throwAway(*running))
            close(modeBuilding);
    });
}

void FoodStandLayer::Set_UI_instant_infobox() {
    const Price price = Price::cash(display()->finishPrice());
    if (Purchase{price}.refusal()) return lackDiamonds();
    const std::string text =
        textOf("general_use_diamond", {{"@@@ ", ""}, {"@@@", ""}}) + "\n" + textOf("display_notice_instant");
    ConfirmBox::ask(this, {.title = "ingredient_Immediate", .text = text, .price = price}, [this] {
        if (const auto running = display(); running && shop_->stands().sellAtOnce(*running))
            close(modeBuilding);
    });
}

void FoodStandLayer::lackDiamonds() {
    InfoBox* box = InfoBox::create();
    box->SetUI_Cash();
    box->restoreMode = modeBuilding;
    building()->display()->add(box, 99999);
    building()->setMode(modeFull);
    close(0);
}

// --- An empty stand

static void putIngredients(Node& panel, int food, int needed) {
    constexpr Vec2 places[] = {{690, 460}, {800, 460}, {910, 460}};
    const Vec2* place = places;
    for (const IngredientKind* kind : displays::ingredientsOf(food)) {
        const int held = std::min(stock::count(kind->type), stock::limit);
        TextStyle style = brownText(20);
        if (held < needed) style.color = {255, 0, 0};
        panel.put(storeyPicture(kind->displayPicture()), {.at = *place, .z = 2, .scale = 0.9f});
        panel.put(styledLabel(std::to_string(needed) + "/" + std::to_string(held), style),
                  {.at = *place++ - Vec2{0, 30}, .z = 3});
    }
}

static void putSeller(Node& panel, const Card& seller) {
    constexpr const char* classes[] = {"Normal", "Silver", "Gold", "VIP", "Royal"};
    const std::string grade = classes[std::clamp(seller.grade % 10, 1, 5) - 1];
    panel.put(storeyPicture("Display/UI/Class_" + grade + ".png"), {.at = {695, 180}, .z = 2});
    panel.put(dressedFigure(Look(seller), 0.28f), {.at = {695, 120}, .z = 3});
    panel.put(textLabel("display_card", {.color = white}), {.at = {800, 265}, .z = 2});
    const std::pair<const char*, std::string> lines[] = {
        {"display_card_name", seller.name},
        {"general_pulling", std::to_string(seller.pulling + seller.pullingBonus)},
        {"general_spending", std::to_string(seller.spending + seller.spendingBonus)}};
    float y = 212;
    for (const auto& [tag, value] : lines) {
        panel.put(styledLabel(textOf(tag) + ":", {.size = 20, .color = {42, 0, 16}}),
                  {.at = {800, y}, .z = 2});
        fitInto(*panel.put(styledLabel(value, brownText(20)), {.at = {900, y + 1}, .z = 2}), 130);
        y -= 30;
    }
}

void FoodStandLayer::createEmptyUI(int food) {
    panel_ = put(storeyPicture("Display/UI/Ingredient_Display_Main.png"), {.at = {640, 360}, .z = 1});
    controls.add(putCloseButton(*this, {1012, 638})).tapped = [this] { close(modeBuilding); };
    put(styledLabel(foodName(food), brownText(36, true)), {.at = {440, 512}, .z = 2});
    put(foodPicture(food), {.at = {438, 345}, .z = 2});
    const Card* seller = shop_->furniture().seller();
    if (!seller) return;

    const int needed = 5 * (seller->grade % 10 + seller->strengthenNum + 1);
    const int value = CardManager::shared()->getValue(seller->titleAttribute, seller->strengthenNum);
    putStars(*this, seller->strengthenNum, {440, 467});
    put(styledLabel("x" + std::to_string(needed), whiteText(28)), {.at = {525, 428}, .z = 2});
    put(storeyPicture("Display/UI/Reward_Icon_Coin2.png"), {.at = {340, 231}, .z = 2});
    put(styledLabel(std::to_string(boosted(*seller, value)), whiteText(28)), {.at = {400, 228.5f}, .z = 2});
    put(storeyPicture("Display/UI/Reward_Icon_XP2.png"), {.at = {460, 232}, .z = 2});
    put(styledLabel(std::to_string(value), whiteText(28)), {.at = {520, 228.5f}, .z = 2});
    put(textLabel("display_consume_ingredient", {.color = white}), {.at = {800, 515}, .z = 2});
    putIngredients(*this, food, needed);
    putSeller(*this, *seller);

    const bool canDisplay = displays::inStock(food, needed);
    putButton(*this, canDisplay ? "UI/Dialog/Button_Green_1_" : "UI/Dialog/Button_Gray_5_", {440, 130},
              textLabel("display_display", whiteText(40, false, canDisplay ? greenInk : greyInk)));
}
