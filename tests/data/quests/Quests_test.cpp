/*
 * Follows quests from the built-in table through counting, meeting, rewarding and storing, and
 * checks the requests that tell the server. Reports enter through Cabinet, change the counters in
 * QuestDataManager's table, wait in the session's save queue and go out as requests. Table indexes
 * start at 0 and quest numbers at the server start at 1, so index 604 is quest 605 in each
 * expected request. Several tests throw the manager away and load again, to see what was really
 * stored. The last tests check fixed tables: the names of conditions and the places to touch in
 * tutorials.
 */
#include "Classes/tutorials/Step.h"
#include "tests/data/Game.h"

#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/quests/QuestLife.h"
#include "Classes/data/quests/QuestWriteBack.h"
#include "Classes/data/rules/Session.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct QuestTest : OnlineTest {
    StoreVal& player = *StoreVal::shared();
    QuestDataManager& manager = *QuestDataManager::shared();
    std::vector<QuestData>& table = manager.questDataVector;

    QuestTest() {
        // The rows with level 51 further down rely on this being 50: they stand for a quest just
        // out of reach.
        player.Level = 50;
        manager.setQuest();
    }
    // What a new start finds.
    void startAgain() {
        // The manager goes first, so what is found afterwards must come from the stored data and
        // not from memory.
        QuestDataManager::deleteInstance();
        Cabinet::shared()->get_quest_data();
    }
    void accept(int quest) {
        table[quest].state = questAccepted;
        // A story quest counts only when its predecessors are done, so they are marked as
        // rewarded. Slots without a predecessor hold -1, for which no record is found.
        for (const int before : table[quest].preQuest)
            if (QuestData* record = manager.getquestData_Num(before)) record->state = questRewarded;
    }
    static void report(int condition, int value, bool add) {
        Cabinet::shared()->update_quest_data(condition, value, add);
    }
};

std::string inWords(const QuestData& quest) {
    std::ostringstream all;
    const auto list = [&all](const auto& values) {
        // Comparing addresses, not values, finds the last element even if an equal value stands
        // earlier: 15, -1, -1 gives "15 -1 -1|". The loop must take references for this to work.
        for (const auto& value : values) all << value << (&value == &values.back() ? "|" : " ");
    };
    all << quest.questId << " " << quest.requiredLevel << "|";
    list(quest.preQuest);
    all << quest.state << "|" << quest.npcCode << "|" << quest.title << "|";
    list(quest.condText);
    list(quest.condId);
    list(quest.condTarget);
    list(quest.condCount);
    all << quest.rewardFlags << "|" << quest.rewardGold << "|" << quest.rewardExp << "|" << quest.rewardCash
        << "|" << quest.rewardItem << "|" << quest.story << "|";
    list(quest.instantPrice);
    return all.str() + (quest.isNew ? "new" : "");
}

} // namespace

