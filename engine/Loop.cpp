#include "engine/Loop.h"

#include "engine/actions/Action.h"
#include "engine/actions/Schedules.h"
#include "engine/scene/Events.h"
#include "engine/system/Http.h"

namespace engine {

Loop::Loop() = default;
Loop::~Loop() = default;

void Loop::show(Scene* scene) {
    next_ = scene;
    if (!busy_) changeScene();
}

void Loop::changeScene() {
    busy_ = true;
    // Scenes may ask for another one while they leave or enter.
    while (next_) {
        const Ref<Scene> next = *std::exchange(next_, std::nullopt);
        if (next == scene_) continue;
        const Ref<Scene> last = std::exchange(scene_, next);
        if (last) Node::leave({last.get()}, true);
        if (next) next->enter();
    }
    busy_ = false;
}

void Loop::post(std::function<void()> call) {
    const std::lock_guard guard(postedLock_);
    posted_.push_back(std::move(call));
}

void Loop::step(float dt) {
    if (!stopped_) runCallbacks(dt);
    callAtEnd();
    if (quit_)
        http().finish(hearOut());
    else if (stopped_)
        http().goOn(dt);
    actions().settle();
}

void Loop::callAtEnd() {
    for (const auto& call : std::exchange(endCalls_, {})) call();
}

float Loop::hearOut() {
    float left = 3; // a phone takes an app for hung after five
    const auto isAwaited = [&] { return left > 0 && http().isAwaited(); };
    do {
        for (; isAwaited(); left -= frameTime) {
            http().wait(frameTime);
            runCallbacks(0);
            callAtEnd();
        }
        if (leaving) leaving();
    } while (isAwaited());
    http().goOn(0); // no frame may follow
    return left;
}

void Loop::runCallbacks(float dt) {
    // Whoever measures the frames may count the pause into the first one after it.
    if (std::exchange(resumed_, false)) dt = std::min(dt, frameTime);
    time_ += dt;

    std::vector<std::function<void()>> calls;
    {
        const std::lock_guard guard(postedLock_);
        calls.swap(posted_);
    }
    busy_ = true;
    events().deliver();
    http().deliver(time_);
    for (const auto& call : calls) call();
    if (dt > 0) {
        actions().step(dt);
        schedules().step(dt);
    }
    changeScene();
}

void Loop::frame(float dt) {
    step(dt);
    releaseUnheld();
}

} // namespace engine
