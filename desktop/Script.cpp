/*
 * Turns the text of a script into lines that are ready to run. Each line is split into words,
 * matched against the forms in commands(), and its values are checked by their names in the form;
 * what comes out holds the command and its values. Mistakes in the writing thus surface while
 * reading, and Line::number can rely on the checks made here.
 */
#include "desktop/Script.h"

#include "desktop/Device.h"

#include <charconv>
#include <stdexcept>

namespace desktop {

namespace {

struct Word {
    std::string text;
    // Tells a quoted word from a bare one, as a form's small words must be bare; it also lets an
    // empty text count as a word.
    bool quoted = false;
};

std::string_view trimmed(std::string_view text) {
    // The carriage return is among them, so that files with Windows line ends read the same.
    constexpr auto blanks = " \t\r";
    size_t from = text.find_first_not_of(blanks);
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(blanks) + 1 - from);
}

// Up to the comment.
std::vector<Word> split(std::string_view line) {
    std::vector<Word> words;
    for (line = trimmed(line); !line.empty() && line[0] != '#'; line = trimmed(line)) {
        bool quoted = line[0] == '"';
        if (quoted) line.remove_prefix(1);
        // A bare word also ends at a quote or a comment, even without a blank: wait 2#x gives wait
        // and 2. Within quotes a # is plain text, and nothing can stand for a quote itself.
        size_t end = line.find_first_of(quoted ? "\"" : " \t\"#");
        if (quoted && end == line.npos) throw std::runtime_error("the closing quote is missing");
        words.push_back({std::string(line.substr(0, end)), quoted});
        // Adding quoted steps over the closing quote as well.
        line.remove_prefix(end == line.npos ? line.size() : end + quoted);
    }
    return words;
}

std::optional<double> toNumber(std::string_view text) {
    double number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be used up, so 3x is no number. Infinity and NaN are turned away, as
    // from_chars reads both.
    if (error != std::errc{} || end != text.data() + text.size() || !std::isfinite(number)) return {};
    return number;
}

bool isNumber(const std::string& text) { return toNumber(text).has_value(); }
// What is no number becomes -1 and so fails like a negative time.
bool isTime(const std::string& text) { return toNumber(text).value_or(-1) >= 0; }
bool isCount(const std::string& text) {
    // At most six digits, so that the value fits an int with ease.
    return !text.empty() && text.size() < 7 && text.find_first_not_of("0123456789") == text.npos;
}
bool isOperation(const std::string& text) { return !text.empty() && text.find_first_of("?= ") == text.npos; }
bool isRequest(const std::string& text) {
    std::istringstream words(text);
    std::string word;
    if (!(words >> word) || word.find('=') != word.npos) return false;
    while (words >> word) {
        if (word.find('=') == word.npos) return false;
    }
    return true;
}

// What the values must be that are not just any text, by their names in the forms.
struct Kind {
    // Each name has a blank on both sides, so that looking for X doesn't find X2. A name in no row
    // may have any value.
    std::string_view names;
    bool (*fits)(const std::string&);
    const char* wanted;
} const kinds[] = {
    {" X Y X2 Y2 ", isNumber, "a number"},
    {" S ", isTime, "a time in seconds"},
    {" N F ", isCount, "a whole number"},
    {" OP ", isOperation, "an operation's name without \"?\""},
    {" REQUEST ", isRequest, "\"OP? ARG=VALUE ...\""},
    {" SERVICE ", Device::has, "what the device reports, store pays|cancels or ad ready|none"},
};

void check(std::string_view name, const std::string& value) {
    for (const Kind& kind : kinds) {
        if (kind.names.find(" " + std::string(name) + " ") == kind.names.npos || kind.fits(value)) continue;
        throw std::runtime_error(std::string(name) + " must be " + kind.wanted);
    }
}

// Whether the words have this form; the line then gets its values.
bool match(std::string_view form, const std::vector<Word>& words, Line& line) {
    std::vector<Word> parts = split(form);
    // Optional words are left out all together or not at all: A [B] [C] fits one word or three,
    // but not two.
    if (words.size() < parts.size())
        std::erase_if(parts, [](const Word& part) { return part.text[0] == '['; });
    if (words.size() != parts.size()) return false;
    // A form that failed halfway may have left values of its own.
    line.values.clear();
    for (size_t i = 0; i < parts.size(); ++i) {
        auto& [name, quoted] = parts[i];
        if (name[0] == '[') name = name.substr(1, name.size() - 2);
        bool fixed = !quoted && std::islower(name[0]);
        // A small word must stand there bare and exact, and a quoted form needs a quoted word. A
        // bare value in capitals takes either.
        if (fixed ? words[i].quoted || words[i].text != name : quoted && !words[i].quoted) return false;
        // So that a form may have a word where another has a number.
        if (name == "X" && !isNumber(words[i].text)) return false;
        if (!fixed) line.values[name] = words[i].text;
    }
    return true;
}

void understand(Line& line, const std::vector<Word>& words) {
    std::string known;
    for (const Command& command : commands()) {
        if (command.form.substr(0, command.form.find(' ')) != words[0].text) continue;
        if (match(command.form, words, line)) {
            line.command = &command;
            // The first form that fits is final: if a value fails its check, later forms are not
            // tried.
            for (const auto& [name, value] : line.values) check(name, value);
            return;
        }
        // Collects the forms that begin with the same word, for the message when none fits.
        known += (known.empty() ? "" : " or ") + std::string(command.form);
    }
    throw std::runtime_error(known.empty() ? "there is no such command" : "it is written " + known);
}

} // namespace

float Line::number(std::string_view name, float otherwise) const {
    auto value = values.find(name);
    // Only for names whose check admits nothing but numbers, as the result of toNumber is used
    // unasked.
    return value == values.end() ? otherwise : float(*toNumber(value->second));
}

Line readLine(std::string_view written) {
    Line line{.written = std::string(trimmed(written))};
    if (const auto words = split(written); !words.empty()) understand(line, words);
    return line;
}

Script readScript(std::string name, std::string_view text) {
    Script script{std::move(name), {}};
    std::istringstream file{std::string(text)};
    std::string written;
    // Empty lines and comments are counted too, so that row matches what an editor shows.
    for (int row = 1; std::getline(file, written); ++row) {
        try {
            Line line = readLine(written);
            line.row = row;
            if (line.command) script.lines.push_back(std::move(line));
        } catch (const std::runtime_error& error) {
            throw std::runtime_error(script.name + ":" + std::to_string(row) + ": " +
                                     std::string(trimmed(written)) + ": " + error.what());
        }
    }
    return script;
}

Script readScriptFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    // Opening a directory can succeed on some systems and would then read as an empty script.
    if (!file || std::filesystem::is_directory(path))
        throw std::runtime_error("can't read the script " + path);
    return readScript(path, std::string{std::istreambuf_iterator<char>(file), {}});
}

} // namespace desktop
