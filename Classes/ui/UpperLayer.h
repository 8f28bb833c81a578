#pragma once

// The base of every popup over the building: its touches, its back key and the mode that it leaves behind.

#include "Classes/ui/Building.h"
#include "Classes/ui/widgets/Controls.h"
#include "engine/scene/Layer.h"

class UpperLayer : public engine::Layer {
public:
    // While off, the popup takes neither touches nor the back key. It takes none either while a question
    // stands on it, the building asks whether to leave the game, or an error box is open.
    void setTouchEnabled(bool enabled) { touchEnabled_ = enabled; }
    bool touchEnabled() const { return touchEnabled_; }

    // Sets the building's mode 7 and removes the popup. False, and nothing done, when it stands neither on
    // the building nor on its display.
    bool close();

protected:
    void onEnter() override;

    // The popup's own touches: one finger at a time, of which it has heard the press. The base gives them to
    // the controls.
    virtual void touchBegan(const engine::Touch& touch) { controls.began(touch); }
    virtual void touchMoved(const engine::Touch&) {}
    virtual void touchEnded(const engine::Touch& touch) { controls.ended(touch); }
    virtual void touchCancelled(const engine::Touch&) { controls.cancelled(); }
    // The back key, while touches are on.
    virtual void backPressed() { close(); }

    Building* building() const { return buildingOf(this); }
    Controls controls;

private:
    friend class ConfirmBox;
    static constexpr const char* questionName = "question"; // the name of one that stands on a popup

    bool hears() const;
    // The popup's finger, when it is among these.
    engine::Touch* own(const engine::Touches& touches) const;
    void release(const engine::Touches& touches, bool cancelled);

    engine::Ref<engine::Touch> finger_;
    bool touchEnabled_ = true;
};
