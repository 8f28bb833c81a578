/*
 * Lays equal cells in lanes on a sheet that hangs from the top of the scrolling content. Appending
 * and clearing both fit the content to the number of cells, and filling appends through the
 * scheduler. While drawing, cells far from the window are hidden for a moment.
 */
#include "Classes/ui/widgets/ClippedList.h"

#include <algorithm>

using namespace engine;

ClippedList::ClippedList(const Layout& layout)
    : ScrollView({layout.window.w, layout.window.h}, nullptr, layout.axis), layout_(layout),
      sheet_(make<Node>()) {
    setPosition(layout.window.corner());
    content()->add(sheet_);
    fitContent();
}

void ClippedList::appendNode(Node* cell) {
    if (!cell) return;
    const auto along = float(count() / layout_.lanes), across = float(count() % layout_.lanes);
    const Vec2 steps = axis() == Axis::Horizontal ? Vec2{along, across} : Vec2{across, along};
    sheet_->put(cell, {.at = {layout_.first.x + steps.x * layout_.pitch.w,
                              -layout_.first.y - steps.y * layout_.pitch.h}});
    cells_.emplace_back(cell);
    fitContent();
}

// It grows to the right or downward: what shows stays where it is.
void ClippedList::fitContent() {
    // Rounded up, so 7 cells in 3 lanes take 3 lines.
    const auto lines = float((count() + layout_.lanes - 1) / layout_.lanes);
    Size whole = size();
    if (axis() == Axis::Horizontal)
        whole.w = std::max(whole.w, lines * layout_.pitch.w);
    else
        whole.h = std::max(whole.h, lines * layout_.pitch.h);
    // Height is added at the top. Growing from 300 to 400 lowers the content by 100 and raises the
    // sheet in it by 100, so the cells stay put.
    if (const float grown = whole.h - contentSize().h; grown != 0)
        content()->setY(content()->position().y - grown);
    setContentSize(whole);
    sheet_->setY(whole.h);
}

void ClippedList::fill(int count, std::function<Node*(int)> make, std::function<void()> done) {
    unschedule("fill");
    schedule("fill", 0, [=, this, next = 0](float) mutable {
        if (next < count) return appendNode(make(next++));
        // Unscheduling may destroy this closure and its `done`, so a copy is run. It comes last
        // and can start another fill.
        const auto last = done;
        unschedule("fill");
        if (last) last();
    });
}

void ClippedList::clear() {
    unschedule("fill");
    sheet_->removeAll();
    cells_.clear();
    fitContent();
    setOffset({});
}

void ClippedList::setScrolled(Vec2 way) {
    const Vec2 wanted = start() + way, lowest = lowestOffset(), highest = highestOffset();
    setOffset({std::clamp(wanted.x, lowest.x, highest.x), std::clamp(wanted.y, lowest.y, highest.y)});
}

// A list may hold hundreds of cells and shows a handful. The margin is for what sticks out of a cell.
void ClippedList::visit(Canvas& canvas, const Transform& parent, Color tint) {
    const Vec2 corner = Vec2{} - offset() - sheet_->position();
    const auto [w, h] = layout_.pitch;
    const Rect near{corner.x - w, corner.y - h, size().w + 2 * w, size().h + 2 * h};
    // Only cells that were visible are noted, so one hidden by its owner stays hidden afterwards.
    std::vector<Node*> far;
    for (Node* each : cells_)
        if (each->visible() && !near.meets(each->box())) far.push_back(each);
    for (Node* each : far) each->setVisible(false);
    ScrollView::visit(canvas, parent, tint);
    for (Node* each : far) each->setVisible(true);
}
