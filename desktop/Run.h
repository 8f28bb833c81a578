#pragma once

// A whole run of a desktop program, from its command line to its exit code.

#include "desktop/Program.h"

#include <functional>
#include <string>
#include <vector>

namespace desktop {

// Starts the game, or something else in its place.
using Launch = std::function<void(Program&, const Options&)>;

int run(
    const std::vector<std::string>& words,
    const Launch& launch = [](auto& program, auto&) { program.launch(); });

} // namespace desktop
