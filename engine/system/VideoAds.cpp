/*
 * Stands in for a video player: a stock of videos shared by all zones, and a listener that is told
 * of each step. show takes one video and reports start, finish and reward in that order, then the
 * change if it was the last. The calls come from another thread, whose end the caller waits for.
 */
#include "engine/system/VideoAds.h"

#include <mutex>
#include <thread>

namespace engine {

struct VideoAds::Player {
    // Held during the listener's calls, so that one who was taken away hears nothing more. Recursive, as the
    // listener may use the player meanwhile.
    std::recursive_mutex lock;
    VideoAdListener* listener = nullptr;
    std::vector<std::string> zones;
    int stock = 0;

    template<class Call> void tell(Call call) {
        const std::lock_guard guard(lock);
        if (listener) call(*listener);
    }
    void tellChanged(bool available) {
        const std::lock_guard guard(lock);
        // Goes through a copy, as the listener may set new zones during the call.
        for (const auto& zone : std::vector(zones))
            tell([&](VideoAdListener& heard) { heard.adChanged(zone, available); });
    }
};

// The real player calls from a thread of its own. Waiting for its end keeps a headless run repeatable.
static void onPlayersThread(const std::function<void()>& calls) {
    static thread_local bool there = false;
    // A listener that calls back into the player is already on such a thread, so its calls run
    // directly and no further thread is started.
    if (there) return calls();
    std::thread([&] {
        there = true;
        calls();
    }).join();
}

VideoAds::VideoAds() : player_(std::make_unique<Player>()) {}
VideoAds::~VideoAds() = default;

void VideoAds::initialise(std::string, std::vector<std::string> zones) {
    const std::lock_guard guard(player_->lock);
    player_->zones = std::move(zones);
}

void VideoAds::setListener(VideoAdListener* listener) {
    const std::lock_guard guard(player_->lock);
    player_->listener = listener;
}

VideoAds::Status VideoAds::status(std::string_view zone) const {
    const std::lock_guard guard(player_->lock);
    if (std::ranges::find(player_->zones, zone) == player_->zones.end()) return Status::Unknown;
    return player_->stock > 0 ? Status::Ready : Status::Off;
}

bool VideoAds::show(std::string_view zone) {
    std::unique_lock guard(player_->lock);
    // status takes the same lock again, which a recursive one allows.
    if (status(zone) != Status::Ready) return false;
    const bool last = --player_->stock == 0;
    // The other thread needs this lock while this one waits for its end; keeping it would block
    // both for good.
    guard.unlock();
    onPlayersThread([&] {
        player_->tell([&](VideoAdListener& heard) { heard.adStarted(zone); });
        player_->tell([&](VideoAdListener& heard) { heard.adFinished(zone, true); });
        player_->tell([&](VideoAdListener& heard) { heard.adRewarded(zone, true, "", 1); });
        if (last) player_->tellChanged(false);
    });
    return true;
}

void VideoAds::setStock(int videos) {
    std::unique_lock guard(player_->lock);
    const bool before = player_->stock > 0, available = videos > 0;
    player_->stock = videos;
    guard.unlock();
    // Tells only of a change between none and some: from 3 to 2 the listener hears nothing, from 1
    // to 0 it does.
    if (before != available) onPlayersThread([&] { player_->tellChanged(available); });
}

} // namespace engine
