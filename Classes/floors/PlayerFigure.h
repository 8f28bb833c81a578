#pragma once

#include "Classes/floors/Cell.h"
#include "engine/Ref.h"

#include <string>

class GameFloor;
class Person;
class Storeys;
namespace engine {
class Node;
}

// The one figure of the player in the building: it walks where the player taps, from storey to storey, and
// carries the greeting of a friend who has been here.
class PlayerFigure {
public:
    explicit PlayerFigure(Storeys& storeys) : storeys_(storeys) {}

    // None while it stands on no storey.
    Person* figure() const;
    GameFloor* storey() const;

    // At the front left of the first storey, when the own building has been loaded.
    void loadUserAvatar();
    // The player has tapped this cell: one of the next three, as it fits.
    void goTo(GameFloor& storey, Cell cell);
    void clickedAndMovedAvatar(GameFloor& storey, Cell cell); // walks, on its own storey
    void moveAvatar_X_Y(GameFloor& storey, Cell cell);        // comes from another
    void moveAvatar(GameFloor& storey, engine::Vec2 place, int z);
    void remove();

    // The bubble of the first greeting that waits, unless it carries one.
    void showGreeting();
    void removeGreeting();
    engine::Node* greetingBubble() const;
    const std::string& greetingUuid() const { return greetingUuid_; }

    // Dresses it and every other figure of the player anew, and reports the look.
    void changeCharacter();
    // In front of what stands in its row.
    void updateDepth();

private:
    void standOn(GameFloor& storey, Person* figure, engine::Vec2 place, int z);

    Storeys& storeys_;
    engine::Weak<Person> figure_;
    engine::Weak<engine::Node> bubble_;
    std::string greetingUuid_;
};
