#pragma once

#include "engine/scene/Layer.h"

#include <functional>

// Starts the game anew: the running scene goes, with all that belongs to it.
void restartGame();
// It starts with the scene that this makes.
void restartWith(std::function<engine::Scene*()> first);
