#pragma once

// What the game shows only now and then, each one tap away. Pages register themselves:
//
//   static const gallery::Page notices{"Notices", {{"no gold", [](engine::Node& stage) { ... }}, ...}};

#include "engine/scene/Layer.h"

#include <functional>
#include <string>
#include <vector>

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

// Loads the interface texts first.
engine::Scene* scene();

} // namespace gallery
