/*
 * Reads the tables under resources/ and keeps each in a static map for the rest of the run, so the
 * references handed out stay valid. records builds on list: it takes the first row as column names
 * and makes a record of each later row.
 */
#include "server/Lists.h"
#include "server/Checkout.h"

#include <filesystem>
#include <fstream>
#include <iomanip>
#include <set>
#include <sstream>
#include <stdexcept>

namespace server {

// Appends to list, so that the files of a folder join into one.
static void read(const std::filesystem::path& file, List& list) {
    std::ifstream in(file, std::ios::binary);
    if (!in) throw std::runtime_error("The servers can't read " + file.string());
    for (std::string line; std::getline(in, line);) {
        if (line.starts_with('#')) continue;
        std::istringstream words(line);
        std::vector<std::string> row;
        // The line a "b c" gives two words, a and b c.
        for (std::string word; words >> std::quoted(word);) row.push_back(word);
        if (!row.empty()) list.push_back(std::move(row));
    }
}

const List& list(const std::string& name) {
    static std::map<std::string, List> lists;
    if (const auto known = lists.find(name); known != lists.end()) return known->second;

    const auto path = std::filesystem::path(inCheckout("resources")) / name;
    // The set sorts the paths, so the files of a folder are read by name and not in the order of
    // the directory.
    std::set<std::filesystem::path> files{path};
    if (is_directory(path)) files = {std::filesystem::directory_iterator(path), {}};
    List all;
    for (const auto& file : files) read(file, all);
    // Stored only after all has been read; if a file can't be read, the next call tries again.
    return lists[name] = std::move(all);
}

const std::vector<Record>& records(const std::string& name) {
    static std::map<std::string, std::vector<Record>> tables;
    const auto [table, isNew] = tables.try_emplace(name);
    if (!isNew) return table->second;
    const List& rows = list(name);
    for (size_t i = 1; i < rows.size(); ++i) {
        Record& record = table->second.emplace_back();
        // A row shorter than the first leaves its last columns out of the record, and at() throws
        // for those.
        for (size_t column = 0; column < std::min(rows[0].size(), rows[i].size()); ++column)
            record[rows[0][column]] = rows[i][column];
    }
    return table->second;
}

std::string language(const Call& call) { return call.world.figures["language"] == "kr" ? "kr" : "en"; }

} // namespace server
