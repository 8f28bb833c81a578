/*
 * Builds and runs the popup of one food stand. The constructor looks up the display that runs on
 * the stand: with none, and no tutorial, it draws the panel of an empty stand; otherwise it draws
 * the board beside the stand and counts down. Just the display's uuid is kept, and the countdown,
 * the taps and the confirmed answers read the record afresh through display(). Throwing away and
 * selling at once go through a question to the shop's stands, and the popup closes when they
 * report success.
 */
#include "Classes/Menu/food/FoodStandLayer.h"

#include "Classes/Menu/food/FoodParts.h"
#include "Classes/Menu/parts/BoardRise.h"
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
#include "Classes/ui/widgets/CaptionedButton.h"
#include "Classes/ui/widgets/InfoBox.h"

using namespace engine;

FoodStandLayer::FoodStandLayer(VozaziFloor& shop, const ItemData& stand, const screen::FoodStand& how)
    : shop_(&shop) {
    // Set before the early returns below, so that it holds for both kinds of panel.
    setTouchEnabled(!how.guided);
    const int food = foodRowOfStand(stand.tag);
    const auto running = shop.stands().displayOn(stand.uuid);
    if (!running && !how.guided) {
        createEmptyUI(food);
        return;
    }
    // A guided popup comes here without a display too. Its label then keeps the text that
    // createSellingUI() gives it, since no countdown is scheduled.
    createSellingUI(*shop.furniture().spriteOf(stand.uuid), food, how);
    if (!running) return;
    displayUuid_ = running->uuid;
    // Written at once, or the label would show its first text until the countdown fires 0.2
    // seconds later.
    timeLabel_->setText(durationText(running->remaining()));
    schedule("countdown", 0.2f, [this](float) { tick(); });
}

// The controls are asked first, so a press that a button takes does not close the popup, wherever
// the button lies. A touch beside both them and the panel does.
void FoodStandLayer::touchBegan(const Touch& touch) {
    if (!controls.began(touch) && !panel_->box().contains(touch.at())) close(modeBuilding);
}

// --- A stand that sells

void FoodStandLayer::createSellingUI(const Node& stand, int food, const screen::FoodStand& how) {
    const bool below = how.below;
    panel_ = sprite(below ? "Display/UI/State_BG_Up.png" : "Display/UI/State_BG_Down.png");
    // The stand lies in the shop's object layer and the popup on the screen, so the point 130
    // above the stand has to be converted.
    Vec2 place = shop_->objectLayer()->toWorld(stand.position() + Vec2{0, 130});
    // The distance depends on the scale of the shop's parent, so it is worked out for the zoom at
    // the moment of opening. The board does not follow later changes.
    const float rise = boardRise(below, shop_->parent()->scale());
    place.y += below ? rise - 200 : rise;
    if (how.guided) place.y = 300 + (below ? rise : -rise); // the tutorial's highlight has a fixed place
    // Comes after the shifts above, which can push the board over the edge for a stand near it.
    put(panel_, {.at = keptOnScreen(place, *panel_), .z = 1});

    // The picture used below the stand has its contents 23 lower: the food goes from 162 to 139,
    // the time from 81.5 to 58.5. Whatever is added to the panel needs this offset too.
    const float o = below ? -23 : 0;
    panel_->put(foodPicture(food), {.at = {117, 162 + o}, .z = 1, .scale = 0.6f});
    panel_->put(fitted(styledLabel(foodName(food), brownText(24)), panel_->size().w - 40),
                {.at = {189, 248.5f + o}, .z = 3});
    timeLabel_ = panel_->put(textLabel("display_selling", brownText(24)), {.at = {115, 81.5f + o}, .z = 3});

    // Makes one button and ties it to a method of this class, handed over as a member pointer. The
    // display is looked up when the button is tapped, not when it is made, so a tap after the food
    // has sold out or its record has gone does nothing. Set_UI_instant_infobox() relies on this
    // check.
    const auto button = [&](const char* picture, float height, const char* tag, Color rim, auto ask) {
        Control& control = controls.add(captionedButton(*panel_, picture, textLabel(tag, rimmed(25, rim)),
                                                        {.at = {280, height + o}, .z = 3}));
        buttons_.push_back(control.picture);
        control.tapLimit = 10;
        control.tapped = [this, ask] {
            if (const auto running = display(); running && !running->isOver()) (this->*ask)();
        };
    };
    button("UI/Dialog/Button_Gray_1_", 180, "food_throw", greyInk, &FoodStandLayer::Set_UI_throw_infobox);
    button("UI/Dialog/Button_Blue_2_", 100, "ingredient_Immediate", tealInk,
           &FoodStandLayer::Set_UI_instant_infobox);
}

