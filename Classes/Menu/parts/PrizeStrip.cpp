/*
 * Shows possible prizes in a row that scrolls sideways. Each `append` takes the next place and
 * widens the row, so the order of the calls is the order on screen.
 */
#include "Classes/Menu/parts/PrizeStrip.h"

#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/scene/ScrollView.h"

using namespace engine;

static constexpr Size window{600, 150};
static constexpr float pitch = 140;

PrizeStrip::PrizeStrip(const std::string& titleTag)
    : Sprite(pictures().file(inLanguage("Temp/boxopen_BG_2"))) {
    setPosition(screenMiddle);
    row_ = put(make<ScrollView>(window, nullptr, ScrollView::Axis::Horizontal), {.at = {340, 270}, .z = 5});
    put(textLabel(titleTag, {.size = 20, .color = white}), {.at = {size().w / 2, 436}, .z = 5});
}

void PrizeStrip::append(Node* icon, int amount, Node* badge) {
    // Places are counted up before the width is set: two entries stand at 100 and 240 in a row 330
    // wide. From the fourth on, 610 is wider than the window's 600.
    const float x = pitch * float(count_++) + 100;
    row_->setContentSize({pitch * float(count_) + 50, window.h});
    // The place is already taken here; amount and badge are left out along with the icon.
    if (!icon) return;
    Node& sheet = *row_->content();
    sheet.put(icon, {.at = {x, 75}, .z = 1});
    sheet.put(styledLabel("x" + std::to_string(amount), rimmed(30, brownInk)), {.at = {x, 30}, .z = 1});
    if (badge) sheet.put(badge, {.at = {x - 50, 100}, .z = 2});
}

void PrizeStrip::setScrolls(bool scrolls) { row_->setTouchEnabled(scrolls); }
