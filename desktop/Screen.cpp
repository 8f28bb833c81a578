#include "desktop/Screen.h"

#include "engine/Loop.h"
#include "engine/scene/Label.h"
#include "engine/scene/ScrollView.h"
#include "engine/scene/TextBox.h"

using namespace engine;

namespace desktop {

namespace {

struct Found {
    float order;
    ShownText text;
};

// What a node may show: nothing outside `window`, and nothing at all when its parents pass no opacity on.
struct View {
    Rect window;
    bool clear = false;
};

Rect worldBox(const Node& node) {
    return node.toWorldSpace().apply(Rect{0, 0, node.size().w, node.size().h});
}

Rect common(const Rect& a, const Rect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::min(a.right(), b.right()) - x, std::min(a.top(), b.top()) - y};
}

void add(const Node& node, const Rect& window, std::vector<Found>& found) {
    if (node.text().empty() || dynamic_cast<const TextBox*>(&node)) return; // the box has a label for it
    if (auto* label = dynamic_cast<const Label*>(&node); label && label->fontSize() == 0) return;
    const Rect box = common(worldBox(node), window);
    if (box.w >= 0 && box.h >= 0) found.push_back({node.globalZ(), {std::string(node.text()), box}});
}

// In drawing order.
void walk(const Node& node, View view, std::vector<Found>& found) {
    if (!node.visible()) return;
    view.clear |= node.opacity() == 0;
    if (auto* scroll = dynamic_cast<const ScrollView*>(&node); scroll && scroll->clips())
        view.window = common(view.window, worldBox(node));

    const auto children = node.children();
    const auto front = std::ranges::find_if(children, [](const auto& child) { return child->z() >= 0; });
    const View below{view.window, view.clear && node.passesOpacity()};
    for (auto child = children.begin(); child != front; ++child) walk(**child, below, found);
    if (!view.clear) add(node, view.window, found);
    for (auto child = front; child != children.end(); ++child) walk(**child, below, found);
}

} // namespace

std::vector<ShownText> shownTexts(const Node& scene) {
    std::vector<Found> found;
    walk(scene, {{0, 0, Loop::design.w, Loop::design.h}}, found);
    std::ranges::stable_sort(found, {}, &Found::order);
    std::vector<ShownText> texts;
    for (auto& [order, text] : found) texts.push_back(std::move(text));
    return texts;
}

} // namespace desktop
