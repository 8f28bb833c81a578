#pragma once

#include "Classes/Menu/ranking/Board.h"
#include "Classes/Menu/ranking/Boxes.h"

struct FloorData;
struct FriendData;

namespace ranking {

// The storey on which the player plays this game, or none.
const FloorData* ownShop(int game);

// The player among the friends, by their best scores in one cooking game.
class FriendBoard : public Board {
public:
    struct Actions {
        std::function<void()> showRewards;
        std::function<void(int game)> chooseGame;
        std::function<void(Box, const std::string& userId)> ask;
        std::function<void(const std::string& userId, int rank)> showCard;
    };
    FriendBoard(int game, Controls& controls, const Actions& actions);

    // The friends who have a score in its game.
    int get_week_friend_num() const { return playing_; }

private:
    static const Layout layout;
    static const ButtonLook heartButton, greyButton;

    void addTabs(int chosen, const Actions& actions);
    void addFriend(const FriendData& user, int game, int rank, const Actions& actions);

    int playing_ = 0;
};

} // namespace ranking
