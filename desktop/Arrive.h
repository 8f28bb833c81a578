#pragma once

#include <string>

class Building;

namespace desktop {

class Player;

// None while it loads, or is frozen below the error box.
Building* standingBuilding();

// Waits until the building stands, and closes what opens by itself until nothing has for five seconds. A
// tutorial's highlight, which can't be closed, ends the wait as well. It also leaves what a script or
// `wander` has begun: a card pack, a cooking game, decorating.
void arrive(Player& player);
// The same until one of them shows this text; that one stays open.
void arriveAt(Player& player, const std::string& text);
// Leaves the top popup by the back key, or else by its likeliest button; stays if a page on the way shows
// this text.
void dismiss(Player& player, const std::string& unless = {});
// One step towards the normal view of a building that stands: out of the top popup, or of decorating.
void stepBack(Player& player);
// Meets the first quest that is under way and reaches the next level, both at this moment.
void succeed();
// Sets out for this player's building, as from the list of friends.
void visit(Player& player, const std::string& name);

// Waits until a tutorial's highlight takes taps, and taps its middle.
void tapGuide(Player& player, double seconds);
// Taps every highlight, to the end of the tutorial.
void followGuide(Player& player);
void startTutorial(Player& player, int id);

} // namespace desktop
