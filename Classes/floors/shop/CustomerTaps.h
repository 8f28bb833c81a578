#pragma once

#include "engine/Geometry.h"

class VozaziFloor;

// The player takes a tip or an order, calls an angry customer back, or greets a regular. The place is one of
// the object layer; false when nobody asks for a tap there.
bool tapCustomer(VozaziFloor& shop, engine::Vec2 place);
