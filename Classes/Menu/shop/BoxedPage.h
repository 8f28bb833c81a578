#pragma once

#include "Classes/ui/ShopPage.h"

class DialogPanel;

// A page that clicks at every touch, and has a box of its own for notices and questions. The box takes all of
// the page's touches, while the frame's tabs and buttons go on working.
class BoxedPage : public ShopPage {
public:
    enum class Clicks { onPress, onRelease, never };
    BoxedPage(ShopFrame& shop, Clicks clicks) : ShopPage(shop), clicks_(clicks) {}

    bool closeBox() override;

protected:
    // The title is a tag, the text is ready to be read. With a function it is a question.
    DialogPanel* openInfoBox(const char* title, const std::string& text, std::function<void()> yes = nullptr);

    void touchBegan(const engine::Touch& touch) override;
    void touchEnded(const engine::Touch& touch) override;
    void touchCancelled(const engine::Touch& touch) override;

    // What lies in its list, below the page's other controls.
    Controls tiles;

private:
    const Clicks clicks_;
    DialogPanel* infoBox_ = nullptr;
    Controls answers_;
};
