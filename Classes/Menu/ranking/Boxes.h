#pragma once

#include <functional>
#include <string>

namespace engine {
class Node;
}

namespace ranking {

// The boxes in which the ranking asks before it acts, or tells why it does not.
enum class Box { heartWaits, requestWaits, heart, request, friendsFull, allHearts, allSent };

// The function runs when the box has been confirmed, and has gone.
void askBox(engine::Node& over, Box kind, const std::string& userId,
            std::function<void()> confirmed = nullptr);

} // namespace ranking
