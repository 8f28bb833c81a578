#include "Classes/Menu/shop/BoxedPage.h"

#include "Classes/data/player/Sounds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/ui/widgets/ConfirmBox.h"

using namespace engine;

DialogPanel* BoxedPage::openInfoBox(const char* title, const std::string& text, std::function<void()> yes) {
    BoxedPage::closeBox();
    add(infoBox_ = make<DialogPanel>(), 200);
    infoBox_->setTitle(textOf(title));
    infoBox_->setText(text);
    const auto answer = [this](Control button, std::function<void()> then) {
        button.tapped = [this, then = std::move(then)] {
            BoxedPage::closeBox();
            if (then) then();
        };
        answers_.add(std::move(button));
    };
    answer(
        infoBox_->addConfirm(textOf("general_confirm"), yes ? DialogPanel::confirmPlace : infoBox_->middle()),
        yes);
    if (yes) answer(infoBox_->addCancel(textOf("general_cancel")), nullptr);
    return infoBox_;
}

bool BoxedPage::closeBox() {
    if (!infoBox_) return false;
    std::exchange(infoBox_, nullptr)->remove();
    return true;
}

void BoxedPage::touchBegan(const Touch& touch) {
    if (clicks_ == Clicks::onPress && !touch.byWheel()) sounds::play(sounds::click);
    if (infoBox_)
        answers_.began(touch);
    else if (!controls.began(touch))
        tiles.began(touch);
}

void BoxedPage::touchEnded(const Touch& touch) {
    if (clicks_ == Clicks::onRelease && !touch.byWheel()) sounds::play(sounds::click);
    if (infoBox_)
        answers_.ended(touch);
    else if (!controls.ended(touch))
        tiles.ended(touch);
}

void BoxedPage::touchCancelled(const Touch&) {
    for (Controls* each : {&answers_, &controls, &tiles}) each->cancelled();
}
