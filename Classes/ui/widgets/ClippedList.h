#pragma once

#include "engine/scene/ScrollView.h"

// A row, a column or a grid of equal cells that scrolls in a window. What the window hides is neither drawn
// nor touched, so a cell, or a button on it, is an ordinary `Control`; a `tapLimit` tells its tap from a
// drag.
class ClippedList : public engine::ScrollView {
public:
    struct Layout {
        engine::Rect window; // in the list's parent
        Axis axis = Axis::Vertical;
        engine::Size pitch;
        // The first cell's position, to the right of the window's upper-left corner and below it.
        engine::Vec2 first;
        int lanes = 1; // cells side by side, across the scrolling
    };
    explicit ClippedList(const Layout& layout);

    template<class T> T* append(T* cell) { return appendNode(cell), cell; }
    // Appends so many over the next frames, one in each, and then runs `done`. None leaves no gap. A list
    // that is cleared, or filled anew, drops what was still to come.
    void fill(int count, std::function<engine::Node*(int)> make, std::function<void()> done = nullptr);
    // Back at its start, too.
    void clear();

    int count() const { return int(cells_.size()); }
    engine::Node* cell(int index) const { return cells_[index]; }
    // How far it is from its start. A list that is filled anew goes back there, as far as it still reaches.
    engine::Vec2 scrolled() const { return offset() - start(); }
    void setScrolled(engine::Vec2 way);
    // What is added here scrolls with the cells, in their space.
    engine::Node* sheet() const { return sheet_; }

    void visit(engine::Canvas& canvas, const engine::Transform& parent, engine::Color tint) override;

private:
    void appendNode(engine::Node* cell);
    void fitContent();
    engine::Vec2 start() const { return {highestOffset().x, lowestOffset().y}; }

    Layout layout_;
    engine::Node* sheet_; // hangs from the content's upper-left corner
    std::vector<engine::Ref<engine::Node>> cells_;
};
