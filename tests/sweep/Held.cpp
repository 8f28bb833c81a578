#include "tests/sweep/Held.h"

#include <algorithm>
#include <cstdlib>
#include <iterator>

namespace sweep {

namespace {

constexpr long long guestsPay = 1000;

bool isUuidOrTime(const std::string& value) {
    return value.size() >= 10 && value.find_first_not_of("0123456789") == value.npos;
}

std::string told(const server::Record& record) {
    std::string text;
    for (const auto& [name, value] : record)
        if (name != "uuid" && value != "0") text += " " + name + "=" + (isUuidOrTime(value) ? "*" : value);
    return text;
}

// The one line that may differ a little.
long long takeGold(Held& held) {
    const auto gold = held.lower_bound("gold ");
    if (gold == held.end() || !gold->starts_with("gold ")) return 0;
    const long long amount = std::atoll(gold->c_str() + 5);
    held.erase(gold);
    return amount;
}

} // namespace

Held heldOf(const server::Player& player) {
    Held held;
    for (const auto& [name, value] : player.figures)
        if (value != "0") held.insert(name + " " + (isUuidOrTime(value) ? "*" : value));
    for (const auto& [table, records] : player.tables)
        if (table != "taken")
            for (const auto& [uuid, record] : records)
                held.insert(table + (isUuidOrTime(uuid) ? "" : " " + uuid) + told(record));
    return held;
}

std::string changesBetween(const Held& wanted, const Held& got) {
    Held before = wanted, after = got;
    const long long gained = takeGold(after) - takeGold(before);
    std::string text;
    if (std::abs(gained) > guestsPay) text = std::to_string(gained) + " gold too much; ";
    std::vector<std::string> lost, added;
    std::ranges::set_difference(before, after, std::back_inserter(lost));
    std::ranges::set_difference(after, before, std::back_inserter(added));
    for (const std::string& line : lost) text += "missing: " + line + "; ";
    for (const std::string& line : added) text += "instead: " + line + "; ";
    return text;
}

} // namespace sweep
