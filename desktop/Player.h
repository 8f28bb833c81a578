#pragma once

// Plays a script on the running program, through its real touches and keys, and looks at what shows and what
// was sent.

#include "desktop/Program.h"
#include "desktop/Script.h"
#include "engine/scene/Events.h"

#include <functional>
#include <span>
#include <string>

namespace desktop {

class Player {
public:
    explicit Player(Program& program) : program_(program) {}
    static std::span<const Command> commands();

    // The settings at the script's head hold before `launch` runs. Returns why a line did not hold, or
    // nothing.
    std::string play(const Script& script, const std::function<void()>& launch);

private:
    server::Servers& servers() { return program_.servers(); }
    void frame();
    void settle();
    void wait(double seconds);
    void until(const std::function<bool()>& met, double seconds);
    void touch(engine::Events::Phase phase, engine::Vec2 at, int finger = 1);
    void touch(engine::Events::Phase phase, const Line& line);
    void tap(engine::Vec2 at);
    void drag(engine::Vec2 from, engine::Vec2 to, double seconds);
    void type(const std::string& text);
    // How many requests of the line's kind were sent since the last mark.
    int sent(const Line& line) const;

    Program& program_;
};

} // namespace desktop
