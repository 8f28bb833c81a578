/*
 * Holds the interactions of the building on show and passes the player's own helps and hearts on
 * to a second list that outlives it. Adding, updating and erasing go through
 * InterActionDataManager, which uses isOwnHelp to decide whether the second list must follow. The
 * search methods walk through the records in their order and return a pointer into them.
 */
#include "Classes/data/records/InterActionDataManager.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/player/Calendar.h"

// What the player did for others, and not for another player's building.
static bool isOwnHelp(const InterActionData& record) {
    // Relies on the four types from interactionGreeted to interactionHelpedSport having
    // consecutive numbers, 9 to 12.
    const bool help = record.type >= interactionGreeted && record.type <= interactionHelpedSport;
    return (help || record.type == interactionHeartSent) && record.user_id == StoreVal::shared()->kakaoId;
}

void InterActionDataManager::addData(const InterActionData& record) {
    // A known uuid ends it here, so neither list is touched; changes to a record have to come
    // through updateData.
    if (getDataUseOid(record.uuid)) return;
    if (isOwnHelp(record)) Friends_InterActionDataManager::shared()->addData(record);
    records_.push_back(record);
}

void InterActionDataManager::updateData(const InterActionData& record) {
    records_.replace(record);
    if (isOwnHelp(record)) Friends_InterActionDataManager::shared()->updateData(record);
}

void InterActionDataManager::eraseData(std::string_view uuid) {
    // Noted even if no such record is here, because an answer that is still under way may bring
    // it.
    RemovedInteractions::shared()->uuids.emplace(uuid);
    const InterActionData* record = getDataUseOid(uuid);
    if (!record) return;
    // The second list goes first: record points into records_ and is no longer good once the
    // removal below has happened.
    if (isOwnHelp(*record)) Friends_InterActionDataManager::shared()->eraseData(record->uuid);
    records_.remove(record->uuid);
}

InterActionData* InterActionDataManager::getData_type_flag(int type, int flag) {
    return firstWhere(records_, [&](const auto& r) { return r.type == type && r.flag == flag; });
}

InterActionData* InterActionDataManager::getData_data(std::string_view message) {
    return firstWhere(records_, [&](const auto& r) { return r.message == message; });
}

InterActionData* InterActionDataManager::getData_data_type_flag(std::string_view message, int type,
                                                                int flag) {
    return firstWhere(
        records_, [&](const auto& r) { return r.message == message && r.type == type && r.flag == flag; });
}

InterActionData* InterActionDataManager::getData_type_flag_content_data(int type, int flag,
                                                                        std::string_view content,
                                                                        std::string_view message) {
    return firstWhere(records_, [&](const auto& r) {
        return r.type == type && r.flag == flag && r.content == content && r.message == message;
    });
}

InterActionData* InterActionDataManager::getData_data_flag(std::string_view message) {
    // The bound leaves out flags of 3 and above; the two searches that follow share it.
    return firstWhere(records_, [&](const auto& r) { return r.message == message && r.flag < 3; });
}

InterActionData* InterActionDataManager::getData_data_sender(std::string_view message,
                                                             std::string_view from) {
    return firstWhere(records_,
                      [&](const auto& r) { return r.message == message && r.from_id == from && r.flag < 3; });
}

InterActionData* InterActionDataManager::getData_type_under_flag(int type, std::string_view message) {
    return firstWhere(records_,
                      [&](const auto& r) { return r.type == type && r.message == message && r.flag < 3; });
}

InterActionData* InterActionDataManager::searchData(int mode, int a, int b, int c) {
    return firstWhere(records_, [&](const auto& r) {
        // A message of 123456 is taken apart into 1, 2 and 3. Mode 2 finds it with a = 1 and b =
        // 2, mode 1 also needs c = 3, and other modes find nothing. The first part is not cut to
        // one digit: 1234567 needs a = 12.
        const int code = toNumber(r.message);
        const bool same = code / 100000 == a && code / 10000 % 10 == b;
        return same && (mode == 2 || (mode == 1 && code / 1000 % 10 == c));
    });
}

void Friends_InterActionDataManager::addData(const InterActionData& record) {
    // Needs its own test for duplicates, as this list is kept while the other one is loaded anew
    // and may then bring the same record again.
    if (!records_.find(record.uuid)) records_.push_back(record);
}

int Friends_InterActionDataManager::first_set_friend_help_count() const {
    const double dayAgo = StoreVal::shared()->get_CurrentTime() - secondsPerDay;
    return int(std::ranges::count_if(records_, [&](const auto& r) {
        // Greetings count along with the three helps, while hearts, with type 50, lie outside the
        // range. The time must be less than 24 hours back.
        return r.type >= interactionGreeted && r.type <= interactionHelpedSport &&
               toNumber64(r.content) > dayAgo;
    }));
}
