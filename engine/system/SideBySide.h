#pragma once

#include <cstddef>
#include <functional>

namespace engine {

// Does the pieces 0 to count - 1 of some work on as many cores as there are, beginning with the first, and
// returns when all are done.
void sideBySide(size_t count, const std::function<void(size_t piece)>& work);

// From now on this thread, and those that it starts, get less of a busy processor than the others.
void giveWay();

} // namespace engine
