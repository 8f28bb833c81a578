#pragma once

#include "Classes/floors/Floor.h"

// The highest storey while nothing has been opened on it.
class EmptyFloor : public Floor {
public:
    explicit EmptyFloor(int level);
};
