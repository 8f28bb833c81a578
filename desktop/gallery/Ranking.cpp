// What the ranking shows only to a few, and what no control of it opens.

#include "Classes/Menu/ranking/Boxes.h"
#include "Classes/Menu/ranking/LastWeekScreen.h"
#include "Classes/Menu/ranking/RewardTable.h"
#include "Classes/Menu/ranking/TotalBoard.h"
#include "Classes/Menu/ranking/Week.h"
#include "Classes/start/Atlases.h"
#include "desktop/gallery/Gallery.h"

using namespace engine;
using namespace ranking;

namespace gallery {

// With the first of all users.
static Show withRankers(std::string name, std::function<void(Node&, const std::vector<RankingData>&)> fill) {
    // The show copies all it captures, as the answers arrive after this function and the show's
    // own call have returned.
    return {std::move(name), [=](Node& stage) {
                // The empty loop is the loading: each loadNext() takes one step, and the loop ends
                // when there is none left. So the atlases are there before any row or figure is
                // made.
                for (Atlases atlases; atlases.loadNext();) {
                }
                // A layer of its own owns the request and takes whatever the answer brings, so the
                // shows fill this layer and not the stage.
                Node* place = stage.put(make<Layer>(), {});
                const auto done = [=](const std::string& body) { fill(*place, readRankers(body)); };
                // The cards come first and the users are asked for only when they are loaded; fill
                // runs last, with the rows read from the answer.
                loadCards(*place, [=] {
                    Query("get_ranking_user_data?")
                        .add("start", 0)
                        .add("end", trophyRanks)
                        .send({.owner = place, .done = done});
                });
            }};
}

static Show onBoard(std::string name, std::function<void(TotalBoard&, const RankingData& first)> show) {
    return withRankers(std::move(name), [=](Node& place, const auto& rows) {
        // The board takes its controls by reference, so they are static and outlive this call.
        static Controls unheard;
        auto* board = make<TotalBoard>(ranking::Page{.ownRank = 70, .ranked = 70, .rows = rows}, unheard,
                                       TotalBoard::Actions{});
        // Emptied after each board is made, so that controls of earlier boards don't pile up in
        // the list that all boards share.
        unheard.clear();
        place.add(board);
        show(*board, rows.front());
    });
}

static void showWinner(Node& place, const std::vector<RankingData>& rows) {
    // Rank 1 makes the player the winner; the rest is made up, and only the users beside it come
    // from the server.
    LastWeek week{.rank = 1, .score = 1234567, .ranked = 70, .games = {{{50, 0}, {12, 15}, {3, 90}}}};
    std::ranges::copy(rows, week.top.begin());
    place.add(lastWeekScreen(week));
}

static const Page rankings{
    "Ranking",
    {
        onBoard("ranker's figure", [](TotalBoard& board, auto& first) { board.total_Change_Avatar(&first); }),
        onBoard("figure from the server",
                [](TotalBoard& board, auto& first) { board.load_user_Avatar(first.userName); }),
        withRankers("last week's winner", showWinner),
        {"fifty friends' rewards", [](Node& stage) { stage.add(RewardTable::ofFriends(50)); }},
        {"boxes of a request",
         [](Node& stage) {
             // The boxes are asked for in this order in one go, so all three are on the stage
             // together.
             for (const Box kind : {Box::friendsFull, Box::requestWaits, Box::request})
                 askBox(stage, kind, "Minji");
         }},
    }};

} // namespace gallery
