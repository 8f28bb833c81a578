#pragma once

// The phone's Java side on a desktop: it answers the game's calls, and reports what a play script has it
// report.

#include <deque>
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
    void setStorePays(bool pays) { storePays_ = pays; }
    void setAdReady(bool ready);

    // Its time goes on while the app is in the background.
    void pass(double seconds);

private:
    // Paid, and not yet reported.
    struct Purchase {
        const char* notification;
        int goods;
        double due;
    };

    std::deque<Purchase> purchases_;
    bool storePays_ = true;
    double time_ = 0;
    std::map<std::string, std::string> values_;
};

} // namespace desktop