// Empty when the record is gone or cannot be read as a display. The result is a snapshot, so ask
// again after a wait instead of keeping it.
std::optional<Display> FoodStandLayer::display() const {
    const InterActionData* record = interactions::find(displayUuid_);
    return record ? Display::read(*record) : std::nullopt;
}

// Three cases: without a record there is nothing left to show and the popup closes; while time
// remains the label is renewed; once it is over, the board changes to sold out and stays open.
void FoodStandLayer::tick() {
    const auto running = display();
    if (!running) return close(modeBuilding);
    if (!running->isOver()) return timeLabel_->setText(durationText(running->remaining()));
    timeLabel_->setText(textOf("display_sold_out"));
    // The label was made for a short time, so the longer words are held to a width of 170.
    fitted(timeLabel_, 170);
    for (Node* button : buttons_) { // they do nothing any more
        button->passColor(true);
        button->setColor({127, 127, 127});
    }
    // The sold-out state is final, so the work above is done just once. From here on the popup
    // closes by a touch beside it.
    unschedule("countdown");
}

void FoodStandLayer::Set_UI_throw_infobox() {
    ConfirmBox::ask(this, {.title = "food_throw", .text = "food_throw_warning"}, [this] {
        // The question may stay open for a while, so the display is read again when the answer
        // comes. If it has gone or the stands refuse, the popup stays.
        if (const auto running = display(); running && shop_->stands().throwAway(*running))
            close(modeBuilding);
    });
}

void FoodStandLayer::Set_UI_instant_infobox() {
    // Reads the display without a test, because the button calls this method only while one is
    // running. Call it from elsewhere only under the same condition.
    const Price price = Price::cash(display()->finishPrice());
    // A player who cannot pay is told what he lacks and does not get the question.
    if (const auto lack = Purchase{price}.refusal()) return void(InfoBox::showLack(*building(), *lack));
    ConfirmBox::ask(this, DialogText::paying("ingredient_Immediate", "display_notice_instant", price),
                    [this] {
                        if (const auto running = display(); running && shop_->stands().sellAtOnce(*running))
                            close(modeBuilding);
                    });
}

// --- An empty stand

static void putIngredients(Node& panel, int food, int needed) {
    // Room for three kinds. A food with more ingredients needs more places here, since the loop
    // steps through them without checking the end.
    constexpr Vec2 places[] = {{690, 460}, {800, 460}, {910, 460}};
    const Vec2* place = places;
    for (const IngredientKind* kind : displays::ingredientsOf(food)) {
        // Capped at the limit of the stock, so the player sees no more than counts as held.
        const int held = std::min(stock::count(kind->type), stock::limit);
        TextStyle style = brownText(20);
        // Red marks a kind that falls short: with 15 needed and 7 held, the label reads "15/7" in
        // red.
        if (held < needed) style.color = {255, 0, 0};
        panel.put(sprite(kind->displayPicture()), {.at = *place, .z = 2, .scale = 0.9f});
        // The number stands 30 below its picture. The step to the next place happens here, after
        // the picture has used the same one.
        panel.put(styledLabel(std::to_string(needed) + "/" + std::to_string(held), style),
                  {.at = *place++ - Vec2{0, 30}, .z = 3});
    }
}

