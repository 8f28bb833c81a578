/*
 * Ranks the player among friends by best score in one cooking game and offers hearts to those
 * friends. The constructor works out the player's own rank first, since the numbers of the
 * friends' rows depend on it, then adds the rows in the order held by FriendDataManager. Taps go
 * out through Actions; the board itself sends nothing and changes no records. Games are counted
 * from 1.
 */
#include "Classes/Menu/ranking/FriendBoard.h"

#include "Classes/Menu/ranking/RankingPopup.h"
#include "Classes/Menu/ranking/Week.h"
#include "Classes/StoreVal.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/RankingDataManager.h"
#include "Classes/data/rules/Friendship.h"

using namespace engine;

namespace ranking {

// Static, because Board keeps a reference to it for as long as it lives.
const Board::Layout FriendBoard::layout{.picture = "UI/Dialog/NewRanking/Rank_BG_2_1_3.png",
                                        .ownRow = "UI/Dialog/NewRanking/Frame_MyRank_1.png",
                                        .line = "UI/Dialog/NewRanking/Rank_Line_1.png",
                                        .titleX = 430,
                                        .ownPlace = {704, 405},
                                        .window = {414, 66, 580, 288},
                                        .rowX = 10,
                                        .ownRankSize = 32,
                                        .rankSize = 32,
                                        .portraitScale = 0.78f,
                                        .boldNames = true};
const Board::ButtonLook FriendBoard::heartButton{
    .pictures = "UI/Dialog/NewRanking/Button_Heart_", .rim = orangeInk, .rimWidth = 2, .besideIcon = true};
const Board::ButtonLook FriendBoard::greyButton{.pictures = "UI/Dialog/Button_Gray_6_", .rim = greyInk};

FriendBoard::FriendBoard(int game, Controls& controls, const Actions& actions)
    : Board(layout, controls, actions.showRewards) {
    // With nobody to receive a heart, the button for sending to all is not made.
    if (!friendship::heartReceivers().empty()) {
        // std::bind copies the function, so the tap does not depend on the Actions object after
        // the constructor has returned. The other taps on this board are bound in the same way.
        Control& all = addButton(*this, {348, 100.5f}, heartButton, "rank_total",
                                 std::bind(actions.ask, Box::allHearts, ""));
        all.acts = Acts::onRelease, all.tapLimit = 0;
    }
    addTabs(game, actions);

    const std::string& player = StoreVal::shared()->kakaoId;
    const auto own = RankingDataManager::shared()->getDataUsename(player);
    const int best = own ? own->scores[RankingData::bestOf(game)] : 0;
    FriendDataManager& users = *FriendDataManager::shared();
    const int ownRank = users.sorted_friends_Rank(game, best);
    // Without a shop for this game the row shows 0, though the rank was still found with the
    // stored best score.
    controls_.add({.picture = addOwnRow(std::to_string(ownRank), ownShop(game) ? best : 0),
                   .tapped = std::bind(actions.showCard, player, ownRank),
                   .tapLimit = tapLimit});

    // The order holds positions of friends, without the player, so those from the player's rank on
    // move down by one. With an own rank of 3 the places 1, 2, 3, 4 become 1, 2, 4, 5. A position
    // without a record adds no row but still uses up its place.
    for (int place = 1; const int position : users.gameRankOrder[game - 1]) {
        if (const FriendData* user = users.get_isFriendData_All(position))
            addFriend(*user, game, place + (place >= ownRank), actions);
        ++place;
    }
}

void FriendBoard::addTabs(int chosen, const Actions& actions) {
    static constexpr struct {
        const char *icon, *caption;
        float y;
    } tabs[rankedGames] = {{"cooking/icon_doughnut_1_sugardoughnut.png", "general_donut", 480.5f},
                           {"cooking/icon_kimbob_1_cheese.png", "general_gimbap", 407.5f},
                           {"cooking/icon_sushi_2_salmon.png", "rank_sushi", 335.5f}};
    for (int game = 1; const auto& [icon, caption, y] : tabs) {
        // The mark is made for unchosen tabs too, only hidden, because its box gives the place for
        // icon, word and touch area.
        Sprite* mark = put(sprite("UI/Dialog/NewRanking/Rank_Tab_Select.png"), {.at = {348, y}, .z = 1});
        mark->setVisible(game == chosen);
        const Rect place = mark->box();
        put(sprite(icon), {.at = place.corner() + Vec2{30, 35}, .z = 1});
        // A word that would cover the icon moves up to the tab's edge.
        Label* label = fitted(textLabel(caption, outlined(24, {59, 52, 62}, white, 3)), 72);
        // Measured from the tab's corner: a word 60 wide ends at 110, and one of the full 72 at
        // 122, so its left edge does not come nearer than 50.
        const float right = std::max(110.0f, 50 + label->box().w);
        put(label, {.at = place.corner() + Vec2{right, 35}, .anchor = byRight, .z = 1});
        // The chosen tab gets no touch area, so tapping it does not choose the same game again.
        if (game != chosen) addArea(*this, place, std::bind(actions.chooseGame, game));
        ++game;
    }
}

void FriendBoard::addFriend(const FriendData& user, int game, int rank, const Actions& actions) {
    const RankingData* scores = RankingDataManager::shared()->getDataUsename_Friend(user.friendId);
    const int best = scores ? scores->scores[RankingData::bestOf(game)] : 0;
    const bool accepted = user.state == FriendData::accepted;
    // Counts a friend only when the friendship is accepted and the best score is above 0;
    // get_week_friend_num reports this sum.
    playing_ += accepted && best > 0;

    Sprite* row = addRow({.rank = std::to_string(rank),
                          .name = user.userName,
                          .level = user.levelText,
                          .score = best,
                          .look = Look(user),
                          .leading = rank <= trophyRanks});
    // Reaches from 181 to 416 across the row, which keeps it apart from the button centred at 497.
    addArea(*row, {181, 13, 235, 90}, std::bind(actions.showCard, user.friendId, rank));
    // A heart can be sent to an accepted friend whose wait is 0. If the wait is still running, or
    // the request is not yet accepted, the button is grey but can be tapped, and its box tells
    // which of the two holds.
    const bool sends = accepted && friendship::heartWait(user.friendId) == 0;
    const Box box = sends ? Box::heart : accepted ? Box::heartWaits : Box::requestWaits;
    addButton(*row, {497, 56}, sends ? heartButton : greyButton,
              sends ? "newranking_send" : "newranking_wait", std::bind(actions.ask, box, user.friendId));
}

// Takes the first storey whose kind equals the game's number. The pointer leads into the shared
// list of floors, so it should be used at once and not stored.
const FloorData* ownShop(int game) {
    const auto& storeys = FloorDataManager::shared()->floors;
    const auto shop = std::ranges::find(storeys, game, &FloorData::floor_kind);
    return shop == storeys.end() ? nullptr : &*shop;
}

} // namespace ranking
