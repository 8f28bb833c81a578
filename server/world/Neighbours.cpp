/*
 * Plays the neighbours' part on the first call of a day. What the player did lies in the
 * neighbours' tables; the answers go into the player's own interactions and figures. For each row
 * in the player's friends an Answering handles request, heart and visit in turn.
 */
#include "server/world/Neighbours.h"

#include "server/Rows.h"
#include "server/world/Calendar.h"

#include <algorithm>

namespace server {

namespace {

constexpr int mostFriends = 50;
// Stored as numbers in "type". `returnVisit` takes the whole range from 5 to 8 as help, so a type
// added in between would count too.
enum Type { heart = 3, greeting = 5, sweeping = 7, lastHelp = 8 };

bool hasRoom(Player& player) { return friendsCount(player) < mostFriends; }

// One neighbour's answers to the player.
struct Answering {
    Call& call;
    Player &player, &neighbour;
    // Initialised from the references above, which therefore have to be declared first.
    const std::string playerId = player.figures["user_id"], id = neighbour.figures["user_id"];

    // Compares day numbers, not spans of 24 hours: second 86399 is day 0 and 86400 is day 1, so
    // something done just before midnight is old a second later.
    bool beforeToday(const Record& record, const char* time) const {
        return number(record, time) / day < static_cast<long long>(call.now) / day;
    }
    // `row` ends its line with a newline, hence the one added to the id.
    bool isOld(const Record& record, int firstType, int lastType) const {
        return row(record, "from_id") == playerId + "\n" && number(record, "type") >= firstType &&
               number(record, "type") <= lastType && beforeToday(record, "content");
    }
    void leave(Type type, const char* flag, const std::string& message) {
        newRecord(call.world, player, "interactions",
                  {{"from_id", id},
                   {"type", std::to_string(type)},
                   {"flag", flag},
                   {"content", secondsOf(call.now)},
                   {"message", message}});
    }

    void acceptRequest() {
        const auto theirs = neighbour.tables["friends"].find(playerId);
        if (theirs == neighbour.tables["friends"].end() || number(theirs->second, "flag") != 1) return;
        // If either side is full, the request keeps its flag 1 and is tried again on a later day.
        if (!beforeToday(theirs->second, "since") || !hasRoom(player) || !hasRoom(neighbour)) return;
        // Both rows must change together. The player's row is the one the caller's loop stands on,
        // so [] adds nothing to the table meanwhile.
        theirs->second["flag"] = player.tables["friends"][id]["flag"] = "2";
        leave(heart, "1", id);
    }

    // Old hearts are erased as they are answered, so none is answered twice. Several from before
    // today bring one back.
    void returnHeart() {
        const auto isHeart = [this](const auto& entry) { return isOld(entry.second, heart, heart); };
        if (std::erase_if(neighbour.tables["interactions"], isHeart) > 0) leave(heart, "1", id);
    }

    // The helps stay, marked as thanked for: the game counts a day's helps by them.
    void returnVisit() {
        bool helped = false;
        for (auto& [uuid, record] : neighbour.tables["interactions"]) {
            // Flag 3 keeps a help from being thanked for again the next day.
            if (!isOld(record, greeting, lastHelp) || record["flag"] == "3") continue;
            record["flag"] = "3";
            helped = true;
        }
        if (!helped) return;
        leave(greeting, "0", id);
        leave(sweeping, "1", "1"); // on the first storey, which is always a shop
        noteVisitor(player, id);
        add(player.figures, Arguments("visitor_count=1&profile_name=1"));
    }
};

} // namespace

int friendsCount(Player& player) {
    const auto isFriend = [](const auto& known) { return number(known.second, "flag") == 2; };
    return int(std::ranges::count_if(player.tables["friends"], isFriend));
}

// Each swap puts the carried name in and takes the old one along: E before A, B, C, D leaves E, A,
// B, C, and D drops out.
void noteVisitor(Player& host, std::string visitor) {
    for (const char* place : visitorPlaces) std::swap(host.figures[place], visitor);
}

void letNeighboursAnswer(Call& call, Player& player) {
    const std::string today = dayOf(call.now);
    // Stores today and compares the day that was there, so a second sign-in on the same day ends
    // here.
    if (std::exchange(player.figures["answered_day"], today) == today) return;
    // Has to come before the loop, where `returnVisit` counts up from it.
    player.figures["visitor_count"] = "0"; // today's
    for (const auto& [id, known] : player.tables["friends"]) {
        Answering answering{call, player, call.player(id)};
        answering.acceptRequest();
        answering.returnHeart();
        answering.returnVisit();
    }
    // The game's own neighbour only returns visits; it takes no request and sends no heart.
    Answering{call, player, call.player(npc)}.returnVisit();
}

} // namespace server
