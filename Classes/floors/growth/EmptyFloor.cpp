#include "Classes/floors/growth/EmptyFloor.h"

EmptyFloor::EmptyFloor(int level) : Floor(level) { buildWalls(); }
