/*
 * Formats each line, writes it to the file or the standard error stream, and keeps the latest
 * thousand in memory for the functions that look back. One lock guards all the shared state, and
 * each function takes it for its whole access.
 */
#include "engine/system/Log.h"

#include <cstdarg>
#include <deque>

namespace engine {

namespace {
constexpr size_t mostLines = 1000, longestLine = 4096;

struct Lines {
    std::mutex lock;
    std::deque<std::string> kept;
    bool shown = true;
    std::ofstream file;
};
} // namespace

// Never destroyed: other static objects and threads may log until the very end.
static Lines& lines() {
    static auto& lines = *new Lines;
    return lines;
}

void log(const char* format, ...) {
    char text[longestLine] = "";
    va_list values;
    va_start(values, format);
    // Cuts a text at 4095 characters, which leaves room for the closing zero.
    std::vsnprintf(text, sizeof text, format, values);
    va_end(values);
    std::string line = text;
    // Both outputs add a line break of their own.
    if (line.ends_with('\n')) line.pop_back();

    const std::lock_guard guard(lines().lock);
    // An open file takes the lines even when showing is off. std::endl flushes each one, so a
    // crash loses none already written.
    if (lines().file.is_open())
        lines().file << line << std::endl;
    else if (lines().shown)
        std::fprintf(stderr, "%s\n", line.c_str());
    lines().kept.push_back(std::move(line));
    if (lines().kept.size() > mostLines) lines().kept.pop_front();
}

std::vector<std::string> logged() {
    const std::lock_guard guard(lines().lock);
    return {lines().kept.begin(), lines().kept.end()};
}

bool logged(std::string_view part) {
    const std::lock_guard guard(lines().lock);
    return std::ranges::any_of(lines().kept, [&](const auto& line) { return line.find(part) != line.npos; });
}

void clearLog() {
    const std::lock_guard guard(lines().lock);
    lines().kept.clear();
}

void showLog(bool show) {
    const std::lock_guard guard(lines().lock);
    lines().shown = show;
}

bool logTo(const std::string& path) {
    const std::lock_guard guard(lines().lock);
    // The assignment closes the earlier file. If the new one can't be opened, lines go to the
    // error stream again.
    lines().file = std::ofstream(path);
    return lines().file.is_open();
}

} // namespace engine
