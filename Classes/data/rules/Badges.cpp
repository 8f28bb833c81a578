/*
 * Keeps the "new" marks in step between the game and the server. `raise` and `lower` go through
 * `change`, which does nothing when the mark already stands as wanted, and otherwise reports it
 * and then sets it. `clear` does the same under the guard and also allows the next first notice.
 * Notices are remembered apart from the marks, so forgetting them changes no mark.
 */
#include "Classes/data/rules/Badges.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/Request.h"

#include <algorithm>

namespace {

constexpr struct {
    Badge badge;
    std::string_view key; // the server's
    bool marksMenu = false;
} kinds[] = {
    {Badge::Quest, "new_quest"},
    {Badge::Mail, "new_mail"},
    {Badge::Shop, "new_shop"},
    {Badge::Card, "new_card", true},
    {Badge::Ranking, "", true},
    {Badge::Collection, "new_collection", true},
    {Badge::Achievement, "new_achievement", true},
    {Badge::Ingredient, "new_ingredient"},
    {Badge::Friend, "new_friend"},
    {Badge::Bus, "new_bus"},
    {Badge::Event, "new_event"},
};

struct Notices : Singleton<Notices> {
    decltype(StoreVal::new_alarm) given{};
};

// A lost one is no reason for the error box.
void send(Badge badge, bool on, bool guard = false) {
    // A badge without a key sends no request.
    for (const auto& kind : kinds)
        if (kind.badge == badge && !kind.key.empty())
            Query("update_alarm?").user().add(kind.key, on).send({.guard = guard, .dispensable = true});
}

void change(Badge badge, bool on) {
    if (badges::has(badge) == on) return;
    badges::report(badge, on);
    badges::set(badge, on);
}

} // namespace

namespace badges {

bool has(Badge badge) { return StoreVal::shared()->new_alarm[size_t(badge)]; }

bool onMainMenu() {
    return std::ranges::any_of(kinds, [](const auto& kind) { return kind.marksMenu && has(kind.badge); });
}

void raise(Badge badge) { change(badge, true); }
void lower(Badge badge) { change(badge, false); }

void clear(Badge badge) {
    // When the mark is off, the notice isn't given back either.
    if (!has(badge)) return;
    Notices::shared()->given[size_t(badge)] = false;
    send(badge, false, true);
    set(badge, false);
}

void set(Badge badge, bool on) { Cabinet::shared()->update_new_alarm_data(int(badge), on); }
void report(Badge badge, bool on) { send(badge, on); }

// `exchange` returns the old value: the first call finds false and answers true, and later ones
// answer false until `clear` or `forgetNotices`.
bool firstNotice(Badge badge) { return !std::exchange(Notices::shared()->given[size_t(badge)], true); }
void forgetNotices() { Notices::deleteInstance(); }

} // namespace badges
