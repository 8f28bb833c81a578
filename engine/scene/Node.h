#pragma once

// A place in the scene graph: the base of everything that shows, and by itself a holder for others.

#include "engine/Geometry.h"
#include "engine/Ref.h"
#include "engine/scene/Events.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

class Action;
class Canvas;

// Where and how a child stands in its parent. What is left out stays as the child has it.
struct Placing {
    Vec2 at;
    std::optional<Vec2> anchor = {};
    std::optional<int> z = {}, tag = {};
    std::optional<float> scale = {};
};

class Node : public Counted {
public:
    static constexpr int noTag = -1;

    Node();

    // --- Tree. A child without a z-order of its own in the call keeps the one it has; one that has another
    // parent leaves it first. None is no child: a missing picture adds nothing.
    void add(Node* child);
    void add(Node* child, int z);
    void add(Node* child, int z, int tag);
    void add(Node* child, int z, std::string name);
    // Adds a child at its place, and gives it back:
    //   coin_ = panel->put(Sprite::file("UI/Coin.png"), {.at = {40, 20}, .z = 2});
    template<class T> T* put(T* child, const Placing& placing) { return putNode(child, placing), child; }
    // Takes the node out of its parent and ends the actions, schedules and listeners of it and all below.
    void remove();
    // Takes it out only; its actions and schedules wait until it is in a scene again.
    void detach();
    void removeAll();
    void removeAllTagged(int tag);
    Node* parent() const { return parent_; }
    // The first direct child in drawing order, or none.
    Node* child(int tag) const;
    Node* child(std::string_view name) const;
    template<class T> T* child(int tag) const { return dynamic_cast<T*>(child(tag)); }
    template<class T> T* child(std::string_view name) const { return dynamic_cast<T*>(child(name)); }
    // A copy in drawing order: the walk survives whatever its body adds or removes.
    std::vector<Ref<Node>> children() const;
    size_t childCount() const { return children_.size(); }

    int z() const { return z_; }
    // Puts the node on top of those that already have this order.
    void setZ(int z);
    // Siblings are drawn by their z-order, then by their arrival.
    std::pair<int, int> order() const { return {z_, arrival_}; }
    // Lifts the node alone over everything whose global order is lower; most nodes have 0.
    float globalZ() const { return globalZ_; }
    void setGlobalZ(float z) { globalZ_ = z; }
    int tag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    const std::string& name() const { return name_; }
    void setName(std::string name) { name_ = std::move(name); }

    // --- Place and look
    Vec2 position() const { return position_; }
    void setPosition(Vec2 p) { position_ = p, moved(); }
    void setPosition(float x, float y) { setPosition(Vec2{x, y}); }
    void setX(float x) { setPosition({x, position_.y}); }
    void setY(float y) { setPosition({position_.x, y}); }
    // In shares of the size: (0, 0) is the lower-left corner, (1, 1) the upper-right one.
    Vec2 anchor() const { return anchor_; }
    void setAnchor(Vec2 a) { anchor_ = a, moved(); }
    void setAnchor(float x, float y) { setAnchor(Vec2{x, y}); }
    float scaleX() const { return scale_.x; }
    float scaleY() const { return scale_.y; }
    float scale() const { return scale_.x; }
    void setScale(float s) { setScale(s, s); }
    void setScale(float x, float y) { scale_ = {x, y}, moved(); }
    void setScaleX(float x) { setScale(x, scale_.y); }
    void setScaleY(float y) { setScale(scale_.x, y); }
    // Degrees, clockwise.
    float rotation() const { return rotation_; }
    void setRotation(float degrees) { rotation_ = degrees, moved(); }
    Vec2 skew() const { return skew_; }
    void setSkew(Vec2 degrees) { skew_ = degrees, moved(); }
    bool visible() const { return visible_; }
    void setVisible(bool visible) { visible_ = visible; }
    // 0 to 255.
    int opacity() const { return opacity_; }
    void setOpacity(int opacity);
    // The alpha of a colour is not read: that is the opacity.
    Color color() const { return color_; }
    void setColor(Color color) { color_ = color; }
    // Whether the children's own opacity and colour are multiplied by this node's. Off, but for menus.
    void passOpacity(bool pass) { passesOpacity_ = pass; }
    bool passesOpacity() const { return passesOpacity_; }
    void passColor(bool pass) { passesColor_ = pass; }
    // Before scaling.
    virtual Size size() const { return size_; }
    virtual void setSize(Size size) { size_ = size, moved(); }
    // In the parent's space, after scaling and turning.
    Rect box() const;

