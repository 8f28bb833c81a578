/*
 * Makes small nodes ready for placing on a screen of 1280 by 720, twice screenMiddle, and keeps no
 * state of its own.
 */
#include "Classes/ui/widgets/Layout.h"

#include "Classes/StoreVal.h"
#include "engine/actions/Action.h"
#include "engine/scene/Layer.h"

#include <algorithm>

using namespace engine;

Vec2 keptOnScreen(Vec2 middle, const Node& picture) {
    // A picture 200 wide may stand from x = 100 to 1180, so 1250 becomes 1180. It must not be
    // larger than the screen, or the bounds of the clamp would cross.
    const Vec2 nearest = middleOf(picture), furthest = screenMiddle * 2 - nearest;
    return {std::clamp(middle.x, nearest.x, furthest.x), std::clamp(middle.y, nearest.y, furthest.y)};
}

Sprite* sprite(std::string_view file) { return make<Sprite>(file.empty() ? Frame{} : pictures().file(file)); }

std::string inLanguage(std::string name) { return StoreVal::shared()->getSpritelanguage(std::move(name)); }

Node* touchArea(Node& on, Rect area) {
    Node* node = on.put(make<Node>(), {.at = area.corner(), .anchor = byCorner});
    node->setSize({area.w, area.h});
    return node;
}

// Somewhat larger than the screen, so no edge stays bright.
Node* makeShade() { return make<ColorLayer>(Color{0, 0, 0, 100}, Size{1300, 800}); }

Node* makeRays(int opacity) {
    Sprite* rays = sprite("UI/Dialog/LevelUp/Levelup_BG_2.png");
    rays->setPosition(screenMiddle);
    rays->setOpacity(opacity);
    rays->run(act::forever(act::turnBy(10, 720)));
    return rays;
}
