#pragma once

// The opening of a random box: it hops and swells in the dark, and after 1.5 s a flash gives way to the
// prize.

#include <functional>

namespace engine {
class Node;
}

// A box from the mailbox. Its pictures go into an empty stage, and stay as they end until that is removed.
void playBoxOpening(engine::Node& stage, std::function<void()> opened);
// A box of the calendar. Its pictures go on the popup at z-orders 1 to 13, and end unseen; the sparks go
// behind the prize's panel.
void playCalendarBoxOpening(engine::Node& popup, engine::Node& panel);
// For the prize's panel, and what stands out on it: hidden until the flash, then a little too large.
void popInAfterBox(engine::Node& node);
