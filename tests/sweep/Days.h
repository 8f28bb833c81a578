#pragma once

// The runs of the game that a sweep is made of. Each takes a process of its own, which stands in the folder
// that is the player's home, and throws `desktop::Failed` when something does not hold.

#include "desktop/Options.h"
#include "desktop/Script.h"
#include "tests/sweep/Held.h"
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
// The same while every tenth answer about the time fails, which must never end the game.
void stray(const Play& play);

// The same up to a `wander` or a `kill`, with a line for each request: the game's time, whether the script
// has had no mishap of its own yet, whether it changes anything, the line breaks in the answer, the popup on
// top or what is being loaded, and its kind. Returns what the servers hold in the end.
Held survey(const Play& play, std::ostream& requests);

// The same with one changing request refused. It must go out again, every line hold, and the servers hold the
// same as ever. A draw isn't repeated: there the error box must come, with the price back.
void refuse(const Play& play, const Target& target, const Held& undisturbed);

// The same with requests that overtake each other. The game must come to rest, and agree with the servers.
void hurry(Play play);

// Plays until shortly after the mishap. Then the game must come to rest.
void suffer(const Play& play, const Target& target, const Mishap& mishap);

// The same, and a later start, while this operation, or this file of the content server, fails for good, from
// when the player has got into his building once. He must get there again all the same.
void playWithout(const Play& play, const std::string& operation);
void startWithout(const Play& play, const std::string& operation);

// How a game ends while the answer to a request is on its way: when nothing more follows from it; by Home,
// and closed; by "Leave Game"; or killed before or after the servers carry it out.
enum class End { Rest, Home, Quit, KillBefore, KillAfter };
void leaveAt(const Play& play, const Target& target, End end);
// Ten minutes later the player comes back, and takes what opens by itself: what the servers hold then.
Held lookIn(const Play& play);

// The day after: the game must arrive without an error and agree with the servers, which must have all that
// was bought with real money.
void startAgain(const Play& play);

} // namespace sweep
