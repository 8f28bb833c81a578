/*
 * Turns interaction records into timed work and back, and ends building work early for diamonds.
 * Each `read` checks type and flag, splits the message's number into digits and finds the
 * duration; `record` packs the same digits, so the two have to change together. Nothing counts
 * down: the remaining time is worked out from start, duration and game clock whenever it is asked
 * for. `finishWork` relies on that and stores 0 as the start, which puts the end far in the past.
 */
#include "Classes/data/rules/TimedWork.h"

#include "Classes/data/Lines.h"
#include "Classes/data/Saturated.h"
#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/records/Card.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/Deliveries.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Purchase.h"

#include <algorithm>

namespace {

// Deliveries and building work share the value 1, so a reader has to check the record's type as
// well; displays and deliveries share a type and differ only by this flag.
constexpr int deliveryFlag = 1, displayFlag = 2, buildingFlag = 1;
constexpr int secondsPerDiamond = 600;

// By storey and step.
constexpr int extendMinutes[mostStoreys][6] = {
    {5, 10, 20, 40, 90, 180},
    {30, 60, 120, 240, 360, 600},
    {60, 120, 240, 480, 780, 1260},
    {180, 300, 480, 780, 1260, 2040},
    {300, 480, 780, 1260, 2040, 3300},
    {480, 780, 1260, 2040, 3300, 5340},
    {780, 1260, 2040, 2040, 2040, 2040},
    {1260, 2040, 2040, 2040, 2040, 2040},
};
// By storey; the first is never built.
constexpr int buildMinutes[mostStoreys] = {0, 480, 1440, 2880, 5040, 5040, 5040, 5040};
// By a card's grade.
constexpr int deliverySeconds[] = {300, 1200, 3600, 7200, 10800};

// Counts from 1; the number comes from outside.
template<size_t size> int entry(const int (&table)[size], int number, int otherwise = 0) {
    return number >= 1 && number <= int(size) ? table[number - 1] : otherwise;
}

TimedWork timed(const InterActionData& record, int seconds) {
    return {record.uuid, toNumber(record.content), seconds};
}

// Behind the last "_", since a courier's name may hold one; all of a message without any.
int codeOf(const InterActionData& record) {
    // Without a "_" rfind gives npos, and npos + 1 wraps to 0, so the number is read from the
    // first character on.
    return toNumber(std::string_view(record.message).substr(record.message.rfind('_') + 1));
}

} // namespace

// Added in 64 bits, since start plus seconds can exceed an int.
int TimedWork::remaining() const { return saturated(int64_t{start} + seconds - gameTime()); }

// --- The code's digits: floor kind, time, two for the food, four for the amount

std::optional<Display> Display::read(const InterActionData& record) {
    if (record.type != interactionJob || record.flag != displayFlag) return {};
    // 13050120 is floor kind 1, time 3, food 5 and amount 120; time 3 makes 1800 seconds.
    const int code = codeOf(record), time = code / 1000000 % 10;
    return Display{timed(record, entry(times, time)),
                   record.message.substr(0, record.message.find('_')),
                   code / 10000000,
                   time,
                   code / 10000 % 100,
                   code % 10000};
}

InterActionData Display::record() const {
    // A larger amount is cut to 9999, as a fifth digit would run over into the food's. For the
    // same reason time has to stay below 10 and food below 100.
    const int code = floorKind * 10000000 + time * 1000000 + food * 10000 + std::min(amount, 9999);
    return interactions::own(interactionJob, displayFlag, standUuid + "_" + std::to_string(code));
}

int Display::finishPrice() const { return std::max(remaining(), 0) / secondsPerDiamond + 1; }

// --- The code's digits: the slot, two for the kind, four for the amount

int Delivery::secondsOfGrade(int cardGrade) { return entry(deliverySeconds, cardGrade, 10800); }

std::optional<Delivery> Delivery::read(const InterActionData& record) {
    if (record.type != interactionJob || record.flag != deliveryFlag) return {};
    const int code = codeOf(record);
    Delivery delivery{timed(record, 0), code / 1000000, code / 10000 % 100, code % 10000,
                      record.content == held};
    // The courier is found by the slot, not by the name in the message. When the slot is neither
    // an NPC's nor a card's, courier stays empty and the delivery does not count as over, however
    // late it is.
    if (deliveries::isNPCSlot(delivery.slot)) {
        delivery.courier = deliveries::get_npc_nickname(delivery.slot);
        delivery.seconds = deliveries::get_npc_delivery_time(delivery.slot);
    } else if (const Card* worker = deliveries::get_slotnum_Card(delivery.slot)) {
        delivery.courier = worker->name;
        delivery.seconds = secondsOfGrade(worker->gradeNumber());
    }
    return delivery;
}

