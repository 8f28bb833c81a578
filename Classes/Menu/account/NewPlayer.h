#pragma once

// The records that the server needs of a new player.

#include "engine/Ref.h"

#include <functional>

struct Look;

// Of the one whose id is the game's by now. The screen that asks goes on when all is there.
void createNewPlayer(const Look& look, engine::Counted& screen, std::function<void()> created);
