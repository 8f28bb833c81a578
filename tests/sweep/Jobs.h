#pragma once

// Runs of the game side by side, each in a process of its own, so that a crash or a kill ends only that one.

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace sweep {

struct Job {
    std::string name;                        // of its folder too
    std::vector<std::function<void()>> days; // one after the other, until one fails
};

// Each job runs in a new folder below this one. `ended` is told why it has failed, or nothing.
void runAll(const std::vector<Job>& jobs, const std::filesystem::path& folder,
            const std::function<void(size_t job, const std::string& failure)>& ended);

} // namespace sweep
