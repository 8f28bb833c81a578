#include "Classes/floors/shop/VozaziFloor.h"

VozaziFloor::VozaziFloor(const FloorData& record) : GameFloor(record) {}
