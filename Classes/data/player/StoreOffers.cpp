// Counters, offers and couriers.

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

bool StoreVal::isPossiblePurchaseStartUp() const {
    std::tm first = getFirstLoginTime(); // by the calendar of the device
    return static_cast<int64_t>(deviceClock().now() - std::mktime(&first)) / secondsPerDay < 7;
}

namespace {
struct Courier {
    int type;
    int UserData::*grade;
    int UserData::*time;
    const char* nameTag;
    int deliverySeconds;
};
} // namespace

static constexpr Courier couriers[] = {
    {10, &UserData::anna_grade, &UserData::anna_time, "npc_anna", 120},
    {11, &UserData::ethan_grade, &UserData::ethan_time, "npc_ethan", 300},
};

static const Courier* courier(int type) {
    const auto* found = std::find_if(std::begin(couriers), std::end(couriers),
                                     [&](const Courier& c) { return c.type == type; });
    return found == std::end(couriers) ? nullptr : found;
}

void StoreVal::set_npc_grade(int type, int grade) {
    if (const Courier* npc = courier(type)) this->*npc->grade = grade;
}

void StoreVal::set_npc_time(int type, int time) {
    if (const Courier* npc = courier(type)) this->*npc->time = time;
}

int StoreVal::get_npc_grade(int type) const {
    const Courier* npc = courier(type);
    return npc ? this->*npc->grade : 0;
}

int StoreVal::get_npc_time(int type) const {
    const Courier* npc = courier(type);
    return npc ? this->*npc->time : 0;
}

std::string StoreVal::get_npc_nickname(int type) const {
    const Courier* npc = courier(type);
    return npc ? getUITextByTag(npc->nameTag) : "";
}

int StoreVal::get_npc_delivery_time(int type) {
    const Courier* npc = courier(type);
    return npc ? npc->deliverySeconds : 0;
}

void StoreVal::set_ad_regentime(int seconds) {
    ad_regentime = seconds;
    adAvailable = seconds <= 0;
}

void StoreVal::update_ad_regentime(int elapsed) {
    if (elapsed > ad_regentime) {
        adAvailable |= ad_regentime <= 0;
        return;
    }
    const bool wasAvailable = adAvailable;
    set_ad_regentime(ad_regentime - elapsed);
    if (adAvailable && !wasAvailable) ServerSenderManager::sharedManager()->setAdRegentime();
}
