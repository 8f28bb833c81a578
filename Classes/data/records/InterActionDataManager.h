#pragma once

#include "Classes/data/Singleton.h"
#include "Classes/data/records/InterActionData.h"
#include "Classes/data/records/RecordList.h"

#include <set>
#include <span>
#include <string_view>

// What was removed stays so until all is loaded anew, whatever a late answer says.
struct RemovedInteractions : Singleton<RemovedInteractions> {
    std::set<std::string, std::less<>> uuids;
    static bool contain(std::string_view uuid) { return shared()->uuids.contains(uuid); }
};

// The interactions of the building that is shown, each once.
class InterActionDataManager : public Singleton<InterActionDataManager> {
public:
    std::span<InterActionData> all() { return records_; } // good until one is added or goes
    int processedCount() const { return int(records_.size()); }
    InterActionData* getData(int position) { return &records_[position]; }
    void addData(const InterActionData& record); // unless it is there
    void updateData(const InterActionData& record);
    void eraseData(std::string_view uuid);

    // The first that matches, or null. Good until one is added or goes.
    InterActionData* getDataUseOid(std::string_view uuid) { return records_.find(uuid); }
    InterActionData* getData_type_flag(int type, int flag);
    // With a flag below 3.
    InterActionData* getData_type_under_flag(int type, std::string_view message);

    // --- For callers outside this project: the game itself uses none of these
    InterActionData* getData_data(std::string_view message);
    InterActionData* getData_data_type_flag(std::string_view message, int type, int flag);
    InterActionData* getData_type_flag_content_data(int type, int flag, std::string_view content,
                                                    std::string_view message);
    InterActionData* getData_data_flag(std::string_view message);
    InterActionData* getData_data_sender(std::string_view message, std::string_view from);
    // With a message that is a number of these hundred thousands, ten thousands and, in mode 1, thousands.
    InterActionData* searchData(int mode, int a, int b, int c);

private:
    RecordList<InterActionData, &InterActionData::uuid, Same::All> records_;
};

// The player's own helps and hearts to others, which the daily limits are told by. They outlive the building
// that is shown; the other manager passes them on.
class Friends_InterActionDataManager : public Singleton<Friends_InterActionDataManager> {
public:
    std::span<const InterActionData> all() const { return records_; }
    void addData(const InterActionData& record); // unless it is there
    void updateData(const InterActionData& record) { records_.replace(record); }
    void eraseData(std::string_view uuid) { records_.remove(uuid); }
    int first_set_friend_help_count() const; // the helps of the last day

    // --- For callers outside this project: the game itself uses none of these
    int Friends_processedCount() const { return int(records_.size()); }
    InterActionData* getFriends_Data(int position) { return &records_[position]; }

private:
    RecordList<InterActionData, &InterActionData::uuid, Same::All> records_;
};
