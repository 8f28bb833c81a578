#include "Classes/floors/ShopLayer.h"

ShopLayer::ShopLayer() : Floor(0) { buildWalls(); }
