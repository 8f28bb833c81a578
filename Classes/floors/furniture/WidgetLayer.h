#pragma once

#include "Classes/floors/furniture/Verdict.h"
#include "Classes/ui/widgets/Controls.h"

class FurnitureEditor;
class TouchGate;

// The ring of buttons over the piece that is being edited. It stands on the display but is no popup: it takes
// only the touches that begin on it, and a finger within the ring drags the piece.
class WidgetLayer : public engine::Node {
public:
    WidgetLayer(FurnitureEditor& editor, TouchGate& gate, std::function<void(WidgetButton)> pressed);

    // Around a place on the screen.
    void setUI(engine::Vec2 place, const WidgetButtons& buttons);
    void widgetVisible(bool visible) { setVisible(visible); }
    engine::Sprite* button(WidgetButton which) const; // or none

protected:
    void onEnter() override;

private:
    void addButton(WidgetButton which);
    engine::Vec2 placeOf(WidgetButton which) const;
    void began(engine::Touch& touch);
    void ended(bool heard);

    FurnitureEditor& editor_;
    TouchGate& gate_;
    std::function<void(WidgetButton)> pressed_;
    engine::Sprite* ring_;
    engine::Node* buttonNode_;
    WidgetButtons buttons_;
    Controls controls_;
    engine::Ref<engine::Touch> finger_;
};
