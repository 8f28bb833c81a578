#pragma once

#include "engine/scene/Node.h"

// A heart that swells and fades among five twinkles.
void burstHeart(engine::Node& stage, engine::Vec2 place);
