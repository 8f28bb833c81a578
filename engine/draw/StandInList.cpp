/*
 * Reads lists line by line and compares names with patterns. readList hands each line to its
 * caller as a ListLine, whose methods take what they recognise off the front of rest_ together
 * with the blanks behind it, so the next call starts at the next item. The line only views the
 * text, which must outlive it.
 */
#include "engine/draw/StandInList.h"

#include "engine/system/Log.h"

#include <charconv>

namespace engine {

constexpr std::string_view blanks = " \t\r";

// On a line of blanks find_last_not_of gives npos, and adding 1 wraps to 0, so nothing is left.
ListLine::ListLine(std::string_view text) : rest_(text.substr(0, text.find_last_not_of(blanks) + 1)) {
    indented_ = rest_.find_first_not_of(blanks) > 0;
    skipBlanks();
}

void ListLine::skipBlanks() { rest_.remove_prefix(std::min(rest_.find_first_not_of(blanks), rest_.size())); }

bool ListLine::take(std::string_view text) {
    if (!rest_.starts_with(text)) return false;
    rest_.remove_prefix(text.size());
    skipBlanks();
    return true;
}

std::optional<std::string> ListLine::quoted() {
    size_t end = rest_.find('"', 1);
    // Without a closing quote, or with an empty name, nothing is taken.
    if (!rest_.starts_with('"') || end == rest_.npos || end == 1) return {};
    std::string name(rest_.substr(1, end - 1));
    rest_.remove_prefix(end + 1);
    skipBlanks();
    return name;
}

std::optional<Size> ListLine::size() {
    auto w = number();
    // A size that fails may already have taken its width.
    auto h = take("x") ? number() : std::nullopt;
    constexpr float most = 16384; // no device has larger textures
    bool possible = w && h && *w >= 1 && *h >= 1 && *w <= most && *h <= most;
    return possible ? std::optional(Size{std::floor(*w), std::floor(*h)}) : std::nullopt;
}

std::optional<float> ListLine::number() {
    float value = 0;
    auto [end, error] = std::from_chars(rest_.data(), rest_.data() + rest_.size(), value);
    if (error != std::errc{} || !std::isfinite(value)) return {};
    rest_.remove_prefix(end - rest_.data());
    skipBlanks();
    return value;
}

std::string ListLine::word() {
    std::string word(rest_.substr(0, rest_.find_first_of(blanks)));
    take(word);
    return word;
}

std::string ListLine::rest() { return std::string(std::exchange(rest_, {})); }

void readList(std::string_view text, std::string_view listName, const std::function<bool(ListLine&)>& read) {
    for (int number = 1; !text.empty(); ++number) {
        std::string_view line = text.substr(0, text.find('\n'));
        // The 1 is for the line break, which the last line may lack.
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        ListLine entry(line);
        if (entry.atEnd() || entry.take("#") || read(entry)) continue;
        log("%s, line %d can't be read: %s", std::string(listName).c_str(), number,
            std::string(line).c_str());
    }
}

bool matches(std::string_view pattern, std::string_view name) {
    size_t star = pattern.find('*');
    if (star == pattern.npos) return pattern == name;
    // A name shorter than the text before the star fails here, so the cut below stays in range.
    if (name.substr(0, star) != pattern.substr(0, star)) return false;
    name.remove_prefix(star);
    pattern.remove_prefix(star);

    bool folders = pattern.starts_with("**");
    pattern.remove_prefix(folders ? 2 : 1);
    // "a/**/b" fits "a/b" too.
    if (folders && pattern.starts_with('/') && matches(pattern.substr(1), name)) return true;
    // A single star stops before the next slash: for "p*.png" and "pa/b.png", ".png" is tried on
    // "a/b.png" and "/b.png" only, and fails.
    size_t most = folders ? name.size() : std::min(name.find('/'), name.size());
    for (size_t taken = 0; taken <= most; ++taken)
        if (matches(pattern, name.substr(taken))) return true;
    return false;
}

} // namespace engine
