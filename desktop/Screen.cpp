/*
 * Walks the node tree of the running scene in drawing order and lists what can be seen, each entry
 * with its box in screen coordinates, cut to what its parents let through. The finders and the
 * line of texts walk the tree anew on each call and filter that list, so its order, lowest first,
 * decides which match is the topmost. Entries point into the nodes and own nothing.
 */
#include "desktop/Screen.h"

#include "engine/Loop.h"
#include "engine/scene/ScrollView.h"
#include "engine/scene/TextBox.h"

using namespace engine;

namespace desktop {

namespace {

constexpr Rect wholeScreen{0, 0, Loop::design.w, Loop::design.h};

// What a node may show: nothing outside `window`, and nothing at all when its parents pass no opacity on.
struct View {
    Transform space;
    Rect window;
    // Set when this node isn't drawn for lack of opacity; it reaches the children only where the
    // node passes its opacity on.
    bool clear = false;
};

// Without an overlap the size is negative: spans 10 to 30 and 50 to 70 give x 50 and width -20.
// Further cuts can't make it positive again.
Rect common(const Rect& a, const Rect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::min(a.right(), b.right()) - x, std::min(a.top(), b.top()) - y};
}

Rect ownBox(const Node& node) { return {0, 0, node.size().w, node.size().h}; }

// The upright box around a clip's corners, so for a slanted polygon it is larger than what really
// shows.
Rect around(const std::vector<Vec2>& corners) {
    if (corners.empty()) return {};
    const auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
    const auto [bottom, top] = std::ranges::minmax(corners, {}, &Vec2::y);
    return {left.x, bottom.y, right.x - left.x, top.y - bottom.y};
}

// The part of its own space to which a node confines all below it.
std::optional<Rect> clipOf(const Node& node) {
    if (dynamic_cast<const ScrollView*>(&node)) return ownBox(node);
    if (auto* clip = dynamic_cast<const ClipNode*>(&node)) return around(clip->polygon());
    return {};
}

void add(const Node& node, const View& view, std::vector<Shown>& found) {
    const auto show = [&](Shown::Kind kind, std::string_view name) {
        const Rect box = common(view.space.apply(ownBox(node)), view.window);
        // A shade counts only if it covers more than nine tenths of the screen's area; for other
        // things any overlap will do.
        const bool enough = kind == Shown::shade ? box.w * box.h > 0.9f * wholeScreen.w * wholeScreen.h
                                                 : box.w > 0 && box.h > 0;
        if (enough) found.push_back({kind, name, box, &node});
    };
    // A picture may bear a text too.
    auto* sprite = dynamic_cast<const Sprite*>(&node);
    if (sprite && sprite->picture()) show(Shown::picture, sprite->picture().name);
    if (!sprite && dynamic_cast<const TextBox*>(&node)) {
        show(Shown::textBox, {}); // it has a label for its text
    } else if (!node.text().empty()) {
        auto* label = dynamic_cast<const Label*>(&node);
        // A label of font size 0 has a text but shows nothing.
        if (!label || label->fontSize() > 0) show(Shown::text, node.text());
    } else if (!sprite && dynamic_cast<const ColorLayer*>(&node)) {
        show(Shown::shade, {});
    }
}

// In drawing order.
void walk(const Node& node, View view, std::vector<Shown>& found) {
    if (!node.visible()) return;
    view.space = view.space * node.toParentSpace();
    // Set even if the parent was opaque, and never unset here: a clear node stays clear whatever
    // its own opacity.
    view.clear |= node.opacity() == 0;
    if (node.childCount() == 0) return view.clear ? void() : add(node, view, found);
    if (const auto clip = clipOf(node)) view.window = common(view.window, view.space.apply(*clip));

    const auto children = node.children();
    // Children below zero are drawn before their parent, the others after it: with z -1, 0 and 2
    // the order is -1, the node, 0, 2. This relies on children() coming in rising z.
    const auto front = std::ranges::find_if(children, [](const auto& child) { return child->z() >= 0; });
    const View below{view.space, view.window, view.clear && node.passesOpacity()};
    for (auto child = children.begin(); child != front; ++child) walk(**child, below, found);
    if (!view.clear) add(node, view, found);
    for (auto child = front; child != children.end(); ++child) walk(**child, below, found);
}

// From the left, and those one above the other from the top.
void sortInColumns(std::vector<Shown>& all) {
    constexpr float leeway = 2; // for what rounding has moved aside
    const auto x = [](const Shown& shown) { return shown.box.middle().x; };
    std::ranges::stable_sort(all, {}, x);
    for (auto column = all.begin(); column != all.end();) {
        // A column is measured from its leftmost member, not from neighbour to neighbour: middles
        // at 100, 101.5 and 103 make the columns 100 with 101.5, and 103 alone.
        const auto next = std::find_if(column, all.end(),
                                       [&](const Shown& shown) { return x(shown) > x(*column) + leeway; });
        // Negated, as y grows upwards and the top one is to come first.
        std::ranges::stable_sort(column, next, {}, [](const Shown& shown) { return -shown.box.middle().y; });
        column = next;
    }
}

} // namespace

std::vector<Shown> onScreen() {
    std::vector<Shown> found;
    if (loop().scene()) walk(*loop().scene(), {{}, wholeScreen}, found);
    const auto lift = [](const Shown& shown) { return shown.node->globalZ(); };
    // The global z outranks the tree's order; the stable sort keeps that order among equals.
    if (!std::ranges::is_sorted(found, {}, lift)) std::ranges::stable_sort(found, {}, lift);
    return found;
}

std::optional<Shown> findText(std::string_view part) {
    std::optional<Shown> found;
    // Each hit replaces the one before, so the last and topmost remains.
    for (const Shown& shown : onScreen())
        if (shown.kind == Shown::text && shown.name.find(part) != part.npos) found = shown;
    return found;
}

// "?" stands for any one letter, for pictures that are chosen by chance.
static bool endsIn(std::string_view name, std::string_view ending) {
    return name.size() >= ending.size() &&
           std::ranges::equal(name.substr(name.size() - ending.size()), ending,
                              [](char is, char wanted) { return wanted == '?' || is == wanted; });
}

std::optional<Shown> findPicture(std::string_view ending, std::optional<int> nth) {
    auto all = onScreen();
    std::erase_if(all, [&](const Shown& s) { return s.kind != Shown::picture || !endsIn(s.name, ending); });
    if (nth) sortInColumns(all);
    // Without nth this is the last match, the topmost. No match gives 0, and a negative nth
    // becomes a huge number; both fail the range check below.
    const size_t number = nth ? size_t(*nth) : all.size();
    return number >= 1 && number <= all.size() ? std::optional(all[number - 1]) : std::nullopt;
}

std::string textsOnScreen() {
    std::string line;
    for (const Shown& shown : onScreen()) {
        if (shown.kind != Shown::text) continue;
        line += line.empty() ? "\"" : " \"";
        for (const char letter : shown.name) letter == '\n' ? line += "\\n" : line += letter;
        line += '"';
    }
    return line.empty() ? "no text" : line;
}

} // namespace desktop
