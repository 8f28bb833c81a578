#pragma once

// The tables that are seen as soon as they are read: whose building it is, its storeys, and what stands
// there.

#include "Classes/building/load/Loaders.h"

void readUser(Site site, std::string_view answer);
void readFloors(Site site, std::string_view answer);
void readFurniture(Site site, std::string_view answer);
