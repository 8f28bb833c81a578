/*
 * Writes records as lines of text and changes them as a request asks. put and add do the changing,
 * with the game's names turned into the scripts' by ourWord. insertInto, updateIn and deleteFrom
 * each return an operation that remembers its table: the first gets its record from takeOnce, the
 * others look for the owner with holder.
 */
#include "server/Rows.h"

#include "server/world/Players.h"

#include <algorithm>
#include <cstdio>
#include <sstream>

namespace server {

std::string row(const Record& record, std::string_view columns) {
    std::string text;
    for (size_t from = 0; from < columns.size();) {
        const auto column = columns.substr(from, columns.find(' ', from) - from);
        from += column.size() + 1;
        const auto value = record.find(column);
        // Only a missing value becomes 0; an empty one stays an empty line, so the lines after it
        // keep their places.
        std::string line = value == record.end() ? "0" : value->second;
        std::replace(line.begin(), line.end(), '\n', ' '); // as a player may write one
        text += line + '\n';
    }
    return text;
}

long long number(const Record& record, std::string_view name) {
    const auto value = record.find(name);
    // Takes the digits at the front: "12a" is 12, and a text without any is 0.
    return value == record.end() ? 0 : std::strtoll(value->second.c_str(), nullptr, 10);
}

std::vector<std::string> words(const std::string& text) {
    std::vector<std::string> all;
    std::istringstream in(text);
    for (std::string word; in >> word;) {
        // "1 3-5 102" gives 1, 3, 4, 5 and 102. A plain number fills only first and is kept as it
        // stands; a range that runs backwards gives nothing.
        if (int first, last; std::sscanf(word.c_str(), "%4d-%4d", &first, &last) == 2)
            for (int each = first; each <= last; ++each) all.push_back(std::to_string(each));
        else
            all.push_back(word);
    }
    return all;
}

// The game has other words for what a script calls gold, diamonds and hearts.
static const std::string& ourWord(const std::string& name) {
    static const std::map<std::string, std::string> words = {
        {"totalmoney", "gold"}, {"cash", "diamonds"}, {"ticket", "hearts"}};
    const auto word = words.find(name);
    // May return the argument itself, so the result must not outlive it.
    return word == words.end() ? name : word->second;
}

static bool isValue(const std::string& name) {
    return !name.empty() && name != "user_id" && name != "floor_num";
}

void put(Record& record, const Arguments& arguments) {
    for (const auto& [name, value] : arguments.all())
        if (isValue(name)) record[ourWord(name)] = value;
}

void add(Record& record, const Arguments& arguments) {
    for (const auto& [name, value] : arguments.all())
        if (isValue(name))
            record[ourWord(name)] = std::to_string(number(record, ourWord(name)) + arguments.number(name));
}

std::string putFigures(Call& call) {
    put(call.player().figures, call.arguments);
    return "OK";
}

std::string addFigures(Call& call) {
    add(call.player().figures, call.arguments);
    return "OK";
}

std::string done(Call&) { return "OK"; }

Record* takeOnce(Player& player, const std::string& table, const std::string& uuid) {
    Records& records = player.tables[table];
    // The "taken" table remembers "cards 5" for uuid 5 of cards, and deleting the record doesn't
    // remove that. The mark is made first, so it is there even when the record exists already.
    if (!player.tables["taken"].try_emplace(table + " " + uuid).second || records.contains(uuid))
        return nullptr;
    return &(records[uuid] = {{"uuid", uuid}});
}

Record& newRecord(World& world, Player& player, const std::string& table, Record values) {
    // As long as those of the game, and older than all of them.
    const long long next = std::max(number(world.figures, "last_uuid"), 100000000000000LL) + 1;
    // Shares its counter with newUuid, so the two never give out the same uuid.
    const std::string uuid = (world.figures["last_uuid"] = std::to_string(next)) + "0";
    values["uuid"] = uuid;
    return player.tables[table][uuid] = std::move(values);
}

Operation insertInto(std::string table) {
    return [table](Call& call) {
        // A repeated insertion changes nothing but is still answered with OK, like the first.
        if (Record* record = takeOnce(call.player(), table, call.arguments["uuid"]))
            put(*record, call.arguments);
        return "OK";
    };
}

// A help stands under one uuid at the helper's and at the owner's; who plays means his own.
static Records& holder(Call& call, const std::string& table) {
    const auto holds = [&](Player& player) { return player.tables[table].contains(call.arguments["uuid"]); };
    // The signed-in player goes first because another may hold a record under the same uuid.
    if (Player* own = signedIn(call.world); own && holds(*own)) return own->tables[table];
    for (auto& [id, player] : call.world.players)
        if (holds(player)) return player.tables[table];
    throw Refused{};
}

Operation updateIn(std::string table) {
    return [table](Call& call) {
        // holder has just found the uuid in this table, so at() finds it too.
        put(holder(call, table).at(call.arguments["uuid"]), call.arguments);
        return "OK";
    };
}

Operation deleteFrom(std::string table) {
    return [table](Call& call) {
        // Removes the record of one holder only; one under the same uuid at another player stays.
        holder(call, table).erase(call.arguments["uuid"]);
        return "OK";
    };
}

} // namespace server
