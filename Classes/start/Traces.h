#pragma once

// What who played here before has left on the device.

#include <optional>
#include <string>

// What a small file of the writable folder holds, such as "preId.txt", without line ends. None when it isn't
// there.
std::optional<std::string> savedText(const std::string& file);

// The cache may hold another player's building. On a new device it holds but the interface texts, which stay.
void wipeBuilding();
