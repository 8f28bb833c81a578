/*
 * Feeds the readers of server answers with made-up text and checks what they leave behind. Answers
 * are plain lines in which the position gives the meaning, so the tests build records of a fixed
 * length and fill in the lines that matter. Results show up in StoreVal, the session and the data
 * managers, as requests in sent(), or as calls to the Java side. Failed, cut off and unknown
 * entries are mixed in with good ones.
 */
#include "Classes/building/load/Answers.h"

#include "Classes/building/load/ScriptFile.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/FriendList.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/records/Attendance.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/records/RankingDataManager.h"
#include "Classes/data/rules/Session.h"
#include "engine/system/Device.h"
#include "engine/system/Files.h"
#include "engine/system/Java.h"
#include "tests/data/Game.h"

using namespace engine;
using namespace testing;

namespace {

struct LoadAnswers : OnlineTest {
    StoreVal& store = *StoreVal::shared();
    // Start popups are offered just in the first building scene of a sign-in, so the tests begin
    // in that state.
    LoadAnswers() { session().isFirstBuildingScene = true; }
};

// So many lines, empty but for those that are given by their number from 0.
std::string record(int lines, const std::map<int, std::string>& given) {
    std::string text;
    // Each line ends with a line break, the last one too, so records can be joined without a
    // separator. A number from "lines" upwards is left out.
    for (int i = 0; i < lines; ++i) text += (given.contains(i) ? given.at(i) : "") + "\n";
    return text;
}

} // namespace

TEST_F(LoadAnswers, who_is_not_in_the_ranking_yet_begins_at_0) {
    session().userId = "7";
    // The order matters: the manager is not cleared between cases, so the two failed answers must
    // also remove the entry that "##0" has made.
    for (const auto& [answer, begins] :
         {std::pair{"##0", true}, {"##0\n", true}, {"Fail", false}, {"", false}}) {
        readRanking(answer);
        EXPECT_EQ(RankingDataManager::shared()->getDataUsename("7").has_value(), begins) << answer;
    }
}

TEST_F(LoadAnswers, start_popups_are_offered_by_their_answers_once_a_sign_in) {
    // An empty daily answer offers the notice. If an answer holds several records, the last one
    // decides: "x 1 0" alone offers nothing, but followed by "x 0 1" it does. The monthly package
    // is offered at 0, not at -3 or 12.
    const struct {
        void (*read)(std::string_view);
        const char* answer;
        std::vector<eStartPopupType> offered;
    } cases[] = {
        {readDailyReset, "", {startEventNotice}},
        {readDailyReset, "x\n1\n0\n", {}},
        {readDailyReset, "x\n1\n0\nx\n0\n1\n", {startEventNotice}},
        {readMonthlyPackage, "x\n0\n1\n", {startMonthlyPackage}},
        {readMonthlyPackage, "x\n-3\n2\n", {}},
        {readMonthlyPackage, "x\n12\n3\n", {}},
    };
    // The second round reads the same answers in a later scene and must offer nothing.
    for (const bool first : {true, false})
        for (const auto& [read, answer, offered] : cases) {
            session().isFirstBuildingScene = first;
            session().startPopupList.clear();
            read(answer);
            EXPECT_EQ(session().startPopupList, first ? offered : decltype(offered){}) << answer;
        }
    EXPECT_TRUE(store.isStartUpNoMoreShow);
    // What the last monthly answer said, in its second and third line.
    EXPECT_EQ(store.d_dayMonthlyPackage, 12);
    EXPECT_EQ(store.me_MonthlyPackageType, 3);
}

