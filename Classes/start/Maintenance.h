#pragma once

#include "engine/Geometry.h"

// Corners of the start-up screen that nothing marks, for who looks after the game: they wipe the cache, and
// show or delete the log of errors.
void maintain(engine::Vec2 touch);

// Hands the log of errors over to the server.
void sendErrorLog();
