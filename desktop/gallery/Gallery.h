#pragma once

// What the game shows only now and then, each one tap away. Pages register themselves:
//
//   static const gallery::Page notices{"Notices", {{"no gold", [](engine::Node& stage) { ... }}, ...}};

#include "engine/scene/Layer.h"

#include <functional>
#include <string>
#include <vector>

class Person;
struct StoreyedBuilding;

namespace gallery {

struct Show {
    std::string name;
    // The stage is as large as the screen, and empty.
    std::function<void(engine::Node& stage)> show;
};

struct Page {
    Page(std::string name, std::vector<Show> shows);
    std::string name;
    std::vector<Show> shows;
};

// What cards refer to, one table after the other.
void loadCards(engine::Node& place, std::function<void()> loaded, size_t first = 0);

// A building for so many seconds, with this storey in view.
StoreyedBuilding& stand(engine::Node& stage, const std::vector<int>& kinds, int storey, float seconds,
                        float zoom = 0.55f);

// In any clothes, or in one of the nine sets.
Person* somePerson(int gender, int set = 0);

// Loads the interface texts first.
engine::Scene* scene();

} // namespace gallery
