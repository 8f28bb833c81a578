/*
 * Puts the pictures and lines of the start-up screen on one layer and switches them from stage to
 * stage. The constructor makes the id box, the build line and the status line; the end of the
 * splash adds the background, the title and the bars. The download methods and createUI work on
 * those pictures, so they have to wait for the splash's callback. createUI in turn makes the alert
 * line and the circle, which the alert, waiting, entering and removal methods use.
 */
#include "Classes/start/StartView.h"

#include "Classes/platform/Addresses.h"
#include "Classes/start/TitleArt.h"
#include "Classes/start/Words.h"
#include "Classes/ui/FunctionManager.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/actions/Action.h"

using namespace engine;

namespace {

constexpr const char* font = "Fonts/GodoM.otf";

// A picture on which the name of the game is written.
struct NamePicture : Sprite {
    explicit NamePicture(const char* file) : Sprite(pictures().file(file)) {}
    std::string_view text() const override { return "Velonix"; }
};

Label* addLabel(Node& layer, const std::string& text, float size, Vec2 place, int z) {
    auto* label = make<Label>(text, font, size);
    label->setTextColor(white);
    label->setOutline(brownInk, 2); // behind it may be white, too
    return layer.put(label, {.at = place, .z = z});
}

Sprite* add(Node& layer, Sprite* sprite, Vec2 place, int z) {
    return layer.put(sprite, {.at = place, .z = z});
}

Sprite* addPicture(Node& layer, const char* file, Vec2 place, int z) {
    return add(layer, make<Sprite>(pictures().file(file)), place, z);
}

// The scales are absolute: from 0.8 up to 0.848, which is 6% more, and back to 0.8. It therefore
// suits only a sprite that rests at 0.8, as the logo does.
Action pulse() {
    return act::sequence(
        {ease::sineIn(act::scaleTo(1 / 15.0f, 0.848f)), ease::sineOut(act::scaleTo(11 / 30.0f, 0.8f))});
}

} // namespace

StartView::StartView(Node& layer) : layer_(layer) {
    idEditBox_ = make<TextBox>(Size{360, 45}, NineSlice::file("UI/editBox.png"));
    idEditBox_->setFont(font, 32);
    idEditBox_->setTextColor(white);
    idEditBox_->setLimit(16);
    idEditBox_->setAnchor(0.5f, 0.5f);
    idEditBox_->setPosition(707.5f, 36);
    idEditBox_->setEnabled(false);
    layer.add(idEditBox_, 100);

    Label* build =
        addLabel(layer, std::string("Build : 2016.05.10 Ver ") + clientVersion, 20, {1255, 690}, 3);
    // Black with an outline of width 0 replaces the white and brown that addLabel gives.
    build->setTextColor(black);
    build->setOutline(black, 0);
    // Anchored at its right end, the line grows to the left from x = 1255, however long the
    // version is.
    build->setAnchor(1, 0.5f);

    statusLabel_ = addLabel(layer, "...", 28, {640, 37}, 100);
}

void StartView::showSplash(std::function<void()> over) {
    Sprite* logo = add(layer_, make<NamePicture>("Loading/RGB_500px.png"), {640, 360}, 1000);
    logo->setScale(0.8f);
    logo->setOpacity(0);
    // The steps add up to about 5.8 seconds. The loading pictures are made before the callback
    // runs, because it may go straight on to a method that needs them. The action keeps a bare
    // pointer to this view, which has to live that long.
    logo->run(act::sequence({act::delay(2), act::fadeIn(1.5f), pulse(), act::delay(0.4f), pulse(),
                             act::fadeOut(1), act::call([this, over = std::move(over)] {
                                 setLoadingUI();
                                 over();
                             }),
                             act::removeSelf()}));
}

void StartView::setStatus(const char* text) {
    if (text) FunctionManager::setString_delay(&layer_, statusLabel_, text);
}

