/*
 * Sells clothes by way of a fitting. A tap on an offer goes through fitting_ to the figure,
 * confirm opens a box with the changes, and the box returns the ticked list to buyItem. The page
 * and the fitting start anew once the purchase has arrived.
 */
#include "Classes/Menu/clothes/MainClothesLayer.h"

#include "Classes/Menu/clothes/BuyListBox.h"
#include "Classes/Menu/clothes/ClothesCell.h"
#include "Classes/Menu/clothes/ClothesPurchase.h"
#include "Classes/avatar/Person.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/ui/widgets/ClippedList.h"
#include "engine/system/Log.h"

using namespace engine;

MainClothesLayer::MainClothesLayer(ShopFrame& shop)
    : ClothesPage(shop, {.confirm = "beauty_buy",
                         .captionX = {155, 280},
                         .captionAnchor = 1,
                         .captionInk = brownInk,
                         .buttons = Acts::onTap,
                         .tabs = Acts::onRelease,
                         .shownTabActs = false}) {}

void MainClothesLayer::fillGrid(const ClothesPart& clothes) {
    // Remembers the page and the tab that were shown last.
    LastShop::shared()->page = ShopPageId::clothes;
    LastShop::shared()->tab = currentTab();
    for (const Garment& garment : garmentsOf(clothes, avatar->gender))
        addCell(ClothesCell::offer(garment), [this, garment] { clickItems(garment); });
}

void MainClothesLayer::touchEnded(const Touch& touch) {
    sounds::play(sounds::click);
    ClothesPage::touchEnded(touch);
}

void MainClothesLayer::clickItems(const Garment& garment) {
    if (garment.owned()) return log("이미 구입하거나 착용중인아이템입니다!");
    if (!fitting_.tryOn(garment)) return;
    dress(fitting_.look());
    // Only the figure loses the hat; the look in fitting_ still holds the set.
    if (fitting_.hatOff()) avatar->removeHat();
}

void MainClothesLayer::resetCharacter() {
    // Reads the player's look again and empties the list of changes. After a purchase that look is
    // already the new outfit.
    fitting_ = {};
    dress(fitting_.look());
}

void MainClothesLayer::confirm() {
    if (fitting_.changes().empty()) return;
    auto* box = make<BuyListBox>(BuyList(fitting_.changes()), [this](BuyListBox& list) { buyItem(list); });
    // The grid under the box takes no touches until the box is closed.
    grid->setTouchEnabled(false);
    box->closed = [this] { grid->setTouchEnabled(true); };
    add(box, 11);
}

void MainClothesLayer::buyItem(BuyListBox& box) {
    // Copied before the box closes, since the list belongs to the box.
    const BuyList list = box.list();
    box.close(modeKept);
    // Nothing has been taken yet, and the fitting stays as it is.
    if (const auto lack = lackFor(list)) return frame.cash_gold_Check(*lack);
    // The two holds live as long as this function does, so they end after it has run and also when
    // a refusal drops it. The page is held weakly because it may be left meanwhile.
    buyClothes(list, [page = Weak<MainClothesLayer>(this), deaf = frame.holdAll(),
                      turning = building()->hold(Wait::turning)] {
        if (!page || page->gone()) return;
        page->resetCharacter();
        page->refillGrid();
    });
}
