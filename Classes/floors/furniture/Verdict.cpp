/*
 * Judges an edited piece at its present cell and turns that into what the player gets to see: its
 * opacity, its buttons and a hint. mayStand is the basis of highlightOf and buttonsFor. The
 * functions change neither grid nor item and remember nothing, so they have to be asked again
 * after a move.
 */
#include "Classes/floors/furniture/Verdict.h"

#include <algorithm>

bool mayStand(const PlacementGrid& grid, const ItemData& item) {
    if (isRider(item)) return grid.counterFor(item);
    // An empty counter may come down on another one, which then makes way. A linked one may not,
    // for displace would hand it the other's rider on top of its own.
    return !grid.meetsTaken(item) || (item.isDisplayStand() && !isLinked(item) && grid.rivalOf(item));
}

int highlightOf(const PlacementGrid& grid, const ItemData& item, EditState state) {
    if (mayStand(grid, item)) return 255;
    const bool onBareFloor = state == EditState::moving && isRider(item) && !grid.meetsTaken(item);
    return onBareFloor || (state == EditState::installing && !isCovering(item.category)) ? 100 : 150;
}

// Another copy of it is there already.
static bool meetsItsLike(const PlacementGrid& grid, const ItemData& item) {
    // The grid passes over the lifted piece, so a piece that is being moved isn't taken for its
    // own like.
    const ItemData* other =
        isRider(item) ? grid.at(kindOf(item), cellOf(item)) : grid.at(item.category, cellOf(item));
    return other && other->tag == item.tag;
}

WidgetButtons buttonsFor(const PlacementGrid& grid, const ItemData& item, EditState state) {
    using enum WidgetButton;
    WidgetButtons buttons;
    const auto offer = [&](bool when, std::initializer_list<WidgetButton> which) {
        for (const WidgetButton button : which)
            if (when) buttons[button] = WidgetButtons::usable;
    };
    const auto dim = [&](bool when, std::initializer_list<WidgetButton> which) {
        for (const WidgetButton button : which)
            if (when && buttons[button] != WidgetButtons::absent) buttons[button] = WidgetButtons::dimmed;
    };
    // Offers must come before the dimming, since dim leaves absent buttons absent.
    offer(true, {cancel, state == EditState::buying ? buyConfirm : confirm});
    offer(state == EditState::moving, {store, sell, buy});
    offer(kindOf(item) == PieceKind::chair, {flip});
    offer(isCovering(item.category), {all});

    const bool loading = grid.meetsLoading(item);
    dim(loading, {cancel});
    dim(loading || meetsItsLike(grid, item), {buyConfirm, all, flip, store, sell, buy, confirm});
    dim(!mayStand(grid, item), {buyConfirm, confirm});
    dim(item.isCashier(), {store, sell, buy});
    // A counter has to be empty before it goes: storePiece and sellPiece don't look after a rider
    // on it.
    dim((item.isFoodStand() && item.comp_time) || (item.isDisplayStand() && isLinked(item)), {store, sell});
    dim(isCovering(item.category), {sell});
    dim(!item.on_sale, {buy});
    dim(std::ranges::any_of(grid.pending, isCovering, &ItemData::category), {all});
    return buttons;
}

const char* arrangeNotice(const PlacementGrid& grid, const ItemData& item) {
    const Cell cell = cellOf(item);
    // The aisle comes first, so a chair in an aisle gets that hint even if it faces no table.
    if (item.category == categoryFloor && cell.isOpen(grid.extension) && cell.isAisle())
        return "arrange_info1";
    return kindOf(item) == PieceKind::chair && !grid.facesTable(item) ? "arrange_info2" : nullptr;
}
