#pragma once

#include "Classes/floors/furniture/PlacementGrid.h"
#include "engine/scene/Sprite.h"

// While a piece is edited: its footprint, and which cells of the storey are free for it. They go with this.
class Shadows {
public:
    explicit Shadows(engine::Node& layer);
    ~Shadows();

    void setShadow(const PlacementGrid& grid, const ItemData& item);

private:
    void setTotalShadow(const PlacementGrid& grid, int category);

    engine::Ref<engine::Sprite> footprint_;
    engine::Ref<engine::Node> cells_;
};