TEST_F(QuestTest, the_table_has_a_record_for_each_id) {
    // The fixture has already called it once, so a second filling that appended would give more
    // than 3000 records. Ids without a real quest still have a record, with level 999, as row 2525
    // below shows. Each expected text begins with its own id, which atoi reads up to the space to
    // find the record.
    manager.setQuest(); // again: nothing may stand in it twice
    ASSERT_EQ(table.size(), 3000u);
    int real = 0;
    for (int id = 0; id < questMax; ++id) {
        EXPECT_EQ(table[id].questId, id);
        if (table[id].requiredLevel != 999) ++real;
    }
    EXPECT_EQ(real, 537);
    EXPECT_EQ(manager.achievementQuestVector.size(), 158u);
    EXPECT_TRUE(std::ranges::is_sorted(manager.achievementQuestVector));

    // clang-format off
    for (const char* quest : {
        "16 1|15 -1 -1|0|440001|도넛층 매장 손님 화나게하기, 총수익달성|  |551103 551212 0|10 1000 0|0 0 0|1101|10000|1500|0|normal_floor_flower012|도넛층 매장에 손님을 화나게 만드세요. 총 수익을 목표에 맞게 달성하세요.|3 4 0|",
        "343 1|342 -1 -1|0|440102|확장5|  |551251 554250 550230|550 5 10|0 0 0|1100|21200|20800|0|||0 0 3|",
        "352 1|351 -1 -1|0|440101|지금은 연어가 제철!|  |553952 550152 557951|5 5500 55|0 0 0|1100|55000|55000|0||연어초밥 조리대 설치\t연어초밥 팔기\t연어초밥 주문받기|15 55 15|",
        "656 1|655 -1 -1|0|440101|김밥층 테이블, 의자 구매|  |551620 551720 0|5 10 0|0 0 0|1110|6000|6000|12||김밥층 테이블, 의자 설치|5 5 0|",
        "1384 1|1383 -1 -1|0|440003|수영장 테이블 총 5개 설치 |  |555633 0 0|4 0 0|0 0 0|1100|10000|10000|0||수영장 ‘수영장 썬탠의자' 5개 설치 |5 0 0|",
        "1525 1|1524 -1 -1|0|440001|벽지| 바닥 구매|  |556351 556251 0|2 10 0|0 0 0|1100|9000|9900|||벽지| 바닥 구매|1 2 0|",
        "1702 1|1701 -1 -1|0|440103|볼링장 소파1,소파2 설치|  |555682 555683 0|1 1 0|0 0 0|1110|68700|52800|0||볼링장 소파1,소파2 설치|5 5 0|",
        "1906 1|1905 -1 -1|0|440001|강화|  |550410 0 0|1 0 0|0 0 0|1110|2200|220|2||강화|1 1 1|",
        "2011 1|2010 -1 -1|0|0|다른 친구들의 능력(2)|  |550510 0 0|3 0 0|0 0 0|1100|4000|1300|0|||999 999 999|",
        "2122 1|2121 -1 -1|0|0|김밥 만드는 일에 쉬운 일은 없어요|  |553120 0 0|10 0 0|0 0 0|1100|500|200|0|||999 999 999|",
        "2210 1|2508 -1 -1|0|0|수영의 신|  |553440 0 0|5 0 0|0 0 0|1100|500|250|0|||999 999 999|",
        "2510 1|9999 -1 -1|0|440001|시험의 시작|  |550410 550500 0|1 0 0|0 0 0|1101|100|100|0|카드_P1|조리대를 상점에서 구입해보자|999 999 999|",
        "2525 999|999 999 999|0|0|00|  |559999 0 0|999 0 0|0 0 0|1000|500|0|0|||999 999 999|",
    })
        // clang-format on
        EXPECT_EQ(inWords(table[std::atoi(quest)]), quest);
}

TEST_F(QuestTest, a_report_counts_by_how_far_a_quest_is) {
    constexpr bool add = true, set = false;
    // The record just before it, 1402, serves as its predecessor.
    constexpr int dive = condition::swimDive, quest = 1403; // nobody else waits for it
    // before is the state of the preceding record, target and counter fill the first slot, and
    // counted is the counter expected afterwards. A story quest with an NPC must be accepted, have
    // a target and follow a met one; its level does not matter. It only rises and is not capped: 8
    // + 5 gives 13 with a target of 10, while setting 3 leaves 5. An achievement, without an NPC,
    // needs no target and counts before it is open, but respects the level and can be set lower,
    // from 5 to 3.
    const struct {
        const char* what;
        int npc, state, level, before, target, counter, value;
        bool add;
        int counted;
    } cases[] = {
        {"accepted", Anna, questAccepted, 1, questMet, 10, 8, 5, add, 13},
        {"accepted, to a higher value", Anna, questAccepted, 1, questMet, 10, 8, 9, set, 9},
        {"accepted, to a lower value", Anna, questAccepted, 1, questMet, 10, 5, 3, set, 5},
        {"accepted, down", Anna, questAccepted, 1, questMet, 10, 5, -1, add, 5},
        {"accepted, without a target", Anna, questAccepted, 1, questMet, 0, 5, 1, add, 5},
        {"accepted, of a higher level", Anna, questAccepted, 51, questMet, 10, 5, 1, add, 6},
        {"accepted, out of turn", Anna, questAccepted, 1, questAccepted, 10, 5, 1, add, 5},
        {"a story that is open", Anna, questOpen, 1, questMet, 10, 5, 1, add, 5},
        {"a story that is met", Anna, questMet, 1, questMet, 10, 10, 1, add, 10},
        {"an achievement before it is open", NoNpc, questClosed, 1, questRewarded, 0, 5, 1, add, 6},
        {"an achievement, to a lower value", NoNpc, questOpen, 1, questMet, 10, 5, 3, set, 3},
        {"an achievement of a higher level", NoNpc, questOpen, 51, questMet, 10, 5, 1, add, 5},
        {"an achievement out of turn", NoNpc, questOpen, 1, questOpen, 10, 5, 1, add, 5},
        {"an achievement that was claimed", NoNpc, questRewarded, 1, questMet, 10, 10, 1, add, 10},
        {"an accepted achievement", NoNpc, questAccepted, 1, questMet, 10, 5, 3, set, 5},
    };
    for (const auto& c : cases) {
        QuestData& record = table[quest];
        // All fields that decide are written anew for each row, so no row depends on the one
        // before.
        record.npcCode = c.npc, record.state = c.state, record.requiredLevel = c.level;
        record.condTarget[0] = c.target, record.condCount[0] = c.counter;
        table[quest - 1].state = c.before;
        report(dive, c.value, c.add);
        EXPECT_EQ(record.condCount[0], c.counted) << c.what;
        // A report that changes nothing must not cost a request.
        EXPECT_EQ(sent().size(), c.counted == c.counter ? 0u : 1u) << c.what;
    }
}