InterActionData Delivery::record() const {
    const Card* worker = deliveries::get_slotnum_Card(slot);
    const std::string who = worker ? worker->uuid : deliveries::get_npc_nickname(slot);
    const int code = slot * 1000000 + kind * 10000 + std::min(amount, 9999);
    InterActionData made = interactions::own(interactionJob, deliveryFlag, who + "_" + std::to_string(code));
    if (isHeld) made.content = held;
    return made;
}

// It goes by the amount, not by who delivers.
int Delivery::finishPrice() const {
    static constexpr int secondsPerUnit = 20;
    // 100 units count as 2000 seconds, so right at the start the price is 2000 / 600 + 1 = 4,
    // however long the courier takes.
    const TimedWork byAmount{.start = start, .seconds = amount * secondsPerUnit};
    return std::max(byAmount.remaining(), 0) / secondsPerDiamond + 1;
}

// --- The message's digits: the storey, the step

int Widening::secondsOf(int storey, int step) {
    if (storey < 1) return 0;
    // Storey 2 at step 3 takes 240 minutes, which is 14400 seconds. Storeys beyond the table use
    // its last row, while a step above 5 gives 0.
    return entry(extendMinutes[std::min(storey, int(std::size(extendMinutes))) - 1], step + 1) * 60;
}

std::optional<Widening> Widening::read(const InterActionData& record) {
    if (record.type != interactionExtension || record.flag != buildingFlag) return {};
    const int code = toNumber(record.message), storey = code / 10, step = code % 10;
    return Widening{timed(record, secondsOf(storey, step)), storey, step};
}

InterActionData Widening::record(bool diamonds) const {
    InterActionData made =
        interactions::own(interactionExtension, buildingFlag, std::to_string(storey * 10 + step));
    if (diamonds) made.content = "0";
    return made;
}

// Division drops the fraction towards 0, so up to 599 seconds after the end this still gives 1,
// and 0 only after that.
int Widening::finishPrice() const { return std::max(remaining() / secondsPerDiamond + 1, 0); }

// --- The message's digits: the storey, 1 for diamonds or 2 for gold

int NewStorey::secondsOf(int storey) { return entry(buildMinutes, storey) * 60; }

std::optional<NewStorey> NewStorey::read(const InterActionData& record) {
    if (record.type != interactionNewFloor || record.flag != buildingFlag) return {};
    const int code = toNumber(record.message), storey = code / 10;
    const bool diamonds = code % 10 == 1;
    return NewStorey{timed(record, diamonds ? 0 : secondsOf(storey)), storey, diamonds};
}

InterActionData NewStorey::record() const {
    static constexpr int showSeconds = 4;
    InterActionData made = interactions::own(interactionNewFloor, buildingFlag,
                                             std::to_string(storey * 10 + (diamonds ? 1 : 2)));
    // `read` gives a storey bought with diamonds a duration of 0, so the time for its show goes
    // into the start, which is moved 4 seconds ahead.
    if (diamonds) made.content = std::to_string(toNumber64(made.content) + showSeconds);
    return made;
}

// Rounded down, but at least 1: storey 2 takes 28800 seconds and costs 40 at its start.
int NewStorey::finishPrice() const { return std::max(remaining() / 720, 1); }

template<class Work> std::vector<Work> allWork() {
    std::vector<Work> all;
    for (const InterActionData& record : InterActionDataManager::shared()->all())
        if (auto work = Work::read(record)) all.push_back(std::move(*work));
    return all;
}

// The template's body is only in this file, so a kind of work that other files list needs its line
// here, or linking fails.
template std::vector<Display> allWork();
template std::vector<Delivery> allWork();
template std::vector<Widening> allWork();
template std::vector<NewStorey> allWork();

const InterActionData* buildingWork(int floor) {
    for (const InterActionData& record : InterActionDataManager::shared()->all()) {
        const bool asked = floor
                               ? record.type == interactionExtension && toNumber(record.message) / 10 == floor
                               : record.type == interactionNewFloor;
        if (asked && record.flag == buildingFlag) return &record;
    }
    return nullptr;
}

// Asks each kind through its own isOver, since a new storey ends one second later than a widening.
// A record that is neither, such as a delivery, counts as over, and finishWork then takes nothing
// for it.
static bool isOver(const InterActionData& work) {
    if (const auto widening = Widening::read(work)) return widening->isOver();
    const auto building = NewStorey::read(work);
    return !building || building->isOver();
}

bool finishWork(InterActionData work, int diamonds) {
    if (isOver(work)) return true;
    const Purchase finishing{.price = Price::cash(diamonds), .spare = 1};
    if (finishing.refusal()) return false;
    finishing.pay();
    // The diamonds are paid by now, so a refused change has to give them back by mail.
    interactions::setContent(work.uuid, "0", {.refused = finishing.refundByMail()});
    return true;
}
