#pragma once

#include "server/Server.h"

namespace server {

// The file that keeps the world between runs: a line for each record, and a last one that tells that it is
// whole.
class Memory {
public:
    // Without a folder nothing is kept.
    explicit Memory(const std::string& folder);
    // A new world when there is none yet, or only a damaged one.
    World load() const;
    // Writes when something has changed. False when the file can't be written.
    bool save(const World& world);

private:
    std::string file_;
    std::string saved_;
};

} // namespace server
