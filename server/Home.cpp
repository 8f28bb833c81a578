/*
 * Gives players their figures, building and belongings when they are first needed. resident fills
 * in the figures that are missing, once for each player; home calls it and then puts up the
 * storeys if there are none. Storeys, furniture, clothes and cards are records in the player's
 * tables, and their uuids come from one counter in the world's figures. Wherever defaults are
 * merged, a value that is already there wins, so the order of the merges decides.
 */
#include "server/Home.h"

#include "server/Lists.h"
#include "server/Rows.h"

#include <algorithm>
#include <array>
#include <ctime>
#include <sstream>

namespace server {

namespace {

// Merged last and for everybody, so it only fills what is still open: a settled player keeps his
// 20000 gold but gets his 3 hearts from here.
const Record newcomer = {{"gold", "3000"},
                         {"diamonds", "10"},
                         {"hearts", "3"},
                         {"level", "1"},
                         {"profile_info", ""},
                         {"startup_package", "00"},
                         // The couriers' grades and how often each still delivers.
                         {"anna_grade", "1"},
                         {"anna_time", "5"},
                         {"ethan_grade", "1"},
                         {"ethan_time", "5"}};

// For players without a hair figure. The floors figure makes home furnish a shop for them instead
// of adding a bare storey.
const Record settled = {
    {"gold", "20000"},      {"diamonds", "30"},   {"level", "5"},       {"floors", "1"},
    {"gender", "1"},        {"hair", "hair_001"}, {"face", "face_001"}, {"top_wear", "top_001"},
    {"shoes", "shoes_001"}, {"skin", "1"},        {"hair_color", "1"},  {"bottom_wear", "bottoms_001"},
    {"bread", "100"},       {"coffee", "100"},    {"fruit", "100"},     {"rice", "50"}};

// Only borrows its texts; place copies them into the record, so they need to live no longer than
// that call.
struct Piece {
    const char *tag, *x, *y;
};
constexpr Piece shopPieces[] = {{"normal_floor_table001", "8", "5"},
                                {"normal_floor_chair008", "7", "5"},
                                {"normal_floor_chair008", "9", "5"},
                                {"normal_floor_flower002", "6", "9"},
                                {"normal_wall_clock001", "8", "0"}};
// Each on a display of its own.
constexpr Piece shopStands[] = {{"normal_floor_doughnut_1_sugardoughnut", "10", "9"}, {"Casher", "11", "9"}};

// In UTC, with fractions of a second dropped: 0 gives "1970-01-01 00:00:00".
std::string date(double time) {
    const auto seconds = std::time_t(time);
    std::array<char, 32> text;
    return {text.data(), std::strftime(text.data(), text.size(), "%Y-%m-%d %H:%M:%S", std::gmtime(&seconds))};
}

// Returns the stored record itself, so that the caller can add to it.
Record& place(Call& call, Player& player, const std::string& storey, const Piece& piece) {
    const std::string uuid = newUuid(call.world);
    return player.tables["items"][uuid] = {{"uuid", uuid},    {"tag", piece.tag}, {"num", "2"},
                                           {"stage", storey}, {"posx", piece.x},  {"posy", piece.y}};
}

void furnishShop(Call& call, Player& player, const std::string& storey) {
    for (const Piece& piece : shopPieces) place(call, player, storey, piece);
    for (const Piece& stand : shopStands) {
        // above is used again after the next place has inserted another item, so the table must
        // keep references valid across insertions.
        Record& above = place(call, player, storey, stand);
        Record& below = place(call, player, storey, {"normal_floor_underdisplay002", stand.x, stand.y});
        // Stand and display each hold the other's uuid, which ties the two together.
        above["max_val"] = below["uuid"];
        below["max_val"] = above["uuid"];
    }
    player.tables["floors"][storey]["money"] = "1"; // so the game puts up no counter
}

// Returns the uuid, by which a storey can refer to the card.
std::string give(Call& call, Player& player, const char* card, const char* used) {
    const std::string uuid = newUuid(call.world);
    player.tables["cards"][uuid] = {{"uuid", uuid}, {"card_id", card}, {"used", used}};
    return uuid;
}

// Makes an item of each thing that the figures say he wears, so the figures must be filled in
// first.
void giveClothes(Call& call, Player& player) {
    for (const char* part : {"hair", "face", "top_wear", "bottom_wear", "shoes"}) {
        const std::string uuid = newUuid(call.world);
        player.tables["items"][uuid] = {{"uuid", uuid},
                                        {"tag", player.figures[part]},
                                        {"num", "1"},
                                        {"cur_val", "100"},
                                        {"max_val", "100"}};
    }
}

void build(Call& call, Player& player) {
    std::istringstream kinds(player.figures["floors"]);
    int number = 0;
    // "1 102 0" gives storey 1 of kind 1, which is furnished, then storey 2 of kind 102 and storey
    // 3 of kind 0.
    for (std::string kind; kinds >> kind;) {
        const std::string storey = std::to_string(++number);
        addStorey(call, player, storey, kind);
        if (kind == "1") furnishShop(call, player, storey);
    }
    Record& first = player.tables["floors"]["1"];
    // These two cards are marked as used because the first storey holds them; the four below are
    // still free.
    first["card_id1"] = give(call, player, "1000008", "1");
    first["card_id2"] = give(call, player, "1000010", "1");
    for (const char* card : {"1000001", "1000003", "1000006", "2000102"}) give(call, player, card, "0");
    giveClothes(call, player);
}

// The result points into the list that records keeps, so it stays valid. Null when the id is no
// neighbour's.
const Record* neighbour(const std::string& id) {
    const auto& all = records("server/neighbours.txt");
    const auto found =
        std::find_if(all.begin(), all.end(), [&](const Record& one) { return one.at("user_id") == id; });
    return found == all.end() ? nullptr : &*found;
}

} // namespace

Player& resident(Call& call, const std::string& id) {
    Player& player = id.empty() ? call.player : call.world.player(id);
    Record& figures = player.figures;
    // first_login is set by the last merge below, so its presence means that the figures are
    // complete.
    if (figures.contains("first_login")) return player;

    // Must be asked before the merges, as these may bring a hair figure themselves.
    const bool signedUp = figures.contains("hair");
    // What is already set comes first, then the neighbour's line, then settled, then newcomer. A
    // gold of 500 set beforehand stays 500; without it, a player who is no neighbour gets 20000,
    // or 3000 if he has signed up.
    if (const Record* known = neighbour(id)) figures.merge(Record(*known));
    if (!signedUp) figures.merge(Record(settled));
    figures.merge(Record(newcomer));
    figures.merge(Record{{"user_id", id}, {"nickname", id}, {"first_login", date(call.now)}});
    return player;
}

Player& home(Call& call) {
    Player& player = resident(call, call.arguments["user_id"]);
    // Storeys that are there are never built again, so calling this for each request is cheap and
    // changes nothing.
    if (!player.tables["floors"].empty()) return player;
    // The figure may come from a script, a neighbour's line or settled. Who has signed up without
    // it gets one bare storey, with no furniture, cards or clothes.
    if (player.figures.contains("floors"))
        build(call, player);
    else
        addStorey(call, player, "1", "1");
    return player;
}

void addStorey(Call& call, Player& player, const std::string& number, const std::string& kind) {
    const std::string uuid = newUuid(call.world);
    // Kept under its number, not its uuid, so that other code can reach a storey by its place in
    // the building.
    player.tables["floors"][number] = {{"uuid", uuid},
                                       {"user_id", player.figures["user_id"]},
                                       {"floor_num", number},
                                       {"vozazi1", kind},
                                       {"tile_tag", "normal_tile_basic007"},
                                       {"wallpaper_tag", "normal_wallpaper_basic002"},
                                       {"sign1", ""}};
    // Six columns, each with one piece of wallpaper and ten tiles, make 66 items; with the storey
    // itself that takes 67 uuids.
    for (int x = 6; x <= 11; ++x) {
        const std::string column = std::to_string(x);
        place(call, player, number, {"normal_wallpaper_basic002", column.c_str(), "0"});
        for (int y = 0; y < 10; ++y)
            place(call, player, number, {"normal_tile_basic007", column.c_str(), std::to_string(y).c_str()});
    }
}

// Counts in the world's figures, so the numbers go on where they were after the world is loaded
// again. The first uuid is 1000000000000010: 100000000000001 with a 0 behind it.
std::string newUuid(World& world) {
    // As long as those of the game, and older than all of them.
    const long long next = std::max(number(world.figures, "last_uuid"), 100000000000000LL) + 1;
    world.figures["last_uuid"] = std::to_string(next);
    return world.figures["last_uuid"] + "0";
}

} // namespace server
