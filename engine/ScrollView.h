#pragma once

// A window onto a larger node, which moves under the finger.

#include "engine/Layer.h"

namespace engine {

// The very node it is given moves, along the scrolling axis alone. On release it runs back to cover the view;
// content shorter than the view rests at the top. The game may move the content itself: nothing is clamped
// behind its back.
class ScrollView : public Layer {
public:
    enum class Axis { Horizontal, Vertical, Both };

    // Without a content an empty layer is made.
    explicit ScrollView(Size view, Node* content = nullptr, Axis axis = Axis::Both);

    Node* content() const { return content_; }
    void setContent(Node* content);
    // The content's size counts before its scaling, as with every node.
    Size contentSize() const;
    void setContentSize(Size size);
    void setAxis(Axis axis) { axis_ = axis; }
    // Where the content's corner stands in the view.
    Vec2 offset() const;
    void setOffset(Vec2 offset, float seconds = 0);
    // The offsets between which the content covers the view.
    Vec2 lowestOffset() const;
    Vec2 highestOffset() const;
    // Off keeps the content within these offsets also under the finger.
    void setBounces(bool bounces) { bounces_ = bounces; }
    void setTouchEnabled(bool enabled);
    bool touchEnabled() const { return touchEnabled_; }
    bool dragging() const { return dragging_; }
    void setClips(bool clips) { clips_ = clips; }
    void setScrolled(std::function<void(ScrollView&)> scrolled) { scrolled_ = std::move(scrolled); }

    void visit(Canvas& canvas, const Transform& parent, Color tint) override;

protected:
    void onEnter() override;
    void onExit() override;

private:
    bool touchBegan(Touch& touch);
    void touchMoved(Touch& touch);
    void touchEnded(Touch& touch);
    void runBack();

    Ref<Node> content_;
    Axis axis_;
    std::function<void(ScrollView&)> scrolled_;
    Vec2 speed_;
    int finger_ = -1;
    bool touchEnabled_ = true, bounces_ = true, clips_ = true, dragging_ = false;
};

} // namespace engine
