#pragma once

#include "Classes/ui/widgets/ClickingLayer.h"

#include <array>

class VozaziFloor;
struct Card;
namespace engine {
class ScrollView;
}

// What a shop's seller can make, and what a display of each of the six times would take and bring. Its button
// leads on to the set-up, which begins with the stand that was tapped.
class DisplayListLayer : public ClickingLayer {
public:
    // A guided one takes no touches.
    DisplayListLayer(VozaziFloor& shop, std::string standUuid, bool guided);

    // From 0 up; one that the seller doesn't open is left alone.
    void check_time_visible(int mode);
    void setUI_display_mode();
    void Exit_displayLayer();

private:
    void setUI();
    void addTime(int mode);
    void setList();
    void addList(int food, int row, const Card& seller);

    const engine::Ref<VozaziFloor> shop_;
    const std::string standUuid_;
    int displayMode_ = 0;
    std::array<engine::Node*, 6> timeCheck_{};
    engine::ScrollView* listScroll_ = nullptr;
};
