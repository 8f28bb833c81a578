#pragma once

#include "Classes/ui/UpperLayer.h"

#include <vector>

class GameFloor;

// The board that opens at a storey's sign: what the storey is worth, its stands and its two cards.
class FloorInfoLayer : public UpperLayer {
public:
    explicit FloorInfoLayer(const GameFloor& storey);

protected:
    void touchBegan(const engine::Touch& touch) override;
    void touchEnded(const engine::Touch& touch) override;

private:
    void createFloorInfoUI(const GameFloor& storey);
    void showShop(const GameFloor& storey);
    void showSport();
    void openDrawCardLayer();

    const int floorLevel;
    engine::Ref<engine::Node> infoBoard;
    std::vector<engine::Rect> cardSlots_; // on the board
};
