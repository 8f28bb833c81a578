#pragma once

// The players whom the player knows, as the server lists them. Both go into the cache and their manager.

#include <string_view>

// The answer to "friends_info?", added to those that are there.
void readFriendList(std::string_view answer);
// How each stands with the player and when the last heart was sent. They have no names: the order is that of
// the list.
void readFriendStates(std::string_view answer);
