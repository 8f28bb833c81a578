#pragma once

// The texts of the start-up screen that stand in the game itself: it shows them before the server has sent
// any.

#include "Classes/StoreVal.h"

struct Words {
    const char *korean, *english;

    // What a player of a third language gets.
    const char* orEnglish() const { return language() == "kr" ? korean : english; }
    const char* orKorean() const { return language() == "en" ? english : korean; }
    const char* orNone() const { return language() == "kr" || language() == "en" ? orKorean() : nullptr; }

private:
    static const std::string& language() { return StoreVal::shared()->device_language; }
};
