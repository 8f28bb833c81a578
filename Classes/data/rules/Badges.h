#pragma once

// The "new" marks on the display's buttons. The display shows what `has` says; the server keeps the marks for
// the next start.

enum class Badge {
    Quest,
    Mail,
    Shop,
    Card,
    Ranking, // only the server sets and clears it
    Collection,
    Achievement,
    Ingredient,
    Friend,
    Bus, // on no button: a villager has left a gift
    Event = 11,
};

namespace badges {

bool has(Badge badge);
// Whether the main menu's button carries the mark of one of its items.
bool onMainMenu();

// Here and on the server, unless it is so already. Nobody hears of a lost report.
void raise(Badge badge);
void lower(Badge badge);
// The player has opened what it points at: `lower`, under the loading guard.
void clear(Badge badge);

// The halves of `raise` and `lower`, for a mark that shows later than it is reported, or is not reported.
void set(Badge badge, bool on);
void report(Badge badge, bool on);

// For checks that find the same news again and again: true once, and again after the badge was cleared.
bool firstNotice(Badge badge);
void forgetNotices(); // a new building scene begins

} // namespace badges
