/*
 * Checks the decisions that lead from the start to a player. `nextStep` chooses the first step
 * from what is known, and where an account has to be looked up, `readLinkedAccount` reads the
 * answer and `afterLookup` chooses how to go on.
 */
#include "Classes/start/LoginRoad.h"

#include <gmock/gmock.h>

using enum LoginStep;
using Text = std::optional<std::string>;

TEST(LoginRoad, begins_with_what_the_phone_and_the_last_start_know) {
    // A player who is missing differs from one who is empty: with the same account twice, the
    // first leads to `FindAccount`, the second to `GuestNotice`. The player is forgotten only
    // where another account was on file, not where there was none.
    const struct {
        Text google, lastGoogle, player;
        LoginStep step;
        bool isNew, forgets;
    } cases[] = {
        {{}, {}, {}, GuestNotice, false, false},          {{}, "g", "", GuestNotice, false, false},
        {{}, "g", "minji", CheckPlayer, false, false},    {"g", "g", "minji", CompareAccounts, false, false},
        {"g", "g", "", GuestNotice, false, false},        {"g", "g", {}, FindAccount, false, false},
        {"g", {}, {}, FindAccount, true, false},          {"g", {}, "minji", CompareAccounts, true, false},
        {"g", "other", "minji", FindAccount, true, true}, {"g", "other", "", FindAccount, true, true},
    };
    for (const auto& [google, lastGoogle, player, step, isNew, forgets] : cases) {
        const Known known{google, lastGoogle, player};
        SCOPED_TRACE(google.value_or("-") + " " + lastGoogle.value_or("-") + " " + player.value_or("-"));
        EXPECT_EQ(nextStep(known), step);
        EXPECT_EQ(isNewGoogle(known), isNew);
        EXPECT_EQ(forgetsPlayer(known), forgets);
    }
}

TEST(LoginRoad, goes_on_with_the_account_that_belongs_to_the_phones) {
    // The lines count by their place: the fourth is the player, the eleventh to thirteenth are the
    // icon, its date and its days.
    const auto linked = readLinkedAccount("\n\n\nminji\n\n\n\n\n\n\nicon_3\n2016-05-10 12:00:00\n30 days");
    ASSERT_TRUE(linked);
    EXPECT_EQ(linked->player, "minji");
    EXPECT_EQ(linked->chatIcon, "icon_3");
    EXPECT_EQ(linked->chatIconDate, "2016-05-10 12:00:00");
    EXPECT_EQ(linked->chatIconDays, 30);
    // Without the line for the days the date is not taken either.
    EXPECT_EQ(readLinkedAccount("\n\n\nminji\n\n\n\n\n\n\nicon_3\ndate")->chatIconDate, std::nullopt);
    EXPECT_EQ(readLinkedAccount("<html>")->player, "");
    // A name that merely begins with the word for failure is still a name.
    EXPECT_EQ(readLinkedAccount("1\n\n\nFailsafe")->player, "Failsafe");
    const auto none = readLinkedAccount("###Fail\n");
    EXPECT_FALSE(none);
    EXPECT_FALSE(readLinkedAccount("##0\nFail"));

    EXPECT_EQ(afterLookup({}, linked), CheckPlayer);
    EXPECT_EQ(afterLookup({}, none), CreateAccount);
    EXPECT_EQ(afterLookup("minji", linked), CheckPlayer);
    EXPECT_EQ(afterLookup("minji", none), CheckPlayer);
    // Two different players are known now, so neither is taken without asking.
    EXPECT_EQ(afterLookup("jisu", linked), ChooseAccount);
}