TEST_F(QuestTest, a_quest_is_counted_met_and_rewarded_once) {
    constexpr int cheeseGimbapSold = 550130;
    accept(604);
    // 150 falls short of the target and the later 60 bring it to 210, which meets it. The server
    // is told the total each time, not the amount added.
    report(cheeseGimbapSold, 150, true);
    report(condition::gamePlayed(gimbapShop), 3, true);
    // This quest has no goal in the sushi shop, so the list below holds no request for it.
    report(condition::gamePlayed(sushiShop), 3, true);
    report(condition::cleaned(gimbapShop), 3, true);
    EXPECT_FALSE(table[604].met());
    report(cheeseGimbapSold, 60, true);
    EXPECT_TRUE(table[604].met());
    const std::string told = "update_quest_prc? user_id=7 quest_num=605 cond";
    EXPECT_THAT(sent(), ElementsAre(told + "1=150", told + "2=3", told + "3=3", told + "1=210"));

    const int gold = player.TotalMoney;
    manager.rewardQuest(604);
    EXPECT_EQ(player.TotalMoney, gold + 2100);
    // A copy of the record as it was after the reward. Completing the quest again, offering this
    // copy or reporting once more must change neither the state nor the counter of 3.
    const QuestData old = table[604];
    manager.complete_Quest_Data(604);
    EXPECT_FALSE(manager.update_Quest_Data(old));
    report(condition::gamePlayed(gimbapShop), 1, true);
    EXPECT_EQ(table[604].state, questRewarded);
    EXPECT_EQ(table[604].condCount[1], 3);
}

TEST_F(QuestTest, many_reports_in_a_frame_end_alike_everywhere) {
    QuestWriteBack& changed = session().questSaveQueue;
    accept(604);
    accept(1650);
    for (int i = 0; i < 50; ++i) {
        report(condition::cleaned(gimbapShop), 1, true);
        report(condition::bowlAny, 1, true);
        // Stores in the middle of the reports, so the later ones must put their records into the
        // queue again or their counts would be lost.
        if (i == 20) changed.storeNext();
    }
    // Set directly while the record still waits to be stored. The comparison after startAgain()
    // demands that the stored copy has this state, so a record must be read when it is written and
    // not when it is queued.
    table[1650].state = questMet;
    while (!changed.empty()) changed.storeNext();

    EXPECT_EQ(table[604].condCount[2], 50);
    std::string server;
    // The reports must reach the server before it is asked for its counters.
    settle();
    Query("quest_prc?").user().send({.done = [&](const std::string& answer) { server = answer; }});
    settle();
    // After the quest number come the three counters. Cleaning is the third goal of quest 605,
    // bowling the second of 1651, and both arrive at 50.
    EXPECT_THAT(server, HasSubstr("\n605\n0\n0\n50\n"));
    EXPECT_THAT(server, HasSubstr("\n1651\n0\n50\n0\n"));

    // Copies, as the table is thrown away and filled again before they are compared.
    const QuestData counted = table[604], met = table[1650];
    startAgain();
    EXPECT_EQ(inWords(table[604]), inWords(counted));
    EXPECT_EQ(inWords(table[1650]), inWords(met));
    EXPECT_THAT(manager.processingQuestVector, ElementsAre(604, 1650));
}

