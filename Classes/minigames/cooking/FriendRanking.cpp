/*
 * Ranks the player among friends by score and draws the result. read() turns the server's text
 * into entries, and the constructor slots the player's own entry in and builds a short board.
 * showWholeList() swaps that board for a scrolled list of everybody. Both views build their lines
 * with row(), which counts places from 1 over the same entries_.
 */
#include "Classes/minigames/cooking/FriendRanking.h"

#include "Classes/avatar/PlayerLook.h"
#include "Classes/avatar/Portrait.h"
#include "Classes/data/Lines.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/widgets/ClippedList.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/TapPopup.h"
#include "engine/system/Device.h"

#include <algorithm>

using namespace engine;

namespace cooking {

static constexpr float rowHeight = 85;

// Without a user it draws the player's own portrait. The ground gets a random colour on each call,
// so the same friend can change colour between board and list.
static Sprite* Profile_set_Avatar(const FriendData* user) {
    Sprite* photo = user ? profile_Avatar(*user) : portrait(playerLook(), {.framed = true});
    const auto shade = [] { return uint8_t(dice().below(256)); };
    photo->children().front()->setColor({shade(), shade(), shade()}); // the ground
    return photo;
}

std::vector<FriendRanking::Entry> FriendRanking::read(std::string_view answer) {
    constexpr size_t most = 300;
    const auto lines = splitLines(answer);
    std::vector<Entry> friends;
    // A friend takes three lines, of which the second is the name and the third the score. An
    // incomplete group at the end is dropped: 7 lines give two friends.
    for (size_t i = 0; i + 2 < lines.size() && friends.size() < most; i += 3)
        friends.push_back({std::string(lines[i + 1]), toNumber(lines[i + 2])});
    return friends;
}

FriendRanking::FriendRanking(std::vector<Entry> friends, Entry own)
    : entries_(std::move(friends)), board_(put(make<Node>(), {.at = {0, 0}})) {
    // Relies on the best coming first. The player goes ahead of equal scores: with 90, 70, 50 and
    // an own score of 70, the place is 2. If nobody is beaten, it is the last.
    const auto beaten =
        std::ranges::find_if(entries_, [&](const Entry& one) { return one.score <= own.score; });
    // Must be worked out before the insertion, which makes the iterator invalid.
    myFriendRank_ = int(beaten - entries_.begin()) + 1;
    entries_.insert(beaten, std::move(own));

    constexpr int shortRows = 4;
    // Up to place 4 the first four rows suffice. At place 9 the board shows 1 and 2, the dots,
    // then 8 and 9.
    const bool farDown = myFriendRank_ > shortRows;
    const int topRows = farDown ? 2 : std::min(int(entries_.size()), shortRows);
    for (int i = 0; i < topRows; ++i) board_->put(row(i + 1), {.at = {950, 490 - rowHeight * float(i)}});
    if (!farDown) return;
    board_->put(Sprite::file("UI/Dialog/VozaziStart/Game_Start_Dot.png"), {.at = {950, 342.5f}});
    board_->put(row(myFriendRank_ - 1), {.at = {950, 285}});
    board_->put(row(myFriendRank_), {.at = {950, 200}});
}

void FriendRanking::showWholeList() {
    // The board is there just until the first call, so a second call does nothing.
    if (!board_) return;
    discard(board_);
    auto* list = make<ClippedList>(
        ClippedList::Layout{.window = {805, 160, 290, 375}, .pitch = {290, rowHeight}, .first = {145, 45}});
    add(list);
    list->fill(int(entries_.size()), [this](int index) { return row(index + 1); });
}

Node* FriendRanking::row(int position) const {
    const auto& [userId, score] = entries_[position - 1];
    // The own row is told by its place, not by its name.
    const bool own = position == myFriendRank_;
    auto* row = sprite(own ? "UI/Dialog/VozaziStart/Game_Start_1st.png"
                           : "UI/Dialog/VozaziStart/Game_Start_OtherRank.png");
    const float x = row->size().w / 2, y = row->size().h / 2;
    row->put(Profile_set_Avatar(own ? nullptr : FriendDataManager::shared()->getFriendData(userId)),
             {.at = {100, y}, .scale = 0.6f});
    Label* number = row->put(styledLabel(std::to_string(position), rimmed(28, own ? white : brownInk, true)),
                             {.at = {35, y}});
    if (own) number->setTextColor({255, 0, 0});
    const auto write = [&](const std::string& text, float size, float height) {
        row->put(fitted(styledLabel(text, {.size = size, .color = brownInk, .bold = true}), x - 10),
                 {.at = {x, height}, .anchor = byLeft});
    };
    write(std::to_string(score), 25, y - 17);
    write(userId, 28, y + 13);
    return row;
}

} // namespace cooking