void StartView::setLoadingUI() {
    loadingBackground_ = addPicture(layer_, "Loading/Title_Loading_BG.png", {640, 360}, 2);
    // The background starts unseen and the title seen; showDownload swaps the two and createUI
    // swaps them back.
    loadingBackground_->setOpacity(0);
    titlePicture_ = add(layer_, make<NamePicture>("Loading/Game_Title.png"), {640, 360}, 2);
    // They slide behind the background, which has a slot.
    for (Sprite*& bar : loadingBars_) {
        bar = addPicture(layer_, "Loading/Title_Loading_Bar.png", {-312, 59}, 1);
        bar->setVisible(false);
    }
    // The second bar starts further left by its own width, so that the two follow each other.
    loadingBars_[1]->setX(-255 - loadingBars_[1]->size().w);
}

// --- Downloads

void StartView::showDownload() {
    loadingBackground_->setOpacity(255);
    titlePicture_->setOpacity(0);
}

void StartView::setProgress(const std::string& text) {
    // The label is made at the first text. endDownload removes it and clears the pointer, so a
    // later download makes a new one.
    if (!progressLabel_) progressLabel_ = addLabel(layer_, "", 28, {640, 59}, 2);
    FunctionManager::setString_delay(&layer_, progressLabel_, text);
}

void StartView::startBar() {
    for (Sprite* bar : loadingBars_) bar->setVisible(true);
    layer_.schedule("moveProgress", 0, [this](float) { moveProgress(); });
}

void StartView::moveProgress() {
    for (Sprite* bar : loadingBars_) {
        const float x = bar->position().x;
        // Each call moves a bar by 4.5, whatever time has passed. A bar 600 wide that has reached
        // 1201 starts again from -255 and so lands on -250.5.
        bar->setX((x >= bar->size().w + 601 ? -255 : x) + 4.5f);
    }
}

void StartView::endDownload() {
    layer_.unschedule("moveProgress");
    for (Sprite* bar : loadingBars_) bar->setVisible(false);
    if (progressLabel_) std::exchange(progressLabel_, nullptr)->remove();
}

// --- The title

void StartView::createUI() {
    loadingBackground_->setOpacity(0);
    titlePicture_->setOpacity(255);
    // This comes after the title has been made opaque, since the title art may start fading it out
    // again.
    showTitleArt(layer_, *titlePicture_);

    alertLabel_ = addLabel(layer_, "", 32, {640, 36}, 3);
    alertLabel_->setFont(StoreVal::shared()->selected_font_A, 32);
    alertLabel_->setName("alertLabel"); // the building writes into it while it loads
    loadingIndicator_ = addPicture(layer_, "UI/LoadingCircle.png", {640, 360}, 101);
    loadingIndicator_->setVisible(false);
}

void StartView::alert(const std::string& text, std::function<void()> gone) {
    setPlayer("");
    FunctionManager::setString_delay(&layer_, alertLabel_, text);
    // The words stay for two seconds. The line is emptied before the callback runs, so that a new
    // text set there is not wiped.
    layer_.run(act::sequence({act::delay(2), act::call([this, gone = std::move(gone)] {
                                  alertLabel_->setText("");
                                  gone();
                              })}));
}

void StartView::showWaiting(bool waits) { loadingIndicator_->setVisible(waits); }

void StartView::showEntering() {
    loadingIndicator_->setVisible(true);
    loadingIndicator_->setScale(0.45f);
    loadingIndicator_->setPosition(345, idEditBox_->position().y);
    loadingIndicator_->schedule("rotateProgress", 0, [mark = loadingIndicator_](float) {
        // A step of 30 degrees makes twelve steps a turn. The remainder is taken before adding, so
        // 360 is followed by 30 and the angle doesn't grow without end.
        mark->setRotation(std::fmod(mark->rotation(), 360.0f) + 30);
    });
    // The box leaves the layer, but the view still holds a reference to it, so player() can be
    // read afterwards.
    idEditBox_->remove();
}

void StartView::removeLines() {
    loadingIndicator_->setVisible(false);
    idEditBox_->remove();
    alertLabel_->remove();
}