TEST_F(QuestTest, the_server_hears_of_an_accepted_quest) {
    auto* sender = ServerSenderManager::shared();
    accept(0);
    sender->update_quest(0);
    // Index 3000 is one past the end of the table and sends nothing. Index 0 becomes Q0001.
    sender->update_quest(3000);
    EXPECT_THAT(sent(), ElementsAre("update_quest? user_id=7 Q0001=1"));

    // The refusal stands in the second line and still counts, so no counters are sent after it.
    servers.answer("insert_quest_prc", "OK\nit Failed");
    sender->insert_quest_prc(0);
    EXPECT_THAT(sent(), ElementsAre("insert_quest_prc? user_id=7 quest_num=1"));

    // After a silence it only means that the first one has arrived.
    servers.beSilent("insert_quest_prc");
    // The first sending gets no answer and the second is refused, as the quest is there already.
    // That counts as success, and the counters follow.
    sender->insert_quest_prc(1);
    EXPECT_THAT(sent(), ElementsAre("insert_quest_prc? user_id=7 quest_num=2",
                                    "insert_quest_prc? user_id=7 quest_num=2",
                                    "update_quest_prc? user_id=7 quest_num=2 cond1=0 cond2=0 cond3=0"));

    // The counters are those of the moment when the answer comes.
    session().questSaveQueue = {};
    servers.answer("insert_quest_prc", "");
    sender->insert_quest_prc_tutorial_end(0);
    // Changed after the sending and before the answer. The request must carry 1, 2, 3, so the
    // counters may not be copied when the insertion goes out.
    table[0].condCount = {1, 2, 3};
    EXPECT_THAT(sent(), ElementsAre("insert_quest_prc? user_id=7 quest_num=1",
                                    "update_quest_prc? user_id=7 quest_num=1 cond1=1 cond2=2 cond3=3"));
    EXPECT_FALSE(session().questSaveQueue.empty());

    // The whole table may have gone by then.
    servers.answer("insert_quest_prc", "");
    sender->insert_quest_prc_tutorial_end(0);
    // The answer must look for its record afresh. As there is none, only the insertion is sent and
    // no counters follow it.
    QuestDataManager::deleteInstance();
    EXPECT_EQ(sent().size(), 1u);
}

TEST_F(QuestTest, a_claim_that_the_server_refuses_for_good_costs_no_counters) {
    // The claim never gets through, not even when tried once more. Deleting the counters may only
    // follow a claim that the server has taken; otherwise the player would lose them with nothing
    // to show for it.
    servers.fail("update_quest", 99);
    quests::claimAchievement(table[2000], [] {});
    pass(31);
    http().tryOnceMore();
    const auto requests = sent();
    EXPECT_THAT(requests, testing::Contains("update_quest? user_id=7 Q2001=3"));
    EXPECT_THAT(requests, testing::Not(testing::Contains(testing::StartsWith("delete_quest_prc?"))));
}

TEST_F(QuestTest, a_claim_that_is_answered_when_the_game_has_begun_anew_can_be_made_again) {
    quests::claimAchievement(table[2000], [] {});
    // The table goes while the claim is open. The last request sets the quest back from 3, the
    // claimed state, to 1, so that it can be claimed again.
    QuestDataManager::deleteInstance();
    EXPECT_EQ(sent().back(), "update_quest? user_id=7 Q2001=1");
}

TEST_F(QuestTest, what_the_server_says_is_there_at_the_next_start) {
    Cabinet& cabinet = *Cabinet::shared();
    // Strings all that was read into one line, so the same comparison serves before and after the
    // new start. For quest 0 this gives state 1, title A, story X, the texts a1 and a3, and no
    // talk: "1AXa1a30".
    const auto look = [this] {
        std::ostringstream all;
        for (const int quest : {0, 1, 2})
            all << table[quest].state << table[quest].title << table[quest].story << table[quest].condText[0]
                << table[quest].condText[2] << manager.getQuestTalkNum(quest) << "|";
        all << manager.getQuestNPC(0) << manager.getQuestNPC(1) << manager.getQuestScript_Script(1, 1)
            << manager.getQuestScript_NPC(1, 1);
        return all.str();
    };
    const std::string expected =
        "1AXa1a30|2BYb1a32|00One0|E| you7"; // the third text of quest 1 is that of quest 0
    // The first two lines are passed over. Then come the states by index: 1, then 2 despite the
    // space in front, and 0 for the "x".
    cabinet.set_quest_data("\n\n1\n 2\nx\n");
    // Number 5000 lies outside the table and must be ignored, like 4000 in the script further
    // down.
    cabinet.set_quest_title("###0\nA\n###1\nB\n###2\n0\n###5000\nno quest\n");
    cabinet.set_quest_story("###0\nX\n###1\nY\n###2\nOne\n###3");
    cabinet.set_quest_cond("###0\n##1\na1\n##2\na2\n##3\na3\n###1\n##1\nb1\n###2\n##1\nc1\n");
    cabinet.set_quest_npc("1\nE\n2\n|\n3");
    // Text before the first quest number belongs to nobody. "### Hi @@@" has no number after the
    // marks, so it is a spoken line and not a new quest; its @@@ becomes the player's name, 7. The
    // number after & is the speaker, which gives the 7 after " you".
    cabinet.set_quest_script("&1\nnobody's\n###1\n&5\n### Hi @@@\n&7\n you\n###4000\n&1\nno quest\n###3001");
    EXPECT_EQ(look(), expected);
    EXPECT_EQ(manager.getQuestScript_Script(1, 0), "### Hi 7");

    startAgain();
    // The new start has loaded only the states. The texts must each be read back from what the
    // setters above stored.
    cabinet.get_quest_title();
    cabinet.get_quest_story();
    cabinet.get_quest_cond();
    cabinet.get_quest_npc();
    cabinet.get_quest_script();
    EXPECT_EQ(look(), expected);
}

