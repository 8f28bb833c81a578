/*
 * Serves the storeys of a player's building, with their earnings, and the customers, which are
 * plain figures of the player. The table "floors" has the storeys by their number, and each record
 * repeats that number as "floor_num". Whatever moves or adds a storey has to keep the two equal,
 * since requests find a storey by the key but the list is sorted by the figure.
 */
#include "server/Rows.h"
#include "server/operations/Rooms.h"

namespace server {

std::string floors(Call& call) {
    // Pointers are sorted instead of copies, and by number, because as texts "10" would come
    // before "2".
    std::vector<const Record*> storeys;
    for (const auto& [storey, record] : call.player().tables["floors"]) storeys.push_back(&record);
    // The game builds them one upon the other.
    std::ranges::sort(storeys, {}, [](const Record* storey) { return number(*storey, "floor_num"); });
    std::string answer = std::to_string(storeys.size()) + "\n";
    for (const Record* storey : storeys)
        answer += row(*storey,
                      "- uuid user_id floor_num money tile_tag wallpaper_tag expansion vozazi1 sign1 "
                      "week_money high_money card_id1 card_id2 orders total_money - - - - - - - - - - - - -");
    return answer;
}

std::string customers(Call& call) {
    std::string columns = "- - -";
    for (int slot = 1; slot <= 12; ++slot) columns += " s" + std::to_string(slot) + "_card_id";
    return row(call.player().figures, columns);
}

static Record& storey(Call& call) {
    Records& storeys = call.player().tables["floors"];
    const auto found = storeys.find(call.arguments["floor_num"]);
    if (found == storeys.end()) throw Refused{};
    return found->second;
}

static std::string update(Call& call) {
    put(storey(call), call.arguments);
    return "OK";
}

// The request's week_money counts twice: add() puts it on the week's sum, and the lines after it
// on the total, which the request doesn't name.
static std::string earn(Call& call) {
    Record& record = storey(call);
    add(record, call.arguments);
    record["total_money"] =
        std::to_string(number(record, "total_money") + call.arguments.number("week_money"));
    return "OK";
}

static std::string insert(Call& call) {
    Records& storeys = call.player().tables["floors"];
    // Only the next number is taken: with 3 storeys that is 4. A repeated request is refused, as 4
    // is then no longer next.
    if (call.arguments.number("floor_num") != std::ssize(storeys) + 1) throw Refused{};
    Record& record = storeys[call.arguments["floor_num"]];
    put(record, call.arguments);
    // Set directly, so that the record has them whatever put() takes over.
    for (const char* name : {"uuid", "user_id", "floor_num"}) record[name] = call.arguments[name];
    return "OK";
}

// It changes places with the storey that has that number.
static std::string renumber(Call& call) {
    // The request names a storey by its uuid but no player, so all buildings are searched. Both
    // storeys have to be in the same one.
    for (auto& [id, player] : call.world.players) {
        Records& storeys = player.tables["floors"];
        const auto other = storeys.find(call.arguments["floor_num"]);
        for (auto& [place, record] : storeys) {
            if (record["uuid"] != call.arguments["uid"] || other == storeys.end()) continue;
            std::swap(record, other->second);
            // The first swap moved the numbers along with the records; this one brings them back.
            // When 2 and 3 change places, the record that is now under key 2 still says 3 until
            // here.
            std::swap(record["floor_num"], other->second["floor_num"]);
            return "OK";
        }
    }
    throw Refused{};
}

static const std::string floorFields =
    "user_id floor_num money expansion vozazi1 week_money high_money card_id1 card_id2 orders";

static const Answers answers{Kind::Game,
                             {
                                 {"floor? user_id lotype", floors},
                                 {"update_floor? " + floorFields, update},
                                 {"insert_floor? uuid tile_tag wallpaper_tag sign1 " + floorFields, insert},
                                 {"unique_update_floor? uid floor_num", renumber},
                                 {"update_plus_floor? user_id floor_num week_money orders", earn},
                                 {"get_customer? user_id lotype", customers},
                                 {"update_customer? user_id s#_card_id", putFigures},
                             }};

} // namespace server
