#include "Classes/minigames/sports/SportFloor.h"

SportFloor::SportFloor(const FloorData& record) : GameFloor(record) {}
