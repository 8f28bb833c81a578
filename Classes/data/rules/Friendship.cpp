/*
 * Keeps the two server rows of a friendship, the friend record in memory and its cached copy in
 * line with each other. A change goes out as two requests with the ids swapped, and what is kept
 * here mirrors the player's own row, written through the `Cabinet`. Asking is a chain in which one
 * answer starts the next request, while accepting and ending send both requests and change the
 * record without waiting. The wait for hearts comes from two sources, the friend's `heartTime` and
 * the records of hearts sent.
 */
#include "Classes/data/rules/Friendship.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/Interactions.h"
#include "engine/system/Log.h"

namespace friendship {
namespace {

const std::string& player() { return StoreVal::shared()->kakaoId; }
const FriendData* known(std::string_view userId) {
    return FriendDataManager::shared()->getFriendData(userId);
}

// About the row that `owner` has of `other`.
Query rowQuery(const char* operation, std::string_view owner, std::string_view other) {
    return Query(operation).add("user_id", owner).add("friend_id", other);
}

// `before` is the state that the caller takes the row to have, `state` the one it shall get.
// `sendHeart` passes the same state twice and so changes nothing but the heart time.
Query updateQuery(std::string_view owner, std::string_view other, int before, int state, int heartTime) {
    return rowQuery("update_friends?", owner, other)
        .add("flag0", before)
        .add("flag", state)
        .add("heart_time", heartTime);
}

// The answer's last line is the number of the player's row.
void keepAsked(FriendData user, const std::string& answer) {
    const auto lines = splitLines(answer);
    user.recordKey = lines.empty() ? "" : std::to_string(toNumber(lines.back()));
    user.state = FriendData::asked;
    user.heartTime = 0;
    user.lastLoginTime = int(gameTime());
    Cabinet::shared()->insert_friend_data(user);
}

// A heart sent 1000 seconds ago gives 86400 - 1000 = 85400. One older than a day, or a time of 0,
// gives 0, and the upper bound keeps the result within an int.
int waitAfter(int64_t sent) {
    return int(std::clamp<int64_t>(sent + heartPeriod - gameTime(), 0, INT32_MAX));
}

} // namespace

std::string nameOf(const std::string& userId) { return userId == "npc" ? textOf("npc_albert") : userId; }

// Requests that are still open, from either side, don't count towards `cap`; a slot without a
// record is skipped.
int count() {
    FriendDataManager& users = *FriendDataManager::shared();
    int friends = 0;
    for (int i = 0; i < users.processedCount_All(); ++i)
        if (const FriendData* user = users.getFriendData_All(i))
            friends += user->state == FriendData::accepted;
    return friends;
}

// The steps are built from the last to the first, since each holds a copy of the one it starts:
// check, then the player's row, then the other's. `last` itself isn't sent; it gives the other two
// their owner and their handling of failures.
void ask(FriendData user, engine::Weak<engine::Counted> screen, std::function<void()> hasEnded) {
    // The answer may come after the screen has closed, so the weak reference is tested first and
    // `gone()` after it, and `hasEnded` is called when both pass.
    const auto ended = [screen, hasEnded] {
        if (hasEnded && screen && !screen->gone()) hasEnded();
    };
    RequestOptions last = endingWith(ended);
    last.owner = screen;
    last.done = [user, ended](const std::string& answer) {
        keepAsked(user, answer);
        ended();
    };
    // The other's row comes second, or a failure would leave a request that the player can't see or take
    // back.
    RequestOptions insert = last, check = last;
    // `keep` gets the answer to the player's own insertion, because the key of the record is read
    // from that one. The answer to the other's row isn't used.
    insert.done = [id = user.friendId, keep = last.done](const std::string& answer) {
        rowQuery("insert_friends?", id, player()).add("flag", FriendData::asking).send({.guard = true});
        quests::count(condition::friendAdded);
        keep(answer);
    };
    check.done = [id = user.friendId, keep = last.done, insert](const std::string& answer) {
        if (answer != "OK") return keep(answer); // the server has the row already
        rowQuery("insert_friends?", player(), id).add("flag", FriendData::asked).send(insert);
    };
    rowQuery("check_friends?", player(), user.friendId).send(std::move(check));
}

// The player's row goes from `asking` to `accepted`, the other's from `asked`. For a user without
// a record here both requests still go out, and nothing is stored.
void accept(std::string userId) {
    updateQuery(player(), userId, FriendData::asking, FriendData::accepted, 0).send({.guard = true});
    updateQuery(userId, player(), FriendData::asked, FriendData::accepted, 0).send({.guard = true});
    if (!known(userId)) return;
    FriendData user = *known(userId);
    user.state = FriendData::accepted;
    Cabinet::shared()->update_friend_data(user);
}

// Both deletions are sent whether or not a record is here. With the player's own id the friend
// list stays untouched.
void end(std::string userId) {
    rowQuery("delete_friends?", player(), userId).send({.guard = true});
    rowQuery("delete_friends?", userId, player()).send({.guard = true});
    if (userId != player() && known(userId)) Cabinet::shared()->delete_friend_data(*known(userId));
}

// The longest wait wins: with nothing left from the friend record but a heart record that is 86000
// seconds old, the result is 400.
int heartWait(std::string userId) {
    int wait = known(userId) ? waitAfter(known(userId)->heartTime) : 0;
    // The uuids are collected first and dropped after the loop, as erasing within it would change
    // the list that is being walked.
    std::vector<std::string> outdated;
    for (const InterActionData& record : Friends_InterActionDataManager::shared()->all()) {
        // In a record of a sent heart `from_id` names the friend who received it and `user_id` the
        // player, as `sendHeart` makes it.
        if (record.type != interactionHeartSent || record.from_id != userId) continue;
        if (interactions::age(record) > heartPeriod) outdated.push_back(record.uuid);
        wait = std::max(wait, waitAfter(toNumber(record.content)));
    }
    // They may be older than the cache.
    for (const std::string& uuid : outdated) {
        interactions::drop(uuid);
        Friends_InterActionDataManager::shared()->eraseData(uuid);
    }
    return wait;
}

// Each friend costs a walk through the records in `heartWait`, which may also send deletions, so
// this is more than a plain reading.
std::vector<std::string> heartReceivers() {
    FriendDataManager& users = *FriendDataManager::shared();
    std::vector<std::string> receivers;
    for (int i = 0; i < users.processedCount_All_isFriend(); ++i) {
        const FriendData* user = users.get_isFriendData_All(i);
        if (user && heartWait(user->friendId) == 0) receivers.push_back(user->friendId);
    }
    return receivers;
}

bool sendHeart(std::string userId, RequestOptions options) {
    if (!known(userId)) return false;
    FriendData user = *known(userId);
    // The comma operator logs and then yields false as the result.
    if (waitAfter(user.heartTime) > 0) return engine::log("하루가 지나지 않아서 보낼수없습니다."), false;

    // The count and the time are stored before the requests go out, so a second call while they
    // are under way finds the period running and returns false.
    quests::count(condition::heartSent);
    // The sum is taken in 64 bits, so a count at the end of int's range doesn't overflow.
    user.heartCount = std::to_string(toNumber(user.heartCount) + int64_t(1));
    user.heartTime = int(gameTime());
    Cabinet::shared()->update_friend_data(user);

    using interactions::make, interactions::send;
    send(make(interactionHeartSent, 0, "친구하트", player(), userId), Keep::Now, {.guard = true});
    // This is the friend's mail, with the player's id as its message. It belongs to another user,
    // hence `Keep::Never`.
    send(make(interactionHearts, 1, player(), userId, player()), Keep::Never, {.guard = true});
    updateQuery(player(), userId, user.state, user.state, user.heartTime).send(std::move(options));
    return true;
}

} // namespace friendship
