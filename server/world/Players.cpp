/*
 * Makes the players: residents from the lists, ready-made players, and those who sign up. All pass
 * through `openAccount`, which sets the number and the first figures; then come clothes, building,
 * cards and acquaintances, as far as each kind of player has them. Neighbours must exist before
 * anybody meets them, which is why `populate` makes them first. A resident's building waits in the
 * figure "unfurnished" until `furnish` puts it up.
 */
#include "server/world/Players.h"

#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Fields.h"
#include "server/operations/Rooms.h"
#include "server/world/Calendar.h"
#include "server/world/Storeys.h"
#include "server/world/Weeks.h"

namespace server {

namespace {

// Until the player has chosen otherwise.
const Record firstFigures = {{"gold", "3000"},
                             {"diamonds", "10"},
                             {"hearts", "3"},
                             {"level", "1"},
                             {"gender", "1"},
                             {"hair", "hair_001"},
                             {"face", "face_001"},
                             {"top_wear", "top_001"},
                             {"bottom_wear", "bottoms_001"},
                             {"shoes", "shoes_001"},
                             {"skin", "1"},
                             {"hair_color", "1"},
                             {"profile_info", ""},
                             {"startup_package", "00"},
                             // Last week had nothing for who wasn't there.
                             {"previous_rank_reward", "1"},
                             // The couriers' grades and how often each still delivers.
                             {"anna_grade", "1"},
                             {"anna_time", "5"},
                             {"ethan_grade", "1"},
                             {"ethan_time", "5"}};

Player& openAccount(Call& call, const std::string& id, Record figures) {
    // It ends the uuids of all records that the player's game will make. Behind the residents comes 1001.
    const size_t residents = records("server/neighbours.txt").size() + records("server/rivals.txt").size();
    // The new player is not yet counted in the size. With 30 residents, all moved in, the next
    // number is 1001 + 30 - 30 = 1001, while the first resident gets 971.
    figures["number"] = std::to_string(1001 + call.world.players.size() - residents);
    figures["user_id"] = figures["nickname"] = id;
    figures["first_login"] = dateOf(call.now - double(number(figures, "days") * day), "%Y-%m-%d %H:%M:%S");
    // merge adds only what is missing, so figures passed in win over the first ones. It takes
    // entries out of its source, so it gets a copy of the constant.
    figures.merge(Record(firstFigures));
    return call.world.players[id] = {std::move(figures)};
}

// Every neighbour of the list must be among the players already, or at() throws.
void meetNeighbours(World& world, Player& player) {
    for (const Record& one : records("server/neighbours.txt")) {
        const std::string &id = one.at("user_id"), &flag = one.at("flag");
        if (flag == "0") continue;
        acquaint(world, player, id, flag);
        // The same acquaintance from the other side: 1 in the player's row means the neighbour has
        // asked, which in the neighbour's own row is 0. A 2 is the same for both.
        acquaint(world, world.players.at(id), player.figures["user_id"], flag == "1" ? "0" : flag);
    }
}

// Reads the figures, so these have to be complete before.
void dress(World& world, Player& player) {
    for (const char* part : {"hair", "face", "top_wear", "bottom_wear", "shoes"})
        newRecord(world, player, "items",
                  {{"tag", player.figures[part]}, {"num", "1"}, {"cur_val", "100"}, {"max_val", "100"}});
}

// Of the building there are only the storeys' kinds yet: see `furnish`.
Player& moveIn(Call& call, Record resident) {
    // The flag is about the neighbour and the player, and `meetNeighbours` reads it from the list;
    // it is no figure of the resident.
    resident.erase("flag");
    resident["days"] = std::to_string(3 * number(resident, "level"));
    resident["last_login_time"] = secondsOf(call.now - 3600);
    resident["decorates"] = "1";
    // The line must have "floors", as an empty node has nothing mapped. The new figure is also
    // what tells `furnish` that there is still a building to put up.
    resident["unfurnished"] = resident.extract("floors").mapped();

    Player& player = openAccount(call, resident["user_id"], resident);
    // `openAccount` got a copy, so the kinds are still here. Storeys count from 1.
    for (int storey = 0; const std::string& kind : words(resident["unfurnished"]))
        player.tables["floors"][std::to_string(++storey)]["vozazi1"] = kind;
    playFor(player, call.now);
    return player;
}

// One line of players.txt.
void grant(Call& call, Player& player, const std::string& what, const std::string& value) {
    World& world = call.world;
    if (what == "floors") {
        rebuild(world, player, words(value));
    } else if (what == "stock") {
        for (const std::string& ingredient : words(stockFields)) player.figures[ingredient] = value;
    } else if (what == "cards") {
        for (const std::string& card : words(value)) giveCard(world, player, card, false);
    } else if (what == "top_cards") {
        // insert adds only fields that the new card does not have yet.
        for (const std::string& card : words(value))
            giveCard(world, player, card, false)
                .insert({{"strengthen_num", "5"}, {"pulling", "10"}, {"spending", "10"}});
    } else if (what == "furniture" || what == "clothes") {
        for (const std::string& tag : words(value))
            newRecord(world, player, "items", {{"tag", tag}, {"num", what == "clothes" ? "1" : "2"}});
    } else if (what.starts_with("quests_")) {
        // The state is what follows the first underscore: "quests_done" sets each listed quest to
        // "done". An id that is no number makes stoi throw.
        for (const std::string& id : words(value))
            setQuest(player, std::stoi(id), what.substr(what.find('_') + 1));
    }
}

} // namespace

// May be called again and again: the first call takes "unfurnished" out of the figures, and later
// ones return at once.
void furnish(const Call& call, Player& player) {
    if (!player.figures.contains("unfurnished")) return;
    const auto take = [&](const char* name) {
        const auto figure = player.figures.extract(name);
        return words(figure ? figure.mapped() : "");
    };
    const auto storeys = take("unfurnished"), widths = take("widths"), guests = take("guests"),
               cards = take("cards");
    dress(call.world, player);
    // The storeys have to stand before they can be widened, and their stands before `sellOut` can
    // find them.
    rebuild(call.world, player, storeys);
    for (size_t i = 0; i < widths.size(); ++i)
        widen(call.world, player, std::to_string(i + 1), std::stoi(widths[i]));
    sellOut(call.world, player);
    // The first guest goes into "s1_card_id", which holds the uuid of the new card and not its
    // card id.
    for (size_t i = 0; i < guests.size(); ++i)
        player.figures["s" + std::to_string(i + 1) + "_card_id"] =
            giveCard(call.world, player, guests[i], true)["uuid"];
    // The strangers of the ranking all know the same people.
    for (const std::string& card : cards.empty() ? words("1000005 1000011 2000107") : cards)
        giveCard(call.world, player, card, false);
    playUntil(player, call.now);
}

// Adds only who is missing, so a world that already has its people keeps them. If the id is empty
// or known, "signed_in" stays as it is.
void populate(Call& call, const std::string& player) {
    keepCalendar(call);
    for (const Record& one : records("server/neighbours.txt"))
        if (!call.world.find(one.at("user_id"))) furnish(call, moveIn(call, one));
    // Unlike the neighbours, these are left unfurnished here.
    for (const Record& one : records("server/rivals.txt"))
        if (!call.world.find(one.at("user_id"))) moveIn(call, one);
    if (player.empty() || call.world.find(player)) return;
    readyMade(call, player);
    call.world.figures["signed_in"] = player;
}

// The id must be free; `openAccount` would replace an existing player.
Player& newcomer(Call& call, const std::string& id) {
    Player& player = openAccount(call, id, {});
    // At once, so that a sign-up that breaks off leaves a building to come to.
    addStorey(call.world, player, "1", "1");
    meetNeighbours(call.world, player);
    return player;
}

Player& readyMade(Call& call, const std::string& id) {
    if (Player* known = call.world.find(id)) return *known;
    const auto& lines = records("server/players.txt");
    // A player with lines of their own gets only those; the lines under "*" are for ids that have
    // none.
    const bool listed = std::ranges::any_of(lines, [&](const Record& line) { return line.at("who") == id; });
    std::vector<Record> own;
    std::ranges::copy_if(lines, back_inserter(own),
                         [&](const Record& line) { return line.at("who") == (listed ? id : "*"); });

    Record figures{{"last_login_time", secondsOf(call.now)}, {"quest_day", dayOf(call.now)}, {"os", "1"}};
    // Gathered before the account is opened, because there "days" decides the first login and
    // these figures take precedence over the first ones.
    for (const Record& line : own)
        if (line.at("what") == "figures") put(figures, Arguments(line.at("value")));
    Player& player = openAccount(call, id, std::move(figures));
    // On the 7th this sets "A7" to 3, so today counts as attended with nothing left to collect.
    if (listed) attendance(player, call.now)["A" + std::to_string(calendarOf(call.now).tm_mday)] = "3";
    dress(call.world, player);
    meetNeighbours(call.world, player);
    // Lines of "figures" match no branch of `grant` and pass without effect.
    for (const Record& line : own) grant(call, player, line.at("what"), line.at("value"));
    return player;
}

Player* signedIn(World& world) { return world.find(world.figures["signed_in"]); }

Record& acquaint(World& world, Player& player, const std::string& other, const std::string& flag) {
    const auto [row, isNew] = player.tables["friends"].try_emplace(other);
    // A row that is there keeps its flag and number. The world's counter goes up first, so each
    // new row gets a number of its own, also the two rows of one pair.
    if (isNew) {
        add(world.figures, Arguments("friendships=1"));
        row->second = {{"friendship", world.figures["friendships"]}, {"flag", flag}};
    }
    return row->second;
}

} // namespace server
