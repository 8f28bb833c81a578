#pragma once

// A whole run of a desktop program, from its command line to its exit code.

#include "desktop/Program.h"

#include <functional>
#include <string>
#include <vector>

namespace desktop {

// Starts something else in the game's place, which leaves the user's kept game alone.
using Launch = std::function<void(Program&, const Options&)>;

int run(const std::vector<std::string>& words, const Launch& other = nullptr);

} // namespace desktop
