#include "desktop/Program.h"

#include "Classes/platform/Addresses.h"
#include "engine/Loop.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Particles.h"
#include "engine/scene/SceneFile.h"
#include "engine/system/Device.h"
#include "engine/system/Http.h"
#include "server/Checkout.h"

#include <random>

using namespace engine;

namespace desktop {

namespace {

constexpr double firstStart = 1464750000; // noon in Seoul on 1 June 2016
constexpr double day = 24 * 60 * 60;

std::string folder(const std::string& home, const char* name) {
    if (home.empty()) return {};
    std::string path = home + "/" + name + "/";
    std::error_code error;
    std::filesystem::create_directories(path, error);
    if (error) throw std::runtime_error("can't use " + home + ": " + error.message());
    return path;
}

Settings settings(const Options& options, double start) {
    Settings settings;
    settings.writable = folder(options.home, "game");
    settings.searchPaths = {inCheckout("resources")};
    settings.standIns = inCheckout("resources");
    settings.headless = options.headless;
    // What a script does can be done again; a player at a window gets new luck.
    settings.seed = options.seed.value_or(options.play.empty() ? std::random_device{}() : 1);
    settings.startTime = start;
    return settings;
}

} // namespace

Program::Program(const Options& options)
    : home_(options.home), start_(nextStart()), now_(start_), servers_({.memory = folder(home_, "server"),
                                                                        .requests = options.requests,
                                                                        .now = [this] { return now_.load(); },
                                                                        .country = options.country}),
      engine_(settings(options, start_)) {
    if (!keepTime()) throw std::runtime_error("can't write to " + home_);
    http().redirect(preLoginAddress, servers_.address(server::Kind::PreLogin));
    for (const auto kind : {server::Kind::Game, server::Kind::Content})
        http().redirect(server::publicAddress(kind), servers_.address(kind));
    if (options.headless) return;
    window_ = std::make_unique<Window>(AppDelegate::viewTitle, int(Loop::design.w), int(Loop::design.h));
    // Who watches a script may do something else meanwhile.
    if (options.play.empty())
        window_->onFocus = [this](bool here) {
            here ? delegate_.enterForeground() : delegate_.enterBackground();
        };
}

Program::~Program() { keepTime(); }

double Program::nextStart() const {
    double last = 0;
    bool used = !home_.empty() && std::ifstream(home_ + "/clock") >> last;
    return used ? last + day : firstStart;
}

bool Program::keepTime() const {
    if (home_.empty()) return true;
    // The old file stays whole until the new one is.
    std::string path = home_ + "/clock", fresh = path + ".new";
    std::ofstream file(fresh);
    file << std::llround(now_) << '\n';
    file.close();
    std::error_code error;
    if (file) std::filesystem::rename(fresh, path, error);
    return file && !error;
}

// How long the next frame is. A window waits for it; after a hitch the game goes on nearly where it was.
float Program::nextFrame() {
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
    if (now_ - kept_ > 10) keepTime(), kept_ = now_;
    if (window_) window_->pump();
    if (closed()) loop().quit(); // this last frame sends what still waits
    loop().step(seconds);
    if (window_ && loop().scene()) {
        canvas().draw(*loop().scene());
        window_->present();
    }
    releaseUnheld();
}

bool Program::ended() const { return closed() || loop().quitting(); }

std::string Program::missing() const {
    std::string lines;
    auto add = [&](const char* what, const auto& names) {
        for (const auto& name : names) lines += what + name + "\n";
    };
    add("missing picture: ", pictures().missing());
    add("missing scene file: ", sceneFiles().missing());
    add("missing particle file: ", particleFiles().missing());
    add("no server answers: ", servers_.unknown());
    return lines;
}

} // namespace desktop
