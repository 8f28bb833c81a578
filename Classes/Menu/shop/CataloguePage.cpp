/*
 * Shows one storey's furniture as a row of tiles, and hands what is picked to that storey's
 * editor. Whatever changes the tab, the storey or the inventory ends in setItemArray, which asks
 * the derived page for a listing and builds the row anew. A tapped offer passes the page's checks
 * and leaves the shop through moveSetInterior, while a tapped stored piece first opens a small box
 * to install or sell it. The storey number lives in the frame, the tab in this page. The labels,
 * tabs and row must exist before the first listing, so open builds them first.
 */
#include "Classes/Menu/shop/CataloguePage.h"

#include "Classes/Menu/shop/ItemTile.h"
#include "Classes/Menu/shop/SellBox.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/furniture/FurnitureDialog.h"
#include "Classes/floors/furniture/StandTags.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/Spinner.h"
#include "engine/system/Log.h"

using namespace engine;
using Handed = FurnitureEditor::Handed;

static const char* nameOf(PieceKind kind) {
    switch (kind) {
    case PieceKind::chair:
        return "interior_chair";
    case PieceKind::table:
        return "interior_table";
    case PieceKind::counter:
        return "interior_shelf";
    default:
        return "interior_machine";
    }
}

CataloguePage::CataloguePage(ShopFrame& shop, Manner manner)
    : BoxedPage(shop, manner.clicks), manner_(std::move(manner)) {}

void CataloguePage::open(std::optional<int> tab, const std::string& search) {
    ItemDataManager::shared()->sortInvenItem();
    categories_ = categories();
    floorLabel_ = addStoreySelector(
        *this, controls, [this](int by) { stepStorey(by); }, [this] { return takesPicks(); });
    addTabs();
    addRow();
    // A requested tab counts only if the page has it. Otherwise the tab that belongs to the storey
    // is taken, then the first category, and 0 if there is none.
    if (tab && std::ranges::count(categories_, *tab, &Category::tab)) {
        showTab(*tab);
    } else {
        tab_ = tabOfStorey(floorKind()).value_or(categories_.empty() ? 0 : categories_.front().tab);
        setItemArray();
    }
    // Comes after the row has been started, whose end also ends the search. The inventory's row is
    // filled without that callback, so a search there would last until a touch.
    if (!search.empty() && !frame.inventory()) findItem_tag(search);
}

std::string CataloguePage::noticeOf(const char* tag, const std::string& nameTag) {
    return textOf(tag, {{"@@@", textOf(nameTag)}});
}

GameFloor* CataloguePage::storey() const { return building()->storeys().at(frame.floorNum); }

// An empty storey has no GameFloor, so its kind has to be given here.
int CataloguePage::floorKind() const { return storey() ? storey()->getVozazi() : emptyFloor; }

bool CataloguePage::takesPicks() const { return !sellBox_ && !building()->gate().talkShowing; }

// --- What stays

void CataloguePage::addTabs() {
    std::vector<TabBar::Tab> faces;
    for (const Category& category : categories_) faces.push_back(category.face);
    // The bar counts slots from 0, whereas pages number their tabs as they like; the slot is
    // translated before it goes on.
    tabs_ = put(make<TabBar>(controls, TabBar::categories, faces,
                             [this](int slot) { showTab(categories_[slot].tab); }),
                {.at = {73, 535}, .z = 2});
}

void CataloguePage::addRow() {
    add(row_ = make<ClippedList>(tileRow), 3);
    Sprite* strip = put(sprite("Temp/Frame_Lock_info.png"), {.at = {640, 435}, .z = 4});
    roomLabel_ = strip->put(styledLabel("", {.size = 33, .color = white, .outlineWidth = 3}),
                            {.at = middleOf(*strip)});
    noticeLabel_ = put(styledLabel("", {.size = 32, .color = {83, 51, 63}}), {.at = {615, 300.95f}, .z = 5});
}

// --- The list

void CataloguePage::showTab(int tab) {
    tab_ = tab;
    // A page that doesn't tie tabs to storeys answers nothing, and the storey stays as it is.
    frame.floorNum = storeyOfTab(tab).value_or(frame.floorNum);
    setItemArray();
}

void CataloguePage::stepStorey(int by) {
    const int floor = frame.floorNum + by;
    // The top limits only the way up. With the top at 3 and the frame at 5, a step down to 4 is
    // still taken, so one can come back from above.
    if (floor < 1 || (by > 0 && floor > building()->storeys().top())) return;
    frame.floorNum = floor;
    tab_ = tabOfStorey(floorKind()).value_or(tab_);
    setItemArray();
}

