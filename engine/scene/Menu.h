#pragma once

// Menus and their items. An item that takes a press keeps the touch from everything below.

#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"

#include <functional>
#include <vector>

namespace engine {

// A picture that is pressed, left and let go. The pictures are nodes: sprites, labels or whole groups. They
// lie corner on corner under the item's other children; the normal one gives the item its size.
class MenuItem : public Node {
public:
    using Chosen = std::function<void(MenuItem&)>;

    MenuItem(Node* normal, Node* pressed, Chosen chosen)
        : MenuItem(normal, pressed, nullptr, std::move(chosen)) {}
    MenuItem(Node* normal, Node* pressed, Node* disabled, Chosen chosen);

    void setNormal(Node* picture);
    void setPressed(Node* picture);
    void setDisabled(Node* picture);
    Node* normal() const { return normal_; }
    Node* pressed() const { return pressed_; }
    Node* disabled() const { return disabled_; }

    void setChosen(Chosen chosen) { chosen_ = std::move(chosen); }
    void setEnabled(bool enabled);
    bool enabled() const { return enabled_; }
    bool isPressed() const { return isPressed_; }

    virtual void press();
    virtual void unpress();
    virtual void choose();

private:
    void set(Ref<Node>& slot, Node* picture);
    void showPicture();

    Ref<Node> normal_, pressed_, disabled_;
    Chosen chosen_;
    bool enabled_ = true, isPressed_ = false;
};

// Its children of the kind MenuItem take touches, topmost first. As large as the screen, with its corner in
// the screen's middle until it is placed: at (0, 0) its items stand where their positions say. Passes its
// colour and opacity on.
class Menu : public Layer {
public:
    explicit Menu(std::vector<MenuItem*> items = {});

    void setEnabled(bool enabled) { enabled_ = enabled; }
    bool enabled() const { return enabled_; }
    // Off lets the touches of an item through to the listeners below.
    void setSwallows(bool swallows);

protected:
    void onEnter() override;
    void onExit() override;
    // What the menu does with a touch, one at a time; a subclass may do something else first, or instead.
    virtual bool touchBegan(Touch& touch);
    virtual void touchMoved(Touch& touch);
    virtual void touchEnded(Touch& touch);
    virtual void touchCancelled(Touch& touch);
    MenuItem* selected() const { return selected_; }

private:
    bool takes(const MenuItem& item) const;
    MenuItem* itemAt(Vec2 world) const;
    void select(MenuItem* item);
    void dropTouch();
    void listenToTouches();

    Ref<Touch> touch_; // that began on an item
    Ref<MenuItem> selected_;
    ListenerId listening_ = 0;
    bool enabled_ = true, swallows_ = true;
};

} // namespace engine
