#pragma once

// Owns every service of the engine for one run. The program makes one, and so does each test that needs it;
// the services are reached through the functions beside their classes (`loop()`, `events()`, `http()` ...).

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

struct Settings {
    std::string writable;                 // folder for the game's files; empty for a temporary one
    std::vector<std::string> searchPaths; // folders of real pictures, fonts and sounds, best first
    std::string standIns;                 // folder with the lists of stand-ins; empty for none
    bool headless = true;                 // no window, no sound; frames don't wait for real time
    bool inStep = true;                   // headless, each answer comes within its frame
    uint64_t seed = 1;                    // of the random source
    double startTime = 0;                 // what the device clock shows first; 0 for the real time
};

class Engine {
public:
    explicit Engine(Settings settings = {});
    ~Engine();
    Engine(const Engine&) = delete;

    // False before the first engine and after the last: nodes that outlive it then have nothing to sign off
    // from.
    static bool running();
    static const Settings& settings();

private:
    std::unique_ptr<struct Services> services_;
};

} // namespace engine
