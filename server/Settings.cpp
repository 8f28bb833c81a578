/*
 * Carries out what a script sets by name, and reads figures back. applySetting splits the value
 * into words and tries the name in a fixed order: players made in advance, figures of the world,
 * then the table of settings and the plain figures of the signed-in player. The table's settings
 * check their words before they are applied. While nobody is signed in, such values wait in the
 * world, and applyWaitingSettings later sends them the same way again.
 */
#include "server/Settings.h"

#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Fields.h"
#include "server/operations/Rooms.h"
#include "server/world/Calendar.h"
#include "server/world/Neighbours.h"
#include "server/world/Players.h"
#include "server/world/Storeys.h"

#include <algorithm>

namespace server {

namespace {

using Words = std::vector<std::string>;

// The length is checked first: nine digits fit an int, while stoi would throw for a number such as
// 9999999999.
bool isUpTo(const std::string& word, int most) {
    return word.size() < 10 && isAmong(word, "#") && std::stoi(word) <= most;
}

void mail(Call& call, Player& player, const Words& given) {
    const std::string& from = records("server/neighbours.txt").front().at("user_id");
    newRecord(call.world, player, "interactions",
              {{"from_id", from},
               {"type", given[0]},
               {"flag", given[1]},
               {"content", given.size() > 2 ? given[2] : secondsOf(call.now)},
               {"message", from}});
}

void item(Call& call, Player& player, const Words& given) {
    const Record piece{
        {"tag", given[0]}, {"num", "2"}, {"stage", given[1]}, {"posx", given[2]}, {"posy", given[3]}};
    // Runs before the new piece is added, which would otherwise match itself. A tile drives out a
    // tile in the same place but no wallpaper there, and storey 0 keeps duplicates.
    std::erase_if(player.tables["items"], [&](const auto& entry) {
        const Record& other = entry.second;
        const auto bothAre = [&](const char* word) {
            return given[0].find(word) != std::string::npos &&
                   other.at("tag").find(word) != std::string::npos;
        };
        return given[1] != "0" && (bothAre("_tile_") || bothAre("_wallpaper_")) &&
               row(other, "stage posx posy") == row(piece, "stage posx posy");
    });
    newRecord(call.world, player, "items", piece);
}

// The list must have a row, as front() of an empty one is undefined.
const std::string& firstNeighbour() { return records("server/neighbours.txt").front().at("user_id"); }

void helped(Call& call, Player& player, const std::string& type, const std::string& subject) {
    newRecord(call.world, player, "interactions",
              {{"from_id", firstNeighbour()},
               {"type", type},
               {"flag", "0"},
               {"content", secondsOf(call.now)},
               {"message", subject}});
}

// The message is the stand's uuid, where trash_help and sport_help pass the storey as given.
// Without a stand, Refused makes applySetting return false.
void helpedAtStand(Call& call, Player& player, const Words& given) {
    const Record* stand = standOn(player, given[0]);
    if (!stand) throw Refused{};
    helped(call, player, "6", stand->at("uuid"));
}

// The figure gets the uuid of the record that giveCard returns, not the card's id from the script.
void regular(Call& call, Player& player, const Words& given) {
    player.figures["s1_card_id"] = giveCard(call.world, player, given[0], true)["uuid"];
}

// The cooking game of a kind of shop has just begun to play by itself, for this pay.
void automaticPlay(Call& call, Player& player, const Words& given) {
    newRecord(call.world, player, "interactions",
              {{"from_id", player.figures["user_id"]},
               {"type", "4"},
               {"flag", "1"},
               {"content", secondsOf(call.now)},
               {"message", given[0] + "_" + given[1]}});
}

// A storey's widening from this width is over, and waits for its tap.
void finishedWidening(Call& call, Player& player, const Words& given) {
    // Storey and level are joined without a mark: "12 3" becomes "123", where the last digit is
    // the level.
    newRecord(call.world, player, "interactions",
              {{"from_id", player.figures["user_id"]},
               {"type", "13"},
               {"flag", "1"},
               {"content", "0"},
               {"message", given[0] + given[1]}});
}

// Spare cards, one guest after the other, until the player has so many.
void fillCards(Call& call, Player& player, const Words& given) {
    const auto& guests = records("server/cards.txt");
    // Starts at the present count, so cards are only added. The guests come round again: with 5
    // guests and 3 cards, a wish for 7 takes rows 3, 4, 0 and 1.
    for (size_t count = player.tables["cards"].size(); count < std::stoul(given[0]); ++count)
        giveCard(call.world, player, guests[count % guests.size()].at("card_id"), false);
}

// Copies of the first neighbour, without a building, until the player has so many friends.
void fillFriends(Call& call, Player& player, const Words& given) {
    for (int count = friendsCount(player); count < std::stoi(given[0]);) {
        // The count rises before it names a friend: 6 friends and a wish for 8 give "friend7" and
        // "friend8".
        const std::string id = "friend" + std::to_string(++count);
        // Insertions leave references into a map valid, so player can still be used. The copied
        // figures still hold the neighbour's id and name, which the next line must replace.
        Player& other = call.world.players[id] = {call.player(firstNeighbour()).figures};
        other.figures["user_id"] = other.figures["nickname"] = id;
        acquaint(call.world, player, id, "2");
        acquaint(call.world, other, player.figures["user_id"], "2");
    }
}

// fits must hold before apply runs, since apply uses indexes and stoi without checking again.
struct Setting {
    std::string_view name;
    bool (*fits)(const Words&);
    void (*apply)(Call&, Player&, const Words&);
};

// clang-format off
constexpr Setting settings[] = {
    {"floors",
     [](const Words& given) { return !given.empty() && std::ranges::all_of(given, isFloorKind); },
     [](Call& call, Player& player, const Words& given) { rebuild(call.world, player, given); }},
    {"width",
     [](const Words& given) { return given.size() == 2 && isUpTo(given[1], 6); },
     [](Call& call, Player& player, const Words& given) {
         // This depends on the player, whom fits doesn't see.
         if (!player.tables["floors"].contains(given[0])) throw Refused{};
         widen(call.world, player, given[0], std::stoi(given[1]));
     }},
    {"widening",
     [](const Words& given) { return given.size() == 2 && isUpTo(given[0], 99) && isUpTo(given[1], 5); },
     finishedWidening},
    {"item",
     [](const Words& given) { return given.size() == 4 && isUpTo(given[1], 99) && isUpTo(given[2], 17) && isUpTo(given[3], 9); },
     item},
    {"cards",
     [](const Words& given) { return given.size() == 1 && isUpTo(given[0], 999); },
     fillCards},
    {"mail",
     [](const Words& given) { return (given.size() == 2 || given.size() == 3) && isUpTo(given[0], 99); },
     mail},
    {"stand_help", [](const Words& given) { return given.size() == 1 && isUpTo(given[0], 99); }, helpedAtStand},
    {"trash_help",
     [](const Words& given) { return given.size() == 1 && isUpTo(given[0], 99); },
     [](Call& call, Player& player, const Words& given) { helped(call, player, "7", given[0]); }},
    {"sport_help",
     [](const Words& given) { return given.size() == 1 && isUpTo(given[0], 99); },
     [](Call& call, Player& player, const Words& given) { helped(call, player, "8", given[0]); }},
    {"greeting",
     [](const Words& given) { return given.size() == 1; },
     [](Call& call, Player& player, const Words&) { helped(call, player, "5", firstNeighbour()); }},
    {"friends", [](const Words& given) { return given.size() == 1 && isUpTo(given[0], 50); }, fillFriends},
    {"visitor",
     [](const Words& given) { return given.size() == 1; },
     [](Call&, Player& player, const Words& given) { noteVisitor(player, given[0]); }},
    {"regular", [](const Words& given) { return given.size() == 1 && isUpTo(given[0], 9999999); }, regular},
    {"automatic_play", [](const Words& given) { return given.size() == 2; }, automaticPlay},
    {"quest",
     [](const Words& given) {
         return given.size() > 1 && isUpTo(given.back(), 10) &&
                std::ranges::all_of(given, [](const std::string& id) { return isUpTo(id, 2999); });
     },
     [](Call&, Player& player, const Words& given) {
         // Stops before the last word, which is the state: "1651 1653 3" sets two quests to 3.
         for (size_t i = 0; i + 1 < given.size(); ++i) setQuest(player, std::stoi(given[i]), given.back());
     }},
};
// clang-format on

bool isFigure(const std::string& name) {
    // The texts are joined into one list, so the blank before the closing quote keeps the last
    // name apart from the first of userFields.
    return isAmong(
        name,
        "gold diamonds hearts nickname session chat_icon chat_icon_date chat_icon_days "
        "first_login startup_package monthly_type monthly_days ad_regentime last_money A# item_# card_# " +
            userFields + stockFields + badgeFields + ticketFields + scoreFields + dailyFields + eventFields);
}

std::string kindsOf(const Player& player) {
    const Records& storeys = player.tables.at("floors");
    std::string kinds;
    // Counts up because the keys are texts, where "10" sorts before "2". It ends at the first
    // missing storey.
    for (int storey = 1; storeys.contains(std::to_string(storey)); ++storey)
        kinds += (storey > 1 ? " " : "") + storeys.at(std::to_string(storey)).at("vozazi1");
    return kinds;
}

// The id is the last word in each form. These names work with nobody signed in, as they bring
// their own player.
bool makeEarlier(Call& call, const std::string& name, const Words& given) {
    if (given.size() != (name == "account" ? 1 : 2)) return false;
    Player& player = readyMade(call, given.back());
    if (name == "device_code") player.figures["user_code"] = given[0];
    if (name == "google_link") linkTo(call.world, player, given[0]);
    return true;
}

} // namespace

bool applySetting(Call& call, const std::string& name, const std::string& value) {
    World& world = call.world;
    const Words given = words(value);
    if (isAmong(name, "account google_link device_code")) return makeEarlier(call, name, given);
    // A figure of the world takes the value whole and wins over a player's of the same name. Only
    // a name already there counts, so a mistyped one adds nothing.
    if (world.figures.contains(name)) return world.figures[name] = value, true;

    const auto setting = std::ranges::find(settings, name, &Setting::name);
    const bool isPlain = setting == std::end(settings);
    // Checked even while nobody is signed in, so a value that doesn't fit is told at once.
    if (isPlain ? !isFigure(name) : !setting->fits(given)) return false;
    Player* player = signedIn(world);
    // Waiting keys such as "1000 gold" and "1001 floors" keep the order of setting, because the
    // map sorts them as text and numbers of four digits sort alike either way.
    try {
        if (!player)
            world.waiting[std::to_string(1000 + world.waiting.size()) + " " + name] = value;
        else if (isPlain)
            player->figures[name] = value;
        else
            setting->apply(call, *player, given);
        return true;
    } catch (const Refused&) {
        // The words fit, but not this player, as with a width for a storey that he doesn't have.
        return false;
    }
}

std::optional<std::string> readSetting(World& world, const std::string& name) {
    if (world.figures.contains(name)) return world.figures[name];
    const Player* player = signedIn(world);
    if (!player) return {};
    if (const auto known = player->figures.find(name); known != player->figures.end()) return known->second;
    if (name == "floors") return kindsOf(*player);
    // A known figure that was never set reads as "0".
    return isFigure(name) ? std::optional("0") : std::nullopt;
}

void applyWaitingSettings(Call& call) {
    // exchange empties the list before the first setting is applied, so one that must wait again
    // goes into the new list and not into the one being walked.
    for (const auto& [key, value] : std::exchange(call.world.waiting, {}))
        applySetting(call, key.substr(key.find(' ') + 1), value);
}

} // namespace server
