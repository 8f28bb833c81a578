/*
 * Builds a popup from a title, a text and one or two buttons, and puts it on a layer under a fixed
 * name by which it can be found again. The kind chooses where the labels stand and also becomes
 * the tag. A touch shows the pressed picture of the button beneath it; the lift restores the
 * pictures and looks for the button under the finger. If there is one, the notice removes itself
 * and then runs that button's callback.
 */
#include "Classes/start/StartNotice.h"

#include "Classes/start/Words.h"
#include "Classes/ui/Building.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

namespace {

constexpr const char* popupName = "StartNotice";
constexpr const char* font = "Fonts/GodoM.otf";

struct Layout {
    StartNotice::Kind kind;
    float titleY, textY, margin;
};
// Each kind needs a row here, because the constructor uses the row it finds without testing for
// the end of the table.
constexpr Layout layouts[] = {{StartNotice::guestNotice, 347.5f, 227.5f, 80},
                              {StartNotice::accountSelection, 347.5f, 230, 80},
                              {StartNotice::download, 345, 240, 100},
                              {StartNotice::fullPhone, 345, 240, 100}};

} // namespace

void StartNotice::show(Node& layer, Kind kind, Content content) {
    // The old notice goes first, so that the name leads to one notice only.
    if (StartNotice* old = on(layer)) old->remove();
    layer.put(make<StartNotice>(kind, std::move(content)), {.at = {640, 360}, .z = 100, .tag = kind});
}

StartNotice* StartNotice::on(const Node& layer) { return layer.child<StartNotice>(popupName); }

void StartNotice::askForRoom(Node& layer, std::function<void()> again) {
    show(layer, fullPhone,
         {.title = Words{"저장 공간 부족", "Storage full"}.orEnglish(),
          .text = Words{"휴대폰에 저장 공간이 부족하여 데이터를 저장할 수 없습니다. 공간을 확보한 후 다시 "
                        "시도해 주세요.",
                        "Your phone has no storage space left, so the data can't be saved. Please free up "
                        "some space and try again."}
                      .orEnglish(),
          .green = {Words{"다시 시도", "try again"}.orEnglish(), std::move(again)}});
}

StartNotice::StartNotice(Kind kind, Content content) : Sprite(pictures().file("DebugBox/Info_BG.png")) {
    setName(popupName);
    const Layout& layout = *std::ranges::find(layouts, kind, &Layout::kind);
    addLabel(content.title, 32, white, layout.titleY, 0);
    addLabel(content.text, 28, black, layout.textY, layout.margin);
    // A grey button without a caption counts as missing. The green one then stands in the middle,
    // at 0.5 of the width instead of 0.66.
    const bool question = !content.grey.caption.empty();
    addChoice("Green_2", question ? 0.66f : 0.5f, greenInk, std::move(content.green));
    if (question) addChoice("Gray_11", 0.33f, greyInk, std::move(content.grey));
}

void StartNotice::addLabel(const std::string& text, float fontSize, Color ink, float y, float margin) {
    auto* label = make<Label>(text, font, fontSize);
    label->setTextColor(ink);
    // The title comes with margin 0 and keeps its natural size. A text with a margin gets a box to
    // wrap in, and from five lines on its font shrinks, here from 28 to 24.
    if (margin > 0) {
        label->setBox({std::floor(size().w - margin), 240});
        label->setAlign(Align::Middle, VAlign::Middle);
        if (label->lineCount() > 4) label->setFont(font, fontSize - 4); // stays clear of the buttons
    }
    put(label, {.at = {size().w / 2, y}, .z = 1});
}

void StartNotice::addChoice(const char* color, float x, Color outline, Button button) {
    // "Green_2" leads to "DebugBox/Button_Green_2_1.png" at rest and
    // "DebugBox/Button_Green_2_2.png" while pressed.
    const std::string name = std::string("DebugBox/Button_") + color;
    Choice choice{make<Sprite>(pictures().file(name + "_1.png")), name + "_1.png", name + "_2.png",
                  std::move(button.tapped)};
    put(choice.picture, {.at = {x * size().w, 90}, .z = 1});

    // The caption is only ever shrunk, to leave 16 units of the width free: on a picture 200 wide,
    // a caption of 368 is scaled to 184 / 368 = 0.5. The lower bound of 1 avoids a division by
    // zero when a caption has no width.
    const Size room = choice.picture->size();
    auto* caption = make<Label>(button.caption, font, 28);
    caption->setTextColor(white);
    caption->setOutline(outline, 3);
    caption->setPosition(room.w / 2, room.h / 2);
    // A player's id may be long.
    caption->setScale(std::min(1.0f, (room.w - 16) / std::max(caption->size().w, 1.0f)));
    choice.picture->add(caption, 1);
    choices_.push_back(std::move(choice));
}

void StartNotice::onEnter() {
    Sprite::onEnter();
    // A finger acts where it is lifted, wherever it came down, unless the question whether to leave the game
    // had it first.
    listen(TouchListener{
        .began =
            [this](const Touches& touches) {
                // This finger is not remembered, so lifting it later does nothing here either.
                if (parent()->child(Building::leaveQuestion)) return;
                finger_ = touches.front();
                for (const Choice& choice : choices_)
                    if (holds(choice, finger_->at())) choice.picture->setFile(choice.pressed);
            },
        .ended =
            [this](const Touches& touches) {
                if (std::exchange(finger_, nullptr) == touches.front()) ended(touches.front()->at());
            },
    });
}

bool StartNotice::holds(const Choice& choice, Vec2 place) const {
    // The place is converted into the picture's own coordinates, where the whole rectangle counts,
    // from 0, 0 to its size.
    const Size room = choice.picture->size();
    return Rect{0, 0, room.w, room.h}.contains(choice.picture->toNode(place));
}

void StartNotice::ended(Vec2 place) {
    // All buttons are reset, since the finger may have come down on another one than it leaves.
    for (const Choice& choice : choices_) choice.picture->setFile(choice.normal);
    const auto tapped = std::ranges::find_if(choices_, [&](auto& choice) { return holds(choice, place); });
    if (tapped == choices_.end()) return;
    // The callback is moved out first, because removal may destroy this notice and its choices. It
    // runs last and touches no member, so it may open the next notice on the same layer.
    const auto act = std::move(tapped->tapped);
    remove();
    act();
}
