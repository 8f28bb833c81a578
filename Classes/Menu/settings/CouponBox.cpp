/*
 * Lets the player type a coupon code, sends it to the server and shows the outcome in a second
 * panel on top. Confirming hides the field and sends the code in lower case; the answer is matched
 * to a message, and dismissing that message empties the field and brings it back for the next
 * code. `result_` ties the steps together: while it is set, the two buttons of the box itself are
 * disabled.
 */
#include "Classes/Menu/settings/CouponBox.h"

#include "Classes/StoreVal.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/player/Texts.h"
#include "Classes/ui/FunctionManager.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "Classes/ui/widgets/Heading.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

static constexpr Vec2 middle{640, 350};
static constexpr TextStyle titleStyle{.size = 30, .color = white, .bold = true};

// Compares the whole answer, line break included: "Ok" without its newline, or with anything after
// it, ends as "coupon_use_fail", as does every text that is not in the table.
static const char* messageFor(std::string_view answer) {
    static constexpr std::pair<std::string_view, const char*> messages[] = {
        {"Ok\n", "coupon_use_success"},
        {"Fail\nused user", "coupon_used_user"},
        {"Fail\nused coupon", "coupon_used"},
        {"Fail\nunknown agency", "coupon_unknown"},
    };
    for (const auto& [text, message] : messages)
        if (answer == text) return message;
    return "coupon_use_fail";
}

static Label* caption(const char* tag, Color outline, bool bold = true) {
    return textLabel(tag, {.size = 30, .color = white, .bold = bold, .outline = outline, .outlineWidth = 2});
}

CouponBox::CouponBox(std::function<void()> cancelled) {
    add(makeShade());
    put(sprite("UI/Dialog/Option/Frame_Coupon.png"), {.at = middle});
    put(textLabel("coupon_title", titleStyle), {.at = {250, 500}, .anchor = byLeft});
    put(textLabel("coupon_num_insert", {.size = 30, .color = brownInk}), {.at = {640, 430}});

    couponEditBox_ = put(typingField({700, 50}), {.at = middle});
    couponEditBox_->setLimit(40);

    // Both buttons stay in `controls` beneath the result panel, so the condition is what keeps
    // them from acting through it.
    for (const Control& button :
         {captionedButton(*this, "UI/Dialog/Button_Green_1_", caption("general_confirm", {23, 103, 11}),
                          {.at = {760, 245}}, [this] { call_Coupon(); }),
          captionedButton(*this, "UI/Dialog/Button_Gray_5_", caption("general_cancel", brownInk),
                          {.at = {520, 245}}, std::move(cancelled))})
        controls.add(button).enabled = [this] { return !result_; };
}

void CouponBox::call_Coupon() {
    const std::string code = FunctionManager::ToLower_String(std::string(couponEditBox_->text()));
    // Returns before the field is hidden, so an empty code changes nothing on the screen.
    if (code.empty()) return;
    couponEditBox_->setText(code);
    couponEditBox_->setVisible(false);
    // The answer can arrive after the box has gone. The callback therefore holds the box weakly
    // and drops the answer in that case.
    Query("use_coupon?")
        .user()
        .add("gender", StoreVal::shared()->gender)
        .add("coupon_code", code)
        .send({.guard = true, .done = [self = Weak(this)](const std::string& answer) {
                   if (self && !self->gone()) self->showResult(messageFor(answer));
               }});
}

void CouponBox::showResult(const char* message) {
    result_ = put(makeShade(), {.z = 300});
    Sprite* panel = result_->put(sprite("UI/Attendance/Info_BG.png"), {.at = middle});
    panel->put(styledLabel(asHeading(textOf("general_confirm")), titleStyle),
               {.at = {40, 350}, .anchor = byLeft});
    const TextStyle style{
        .size = 30, .color = brownInk, .wrap = panel->size().w - 100, .align = Align::Middle};
    result_->put(textLabel(message, style), {.at = {640, 380}});
    controls.add(captionedButton(*result_, "UI/Dialog/Button_Orange_3_",
                                 caption("general_confirm", brownInk, false), {.at = {640, 255}}, [this] {
                                     // Taking the pointer out of `result_` enables the two lower
                                     // buttons again, and the panel goes with its shade.
                                     std::exchange(result_, nullptr)->remove();
                                     couponEditBox_->setText("");
                                     couponEditBox_->setVisible(true);
                                 }));
}
