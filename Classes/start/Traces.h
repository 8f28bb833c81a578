#pragma once

// What who played here before has left on the device.

#include <optional>
#include <string>

// What a small file of the writable folder holds, such as "preId.txt", without line ends. None when it isn't
// there.
std::optional<std::string> savedText(const std::string& file);
