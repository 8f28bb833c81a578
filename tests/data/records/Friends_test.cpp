/*
 * Checks the player's social data: friends and their sort orders, helps between players, ranking
 * rows and the places for guest cards. Friends are kept in one list of all known users, and the
 * sort orders hold positions in that list. Sorting and ranking also draw on the interaction and
 * ranking managers, so those are filled before the friends are sorted or ranked. All of the
 * managers are shared, and the fixture sets the player's id and a fixed clock so that ages in
 * seconds come out the same on each run.
 */
#include "tests/data/Game.h"

#include "Classes/data/records/Consumer.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/records/RankingDataManager.h"

using testing::ElementsAre;

static constexpr int now = 1'463'000'000;

struct FriendsTest : GameTest {
    FriendDataManager& manager = *FriendDataManager::shared();
    InterActionDataManager& interactions = *InterActionDataManager::shared();

    FriendsTest() {
        StoreVal::shared()->kakaoId = "me";
        StoreVal::shared()->CurrentTime = now;
    }

    // Uses one text as record key, friend id and name, so a lookup by any of them finds the same
    // user.
    void know(std::string id, std::string level, int state = FriendData::accepted) {
        manager.addFriendData_All(
            {.recordKey = id, .friendId = id, .userName = id, .levelText = std::move(level), .state = state});
    }
    // Turns positions in the list of all users into ids. The positions hold only as long as that
    // list does not change, so an order must be read before users are added or erased.
    std::vector<std::string> ids(const std::vector<int>& order) {
        std::vector<std::string> all;
        for (const int position : order) all.push_back(manager.getFriendData_All(position)->friendId);
        return all;
    }
};

TEST_F(FriendsTest, AreKnownUsersWhoBothAgreed) {
    know("a", "1", FriendData::asked);
    know("b", "1");
    EXPECT_EQ(manager.processedCount_All(), 2);
    EXPECT_EQ(manager.processedCount_All_isFriend(), 1);

    // These are copies, so the new states reach the manager only through updateFriendData.
    FriendData a = *manager.getFriendData("a"), b = *manager.getFriendData("b");
    a.state = FriendData::accepted;
    b.state = FriendData::asked;
    manager.updateFriendData(a);
    manager.updateFriendData(b);
    EXPECT_EQ(manager.getFriendData("b")->state, FriendData::asked);
    // The update adds a to the friends at once but does not take b out, although b's state is no
    // longer accepted. Code that walks this list can therefore meet someone who is not a friend
    // any more.
    EXPECT_EQ(manager.get_isFriendData_All(0)->friendId, "b"); // until all are loaded anew
    EXPECT_EQ(manager.get_isFriendData_All(1)->friendId, "a");
    EXPECT_EQ(manager.get_isFriendData_All(2), nullptr);

    // Erasing by name removes the user from the list of all and from the friends, which leaves
    // only a.
    manager.eraseFriendData_name(manager.getFriendData("b")->userName);
    EXPECT_EQ(manager.getFriendData("b"), nullptr);
    EXPECT_EQ(manager.processedCount_All_isFriend(), 1);
    EXPECT_EQ(manager.getFriendData_All(-1), nullptr);
    // getFriendData returns the manager's own record, so this changes the stored name. A record
    // without a name then counts as no record, even at a valid position.
    manager.getFriendData("a")->userName.clear();
    EXPECT_EQ(manager.getFriendData_All(0), nullptr);
}

TEST_F(FriendsTest, AreSortedAsPlayersKnowIt) {
    know("b", "5");
    know("c", "5");
    know("a", "12");
    // The content of a help holds its time as text, in seconds: one hour ago and exactly one day
    // ago.
    const std::string hour = std::to_string(now - 3600), yesterday = std::to_string(now - 86400);
    interactions.addData({.uuid = "1", .from_id = "b", .type = interactionHelpStand, .content = hour});
    interactions.addData({.uuid = "2", .from_id = "b", .type = interactionHelpedSport, .content = hour});
    interactions.addData({.uuid = "3", .from_id = "c", .type = interactionHelpTrash, .content = hour});
    interactions.addData({.uuid = "4", .from_id = "a", .type = interactionHelpTrash, .content = yesterday});
    interactions.addData({.uuid = "5", .from_id = "a", .type = interactionGreeted, .content = hour});
    interactions.addData(
        {.uuid = "6", .from_id = "a", .type = interactionHelpStand, .flag = 4, .content = hour});

    manager.sort_Friend(FriendDataManager::byLevel);
    // Levels are compared as numbers, since as text 12 would come after 5. Of b and c, both at
    // level 5, the one added later comes first.
    EXPECT_THAT(ids(manager.levelOrder), ElementsAre("a", "c", "b"));
    manager.sort_Friend(FriendDataManager::byName);
    EXPECT_THAT(ids(manager.nameOrder), ElementsAre("a", "b", "c"));
    manager.sort_Friend(FriendDataManager::byHelps);
    EXPECT_THAT(ids(manager.helpOrder), ElementsAre("a", "c", "b"));
}

