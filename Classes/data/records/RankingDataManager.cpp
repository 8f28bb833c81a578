/*
 * Finds rows of the weekly ranking, sets the player's own figures back when the week changes, and
 * holds bookings until the player's row has come. `whenKnown` runs a booking or queues it, and
 * `bookWaiting` puts the queue through `whenKnown` again. The queue lives in a singleton of its
 * own, apart from the rows.
 */
#include "Classes/data/records/RankingDataManager.h"

#include "Classes/StoreVal.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/rules/Session.h"
#include "engine/system/Log.h"

using namespace engine;

std::optional<RankingData> RankingDataManager::getDataUsename(const std::string& userName) const {
    log("get User name Ranking : %s", userName.c_str());
    const auto found = std::ranges::find(worldRows, userName, &RankingData::userName);
    if (found == worldRows.end()) return {};
    RankingData row = *found;
    // Changes the copy only; the stored row keeps its number.
    row.extraNumber = 0;
    return row;
}

void RankingDataManager::keepWeek() {
    // Stores the current week and compares the one stored before, so the reset below runs once for
    // each change of week.
    if (std::exchange(week_, rankingWeek()) == rankingWeek()) return;
    StoreVal::shared()->WeekMoney = {};
    for (FloorData& storey : FloorDataManager::shared()->floors) {
        storey.week_money = 0;
        session().changed.takings.insert(storey.floor_num);
    }
    // Clears places 0 to 20 of the player's row and leaves the gender in place 21.
    for (RankingData& row : worldRows)
        if (row.userName == StoreVal::shared()->kakaoId)
            std::fill_n(row.scores.begin(), +RankingData::gender, 0);
}

namespace {
// They outlive the rows, which go with the building, and are each for one player.
struct Waiting : Singleton<Waiting> {
    std::vector<std::pair<std::string, std::function<void()>>> bookings;
};
} // namespace

void RankingDataManager::whenKnown(std::function<void()> booking) {
    const std::string& player = StoreVal::shared()->kakaoId;
    if (getDataUsename(player)) return booking();
    Waiting::shared()->bookings.emplace_back(player, std::move(booking));
}

void RankingDataManager::bookWaiting() {
    // The queue is emptied before the loop because `whenKnown` may append to it again while the
    // row is still missing. Bookings of another player are dropped here.
    for (auto& [player, booking] : std::exchange(Waiting::shared()->bookings, {}))
        if (player == StoreVal::shared()->kakaoId) whenKnown(std::move(booking));
}

const RankingData* RankingDataManager::getDataUsename_Friend(std::string_view userName) const {
    return firstWith(friendRows, &RankingData::userName, userName);
}

const FloorData* RankingDataManager::getDataUsename_Floor(std::string_view userId, int floorKind) const {
    for (const auto& group : floorGroups)
        for (const FloorData& floor : group)
            if (floor.user_id == userId && floor.floor_kind == floorKind) return &floor;
    return nullptr;
}

void RankingDataManager::eraseLoaded(Rows& rows, int start, int end) {
    // The range only decides whether to cut, not which rows go: 10 to 20 leaves the first row,
    // just as 1 to 50 does. Without the check for empty, `resize` would create a blank row.
    if (start < end && !rows.empty()) rows.resize(1);
    for (int i = start; i < end; ++i) log("remove count number : %i", i);
}
