/*
 * Covers hearts, friend requests, the daily limit on help, and the reading of answers about other
 * players. Friends and past deeds are put into the cache with a chosen age, and the rules work out
 * from them what is allowed now. Deeds count for one day, so the tests place their ages right
 * around 86400 seconds.
 */
#include "Classes/data/cache/FriendList.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/rules/FriendHelp.h"
#include "Classes/data/rules/Friendship.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Profile.h"
#include "tests/data/rules/Rules.h"

using namespace testing;

struct Friendship : RulesTest {
    static constexpr int day = 86400;
    // The id also serves as key and name, and the age is turned into a time before now.
    static void know(std::string id, int heartAge) {
        Cabinet::shared()->insert_friend_data({.recordKey = id,
                                               .heartTime = now - heartAge,
                                               .friendId = id,
                                               .userName = id,
                                               .state = FriendData::accepted});
    }
    // Records a deed of player 7 towards another without sending anything. Its time is kept as
    // text in the content. The result has the form of a delete request, ready to be compared.
    static std::string did(int type, std::string other, int age) {
        InterActionData record = interactions::make(type, 0, "", "7", other);
        record.content = std::to_string(now - age);
        Cabinet::shared()->insert_interaction_data(record);
        return "uuid=" + record.uuid;
    }
};

TEST_F(Friendship, AHeartWaitsADayAfterTheLastOneThatIsKnown) {
    // A wait ends after exactly one day, so "due" may get a heart and "early" lacks one second.
    // For "recorded" the friend's own entry is two days old, but a record is only 100 seconds old,
    // and the later one counts.
    know("due", day), know("early", day - 1), know("recorded", 2 * day);
    did(interactionHeartSent, "due", day);
    const auto first = did(interactionHeartSent, "recorded", day + 1),
               second = did(interactionHeartSent, "recorded", day + 2);
    did(interactionHeartSent, "recorded", 100);
    EXPECT_THAT(friendship::heartReceivers(), ElementsAre("due"));
    // Outdated records are cleared away on the occasion: those of a day and one or two seconds go,
    // those of exactly a day and of 100 seconds stay.
    EXPECT_THAT(sentTo("delete_interaction?"), UnorderedElementsAre(first, second));
    EXPECT_EQ(friendship::heartWait("early"), 1);
    EXPECT_EQ(friendship::heartWait("recorded"), day - 100);
}

TEST_F(Friendship, AHeartGoesOutOnceADay) {
    know("도넛왕준호", day);
    EXPECT_TRUE(friendship::sendHeart("도넛왕준호"));
    EXPECT_FALSE(friendship::sendHeart("도넛왕준호"));
    // A heart makes two records, one for the sender and one for the receiver. The refused second
    // call adds none.
    EXPECT_THAT(sentTo("insert_interaction?"),
                UnorderedElementsAre(HasSubstr("user_id=7 from_id=도넛왕준호 type=50 flag=0"),
                                     HasSubstr("user_id=도넛왕준호 from_id=7 type=3 flag=1")));
    EXPECT_THAT(sentTo("update_friends?"), ElementsAre(EndsWith("flag0=2 flag=2 heart_time=1462871021")));
}

TEST_F(Friendship, AHeartThatFailsGoesOutAgain) {
    know("도넛왕준호", day);
    servers.fail("insert_interaction", 2);
    friendship::sendHeart("도넛왕준호");
    settle();
    // The receiver's record goes out twice, once in vain and once again.
    EXPECT_THAT(sentTo("insert_interaction?"), Contains(HasSubstr("type=3")).Times(2));
}

TEST_F(Friendship, ARowThatTheServerHasIsOnlyKept) {
    servers.answer("check_friends", "12\n34\n");
    friendship::ask({.friendId = "x", .userName = "x"}, {}, nullptr);
    EXPECT_THAT(sentTo("insert_friends?"), IsEmpty());
    // The last line of the answer is the key under which the friend is kept.
    EXPECT_TRUE(Cabinet::shared()->check_Cabinet("friend_key_34"));
}

TEST_F(Friendship, ThreeHelpsADayAreLeftForEachAndAHundredInAll) {
    know("c", 0);
    // Two of these count for "a", which leaves one of three. The trash is exactly a day old and
    // has expired, and a heart is no help.
    did(interactionGreeted, "a", 0), did(interactionHelpedSport, "a", day - 1);
    did(interactionHelpedTrash, "a", day), did(interactionHeartSent, "a", 0), did(interactionGreeted, "b", 0);
    EXPECT_EQ(friendHelp::leftFor("a"), 1);
    // With the two for "a" and the one for "b" this makes 100, so "c" gets nothing although nobody
    // has helped there.
    for (int more = 0; more < 97; ++more) did(interactionGreeted, "b", 0);
    EXPECT_EQ(friendHelp::leftFor("c"), 0);
    EXPECT_FALSE(friendHelp::allowedAt("c"));
    player.CurrentTime += day;
    EXPECT_EQ(friendHelp::leftFor("c"), 3);
    EXPECT_TRUE(friendHelp::allowedAt("c"));
}

TEST_F(Friendship, AnswersAboutStrangersMayBeTooShortOrTooLong) {
    // A player takes 11 lines: 25 hold two and an incomplete third. The next answer has 20
    // players, of whom 10 are taken.
    EXPECT_THAT(readRecommended(std::string(25, '\n')), SizeIs(2));
    EXPECT_THAT(readRecommended(std::string(11 * 20, '\n')), SizeIs(10));
    EXPECT_FALSE(readSearchedUser(std::string(39, '\n')));
    EXPECT_FALSE(readSearchedUser("Fail" + std::string(40, '\n')));
    // "Fail" means a refusal only at the very start; in a later field it is ordinary text.
    EXPECT_TRUE(readSearchedUser("7" + std::string(17, '\n') + "Fail again!" + std::string(30, '\n')));
    profile::Visitors visitors = profile::readVisitors("0\n7\nA\nB\nC\nD\nE\n");
    profile::updateVisitor(visitors, "A");
    // The new visitor goes to the front and pushes the others back by one, even when the same one
    // already stood there.
    EXPECT_THAT(sentTo("update_visitor?"),
                ElementsAre("user_id=7 visitor_1=A visitor_2=A visitor_3=B visitor_4=C"));
}
