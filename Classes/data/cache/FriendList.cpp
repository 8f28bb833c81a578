/*
 * Turns the server's answers about other players, one value a line, into FriendData. For each kind
 * of answer a table says which line fills which field and how many lines make up a user. The
 * friend list replaces what the cache and the manager held, while suggested and searched users are
 * only returned to the caller.
 */
#include "Classes/data/cache/FriendList.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/Table.h"
#include "Classes/data/records/FriendDataManager.h"
#include "engine/system/Log.h"

using F = FriendData;

static auto worn(int slot) { return entry(&F::avatar, slot); }

// Lines are counted from 1, and the gaps are lines that are not used.
static const Table<F> listed{
    .lines = 38,
    .columns = {{1, &F::recordKey},
                {2, &F::friendId},
                {3, &F::userName},
                {7, &F::heartCount},
                {8, &F::gender},
                {9, &F::levelText},
                {12, &F::lastLoginTime},
                {15, &F::profileGender},
                {16, &F::birthday},
                {18, &F::profileText},
                {25, worn(slotHair)},
                {27, &F::skinIndex},
                {28, &F::hairColorIndex},
                {29, worn(slotTop)},
                {31, worn(slotBottoms)},
                {33, worn(slotShoes)},
                {35, worn(slotFace)},
                {37, &F::state},
                {38, &F::heartTime}},
};

void readFriendList(std::string_view answer) {
    // Both are emptied before anything is read, so an answer without a complete row leaves the
    // player with no friends in either.
    Cabinet::shared()->delete_Cabinet("friend_key_");
    FriendDataManager::shared()->eraseFriendData_All();
    static constexpr size_t profileText = 17;
    LineReader lines(answer);
    lines.next(); // how many there should be; those that came will do
    std::vector<std::string_view> row;
    while (const auto line = lines.next()) {
        // Marks stand anywhere. What a player has written is none, or it would shift all who follow.
        if (line->find("##") != line->npos && row.size() != profileText) continue;
        row.push_back(*line);
        // A row is used only once it has all 38 lines. Of 80 lines that count, two friends result,
        // and the last 4 lines are dropped.
        if (int(row.size()) < listed.lines) continue;
        F user{.listMark = "0"};
        listed.fill(user, row);
        // Needs the gender and the shoes, so it has to follow fill.
        user.setTag = StoreVal::getSetTag_shoesTag(user.gender, user.avatar[slotShoes]);
        Cabinet::shared()->insert_friend_data(user);
        row.clear();
    }
}

static const Table<F> recommended{.lines = 11,
                                  .columns =
                                      from<F>(2, &F::friendId, &F::levelText, &F::gender, worn(slotHair),
                                              worn(slotTop), worn(slotBottoms), worn(slotShoes),
                                              worn(slotFace), &F::skinIndex, &F::hairColorIndex)};

std::vector<F> readRecommended(std::string_view answer) {
    constexpr size_t most = 10;
    std::vector<F> users;
    recommended.rows(answer, [&](auto row) {
        // Further rows are still walked through but ignored: 12 rows give 10 users.
        if (users.size() == most) return;
        F& user = users.emplace_back();
        recommended.fill(user, row);
        // These rows carry no name, so the id is shown in its place.
        user.userName = user.friendId;
    });
    return users;
}

// Close to the friend list's rows, but from the hair on everything stands two lines later: the
// hair on 27 instead of 25, the face on 37 instead of 35.
static const Table<F> searched{
    .lines = 40,
    .columns = {{1, &F::recordKey},
                {2, &F::friendId},
                {3, &F::userName},
                {7, &F::heartCount},
                {8, &F::gender},
                {9, &F::levelText},
                {15, &F::profileGender},
                {16, &F::birthday},
                {18, &F::profileText},
                {27, worn(slotHair)},
                {29, &F::skinIndex},
                {30, &F::hairColorIndex},
                {31, worn(slotTop)},
                {33, worn(slotBottoms)},
                {35, worn(slotShoes)},
                {37, worn(slotFace)}},
};

std::optional<F> readSearchedUser(std::string_view answer) {
    const auto row = splitLines(answer);
    // Checked before fill, so that a refusal or an answer of fewer than 40 lines gives no user
    // rather than one filled in part.
    if (isNoSuchUser(answer) || int(row.size()) < searched.lines) return {};
    F user;
    searched.fill(user, row);
    return user;
}
