#pragma once

// A play script: one command a line, each in one of the forms that the player knows.

#include <functional>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace desktop {

class Player;
struct Line;

// Small words of a form stand for themselves, a word in capitals for a value, and one in double quotes for a
// quoted text. What stands in brackets may be left out.
struct Command {
    std::string_view form;
    void (*run)(Player&, const Line&);
};

// All that there are; of several that fit a line the first counts.
std::span<const Command> commands();

struct Line {
    int row = 0; // in its file, from 1
    std::string written;
    const Command* command = nullptr;
    std::map<std::string, std::string, std::less<>> values; // by their names in the form

    bool has(std::string_view name) const { return values.contains(name); }
    const std::string& text(std::string_view name) const { return values.find(name)->second; }
    float number(std::string_view name, float otherwise = 0) const;
};

struct Script {
    std::string name;
    std::vector<Line> lines;
};

// No command for an empty line or a comment. Throws std::runtime_error that says what is wrong with it.
Line readLine(std::string_view written);

// Both read every line before the first one runs, and throw std::runtime_error with one clear line that names
// the script and its first wrong line.
Script readScript(std::string name, std::string_view text);
Script readScriptFile(const std::string& path);

} // namespace desktop
