#pragma once

// Rewarded videos.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Called from the player's own thread, not from the frame loop.
class VideoAdListener {
public:
    virtual ~VideoAdListener() = default;
    virtual void adChanged(std::string_view /*zone*/, bool /*available*/) {}
    virtual void adRewarded(std::string_view /*zone*/, bool /*success*/, std::string_view /*currency*/,
                            int /*amount*/) {}
    virtual void adStarted(std::string_view /*zone*/) {}
    virtual void adFinished(std::string_view /*zone*/, bool /*shown*/) {}
};

// What plays them: on a desktop a stand-in with as many videos as it is told to have.
class VideoAds {
public:
    enum class Status { Unknown, Off, Loading, Ready };

    VideoAds();
    ~VideoAds();
    void initialise(std::string appId, std::vector<std::string> zones);
    void setListener(VideoAdListener* listener); // one; none takes it away
    Status status(std::string_view zone) const;
    // False when the zone has no video; the listener hears nothing then.
    bool show(std::string_view zone);

    // How many videos the stand-in still has in every zone.
    void setStock(int videos);

private:
    struct Player;
    std::unique_ptr<Player> player_;
};

VideoAds& videoAds();

} // namespace engine
