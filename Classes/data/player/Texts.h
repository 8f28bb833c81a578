#pragma once

// The interface texts, in the player's language.

#include <initializer_list>
#include <string>
#include <string_view>

// "No Match TEXT" for a tag that neither the servers have sent nor the game brings along.
std::string textOf(std::string_view tag);

// What takes the place of a marker: textOf("sell_price", {{"^R^", 300}}).
struct Filling {
    Filling(std::string_view where, std::string_view what) : marker(where), value(what) {}
    Filling(std::string_view where, long long what) : marker(where), value(std::to_string(what)) {}
    std::string_view marker;
    std::string value;
};
std::string textOf(std::string_view tag, std::initializer_list<Filling> fillings);
