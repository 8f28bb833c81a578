/*
 * Checks what the building looks after as time passes: hearts that grow back, notices of mail and
 * deliveries, the wait for a video and the weekly check. The tests set the clock in StoreVal by
 * hand, call a rule and compare the stored values, the text it gives and the requests in sent().
 * Reading sent() also empties it, which the loops over cases rely on.
 */
#include "Classes/building/BuildingTick.h"

#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/Badges.h"
#include "Classes/data/rules/Deliveries.h"
#include "Classes/data/rules/Hearts.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/News.h"
#include "Classes/floors/ground/AdStand.h"
#include "tests/data/Game.h"

using namespace testing;

struct BuildingTickTest : OnlineTest {
    StoreVal& store = *StoreVal::shared();
    BuildingTickTest() { store.CurrentTime = 1'000'000; }
};

TEST_F(BuildingTickTest, hearts_grow_by_whole_periods) {
    // A period is 1800 seconds. From 1000 to 6335 two have passed, so 2 hearts become 4, the start
    // moves by 3600 to 4600 and 65 seconds remain, "1:05". Half a second left still shows as
    // "0:01". Growth ends at 5 and sets the start to 0, while 7 hearts stay as they are. A start
    // of 0 below the limit begins a period now, and a start ahead of the clock only lengthens the
    // wait.
    const struct {
        int hearts, since;
        double now;
        int heartsThen, sinceThen;
        const char* text;
    } cases[] = {
        {2, 1000, 2799.5, 2, 1000, "0:01"}, {2, 1000, 2800, 3, 2800, "30:00"},
        {2, 1000, 6335, 4, 4600, "1:05"},   {2, 1000, 8300, 5, 0, "Max"},
        {7, 1000, 9000, 7, 1000, "Max"},    {3, 0, 5000, 3, 5000, "Max"},
        {2, 5000, 1000, 2, 5000, "96:40"},
    };
    store.heart_open = 2;
    for (const auto& c : cases) {
        store.ticket = c.hearts, store.regen_ticket = c.since, store.CurrentTime = c.now;
        EXPECT_EQ(hearts::check_HeartNum(), c.text);
        EXPECT_EQ(store.ticket, c.heartsThen);
        EXPECT_EQ(store.regen_ticket, c.sinceThen);
        // A request goes out just when the start of the period has changed.
        EXPECT_EQ(sent().size(), c.since != c.sinceThen);
    }
}

TEST_F(BuildingTickTest, mail_counts_while_it_is_unread_and_has_a_minute_left) {
    const struct {
        int type, left;
        const char* message;
        bool seen, counts;
    } cases[] = {
        {interactionHearts, 60, "", false, true},  {interactionHearts, 59, "", false, false},
        {giftGold, -9, "구매아이템", false, true}, {giftGold, 900, "", true, false},
        {giftIngredients, 900, "", false, false},
    };
    for (const auto& c : cases) {
        InterActionData mail = interactions::mail(c.type, 1, c.message);
        // Dated so that a term of three days has this many seconds left.
        mail.content = std::to_string(1'000'000 - 3 * 86400 + c.left);
        mail.seen = c.seen;
        InterActionDataManager::deleteInstance();
        InterActionDataManager::shared()->addData(mail);
        badges::forgetNotices();
        news::checkMail();
        // The second look must add no request, since the first has already announced the mail.
        news::checkMail();
        EXPECT_EQ(sent().size(), c.counts) << c.type << " " << c.left;
    }
}

TEST_F(BuildingTickTest, one_arrived_delivery_is_announced_at_a_look) {
    store.setUIText("ingredient_notice_arrive", "here: @@@");
    store.setUIText("ingredient_bread", "bread");
    for (const int slot : {3, Courier::anna, Courier::ethan}) // the first has no card
        InterActionDataManager::shared()->addData(Delivery{.slot = slot, .kind = 1, .amount = 5}.record());
    news::checkDeliveries();
    EXPECT_THAT(session().alertQueue, IsEmpty());
    store.CurrentTime += 86400;
    // A day later the deliveries have arrived, yet one look queues one alert: Anna's, with Ethan's
    // left waiting.
    news::checkDeliveries();
    ASSERT_THAT(session().alertQueue, SizeIs(1));
    EXPECT_EQ(session().alertQueue[0].text, deliveries::get_npc_nickname(Courier::anna) + ": here: bread");
    EXPECT_THAT(sent(), ElementsAre("update_alarm? user_id=7 new_ingredient=1"));
}

TEST_F(BuildingTickTest, the_wait_for_a_video_is_told_in_minutes) {
    store.setUIText("ad_preparation", "next");
    // Minutes run on past the hour, so 6000 seconds are 100:00, and at 0 the time is left out.
    for (const auto& [left, text] : {std::pair{125, "next 02:05"}, {6000, "next 100:00"}, {0, "next"}}) {
        store.ad_regentime = left;
        EXPECT_EQ(adInfoText(true), text);
    }
}

TEST(WeeklyCheck, is_on_sunday_afternoon_in_utc) {
    constexpr int64_t start = 1462114800; // 2016-05-01 15:00
    // The window is 31 minutes long, with its start inside and second 1860 outside. The same hour
    // on Monday does not count.
    for (const auto& [after, inside] :
         {std::pair{-1, false}, {0, true}, {1859, true}, {1860, false}, {86400, false}})
        EXPECT_EQ(inWeeklyCheck(start + after), inside) << after;
}
