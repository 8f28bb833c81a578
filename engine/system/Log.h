#pragma once

// The one log. Lines go to the standard error stream, or a file, and stay readable for tests.

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// With printf's formats; a line break at the end is not needed. From any thread.
[[gnu::format(printf, 1, 2)]] void log(const char* format, ...);

// The last lines, oldest first.
std::vector<std::string> logged();
bool logged(std::string_view part);
void clearLog();
// Off keeps the lines from the standard error stream only.
void showLog(bool show);
// From now on the lines go to a new file of this name in its place. False when there can be none.
bool logTo(const std::string& path);

} // namespace engine
