#pragma once

// Work that ends by the game clock. Each is an interaction record.

#include "Classes/data/records/InterActionData.h"

// The widening of this floor, or with 0 the new storey; none when no such work is under way.
const InterActionData* buildingWork(int floor);
// Pays diamonds, and the work is over. False, and nothing done, when that would take the last one.
bool finishWork(InterActionData work, int diamonds);
