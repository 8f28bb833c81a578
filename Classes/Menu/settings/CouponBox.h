#pragma once

#include "Classes/ui/widgets/Controls.h"
#include "engine/scene/Layer.h"
#include "engine/scene/TextBox.h"

// Redeems coupon codes, one after the other. What a coupon gives is the server's business.
class CouponBox : public engine::Layer {
public:
    explicit CouponBox(std::function<void()> cancelled);
    Controls controls; // touched by way of the screen below

private:
    void call_Coupon();
    void showResult(const char* message);

    engine::TextBox* couponEditBox_;
    engine::Node* result_ = nullptr;
};
