/*
 * Applies the skill of a regular to one shop, in two ways. The first three skills act once: they
 * choose a running display and move its start back, so that it sells out sooner. The other three
 * switch on a timed Spell, which tick counts down and the getters report as long as it is on.
 */
#include "Classes/floors/shop/Skills.h"

#include "Classes/data/design/Foods.h"
#include "Classes/data/rules/Displays.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/floors/furniture/Pieces.h"
#include "Classes/floors/shop/Stands.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/ui/shows/Timeline.h"
#include "engine/actions/Action.h"
#include "engine/scene/Particles.h"
#include "engine/system/Log.h"

#include <algorithm>

using namespace engine;

// A row's place is its id less 1, so the order must match the Id enum. `scene` is a number of its
// own: quantity has 3 and quality 2.
static constexpr ShopSkill skills[] = {
    {"사재기 손님", 1, {10, 20, 30, 40, 50}, 100}, {"질보다양", 3, {10, 20, 30, 40, 50}, 100},
    {"양보다질", 2, {10, 20, 30, 40, 50}, 100},    {"단체 손님", 4, {10, 20, 30, 45, 60}, 120},
    {"서비스왕", 5, {2, 3, 4, 5, 6}, 12},          {"타고난수완가", 6, {10, 30, 60, 120, 180}, 300},
};

const ShopSkill* ShopSkill::of(int id) {
    return id >= bulkBuyer && id <= bornSalesman ? &skills[id - 1] : nullptr;
}

void Skills::vozaziSkillCheck(int id, int level, bool jackpot) {
    const ShopSkill* skill = ShopSkill::of(id);
    if (!skill) return;
    const int strength = jackpot ? skill->jackpot : skill->strength(level);
    if (id <= ShopSkill::quality) {
        log("%s", id == ShopSkill::bulkBuyer && jackpot ? "사재기 단품100%" : skill->name);
        return hasten(id, strength, jackpot);
    }
    const bool king = id == ShopSkill::serviceKing;
    Spell& spell = king ? king_ : id == ShopSkill::groupGuests ? rush_ : salesman_;
    // A spell that is on is not lengthened by another regular; only a jackpot of the service king
    // starts it over.
    if (spell.on && !(king && jackpot)) return;
    log("%s", skill->name);
    // The king's strength is a factor and its time is fixed; for the others the strength is the
    // seconds. Level 2 gives the king 60 s at factor 3, level 4 gives group guests 45 s.
    spell = {true, king ? 60.0f : float(strength)};
    // A level outside 1 to 5 has strength 0, which must not wipe out the tips.
    if (king) tipFactor_ = std::max(strength, 1);
}

void Skills::tick(float dt) {
    for (Spell* spell : {&rush_, &king_, &salesman_})
        if (spell->on && (spell->left -= dt) < 0) *spell = {};
}

// --- The three that make a display sell sooner

static int valueOf(const Display& display) {
    const Food* food = foodAt(display.food);
    return food ? food->price * display.amount : 0;
}

// Of equals, the first.
static std::optional<Display> choose(int id, const std::vector<Display>& running) {
    auto chosen = running.end();
    if (id == ShopSkill::bulkBuyer) {
        chosen = std::ranges::find_if(
            running, [](const Display& display) { return placedItem(display.standUuid) != nullptr; });
    } else if (id == ShopSkill::quantity) {
        // With a single display this skill finds nothing; otherwise it takes the one that started
        // last.
        if (running.size() >= 2) chosen = std::ranges::max_element(running, {}, &Display::start);
    } else {
        chosen = std::ranges::max_element(running, {}, valueOf);
        if (chosen != running.end() && valueOf(*chosen) <= 0) return {};
    }
    return chosen == running.end() ? std::nullopt : std::optional(*chosen);
}

void Skills::hasten(int id, int percent, bool jackpot) {
    const std::optional<Display> display = choose(id, shop_.stands().running());
    if (!display) return log("적용된 인터렉션 (진열중인 음식들)없음");
    // Moves the start back by a share of the time: 600 s at 30 percent give 180 s. The bulk
    // buyer's jackpot is 100 percent and goes this way too, while a jackpot of the other two sets
    // the start to 0.
    if (!jackpot || id == ShopSkill::bulkBuyer)
        return setStart(*display, display->start - display->seconds * percent / 100);
    shop_.run(later(0.5f, [this, display] { setStart(*display, 0); }));
}

void Skills::setStart(const Display& display, int start) {
    // A jackpot may get here 0.5 s after the choice, and the display may have ended by then.
    if (!interactions::find(display.uuid)) return;
    displays::restart(display, start);
    const Node* stand = shop_.stands().spriteOf(display);
    for (int i = 0; stand && i < 2; ++i) {
        Particles* stars = Particles::file("Floor/ExtendFloor/Extend_signboard.plist");
        if (!stars) return;
        stars->setDuration(5);
        stars->removeWhenFinished();
        shop_.objectLayer()->put(
            stars, {.at = stand->position() + Vec2{0, stand->size().h / 2}, .z = stand->z() + 1});
    }
}
