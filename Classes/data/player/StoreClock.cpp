// The game clock, and the ids of new records that are made from it.

#include "Classes/StoreVal.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/rules/Session.h"
#include "engine/system/Device.h"
#include "engine/system/Log.h"

using namespace engine;

double StoreVal::get_CurrentTime(bool exact) const { return exact ? CurrentTime : std::trunc(CurrentTime); }

void StoreVal::load_current_time_session() {
    if (inBuilding()) session().changed.clock = true;
}

int64_t gameTime() { return int64_t(StoreVal::shared()->get_CurrentTime()); }

int64_t rankingWeek() {
    // The clock's first midnight in Korea followed nine hours before its beginning, on a Thursday.
    constexpr int64_t ahead = 9 * 3600, sinceMonday = 3 * secondsPerDay;
    return (gameTime() + ahead + sinceMonday) / (7 * secondsPerDay);
}

std::tm dateOf(int64_t time) {
    const std::time_t seconds = time;
    std::tm date{};
    gmtime_r(&seconds, &date);
    return date;
}

std::tm StoreVal::readTime(const std::string& text) {
    std::tm time{};
    strptime(text.c_str(), "%Y-%m-%d %H:%M:%S", &time);
    return time;
}

// Date and time to the millisecond as one number: 160510123456789.
static int64_t asDigits(std::time_t time, int64_t milliseconds) {
    const std::tm utc = dateOf(time);
    int64_t digits = utc.tm_year - 100;
    for (const int part : {utc.tm_mon + 1, utc.tm_mday, utc.tm_hour, utc.tm_min, utc.tm_sec})
        digits = digits * 100 + part;
    return digits * 1000 + milliseconds;
}

int64_t StoreVal::nextEventTime() {
    const double device = deviceClock().now();
    // Accounts are made before the server has told the time. With a shorter front part, two players' ids
    // could meet.
    const double now = CurrentTime > 0 ? CurrentTime : device;
    const int64_t time = asDigits(static_cast<std::time_t>(now), std::llround(device * 1e6) / 1000 % 1000);
    return last_event_time = std::max(last_event_time + 1, time);
}

std::string StoreVal::get_client_uuid(int following) {
    std::string id = std::to_string(nextEventTime()) + std::to_string(client_uuid);
    last_event_time += following;
    log("uuid : %s", id.c_str());
    return id;
}

std::string StoreVal::get_friend_uuid(int64_t number) {
    return std::to_string(nextEventTime()) + std::to_string(number);
}
