/*
 * Follows what StoreVal's setters book and send, and what AsyncNetwork does with updates that fail
 * or get no answer. A test tells the servers to fail, delay or keep silent, makes its calls and
 * compares the request lines in their order. Lost updates go out again after a later request has
 * been answered, and AsyncNetwork_data.tch carries them into the next process.
 */
#include "tests/data/EarlierVersion.h"
#include "tests/data/Game.h"

#include "Classes/data/net/AsyncNetwork.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/RankingDataManager.h"
#include "engine/system/Files.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct AsyncNetworkTest : OnlineTest {
    // Refers to the StoreVal of the beginning; after endSingletons a test has to ask
    // StoreVal::shared() again.
    StoreVal& store = *StoreVal::shared();

    static std::string week(int floor, int money) {
        const std::string amount = std::to_string(money);
        return "update_plus_floor? user_id=7 floor_num=" + std::to_string(floor) + " week_money=" + amount +
               " orders=" + amount;
    }
    static std::string best(int floor, int money) {
        return "update_floor? user_id=7 floor_num=" + std::to_string(floor) +
               " high_money=" + std::to_string(money);
    }
};

} // namespace

TEST_F(AsyncNetworkTest, a_new_week_begins_at_0_also_for_who_plays_through) {
    constexpr int lastSecond = 1462719599; // Sunday, 8th of May 2016, 14:59:59 UTC
    store.CurrentTime = lastSecond;
    RankingData row{.rowKey = 1, .userName = "7"};
    row.scores.fill(2);
    RankingDataManager::shared()->addData(row);
    EXPECT_EQ(store.setWeekMoney(50, 1), 50);
    // Sunday 15:00 UTC is the midnight before Monday at UTC+9. The 50 of the old week no longer
    // counts, and the ranking row loses its week score but keeps its gender column.
    store.CurrentTime = lastSecond + 1;
    EXPECT_EQ(store.setWeekMoney(10, 1), 10);
    const auto kept = RankingDataManager::shared()->getDataUsename("7");
    EXPECT_EQ(kept->scores[RankingData::weekOf(1)], 0);
    EXPECT_EQ(kept->scores[RankingData::gender], 2);
}

