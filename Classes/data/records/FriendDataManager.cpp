/*
 * Keeps two lists of players, all of them and the friends among them, and orders them for the
 * friends popup and the game rankings. Adding and updating put a user into both lists where the
 * state asks for it, and erasing takes the user from both. The orders hold positions in a list,
 * not users, so they are right only until that list changes; sort_Friend has to run again before
 * getFriendData_pre_post is asked.
 */
#include "Classes/data/records/FriendDataManager.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/records/RankingDataManager.h"
#include "engine/system/Log.h"

#include <numeric>

void FriendDataManager::addFriendData_All(const FriendData& user) {
    allUsers.push_back(user);
    if (user.state == FriendData::accepted) friends.push_back(user);
}

void FriendDataManager::updateFriendData(const FriendData& user) {
    allUsers.replace(user);
    // An accepted user who is not yet among the friends is added here, which is how a request that
    // was answered turns into a friend.
    if (user.state == FriendData::accepted && !friends.replace(user)) friends.push_back(user);
}

void FriendDataManager::eraseFriendData_name(std::string_view userName) {
    const std::string gone(userName); // the caller's may be the record's own
    const auto named = [&](const FriendData& user) { return user.userName == gone; };
    std::erase_if(allUsers, named);
    std::erase_if(friends, named);
}

void FriendDataManager::eraseFriendData_All() {
    allUsers.clear();
    friends.clear();
}

// --- Who is there

static FriendData* at(auto& users, int position) {
    // Positions may come from an order made before someone was erased, so both ends are checked
    // before the list is read.
    const bool there = position >= 0 && position < int(users.size()) && !users[position].userName.empty();
    return there ? &users[position] : nullptr;
}

FriendData* FriendDataManager::getFriendData(std::string_view friendId) {
    return firstWith(allUsers, &FriendData::friendId, friendId);
}
FriendData* FriendDataManager::getFriendData_All(std::string_view userName) {
    return firstWith(allUsers, &FriendData::userName, userName);
}
FriendData* FriendDataManager::getFriendData_All(int position) { return at(allUsers, position); }
FriendData* FriendDataManager::get_isFriendData_All(int position) { return at(friends, position); }

int FriendDataManager::getIndex_All(const FriendData& user) const {
    // Compares listMark alone, so among users with the same mark the first is found.
    const auto found = std::ranges::find(allUsers, user.listMark, &FriendData::listMark);
    return found == allUsers.end() ? -1 : int(found - allUsers.begin());
}

// --- Their orders

// Positions, exchanged two by two: players know the order that this gives to equals.
template<class Exchange> static std::vector<int> sorted(size_t count, Exchange exchange) {
    std::vector<int> order(count);
    std::iota(order.begin(), order.end(), 0);
    // Each place is compared with all later ones and exchanged at once, so equals may change their
    // order. With highestFirst, the values 5, 5, 9 give the positions 2, 1, 0, where a stable sort
    // would give 2, 0, 1. The time grows with the square of the count.
    for (auto a = order.begin(); a != order.end(); ++a)
        for (auto b = a + 1; b != order.end(); ++b)
            if (exchange(*a, *b)) std::iter_swap(a, b);
    return order;
}

static std::vector<int> highestFirst(const auto& users, auto value) {
    std::vector<int> all;
    // The values are collected once for each user, since the sort compares far more often than
    // there are users and helpsLeft walks through all interactions.
    for (const FriendData& user : users) all.push_back(value(user));
    return sorted(all.size(), [&](int a, int b) { return all[a] < all[b]; });
}

static int levelOf(const FriendData& user) { return toNumber(user.levelText); }

// Whether it is one of the three helps that a day allows between the player and another one.
static bool isHelpOfToday(const InterActionData& record) {
    static constexpr int helps[] = {interactionHelpStand,   interactionHelpTrash,   interactionHelpSport,
                                    interactionHelpedStand, interactionHelpedTrash, interactionHelpedSport};
    // The content holds the time of the help. A day here is the last 24 hours and not the calendar
    // day, so each help runs out on its own.
    const double age = StoreVal::shared()->get_CurrentTime() - double(toNumber64(record.content));
    return age < secondsPerDay && record.flag >= 0 && record.flag <= 3 &&
           std::ranges::count(helps, record.type) > 0;
}

static int helpsLeft(const FriendData& user) {
    int left = 3;
    // Nothing stops the count at 0: a fourth record gives -1, which merely sorts lower.
    for (const InterActionData& record : InterActionDataManager::shared()->all())
        if (record.from_id == user.friendId && isHelpOfToday(record)) --left;
    return left;
}

void FriendDataManager::sort_Friend(int mode) {
    if (mode == byLevel) levelOrder = highestFirst(allUsers, levelOf);
    if (mode == byHelps) helpOrder = highestFirst(allUsers, helpsLeft);
    // Ascending by friendId. The >= also exchanges equal ids, which this exchange sort bears but
    // std::sort would not, as it needs a strict order.
    if (mode == byName)
        nameOrder = sorted(allUsers.size(),
                           [&](int a, int b) { return allUsers[a].friendId >= allUsers[b].friendId; });
    // Only the order of this mode was renewed; the other two keep the positions of their last
    // sort.
    sortMode = mode;
    sortedComplete = true;
}

FriendData* FriendDataManager::getFriendData_pre_post(std::string_view friendId, bool backwards) {
    // A sortMode that is neither byName nor byHelps, such as the 0 before the first sort, uses
    // levelOrder, which is empty until it has been sorted.
    const auto& order = sortMode == byName ? nameOrder : sortMode == byHelps ? helpOrder : levelOrder;
    const int count = int(order.size()), step = backwards ? -1 : 1;
    // An id that is not in the order is treated like the first entry.
    int from = 0;
    for (int i = 0; i < count; ++i) {
        const FriendData* user = getFriendData_All(order[i]);
        if (user && user->friendId == friendId) from = i;
    }
    // Walks on past users who are not accepted and does not wrap around, so the last friend has
    // none after him and the result is null.
    for (int i = from + step; i >= 0 && i < count; i += step) {
        FriendData* user = getFriendData_All(order[i]);
        if (user && user->state == FriendData::accepted) return user;
    }
    return nullptr;
}

int FriendDataManager::sorted_friends_Rank(int game, int score) {
    // The rank behind all friends: with 7 friends it is 8. A game outside the four gets it, too.
    const int last = processedCount_All_isFriend() + 1;
    if (game < 1 || game > int(gameRankOrder.size())) return last;

    const auto best = [game](const FriendData& user) {
        const RankingData* row = RankingDataManager::shared()->getDataUsename_Friend(user.friendId);
        return row ? row->scores[RankingData::bestOf(game)] : 0;
    };
    auto& order = gameRankOrder[game - 1];
    order = highestFirst(friends, best);
    // Equal scores go in the player's favour. With bests of 900, 700 and 700, a score of 700 stops
    // at position 1 and gives rank 2. If nobody is beaten, the end of the order gives the last
    // rank.
    const auto beaten = std::ranges::find_if(order, [&](int at) { return best(friends[at]) <= score; });
    const int rank = int(beaten - order.begin()) + 1;
    if (game == 1) engine::log("my rank :%d", rank);
    return rank;
}
