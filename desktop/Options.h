#pragma once

// What the command line asks for, and what the user's surroundings add to it.

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

namespace desktop {

struct Options {
    bool headless = false;
    std::string home; // folder of all that the program writes; empty for one that goes with the run
    std::optional<uint64_t> seed;
    std::string country = "kr"; // where the device is on its first start
    std::string player;         // the ready-made one; empty for the user's own
    std::string play;           // file of a play script
    std::string requests;       // file that gets a line for each request
    bool help = false;
    // Headless, but requests are as long under way as in a window, and overtake each other.
    bool hurried = false;

    // A person plays, in real time; otherwise the run can be repeated, whoever starts it and when.
    bool live() const { return !headless && play.empty(); }
};

struct WrongOption : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Throws WrongOption with one clear line.
Options readOptions(const std::vector<std::string>& words);
std::string help();

// In the user's data folder, one for each player. Throws std::runtime_error when the user has none.
std::string usualHome(const Options& options);

} // namespace desktop
