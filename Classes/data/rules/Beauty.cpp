/*
 * Describes the salon's colours by treatment and a number that counts from 1. The lists of
 * swatches settle the rest: their length gives the number of colours, their first half is normal
 * and their second premium. Tickets are only looked up here, not spent.
 */
#include "Classes/data/rules/Beauty.h"

#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"

#include <span>

namespace beauty {

// How the names of their swatches end.
static std::span<const char* const> swatchesOf(Treatment treatment) {
    // The order carries meaning: a new entry shifts the numbers after it and the border between
    // normal and premium.
    static constexpr const char* hair[] = {"DarkBrown", "Brown",  "Navy",    "Gray",
                                           "Pink",      "Yellow", "Skyblue", "Yellowgreen"};
    static constexpr const char* skin[] = {"3",  "4",  "5",  "6",  "7",  "9",  "14", "15",
                                           "17", "18", "19", "20", "2",  "8",  "10", "11",
                                           "12", "13", "16", "21", "22", "23", "24", "1"};
    if (treatment == Treatment::dyeing) return hair;
    return skin;
}

int colorCount(Treatment treatment) { return int(swatchesOf(treatment).size()); }

int ticketKind(Treatment treatment, bool premium) {
    // Relies on each premium kind following its normal one in eBEAUTY_TICKET, as `premium` adds 0
    // or 1.
    return (treatment == Treatment::dyeing ? eNormalDyeing : eNormalTanning) + premium;
}

// Of the 8 hair colours 5 to 8 are premium, of the 24 skin colours 13 to 24.
bool Color::premium() const { return number > colorCount(treatment) / 2; }

std::string Color::name() const { return textOf("beauty_color") + std::to_string(number); }

// `number` must lie between 1 and `colorCount`. Tanning number 13 takes entry 12, "2", and so ends
// in "Tanning_Premium_2.png".
std::string Color::swatch() const {
    return std::string("UI/Dialog/Beauty/") + (treatment == Treatment::dyeing ? "Hair_" : "Tanning_") +
           (premium() ? "Premium_" : "Normal_") + swatchesOf(treatment)[number - 1] + ".png";
}

bool Color::isWorn() const {
    const StoreVal& player = *StoreVal::shared();
    return number == (treatment == Treatment::dyeing ? player.hair_color_index : player.skin_index);
}

std::optional<int> Color::ticket() const {
    // The matching ticket comes first; a normal colour falls back on a premium ticket, but a
    // premium colour never on a normal one.
    for (const int kind : {ticketKind(treatment, premium()), ticketKind(treatment, true)})
        if (StoreVal::shared()->mi_beauty_ticket[kind] >= 1) return kind;
    return {};
}

} // namespace beauty
