#pragma once

// How the player stands with other players: on the server, where a friendship is a row at each of the two, in
// memory and in the cache. Users are named by their id, taken by value where it may be the record's own.

#include "Classes/data/net/Request.h"
#include "Classes/data/records/FriendData.h"

#include <optional>
#include <vector>

namespace friendship {

inline constexpr int cap = 50;            // friends, on either side
inline constexpr int heartPeriod = 86400; // seconds between two hearts to one friend

// As others read it. The game's own neighbour has a name of his.
std::string nameOf(const std::string& userId);

int count(); // of the player's friends
inline bool full() { return count() >= cap; }

// Asks this user, who is then known as `asked`. `ended` runs once: after that, or after a failure before the
// error box; and not at all once the screen has gone.
void ask(FriendData user, engine::Weak<engine::Counted> screen, std::function<void()> ended);
// --- These two change the record at once, and input waits for the server.
void accept(std::string userId);
void end(std::string userId); // a friendship, or a request of either side

// --- Hearts. Both questions delete the outdated records of hearts that they meet.

// The seconds until this user may be sent the next; 0 means now.
int heartWait(std::string userId);
// The friends who may be sent one now.
std::vector<std::string> heartReceivers();
// The options are those of its last request. False, and nothing done, for a stranger or within the period.
bool sendHeart(std::string userId, RequestOptions options = {.guard = true});

} // namespace friendship
