/*
 * Checks what the offers show and sell: banner pictures, packages already bought, the time left,
 * and purchases that still have to be granted. A purchase reported by the store is kept when its
 * request fails. The last two tests follow its course from the store's event over a loaded player
 * record to askForKept, which sends the request.
 */
#include "Classes/Menu/offers/Banners.h"
#include "Classes/Menu/offers/Halloween.h"
#include "Classes/Menu/offers/StartUpPackageLayer.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "engine/system/Files.h"
#include "tests/data/rules/Rules.h"

namespace {

using Offers = RulesTest;

TEST_F(Offers, APictureIsNamedByTheEndOfItsAddressAndNeverLikeAFolder) {
    const std::pair<const char*, const char*> cases[] = {
        {"http://a/b/c.png", "c.png"}, {"c.png", "c.png"}, {"http://a/b/", ""}, {"http://a/..", ""}};
    for (const auto& [address, name] : cases) EXPECT_EQ(Banner{address}.pictureName(), name);
}

TEST_F(Offers, BannersAreReadyWithAnyPictureButPagesWithTheFirst) {
    const std::string address = servers.address(server::Kind::Content) + "banners/";
    for (const bool paged : {false, true}) {
        servers.answer("get_event_list2",
                       "0\n" + address + "halloween_kr.png\n\n0\n" + address + "share_kr.png\n\n");
        servers.delay("halloween_kr.png", 0.2);
        engine::files().remove("halloween_kr.png");
        const auto owner = engine::Ref(engine::make<engine::Node>());
        Banners banners;
        std::optional<bool> first;
        banners.load(owner.get(), {.list = Query("get_event_list2?"), .paged = paged},
                     {.listed = [] {}, .ready = [&] { first = bool(banners.all()[0].picture); }});
        settle();
        // Without pages the undelayed second picture is enough, so the first is still missing;
        // with pages, ready waits for it. An optional that was never set equals neither bool, so a
        // ready that never comes fails as well.
        EXPECT_EQ(first, paged);
    }
}

TEST_F(Offers, EachHalloweenPackageHasItsDigit) {
    // Package 1 is the ten-thousands and all above, package 5 the last digit, and a digit other
    // than 0 means bought: 1010 reads as 01010, packages 2 and 4. A negative state counts as
    // nothing bought.
    const std::pair<int, const char*> cases[] = {{0, ""},       {9999, "2345"}, {10000, "1"}, {20000, "1"},
                                                 {100000, "1"}, {1, "5"},       {1010, "24"}, {-11111, ""}};
    for (const auto& [state, expected] : cases) {
        player.Halloween_Event = state;
        std::string bought;
        for (int package = 1; package <= halloween::packages; ++package)
            if (halloween::check_already_buy(package)) bought += std::to_string(package);
        EXPECT_EQ(bought, expected) << state;
    }
}

TEST_F(Offers, AStartUpPackageWithoutAMarkIsNotSold) {
    // Each package has its mark by position: 0 is for sale, 1 is bought. Where the text is too
    // short the package counts as bought, so "0" still offers package 1 but not 2.
    const std::tuple<const char*, bool, bool> cases[] = {
        {"00", false, false}, {"10", true, false}, {"01", false, true}, {"0", false, true}, {"", true, true}};
    for (const auto& [marks, first, second] : cases) {
        player.ms_startUp_package = marks;
        EXPECT_EQ(packages::check_already_buy(1), first) << marks;
        EXPECT_EQ(packages::check_already_buy(2), second) << marks;
    }
}

TEST_F(Offers, TheTimeLeftIsToldInItsLargestUnit) {
    for (const std::string unit : {"day", "hour", "minute", "second"})
        player.setUIText("general_" + unit, unit);
    player.setUIText("start_pack_info", "left");
    // Units are cut, not rounded: 86399 seconds are one short of a day and read 23 hours. From
    // zero down there is no text.
    const std::pair<double, const char*> cases[] = {{86400, "1day left"},
                                                    {86399, "23hour left"},
                                                    {3599, "59minute left"},
                                                    {1, "1second left"},
                                                    {0, ""},
                                                    {-9, ""}};
    for (const auto& [seconds, text] : cases) EXPECT_EQ(StartUpPackageLayer::timeLeftText(seconds), text);
}

TEST_F(Offers, AMonthlyPackageMayBeToldWithoutItsType) {
    for (const char* failure : {"0\n", "##0\nFail\n"}) packages::readStatus(failure);
    EXPECT_FALSE(packages::isStatusKnown());
    packages::readStatus("0\n12\n");
    EXPECT_TRUE(packages::isStatusKnown());
    EXPECT_EQ(player.d_dayMonthlyPackage, 12);
}

TEST_F(Offers, APaidPackageWaitsForItsBuyer) {
    packages::listenToStore();
    engine::events().notify("getpackage", 3); // there is none
    engine::events().notify("getpackage", 2);
    // Another player signs in: the purchase reported before stays kept, but no request is sent for
    // it under this id.
    player.kakaoId = "8";
    playerRecord::loaded();
    packages::askForKept();
    EXPECT_TRUE(sentTo("purchase_package_startup?").empty());

    player.kakaoId = "7";
    playerRecord::loaded();
    packages::askForKept();
    packages::askForKept();
    EXPECT_TRUE(packages::waiting());
    EXPECT_EQ(sentTo("purchase_package_startup?").size(), 1u);
    EXPECT_EQ(servers.figure("startup_package"), "01");
    EXPECT_EQ(packages::granted(), PackageKind::StartUp);
}

TEST_F(Offers, APackageIsAskedForUntilASignInShowsItAndIsNotSoldMeanwhile) {
    packages::listenToStore();
    playerRecord::loaded();
    player.ms_startUp_package = "00";
    engine::events().notify("getpackage", 1);
    engine::http().dropAll();
    EXPECT_FALSE(packages::waiting());
    // The player's marks still say 00, but a purchase that is kept blocks a second sale.
    EXPECT_TRUE(packages::check_already_buy(1));

    // Package 1 shows after its second answer, and the monthly one never.
    servers.answer("purchase_package_startup", "noise");
    servers.answer("purchase_package_monthly", "noise", 9);
    engine::events().notify("getmonthlypackage", 2);
    for (int signIn = 0; signIn < 5; ++signIn) {
        // This is what a sign-in does: it brings the server's mark to the player. That mark, not
        // the answer to the request, ends the asking for package 1.
        player.ms_startUp_package = *servers.figure("startup_package");
        packages::askForKept();
        settle();
    }
    EXPECT_EQ(player.ms_startUp_package, "10");
    EXPECT_EQ(sentTo("purchase_package_startup?").size(), 2u);
    // Asking ends at three requests, though there were five sign-ins and no readable answer.
    EXPECT_EQ(sentTo("purchase_package_monthly?").size(), 3u);
}

} // namespace
