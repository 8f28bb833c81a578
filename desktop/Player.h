#pragma once

// Plays a script on the running program. The commands (Commands.cpp) are made of what a player can do here:
// wait, touch and type.

#include "desktop/Program.h"
#include "desktop/Script.h"
#include "engine/scene/Events.h"

#include <functional>
#include <map>
#include <string>

namespace desktop {

// A line does not hold.
struct Failed {
    std::string why;
};
inline void need(bool held, const std::string& why) {
    if (!held) throw Failed{why};
}

class Player {
public:
    explicit Player(Program& program) : program_(program) {}

    // The settings at the script's head hold before `launch` runs. Returns why a line did not hold, or
    // nothing.
    std::string play(const Script& script, const std::function<void()>& launch);
    // Runs before each line that follows the launch; the script ends there when it says no.
    std::function<bool(const Line&)> goesOn;
    std::function<void()> afterFrame;
    // The script up to the line that is being played.
    std::span<const Line> played() const { return {script_->lines.data(), line_}; }
    const Script& script() const { return *script_; }

    Program& program() { return program_; }
    server::Servers& servers() { return program_.servers(); }

    // --- Time
    void frame();
    void wait(double seconds);
    void until(const std::function<bool()>& met, double seconds, const std::string& why = "it did not come");
    // Until no request is under way.
    void untilQuiet();
    // The game hears of an input in the next frame, and what it sends then goes out in the one after.
    void settle();

    // --- Fingers and keys
    void touch(engine::Events::Phase phase, engine::Vec2 at, int finger = 1);
    // The finger that was used last, where it is.
    void release();
    bool touching() const { return !down_.empty(); }
    void tap(engine::Vec2 at);
    void drag(engine::Vec2 from, engine::Vec2 to, double seconds);
    void type(const std::string& text);
    void key(engine::Events::Key key);

    // Ends the process, unless the script would fail if it ended here.
    void kill();

private:
    void finish();

    Program& program_;
    const Script* script_ = nullptr;
    const Line* line_ = nullptr;
    std::vector<engine::Events::Finger> down_; // the one used last at the end
};

} // namespace desktop
