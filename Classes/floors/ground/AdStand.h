#pragma once

#include "engine/system/VideoAds.h"

#include <string>

class Floor;
namespace engine {
class Sprite;
}

// The ground shop's sign that offers a video, and the gift for having watched one. The newest of them is the
// video player's one listener.
class AdStand : engine::VideoAdListener {
public:
    explicit AdStand(Floor& shop);
    AdStand(const AdStand&) = delete;
    ~AdStand() override;

    static bool isAdCached(); // a video is ready
    static void playVideo();

    void displayAd();
    // Told once a second. While the sign is on, its prize changes each time.
    void setAdvertisement(bool on);
    // Asks whether to watch; the building's tick keeps the question up to date, and finds it by the tag.
    static constexpr int question = 30;
    void offer();

private:
    void adChanged(std::string_view zone, bool available) override;
    void adRewarded(std::string_view zone, bool success, std::string_view currency, int amount) override;
    void createRewardInfoBox();

    Floor& shop_;
    engine::Sprite *adSign_ = nullptr, *rewardIcon_ = nullptr;
};

// That the video can be watched, that there is none, or how long it is until the next.
std::string adInfoText(bool videoReady);
