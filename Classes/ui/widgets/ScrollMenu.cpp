#include "Classes/ui/widgets/ScrollMenu.h"

using namespace engine;

ScrollMenu::ScrollMenu(std::vector<MenuItem*> items) : Menu(std::move(items)) { setSwallows(false); }

void ScrollMenu::touchEnded(Touch& touch) {
    constexpr float tap = 30;
    const Vec2 way = touch.at() - touch.start();
    const bool dragged = std::abs(way.x) > tap || std::abs(way.y) > tap;
    dragged ? touchCancelled(touch) : Menu::touchEnded(touch);
}
