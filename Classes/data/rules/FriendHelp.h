#pragma once

// Helping in a friend's building, and thanking those who have helped in one's own. The kinds of help are the
// interaction types from `interactionGreeting` to `interactionHelpSport`; the screens show what these give.

#include "Classes/data/records/InterActionData.h"

#include <functional>
#include <optional>
#include <string_view>

namespace friendHelp {

inline constexpr int perBuilding = 3, perDay = 100;
inline constexpr int answered = 3; // the flag of a help that the owner has thanked for

struct Earnings {
    int gold = 0, exp = 0;
    bool operator==(const Earnings&) const = default;
};

// --- The visitor

// For `Session::canHelp`: only at a friend's, and only until the day's helps are used up.
bool allowedAt(std::string_view owner);
// The helps that the player may still give this user today, wherever the player is.
int leftFor(std::string_view userId);
// Takes the last day's helps in this building off the session's count, and deletes older ones. Tells whether
// a greeting was among them; none, with the error box, when the cache is out of step.
std::optional<bool> countEarlierHelps();

struct Help {
    int type;
    int floorKind = 0;             // for stands and sports
    std::string subject{};         // the stand's uuid, or the storey's number; none for a greeting
    std::function<void()> ended{}; // after the answer, good or bad: it may hold the building's token
};
struct Given {
    Earnings earnings; // the server books them; the player sees them at home
    bool randomBox = false;
    InterActionData record; // the owner's, which is kept when the server has it
};
// All of one help: reward, the chance of a box, both records, the counts.
Given give(Help help);

// --- The owner

// Until the friend list has come nobody is a stranger: all helps wait, unseen.
bool sendersUnknown();
// Marks the help as answered and books its gold. None for an answered one.
int thank(std::string uuid, int floorKind = 0);
// The first help of a known user that waits for thanks; those of strangers before it are deleted. Null
// without one; good until a record is added or goes.
InterActionData* nextWaiting(int type, std::string_view subject = {});

} // namespace friendHelp
