#pragma once

// Work that takes its time: food on display, a delivery, a widening, a new storey. Each is an interaction
// record whose content is the start on the game clock and whose message tells the rest. `read` gives none for
// any other record, `record` makes a new one that starts now, and `allWork<Display>()` lists the shown
// building's.

#include "Classes/data/records/InterActionData.h"

#include <optional>
#include <string_view>
#include <vector>

struct TimedWork {
    std::string uuid{}; // of its record
    int start = 0;      // 0 once it was finished for diamonds
    int seconds = 0;

    int remaining() const; // below 0 after its end
    bool isOver() const { return remaining() < 1; }
};

struct Display : TimedWork {
    // By `time`, from 1 up.
    static constexpr int times[] = {60, 600, 1800, 3600, 10800, 14400};

    std::string standUuid{};
    int floorKind = 0;
    int time = 0;
    int food = 0; // its row in `foods`
    int amount = 0;

    static std::optional<Display> read(const InterActionData& record);
    InterActionData record() const;
    int finishPrice() const; // diamonds, here and below
};

struct Delivery : TimedWork {
    // The content of the tutorial's delivery, which does not arrive by itself.
    static constexpr std::string_view held = "배달중";

    int slot = 0;
    int kind = 0; // eIngredientType
    int amount = 0;
    bool isHeld = false;
    std::optional<std::string> courier{}; // the name; none when the slot's card has gone

    static int secondsOfGrade(int cardGrade);
    static std::optional<Delivery> read(const InterActionData& record);
    InterActionData record() const;
    bool isOver() const { return courier && !isHeld && TimedWork::isOver(); }
    int finishPrice() const;
};

struct Widening : TimedWork {
    int storey = 0;
    int step = 0; // how wide it was before, 0 to 5

    static int secondsOf(int storey, int step);
    static std::optional<Widening> read(const InterActionData& record);
    InterActionData record(bool diamonds) const; // for those it is over at once
    int finishPrice() const;
};

struct NewStorey : TimedWork {
    int storey = 0;
    bool diamonds = false; // then it takes only as long as its show

    static int secondsOf(int storey);
    static std::optional<NewStorey> read(const InterActionData& record);
    InterActionData record() const;
    bool isOver() const { return remaining() < 0; }
    int finishPrice() const;
};

template<class Work> std::vector<Work> allWork();

// A cooking game that plays itself; its pay waits after that.
inline constexpr int automaticPlaySeconds = 60;

// The widening of this floor, or with 0 the new storey; none when no such work is under way.
const InterActionData* buildingWork(int floor);
// Pays diamonds, unless it has ended meanwhile, and the work is over. False, and nothing done, when that
// would take the last one.
bool finishWork(InterActionData work, int diamonds);
