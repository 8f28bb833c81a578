#pragma once

#include "Classes/tutorials/Step.h"
#include "Classes/ui/Guide.h"

// Runs one tutorial at a time: shows the highlight of each step, and hears its tap above every popup.
class Tutorials : public Guide {
public:
    explicit Tutorials(Building& building) : building_(building) {}

    // False for an unknown one, and without the shop in which it plays.
    bool start(int id);
    bool running() const { return script_; }
    // Where a tap advances it at this moment, if anywhere.
    std::optional<engine::Rect> target() const;

    void advance() override;
    void say(const std::string& textTag) override;
    void hush() override;

    // --- For the steps
    void slideHighlight(engine::Vec2 spotlight, engine::Vec2 arrow, const engine::Action& way);
    void dim(float seconds);                                   // all of the screen, in place of the highlight
    void after(float seconds, void (*act)(tutorial::Lesson&)); // unless the step is over by then

private:
    void getTutorial();
    void drawHighlight(const tutorial::Step& step);
    void showTalk(engine::Node* panel);

    Building& building_;
    const tutorial::Script* script_ = nullptr;
    std::optional<tutorial::Lesson> lesson_;
    int tutoStep = 1, line_ = 0;
    bool delayTuto = false;
    engine::Ref<engine::Node> tutoLayer, tutoBackground, tutoArrow, talk_;
};

// The talk of such a quest leads into the tutorial with the next number.
constexpr bool startsTutorial(int quest) {
    return quest == 300 || quest == 600 || (quest >= 2500 && quest <= 2508);
}
