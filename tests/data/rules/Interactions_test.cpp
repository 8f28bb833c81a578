/*
 * Sends interaction records to a scripted server and follows them through the session's save queue
 * into the cache, then does the same for the help friends give each other, which leaves such
 * records behind. A request is answered only once settle(), or a helper that calls it, has run, so
 * a test can act while an answer is still on its way. storeQueued() empties the queue into the
 * Cabinet, and interactions::find() sees a record in either place. visit() puts the session in
 * another player's building, and without it the tests run at home as "7".
 */
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/FriendHelp.h"
#include "Classes/data/rules/Interactions.h"
#include "tests/data/rules/Rules.h"

using namespace testing;
using friendHelp::Earnings;

struct Interactions : RulesTest {
    // One id serves as key, friend and name, so a test can refer to a friend by a single string.
    static void know(std::string id, int state = FriendData::accepted) {
        FriendDataManager::shared()->addFriendData_All(
            {.recordKey = id, .friendId = id, .userName = id, .state = state});
    }
    // Only the session moves to the owner's building; the player stays "7". helpCount is what is
    // left to give, and a help takes one off it.
    static void visit(std::string owner) {
        session().userId = owner;
        session().isOwner = false;
        session().helpCount = 3;
    }
    // Puts a record straight into the cache, so no request is sent. The receiver is whoever the
    // session is with, so visit() has to come first if that should be a neighbour. The content is
    // the time of sending in seconds: an age of 86400 gives 1462784621.
    static std::string held(int type, int flag, std::string message, std::string from, int age = 0) {
        InterActionData record = interactions::make(type, flag, message, session().userId, from);
        record.content = std::to_string(now - age);
        Cabinet::shared()->insert_interaction_data(record);
        return record.uuid;
    }
};

