#pragma once

#include "Classes/data/rules/Gacha.h"
#include "Classes/ui/UpperLayer.h"

// One prize of a machine's list, with its name and description; an item also with what it adds to a storey.
class PrizeDetail : public UpperLayer {
public:
    explicit PrizeDetail(const gacha::Prize& prize);
};
