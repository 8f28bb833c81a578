/*
 * Shows the bars for choosing a time during the set-up. The stands hold the chosen time and this
 * layer only mirrors it: a tap on a time button passes it to them, and then the pictures and the
 * amount are read back. The cancel button ends the storey's mode instead of closing the layer,
 * which goes by itself once the shop's display mode is off.
 */
#include "Classes/Menu/food/DisplaySetUp.h"

#include "Classes/Menu/food/FoodParts.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Displays.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/shop/Stands.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/ui/widgets/CaptionedButton.h"

using namespace engine;

// Mode 1 gives Button_dp_10m.png, or Button_Select_dp_10m.png when it is chosen.
static std::string timePicture(int mode, bool chosen) {
    constexpr const char* names[displays::timeCount] = {"1m", "10m", "30m", "1h", "3h", "4h"};
    return std::string("Display/UI/Button_") + (chosen ? "Select_dp_" : "dp_") + names[mode] + ".png";
}

DisplaySetUp::DisplaySetUp(VozaziFloor& shop) : UpperLayer(part), shop_(&shop) {
    put(sprite("Display/UI/MenuBar_IngredientVer_1.png"), {.at = {640, 40}});
    Sprite* top = put(sprite("Display/UI/MenuBar_IngredientVer_2.png"), {.at = {640, 665}});
    top->put(textLabel("display_number", rimmed(30, brownInk, true)), {.at = {151, 78}});
    amountLabel_ = top->put(styledLabel("", rimmed(34, brownInk, true)), {.at = {151, 32}});

    for (int mode = 0; mode < displays::timeCount; ++mode) {
        Sprite* button = modeButton_[mode] =
            put(sprite(timePicture(mode, false)), {.at = {200 + 140 * float(mode), 75}, .z = 1});
        if (!displays::isOpen(mode + 1, shop.furniture().seller())) button->setColor({100, 100, 100});
        controls.add({.picture = button, .tapped = [this, mode] { check_time_visible_display_mode(mode); }});
    }
    controls.add({.picture = put(sprite("Display/UI/Button_Cancel.png"), {.at = {1060, 80}, .z = 1}),
                  .tapped = [this] { building()->storeys().modes.finish(); }});
    put(sprite(inLanguage("Display/UI/Font_Cancel")), {.at = {1060, 20}, .z = 2});

    // Has to follow the buttons and the label above, which it redraws. The stands count the times
    // from 1, hence the subtraction.
    check_time_visible_display_mode(shop.stands().time() - 1);
    schedule("set-up", 0, [this](float) {
        if (!shop_->displayModeOn()) close(modeKept);
    });
}

void DisplaySetUp::check_time_visible_display_mode(int mode) {
    Stands& stands = shop_->stands();
    stands.choose(mode + 1);
    // Compares with the time that the stands now hold, not with mode, so the lit button always
    // fits the amount below.
    for (int i = 0; i < displays::timeCount; ++i)
        modeButton_[i]->setFile(timePicture(i, i + 1 == stands.time()));
    amountLabel_->setText(std::to_string(stands.amount()) + textOf("ingredient_unit"));
}

void DisplaySetUp::touchBegan(const Touch& touch) {
    // The gate is told only when a control was hit, which leaves other touches to the storey.
    if (controls.began(touch)) building()->gate().takeTouch(Hearer::widget);
}

void DisplaySetUp::touchEnded(const Touch& touch) {
    sounds::play(sounds::click);
    if (controls.ended(touch)) building()->gate().takeTouch(Hearer::widget);
}
