#include "engine/Engine.h"

#include "engine/Action.h"
#include "engine/Canvas.h"
#include "engine/Device.h"
#include "engine/Events.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/Java.h"
#include "engine/Log.h"
#include "engine/Loop.h"
#include "engine/Picture.h"
#include "engine/SceneFile.h"
#include "engine/Schedules.h"
#include "engine/Sound.h"
#include "engine/VideoAds.h"

namespace engine {

// In the order in which they need each other: the first is made first and goes last.
struct Engine::Parts {
    explicit Parts(Settings s)
        : settings(std::move(s)), files(settings.writable, settings.searchPaths), clock(settings.startTime),
          dice(settings.seed), sound(settings.headless), http(settings.headless) {}

    Settings settings;
    Files files;
    Clock clock;
    Dice dice;
    Java java;
    VideoAds videoAds;
    Sound sound;
    Pictures pictures;
    SceneFiles sceneFiles;
    Canvas canvas;
    Http http;
    Events events;
    Schedules schedules;
    Actions actions;
    Loop loop;
};

static Engine::Parts* parts = nullptr;

Actions& actions() { return parts->actions; }
Canvas& canvas() { return parts->canvas; }
Clock& deviceClock() { return parts->clock; }
Dice& dice() { return parts->dice; }
Events& events() { return parts->events; }
Files& files() { return parts->files; }
Http& http() { return parts->http; }
Java& java() { return parts->java; }
Loop& loop() { return parts->loop; }
Pictures& pictures() { return parts->pictures; }
SceneFiles& sceneFiles() { return parts->sceneFiles; }
Schedules& schedules() { return parts->schedules; }
Sound& sound() { return parts->sound; }
VideoAds& videoAds() { return parts->videoAds; }

bool Engine::running() { return parts != nullptr; }
const Settings& Engine::settings() { return parts->settings; }

// Every list in the folder, in the order of names.
template<class Service> static void addStandIns(Service& service, const std::filesystem::path& folder) {
    std::error_code none;
    std::set<std::filesystem::path> lists;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none)) lists.insert(entry.path());
    for (const auto& list : lists) {
        std::ifstream file(list, std::ios::binary);
        std::string text{std::istreambuf_iterator<char>(file), {}};
        service.addStandIns(text, list.filename().string());
    }
}

Engine::Engine(Settings settings) : parts_(std::make_unique<Parts>(std::move(settings))) {
    parts = parts_.get();
    if (const auto& folder = parts_->settings.standIns; !folder.empty()) {
        addStandIns(parts_->pictures, std::filesystem::path(folder) / "pictures");
        addStandIns(parts_->sceneFiles, std::filesystem::path(folder) / "scenes");
    }
}

Engine::~Engine() {
    parts_->http.dropAll();
    parts_->loop.show(nullptr);
    releaseUnheld();
    parts = nullptr;
}

} // namespace engine
