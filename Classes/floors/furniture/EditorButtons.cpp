// What the widget's buttons do, and the questions that come before.

#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/furniture/FreeSpot.h"
#include "Classes/floors/furniture/FurnitureDialog.h"
#include "Classes/floors/furniture/FurnitureEditor.h"
#include "Classes/floors/furniture/FurnitureEffects.h"
#include "Classes/floors/furniture/FurniturePurchase.h"
#include "Classes/floors/furniture/Pieces.h"
#include "Classes/floors/furniture/Placing.h"
#include "Classes/floors/furniture/StandTags.h"
#include "Classes/floors/furniture/WidgetLayer.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "engine/system/Log.h"

using namespace engine;
using Dialog = FurnitureDialog;

static ItemDataManager& lists() { return *ItemDataManager::shared(); }

static void showWidget(GameFloor& storey, bool shown) {
    if (WidgetLayer* widget = storey.editor().widget()) widget->widgetVisible(shown);
}

// The widget's buttons would look out from behind a box.
static void hideWidgetFor(UpperLayer& box, GameFloor& storey) {
    showWidget(storey, false);
    // The storey may be removed while the box is open, so it is held weakly and looked at again on
    // closing.
    box.closed = [site = Weak(&storey)] {
        if (site && !site->gone()) showWidget(*site.get(), true);
    };
}

static void ask(GameFloor& storey, const DialogText& text, std::function<void()> yes = nullptr) {
    hideWidgetFor(*ConfirmBox::ask(storey.building()->display(), text, std::move(yes)), storey);
}

static void ask(GameFloor& storey, const Dialog::Content& content) {
    UpperLayer& dialog = Dialog::widgetSellItem(*storey.building(), content);
    // Only the question about selling leaves the widget in sight.
    if (content.type != Dialog::sell) hideWidgetFor(dialog, storey);
}

static void sayNoRoom(GameFloor& storey, const ItemData& item) {
    ask(storey, {.title = "inventory_install_title", .text = noSpotText(item), .question = false});
}

// Of the inventory, for the item's cell.
static std::optional<ItemData> ownedCopy(const ItemData& item) {
    // The inventory is searched under the tag that getSelldisplay() gives; a food stand may also
    // be kept under its own tag, which is tried second.
    const ItemData* kept = lists().getItemData_Inven(getSelldisplay(item.tag));
    if (!kept && item.isFoodStand()) kept = lists().getItemData_Inven(item.tag);
    if (!kept) return {};
    ItemData copy = *kept;
    moveTo(copy, cellOf(item));
    return copy;
}

void FurnitureEditor::pressed(WidgetButton button) {
    // This check covers the whole switch: the sell case, askForAnother() and askForWholeStorey()
    // read edit_ without testing it themselves.
    if (!allows(button)) return setWidget();
    switch (button) {
    case WidgetButton::cancel:
        return widgetCancel();
    case WidgetButton::buyConfirm:
        return widgetBuyItem();
    case WidgetButton::all:
        return askForWholeStorey();
    case WidgetButton::flip:
        return widgetFlipItem();
    case WidgetButton::store:
        return widgetStoreItem();
    case WidgetButton::sell:
        // The sale waits for the answer, and by then the edit may have changed, so sellItem() asks
        // allows() again.
        return ask(storey_,
                   {Dialog::sell, edit_->item, Price::gold(resaleOf(edit_->item.tag, SoldFrom::Floor)),
                    later(&FurnitureEditor::sellItem)});
    case WidgetButton::buy:
        return askForAnother();
    case WidgetButton::confirm:
        return widgetConfirm();
    }
}

// --- The piece itself

void FurnitureEditor::widgetFlipItem() {
    if (!edit_) return;
    edit_->item.flip = !edit_->item.flip;
    setDown();
    setWidget();
}

void FurnitureEditor::widgetConfirm() {
    if (!allows(WidgetButton::confirm)) return;
    // Item and state are copied because widgetCancel() ends the edit, while both are needed after
    // it. The effect needs the edit's sprite and so has to come before.
    const ItemData item = edit_->item;
    const bool installed = edit_->state == EditState::installing;
    if (installed) putAfterConfirmEffect(*edit_->sprite, item);
    confirmPlace(storey_, item);
    widgetCancel();
    if (!installed) return;
    noteCollected(item.tag);
    // Another is offered only after a piece from the inventory has been installed, and only while
    // one more is owned and the storey may take another of its kind.
    if (const auto next = ownedCopy(item); next && furniture().grid().isBuyable(kindOf(item)))
        offerAnother(*next, EditState::installing);
}

void FurnitureEditor::widgetStoreItem() {
    if (!allows(WidgetButton::store)) return;
    // The effect and the lookup by uuid both read the edit, so they precede widgetCancel().
    putAfterLoadingEffect(*edit_->sprite, edit_->item, {}, -1);
    storePiece(storey_, *placedItem(edit_->item.uuid));
    widgetCancel();
}

void FurnitureEditor::sellItem() {
    if (!allows(WidgetButton::sell)) return setWidget();
    const int gold = resaleOf(edit_->item.tag, SoldFrom::Floor);
    // The price is worked out anew, not taken from the dialog. The effect shows only if the sale
    // went through, but the edit ends either way.
    if (sellPiece(storey_, *placedItem(edit_->item.uuid), gold))
        putAfterLoadingEffect(*edit_->sprite, edit_->item, Price::gold(gold), -1);
    widgetCancel();
}

