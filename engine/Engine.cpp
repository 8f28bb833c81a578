#include "engine/Engine.h"

#include "engine/Loop.h"
#include "engine/actions/Action.h"
#include "engine/actions/Schedules.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Events.h"
#include "engine/scene/Particles.h"
#include "engine/scene/SceneFile.h"
#include "engine/system/Device.h"
#include "engine/system/Files.h"
#include "engine/system/Http.h"
#include "engine/system/Java.h"
#include "engine/system/Log.h"
#include "engine/system/Sound.h"
#include "engine/system/VideoAds.h"

namespace engine {

// In the order in which they need each other: the first is made first and goes last.
struct Services {
    // `settings` in this list is the member, already filled because it is declared first, and not
    // the argument `s`, which has been moved from.
    explicit Services(Settings s)
        : settings(std::move(s)), files(settings.writable, settings.searchPaths), clock(settings.startTime),
          dice(settings.seed), sound(settings.headless), http(settings.headless && settings.inStep) {}

    Settings settings;
    Files files;
    Clock clock;
    Dice dice;
    Java java;
    VideoAds videoAds;
    Sound sound;
    Fonts fonts;
    Pictures pictures;
    SceneFiles sceneFiles;
    ParticleFiles particleFiles;
    Canvas canvas;
    // Deletes what the services below held in their functions, before the pictures go.
    struct Release {
        // Its place among the members sets the time: they are destroyed from last to first, so
        // this runs once everything from `loop` up to `http` is gone, while the canvas and the
        // pictures still exist.
        ~Release() { releaseUnheld(); }
    } release;
    Http http;
    Events events;
    Schedules schedules;
    Actions actions;
    Loop loop;
};

// Doesn't own them; the Engine does.
static Services* services = nullptr;

Actions& actions() { return services->actions; }
Canvas& canvas() { return services->canvas; }
Clock& deviceClock() { return services->clock; }
Dice& dice() { return services->dice; }
Events& events() { return services->events; }
Files& files() { return services->files; }
Fonts& fonts() { return services->fonts; }
Http& http() { return services->http; }
Java& java() { return services->java; }
Loop& loop() { return services->loop; }
ParticleFiles& particleFiles() { return services->particleFiles; }
Pictures& pictures() { return services->pictures; }
SceneFiles& sceneFiles() { return services->sceneFiles; }
Schedules& schedules() { return services->schedules; }
Sound& sound() { return services->sound; }
VideoAds& videoAds() { return services->videoAds; }

bool Engine::running() { return services != nullptr; }
const Settings& Engine::settings() { return services->settings; }

// Every list in the folder, in the order of names.
template<class Service> static void addStandIns(Service& service, const std::filesystem::path& folder) {
    // With an error code, a folder that isn't there gives an empty walk instead of an exception,
    // so each kind of list may be left out.
    std::error_code none;
    // Sorted because a directory is walked in no particular order, and the lists should be added
    // in the same order on each machine.
    std::set<std::filesystem::path> lists;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none)) lists.insert(entry.path());
    for (const auto& list : lists) {
        std::ifstream file(list, std::ios::binary);
        std::string text{std::istreambuf_iterator<char>(file), {}};
        service.addStandIns(text, list.filename().string());
    }
}

Engine::Engine(Settings settings) : services_(std::make_unique<Services>(std::move(settings))) {
    // Still null while the services are being made, so their constructors can't reach each other
    // through the functions above. It has to be set before the lists are read, in case reading
    // them calls one.
    services = services_.get();
    if (const auto& folder = services_->settings.standIns; !folder.empty()) {
        addStandIns(services_->sound, std::filesystem::path(folder) / "sounds");
        addStandIns(services_->pictures, std::filesystem::path(folder) / "pictures");
        addStandIns(services_->sceneFiles, std::filesystem::path(folder) / "scenes");
        addStandIns(services_->particleFiles, std::filesystem::path(folder) / "particles");
    }
}

Engine::~Engine() {
    // These steps run while the pointer is still set, so what is deleted here can still call the
    // functions above.
    services_->http.dropAll();
    services_->canvas.stopPainting();
    services_->loop.show(nullptr);
    // Called once here, after the scene is let go, and again by Release, when the later services
    // have gone too.
    releaseUnheld();
    // The services themselves are destroyed after this body, with `services_`. By then the pointer
    // is null, so their destructors must not use the functions above.
    services = nullptr;
}

} // namespace engine
