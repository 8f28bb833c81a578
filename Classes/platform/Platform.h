#pragma once

// The device services of the phone's Java side: static methods of the game's activity. One that it does not
// have is skipped.

#include "engine/system/Java.h"

#include <optional>
#include <string>

void callActivity(std::string method, engine::JavaValues arguments = {});
// For methods that give a text.
std::optional<std::string> askActivity(std::string method, engine::JavaValues arguments = {});
