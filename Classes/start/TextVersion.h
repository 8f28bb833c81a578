#pragma once

// "version_check.txt": a line with the name of each table of texts, and one with the version that is cached.

#include <optional>
#include <string>
#include <string_view>

struct TextVersion {
    bool isNew = false; // the interface texts have changed
    std::string file;   // what it holds from now on: these first, the other tables as they were
};

TextVersion recordTextVersion(const std::optional<std::string>& file, std::string_view serverAnswer);
