/*
 * Builds the settings window with its tabs, shows one page at a time and hands touches on. A touch
 * goes to the window's own controls first, and from there to `heard_`, which points to the
 * controls of the tabs or of an open box. Opening a box turns `heard_` to it and makes the page
 * deaf; closing it undoes both. Leaving saves the options.
 */
#include "Classes/Menu/settings/OptionLayer.h"

#include "Classes/Menu/account/DeviceChange.h"
#include "Classes/Menu/settings/CouponBox.h"
#include "Classes/Menu/settings/FacebookUpkeep.h"
#include "Classes/Menu/settings/OptionPages.h"
#include "Classes/Menu/settings/Options.h"
#include "Classes/ui/Restart.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "Classes/ui/widgets/TabBar.h"

using namespace engine;

// The number of a tab is the index in this table, so a new page needs only a new entry.
static constexpr struct {
    const char* caption;
    UpperLayer* (*make)(OptionLayer&);
} pages[] = {
    {"option_basic", basic_Layer}, {"option_alert", alert_Layer}, {"option_language", language_Layer}};

OptionLayer::OptionLayer() {
    add(make<FacebookUpkeep>());
    put(sprite("UI/Dialog/Option/Frame_Option_1.png"), {.at = {640, 350}, .z = 3});
    put(sprite("UI/Dialog/Option/Frame_Option_2.png"), {.at = {640, 350}, .z = 5});
    put(sprite(inLanguage("UI/Dialog/Option/Option_Title")), {.at = {260, 596.5f}, .anchor = byLeft, .z = 6});
    controls.add(closingCross(*this, {.at = {1035, 615}, .z = 6}, [this] { leave(modeBuilding); }));

    std::vector<TabBar::Tab> tabs;
    for (const auto& page : pages) tabs.push_back({page.caption});
    tabs_ = put(make<TabBar>(tabControls_, TabBar::pages, tabs, [this](int tab) { changeLayer(tab); }),
                {.at = {330, 514.5f}, .z = 4});
    // `tabs_` has to be set by now, since `changeLayer` marks the tab on it.
    changeLayer(0);
}

// Pages are not kept: each change of tab removes the old one and makes the new one from the
// present values.
void OptionLayer::changeLayer(int tab) {
    if (page_) page_->remove();
    page_ = put(pages[tab].make(*this), {.z = 9});
    tabs_->show(tab);
}

void OptionLayer::leave(int mode) {
    options::save();
    close(mode);
}

// --- The boxes over the first page

void OptionLayer::setCouponUI() {
    auto* box = make<CouponBox>([this] { closeBox(); });
    openBox(box, box->controls);
}

void OptionLayer::setChangeDeviceUI() {
    auto* box =
        make<DeviceChange>(DeviceChange::Ends{.cancelled = [this] { closeBox(); }, .changed = restartGame},
                           DeviceChange::player);
    openBox(box, box->controls);
}

void OptionLayer::openBox(Node* box, Controls& its) {
    box_ = put(box, {.z = 200});
    // `its` lives inside the box, so this pointer holds only until `closeBox` turns it back to the
    // tabs.
    heard_ = &its;
    page_->setTouchEnabled(false);
}

void OptionLayer::closeBox() {
    std::exchange(box_, nullptr)->remove();
    heard_ = &tabControls_;
    page_->setTouchEnabled(true);
}

// --- Input

void OptionLayer::touchBegan(const Touch& touch) {
    if (!controls.began(touch)) heard_->began(touch);
}

void OptionLayer::touchEnded(const Touch& touch) {
    if (!controls.ended(touch)) heard_->ended(touch);
}

void OptionLayer::touchCancelled(const Touch&) {
    controls.cancelled();
    heard_->cancelled();
}

void OptionLayer::backPressed() {
    // Only the coupon box is closed by itself. With the device change open, or no box, the key
    // leaves the settings, unless the building has a guide running.
    if (dynamic_cast<CouponBox*>(box_)) return closeBox();
    if (!building() || !building()->guide()) leave(modeReturn);
}