TEST_F(FriendsTest, HaveNeighboursInTheOrderThatWasChosen) {
    know("a", "1");
    know("b", "9", FriendData::asking);
    know("c", "5");
    EXPECT_EQ(manager.getFriendData_pre_post("a", false), nullptr); // never sorted
    manager.sort_Friend(FriendDataManager::byName);
    // By name b stands between a and c, but b has not been accepted and is skipped. The flag asks
    // for the one before when true and the one after when false, and both ends give null.
    EXPECT_EQ(manager.getFriendData_pre_post("a", false)->friendId, "c");
    EXPECT_EQ(manager.getFriendData_pre_post("c", true)->friendId, "a");
    EXPECT_EQ(manager.getFriendData_pre_post("a", true), nullptr);
    EXPECT_EQ(manager.getFriendData_pre_post("c", false), nullptr);
    manager.sort_Friend(FriendDataManager::byLevel);
    // The same question now follows the level order, where c with 5 comes before a with 1. The
    // last sort decides who is a neighbour.
    EXPECT_EQ(manager.getFriendData_pre_post("c", false)->friendId, "a");
}

TEST_F(FriendsTest, CompareTheirBestScores) {
    // Without friends the player is first.
    EXPECT_EQ(manager.sorted_friends_Rank(1, 100), 1);
    RankingDataManager* ranking = RankingDataManager::shared();
    // The map hands out its keys in order, so a, b and c get the positions 0, 1 and 2 that the
    // rank order below refers to.
    for (const auto& [id, score] : std::map<std::string, int>{{"a", 50}, {"b", 300}, {"c", 100}}) {
        know(id, "1");
        RankingData row{.userName = id};
        row.scores[RankingData::bestOf(2)] = score;
        ranking->addData_Friend(row);
    }
    // Only b with 300 is ahead. The 100 of c equals the player's score and does not push the
    // player down.
    EXPECT_EQ(manager.sorted_friends_Rank(2, 100), 2);
    // The orders are stored from index 0 for game 1, so game 2 is at index 1. The best score comes
    // first: b, c, a.
    EXPECT_THAT(manager.gameRankOrder[1], ElementsAre(1, 2, 0));
    EXPECT_EQ(manager.sorted_friends_Rank(2, 10), 4);
    EXPECT_EQ(manager.sorted_friends_Rank(5, 1000), 4);
}

TEST_F(FriendsTest, ThePlayersHelpsOutliveTheBuildingThatIsShown) {
    auto& own = *Friends_InterActionDataManager::shared();
    // A full day is 86400 seconds, so these two times lie on either side of the limit, one second
    // apart.
    const std::string old = std::to_string(now - 86400), young = std::to_string(now - 86399);
    const std::vector<InterActionData> records{
        {.uuid = "1", .user_id = "me", .type = interactionHelpedStand, .content = young},
        {.uuid = "2", .user_id = "me", .type = interactionGreeted, .content = old},
        {.uuid = "3", .user_id = "me", .type = interactionHeartSent, .content = young},
        {.uuid = "4", .user_id = "other", .type = interactionHelpedStand, .content = young},
        {.uuid = "5", .user_id = "me", .type = interactionExtension, .content = young},
    };
    // The second round loads the same records as if the building were shown again. The player's
    // own list must still hold three, so known uuids may not be added twice.
    for (int building = 0; building < 2; ++building) {
        for (const auto& record : records) interactions.addData(record);
        interactions.addData(records[0]);
        EXPECT_EQ(interactions.processedCount(), 5);
        // Records 1, 2 and 3 are kept. Record 4 belongs to another user, and record 5 is the
        // player's but of a type that is not kept.
        EXPECT_EQ(own.Friends_processedCount(), 3);
        EXPECT_EQ(own.first_set_friend_help_count(), 1);
        // The reference taken in the fixture is used again in the next round, so this has to empty
        // the manager in place and not destroy it.
        if (building == 0) InterActionDataManager::deleteInstance();
    }

    InterActionData changed = records[0];
    changed.flag = 2;
    // An update through the building's manager also reaches the copy in the player's own list, and
    // so does the erasing below.
    interactions.updateData(changed);
    EXPECT_EQ(own.getFriends_Data(0)->flag, 2);
    // The uuid passed here belongs to the very record that is erased, so eraseData must not read
    // it after the record is gone. The second call finds nothing and changes nothing.
    interactions.eraseData(interactions.getData(0)->uuid);
    interactions.eraseData("1");
    EXPECT_EQ(interactions.processedCount(), 4);
    EXPECT_EQ(own.Friends_processedCount(), 2);
}

