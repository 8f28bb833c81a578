#pragma once

// The players whom the player knows, as the server lists them. Both go into the cache and their manager.

#include "Classes/data/records/FriendData.h"

#include <optional>
#include <string_view>
#include <vector>

// The answer to "friends_info?", in place of those that are there.
void readFriendList(std::string_view answer);

// --- Strangers, who are kept nowhere

// The answer to "get_random_user_info?": ten at most. One without an id is nobody.
std::vector<FriendData> readRecommended(std::string_view answer);
// The answer to "user_info_old?": whether it says that nobody has the id, for which only its first line
// counts, as players may write the word; and the user, unless it is cut short.
inline bool isNoSuchUser(std::string_view answer) {
    return answer.substr(0, answer.find('\n')).find("Fail") != answer.npos;
}
std::optional<FriendData> readSearchedUser(std::string_view answer);
