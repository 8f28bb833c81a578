// Tiles and wallpaper for many cells at once.

#include "server/Rows.h"

namespace server {

namespace {

// Tiles fill this many cells of each column; wallpaper takes one piece for a column, at y = 0.
constexpr int rows = 10;

struct Spot {
    long long x, y;
};

// Looked up with find, because [] would make a storey that was never built.
Record& storeyOf(Call& call) {
    Records& storeys = call.player().tables["floors"];
    const auto found = storeys.find(call.arguments["floor_num"]);
    if (found == storeys.end()) throw Refused{};
    return found->second;
}

// The stage is what ties a piece to its storey. restoreAll takes pieces whose stage is 0 as free
// to lay.
void lay(Call& call, Record& piece, Spot spot) {
    piece["stage"] = call.arguments["floor_num"];
    piece["posx"] = std::to_string(spot.x);
    piece["posy"] = std::to_string(spot.y);
}

// Which part of the request's uuid counts up: its first 15 digits, or the rest.
enum Counting { byTime, byOwner };

// The uuid must have 16 to 30 digits, so that each half has at most 15 and fits a long long. With
// 100000000000000 followed by 42 and an index of 3, byTime gives 100000000000003 and 42, byOwner
// 100000000000000 and 45.
std::string layNew(Call& call, int index, const std::string& tag, Spot spot, Counting counting = byTime) {
    const std::string start = call.arguments["uuid_start"];
    if (start.size() <= 15 || start.size() > 30 || start.find_first_not_of("0123456789") != start.npos)
        throw Refused{};
    const std::string uuid =
        std::to_string(std::stoll(start.substr(0, 15)) + (counting == byTime ? index : 0)) +
        std::to_string(std::stoll(start.substr(15)) + (counting == byOwner ? index : 0));
    if (Record* piece = takeOnce(call.player(), "items", uuid)) {
        (*piece)["tag"] = tag;
        (*piece)["num"] = "2";
        lay(call, *piece, spot);
    }
    // The uuid is returned even if takeOnce gave no record and nothing was laid.
    return uuid;
}

// A line for each open cell, column by column: "0" where the design lies already, else what `cover` says.
std::string coverAll(Call& call, const std::function<std::string(Spot)>& cover) {
    const bool tiles = call.arguments["item_type"] == "7";
    const std::string tag = call.arguments["tag"];
    const long long width = number(storeyOf(call), "expansion");
    // The covered cells are gathered before the first call of `cover`, which may add or move
    // pieces: the table must not change while it is gone through here.
    std::set<std::pair<long long, long long>> covered;
    for (auto& [uuid, piece] : call.player().tables["items"])
        if (number(piece, "stage") == call.arguments.number("floor_num") &&
            (tiles ? piece["tag"].find(tag) != tag.npos : piece["tag"].starts_with(tag)))
            covered.emplace(number(piece, "posx"), number(piece, "posy"));
    std::string answer;
    // A width of 0 opens columns 6 to 11, and each step adds one on either side. With a width of 1
    // there are 8 columns, so 80 lines for tiles and 8 for wallpaper.
    for (long long x = 6 - width; x <= 11 + width; ++x)
        for (long long y = 0; y < (tiles ? rows : 1); ++y)
            answer += (covered.contains({x, y}) ? "0" : cover({x, y})) + "\n";
    return answer;
}

// The counter rises only for cells that get a piece, so the uuids follow each other without gaps.
std::string buyAll(Call& call) {
    int made = 0;
    return coverAll(call, [&](Spot spot) { return layNew(call, made++, call.arguments["tag"], spot); });
}

// Laying a piece gives it the storey's number as its stage, so the next cell finds another one.
// When no free piece of the design is left, the cell's line is "0".
std::string restoreAll(Call& call) {
    return coverAll(call, [&](Spot spot) -> std::string {
        for (auto& [uuid, piece] : call.player().tables["items"])
            if (number(piece, "stage") == 0 && piece["tag"].starts_with(call.arguments["tag"]))
                return lay(call, piece, spot), uuid;
        return "0";
    });
}

// Only the two outermost columns are covered: 2 pieces of wallpaper and 20 tiles. That is all that
// opens if the width rises by one, say from 1 to 2, which adds columns 4 and 13.
std::string expand(Call& call) {
    const long long width = call.arguments.number("expansion");
    storeyOf(call)["expansion"] = std::to_string(width);
    int made = 0;
    for (const long long x : {6 - width, 11 + width})
        layNew(call, made++, "normal_wallpaper_basic002", {x, 0});
    for (const long long x : {6 - width, 11 + width})
        for (int y = 0; y < rows; ++y) layNew(call, made++, "normal_tile_basic007", {x, y});
    return "OK";
}

std::string coverNewStorey(Call& call) {
    // Called only to refuse a storey that doesn't exist, before any of the 66 pieces is made.
    storeyOf(call);
    int made = 0;
    for (int x = 6; x <= 11; ++x) layNew(call, made++, "normal_wallpaper_basic002", {x, 0}, byOwner);
    for (int x = 6; x <= 11; ++x)
        for (int y = 0; y < rows; ++y) layNew(call, made++, "normal_tile_basic007", {x, y}, byOwner);
    return "OK";
}

const Answers answers{Kind::Game,
                      {
                          {"buy_all_floor? user_id floor_num tag item_type uuid_start", buyAll},
                          {"restore_all_floor? user_id floor_num tag item_type", restoreAll},
                          {"expand_floor? user_id floor_num expansion uuid_start", expand},
                          {"create_default_floor? user_id floor_num uuid_start", coverNewStorey},
                      }};

} // namespace

} // namespace server
