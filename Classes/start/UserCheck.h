#pragma once

// Asks the server whether an id has an account, and keeps the player's number, which ends the ids of all new
// records.

#include "engine/Ref.h"

#include <functional>
#include <string>
#include <string_view>

enum class UserCheck {
    Accepted,
    Refused, // an id that nobody may have
    Unknown, // nobody has it
    Failed,  // no answer, or one that makes no sense
};

UserCheck readUserCheck(std::string_view answer, int64_t& number);

// The answer is dropped when the screen that asks has gone.
void checkUser(const std::string& id, engine::Counted& screen, std::function<void(UserCheck)> answered);
