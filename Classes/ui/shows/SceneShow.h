#pragma once

#include "engine/scene/Node.h"

#include <string_view>

// A scene file of which one sequence plays.
struct SceneShow {
    engine::Node* node = nullptr; // stands by its middle; none for a missing file
    float seconds = 0;            // of the sequence
};

SceneShow playScene(std::string_view file, std::string_view sequence);
// On a stage, which it leaves when the sequence has ended.
SceneShow playSceneOnce(engine::Node& stage, std::string_view file, std::string_view sequence,
                        engine::Vec2 place, int z = 0);