// With Keep::Now the record is queued before the server answers, and the retry after a failure
// doesn't queue it again. With Keep::OnSuccess it waits for the answer, and one failure only
// delays it.
TEST_F(Interactions, ARecordIsKeptWhenItsSenderSays) {
    const struct {
        Keep keep;
        bool fails;
        size_t atOnce, later;
    } cases[] = {{Keep::Now, true, 1, 0},
                 {Keep::OnSuccess, false, 0, 1},
                 {Keep::OnSuccess, true, 0, 1},
                 {Keep::Never, false, 0, 0}};
    for (const auto& [keep, fails, atOnce, later] : cases) {
        if (fails) servers.fail("insert_interaction");
        interactions::send(interactions::mail(giftGold, 5, "test"), keep);
        // storeQueued() also empties the queue, so the second count holds only what the answer has
        // added.
        EXPECT_EQ(storeQueued().size(), atOnce);
        settle();
        EXPECT_EQ(storeQueued().size(), later);
    }
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(Interactions, AnAnswerDoesNotReachAnotherBuilding) {
    interactions::send(interactions::mail(giftGold, 5, "test"), Keep::OnSuccess);
    // The change comes while the request is under way. The queue belongs to the building on show,
    // so a late answer must not add to it.
    buildingChanged();
    settle();
    EXPECT_THAT(storeQueued(), IsEmpty());
}

TEST_F(Interactions, WhatWasRemovedStaysSoWhateverALateAnswerSays) {
    const InterActionData prize = interactions::mail(giftGold, 5, "test");
    interactions::send(prize, Keep::OnSuccess);
    Cabinet::shared()->insert_interaction_data(prize); // the mailbox has heard of it first
    interactions::forget(prize.uuid);
    settle();
    storeQueued();
    // One field a line: after the uuid come receiver, sender, type 24 for gold, flag, content and
    // message. This is the removed record again, and it would return if its uuid were not
    // remembered as removed.
    Cabinet::shared()->set_interaction_data("1\n0\n" + prize.uuid + "\n7\nNPC\n24\n5\n0\ntest\n");
    EXPECT_EQ(interactions::find(prize.uuid), nullptr);
    EXPECT_FALSE(Cabinet::shared()->is_accessed_Key_interaction_data(prize.uuid));
}

TEST_F(Interactions, ARecordThatIsStillQueuedCanBeChangedAndEndedOnce) {
    const InterActionData record = interactions::own(interactionJob, 1, "a_1");
    interactions::send(record, Keep::Now);
    sent();
    // The record is still only in the queue here, as storeQueued() hasn't run. Changing and ending
    // must work there too, or the next tick would store a record that has already ended.
    interactions::setContent(record.uuid, "0");
    EXPECT_EQ(interactions::find(record.uuid)->content, "0");
    EXPECT_TRUE(interactions::end(record.uuid));
    EXPECT_THAT(storeQueued(), IsEmpty());
    // The second end finds nothing: it returns false, shows a box of kind 3 and sends no further
    // delete.
    EXPECT_FALSE(interactions::end(record.uuid));
    EXPECT_THAT(errors, ElementsAre(3));
    EXPECT_THAT(sent(), UnorderedElementsAre("update_interaction? uuid=" + record.uuid + " content=0",
                                             "delete_interaction? uuid=" + record.uuid));
}

TEST_F(Interactions, AMessageIsEndedByItsPeople) {
    const InterActionData record = interactions::make(interactionGreeting, 0, "hi", "7", "8");
    interactions::send(record, Keep::Now);
    storeQueued();
    sent();
    // No uuid is sent. The server finds the record by receiver, sender, message and type, while
    // the local copy goes as well.
    EXPECT_TRUE(interactions::endByMessage(record));
    EXPECT_THAT(sent(), ElementsAre("delete_interaction_message? user_id=7 from_id=8 message=hi type=5"));
    EXPECT_EQ(interactions::find(record.uuid), nullptr);
    EXPECT_THAT(servers.unknown(), IsEmpty());
}

// One help makes a record for each side: type 12 for the helper "7" and type 8 for the owner "8",
// both with the message "3". Both are also queued locally, the helper's first.
TEST_F(Interactions, AHelpPaysOnTheServerAndLeavesTwoRecords) {
    visit("8");
    session().helpCount = 2;
    Cabinet::shared()->set_friend_help_count(0);
    int ended = 0;
    const auto given = friendHelp::give({interactionHelpSport, 104, "3", [&] { ++ended; }});
    EXPECT_EQ(given.earnings, (Earnings{14, 30}));
    EXPECT_THAT(sentTo("insert_interaction?"),
                IsSupersetOf({EndsWith("user_id=7 from_id=8 type=12 flag=1 content=1462871021 message=3"),
                              EndsWith("user_id=8 from_id=7 type=8 flag=1 content=1462871021 message=3")}));
    EXPECT_THAT(sentTo("update_user_info_plus_secure?"), ElementsAre("hfre_vq=7 gbgnyzbarl=14 rkc=30"));
    EXPECT_THAT(storeQueued(), ElementsAre(Field(&InterActionData::type, 12), given.record));
    EXPECT_EQ(Friends_InterActionDataManager::shared()->first_set_friend_help_count(), 1);
    EXPECT_EQ(Cabinet::shared()->get_friend_help_count(), 1);
    EXPECT_EQ(session().helpCount, 1);
    // The earnings of 14 and 30 go out in the request above; the local balance is left as it was.
    EXPECT_EQ(player.TotalMoney, 0);
    EXPECT_EQ(ended, 1);
}

TEST_F(Interactions, AFailedGreetingEndsItsWaitAndCounts) {
    visit("8");
    session().helpCount = 0;
    // 99 failures outlast the retries, so the request fails for good within the 31 seconds that
    // pass below.
    servers.fail("insert_interaction", 99);
    int ended = 0;
    EXPECT_EQ(friendHelp::give({.type = interactionGreeting, .ended = [&] { ++ended; }}).record.message, "7");
    pass(31);
    EXPECT_EQ(ended, 1);
    EXPECT_THAT(errors, Contains(2));
    // The record of type 9 is kept although the server never took the greeting.
    EXPECT_THAT(storeQueued(),
                ElementsAre(AllOf(Field(&InterActionData::type, 9), Field(&InterActionData::flag, 0))));
    // A greeting is possible with no helps left, and the count doesn't fall below zero.
    EXPECT_EQ(session().helpCount, 0);
}

TEST_F(Interactions, OnlyFriendsAndTheFirstNeighbourAreHelped) {
    // This neighbour may be helped though its state is only asked. A friend who is still asking,
    // an unknown id and the player's own id may not.
    know("npc", FriendData::asked);
    know("friend");
    know("asking", FriendData::asking);
    for (const char* owner : {"npc", "friend"}) EXPECT_TRUE(friendHelp::allowedAt(owner)) << owner;
    for (const char* owner : {"asking", "stranger", "7"}) EXPECT_FALSE(friendHelp::allowedAt(owner)) << owner;
}

TEST_F(Interactions, TheLastDaysHelpsCountAndOlderOnesGo) {
    visit("8");
    // Exactly 86400 seconds is already too old, so this one is deleted, while 86399 still counts
    // and takes the 3 helps down to 2. The third record is older yet but comes from "9", so it is
    // neither counted nor deleted.
    const std::string stale = held(interactionGreeting, 0, "7", "7", 86400);
    held(interactionHelpTrash, 3, "1", "7", 86399);
    const std::string anothers = held(interactionHelpStand, 0, "1", "9", 90000);
    EXPECT_EQ(friendHelp::countEarlierHelps(), false);
    EXPECT_EQ(session().helpCount, 2);
    EXPECT_THAT(sent(), ElementsAre("delete_interaction? uuid=" + stale));
    EXPECT_NE(interactions::find(anothers), nullptr);
}

TEST_F(Interactions, TheOwnerThanksOnceAndStrangersAreSkipped) {
    know("8");
    const std::string strangers = held(interactionHelpTrash, 0, "2", "9");
    const std::string friends = held(interactionHelpTrash, 1, "2", "8");
    // Looking for the next record also drops the one from "9", who is no friend.
    EXPECT_EQ(friendHelp::nextWaiting(interactionHelpTrash, "2")->uuid, friends);
    EXPECT_EQ(interactions::find(strangers), nullptr);

    EXPECT_EQ(friendHelp::thank(friends), 9);
    // The first thanks sets the flag to 3, which marks the record as done. A second one then pays
    // 0 and sends nothing, and the record no longer counts as waiting.
    EXPECT_EQ(friendHelp::thank(friends), 0);
    EXPECT_EQ(player.TotalMoney, 9);
    EXPECT_EQ(player.NowExp, 0);
    EXPECT_THAT(sentTo("update_interaction?"), ElementsAre("uuid=" + friends + " flag=3"));
    EXPECT_EQ(friendHelp::nextWaiting(interactionHelpTrash, "2"), nullptr);
}
