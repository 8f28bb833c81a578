#pragma once

#include "engine/scene/Node.h"

#include <vector>

namespace cooking {

// Where the player stands among the friends in one cooking game: a short board, or the whole list. Its places
// count on the screen.
class FriendRanking : public engine::Node {
public:
    struct Entry {
        std::string userId;
        int score = 0;
    };
    // The friends of the server's answer, which has the best first.
    static std::vector<Entry> read(std::string_view answer);

    FriendRanking(std::vector<Entry> friends, Entry own);
    // For good.
    void showWholeList();

private:
    engine::Node* row(int position) const; // from 1 up

    std::vector<Entry> entries_; // the player's among them
    int myFriendRank_;
    engine::Node* board_;
};

} // namespace cooking
