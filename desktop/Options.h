#pragma once

// What the command line asks for.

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
    std::string play;           // file of a play script
    std::string requests;       // file that gets a line for each request
};

struct WrongOption : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Throws WrongOption with one clear line.
Options readOptions(const std::vector<std::string>& words);

} // namespace desktop
