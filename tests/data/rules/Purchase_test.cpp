// Paying, diamonds from the phone's store, and the write-back of the player's record.

#include "Classes/data/net/Request.h"
#include "Classes/data/records/ItemData.h"
#include "Classes/data/rules/Diamonds.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/data/rules/Purchase.h"
#include "engine/scene/Events.h"
#include "engine/system/Files.h"
#include "tests/data/rules/Rules.h"

using namespace testing;

struct Money : RulesTest {
    // sent() lets the answer arrive and drops the requests made so far. loaded() has to come after
    // it, as it adds waiting diamonds to the record that was just read.
    void signIn() {
        Query("user_info?").user().send({.done = [](const std::string& body) {
            Cabinet::shared()->set_user_data(body, true);
        }});
        sent();
        playerRecord::loaded();
    }
    // Counts the write-backs since the last call. sentTo() doesn't forget what it has listed, so
    // mark() starts the next count.
    size_t writes() {
        const size_t count = sentTo("interactuuid?").size();
        servers.mark();
        return count;
    }
};

TEST_F(Money, ARefusalTellsWhatIsLacking) {
    player.TotalMoney = 100;
    player.Cash = 5;
    EXPECT_EQ(Purchase{Price::gold(100)}.refusal(), std::nullopt);
    EXPECT_EQ(Purchase{Price::gold(101)}.refusal(), Lack::Gold);
    EXPECT_EQ(Purchase{Price::cash(6)}.refusal(), Lack::Diamonds);
    // The spare amount must be left over after paying: 5 diamonds cover the price but not the 1 on
    // top.
    EXPECT_EQ((Purchase{.price = Price::cash(5), .spare = 1}.refusal()), Lack::Diamonds);
}

TEST_F(Money, APurchaseIsLoggedTwiceAndALostEntryShowsNothing) {
    player.TotalMoney = 600;
    const Purchase widening{.price = Price::gold(500), .log = "expansion"};
    // The entry that fails is not sent again, so exactly two are seen. Paying and completing go on
    // without it, and no box is shown.
    servers.fail("insert_user_buying");
    widening.pay();
    settle();
    widening.complete(true);
    const std::string head = "user_id=7 date=2016-5-10-9:3:41 type=gold_500 item_uuid=none_exist item_tag=";
    EXPECT_THAT(sentTo("insert_user_buying?"),
                ElementsAre(head + "expansion_buy_start", head + "expansion_buy_end"));
    EXPECT_EQ(player.TotalMoney, 100);
    EXPECT_THAT(errors, IsEmpty());

    // Clears what the purchase itself has logged, so that only events from giving back could turn
    // up below.
    engine::clearLog();
    widening.giveBack();
    EXPECT_EQ(player.TotalMoney, 600);
    EXPECT_THAT(questEvents(), testing::IsEmpty());
}

// A sale price replaces the amount but not the currency, and gold goes before diamonds when an
// item has both. Selling pays a tenth of a gold price, rounded down (1555 gives 155), or 500 for
// each diamond (4 gives 2000). With both prices the place decides: 500 gold and 10 diamonds give
// 50 from the inventory but 5000 from the floor.
TEST_F(Money, PricesAndRefundsOfItems) {
    const struct {
        int gold, diamonds, sale;
        Price price;
        int fromInventory, fromFloor;
    } cases[] = {
        {1555, 0, 0, Price::gold(1555), 155, 155}, {0, 20, 0, Price::cash(20), 10000, 10000},
        {1000, 0, 300, Price::gold(300), 30, 30},  {0, 8, 4, Price::cash(4), 2000, 2000},
        {500, 10, 0, Price::gold(500), 50, 5000},  {0, 0, 0, Price::cash(0), 0, 0},
    };
    for (const auto& one : cases) {
        const ItemData item{.gold_price = one.gold, .cash_price = one.diamonds, .sell_base = one.sale};
        EXPECT_EQ(priceOf(item), one.price) << one.gold;
        EXPECT_EQ(sellingPriceOf(item, SoldFrom::Inventory), one.fromInventory);
        EXPECT_EQ(sellingPriceOf(item, SoldFrom::Floor), one.fromFloor);
    }
    // The tenth is taken of the sum: 2 times 15 is 30, which gives 3. Rounding each piece first
    // would give 2.
    EXPECT_EQ(sellingPriceOf({.gold_price = 15}, SoldFrom::Inventory, 2), 3);
}

TEST_F(Money, TheStoresReportIsCreditedAndLogged) {
    signIn();
    // Read after the sign-in, which sets the balance from the server's record.
    const int before = player.Cash;
    diamonds::listenToStore();
    diamonds::buy(3);
    settle();
    // The store reports by this event, so listenToStore() must have run before. The diamonds are
    // credited here and not by buy(), which only logs the start.
    engine::events().notify("getcash", 250);
    EXPECT_EQ(player.Cash, before + 250);
    EXPECT_THAT(sentTo("insert_user_buying_cash?"),
                ElementsAre(EndsWith("type=USD_23.09 item_uuid=none_exist item_tag=diamonds_250_buy_start"),
                            EndsWith("item_tag=diamonds_250_buy_end_android")));
    EXPECT_THAT(servers.unknown(), IsEmpty());
}

TEST_F(Money, DiamondsWaitOnFileForTheirBuyerAndComeOnce) {
    // These are kept for "7", who is signed in now. Loading the record of "8" neither credits nor
    // discards them, and the second loading for "7" finds nothing left of the 90.
    diamonds::getCash(30);
    diamonds::getCash(60);
    player.kakaoId = "8";
    playerRecord::loaded();
    EXPECT_EQ(player.Cash, 0);

    player.kakaoId = "7";
    playerRecord::loaded();
    playerRecord::loaded();
    EXPECT_EQ(player.Cash, 90);
}

