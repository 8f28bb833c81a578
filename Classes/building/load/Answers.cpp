/*
 * Turns the server's line-based answers into the state of the session, the cabinet and the
 * managers. Most readers overwrite what was there, some also queue a start popup, and the account
 * and alarm readers pass things on to the server or the phone. Answers with records of a fixed
 * number of lines go through eachRecord or a Table. The loaders call the readers once an answer
 * has come, and some rely on tables that earlier loaders have put in place.
 */
#include "Classes/building/load/Answers.h"

#include "Classes/StoreVal.h"
#include "Classes/building/StartPopups.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/Table.h"
#include "Classes/data/design/Collection.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/records/Attendance.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/records/RankingDataManager.h"
#include "Classes/data/rules/Packages.h"
#include "Classes/data/rules/Session.h"
#include "Classes/platform/Platform.h"
#include "Classes/start/LoginRoad.h"
#include "engine/system/Device.h"
#include "engine/system/Log.h"

using namespace engine;

using Row = std::span<const std::string_view>;

// Every whole record of so many lines. False when the server gave up where one should begin.
template<class Each> static bool eachRecord(std::string_view answer, size_t size, Each each) {
    // Only the first line of each record is tested for a failure, as later lines may hold free
    // text. Records before the failure have been handed on by then. An incomplete tail is dropped:
    // with a size of 10, 21 lines give two records.
    const auto lines = splitLines(answer);
    for (size_t at = 0; at < lines.size(); at += size) {
        if (saysFail(lines[at])) return false;
        if (at + size <= lines.size()) each(Row(lines).subspan(at, size));
    }
    return true;
}

// --- Start popups

// They come once a sign-in, not on the way home from a visit.
static void offer(eStartPopupType popup) {
    if (session().isFirstBuildingScene) session().addStartPopup(popup);
}

void readDailyReset(std::string_view answer) {
    // The index wraps round, so a fourth line would replace the first value. Lines that don't come
    // leave 0, and the event notice is then offered.
    std::array<int, 3> values{};
    size_t count = 0;
    for (const auto line : splitLines(answer)) values[count++ % values.size()] = toNumber(line);
    StoreVal& store = *StoreVal::shared();
    store.isEventNoMoreShow = values[1] != 0;
    store.isStartUpNoMoreShow = values[2] != 0;
    if (!store.isEventNoMoreShow) offer(startEventNotice);
}

void readAttendance(std::string_view answer) {
    // Loader::load takes the operation out of `unanswered` only after the reader has returned, so
    // the test at the end still sees that an earlier question went without an answer.
    Attendance::shared()->readDays(answer);
    if (!Attendance::shared()->attendance_popup_due) return;
    offer(startAttendance);
    // A visit may lie between the first start and its answer.
    if (session().unanswered.contains("get_attend_check?")) session().addStartPopup(startAttendance);
}

void readMonthlyPackage(std::string_view answer) {
    packages::readStatus(answer);
    // With an unknown status nothing is offered, since 0 days might then just mean that no answer
    // was understood.
    if (packages::isStatusKnown() && StoreVal::shared()->d_dayMonthlyPackage == 0) offer(startMonthlyPackage);
    packages::askForKept();
}

void offerStartUpPackage() {
    if (startUpPackageWanted()) offer(startStartUpPackage);
}

void offerRankings() {
    offer(startRanking);
    if (StoreVal::shared()->Ranking_Complete == 0) offer(startLastWeekRanking);
}

void readCardNicks(std::string_view answer) {
    Cabinet::shared()->set_CardNickName(answer);
    // The cards may have come before their names.
    const auto name = [](std::vector<Card>& cards) {
        for (Card& card : cards) card.name = StoreVal::shared()->getCardNickById(std::to_string(card.cardId));
    };
    name(CardManager::shared()->cards);
    name(CardManager::shared()->collection_cards);
}

// --- The player's progress

void readRanking(std::string_view answer) {
    // The old rows and the manager go before the new answer is stored, so that nothing of the old
    // ranking is mixed in. bookWaiting comes last because it needs the new table, with the
    // player's own row if that had to be added.
    Cabinet::shared()->delete_Cabinet("ranking_key_");
    RankingDataManager::deleteInstance();
    Cabinet::shared()->set_ranking_data(answer);
    // Who isn't in the ranking yet begins at 0. After any other answer that would replace the true sums.
    if (answer.starts_with("##0")) Cabinet::shared()->insert_ranking_data({.userName = session().userId});
    RankingDataManager::shared()->bookWaiting();
}

void readQuestProgress(std::string_view answer) {
    // A record has 7 lines; the one at index 3 names the quest, and the counts begin at index 5.
    // The quests must be in place before, as a number without a quest is passed over.
    static const Table<QuestData> progress{.lines = 7, .columns = from<QuestData>(5, &QuestData::condCount)};
    progress.rows(answer, [](Row row) {
        const int number = toNumber(row[3]); // the server counts from 1
        if (QuestData* quest =
                number > 0 ? QuestDataManager::shared()->getquestData_Num(number - 1) : nullptr)
            progress.fill(*quest, row);
    });
}

void readCollection(std::string_view answer) {
    static constexpr size_t head = 2, setsInAnswer = 22, itemsOfSet = 4;
    ItemDataManager& items = *ItemDataManager::shared();
    const auto lines = splitLines(answer);
    items.collectionItemBool.clear();
    for (const std::string_view tag : collectionTagTable) {
        const size_t set = items.collectionItemBool.size() / itemsOfSet;
        const bool completed = set < setsInAnswer && head + set < lines.size() && toNumber(lines[head + set]);
        // An item at stage 0 doesn't count as standing.
        const auto stands = [&](const ItemData& item) { return item.stage != 0 && item.tag == tag; };
        items.collectionItemBool.push_back(
            completed || (!tag.empty() && std::ranges::any_of(items.placedList.all(), stands)));
    }
}

