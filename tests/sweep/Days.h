#pragma once

// The runs of the game that a sweep is made of. Each takes a process of its own, which stands in the folder
// that is the player's home, and throws `desktop::Failed` when something does not hold.

#include "desktop/Options.h"
#include "desktop/Script.h"
#include "tests/sweep/Mishaps.h"

#include <iosfwd>

namespace sweep {

// A script with the options of its head.
struct Play {
    desktop::Script script;
    desktop::Options options;
    const Play* dayBefore = nullptr;
};
Play readPlay(const std::string& name, const std::string& text);

// One request of a play: the nth of its kind, from 0.
struct Target {
    std::string kind;
    int nth = 0;
};

// Plays it as it is.
void live(const Play& play);

// The same up to a `wander`, with a line for each request: the game's time, whether the script has had no
// mishap of its own yet, the line breaks in the answer, the popup on top or what is being loaded, and its
// kind.
void survey(const Play& play, std::ostream& requests);

// Plays until shortly after the mishap. Then the game must come to rest, and have lost nothing that it owes.
void suffer(const Play& play, const Target& target, const Mishap& mishap);

// The day after: the game must arrive without an error and agree with the servers, which must have all that
// was bought with real money.
void startAgain(const Play& play);

} // namespace sweep