void CataloguePage::setItemArray() {
    // The small box hangs on the row's sheet, so it is removed and its pointer dropped before the
    // row is cleared.
    removeDetail();
    row_->clear();
    LastShop::shared()->page = manner_.page;
    LastShop::shared()->tab = tab_;

    // A tab that isn't among the categories leaves the row empty, with the leisure notice in place
    // of tiles.
    const auto category = std::ranges::find(categories_, tab_, &Category::tab);
    // Sports come with the player's level.
    const Listing listing = category == categories_.end()
                                ? Listing{.notice = noticeOf("leisure_disable_notice", "shop_leisure")}
                                : list(*category, floorKind());
    floorLabel_->setText(textOf("general_floor" + std::to_string(frame.floorNum)));
    tabs_->show(int(category - categories_.begin()));
    noticeLabel_->setText(listing.notice);
    showRoom(listing.limited);

    if (frame.inventory()) {
        for (const StackedItem& stack : listing.stacks) row_->append(makeTile(stack));
        return;
    }
    // The stacks are copied into the callback because the listing ends with this method. At the
    // end of filling the row scrolls to the tile sought before the search is closed, since closing
    // clears the tag that the scrolling reads.
    row_->fill(
        int(listing.stacks.size()),
        [this, stacks = listing.stacks](int index) { return makeTile(stacks[index]); },
        [this] {
            movePositionSet();
            closeFindItem();
        });
}

void CataloguePage::showRoom(PieceKind kind) {
    const bool full = storey() && !storey()->furniture().grid().isBuyable(kind);
    // The label is a child of the strip, so hiding its parent hides both.
    roomLabel_->parent()->setVisible(full);
    if (full) roomLabel_->setText(noticeOf("interior_notice1", nameOf(kind)));
}

ItemTile* CataloguePage::makeTile(const StackedItem& stack) {
    const ItemData& item = stack.item;
    const bool stored = frame.inventory();
    ItemTile* tile = stored ? ItemTile::owned(item, stack.count) : ItemTile::offer(item);
    if (manner_.marksNew && catalogue::isNew(item)) tile->markNew();
    if (item.isFoodStand()) tile->markPlaced(standsLike(item));
    // A locked offer gets its tile but no entry among the tiles that can be tapped.
    if (!stored && !catalogue::lockText(item).empty()) return tile;

    const auto tapped = [this, tile, stack] {
        if (!frame.inventory()) return buy(stack.item);
        // With a small box open, a tap on any stored tile only closes it; the next tap opens one
        // again.
        detailBox_ ? removeDetail() : viewInvenDetail(*tile, stack);
    };
    tiles.add({.picture = tile, .tapped = tapped, .tapLimit = tapLimit, .enabled = [this] {
                   return takesPicks();
               }});
    return tile;
}

// On the storey, of whatever tier.
int CataloguePage::standsLike(const ItemData& stand) const {
    // Without a storey nothing can stand there, and there is no furniture to ask.
    if (!storey()) return 0;
    return int(std::ranges::count(storey()->furniture().pieces(PieceKind::stand), getSelldisplay(stand.tag),
                                  [](const ItemData* placed) { return getSelldisplay(placed->tag); }));
}

// --- The search lasts until the row is whole, or until a touch ends.

void CataloguePage::findItem_tag(const std::string& tag) {
    findItemTag_ = tag;
    add(finding_ = makeShade(), 3000);
    finding_->put(
        textLabel("item_finding", {.size = 24, .color = white, .outline = brownInk, .outlineWidth = 2}),
        {.at = {640, 490}});
    auto* spinner = make<Spinner>();
    spinner->setOpacity(255);
    finding_->add(spinner);
    finding_->schedule("turning", 0, [turn = spinner->turn()](float) {});
}

void CataloguePage::movePositionSet() {
    const Node* tile = findItemTag_.empty() ? nullptr : row_->sheet()->child(findItemTag_);
    if (!tile) return;
    // Puts the tile 2.5 pitches from the start of the window. With a pitch of 200, a tile at 900
    // moves the row by -400. One at 300 would need +200 and open a gap before the first tile, so
    // the row stays where it is.
    const float offset = 2.5f * tileRow.pitch.w - tile->position().x;
    if (offset < 5) row_->setOffset({offset, 0}, 0.5f);
}

// Runs at the end of each filled row, searched or not, and so has to bear that there is no shade.
void CataloguePage::closeFindItem() {
    findItemTag_.clear();
    if (finding_) std::exchange(finding_, nullptr)->remove();
}

void CataloguePage::touchBegan(const Touch& touch) {
    if (!finding_ && !guided()) BoxedPage::touchBegan(touch);
}

void CataloguePage::touchEnded(const Touch& touch) {
    // This touch only ends the search; neither the controls nor the tiles hear of it.
    if (finding_) return closeFindItem();
    if (!guided()) BoxedPage::touchEnded(touch);
}

// --- Buying and installing

// A stored piece is placed rather than a new one bought, though the player must have its price all the same.
void CataloguePage::buy(const ItemData& offer) {
    const ItemData* stored = ItemDataManager::shared()->getItemData_Inven(offer.tag);
    const ItemData piece = stored ? *stored : offer;
    // The price is checked on the offer, the kind and the spot on the piece that will really be
    // placed.
    if (!refuses(manner_.checks, offer, piece))
        moveSetInterior(piece, stored ? Handed::toInstallWhenAsked : Handed::toBuy);
}

