/*
 * Threads draw piece numbers from one shared counter, so a slow piece holds up only its own
 * thread.
 */
#include "engine/system/SideBySide.h"

#include <atomic>
#include <sys/resource.h>

namespace engine {

void sideBySide(size_t count, const std::function<void(size_t piece)>& work) {
    static const size_t cores = std::thread::hardware_concurrency();
    std::atomic<size_t> next = 0;
    const auto take = [&] {
        for (size_t piece = 0; (piece = next++) < count;) work(piece);
    };
    // Joined on destruction, before the counter and the lambda that they use go.
    std::vector<std::jthread> others;
    while (others.size() + 1 < std::min(count, cores)) others.emplace_back(take);
    take();
}

// Linux keeps the niceness for each thread.
void giveWay() { setpriority(PRIO_PROCESS, 0, 5); }

} // namespace engine
