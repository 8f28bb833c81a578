#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace server {

// A zip archive of these entries, not compressed. A name that ends in "/" is a folder.
std::string zip(const std::vector<std::pair<std::string, std::string>>& entries);

} // namespace server
