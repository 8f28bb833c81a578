// Counters and offers.

#include "Classes/StoreVal.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/player/Calendar.h"
#include "engine/system/Device.h"
#include "engine/system/Log.h"

using namespace engine;

void StoreVal::setCounter(const char* event, EventCounters& counters, int index, int value) {
    log("set_%s_event%d = %d", event, index, value);
    counters[index] = value;
}

int StoreVal::getCounter(const char* event, const EventCounters& counters, int index) {
    log("get_%s_event%d = %d", event, index, counters[index]);
    return counters[index];
}

// Whole days are compared: after 6 days and 23 hours the quotient is 6 and the offer stands, at 7
// full days it ends.
bool StoreVal::isPossiblePurchaseStartUp() const {
    std::tm first = getFirstLoginTime(); // by the calendar of the device
    return static_cast<int64_t>(deviceClock().now() - std::mktime(&first)) / secondsPerDay < 7;
}

// Zero or less means that the ad can be had now.
void StoreVal::set_ad_regentime(int seconds) {
    ad_regentime = seconds;
    adAvailable = seconds <= 0;
}

void StoreVal::update_ad_regentime(int elapsed) {
    if (elapsed > ad_regentime) {
        adAvailable |= ad_regentime <= 0;
        return;
    }
    // The server is told only at the change to available. With 1 second left and 1 elapsed, 0
    // remain and setAdRegentime() is called; later ticks leave at the test above.
    const bool wasAvailable = adAvailable;
    set_ad_regentime(ad_regentime - elapsed);
    if (adAvailable && !wasAvailable) ServerSenderManager::sharedManager()->setAdRegentime();
}
