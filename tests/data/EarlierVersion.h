#pragma once

// What an earlier version of the game left on the phone.

#include "engine/system/Files.h"

#include <sys/wait.h>
#include <tchdb.h>
#include <unistd.h>

// A table of bare texts, opened by a process that never closed it.
inline void writeEarlierTable(const std::string& file,
                              const std::vector<std::pair<std::string, std::string>>& records) {
    const std::string path = engine::files().writable() + file;
    const pid_t child = fork();
    if (child == 0) {
        TCHDB* table = tchdbnew();
        bool good = tchdbopen(table, path.c_str(), HDBOWRITER | HDBOCREAT | HDBOLCKNB | HDBOTSYNC);
        for (const auto& [key, text] : records) good &= tchdbput2(table, key.c_str(), text.c_str());
        _exit(good ? 0 : 1);
    }
    int status = 0;
    waitpid(child, &status, 0);
    EXPECT_EQ(status, 0);
}
