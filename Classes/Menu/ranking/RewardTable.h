#pragma once

#include "Classes/Menu/ranking/RankingPopup.h"

#include <vector>

namespace ranking {

// Over a board: what it pays at the end of the week. It only informs.
class RewardTable : public RankingPopup {
public:
    // The diamonds by rank, and this month's trophies.
    static RewardTable* ofAllUsers();
    // The most that a game pays by the number of friends who play it, and what so many make of each standing.
    static RewardTable* ofFriends(int playing);

    explicit RewardTable(const std::string& picture);

protected:
    void backPressed() override { close(modeKept); }

private:
    struct Line {
        std::string band, amount;
    };
    engine::Label* write(const std::string& text, const TextStyle& style, engine::Vec2 place,
                         engine::Vec2 anchor = {0.5f, 0.5f});
    void addBands(const std::vector<Line>& lines, float iconX);
    void addStandings(int playing);

    engine::Sprite* panel_;
};

} // namespace ranking
