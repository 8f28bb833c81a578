#pragma once

#include "Classes/ui/UpperLayer.h"

class TabBar;

// The settings: a frame with three pages. The coupon box and the device change lie over the first of them;
// then neither the page nor the tabs hear touches, but the cross does.
class OptionLayer : public UpperLayer {
public:
    OptionLayer();

    void setCouponUI();
    void setChangeDeviceUI();

protected:
    void touchBegan(const engine::Touch& touch) override;
    void touchEnded(const engine::Touch& touch) override;
    void touchCancelled(const engine::Touch& touch) override;
    void backPressed() override;

private:
    void changeLayer(int tab);
    void openBox(engine::Node* box, Controls& its);
    void closeBox();
    void leave(int mode);

    TabBar* tabs_;
    UpperLayer* page_ = nullptr;
    engine::Node* box_ = nullptr;
    Controls tabControls_, *heard_ = &tabControls_; // or those of the box
};
