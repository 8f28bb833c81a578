/*
 * Shows how many random boxes the player has, and opens them from the back of boxes_. createItem
 * draws a prize, has the box redeemed, and only then lets showResult play the opening. Both the
 * list and an opening lie on a cover, and while cover_ is set the three buttons of the panel below
 * are off. uncover removes it and so gives the panel back to the player.
 */
#include "Classes/Menu/prizes/RandomBoxLayer.h"

#include "Classes/Menu/parts/PrizePanel.h"
#include "Classes/Menu/parts/PrizeStrip.h"
#include "Classes/Menu/parts/RewardIcon.h"
#include "Classes/Menu/prizes/BoxShow.h"
#include "Classes/Menu/prizes/RandomBox.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Draw.h"
#include "Classes/ui/widgets/CaptionedButton.h"

using namespace engine;

// Green while there are boxes, grey when there are none, with a second picture for the pressed
// state.
static std::string openPicture(bool any, bool pressed) {
    return std::string(any ? "UI/Dialog/Button_Green_8_" : "UI/Dialog/Button_Gray_7_") +
           (pressed ? "2.png" : "1.png");
}

RandomBoxLayer::RandomBoxLayer() : boxes_(randomBox::unopened()) {
    Node* panel = put(StoreVal::make_UIMain({400, 430}), {.at = screenMiddle, .z = 1});
    panel->put(textLabel("random_randombox", {.size = 32, .color = white, .wrap = 200}),
               {.at = {140, 395}, .z = 1});
    Node* frame = panel->put(sprite("Temp/Frame_Item_View.png"), {.at = {200, 235}, .z = 1});
    frame->put(sprite("UI/Attendance/dailybonus_randombox.png"),
               {.at = middleOf(*frame), .z = 1, .scale = 1.5f});
    // Left empty here, as showCount at the end of the constructor fills it in.
    countLabel_ = frame->put(
        styledLabel("",
                    {.size = 50, .color = {57, 44, 63}, .bold = true, .outline = white, .outlineWidth = 3}),
        {.at = {150, 60}, .anchor = byLeft, .z = 2});

    const auto button = [&](const std::string& picture, Vec2 place, int z,
                            std::function<void()> tapped) -> Control& {
        return controls.add({.picture = panel->put(sprite(picture), {.at = place, .z = z}),
                             .tapped = std::move(tapped),
                             .enabled = [this] { return !cover_; }});
    };
    Control& open = button(openPicture(true, false), {200, 65}, 1, [this] { createItem(); });
    // The picture depends on the boxes left as well as on the press, so the button chooses it
    // itself each time.
    open.look = [this](Node&, bool pressed) { openButton_->setFile(openPicture(!boxes_.empty(), pressed)); };
    openButton_ = static_cast<Sprite*>(open.picture.get());
    openLabel_ = openButton_->put(textLabel("random_open", rimmed(32, leafInk)),
                                  {.at = middleOf(*openButton_), .z = 10});
    button("UI/Dialog/Ranking/Icon_Info.png", {293, 320}, 5, [this] { showItemList(); });
    button("UI/Dialog/Button_End.png", {390, 410}, 3, [this] { close(modeBuilding); });
    showCount();
}

// A touch that was more than a tap triggers nothing. Cancelling follows in both cases, so that no
// button is left pressed.
void RandomBoxLayer::touchEnded(const Touch& touch) {
    if (wasTap(touch)) controls.ended(touch);
    controls.cancelled();
}

void RandomBoxLayer::showCount() {
    countLabel_->setText("x" + std::to_string(boxes_.size()));
    openButton_->setFile(openPicture(!boxes_.empty(), false));
    // The outline has no way back to green, and needs none: boxes_ is filled in the constructor
    // and only shrinks after that.
    if (boxes_.empty()) openLabel_->setOutline({84, 79, 73}, 3);
}

// Expects no cover to be up, as it overwrites the pointer. The panel's buttons see to that by
// being off while there is one.
Node* RandomBoxLayer::cover() {
    cover_ = put(make<Node>(), {.at = {}, .z = 10});
    cover_->add(makeShade());
    return cover_;
}

void RandomBoxLayer::uncover() { std::exchange(cover_, nullptr)->remove(); }

void RandomBoxLayer::showItemList() {
    auto* strip = make<PrizeStrip>("level_up_info");
    cover()->add(strip);
    for (const randomBox::Prize& prize : randomBox::prizes)
        strip->append(rewardIcon(prize.word), prize.amount);

    // This control has no check of cover_, so it works while the panel's buttons are off.
    controls.add(captionedButton(*strip, "UI/Dialog/Button_Green_1_",
                                 textLabel("general_confirm", rimmed(32, leafInk)),
                                 {.at = {640, PrizeStrip::buttonLine}, .z = 1}, [this] { uncover(); }));
}

// The weights in the table add up to 100, so a weight of 20 is a chance of 20 percent. If open
// fails, the draw is dropped and the box stays in the list.
void RandomBoxLayer::createItem() {
    if (boxes_.empty()) return;
    const randomBox::Prize& prize = drawFrom(randomBox::prizes);
    const Reward reward = randomBox::rewardOf(prize, building()->storeys());
    if (!randomBox::open(boxes_.back(), prize, reward)) return;
    // Only after open, which is given the uuid that lies in this last element.
    boxes_.pop_back();
    showCount();
    showResult(prize, reward);
}

void RandomBoxLayer::showResult(const randomBox::Prize& prize, const Reward& reward) {
    // Set before the show starts and cleared by its callback after 45 frames, or 1.5 seconds.
    // Until then the confirm button is off, so a tap can't remove the cover in the middle of the
    // opening.
    opening_ = true;
    playBoxOpening(*cover()->put(make<Node>(), {.at = {}}), [this] { opening_ = false; });

    Node* icon = rewardIcon(reward);
    // Cards, for instance, go by the text of their tag rather than the reward's own name.
    const std::string name = prize.nameTag.empty() ? reward.name() : textOf(prize.nameTag);
    auto* panel = make<PrizePanel>(PrizePanel::Prize{icon, "+" + std::to_string(reward.amount), name},
                                   reward.goesByMail() ? "general_receive_mail" : "general_confirm");
    cover_->add(panel, 15);
    Control& confirm = controls.add(panel->button([this] { uncover(); }));
    confirm.enabled = [this] { return !opening_; };
    // Panel, button and icon each get their own pop at the same moment. The icon can be null, for
    // a reward that has no picture.
    for (Node* each : std::initializer_list<Node*>{panel, confirm.picture.get(), icon})
        if (each) popInAfterBox(*each);
}