TEST_F(QuestTest, achievements_that_can_be_claimed_come_first) {
    manager.achievementQuestVector = {2000, 2001, 2002, 2003};
    // A count of 1000 makes these two ready to claim. They move to the front in their old order,
    // and the others follow as 2002, 2000.
    for (const int reached : {2001, 2003}) table[reached].condCount[0] = 1000;
    manager.sort_Complete();
    EXPECT_THAT(manager.achievementQuestVector, ElementsAre(2001, 2003, 2002, 2000));
}

TEST(Quests, conditions_are_called_what_they_count) {
    // The same names are built for ids given as numbers and ids made by the condition functions.
    // An unused slot, 0, has no text, while an id that is not in the lists gets a text saying so.
    const std::pair<int, const char*> cases[] = {
        {551620, "김밥타이쿤 테이블 구매,설치"},
        {condition::income(toastShop), "토스트타이쿤 총 수익금"},
        {condition::income(bowlingFloor), "볼링 미니게임 총 수익"},
        {condition::extension(sushiShop), "초밥층 확장"},
        {condition::floorBuilt(golfFloor), "골프미니게임 건설"},
        {condition::cardAtWork(doughnutShop, 1, 0), "도넛타이쿤 타이쿤 카드 배치"},
        {556331, "수영 미니게임 벽지 교체"},
        {condition::cardsOwned(3), "골드카드 보유"},
        {553915, "도넛타이쿤 오렌지주스 조리대 구매,설치"},
        {0, ""},
        {559999, "등록되어있지 않습니다"},
    };
    for (const auto& [id, text] : cases) EXPECT_EQ(QuestDataManager::getQuestCondString(id), text) << id;
}

TEST(Quests, tutorials_know_where_to_touch) {
    int touches = 0;
    for (const int id : {2501, 2502, 2503, 2504, 2505, 2506, 2507, 2508, 2509, 2510, 2511, 301, 601, 901})
        touches += QuestDataManager::getTutoTouchNum(id);
    EXPECT_EQ(touches, 227);
    EXPECT_EQ(QuestDataManager::getTutoTouchNum(2512), 0);
    using namespace tutorial;
    // A script has one step more than its tutorial has touches. Whoever adds a step must raise the
    // number in the manager too, and with it the sum above.
    for (const auto scripts : {furnishingScripts(), cardScripts(), shopScripts(), cookingScripts()})
        for (const Script& script : scripts)
            EXPECT_EQ(int(script.steps.size()), QuestDataManager::getTutoTouchNum(script.id) + 1)
                << script.id;

    // Places are looked up by tutorial and step. Steps 0 and 21 of 2501 have none and give an
    // empty Rect, while step 6 has one far off at -9999. Tutorial 2512 gives a place here although
    // it has no touches.
    const struct {
        int tutorial, step;
        Rect place;
    } cases[] = {
        {2501, 6, {-9999, -9999, 10, 10}},
        {2501, 13, {50, 30, 1000, 250}},
        {2502, 3, {597.5, 580, 152.5, 60}},
        {2503, 13, {1205, 655, 67.5, 65}},
        {601, 28, {170, 60, 210, 90}},
        {2501, 21, {}},
        {2501, 0, {}},
        {2509, 13, {0, 0, 140, 140}},
        {2512, 1, {0, 0, 130, 130}},
    };
    for (const auto& [tutorial, step, place] : cases)
        EXPECT_EQ(QuestDataManager::getTutoButtonRect(tutorial, step), place) << tutorial << " " << step;
}