void CataloguePage::install(const ItemData& piece) {
    // A stored piece is the player's already, so no price is checked.
    static constexpr Check checks[] = {Check::room, Check::spot};
    if (!refuses(checks, piece, piece)) moveSetInterior(piece, Handed::toInstall);
}

static std::optional<Lack> lackOfBoth(const ItemData& offer) {
    for (Price price : {Price::gold(offer.gold_price), Price::cash(offer.cash_price)}) {
        // Has to come before the reduction: with gold 200, cash 0 and sell_base 140 only 140 gold
        // are asked for. The other way round, the item would seem to cost 140 diamonds too.
        if (price.amount < 1) continue;
        if (offer.sell_base > 0) price.amount = offer.sell_base;
        if (const auto lack = Purchase{price}.refusal()) return lack;
    }
    return {};
}

// Says why, too.
bool CataloguePage::refuses(std::span<const Check> checks, const ItemData& offer, ItemData piece) {
    const auto notice = [this](const char* title, const std::string& text) {
        openInfoBox({.title = title, .text = text, .question = false});
        return true;
    };
    const auto noSpot = [&] {
        log("포즈를 찾지 못하였습니다.");
        return notice("inventory_install_title", noSpotText(piece));
    };
    // Refused before the checks are looked at, as they would ask the storey for its grid or its
    // editor.
    if (!storey()) return noSpot();
    piece.stage = frame.floorNum;
    for (const Check check : checks) {
        if (check == Check::room && !storey()->furniture().grid().isBuyable(kindOf(piece)))
            return notice("shop_no_space", noticeOf("interior_notice1", nameOf(kindOf(piece))));
        if (check == Check::spot && !storey()->editor().hasRoomFor(piece)) return noSpot();
        const std::optional<Lack> lack = check == Check::price        ? Purchase{priceOf(offer)}.refusal()
                                         : check == Check::bothPrices ? lackOfBoth(offer)
                                                                      : std::nullopt;
        if (!lack) continue;
        frame.cash_gold_Check(*lack);
        return true;
    }
    return false;
}

void CataloguePage::moveSetInterior(ItemData item, Handed how) {
    // The reference keeps the storey alive while the shop is being left.
    const Ref<GameFloor> target = storey();
    if (!target) return;
    const bool keepPosition = guided();
    item.stage = frame.floorNum;
    LastShop::shared()->item = item.tag;
    building()->storeys().bringIntoView(item.stage);
    // From here on only locals are used, since this closes the shop and the page with it. Whether
    // the page is guided was read beforehand for the same reason.
    frame.exitToBuilding();
    target->editor().moveSetInterior(std::move(item), how, keepPosition);
}

// --- The boxes of a stored piece

void CataloguePage::viewInvenDetail(const Node& tile, const StackedItem& stack) {
    // As a child of the sheet the box scrolls along with its tile.
    detailBox_ = row_->sheet()->put(make<Node>(), {.at = tile.position(), .z = 100});
    Sprite* shade = detailBox_->put(make<Sprite>(pictures().frame("MainStore_ItemTab_Gold_2.png")), {});
    shade->setColor(black);
    shade->setOpacity(70);
    // The buttons join the page's controls, which are asked before the tiles; otherwise the tile
    // beneath would take the tap and close the box.
    controls.add(addItemButton(*detailBox_, "UI/Dialog/Button_Green_1_", "inventory_install", greenInk,
                               {0, 35.5f}, [this, stack] { install(stack.item); }));
    controls.add(addItemButton(*detailBox_, "UI/Dialog/Button_Orange_1_", "general_sell", orangeInk,
                               {0, -64.5f}, [this, stack] { viewSellDetail(stack); }));
}

void CataloguePage::viewSellDetail(const StackedItem& stack) {
    const ItemData* definition = ItemDataManager::shared()->getItemData_All(stack.item.tag);
    if (!definition) return;
    removeDetail();
    const auto answered = [this, tag = definition->tag](int count) {
        // A count of 0 is the answer of someone who sells nothing.
        if (count == 0) return removeDetail();
        catalogue::sell(tag, count);
        // Reads the inventory anew and closes the sell box on the way.
        setItemArray();
    };
    popups().guardFromSecondTap();
    add(sellBox_ = make<SellBox>(controls, *definition, stack.count, answered), 150);
}

void CataloguePage::removeDetail() {
    for (Node** box : {&detailBox_, &sellBox_})
        if (*box) std::exchange(*box, nullptr)->remove();
}

bool CataloguePage::closeBox() {
    // Only the sell box is closed here; the small box over a tile doesn't count as open.
    if (!sellBox_) return BoxedPage::closeBox();
    removeDetail();
    return true;
}