TEST_F(AsyncNetworkTest, what_a_storey_earns_is_booked_and_reported) {
    RankingData row;
    row.rowKey = 1;
    row.userName = "7";
    row.scores[RankingData::bestOfBuilding] = 110;
    RankingDataManager::shared()->addData(row);
    for (const int floor : {1, 2, 8, 9}) {
        FloorData storey;
        storey.floor_num = floor;
        storey.uuid = floor == 2 ? "0" : "u";
        storey.week_money = 50;
        FloorDataManager::shared()->floors.push_back(storey);
    }
    store.inputWeekMoney(50, 1);
    // One other storey's 50 counts towards the building: 60 + 50 only equals the best of 110,
    // while the next call makes 111 and sends update_ranking.
    EXPECT_EQ(store.setWeekMoney(10, 1), 60);
    EXPECT_EQ(store.setWeekMoney(1, 1), 61);
    EXPECT_EQ(store.setWeekMoney(0, 1), 61);
    EXPECT_EQ(store.setHighMoney(9, 1), 9);
    EXPECT_EQ(store.setHighMoney(8, 1), 9);
    EXPECT_THAT(sent(), ElementsAre(week(1, 10), week(1, 1), "update_ranking? user_id=7 whole_best_score=111",
                                    week(1, 0), best(1, 9), best(1, 9)));
    const FloorData* storey = FloorDataManager::shared()->getFloorData_level(1);
    EXPECT_EQ(storey->week_money, 61);
    // Only the 10 and the 1 came through setWeekMoney; inputWeekMoney set the 50 without adding it
    // to the total.
    EXPECT_EQ(storey->total_money, 11);
    EXPECT_EQ(storey->high_money, 9);

    for (const int floor : {0, 51, -1})
        EXPECT_EQ(store.setWeekMoney(5, floor) + store.setHighMoney(5, floor), 0);
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(AsyncNetworkTest, lost_updates_go_out_again_after_the_next_answer) {
    // Two on their way at once, and one later; storey 12 is not storey 1.
    servers.fail("update_plus_floor", 4);
    store.setWeekMoney(5, 1);
    store.setWeekMoney(7, 1);
    store.setWeekMoney(3, 12);
    EXPECT_THAT(sent(), ElementsAre(week(1, 5), week(1, 7), week(12, 3)));
    store.setWeekMoney(2, 1);
    EXPECT_THAT(sent(), ElementsAre(week(1, 2)));

    servers.fail("update_plus_floor", 0);
    store.setHighMoney(1, 2);
    // Lost amounts of one storey go out as one sum, 5 + 7 + 2 = 14, once the best of storey 2 has
    // been answered.
    EXPECT_THAT(sent(), ElementsAre(best(2, 1), week(1, 14), week(12, 3)));
    store.setHighMoney(1, 2);
    EXPECT_THAT(sent(), ElementsAre(best(2, 1)));
}

TEST_F(AsyncNetworkTest, no_lower_best_follows_a_higher_one) {
    servers.fail("update_floor", 2);
    servers.delay("update_floor", 5);
    store.setHighMoney(10, 1);
    settle();
    store.setHighMoney(20, 1);
    store.setHighMoney(30, 1);
    // The 10 and the 20 fail and the 30 arrives. A best is replaced, not added up, so the lost
    // lower ones must not follow it.
    EXPECT_THAT(sent(), ElementsAre(best(1, 10), best(1, 20), best(1, 30)));
    store.setWeekMoney(1, 2);
    EXPECT_THAT(sent(), ElementsAre(week(2, 1)));
}

TEST_F(AsyncNetworkTest, a_killed_process_sends_no_amount_twice) {
    static constexpr const char* file = "AsyncNetwork_data.tch";
    const auto killAndRestart = [&] {
        // Read before the singletons end and written back afterwards, so that whatever they write
        // while ending is undone and the file is as a kill would leave it.
        const std::string left = files().read(file).value();
        endSingletons();
        http().dropAll();
        files().write(file, left);
        StoreVal::shared()->server_url = servers.address(server::Kind::Game);
        StoreVal::shared()->kakaoId = "7";
        servers.mark();
    };
    servers.fail("update_plus_floor");
    store.setWeekMoney(5, 1);
    settle();
    servers.beSilent("update_plus_floor");
    StoreVal::shared()->setWeekMoney(7, 1);
    loop().frame();
    killAndRestart();
    // The 7 was on its way without an answer. It may have been booked already, so it is given up,
    // while the 5, known to have failed, is kept for the next process.
    EXPECT_FALSE(AsyncNetwork::shared()->is_accessed_Key_data("0_"));

    // The lost one is on its way again when the next process ends.
    servers.beSilent("update_plus_floor");
    StoreVal::shared()->setHighMoney(1, 2);
    loop().frame();
    loop().frame();
    ASSERT_EQ(servers.seen().size(), 2u);
    EXPECT_EQ(servers.seen()[1].line(), week(1, 5));
    killAndRestart();
    StoreVal::shared()->setHighMoney(1, 2);
    // The 5 had been sent again and was unanswered at the second kill, so now it is given up as
    // well.
    EXPECT_THAT(sent(), ElementsAre(best(2, 1)));
}

TEST_F(AsyncNetworkTest, what_an_earlier_version_has_kept_goes_out) {
    writeEarlierTable(
        "AsyncNetwork_data.tch",
        {{"0_update_plus_floor?1", "update_plus_floor?user_id=7&floor_num=1&week_money=3&orders=3"},
         {"1_update_plus_floor?3", "update_plus_floor?user_id=7&floor_num=3&week_money=5&orders=5"},
         {"1_update_floor?3", "update_floor?user_id=7&floor_num=3&high_money=40"},
         {"1_update_floor?12", "update_floor?user_id=7&floor_num=12&high_money=41"},
         {"1_update_floor?4", "update_floor?user_id=8&floor_num=4&high_money=50"}});
    store.inputHighMoney(40, 3);
    store.inputHighMoney(40, 12);
    servers.fail("update_floor", 1);
    store.setWeekMoney(1, 2);
    // Of the kept updates, the one under 0_ was still on its way, the 40 of storey 3 is no higher
    // than the known best, and storey 4 belongs to user 8. The 41 fails once and therefore comes
    // again below.
    EXPECT_THAT(sent(), ElementsAre(week(2, 1), week(3, 5), best(12, 41)));
    store.setWeekMoney(1, 2);
    EXPECT_THAT(sent(), ElementsAre(week(2, 1), best(12, 41)));
    store.setHighMoney(5, 12);
    EXPECT_THAT(sent(), ElementsAre(best(12, 41))); // still
}

TEST_F(AsyncNetworkTest, a_damaged_file_is_reported_and_does_not_stop_the_updates) {
    store.CurrentTime = 1462883405;
    files().write("AsyncNetwork_data.tch", "no database");
    servers.fail("update_plus_floor");
    store.setWeekMoney(5, 1);
    settle();
    store.setWeekMoney(7, 1);
    // Even without a usable file the lost 5 is remembered during the run and follows the answer to
    // the 7.
    EXPECT_THAT(sent(), ElementsAre(week(1, 5), week(1, 7), week(1, 5)));
    // The time set above is 12:30:05 UTC on that day. The pattern has to match the whole file,
    // with .* for the wording of the error.
    EXPECT_THAT(
        files().read("error.txt").value(),
        testing::MatchesRegex("2016년 5월 10일 12시 30분 5초\nreal_pathopen error = .*user_id = 7\n"));
}
