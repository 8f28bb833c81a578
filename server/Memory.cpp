/*
 * Keeps the world in a text file, as a full copy followed by the deeds done since. save writes the
 * copy and leaves its stream open, and note adds one line to that stream for each deed, so a save
 * must come before the first note. load reads both parts back but leaves it to the caller to apply
 * the deeds.
 */
#include "server/Memory.h"

#include <filesystem>
#include <fstream>
#include <iostream>
#include <optional>

namespace server {

namespace {

// read cuts each pair at its first =, so one inside a name must not stand there bare.
std::string word(std::string_view text) { return escape(text, "%="); }

// "player 7 gold=300 name=a%20b"
void write(std::string& text, std::initializer_list<std::string_view> names, const Record& record) {
    const char* gap = "";
    for (const auto name : names) text += std::exchange(gap, " ") + word(name);
    for (const auto& [name, value] : record) text += " " + word(name) + "=" + word(value);
    text += "\n";
}

std::string write(const World& world) {
    std::string text;
    write(text, {"world"}, world.figures);
    write(text, {"waiting"}, world.waiting);
    for (const auto& [id, player] : world.players) {
        // Written even without figures, so that a player who has none is still there after
        // loading.
        write(text, {"player", id}, player.figures);
        for (const auto& [table, records] : player.tables)
            for (const auto& [uuid, record] : records) write(text, {"record", id, table, uuid}, record);
    }
    // The last line proves that the copy was written to its end.
    return text + "end\n";
}

// Gives at least one word, even for an empty line, so find may look at words[0]. Two blanks in a
// row give an empty word between them.
std::vector<std::string> split(const std::string& line) {
    std::vector<std::string> words;
    for (size_t from = 0, to = 0; to != std::string::npos; from = to + 1) {
        to = line.find(' ', from);
        words.push_back(line.substr(from, to - from));
    }
    return words;
}

// The record that a line tells of, and how many of its words say so; none when the line makes no sense.
std::pair<Record*, size_t> find(World& world, const std::vector<std::string>& words) {
    const auto name = [&](size_t i) { return unescape(words[i]); };
    if (words[0] == "world") return {&world.figures, 1};
    if (words[0] == "waiting") return {&world.waiting, 1};
    if (words[0] == "player" && words.size() >= 2) return {&world.players[name(1)].figures, 2};
    // Creates the player and the table on the way, so the lines may come in any order.
    if (words[0] == "record" && words.size() >= 4)
        return {&world.players[name(1)].tables[name(2)][name(3)], 4};
    return {nullptr, 0};
}

std::optional<World> read(std::istream& in) {
    World world;
    for (std::string line; std::getline(in, line) && line != "end";) {
        const auto words = split(line);
        auto [record, i] = find(world, words);
        if (!record) return {};
        // Starts behind the words that name the record; the rest are name=value pairs.
        for (; i < words.size(); ++i) {
            const auto equals = words[i].find('=');
            if (equals == std::string::npos) return {};
            (*record)[unescape(words[i].substr(0, equals))] = unescape(words[i].substr(equals + 1));
        }
    }
    // The stream has failed if it ran out before "end". Otherwise it now stands at the first deed,
    // where readDeeds goes on.
    if (!in) return {};
    return world;
}

std::vector<Memory::Deed> readDeeds(std::istream& in) {
    std::vector<Memory::Deed> deeds;
    // A last line without its end was never answered.
    for (std::string line; std::getline(in, line) && !in.eof();)
        for (std::string& each : deeds.emplace_back(split(line))) each = unescape(each);
    return deeds;
}

} // namespace

Memory::Memory(const std::string& folder) {
    // file_ stays empty then, which makes load give a new world and save and note succeed without
    // doing anything.
    if (folder.empty()) return;
    std::error_code ignored; // the first save tells
    std::filesystem::create_directories(folder, ignored);
    file_ = (std::filesystem::path(folder) / "world.txt").string();
}

Memory::Kept Memory::load() const {
    if (file_.empty()) return {};
    std::ifstream in(file_, std::ios::binary);
    // The members of a braced list are evaluated in order, so the deeds are read after the world.
    if (auto world = read(in)) return {*std::move(world), readDeeds(in)};
    // A file that isn't there is no damage, only a first run.
    if (in.is_open()) std::cerr << "The servers begin a new world: " << file_ << " is damaged\n";
    return {};
}

bool Memory::save(const World& world) {
    if (file_.empty()) return true;
    // Written beside the old file, which stays whole if the program ends halfway.
    const std::string fresh = file_ + ".new";
    std::ofstream out(fresh, std::ios::binary);
    std::error_code error;
    if (out << write(world) << std::flush) std::filesystem::rename(fresh, file_, error);
    if (!out || error) return false;
    // The open stream follows the renamed file on POSIX systems, so later deeds land behind the
    // new copy. After a failure above, deeds_ still belongs to the old file.
    deeds_ = std::move(out);
    return true;
}

bool Memory::note(const Deed& deed) {
    if (file_.empty()) return true;
    const char* gap = "";
    for (const std::string& each : deed) deeds_ << std::exchange(gap, " ") << word(each);
    // endl ends the line, without which readDeeds would drop it, and flushes it before the caller
    // learns of success.
    return bool(deeds_ << std::endl);
}

} // namespace server
