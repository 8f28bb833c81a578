/*
 * Runs the frame around one shop page at a time. The constructor builds the fixed parts and the
 * tab bar; the page comes in onEnter(), through changeLayer(), which the tabs and the mode button
 * use later as well. leave() is the common way out. Input is kept off by holds: one on the new
 * page while it settles, and the token in buttonsHeld_, which rests the frame's own buttons for as
 * long as somebody keeps it.
 */
#include "Classes/Menu/shop/MainShopLayer.h"

#include "Classes/Menu/shop/ShopPages.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/CustomScrollView.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "Classes/ui/widgets/MoneyBar.h"
#include "Classes/ui/widgets/TabBar.h"
#include "engine/actions/Action.h"

using namespace engine;

// While one of these actions runs, the player can't make another such change.
enum { changingPage = 1, changingMode };
constexpr float changeSeconds = 0.2f;
constexpr float topLine = 685;

// shown_ reads the member opening_, as the parameter has been moved from by then. The building's
// mode is noted here for leave() to restore.
MainShopLayer::MainShopLayer(Building& building, screen::Shop opening)
    : building_(building), opening_(std::move(opening)), openersMode_(building.gate().mode()),
      shown_(opening_.page) {
    setName("MainShopLayer");
    // A floor of 0 stands for the storey in view.
    floorNum = opening_.floor ? opening_.floor : building.storeys().inView();
    put(sprite("UI/Dialog/MainShop/Store_BG_1.png"), {.at = screenMiddle});
    put(sprite("Furniture/UI/BG_0.png"), {.at = screenMiddle});
    title_ = put(make<Sprite>(), {.at = {10, topLine}, .anchor = byLeft, .z = 6});
    pageGround_ = put(make<Sprite>(), {.at = screenMiddle, .z = 6});
    put(make<MoneyBar>(MoneyBar::gold, 22.5f), {.at = {665, topLine}, .anchor = byLeft, .z = 5});
    put(make<MoneyBar>(MoneyBar::diamonds, 22.5f), {.at = {875, topLine}, .anchor = byLeft, .z = 5});
    addButtons();
    // Has to follow addButtons() and the making of title_, since it writes to the switch button's
    // label and the title.
    showMode(opening_.inventory);
}

void MainShopLayer::onEnter() {
    UpperLayer::onEnter();
    StoreVal::shared()->load_current_time_session();
    building_.storeys().setInView(floorNum);
    fetchPlayer();
    // Looked at over and over, because the weak pointer expires without a call when the last
    // holder lets go.
    schedule("switch", 0, [this](float) { switchButton_->setVisible(buttonsHeld_.expired()); });
    changeLayer(opening_.page, opening_.tab, opening_.search);
    // Or the page would deal it again whenever it is built anew.
    opening_.freePack.mail.clear();
}

// The clothes pages dress the player's figure, so it comes back from the salon of the ground shop.
void MainShopLayer::fetchPlayer() {
    Storeys& storeys = building_.storeys();
    if (GameFloor* first = storeys.at(1); first && session().isOwner && !storeys.playerFigure())
        storeys.player.moveAvatar(*first, {670, 0}, 200);
}

// --- Its own parts

void MainShopLayer::addButtons() {
    // Gives back the button's picture, by which the switch button is hidden later.
    const auto button = [this](const char* pictures, Label* caption, float x, std::function<void()> tapped) {
        return controls.add(captionedButton(*this, pictures, caption, {.at = {x, topLine}, .z = 6}, tapped))
            .picture;
    };
    button("UI/Dialog/Button_End_", nullptr, 1240, [this] { exitMainShop(); });
    switchLabel_ = styledLabel("", rimmed(28, tealInk));
    switchButton_ = button("UI/Dialog/Button_Blue_1_", switchLabel_, 1120, [this] { changeInvenShop(); });
}