// --- The account

static void reportDevice(const char* operation) {
    const auto asked = [](const char* method) { return askActivity(method).value_or(""); };
    Query query(operation);
    query.user()
        .add("os", 1)
        .add("device", asked("getDeviceType"))
        .add("version", asked("getDeviceOSVersion"));
    // Empty values are left out of the query rather than sent as empty fields.
    if (const std::string& google = StoreVal::shared()->google_id; !google.empty())
        query.add("gmail", google);
    if (const std::string token = asked("getDeviceRegistrationId"); !token.empty())
        query.add("registration", token);
    log("%s", operation); // its values are secrets
    query.send({.dispensable = true});
}

void check_account(std::string_view answer) {
    if (!session().isOwner) return; // it is the account of whoever is visited
    // Without a linked account the server is told to insert one, otherwise to update it.
    const auto account = readLinkedAccount(answer);
    if (!account) return reportDevice("insert_user_account?");
    account->takeChatIcon();
    reportDevice("update_user_account?");
}

// --- Events

void readBonusEvents(std::string_view answer) {
    static const std::map<std::string_view, int> kinds{{"gold", 1}, {"cash", 2}, {"exp", 4}};
    auto& events = StoreVal::shared()->bonusEvents;
    events.clear();
    // The old events are gone by now, so a failure midway leaves just those read before it. An
    // unknown kind is logged and skipped without stopping the rest.
    eachRecord(answer, 10, [&](Row row) {
        const auto kind = kinds.find(row[8]);
        if (kind == kinds.end()) return log("event fail");
        const auto time = [&](int date) {
            return StoreVal::readTime(std::string(row[date]) + " " + std::string(row[date + 2]));
        };
        events.push_back({.first_text = std::string(row[2]),
                          .second_text = std::string(row[3]),
                          .start_time = time(4),
                          .end_time = time(5),
                          .number = toNumber(row[1]),
                          .percent = toNumber(row[9]),
                          .kind = kind->second});
    });
}

namespace {

// The lines of a record, in their order.
struct event_alarm_struct {
    // readEventAlarms fills these by position, so their order must stay that of the answer.
    std::string id, os, title, content, date, active, colorTitle, colorMessage, imgUrl;
};

// "2016_5_10_13_0_0", by the calendar of the device.
double fireTime(std::string_view date, int hoursLater) {
    // Reads up to six numbers and stops at the first empty one; the rest stay 0. The clamp keeps
    // the sums below from overflowing.
    std::array<int, 6> parts{};
    for (int& part : parts) {
        const std::string_view text = unmarked(date, '_');
        if (text.empty()) break;
        part = std::clamp(toNumber(text), -99999, 99999);
        date.remove_prefix(text.end() - date.begin());
    }
    std::tm time{};
    // std::tm counts years from 1900 and months from 0, so 2016 and 5 become 116 and 4.
    time.tm_year = parts[0] - 1900, time.tm_mon = parts[1] - 1, time.tm_mday = parts[2];
    // mktime carries an hour of 24 over into the next day, so adding to 23 is fine. The -1 further
    // down lets it find out about summer time itself.
    time.tm_hour = parts[3] + hoursLater, time.tm_min = parts[4], time.tm_sec = parts[5];
    time.tm_isdst = -1;
    return double(std::mktime(&time));
}

// "ff0000" becomes "16711680"; a text that is no number becomes "0".
std::string decimalOf(const std::string& hexadecimal) {
    return std::to_string(uint32_t(std::strtoul(hexadecimal.c_str(), nullptr, 16)));
}

// "0" cancels, "1" sets, and any other state does nothing. Setting first cancels the same number,
// as the same alarms come again at later sign-ins. The text "null" counts as no picture.
void setAlarm(const event_alarm_struct& alarm, int delay) {
    if (alarm.active == "0") callActivity("localPushCancel", {"alarm_" + alarm.id});
    if (alarm.active != "1") return;
    const int number = toNumber(alarm.id);
    callActivity("localPushCancel", {number});
    if (!alarm.imgUrl.empty() && alarm.imgUrl != "null")
        callActivity("localPushImage", {number, delay, alarm.title, alarm.content, alarm.imgUrl});
    else
        callActivity("localPushColor", {number, delay, decimalOf(alarm.colorTitle),
                                        decimalOf(alarm.colorMessage), alarm.title, alarm.content});
}

} // namespace

void readEventAlarms(std::string_view answer) {
    using Text = std::string;
    // All records are gathered first, so that an answer with a failure in it changes no alarm at
    // all.
    std::vector<event_alarm_struct> alarms;
    const bool whole = eachRecord(answer, 9, [&](Row row) {
        alarms.push_back({Text(unmarked(row[0])), Text(row[1]), Text(row[2]), Text(row[3]), Text(row[4]),
                          Text(row[5]), Text(row[6]), Text(row[7]), Text(row[8])});
    });
    if (!whole) return;
    // fireTime gives whole seconds; without cutting the fraction off, an alarm due in this very
    // second would count as past.
    const double now = std::trunc(deviceClock().now());
    for (const auto& alarm : alarms) {
        // The first of a list goes off an hour later; the server's dates may count on that.
        const double delay = fireTime(alarm.date, &alarm == &alarms.front() ? 1 : 0) - now;
        // Past alarms are left alone, even those to be cancelled. The delay is capped while it is
        // still a double, as a larger one would not fit into an int.
        if (alarm.os == "1" && delay >= 0) setAlarm(alarm, int(std::min<double>(delay, INT_MAX)));
    }
}