TEST_F(FriendsTest, InteractionsAreFoundByWhatTheyTell) {
    interactions.addData({.uuid = "1", .from_id = "a", .type = 6, .flag = 3, .message = "123456"});
    interactions.addData({.uuid = "2", .from_id = "b", .type = 6, .flag = 2, .message = "123456"});
    interactions.addData({.uuid = "3", .from_id = "c", .type = 2, .flag = 1, .content = "9", .message = "x"});
    // Turns a missing record into a text, so a failed search shows up as a failed comparison and
    // not as a null pointer being read.
    const auto uuid = [](const InterActionData* record) { return record ? record->uuid : "none"; };
    EXPECT_EQ(uuid(interactions.getData_data("123456")), "1");
    // Record 1 has the same message and comes first, but its flag of 3 rules it out. The search by
    // sender leaves it out as well.
    EXPECT_EQ(uuid(interactions.getData_data_flag("123456")), "2");
    EXPECT_EQ(uuid(interactions.getData_data_sender("123456", "a")), "none");
    EXPECT_EQ(uuid(interactions.getData_data_sender("123456", "b")), "2");
    EXPECT_EQ(uuid(interactions.getData_type_under_flag(6, "123456")), "2");
    EXPECT_EQ(uuid(interactions.getData_type_flag(6, 2)), "2");
    EXPECT_EQ(uuid(interactions.getData_data_type_flag("123456", 6, 3)), "1");
    EXPECT_EQ(uuid(interactions.getData_type_flag_content_data(2, 1, "9", "x")), "3");
    EXPECT_EQ(uuid(interactions.searchData(1, 1, 2, 3)), "1");
    EXPECT_EQ(uuid(interactions.searchData(1, 1, 2, 4)), "none");
    EXPECT_EQ(uuid(interactions.searchData(2, 1, 2, 0)), "1");
    EXPECT_EQ(uuid(interactions.searchData(1, 0, 0, 0)), "3");
}

TEST_F(FriendsTest, TheRankingLendsCopiesAndKeepsThePlayersRow) {
    RankingDataManager& ranking = *RankingDataManager::shared();
    for (const int key : {1, 2, 2, 3}) ranking.addData({.extraNumber = 5, .rowKey = key, .userName = "u"});
    auto row = ranking.getDataUsename("u");
    // The stored rows have an extraNumber of 5, yet the row handed out says 0, so the extra
    // columns cannot be read this way.
    EXPECT_EQ(row->extraNumber, 0);
    EXPECT_EQ(row->extraTexts[2], "0");
    EXPECT_FALSE(ranking.getDataUsename("nobody"));

    row->rowKey = 2;
    row->scores[RankingData::bestOfBuilding] = 70;
    // Writes to each row with the key 2, so both of them get 70. The first row keeps 0, which
    // shows that the changes above were made on a copy.
    ranking.updateData(*row);
    std::vector<int> best;
    for (const auto& each : ranking.worldRows) best.push_back(each.scores[RankingData::bestOfBuilding]);
    EXPECT_THAT(best, ElementsAre(0, 70, 70, 0));

    ranking.eraseData(3, 3);
    EXPECT_EQ(ranking.processedCount(), 4);
    ranking.eraseData(1, 2);
    EXPECT_EQ(ranking.processedCount(), 1);
    ranking.eraseData(1);
    ranking.eraseData(1, 2);
    EXPECT_EQ(ranking.processedCount(), 0);
}

TEST_F(FriendsTest, GuestPlacesOpenWithLevelsAndFloors) {
    ConsumerManager& places = *ConsumerManager::sharedManager();
    const auto open = [&] {
        std::vector<int> all;
        for (const Consumer& place : places.slots)
            if (place.open) all.push_back(place.slotIndex);
        return all;
    };
    StoreVal::shared()->Level = 1;
    StoreVal::shared()->maxfloor = 7;
    places.setConsumer();
    EXPECT_THAT(open(), ElementsAre(0, 4, 8));
    StoreVal::shared()->Level = 15;
    // With the new level the places 1, 2, 5 and 6 open as well.
    places.update_Consumer_Slot();
    EXPECT_THAT(open(), ElementsAre(0, 1, 2, 4, 5, 6));

    places.update_Consumer({.slotIndex = 2, .cardUuid = "77"});
    // There is no place 12. The update is ignored, and place 11 and the number of places stay as
    // they were.
    places.update_Consumer({.slotIndex = 12});
    EXPECT_EQ(places.get_Consumer(2)->cardUuid, "77");
    EXPECT_EQ(places.get_Consumer(11)->cardUuid, "0");
    EXPECT_EQ(places.get_ConsumerSize(), places.get_ConsumerMax());
}