    // --- Spaces
    Transform toParentSpace() const;
    Transform toWorldSpace() const;
    Vec2 toWorld(Vec2 inNode) const { return toWorldSpace().apply(inNode); }
    Vec2 toNode(Vec2 inWorld) const { return toWorldSpace().inverse().apply(inWorld); }
    // Shown itself, and every ancestor too.
    bool shown() const;

    // --- Actions of this node. They run while it is in a scene; see Action.h.
    void run(const Action& action, int tag = noTag);
    void stopActions();
    void stopAction(int tag);
    bool acting() const;
    bool acting(int tag) const;

    // --- Schedules of this node, by name; an interval of 0 is every frame. They run while it is in a scene.
    void schedule(std::string_view name, float interval, std::function<void(float dt)> tick);
    void unschedule(std::string_view name);
    void unscheduleAll();
    bool scheduled(std::string_view name) const;

    // Stop and go on with the actions and schedules that run at that moment.
    void pause();
    void resume();

    // --- Listeners, called while the node is in the running scene and forgotten when it leaves.
    ListenerId listen(TouchListener listener);
    ListenerId listen(SingleTouchListener listener);
    ListenerId listenBack(std::function<void()> onBack);
    ListenerId listen(std::string event, std::function<void()> onEvent);
    void stopListening(ListenerId id);
    void stopListening();

    bool inScene() const { return inScene_; }
    bool gone() const override { return left_; }

    // Draws the node's own picture in its own space; children are drawn by the walk.
    virtual void draw(Canvas&) {}
    // Draws the node and everything below it. Nothing may be added or removed meanwhile.
    virtual void visit(Canvas& canvas, const Transform& parent, Color tint);
    // The text that a player reads here, if any.
    virtual std::string_view text() const { return {}; }

protected:
    ~Node() override;

    // Told inside the adding or removing, when the tree is already as it will be: parents enter before their
    // children and exit after them. Call the base's first.
    virtual void onEnter() {}
    virtual void onExit() {}
    // Layers stand by their lower-left corner and only scale and turn about their anchor.
    void standByCorner() { byCorner_ = true, moved(); }
    // To be called whenever size() has another answer.
    void moved() { placed_ = false; }
    // This node's colour and opacity after what its parents pass on.
    Color tint() const { return tint_; }

private:
    friend class Loop;

    void putNode(Node* child, const Placing& placing);
    void takeOut(bool forGood);
    void enter();
    static void leave(std::vector<Ref<Node>> nodes, bool forGood);
    void fallSilent(bool forGood, std::vector<Ref<Node>>& left);
    void endAll();
    template<class Listener> ListenerId addListener(Listener listener);
    const std::vector<Ref<Node>>& sorted() const;

    Node* parent_ = nullptr;
    mutable std::vector<Ref<Node>> children_;
    mutable bool sorted_ = true;
    int z_ = 0;
    int arrival_ = 0;
    float globalZ_ = 0;
    int tag_ = noTag;
    std::string name_;

    Vec2 position_, anchor_, scale_{1, 1}, skew_;
    Size size_;
    float rotation_ = 0;
    Color color_ = white;
    Color tint_ = white;
    uint8_t opacity_ = 255;
    bool visible_ = true;
    bool passesOpacity_ = false, passesColor_ = false;
    bool byCorner_ = false;
    bool inScene_ = false, left_ = false;
    bool busy_ = false; // may have actions, schedules or listeners to end

    mutable bool placed_ = false; // own_ fits the values above
    mutable Transform own_;
};

} // namespace engine
