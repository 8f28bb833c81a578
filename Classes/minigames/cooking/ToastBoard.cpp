/*
 * Picks the bread for the next egg or topping through selectFor, which leaves the board as it was
 * when it fails.
 */
#include "Classes/minigames/cooking/ToastBoard.h"

namespace cooking {

static bool lacksEgg(const ToastBoard::Bread& bread) { return !bread.egg; }

bool ToastBoard::selectFor(bool (*lacks)(const Bread&)) {
    if (!lacks(breads[selected])) selected = first(lacks).value_or(selected);
    return lacks(breads[selected]);
}

bool ToastBoard::putEgg() {
    if (!selectFor(lacksEgg)) return false;
    breads[selected].egg = true;
    return true;
}

bool ToastBoard::putTopping(int item) {
    if (!selectFor([](const Bread& bread) { return !bread.topping; })) return false;
    breads[selected].topping = item;
    return true;
}

bool ToastBoard::hasRoomForEgg() const { return first(lacksEgg).has_value(); }

void ToastBoard::finish(int bread) {
    breads[bread].finished = true;
    // A bread with an egg goes before a bare one, even if it stands later; a topping alone doesn't
    // count. With none open, the last is selected.
    const auto begun = first([](const Bread& other) { return !other.finished && other.egg; });
    const auto open = first([](const Bread& other) { return !other.finished; });
    selected = begun.value_or(open.value_or(breadCount - 1));
}

} // namespace cooking
