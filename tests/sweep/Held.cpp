/*
 * Turns what the servers hold of a player into sorted lines of text, so that two plays can be
 * compared by plain set operations. Values that differ from run to run are dropped or starred when
 * the lines are made, and the comparisons then trust the lines as they are. A figure is written as
 * its name, a space and its value, and the code that takes figures out again relies on that shape.
 * Saved one to a line, the whole can pass from one process to another.
 */
#include "tests/sweep/Held.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <iterator>

namespace sweep {

namespace {

// What guests and games bring hangs on the moment: so much of it, and all that is counted by the week or the
// storey. So does whether the game has noticed a mail or a quest yet.
constexpr std::pair<std::string_view, long long> leftToChance[] = {{"gold", 1000}, {"exp", 300}};

bool isOfTheMoment(const std::string& name) {
    return name == "new_mail" || name == "new_quest" || name == "high_money" || name == "money" ||
           name == "orders" || name == "total_money" || name == "week_money" || name == "weekmoney" ||
           name == "whole_best_score";
}

// Judged by the digits alone: 1700000000 becomes a star, while 999999999 is too short and
// -1234567890 has a sign, so both stay.
bool isUuidOrTime(const std::string& value) {
    return value.size() >= 10 && value.find_first_not_of("0123456789") == value.npos;
}

// Fields at 0 are dropped, so a record that lacks a field equals one that holds 0 there.
std::string told(const server::Record& record) {
    std::string text;
    for (const auto& [name, value] : record)
        if (name != "uuid" && value != "0" && !isOfTheMoment(name))
            text += " " + name + "=" + (isUuidOrTime(value) ? "*" : value);
    return text;
}

// Removes the figure as well, so that the exact comparison afterwards no longer sees it. A figure
// that isn't there counts as 0, which fits `heldOf`, where zeros are left out.
long long take(std::string_view name, Held& held) {
    // The space ends the name: "gold " doesn't find a line such as "golden 5".
    const std::string begin = std::string(name) + " ";
    const auto figure = held.lower_bound(begin);
    if (figure == held.end() || !figure->starts_with(begin)) return 0;
    const long long amount = std::atoll(figure->c_str() + begin.size());
    held.erase(figure);
    return amount;
}

} // namespace

Held heldOf(const server::Player& player) {
    Held held;
    for (const auto& [name, value] : player.figures)
        if (value != "0" && !isOfTheMoment(name))
            held.insert(name + " " + (isUuidOrTime(value) ? "*" : value));
    for (const auto& [table, records] : player.tables)
        if (table != "taken")
            for (const auto& [uuid, record] : records)
                held.insert(table + (isUuidOrTime(uuid) ? "" : " " + uuid) + told(record));
    return held;
}

std::string changesBetween(const Held& wanted, const Held& got) {
    // Copies, because `take` erases from them.
    Held before = wanted, after = got;
    std::string text;
    for (const auto& [name, most] : leftToChance) {
        // With "gold 5000" wanted and "gold 6500" got, 1500 is gained, more than the 1000 allowed,
        // and is told. At 5900 nothing would be.
        const long long gained = take(name, after) - take(name, before);
        if (std::abs(gained) > most) text += std::to_string(gained) + " " + std::string(name) + " too much; ";
    }
    std::vector<std::string> lost, added;
    // Both sides are sorted, as this needs, and duplicates count: three like records against two
    // leave one missing.
    std::ranges::set_difference(before, after, std::back_inserter(lost));
    std::ranges::set_difference(after, before, std::back_inserter(added));
    for (const std::string& line : lost) text += "missing: " + line + "; ";
    for (const std::string& line : added) text += "instead: " + line + "; ";
    return text;
}

std::map<std::string, std::string> strangeIn(const Held& got, const Held& one, const Held& other) {
    Held all = got;
    all.insert(one.begin(), one.end());
    all.insert(other.begin(), other.end());
    std::map<std::string, std::string> strange;
    // `upper_bound` skips the repeats, so each different line is judged once.
    for (auto line = all.begin(); line != all.end(); line = all.upper_bound(*line)) {
        // The braces choose the overload that returns values; with two plain arguments the pair
        // would refer to temporaries that are gone.
        const auto [least, most] = std::minmax({one.count(*line), other.count(*line)});
        const size_t count = got.count(*line);
        // If the one has a line once and the other three times, one to three pass, none is
        // "missing" and four are "instead". Passing the same set twice demands an exact match.
        if (count < least || count > most)
            strange[line->substr(0, line->find(' '))] +=
                (count < least ? "missing: " : "instead: ") + *line + "; ";
    }
    return strange;
}

void save(const Held& held, const std::filesystem::path& path) {
    std::ofstream file(path);
    std::ranges::copy(held, std::ostream_iterator<std::string>(file, "\n"));
}

Held loadHeld(const std::filesystem::path& path) {
    std::ifstream lines(path);
    Held held;
    for (std::string line; std::getline(lines, line);) held.insert(line);
    return held;
}

} // namespace sweep
