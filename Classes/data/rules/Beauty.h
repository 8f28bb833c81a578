#pragma once

// The colours of the beauty salon, and what pays for them.

#include "Classes/data/rules/Price.h"

#include <optional>
#include <string>

enum class Treatment { dyeing, tanning };

namespace beauty {

struct Color {
    Treatment treatment;
    int number; // from 1 up, as figures know it

    // The first half of each list is normal, the second premium.
    bool premium() const;
    Price price() const { return premium() ? Price::cash(30) : Price::gold(50000); }
    std::string name() const;
    std::string swatch() const;

    bool isWorn() const;
    // The eBEAUTY_TICKET that would pay for it, if the player has one: a premium one serves for any colour.
    std::optional<int> ticket() const;
};

int colorCount(Treatment treatment);
int ticketKind(Treatment treatment, bool premium); // eBEAUTY_TICKET

} // namespace beauty
