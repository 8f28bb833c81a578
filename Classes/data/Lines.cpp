/*
 * Cuts server answers into lines and finds numbers, pairs and sections in them. The other readers
 * of lines run on LineReader, and what they return are views, so the caller's text has to outlive
 * the results. LineWriter goes the other way and builds a text of its own.
 */
#include "Classes/data/Lines.h"

#include <limits>

std::optional<std::string_view> LineReader::next() {
    if (rest_.empty()) return {};
    const std::string_view line = rest_.substr(0, rest_.find('\n'));
    // The last line may have no break to drop, so the cut stops at what is left.
    rest_.remove_prefix(std::min(line.size() + 1, rest_.size()));
    return line;
}

std::vector<std::string_view> splitLines(std::string_view text) {
    std::vector<std::string_view> lines;
    LineReader reader(text);
    while (const auto line = reader.next()) lines.push_back(*line);
    return lines;
}

template<class Number> static Number readNumber(std::string_view text) {
    size_t at = std::min(text.find_first_not_of(" \t\n\v\f\r"), text.size());
    bool negative = at < text.size() && text[at] == '-';
    if (at < text.size() && (text[at] == '-' || text[at] == '+')) ++at;
    // Counted downwards, as the lowest number has no positive twin.
    constexpr Number lowest = std::numeric_limits<Number>::min(),
                     highest = std::numeric_limits<Number>::max();
    Number value = 0;
    for (; at < text.size() && text[at] >= '0' && text[at] <= '9'; ++at) {
        Number digit = text[at] - '0';
        // Division rounds towards zero, which makes the bound exact: for int, -214748364 may still
        // take the digit 8, as -2147483640 / 10 is -214748364, but with 9 the bound is -214748363
        // and the range ends.
        if (value < (lowest + digit) / 10) return negative ? lowest : highest;
        value = value * 10 - digit;
    }
    if (negative) return value;
    return value == lowest ? highest : -value;
}

int toNumber(std::string_view text) { return readNumber<int>(text); }
int64_t toNumber64(std::string_view text) { return readNumber<int64_t>(text); }

std::string_view unmarked(std::string_view line, char mark) {
    // A line of marks alone finds nothing, and the limit turns that into an empty name.
    line.remove_prefix(std::min(line.find_first_not_of(mark), line.size()));
    return line.substr(0, line.find(mark));
}

std::vector<std::pair<std::string_view, std::string_view>> readPairs(std::string_view answer) {
    std::vector<std::pair<std::string_view, std::string_view>> pairs;
    LineReader reader(answer);
    while (const auto name = reader.next())
        if (const auto text = reader.next(); text && !unmarked(*name).empty())
            pairs.emplace_back(unmarked(*name), *text);
    return pairs;
}

std::optional<std::string_view> section(std::string_view answer, std::string_view name,
                                        std::string_view end) {
    LineReader reader(answer);
    // A missing line never equals the name, so the end of the answer also enters the loop and
    // returns none.
    for (auto line = reader.next(); line != name; line = reader.next())
        if (!line) return {};
    const std::string_view found = reader.rest();
    for (auto line = reader.next(); line; line = reader.next())
        if (line == end) return found.substr(0, line->data() - found.data());
    return found;
}

LineWriter& LineWriter::add(std::string_view text) {
    text_.append(text) += '\n';
    return *this;
}

LineWriter& LineWriter::add(int64_t number) { return add(std::string_view(std::to_string(number))); }
