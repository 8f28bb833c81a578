#pragma once

// What players tell others of themselves. A birthday is one number, 19920415, and 0 when it isn't given.

#include <array>
#include <optional>
#include <string>
#include <string_view>

namespace profile {

enum Gender { undetermined, male, female }; // the player's own, whatever the figure is

// By the year alone; none where it can't be told.
std::optional<int> ageOf(int birthday);

// The tag of the reason why this can't be a profile text, or null.
const char* refusal(std::string_view text);
// --- Here and on the server
void saveText(const std::string& text);
void saveDetails(int gender, int birthday);

// The ids of the last visitors, the newest first; empty where there was none.
using Visitors = std::array<std::string, 4>;
Visitors readVisitors(std::string_view answer);

// --- For callers outside this project: the game itself uses none of these
// Puts one at their head, and reports them all.
void updateVisitor(Visitors& visitors, std::string newest);

} // namespace profile
