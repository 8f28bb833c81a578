#pragma once

#include "engine/Geometry.h"
#include "engine/Ref.h"

#include <string>

class Building;
class Person;
namespace engine {
class Node;
}

// The owner of a building that is being visited, who walks in one of the shops and can be greeted once a day.
class Host {
public:
    explicit Host(Building& building) : building_(building) {}

    // When the building has been loaded. There is nobody in one without a shop.
    void appear();
    // A finger has left the screen here.
    void released(engine::Vec2 place);

private:
    void walkIn();
    void showReady();
    void showGreeted();
    // Then the figure begins its walk anew.
    void speak(const std::string& line, float seconds);
    bool isAt(engine::Vec2 place) const;
    void greet();

    Building& building_;
    engine::Weak<Person> visitorAvatar;
    engine::Weak<engine::Node> ready_; // the bubble, for as long as a tap is a greeting
    int visitorFloor = 0;
};
