#pragma once

// What stands over a cooking game: the pause menu, and at its end the result board.

#include "Classes/minigames/cooking/Result.h"
#include "Classes/ui/UpperLayer.h"

namespace engine {
class DigitLabel;
}

namespace cooking {

class PauseMenu : public UpperLayer {
public:
    using Choice = std::function<void()>;
    PauseMenu(Choice resume, Choice retry, Choice quit);

protected:
    void backPressed() override { resume_(); }

private:
    const Choice resume_;
};

// The money counts up on it; a tap cuts that short.
class ResultBoard : public UpperLayer {
public:
    struct Style {
        struct Item {
            engine::Vec2 at;
            float scale = 1;
        };
        std::array<Item, mostItems> items{{{{495, 287.5f}},
                                           {{598.5f, 287.5f}},
                                           {{702.5f, 287.5f}},
                                           {{495, 215}},
                                           {{598.5f, 213.5f}},
                                           {{702.5f, 213.5f}}}};
        const char* experienceUnit = " exp";
        float firstScale = 0.5f;
        int growsWithItem = -1; // only when the card has it; below 0 always
        Acts confirm = Acts::onRelease;
        bool hurriesLargeSums = false;
        float sparklesAt = 0.5f; // of its height
    };
    ResultBoard(const Style& style, const Round& round, const Result& result, const Card* tycoon,
                std::function<void()> confirmed, std::function<void()> restart);

protected:
    void touchEnded(const engine::Touch& touch) override;
    void backPressed() override {}

private:
    void putFigures(const Round& round);
    void putItems(const Round& round);
    void animateScore();
    void endCount(const std::string& text);
    void best_score_animation();

    const Style style_;
    const Result result_;
    engine::Ref<engine::Sprite> frame_;
    engine::Ref<engine::DigitLabel> score_;
    int shown_ = 0;
};

// "1,234,567"; with one comma at most, "1234,567".
std::string groupedMoney(int money, bool oneComma = false);

} // namespace cooking
