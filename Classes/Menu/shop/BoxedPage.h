#pragma once

#include "Classes/ui/ShopPage.h"
#include "Classes/ui/widgets/ConfirmBox.h"

// A page that clicks at every touch, and rests while a box of its own is open, beside which the frame's tabs
// and buttons go on working.
class BoxedPage : public ShopPage {
public:
    enum class Clicks { onPress, onRelease, never };
    BoxedPage(ShopFrame& shop, Clicks clicks) : ShopPage(shop), clicks_(clicks) {}

    bool closeBox() override;

protected:
    void openInfoBox(const DialogText& text, std::function<void()> yes = nullptr);

    void touchBegan(const engine::Touch& touch) override;
    void touchEnded(const engine::Touch& touch) override;
    void touchCancelled(const engine::Touch& touch) override;

    // What lies in its list, below the page's other controls.
    Controls tiles;

private:
    const Clicks clicks_;
    ConfirmBox* box_ = nullptr;
};
