#pragma once

#include "engine/Layer.h"

// What the player sees first: the name of the game.
engine::Scene* firstScene();
