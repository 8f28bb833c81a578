/*
 * Handles the taps meant for the player's figure: one on its greeting bubble collects gold, one on
 * the open floor sends it to the cell there.
 */
#include "Classes/floors/FigureTaps.h"

#include "Classes/avatar/Person.h"
#include "Classes/data/rules/FriendHelp.h"
#include "Classes/floors/Bubbles.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"

using namespace engine;

bool tapGreeting(GameFloor& storey, Vec2 place) {
    PlayerFigure& player = storey.building()->storeys().player;
    const Node* bubble = player.greetingBubble();
    if (player.storey() != &storey || !bubbleHolds(bubble, place) || !bubble->visible()) return false;
    const int gold = friendHelp::thank(player.greetingUuid());
    // No gold came, but the bubble was hit: the tap is taken and the bubble stays.
    if (!gold) return true;

    Person& figure = *player.figure();
    // Has to come before removeGreeting, as it needs the bubble's place.
    tapFlash(figure, bubble->position(), figure.z() + 2);
    player.removeGreeting();
    storey.showEarned(gold, 0, figure.position() + Vec2{0, 18});
    if (friendHelp::nextWaiting(interactionGreeting)) player.showGreeting();
    return true;
}

std::optional<Cell> floorCellAt(Vec2 place, int extension) {
    constexpr float depth = 180, slant = 400, rise = depth / slant;
    const auto [x, y] = place;
    const auto left = float(100 * Cell::firstOpen(extension)),
               right = float(100 * (Cell::lastOpen(extension) + 1));
    // The floor is a parallelogram leaning right by 400 over its depth of 180: a triangle at the
    // left, the full middle, a triangle at the right.
    const bool onFloor = (x > left && x < left + slant && y < rise * (x - left)) ||
                         (x > left + slant && x < right) ||
                         (x > right && x < right + slant && y > rise * (x - right));
    if (y >= depth || !onFloor) return {};
    // Undoes the slant: (900, 90) is in row 5, and 900 - 200 leaves column 7.
    return Cell{int((x - y * 2.2222223f) / 100), int(y / 18)};
}

bool tapFloor(GameFloor& storey, Vec2 place) {
    const std::optional<Cell> cell = floorCellAt(place, storey.getExtending());
    // Whether the figure finds a way there does not change the answer.
    if (cell) storey.building()->storeys().player.goTo(storey, *cell);
    return cell.has_value();
}
