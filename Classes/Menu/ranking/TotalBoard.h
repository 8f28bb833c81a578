#pragma once

#include "Classes/Menu/ranking/Board.h"

#include <map>
#include <span>

struct RankingData;

namespace ranking {

struct Page;

// One page of all users, by the money that their buildings have taken this week.
class TotalBoard : public Board {
public:
    struct Actions {
        std::function<void()> showRewards;
        std::function<void(int start)> turnTo;
        std::function<void(const RankingData&)> visit;
    };
    TotalBoard(const Page& page, Controls& controls, const Actions& actions);

    // The money of the week by game, which any touch closes again. False when it isn't open.
    bool closeScores();

    // --- What it can show besides, though no control asks for it
    // A ranker's whole figure: from a row, the player's without one; or as the servers tell it.
    void total_Change_Avatar(const RankingData* row);
    void load_user_Avatar(const std::string& userId);

private:
    struct ScoreLine {
        const char* name;
        int floorKind;
    };

    static const Layout layout;

    void addPageRow(bool previous, std::function<void()> turn);
    void showVozaziBoard();
    void showMinigameBoard();
    void showScores(float y, std::span<const ScoreLine> lines);
    void stand(const Look& look);

    std::map<int, int> weekMoney_; // of the player, by the kind of floor
    engine::Weak<engine::Node> scores_, figure_;
};

} // namespace ranking
