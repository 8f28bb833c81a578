/*
 * Computes the pause between customers and decides, with a cap that rises in stages and falls
 * back, whether one more may enter.
 */
#include "Classes/floors/shop/Arrivals.h"

#include <algorithm>
#include <cmath>

// Attraction 25 with 2 free chairs gives 15 - 5 - 2 = 8; the result never drops below 3.
float arrivalAtHome(int attraction, int freeChairs) {
    return std::max(15 - std::sqrt(float(attraction)) - float(std::min(freeChairs, chairsThatDraw)), 3.0f);
}

// The attraction must not be 0, as it divides.
float arrivalOnVisit(int attraction, int orders) { return 5 - 2 * float(orders) / float(attraction); }

void AdmissionWave::advance(int room) {
    static constexpr struct {
        int cap, count, next;
    } stages[] = {{1, 0, 3}, {3, 5, 6}, {6, 6, 9}, {9, 7, 12}, {12, 10, 13}, {4, 6, 1}};
    for (const auto& stage : stages) {
        // The lowest is left at once, whoever came in meanwhile.
        if (cap_ != stage.cap || (count_ != stage.count && cap_ != 1)) continue;
        cap_ = stage.next;
        count_ = 0;
        return;
    }
    // Past the stages the count is not reset, so each further call raises the cap by one until it
    // exceeds the room; then it drops to 4, and after six more entries to 1.
    if (count_ <= 10) return;
    if (room >= cap_) {
        ++cap_;
    } else {
        cap_ = 4;
        count_ = 0;
    }
}

bool AdmissionWave::admits(int present, int room) {
    advance(room);
    if (present >= cap_) return false;
    ++count_;
    return true;
}
