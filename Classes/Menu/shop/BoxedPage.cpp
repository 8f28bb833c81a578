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
    const auto confirmed = [this, yes] {
        BoxedPage::closeBox();
        if (yes) yes();
    };
    answers_.add(infoBox_->addConfirm(confirmed, yes ? DialogPanel::confirmPlace : infoBox_->middle()));
    if (yes) answers_.add(infoBox_->addCancel([this] { BoxedPage::closeBox(); }));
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
    if (clicks_ == Clicks::onRelease) sounds::play(sounds::click);
    if (infoBox_)
        answers_.ended(touch);
    else if (!controls.ended(touch))
        tiles.ended(touch);
}

void BoxedPage::touchCancelled(const Touch&) {
    for (Controls* each : {&answers_, &controls, &tiles}) each->cancelled();
}
