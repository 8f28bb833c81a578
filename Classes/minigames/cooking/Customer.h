#pragma once

// Who comes to the counter.

#include "Classes/avatar/Look.h"
#include "Classes/minigames/cooking/Rules.h"

#include <optional>

namespace cooking {

enum Skill { skillTime = 11, skillScore5, skillScore10, skillFast, skillAuto, skillMenu, skillSuccess };

struct Customer {
    Look look;
    int skill = 0;
    enum { passerBy, regular, aFriend, ofLesson } kind = passerBy;
};

// The guest slots whose cards come to cooking games, as far as they are filled.
int regularCount();
// Either may find nobody.
std::optional<Customer> drawRegular(const Rules& rules);
std::optional<Customer> drawPasserBy();
std::optional<Customer> lessonCustomer(const Rules& rules, int seat);

} // namespace cooking