TEST_F(LoadAnswers, attendance_reports_today_alone_and_takes_the_gifts_by_position) {
    store.CurrentTime = 4 * 86400 - 1; // the last second of a fourth
    store.gender = 2;
    // After two lines to skip come the days from the first on. The second day has 0 and is left
    // out. Today, the fourth, turns from 1 to 2 and is reported as A4=2; the 1 of other days
    // stays, and the 2 of the first becomes 3.
    readAttendance("x\nx\n2\n0\n1\n1\n1\n");
    // Gifts go to the entries in order, not by date, so the second gift falls to day 3. With
    // gender 2 the second of the names between slashes is taken, "hers". The last gift has no
    // amount, and the fourth entry stays without one.
    Attendance::shared()->readGifts("gold\n500\nhis/hers/x\n1\ncash\n3\nlast\n");
    using Day = Attendance::attendance_struct;
    EXPECT_THAT(Attendance::shared()->days,
                ElementsAre(Day{3, 1, "gold", 500}, Day{1, 3, "hers", 1}, Day{2, 4, "cash", 3}, Day{1, 5}));
    EXPECT_THAT(sent(), ElementsAre("update_attend_check? user_id=7 A4=2"));
    EXPECT_THAT(session().startPopupList, ElementsAre(startAttendance));

    for (const int today : {28, 29}) { // there are 28 gifts
        store.CurrentTime = (today - 1) * 86400;
        // The days before are 3 and today is already 2, so there is nothing left to report. The
        // popup is due on the 28th and no longer on the 29th.
        std::string answer = "x\nx\n";
        for (int day = 1; day < today; ++day) answer += "3\n";
        readAttendance(answer + "2\n");
        EXPECT_EQ(Attendance::shared()->attendance_popup_due, today == 28);
    }
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(LoadAnswers, friends_keep_their_places_past_marks_a_wrong_count_and_a_missing_name) {
    // The 9 in front is not the real number, and the two lines at the end are too few for a
    // record. "## hi" stands inside a record and must be read as a text, not as the mark between
    // two friends. The friend without a name still takes up a full record of 38 lines, so that the
    // next one is read from the right place.
    const std::string list = "9\n##\n" + record(38, {{0, "b"}, {1, "nameless"}}) + "##\n" +
                             record(38, {{0, "a"},
                                         {1, "mina"},
                                         {2, "Mina"},
                                         {8, "12"},
                                         {17, "## hi"},
                                         {24, "hair_002"},
                                         {34, "face_003"},
                                         {36, "2"},
                                         {37, "77"}}) +
                             "cut\nshort\n";
    readFriendList(list);

    // Dropping the manager makes sure that the friends found below come out of the Cabinet.
    FriendDataManager::deleteInstance();
    Cabinet::shared()->get_friend_data();
    // The nameless friend is counted as well, though mina, second in the answer, stands at index
    // 0.
    ASSERT_EQ(FriendDataManager::shared()->processedCount_All(), 2);
    const FriendData* mina = FriendDataManager::shared()->get_isFriendData_All(0);
    ASSERT_TRUE(mina);
    EXPECT_THAT(std::tie(mina->friendId, mina->levelText, mina->profileText, mina->avatar[slotHair],
                         mina->avatar[slotFace], mina->heartTime),
                FieldsAre("mina", "12", "## hi", "hair_002", "face_003", 77));
}

TEST_F(LoadAnswers, quest_counters_go_to_the_quest_below_their_number) {
    QuestDataManager::shared()->setQuest();
    // Number 11 belongs to quest 10. The numbers 0 and 3001 and the incomplete record at the end
    // must be passed over without harm to the good one.
    readQuestProgress(record(7, {{3, "0"}, {4, "9"}}) + record(7, {{3, "3001"}}) +
                      record(7, {{3, "11"}, {4, "1"}, {5, "2"}, {6, "3"}}) + "left over\n");
    EXPECT_THAT(QuestDataManager::shared()->getquestData_Num(10)->condCount, ElementsAre(1, 2, 3));
}

TEST_F(LoadAnswers, collected_is_what_stands_in_the_building_or_belongs_to_a_completed_set) {
    auto& items = *ItemDataManager::shared();
    ItemData twice, stored;
    // Only the display case is given a stage. The clock stands for a thing that is owned but not
    // put up.
    twice.tag = "modern_floor_displaycase004", twice.stage = 1;
    stored.tag = "normal_wall_clock001";
    items.addItemData_Floor(twice);
    items.addItemData_Floor(stored);
    readCollection(record(26, {{1, "1"}, {3, "1"}, {24, "1"}})); // the last is a set of cards
    std::vector<int> collected;
    for (int i = 0; i < 92; ++i)
        if (items.collectionItemBool.at(i)) collected.push_back(i);
    EXPECT_THAT(collected, ElementsAre(4, 5, 6, 7, 27, 69));
}

TEST_F(LoadAnswers, the_account_is_made_or_brought_up_to_date_but_not_from_a_visit) {
    // The reply turns up as device=pad in both requests.
    java().table().answer("getDeviceType", [](auto&) { return "pad"; });
    // A plain "Fail" means that there is no account yet, so one is inserted. The next answer
    // merely contains the word within an address and leads to an update.
    check_account("Fail");
    store.google_id = "Failsafe";
    check_account(record(13, {{4, "Failsafe"}, {10, "star"}, {11, "2016-05-10 00:00:00"}, {12, "30"}}));
    session().isOwner = false;
    // On a visit nothing is sent, and the icon stays "star" instead of becoming "moon".
    check_account(record(13, {{10, "moon"}}));
    EXPECT_THAT(sent(),
                ElementsAre("insert_user_account? user_id=7 os=1 device=pad version=",
                            "update_user_account? user_id=7 os=1 device=pad version= gmail=Failsafe"));
    EXPECT_EQ(store.chatIcon.tag, "star");
    EXPECT_EQ(store.chatIcon.days, 30);
}

TEST_F(LoadAnswers, bonus_events_replace_the_list_without_those_of_an_unknown_kind) {
    const auto event = [](std::string kind) {
        // The title contains "Fail" on purpose: it must not make the answer a failed one.
        return "##\n4\nNever Fail\nb\n2016-05-10\n2016-05-12\n00:00:00\n23:59:00\n" + kind + "\n50\n";
    };
    readBonusEvents(event("gold"));
    // Kinds are told apart by their exact spelling, so "Gold" is not "gold". One event is left,
    // which also shows that the one from the first reading is gone.
    readBonusEvents(event("Gold") + event("exp") + "Fail\n" + event("cash"));
    ASSERT_EQ(store.bonusEvents.size(), 1u);
    // Dates and times come in separate lines and are put together: the 10th from the start date,
    // 23 from the end time.
    const eventInfo& one = store.bonusEvents[0];
    EXPECT_THAT(std::tie(one.number, one.kind, one.percent, one.start_time.tm_mday, one.end_time.tm_hour),
                FieldsAre(4, 4, 50, 10, 23));
}

TEST_F(LoadAnswers, coming_alarms_of_this_platform_go_to_the_phone) {
    const auto alarm = [](std::string id, std::string os, int seconds, std::string active,
                          std::string picture) {
        const auto when = std::time_t(deviceClock().now()) + seconds;
        std::ostringstream date;
        date << std::put_time(std::localtime(&when), "%Y_%m__%d_%H_%M_%S");
        return "##" + id + "\n" + os + "\nFail not\ntext\n" + date.str() + "\n" + active +
               "\nFFFFFFFF\nzz\n" + picture + "\n";
    };
    // Of the five, the first two are active, the second without any time left. The third is
    // switched off, the fourth is for another platform and the fifth is already past.
    const std::string answer = alarm("1", "1", 60, "1", "null") + alarm("2", "1", 0, "1", "a.png") +
                               alarm("3", "1", 60, "0", "") + alarm("4", "2", 60, "1", "") +
                               alarm("5", "1", -1, "0", "");
    // A line that is just "Fail" spoils the whole answer, even after good alarms; the title "Fail
    // not" does not.
    readEventAlarms(answer + "Fail\n");
    EXPECT_THAT(java().table().calls(), IsEmpty());

    readEventAlarms(answer);
    const auto call = [](std::string method, JavaValues arguments) {
        return AllOf(Field(&JavaCall::method, method), Field(&JavaCall::arguments, arguments));
    };
    // An alarm is cancelled before it is set again. The first has the picture "null", which counts
    // as none, so it goes by colour: FFFFFFFF becomes 4294967295, the unreadable zz becomes 0, and
    // its 60 seconds arrive as 3660. The third is only cancelled, by name, while the fourth and
    // fifth cause no call.
    EXPECT_THAT(java().table().calls(),
                ElementsAre(call("localPushCancel", {1}),
                            call("localPushColor", {1, 3660, "4294967295", "0", "Fail not", "text"}),
                            call("localPushCancel", {2}),
                            call("localPushImage", {2, 0, "Fail not", "text", "a.png"}),
                            call("localPushCancel", {"alarm_3"})));
}

TEST_F(LoadAnswers, a_script_file_gives_the_talks_that_a_number_closes) {
    // A file that is not there gives an empty list.
    EXPECT_THAT(read_Script_File("talks.txt"), IsEmpty());
    // A 0 after ### does not close, so talks 1 and 2 belong together until ###7 closes them under
    // 6, one less. In a line with two @@@ the first is filled in and the second stays. Talk 3 has
    // no closing number and is dropped.
    files().write("talks.txt", "&1\nHello @@@ @@@\n###0\n&2\nBye\n###7\n&3\nlost\n");
    EXPECT_THAT(read_Script_File("talks.txt"),
                ElementsAre(FieldsAre(6, ElementsAre(1, 2), ElementsAre("Hello 7 @@@", "Bye"))));
}
