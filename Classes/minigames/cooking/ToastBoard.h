#pragma once

#include <array>
#include <optional>

namespace cooking {

// The six breads of the toast kitchen, without their pictures. A toast is an egg and one topping, in either
// order.
struct ToastBoard {
    static constexpr int breadCount = 6;
    struct Bread {
        bool egg = false;
        std::optional<int> topping;
        bool finished = false; // has its ketchup and its top
        bool complete() const { return egg && topping; }
    };

    std::array<Bread, breadCount> breads;
    int selected = 0;

    // Onto the selected bread, or else the first that lacks it, which is then selected. False without one.
    bool putEgg();
    bool putTopping(int item);
    bool hasRoomForEgg() const;
    // The selection goes on to where a toast is nearest to being made.
    void finish(int bread);
    // The first finished toast whose topping will do.
    template<class Wanted> std::optional<int> finished(Wanted wanted) const {
        return first([&](const Bread& bread) { return bread.finished && wanted(*bread.topping); });
    }

private:
    template<class Fits> std::optional<int> first(Fits fits) const {
        for (int bread = 0; bread < breadCount; ++bread)
            if (fits(breads[bread])) return bread;
        return {};
    }
    bool selectFor(bool (*lacks)(const Bread&));
};

} // namespace cooking
