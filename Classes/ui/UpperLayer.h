#pragma once

// The base of every popup over the building: its touches, its back key and the mode that it leaves behind.

#include "Classes/ui/Building.h"
#include "Classes/ui/widgets/Controls.h"
#include "engine/scene/Layer.h"

class UpperLayer : public engine::Layer {
public:
    // A popup goes on the stack. A part, such as a page, or a box beside which its popup's tabs go on
    // working, hears touches together with the popup that it stands in, or else with the building; and no
    // back key.
    enum Standing { popup, part };
    explicit UpperLayer(Standing standing = popup) : standing_(standing) {}

    // While off, it takes neither touches nor the back key, and lets none through. It takes none either while
    // the building asks whether to leave the game, or an error box is open.
    void setTouchEnabled(bool enabled) { touchEnabled_ = enabled; }
    bool touchEnabled() const { return touchEnabled_; }
    // The same for as long as someone keeps this; its parts wait with it.
    [[nodiscard]] Hold hold();
    // And the building's circle turns meanwhile.
    [[nodiscard]] Hold busy();

    // Removes it. The last popup to go leaves the building in this mode.
    void close(int mode = modeReturn);
    std::function<void()> closed; // runs after that

    // It has not been asked for.
    bool cameByItself = false;
    // Closes it. Only who has asked for it hears why; otherwise it comes again with the next start.
    void cantLoad();

    // A popup appears whole, once its pictures are painted; all else goes on for those few frames.
    void visit(engine::Canvas& canvas, const engine::Transform& parent, engine::Color tint) override;

protected:
    void onEnter() override;
    void onExit() override;

    // Its own touches: one finger at a time, of which it has heard the press. The base gives them to the
    // controls.
    virtual void touchBegan(const engine::Touch& touch) { controls.began(touch); }
    virtual void touchMoved(const engine::Touch&) {}
    virtual void touchEnded(const engine::Touch& touch) { controls.ended(touch); }
    virtual void touchCancelled(const engine::Touch&) { controls.cancelled(); }
    // What it does whenever it is closed, while it still stands in the building.
    virtual void closing() {}
    // The back key, while touches are on.
    virtual void backPressed() { close(); }

    // For one that has shown only its circle so far, or turns to another page, and for what a part shows in
    // its place. The old picture stays until then.
    void appearAnew();

    Building* building() const { return buildingOf(this); }
    Controls controls;

private:
    // Itself, the popup that a part stands in, or none.
    UpperLayer* stacked();
    bool hears();
    // Its finger, when it is among these.
    engine::Touch* own(const engine::Touches& touches) const;
    void release(const engine::Touches& touches, bool cancelled);

    const Standing standing_;
    engine::Ref<engine::Touch> finger_;
    std::weak_ptr<void> held_;
    std::weak_ptr<void> painting_;
    int waits_ = 0; // for its pictures
    bool touchEnabled_ = true;
};
