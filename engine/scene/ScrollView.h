#pragma once

// A window onto a larger node, which moves under the finger.

#include "engine/scene/Layer.h"

namespace engine {

// The very node it is given moves, along the scrolling axis alone. On release it runs back to cover the view;
// content shorter than the view rests at the top, narrower content at the left. The game may move the content
// itself: nothing is clamped behind its back. The touches stay with everyone else too.
class ScrollView : public Layer {
public:
    enum class Axis { Horizontal, Vertical, Both };

    // Without a content an empty layer as large as the view is made.
    explicit ScrollView(Size view, Node* content = nullptr, Axis axis = Axis::Both);

    Node* content() const { return content_; }
    void setContent(Node* content);
    // The content's size counts before its scaling, as with every node.
    Size contentSize() const { return content_->size(); }
    void setContentSize(Size size) { content_->setSize(size); }
    Axis axis() const { return axis_; }
    // Where the content's corner stands in the view.
    Vec2 offset() const { return content_->box().corner(); }
    void setOffset(Vec2 offset, float seconds = 0);
    // The offsets between which the content covers the view.
    Vec2 lowestOffset() const;
    Vec2 highestOffset() const;
    // Off keeps the content within these offsets also under the finger.
    void setBounces(bool bounces) { bounces_ = bounces; }
    void setTouchEnabled(bool enabled);
    bool touchEnabled() const { return touchEnabled_; }
    // True once the finger that holds the content has moved too far for a tap.
    bool dragging() const { return dragging_; }
    // Called whenever the view has moved the content, also for setOffset.
    void setScrolled(std::function<void(ScrollView&)> scrolled) { scrolled_ = std::move(scrolled); }

    // Whether a scroll view above the node clips this place away: a touch there is not meant for the node.
    static bool clipsAway(const Node& node, Vec2 world);

    void visit(Canvas& canvas, const Transform& parent, Color tint) override;

protected:
    void onEnter() override;
    void onExit() override;

private:
    bool holds(Vec2 world) const;
    bool touchBegan(Touch& touch);
    void touchMoved(const Touch& touch);
    void dropTouch();

    Vec2 covering(Vec2 offset) const;
    void put(Vec2 offset);
    void drag(Vec2 way);
    void runBack();
    void step(float dt);
    void glide(float dt);
    void approach(float dt);

    Ref<Node> content_;
    Axis axis_;
    std::function<void(ScrollView&)> scrolled_;
    Ref<Touch> touch_;
    Vec2 dragged_; // since the last step
    Vec2 speed_;   // of the finger, then of the content by itself
    Vec2 target_;
    float toTarget_ = 0; // seconds
    Vec2 left_;          // where the view left the content
    bool touchEnabled_ = true, bounces_ = true, dragging_ = false;
};

} // namespace engine
