#pragma once

#include "server/Server.h"

#include <fstream>

namespace server {

// The file that keeps the world between runs: a line for each record, one that tells that the world is whole,
// and then a line for each deed that has been done to it since. So a request costs one line, however large
// the world has grown.
class Memory {
public:
    using Deed = std::vector<std::string>;
    struct Kept {
        World world;
        std::vector<Deed> deeds;
    };

    // Without a folder nothing is kept.
    explicit Memory(const std::string& folder);
    // A new world when there is none yet, or only a damaged one.
    Kept load() const;
    // Both are false when the file can't be written.
    bool save(const World& world); // in place of all deeds
    bool note(const Deed& deed);

private:
    std::string file_;
    std::ofstream deeds_;
};

} // namespace server
