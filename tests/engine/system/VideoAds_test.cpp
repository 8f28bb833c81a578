/*
 * Plays pretend video ads and checks which calls a listener gets, in which order and on which
 * thread. The stock decides whether a zone can show a video. The calls are read as soon as show
 * returns, so the tests count on all reports having arrived by then.
 */
#include "engine/system/VideoAds.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {
struct Heard : VideoAdListener {
    void note(std::string what) {
        calls.push_back(std::move(what));
        // Once a single call comes on the thread that made the listener, this stays false.
        elsewhere = elsewhere && std::this_thread::get_id() != game;
    }
    void adChanged(std::string_view zone, bool available) override {
        note(std::string(zone) + (available ? " available" : " used up"));
    }
    void adRewarded(std::string_view zone, bool success, std::string_view, int) override {
        note(std::string(zone) + (success ? " rewarded" : " not rewarded"));
    }
    void adStarted(std::string_view zone) override { note(std::string(zone) + " started"); }
    void adFinished(std::string_view zone, bool) override { note(std::string(zone) + " finished"); }

    const std::thread::id game = std::this_thread::get_id();
    std::vector<std::string> calls;
    bool elsewhere = true;
};
} // namespace

TEST(VideoAds, AShownVideoIsReportedFromAnotherThread) {
    VideoAds ads;
    Heard heard;
    ads.setListener(&heard);
    EXPECT_EQ(ads.status("shop"), VideoAds::Status::Unknown);
    ads.initialise("app", {"shop"});
    EXPECT_EQ(ads.status("shop"), VideoAds::Status::Off);
    EXPECT_FALSE(ads.show("shop"));

    ads.setStock(1);
    EXPECT_EQ(ads.status("shop"), VideoAds::Status::Ready);
    EXPECT_FALSE(ads.show("elsewhere"));
    EXPECT_TRUE(ads.show("shop"));
    // The stock of one went with the first video, so the same zone has nothing left to show.
    EXPECT_FALSE(ads.show("shop"));
    EXPECT_THAT(heard.calls, ElementsAre("shop available", "shop started", "shop finished", "shop rewarded",
                                         "shop used up"));
    EXPECT_TRUE(heard.elsewhere);
}

TEST(VideoAds, AListenerThatWasTakenAwayHearsNothingMore) {
    VideoAds ads;
    struct Leaving : Heard {
        VideoAds& ads;
        explicit Leaving(VideoAds& player) : ads(player) {}
        void adStarted(std::string_view zone) override {
            Heard::adStarted(zone);
            // Takes the listener away from inside its own call, so the player must allow that and
            // look again before each further report.
            ads.setListener(nullptr);
        }
    } heard(ads);
    ads.initialise("app", {"shop"});
    // The stock comes before the listener, so no "available" is heard.
    ads.setStock(2);
    ads.setListener(&heard);
    EXPECT_TRUE(ads.show("shop"));
    // Videos still run without a listener; only the reports end.
    EXPECT_TRUE(ads.show("shop"));
    EXPECT_THAT(heard.calls, ElementsAre("shop started"));
}
