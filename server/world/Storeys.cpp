/*
 * Puts up and changes the storeys of a player's building. A storey is a record in "floors", while
 * its walls, tiles and furniture are records in "items" that carry its number as "stage". A Site
 * holds world, player and storey for the steps: found the record, fit it out from the list, then
 * cover it. Workers are cards of the player, tied to the storey by uuid.
 */
#include "server/world/Storeys.h"

#include "server/Lists.h"
#include "server/Rows.h"

namespace server {

namespace {

constexpr int rows = 10;
// Each level of widening adds a column on both sides: level 2 reaches from 4 to 13.
constexpr int firstColumn = 6, lastColumn = 11; // of a storey that was never widened

// One storey of a player, while it is being fitted out.
struct Site {
    World& world;
    Player& player;
    std::string storey;

    // Looked up anew each time, as `found` replaces the content; a storey that is missing comes
    // into being here.
    Record& record() const { return player.tables["floors"][storey]; }

    Record& place(const std::string& tag, long long x, long long y, long long flip = 0) const {
        return newRecord(world, player, "items",
                         {{"tag", tag},
                          {"num", "2"},
                          {"stage", storey},
                          {"posx", std::to_string(x)},
                          {"posy", std::to_string(y)},
                          {"flip", std::to_string(flip)}});
    }

    // One piece of wallpaper and ten tiles, with the tags that the record has now. A later change
    // of tag does not reach pieces already placed.
    void cover(int column) const {
        place(record()["wallpaper_tag"], column, 0);
        for (int row = 0; row < rows; ++row) place(record()["tile_tag"], column, row);
    }

    // Replaces the whole record, with any widening and workers it had. Player number 1001 and
    // storey 2 give the uuid "100102".
    void found(const std::string& kind) const {
        record() = {{"uuid", player.figures["number"] + "0" + storey},
                    {"floor_num", storey},
                    {"vozazi1", kind},
                    {"user_id", player.figures["user_id"]},
                    {"tile_tag", "normal_tile_basic007"},
                    {"wallpaper_tag", "normal_wallpaper_basic002"},
                    {"sign1", ""}};
    }

    // Kind 0 stays bare. Any other gets six columns of eleven pieces, 66 in all.
    void coverAll() const {
        if (record()["vozazi1"] == "0") return;
        for (int column = firstColumn; column <= lastColumn; ++column) cover(column);
    }

    // One line of storeys.txt.
    void fit(const Record& line) const {
        const std::string &what = line.at("what"), &tag = line.at("tag");
        if (what == "card_id1" || what == "card_id2") {
            record()[what] = giveCard(world, player, tag, true)["uuid"];
        } else if (what == "tile_tag" || what == "wallpaper_tag") {
            // Only noted here; the pieces come with `coverAll`, which therefore runs after the
            // fitting.
            record()[what] = tag;
        } else if (Record& piece = place(tag, number(line, "x"), number(line, "y"), number(line, "flip"));
                   what == "counter") {
            // Counter and the piece below name each other's uuid in "max_val". `piece` is still
            // used after this second record is added, so the table must not move its records.
            Record& below = place("normal_floor_underdisplay002", number(line, "x"), number(line, "y"));
            piece["max_val"] = below["uuid"];
            below["max_val"] = piece["uuid"];
            record()["money"] = "1"; // so the game puts up no cashier of its own
        }
    }
};

} // namespace

bool isFloorKind(const std::string& kind) { return isAmong(kind, "0 1 2 3 4 101 102 104 106"); }

void addStorey(World& world, Player& player, const std::string& storey, const std::string& kind) {
    const Site site{world, player, storey};
    site.found(kind);
    site.coverAll();
}

void rebuild(World& world, Player& player, const std::vector<std::string>& kinds) {
    // Takes the old storeys out at once and then removes their workers' cards, which would
    // otherwise stay behind without a place.
    for (auto& [storey, record] : std::exchange(player.tables["floors"], {}))
        for (const char* slot : {"card_id1", "card_id2"}) player.tables["cards"].erase(record[slot]);
    // Items with stage 0 stand nowhere and stay with the player.
    std::erase_if(player.tables["items"], [](const auto& item) { return number(item.second, "stage") != 0; });

    const bool decorates = number(player.figures, "decorates") != 0;
    for (size_t i = 0; i < kinds.size(); ++i) {
        const Site site{world, player, std::to_string(i + 1)};
        site.found(kinds[i]);
        // A player who does not decorate gets only the lines meant for "all".
        for (const Record& line : records("server/storeys.txt"))
            if (isAmong(kinds[i], line.at("kinds")) && (decorates || line.at("for") == "all")) site.fit(line);
        site.coverAll();
    }
}

// Works in both directions. From 0 to 2 it covers columns 5 and 12, then 4 and 13; for a lower
// level the loop does nothing.
void widen(World& world, Player& player, const std::string& storey, int level) {
    const Site site{world, player, storey};
    for (int step = int(number(site.record(), "expansion")) + 1; step <= level; ++step) {
        site.cover(firstColumn - step);
        site.cover(lastColumn + step);
    }
    // From level 2 back to 1 this takes away everything in columns 4 and 13 of this storey,
    // furniture included.
    std::erase_if(player.tables["items"], [&](const auto& item) {
        const auto column = number(item.second, "posx");
        return number(item.second, "stage") == std::stoi(storey) &&
               (column < firstColumn - level || column > lastColumn + level);
    });
    site.record()["expansion"] = std::to_string(level);
}

// Null if the storey has no stand; with several, the first in the table's order counts.
Record* standOn(Player& player, const std::string& storey) {
    for (auto& [uuid, item] : player.tables["items"])
        for (const char* shop : {"doughnut", "kimbob", "sushi", "toast"})
            if (item["tag"].starts_with(std::string("normal_floor_") + shop + "_") &&
                number(item, "stage") == std::stoi(storey))
                return &item;
    return nullptr;
}

void sellOut(World& world, Player& player) {
    // By the kind of shop: ten minutes of twenty servings of its first food.
    static const Record codes{{"1", "12010020"}, {"2", "22070020"}, {"3", "32100020"}, {"4", "42140020"}};
    for (auto& [storey, floor] : player.tables["floors"]) {
        Record* stand = standOn(player, storey);
        if (!stand) continue;
        (*stand)["cur_val"] = "20";
        (*stand)["comp_time"] = "4";
        // The message joins the stand's uuid and the code with an underscore.
        newRecord(world, player, "interactions",
                  {{"from_id", player.figures["user_id"]},
                   {"type", "2"},
                   {"flag", "2"},
                   {"content", "0"},
                   {"message", stand->at("uuid") + "_" + codes.at(floor["vozazi1"])}});
    }
}

// Each call makes a new record, even for a card the player already has. Callers use the reference
// for its uuid or to add fields.
Record& giveCard(World& world, Player& player, const std::string& card, bool used) {
    return newRecord(world, player, "cards", {{"card_id", card}, {"used", used ? "1" : "0"}});
}

} // namespace server
