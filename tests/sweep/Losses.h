#pragma once

// What the game can't help, given what the servers take and answer.

#include <string>

namespace sweep {

// Empty when this failure of this case is a fault.
std::string_view whyUnavoidable(const std::string& name, const std::string& failure);

} // namespace sweep