// Paid diamonds stay on file until a write-back is known to have arrived, and a sign-in adds what
// is still waiting to the server's figure. Each case starts from 100 on the server. If the report
// was lost, 60 are added, as in 7 + 60 = 67 after a change on another device; if it was confirmed,
// the server's figure stands, as in the plain 7.
TEST_F(Money, PaidDiamondsAreThereOnceAtTheNextSignIn) {
    const auto buy = [] { diamonds::getCash(60), settle(); };
    // takeCash() adds its argument, so spending passes a negative count.
    const auto spend = [&](int count) { player.takeCash(-count), settle(); };
    const auto fail = [&] { servers.fail("interactuuid"); };
    // The request gets an answer, but not one that confirms anything, so it must not count as a
    // success.
    const auto garble = [&] { servers.answer("interactuuid", "\n<html>Sign in</html>"); };
    const auto elsewhere = [&] { servers.set("diamonds", "7"); };
    const std::tuple<const char*, std::function<void()>, int> cases[] = {
        {"kept", buy, 160},
        {"spent at once", [&] { buy(), spend(60); }, 100},
        {"spent on another device", [&] { buy(), elsewhere(); }, 7},
        {"spent on another phone down to what was there", [&] { buy(), servers.set("diamonds", "100"); },
         100},
        {"failed", [&] { fail(), buy(); }, 160},
        {"never sent, and changed on another device",
         [&] { diamonds::getCash(60), engine::http().dropAll(), elsewhere(); }, 67},
        {"failed, and a later report came through", [&] { fail(), buy(), spend(10); }, 150},
        {"failed again at the sign-in", [&] { fail(), buy(), fail(), signIn(), settle(); }, 160},
        {"never sent, and spent",
         [&] { diamonds::getCash(60), player.takeCash(-60), engine::http().dropAll(); }, 160},
        {"never sent: bought, spent and bought again",
         [&] {
             // None of the three changes reaches the server, which still says 100. Both purchases
             // are added at the sign-in, giving 220, while the unsent spending of 60 is lost.
             diamonds::getCash(60), player.takeCash(-60), diamonds::getCash(60);
             engine::http().dropAll();
         },
         220},
        {"never sent", [&] { diamonds::getCash(60), engine::http().dropAll(); }, 160},
        {"garbled", [&] { garble(), buy(); }, 160},
        {"refused in words", [&] { servers.answer("interactuuid", "Fail"), buy(); }, 160},
        {"two garbled", [&] { garble(), buy(), garble(), buy(); }, 220},
        {"the answer to an earlier report of the same balance",
         [&] {
             // The balance goes to 160, 100 and 160 again, so an answer can't be matched to its
             // report by the amount alone. 5.3 seconds are enough for an answer delayed by 5, and
             // dropAll() ends whatever is still under way.
             servers.delay("interactuuid", 5, 2);
             diamonds::getCash(60), player.takeCash(-60), diamonds::getCash(60);
             pass(5.3f), engine::http().dropAll();
         },
         160},
        {"answered during a restart, and spent on another device",
         [&] {
             // The answer comes after the record was unloaded and must still clear the waiting
             // diamonds. Otherwise they would be added to the 7, giving 67.
             servers.delay("interactuuid", 3), diamonds::getCash(60);
             pass(1), playerRecord::unload(), settle(), elsewhere();
         },
         7},
        {"bought while nothing could be written, and again",
         [&] {
             const std::string part = engine::files().writable() + "pending_diamonds.txt.part";
             // A folder with something in it takes the place of the file, so nothing can be
             // written there. The first 60 have to survive until the next purchase can be saved:
             // 100 + 60 + 60.
             playerRecord::unload(), std::filesystem::create_directories(part + "/x");
             diamonds::getCash(60), signIn();
             std::filesystem::remove_all(part), buy();
         },
         220},
        {"the second garbled", [&] { buy(), garble(), buy(); }, 220},
    };
    for (const auto& [name, happen, expected] : cases) {
        servers.set("diamonds", "100");
        signIn();
        happen();
        // The second sign-in would show diamonds that are credited twice.
        for (int times = 0; times < 2; ++times) signIn(), settle();
        EXPECT_EQ(servers.figure("diamonds"), std::to_string(expected)) << name;
    }
}

TEST_F(Money, ManyBookingsAreWrittenBackOnceAfterTheWait) {
    signIn();
    writes();
    // 6.25 seconds pass with a change before each tick, and nothing is written yet. The 25 seconds
    // after that bring one write for all five changes and no second one.
    for (int i = 0; i < 5; ++i) {
        session().recordChanged();
        playerRecord::check(1.25f);
    }
    EXPECT_EQ(writes(), 0u);
    for (int i = 0; i < 20; ++i) playerRecord::check(1.25f);
    EXPECT_EQ(writes(), 1u);
}

TEST_F(Money, OnlyTheOwnLoadedAndChangedRecordIsWrittenBack) {
    // flush() writes only if the record is loaded, the player is at home, something has changed
    // and the player is still the one it was loaded for. The first case breaks none of these, and
    // each of the others breaks one.
    const std::pair<std::function<void()>, size_t> cases[] = {
        {[] {}, 1},
        {[] { playerRecord::unload(); }, 0},
        {[] { session().isOwner = false; }, 0},
        {[] { session().changed.record = false; }, 0},
        {[&] { player.kakaoId = "8"; }, 0},
    };
    for (const auto& [happen, expected] : cases) {
        // Set again in each round because one of the cases leaves it false.
        session().isOwner = true;
        signIn();
        writes();
        session().recordChanged();
        happen();
        playerRecord::flush();
        EXPECT_EQ(writes(), expected);
    }
}
