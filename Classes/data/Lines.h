#pragma once

// Texts as the servers send them: one field a line, and larger answers in sections. Nothing here trusts a
// length, a number or an order that comes from outside.

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// The readers give views into their text, so none takes a string that is gone after the call.
template<class T>
concept PassingText = std::same_as<std::remove_const_t<T>, std::string>;

// Cuts a text at "\n" only: a carriage return stays in its line. A last line without a break counts, the
// nothing behind a last break does not.
class LineReader {
public:
    explicit LineReader(std::string_view text) : rest_(text) {}
    template<PassingText T> explicit LineReader(T&&) = delete;
    std::optional<std::string_view> next();
    std::string_view rest() const { return rest_; }

private:
    std::string_view rest_;
};
std::vector<std::string_view> splitLines(std::string_view text);
template<PassingText T> void splitLines(T&&) = delete;

// The number at the start of a text: leading blanks, a sign, digits up to the first other character; 0
// without a digit. A number that is too large stays at the end of the range.
int toNumber(std::string_view text);
int64_t toNumber64(std::string_view text);

inline void readLine(std::string_view line, int& number) { number = toNumber(line); }
inline void readLine(std::string_view line, int64_t& number) { number = toNumber64(line); }
inline void readLine(std::string_view line, bool& flag) { flag = toNumber(line) != 0; }
inline void readLine(std::string_view line, std::string& text) { text = line; }

// What a line names: the text behind its marks, up to the next one. "###ui_text" names "ui_text".
std::string_view unmarked(std::string_view line, char mark = '#');
template<PassingText T> void unmarked(T&&, char = '#') = delete;
// The names of an answer, each with the line that follows it. A line that names nothing is left out with the
// next.
std::vector<std::pair<std::string_view, std::string_view>> readPairs(std::string_view answer);
template<PassingText T> void readPairs(T&&) = delete;

// The lines of an answer between the lines `name` (as "###user_info") and `end`; up to the end of the answer
// when that is missing. Lines of players may look like names of sections, too. None when the name is not
// there.
std::optional<std::string_view> section(std::string_view answer, std::string_view name, std::string_view end);
template<PassingText T> void section(T&&, std::string_view, std::string_view) = delete;

// A text of lines, built one after the other.
class LineWriter {
public:
    explicit LineWriter(size_t size = 0) { text_.reserve(size); }
    LineWriter& add(std::string_view text);
    LineWriter& add(int64_t number);
    std::string take() { return std::move(text_); }

private:
    std::string text_;
};
