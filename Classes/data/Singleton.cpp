/*
 * Runs the registered ends, last in, first out.
 */
#include "Classes/data/Singleton.h"

#include <vector>

static std::vector<std::function<void()>>& ends() {
    static std::vector<std::function<void()>> list;
    return list;
}

void atEndOfSingletons(std::function<void()> end) { ends().push_back(std::move(end)); }

void endSingletons() {
    while (!ends().empty()) {
        auto end = std::move(ends().back());
        // Taken off before the call, which may register another end.
        ends().pop_back();
        end();
    }
}
