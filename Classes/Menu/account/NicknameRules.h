#pragma once

// What a nickname must be like, and what the server says about one.

#include <string_view>

// The tag of the text that tells why a name need not be sent at all, or none.
const char* refusalOf(std::string_view name);

struct NicknameAnswer {
    enum Kind {
        Allowed, // but somebody may have it
        Free,
        Taken,
        Refused,
    } kind;
    const char* reason = nullptr; // the tag of the text, when it is refused
};
// Of "new_id_validation?" and of "user_exist?" alike.
NicknameAnswer readNicknameAnswer(std::string_view answer);
