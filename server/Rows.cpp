#include "server/Rows.h"

#include <algorithm>

namespace server {

std::string row(const Record& record, const Columns& columns) {
    std::string text;
    for (const auto column : columns) {
        const auto value = record.find(column);
        std::string line = value == record.end() ? "0" : value->second;
        std::replace(line.begin(), line.end(), '\n', ' '); // as a player may write one
        text += line + '\n';
    }
    return text;
}

long long number(const Record& record, std::string_view name) {
    const auto value = record.find(name);
    return value == record.end() ? 0 : std::strtoll(value->second.c_str(), nullptr, 10);
}

// The game has other words for what a script calls gold, diamonds and hearts.
static const std::string& ourWord(const std::string& name) {
    static const std::map<std::string, std::string> words = {
        {"totalmoney", "gold"}, {"cash", "diamonds"}, {"ticket", "hearts"}};
    const auto word = words.find(name);
    return word == words.end() ? name : word->second;
}

void put(Record& record, const Arguments& arguments) {
    for (const auto& [name, value] : arguments.all())
        if (!name.empty()) record[ourWord(name)] = value;
}

void add(Record& record, const Arguments& arguments) {
    for (const auto& [name, value] : arguments.all()) {
        if (name.empty() || name == "user_id" || name == "floor_num") continue;
        std::string& sum = record[ourWord(name)];
        sum = std::to_string(number(record, ourWord(name)) + arguments.number(name));
    }
}

Operation insertInto(std::string table) {
    return [table](Call& call) {
        put(call.player.tables[table][call.arguments["uuid"]], call.arguments);
        return "OK";
    };
}

static std::map<std::string, Record>* holder(Call& call, const std::string& table) {
    for (auto& [id, player] : call.world.players) {
        const auto found = player.tables.find(table);
        if (found != player.tables.end() && found->second.contains(call.arguments["uuid"]))
            return &found->second;
    }
    return nullptr;
}

Operation updateIn(std::string table) {
    return [table](Call& call) {
        const auto records = holder(call, table);
        if (!records) return "Fail";
        put(records->at(call.arguments["uuid"]), call.arguments);
        return "OK";
    };
}

Operation deleteFrom(std::string table) {
    return [table](Call& call) {
        const auto records = holder(call, table);
        if (!records) return "Fail";
        records->erase(call.arguments["uuid"]);
        return "OK";
    };
}

} // namespace server
