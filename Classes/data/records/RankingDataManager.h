#pragma once

#include "Classes/data/Singleton.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/records/FloorData.h"
#include "Classes/data/records/RankingData.h"
#include "Classes/data/records/RecordList.h"

#include <functional>
#include <optional>
#include <string_view>

// The weekly ranking.
class RankingDataManager : public Singleton<RankingDataManager> {
public:
    using Rows = RecordList<RankingData, &RankingData::rowKey, Same::All>;

    // --- Of all users: the player's own row, then the page that is shown
    Rows worldRows;
    void addData(RankingData row) { worldRows.push_back(std::move(row)); }
    void updateData(const RankingData& row) { worldRows.replace(row); }
    void eraseData(int start, int end) { eraseLoaded(worldRows, start, end); }
    // A copy, which `updateData` writes back.
    std::optional<RankingData> getDataUsename(const std::string& userName) const;
    // When a week has ended, the servers have begun all its figures at 0, and so must the player's. Called by
    // the building's tick and before each booking.
    void keepWeek();

    // Runs what concerns the player's own row: at once, or when the row comes, if the start hasn't got it.
    void whenKnown(std::function<void()> booking);
    void bookWaiting();

    // --- Of the friends
    Rows friendRows;
    void addData_Friend(RankingData row) { friendRows.push_back(std::move(row)); }
    void eraseData_Friend_All() { friendRows.clear(); }
    const RankingData* getDataUsename_Friend(std::string_view userName) const;

    // --- Of floors, a building's together
    std::vector<std::vector<FloorData>> floorGroups;

    // --- For callers outside this project: the game itself uses none of these
    int processedCount() const { return int(worldRows.size()); }
    RankingData* getData(int position) { return &worldRows[position]; }
    void eraseData(int key) { worldRows.remove(key); }
    int processedCount_Friend() const { return int(friendRows.size()); }
    RankingData* getData_Friend(int position) { return &friendRows[position]; }
    void updateData_Friend(const RankingData& row) { friendRows.replace(row); }
    void eraseData_Friend(int key) { friendRows.remove(key); }
    void eraseData_Friend(int start, int end) { eraseLoaded(friendRows, start, end); }
    const FloorData* getDataUsename_Floor(std::string_view userId, int floorKind) const;

private:
    int64_t week_ = rankingWeek();
    // All but the first row, when there is anything from the start to the end.
    static void eraseLoaded(Rows& rows, int start, int end);
};
