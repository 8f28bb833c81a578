/*
 * Builds the month's calendar from two answers, one with the state of each day and one with the
 * gifts. readDays() makes the list afresh and then applies the gifts kept from before, so the
 * answers may come in either order.
 */
#include "Classes/data/records/Attendance.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/design/Gender.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/player/Calendar.h"

void Attendance::readDays(std::string_view answer) {
    static constexpr int giftsOfMonth = 28;
    const int today = gameDate().tm_mday;
    const auto lines = splitLines(answer);
    days.clear();
    bool open = false;
    // The first two lines are passed over: day 1 is read from lines[2].
    for (int day = 1; day + 1 < int(lines.size()); ++day) {
        const int value = toNumber(lines[day + 1]);
        if (value == 0) continue;
        int state = value == missed ? missed : giftTaken; // a gift that was left lying is gone
        if (day == today && (value == missed || value == giftOpen)) {
            if (value == missed) ServerSenderManager::shared()->update_attend_check(day, giftOpen);
            state = giftOpen;
            open = true;
        }
        days.push_back({state, day});
    }
    // Today counts as well, so the popup is still due on the 28th attended day but not on the
    // 29th.
    const auto attended = std::ranges::count_if(days, [](const auto& day) { return day.state != missed; });
    attendance_popup_due = open && attended <= giftsOfMonth;
    readGifts(std::move(gifts_));
}

// "for him/for her"
static std::string_view ofGender(std::string_view gift) {
    const size_t stroke = gift.find('/');
    if (stroke == gift.npos || StoreVal::shared()->gender == genderMale) return gift.substr(0, stroke);
    gift.remove_prefix(stroke + 1);
    return gift.substr(0, gift.find('/'));
}

void Attendance::readGifts(std::string answer) {
    gifts_ = std::move(answer);
    const auto lines = splitLines(gifts_);
    // Pairs go by position in the list, not by date, so a day skipped for its 0 uses up no pair.
    for (size_t i = 0; i < days.size() && 2 * i + 1 < lines.size(); ++i) {
        days[i].gift = ofGender(lines[2 * i]);
        days[i].giftCount = toNumber(lines[2 * i + 1]);
    }
}