// Changes the title, the label and the tabs but not the page, so a changeLayer() has to follow.
void MainShopLayer::showMode(bool inventory) {
    inventory_ = inventory;
    title_->setFrame(inLanguage(inventory ? "Title_Inventory" : "Title_Store"));
    // The button names the mode it leads to, so in the inventory it reads menu_store.
    switchLabel_->setText(textOf(inventory ? "menu_store" : "menu_inventory"));

    std::vector<TabBar::Tab> tabs;
    for (const ShopPageRow& row : shopPages(inventory)) tabs.push_back({row.caption});
    const auto touched = [this](int tab) {
        // A tap is passed over while the last change of page settles. The tab is an index into the
        // current mode's rows, which holds because the bar is rebuilt with each mode.
        if (!acting(changingPage)) changeLayer(shopPages(inventory_)[tab].id);
    };
    if (tabs_) tabs_->remove();
    tabs_ = put(make<TabBar>(controls, inventory ? TabBar::ownedPages : TabBar::pages, tabs, touched),
                {.at = {75, 604.5f}, .z = 5});
}

// --- Pages

void MainShopLayer::changeLayer(ShopPageId id, std::optional<int> tab, const std::string& search) {
    // Done before the rows are fetched, since showMode() changes inventory_ and replaces the tab
    // bar. The search below counts on finding the page.
    if (std::ranges::count(shopPages(inventory_), id, &ShopPageRow::id) == 0) showMode(false);
    const auto rows = shopPages(inventory_);
    const auto row = std::ranges::find(rows, id, &ShopPageRow::id);
    shown_ = id;
    tabs_->show(int(row - rows.begin()));
    const std::string ground = row->background;
    // A name that ends in .png is used as it is; others go through inLanguage().
    pageGround_->setFile(ground.ends_with(".png") ? ground : inLanguage(ground));

    if (page_) page_->remove();
    page_ = row->make(*this);
    // The second half of a double tap is not meant for the new page either.
    const Hold settling = page_->hold();
    // The closure does nothing when called: it carries a copy of the hold, so the page wakes when
    // the action is over. An earlier pause is stopped first, so that two never overlap.
    stopAction(changingPage);
    run(act::sequence({act::delay(changeSeconds), act::call([settling] {})}), changingPage);
    add(page_, 10);
    page_->open(tab, search);
    appearAnew();
}

void MainShopLayer::changeInvenShop() {
    // Further taps within 0.2 seconds are dropped, or a double tap would switch there and back.
    if (acting(changingMode)) return;
    run(act::delay(changeSeconds), changingMode);
    showMode(!inventory_);
    // This must be a page that both modes have, or changeLayer() would go straight back to the
    // store.
    changeLayer(ShopPageId::interior);
}

void MainShopLayer::cash_gold_Check(Lack lack) { InfoBox::showLack(building_, lack, floorNum); }

// --- Input

Hold MainShopLayer::holdButtons() {
    // Holders share one token, so the buttons wake only when the last of them lets go.
    Hold held = buttonsHeld_.lock();
    if (!held) buttonsHeld_ = held = std::make_shared<char>();
    // Gives up a press that is already under way, since touchBegan() only keeps out new ones.
    controls.cancelled();
    return held;
}

void MainShopLayer::touchBegan(const Touch& touch) {
    if (!buttonsRest()) controls.began(touch);
}

void MainShopLayer::backPressed() {
    // A back press is used up while the buttons are held, then by an open box of the page; only
    // after that can it close the shop, and not in a guided one.
    if (!buttonsHeld_.expired() || page_->closeBox()) return;
    if (!opening_.guided && !building_.guide()) exitMainShop();
}

// --- Closing

void MainShopLayer::exitMainShop() {
    sounds::play(sounds::click);
    StoreVal::shared()->New_shop_check = 0;
    leave(modeReturn);
}

void MainShopLayer::exitTutoShop() { leave(modeBuilding); }

void MainShopLayer::exitToBuilding() { leave(modeBuilding); }

// A screen below gets back the mode that it had; what else it needs, its opener does.
void MainShopLayer::leave(int ordinaryMode) {
    // remove() may drop the last other reference, and members are still used below.
    const Ref<Node> alive = this;
    remove();
    Storeys& storeys = building_.storeys();
    storeys.bringIntoView(floorNum, storeys.view().scale());
    const bool decorating = storeys.modes.work() == StoreyModes::interior;
    // Asked after remove(), so a popup on top is one that lay below the shop, and the opener's
    // mode returns. Otherwise decorating goes on, or the caller's mode applies.
    building_.setMode(popups().top() ? openersMode_ : decorating ? modeInterior : ordinaryMode);
    // Emptied before it is called, so it runs once even if it leads back here.
    if (const auto after = std::exchange(closed, nullptr)) after();
}
