#pragma once

#include "Classes/ui/widgets/TapPopup.h"

// Someone says a few lines over the darkened screen. It is only a picture.
class TalkPanel : public engine::ColorLayer {
public:
    struct Page {
        std::string title, text; // "_" breaks a line
        int speaker = 1;         // by the numbers of the talks
        bool onTheRight = true;
        bool ofTutorial = false;

        static Page ofScript(int quest, int line);
    };
    explicit TalkPanel(const Page& page);
    engine::Node* frame() const { return frame_; }

private:
    engine::Node* frame_;
};

// The talk with which a quest is offered. Its owner turns the pages; the back key does nothing.
class QuestTalk : public UpperLayer {
public:
    QuestTalk(std::function<void()> next, std::function<void()> skip);
    void show(const TalkPanel::Page& page);

protected:
    void backPressed() override {}

private:
    std::function<void()> next_;
    TalkPanel* panel_ = nullptr;
};
