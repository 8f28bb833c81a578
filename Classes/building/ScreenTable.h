#pragma once

#include "Classes/ui/Screens.h"
#include "Classes/ui/UpperLayer.h"

#include <array>

// Which popup shows each destination, and what opening it does to the building.
class ScreenTable : public Screens {
public:
    explicit ScreenTable(Building& building) : building_(building) {}

    UpperLayer* open(const Destination& destination, std::function<void()> closed) override;

private:
    UpperLayer* find(size_t kind) const override;

    Building& building_;
    std::array<engine::Weak<UpperLayer>, std::variant_size_v<Destination>> open_;
};
