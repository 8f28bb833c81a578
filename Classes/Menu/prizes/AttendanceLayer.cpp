/*
 * Builds the calendar in two stages: the constructor puts up the background, notices and empty
 * cells, and onEnter fills the cells, stamps them and hands over a gift that is due. The cells'
 * tags, 1 to 28, link the two stages. A due gift is given first and then shown in an info box.
 * While infoBoxPanel_ is set, the calendar's own confirm button is off and the back key closes the
 * box instead of the layer.
 */
#include "Classes/Menu/prizes/AttendanceLayer.h"

#include "Classes/Menu/parts/RewardIcon.h"
#include "Classes/Menu/prizes/AttendanceGifts.h"
#include "Classes/Menu/prizes/BoxShow.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/player/Texts.h"
#include "Classes/ui/widgets/CaptionedButton.h"

using namespace engine;

// A place in a node, by shares of its size.
static Vec2 within(const Node& node, float x, float y) { return {node.size().w * x, node.size().h * y}; }

static Label* amountLabel(int amount, float size) {
    return styledLabel("x" + std::to_string(amount), rimmed(size, brownInk));
}

// Hair is tested first, so it gets 0.7 whatever isClothing says of it. Only what is neither hair
// nor clothing takes the caller's scale.
static float itemScale(std::string_view tag, float ofFurniture) {
    return tag.starts_with("hair_") ? 0.7f : items::isClothing(tag) ? 1 : ofFurniture;
}

static Node* dayIcon(std::string_view gift) {
    if (!attendance::hasDayIcon(gift)) return nullptr;
    return rewardIcon(gift, {.picture = 0.7f, .item = itemScale(gift, 0.6f), .hearts = 0.9f});
}

static Node* setRandomBoxTexture(const Reward& prize) {
    return rewardIcon(prize, {.item = itemScale(prize.content, 0.8f), .hearts = 1.3f});
}

// Fills in this month's name for the first marker and the next month's for the second. tm_mon
// counts from 0, so December is 11: the first name is general_month12, and the second, by 12 % 12
// + 1, general_month1. A text without one of the markers is left as it is there, and the month
// still moves on.
static std::string monthNotice() {
    std::string text = textOf("attendance_notice1");
    int month = gameDate().tm_mon;
    for (const std::string_view marker : {"@@@", "###"}) {
        const std::string name = textOf("general_month" + std::to_string(month++ % 12 + 1));
        if (const size_t at = text.find(marker); at != text.npos) text.replace(at, marker.size(), name);
    }
    return text;
}

AttendanceLayer::AttendanceLayer() {
    bgSprite_ = put(sprite("UI/Attendance/dailybonus_BG.png"), {.at = screenMiddle, .z = 1});
    bgSprite_->put(sprite(inLanguage("UI/Attendance/dailybonus_Title")), {.at = {640, 647}});
    Control& confirm = addConfirm(*bgSprite_, "UI/Dialog/Button_Green_4_", {1040, 78}, 36);
    confirm.enabled = [this] { return !infoBoxPanel_; };
    confirm.tapped = [this] { close(modeBuilding); };
    addNotices();
    addCells();
}

// The caller sets tapped, and enabled if it needs it, on the control returned.
Control& AttendanceLayer::addConfirm(Node& on, const std::string& name, Vec2 place, float textSize) {
    Control& button = controls.add(captionedButton(
        on, name, textLabel("general_confirm", rimmed(textSize, leafInk)), {.at = place, .z = 1}));
    button.acts = Acts::onRelease;
    return button;
}

void AttendanceLayer::addNotices() {
    constexpr float room = 750;
    const auto write = [this](const std::string& text, Color color, float y) {
        bgSprite_->put(fitted(styledLabel(text, {.size = 26, .color = color}), room),
                       {.at = {150, y}, .anchor = byLeft});
    };
    write(monthNotice(), brownInk, 96);
    write(textOf("attendance_notice2"), {220, 40, 50}, 58);
}

