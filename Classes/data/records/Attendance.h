#pragma once

#include "Classes/data/Singleton.h"

#include <string>
#include <string_view>
#include <vector>

// The player's calendar of this month, with a gift for each day.
class Attendance : public Singleton<Attendance> {
public:
    enum State { missed = 1, giftOpen, giftTaken };
    struct attendance_struct {
        int state = missed;
        int day = 0; // of the month, in UTC
        std::string gift{};
        int giftCount = 0;
        bool operator==(const attendance_struct&) const = default;
    };
    std::vector<attendance_struct> days;
    bool attendance_popup_due = false; // today's gift is still to be taken

    // The answer to "get_attend_check?". The first coming of a day is reported.
    void readDays(std::string_view answer);
    // Pairs of gift and count, in the order of the days, which may come later; the player's gender has to be
    // known.
    void readGifts(std::string answer);

private:
    std::string gifts_;
};
