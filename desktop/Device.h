#pragma once

// The phone's Java side on a desktop: it answers the game's calls, and reports what a play script has it
// report.

#include <map>
#include <string>

namespace desktop {

class Device {
public:
    // Answers the calls of the running engine's game.
    Device();
    Device(const Device&) = delete;

    static bool has(const std::string& name);
    void set(const std::string& name, const std::string& value);

private:
    std::map<std::string, std::string> values_;
};

} // namespace desktop