void AttendanceLayer::addCells() {
    for (int day = 1; day <= attendance::calendarCells; ++day) {
        // Seven cells to a row, with whole-number division giving the row. Day 9 is in column 1 of
        // row 1, at 299, 364; day 28 is in column 6 of row 3, at 989, 132.
        const Vec2 corner{161 + 138 * float((day - 1) % 7), 480 - 116 * float((day - 1) / 7)};
        bgSprite_->put(sprite("UI/Attendance/dailybonus_Day.png"),
                       {.at = corner, .anchor = byCorner, .z = 1, .tag = day});
        bgSprite_->put(styledLabel(std::to_string(day), rimmed(24, {217, 98, 41})),
                       {.at = corner + Vec2{9, 107}, .anchor = Vec2{0, 1}, .z = 2});
    }
}

// Filling the cells can hand over a gift, so it waits until the layer is entered: merely
// constructing the layer takes nothing.
void AttendanceLayer::onEnter() {
    UpperLayer::onEnter();
    createItems();
}

void AttendanceLayer::createItems() {
    for (const attendance::Day& day : Attendance::shared()->days) {
        Node* cell = bgSprite_->child(day.day);
        // Only 28 cells exist, so the records of days 29 to 31 find none.
        if (!cell) continue;
        cell->put(amountLabel(day.giftCount, 30),
                  {.at = within(*cell, 0.92f, 0.07f), .anchor = Vec2{1, 0}, .z = 2});
        cell->put(dayIcon(day.gift), {.at = middleOf(*cell), .z = 1});
    }
    // This changes the records as well as reading them, so it is called once per opening. It
    // returns at most 28 stamps, which is why the loop below can use each cell unchecked.
    const auto [stamps, due, date] = attendance::dailyCheck();
    for (int day = 1; day <= stamps; ++day) {
        Node& cell = *bgSprite_->child(day);
        cell.put(sprite("UI/Attendance/dailybonus_check.png"), {.at = middleOf(cell), .z = 3});
    }
    if (due) giveItem(*due, date);
}

// The prize is drawn once, and the same Reward is both given and shown. Giving comes before the
// box is built, so closing the layer early loses nothing.
void AttendanceLayer::giveItem(const attendance::Day& day, int date) {
    const Reward prize = attendance::prizeOf(day, building()->storeys());
    attendance::moveToStorage(prize, date);

    const bool fromBox = day.gift == attendance::randomBox;
    Sprite& panel = *(infoBoxPanel_ = sprite("UI/Attendance/Info_BG.png"));
    put(&panel, {.at = middleOf(*bgSprite_), .z = 15});
    panel.put(setRandomBoxTexture(prize), {.at = within(panel, 0.5f, 0.6f), .z = 1});
    // A random box shows the amount that was drawn, other gifts the count from the calendar.
    panel.put(amountLabel(fromBox ? prize.amount : day.giftCount, 40),
              {.at = within(panel, 0.52f, 0.52f), .anchor = byLeft, .z = 2});
    panel.put(textLabel("attendance_notice3", {.color = brownInk}),
              {.at = within(panel, 0.5f, 0.4f), .z = 2});
    Control& ok = addConfirm(panel, "UI/Dialog/Button_Green_2_", within(panel, 0.5f, 0.2f), 30);
    ok.tapped = [this] { closeInfoBox(); };
    if (!fromBox) return;
    playCalendarBoxOpening(*this, panel);
    popInAfterBox(panel);
    // The button gets its own pop, besides the one of the panel it sits on.
    popInAfterBox(*ok.picture);
}

// The pointer is cleared as the panel goes, which turns the calendar's confirm button on again.
void AttendanceLayer::closeInfoBox() { std::exchange(infoBoxPanel_, nullptr)->remove(); }

// Does nothing during a tutorial step. Otherwise one press closes the info box, and the next one
// the calendar.
void AttendanceLayer::backPressed() {
    if (building()->gate().tutorialStep) return;
    if (infoBoxPanel_)
        closeInfoBox();
    else
        close();
}
