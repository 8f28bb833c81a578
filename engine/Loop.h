#pragma once

// The frame loop: the one place that says what follows what.

#include "engine/scene/Layer.h"

#include <functional>
#include <mutex>
#include <optional>
#include <utility>
#include <vector>

namespace engine {

// A frame is, in this order: input; answers and calls handed over before it began; actions; scheduled
// functions; drawing; release of what nobody holds.
class Loop {
public:
    static constexpr float frameTime = 1 / 60.0f;
    static constexpr Size design{1280, 720};

    Loop();
    ~Loop();

    // The scene takes over when this frame's callbacks are done, before the drawing; between frames at once.
    // None ends the running one.
    void show(Scene* scene);
    Scene* scene() const { return scene_; }

    // Runs a function on the frame loop, from any thread.
    void post(std::function<void()> call);

    // Runs a function when the callbacks of this frame are done and the scene has changed; outside a frame,
    // of the next one. Frames of a stopped loop have an end too.
    void atFrameEnd(std::function<void()> call) { endCalls_.push_back(std::move(call)); }

    // Everything of a frame but the drawing and the release.
    void step(float dt);
    // A whole frame without a picture, as headless runs and tests take it.
    void frame(float dt = frameTime);

    // While it is stopped, time passes for nobody, and what was posted waits.
    void stop() { stopped_ = true; }
    void start() { resumed_ |= std::exchange(stopped_, false); }
    bool stopped() const { return stopped_; }
    // For whoever leaves the game, until he comes back or for good: goes on without time and without a
    // picture until the changes that were sent have their answers, and those that followed from them, though
    // only for a few seconds. Returns what is left of these.
    float hearOut();
    // Sends what the game has still to say then, when all answers have been heard, so that it delays nothing
    // that follows from them.
    std::function<void()> leaving;
    // Seconds of all frames so far.
    double time() const { return time_; }

    // Ends the program after this frame.
    void quit() { quit_ = true; }
    bool quitting() const { return quit_; }

private:
    void runCallbacks(float dt);
    void callAtEnd();
    void changeScene();

    Ref<Scene> scene_;
    std::optional<Ref<Scene>> next_;
    std::mutex postedLock_;
    std::vector<std::function<void()>> posted_;
    std::vector<std::function<void()>> endCalls_;
    double time_ = 0;
    bool stopped_ = false, resumed_ = false, quit_ = false;
    bool busy_ = false; // within a frame's callbacks or a change of scenes
};

Loop& loop();

} // namespace engine