static void putSeller(Node& panel, const Card& seller) {
    constexpr const char* classes[] = {"Normal", "Silver", "Gold", "VIP", "Royal"};
    // Clamped before it becomes an index, so a grade outside the five names still finds a picture:
    // 0 gives "Normal" and 7 gives "Royal".
    const std::string grade = classes[std::clamp(seller.gradeNumber(), 1, 5) - 1];
    panel.put(sprite("Display/UI/Class_" + grade + ".png"), {.at = {695, 180}, .z = 2});
    panel.put(dressedFigure(Look(seller), 0.28f), {.at = {695, 120}, .z = 3});
    panel.put(textLabel("display_card", {.color = white}), {.at = {800, 265}, .z = 2});
    // Pulling and spending are shown with their bonuses added in, as one sum.
    const std::pair<const char*, std::string> lines[] = {
        {"display_card_name", seller.name},
        {"general_pulling", std::to_string(seller.pulling + seller.pullingBonus)},
        {"general_spending", std::to_string(seller.spending + seller.spendingBonus)}};
    // The three lines stand at 212, 182 and 152. The values are held to a width of 130, so that a
    // long name cannot run on.
    float y = 212;
    for (const auto& [tag, value] : lines) {
        panel.put(styledLabel(textOf(tag) + ":", {.size = 20, .color = {42, 0, 16}}),
                  {.at = {800, y}, .z = 2});
        panel.put(fitted(styledLabel(value, brownText(20)), 130), {.at = {900, y + 1}, .z = 2});
        y -= 30;
    }
}

// The parts are put on the layer and not on the panel, so their places are those of the screen.
// panel_ is still set, because touchBegan() needs its box.
void FoodStandLayer::createEmptyUI(int food) {
    panel_ = put(sprite("Display/UI/Ingredient_Display_Main.png"), {.at = screenMiddle, .z = 1});
    controls.add(closingCross(*this, {.at = {1012, 638}, .z = 2}, [this] { close(modeBuilding); }));
    put(styledLabel(foodName(food), brownText(36, true)), {.at = {440, 512}, .z = 2});
    put(foodPicture(food), {.at = {438, 345}, .z = 2});
    const Card* seller = shop_->furniture().seller();
    // Yields, ingredients and the card all depend on the seller. Without one, the popup ends with
    // the food's name and picture.
    if (!seller) return;

    // A seller of grade 3 who was strengthened twice needs 5 * (3 + 2 + 1) = 30 of each
    // ingredient.
    const int needed = 5 * (seller->gradeNumber() + seller->strengthenNum + 1);
    const int value = CardManager::shared()->getValue(seller->titleAttribute, seller->strengthenNum);
    putStars(*this, seller->strengthenNum, {440, 467});
    put(styledLabel("x" + std::to_string(needed), rimmed(28, brownInk)), {.at = {525, 428}, .z = 2});
    put(sprite("Display/UI/Reward_Icon_Coin2.png"), {.at = {340, 231}, .z = 2});
    // The coins are the value after the seller's boost, while the experience further down is the
    // plain value.
    put(styledLabel(std::to_string(boosted(*seller, value)), rimmed(28, brownInk)),
        {.at = {400, 228.5f}, .z = 2});
    put(sprite("Display/UI/Reward_Icon_XP2.png"), {.at = {460, 232}, .z = 2});
    put(styledLabel(std::to_string(value), rimmed(28, brownInk)), {.at = {520, 228.5f}, .z = 2});
    put(textLabel("display_consume_ingredient", {.color = white}), {.at = {800, 515}, .z = 2});
    putIngredients(*this, food, needed);
    putSeller(*this, *seller);

    // Asks with the same amount that the ingredient labels were given, so that the button's colour
    // agrees with them.
    const bool canDisplay = displays::inStock(food, needed);
    captionedButton(*this, canDisplay ? "UI/Dialog/Button_Green_1_" : "UI/Dialog/Button_Gray_5_",
                    textLabel("display_display", rimmed(40, canDisplay ? greenInk : greyInk)),
                    {.at = {440, 130}, .z = 3});
}
