#include "desktop/Program.h"

#include "Classes/data/net/Operations.h"
#include "desktop/Phone.h"
#include "engine/Loop.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Particles.h"
#include "engine/scene/SceneFile.h"
#include "engine/system/Device.h"
#include "engine/system/Files.h"
#include "engine/system/Http.h"
#include "engine/system/Java.h"
#include "engine/system/Sound.h"
#include "server/Checkout.h"

#include <cstdlib>
#include <random>

using namespace engine;

namespace desktop {

namespace {

constexpr double firstStart = 1464750000; // noon in Seoul on 1 June 2016
constexpr double day = 24 * 60 * 60;

Settings settings(const Options& options, const Home& home, double start) {
    Settings settings;
    settings.writable = home.folder("game");
    settings.searchPaths = {inCheckout("resources")};
    settings.standIns = inCheckout("resources");
    settings.headless = options.headless;
    settings.inStep = !options.hurried;
    // What a script does can be done again; a player at a window gets new luck.
    settings.seed = options.seed.value_or(options.play.empty() ? std::random_device{}() : 1);
    settings.startTime = options.live() ? 0 : start;
    return settings;
}

} // namespace

Program::Program(const Options& options)
    : options_(options), home_(options.home), start_(firstMoment()), now_(start_), servers_(serverOptions()),
      engine_(settings(options, home_, start_)) {
    if (!home_.keepTime(now_)) throw std::runtime_error("can't write to " + options.home);
    if (!options.player.empty()) makePhoneOf(options.player);
    // A person meets the events of the season; a script only those that it sets.
    if (options_.live() && servers_.figure("event_state") == "0") servers_.set("event_state", "calendar");
    for (const auto kind : {server::Kind::PreLogin, server::Kind::Game, server::Kind::Content})
        http().redirect(server::publicAddress(kind), servers_.address(kind));
    if (options.headless) return;
    window_ = std::make_unique<Window>(AppDelegate::viewTitle, int(Loop::design.w), int(Loop::design.h));
    // Who watches a script may do something else meanwhile.
    if (options.play.empty())
        window_->onFocus = [this](bool here) {
            here ? delegate_.enterForeground() : delegate_.enterBackground();
        };
}

Program::~Program() { home_.keepTime(deviceClock().now()); }

// A person plays now. For a script a player's next day begins a day after the last one ended.
double Program::firstMoment() const {
    if (options_.live()) return Clock(0).now();
    const auto last = home_.keptTime();
    return last ? *last + day : firstStart;
}

server::Options Program::serverOptions() {
    server::Options options{.memory = home_.folder("server"),
                            .requests = options_.requests,
                            .country = options_.country,
                            .player = options_.player,
                            .chatter = options_.live(),
                            .overtaking = !options_.headless || options_.hurried};
    if (options_.live()) return options;
    options.now = [this] { return now_.load(); };
    // Many screens ask for the time when they open, and must not stall for it.
    options.watched = [](const std::string& operation) {
        return operationOf(operation).effect < Effect::AsksClock;
    };
    return options;
}

// How long the next frame is. A window waits for it; after a hitch the game goes on nearly where it was.
float Program::nextFrame() {
    if (options_.hurried) std::this_thread::sleep_for(std::chrono::milliseconds(4)); // a quarter of it
    if (!window_) return Loop::frameTime;
    std::this_thread::sleep_until(planned_);
    auto last = std::exchange(shown_, std::chrono::steady_clock::now());
    // From the plan, as each waking is a little late.
    planned_ = std::max(planned_ + std::chrono::microseconds(16666), shown_);
    return std::min(std::chrono::duration<float>(shown_ - last).count(), 0.1f);
}

void Program::frame() {
    float seconds = nextFrame();
    now_ = now_ + seconds;
    deviceClock().advance(seconds);
    device_.pass(seconds);
    if (now_ - kept_ > 10) {
        kept_ = now_;
        home_.keepTime(deviceClock().now());
        // Only scripts ask what was sent.
        if (options_.live()) servers_.mark(), java().table().forgetCalls(), sound().forgetPlayed();
    }
    if (window_) window_->pump();
    loop().step(seconds);
    if (window_ && !window_->minimised() && loop().scene()) {
        canvas().drawFrame(*loop().scene());
        window_->present();
    }
    releaseUnheld();
}

bool Program::ended() const { return closed() || loop().quitting(); }

void Program::leave() {
    // A phone sends an app to the background before it closes it.
    if (!loop().quitting() && !loop().stopped()) delegate_.enterBackground();
    loop().stop();
    if (window_) window_->onFocus = nullptr;
    http().finish(3);
}

void Program::kill() {
    home_.keepTime(deviceClock().now());
    std::error_code none;
    if (options_.home.empty()) std::filesystem::remove_all(files().writable(), none);
    std::_Exit(0);
}

std::vector<std::string> Program::missing() const {
    std::vector<std::string> all;
    const auto add = [&](const char* what, const auto& names) {
        for (const auto& name : names) all.push_back(what + name);
    };
    add("picture ", pictures().missing());
    // The start loads every atlas; one that is not there matters when a frame of it is wanted.
    std::erase_if(all, [](const std::string& name) { return name.ends_with(".plist"); });
    add("sound ", sound().missing());
    add("scene file ", sceneFiles().missing());
    add("particle file ", particleFiles().missing());
    return all;
}

std::string Program::remarks() const {
    std::string lines;
    for (const auto& name : missing()) lines += "missing " + name + "\n";
    for (const auto& name : servers_.unknown()) lines += "no server answers: " + name + "\n";
    return lines;
}

} // namespace desktop
