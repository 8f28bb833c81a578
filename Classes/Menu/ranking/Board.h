#pragma once

#include "Classes/avatar/Look.h"
#include "Classes/ui/widgets/Controls.h"

#include <optional>

class ClippedList;

namespace ranking {

// What the two boards share: the title with the countdown, the buttons for the rewards and the phone's
// leaderboards, the player's own row and the list. A board shows things as they were when it was built.
class Board : public engine::Sprite {
public:
    ClippedList& list() const { return *list_; }

protected:
    static constexpr float rowHeight = 112;

    struct Layout {
        const char *picture, *ownRow, *line;
        float titleX;
        engine::Vec2 ownPlace;
        engine::Rect window;
        float rowX;
        float ownRankSize, rankSize, portraitScale;
        bool boldNames;
    };
    struct Entry {
        std::string rank, name, level;
        int64_t score;
        std::optional<Look> look = {}; // none for the player
        bool leading = false;          // among the first three
    };

    Board(const Layout& layout, Controls& controls, std::function<void()> showRewards);

    engine::Sprite* addOwnRow(std::string rank, int64_t score);
    // A row is the line below it, and what it shows stands above that.
    engine::Sprite* addLine();
    engine::Sprite* addRow(const Entry& entry);

    struct ButtonLook {
        const char* pictures; // goes on with "1.png", and with "2.png" while it is pressed
        engine::Color rim;
        float rimWidth = 3, size = 22;
        bool besideIcon = false;
    };
    Control& addButton(engine::Node& on, engine::Vec2 place, const ButtonLook& look,
                       const std::string& caption, std::function<void()> tapped);
    // Something unseen that can be tapped.
    Control& addArea(engine::Node& on, engine::Rect area, std::function<void()> tapped);

    Controls& controls_;

private:
    void addHeader(std::function<void()> showRewards);

    const Layout& layout_;
    ClippedList* list_;
};

} // namespace ranking