void FurnitureEditor::widgetBuyItem(bool guided) {
    if (!allows(WidgetButton::buyConfirm)) return;
    const ItemData item = edit_->item;
    // Has to come before lackFor(), which could otherwise refuse a player who is short of the
    // price.
    if (guided) session().updateLabel(piecePrice(item).amount); // the tutorial pays for what it makes buy
    // A refusal leaves the edit open, so the piece stays where it was put.
    if (const auto lack = lackFor(item)) return refuse(*lack);
    widgetCancel();
    buyPiece(storey_, item, guided);
    // The grid is fetched again after buyPiece(), and not reused from before the purchase.
    if (furniture().grid().isBuyable(kindOf(item))) offerAnother(item, EditState::buying, true);
}

void FurnitureEditor::refuse(Lack lack) {
    Building& building = *storey_.building();
    // While a guide is running the refusal shows no box at all.
    if (!building.guide()) hideWidgetFor(InfoBox::showLack(building, lack, storey_.getLevel()), storey_);
}

// --- One more of it

bool FurnitureEditor::offerAnother(ItemData item, EditState state, bool afterPurchase) {
    const PlacementGrid grid = furniture().grid();
    // This first search decides whether there is a spot at all. For a chair just bought, the
    // second search then picks the cell, and if it finds none the chair goes to the item's own
    // cell, not to the one found first: with (4,3) from the first and none from the second, (4,3)
    // isn't used.
    auto cell = putTempFurniturePosCheck2(grid, item);
    if (!cell) return log("포즈를 찾지 못하였습니다."), false;
    if (afterPurchase && kindOf(item) == PieceKind::chair) cell = putTempFurniturePosCheck1(grid, item);
    moveTo(item, cell.value_or(cellOf(item)));
    putTempFurniture(std::move(item), state);
    return true;
}

// The checks go from the hardest limit to the mildest: no room on the floor, no more of this kind
// allowed, a piece in the inventory that can be taken out, and last a purchase. Each ends with its
// own box, so just one is shown.
void FurnitureEditor::askForAnother() {
    const ItemData item = edit_->item;
    if (!hasRoomFor(item)) {
        widgetCancel();
        return sayNoRoom(storey_, item);
    }
    if (!furniture().grid().isBuyable(kindOf(item))) {
        // For stands the edit ends before the notice appears; for other pieces it is left to the
        // notice's callback.
        if (item.isFoodStand() || item.isDisplayStand()) widgetCancel();
        return ask(storey_,
                   {.title = "shop_no_space", .text = "inventory_install_notice2", .question = false},
                   later(&FurnitureEditor::widgetCancel));
    }
    if (const int owned = lists().getItemCount_Inven(getSelldisplay(item.tag))) return askToTakeOut(owned);
    ask(storey_, {Dialog::buyAnother, item, piecePrice(item), later(&FurnitureEditor::widgetAddItem)});
}

void FurnitureEditor::askToTakeOut(int owned) {
    ask(storey_, {Dialog::takeOut,
                  edit_->item,
                  {owned},
                  later(&FurnitureEditor::widgetAddItem),
                  later(&FurnitureEditor::widgetCancel)});
}

// Runs once the question has been answered, when the edit may have ended; then nothing happens.
void FurnitureEditor::widgetAddItem() {
    if (!edit_) return;
    const ItemData item = edit_->item;
    const bool kept = edit_->state == EditState::installing;
    widgetCancel();
    // A piece being installed came from the inventory, so it is offered again as it is. For any
    // other, an owned copy goes before a purchase: with one kept the next is installed, with none
    // it is bought.
    std::optional<ItemData> next = kept ? item : ownedCopy(item);
    // Has to be settled before the definition fills `next` below, or a piece to be bought would
    // pass for one from the inventory.
    const EditState state = next ? EditState::installing : EditState::buying;
    if (const ItemData* definition = next ? nullptr : lists().getItemData_All(item.tag))
        moveTo(next.emplace(*definition), cellOf(item));
    // A tag without a definition leaves `next` empty and ends in the same notice as a full storey.
    if (!next || !offerAnother(*next, state)) sayNoRoom(storey_, item);
}

// --- The whole storey

void FurnitureEditor::askForWholeStorey() {
    const ItemData& item = edit_->item;
    const PlacementGrid grid = furniture().grid();
    // Nothing left to cover ends it before the inventory or the price is looked at.
    if (cellsToCover(grid, item).empty()) return sayNoRoom(storey_, item);
    const auto cancel = later(&FurnitureEditor::widgetCancel);
    if (const int owned = lists().getItemCount_Inven(item.tag))
        return ask(storey_,
                   {Dialog::layAll, item, {owned}, later(&FurnitureEditor::widgetRestoreAll), cancel});
    // Reached only with none left in the inventory. A piece that is being installed isn't turned
    // into a purchase; the notice's callback just ends the edit.
    if (edit_->state == EditState::installing)
        return ask(storey_, {.title = "shop_no_furniture", .text = "inventory_none_left", .question = false},
                   cancel);
    const Purchase purchase = wholeStoreyPurchase(grid, item);
    // What stands in the way of the purchase is told before the question, so nobody is asked to
    // confirm a price that would be refused.
    if (const auto lack = purchase.refusal()) return refuse(*lack);
    ask(storey_, {.text = "general_buy_confirm", .price = purchase.price},
        later(&FurnitureEditor::widgetBuyAll));
}

void FurnitureEditor::widgetBuyAll() {
    // Asked again because the question was open in between. The item is copied before
    // widgetCancel() ends the edit it belongs to.
    if (!allows(WidgetButton::all)) return;
    const ItemData item = edit_->item;
    widgetCancel();
    buyWholeStorey(storey_, item);
}

void FurnitureEditor::widgetRestoreAll() {
    if (!allows(WidgetButton::all)) return;
    const ItemData item = edit_->item;
    widgetCancel();
    restoreWholeStorey(storey_, item);
}
