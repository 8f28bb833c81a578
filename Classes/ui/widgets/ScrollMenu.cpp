/*
 * Treats a touch that ends more than 30 from its press, on either axis, as cancelled.
 */
#include "Classes/ui/widgets/ScrollMenu.h"

#include "Classes/ui/widgets/Controls.h"

using namespace engine;

ScrollMenu::ScrollMenu(std::vector<MenuItem*> items) : Menu(std::move(items)) { setSwallows(false); }

void ScrollMenu::touchEnded(Touch& touch) {
    stayedWithin(touch, tapLimit) ? Menu::touchEnded(touch) : touchCancelled(touch);
}
