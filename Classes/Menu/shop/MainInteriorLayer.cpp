/*
 * Tells the catalogue page which ordinary furniture to show. categories() turns the kinds table
 * into tabs, and list() finds the table's row for a tab and answers with stacks of items or with a
 * notice in their place. The frame's mode decides whether the stacks come from what is owned or
 * from what is offered.
 */
#include "Classes/Menu/shop/MainInteriorLayer.h"

#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/records/ItemDataManager.h"

namespace {

struct Kind {
    // The number callers use, not the place on the bar: counters are 5 but stand fifth, ahead of
    // number 4.
    int tab;
    const char *title, *icon;
    ItemTab items;
    PieceKind limited = PieceKind::other;
};

// As they stand on the bar: counters before the stands that need them.
constexpr Kind kinds[] = {
    {0, "interior_floor", "Tab_Icon_Floor.png", tabFloor},
    {1, "interior_wall", "Tab_Icon_Wall.png", tabWall},
    {2, "interior_chair", "Tab_Icon_Chair.png", tabChair, PieceKind::chair},
    {3, "interior_table", "Tab_Icon_Table.png", tabTable, PieceKind::table},
    {5, "interior_shelf", "Tab_Icon_DPstand.png", tabDisplay, PieceKind::counter},
    {4, "interior_machine", "Tab_Icon_Cook.png", tabCook, PieceKind::stand},
    {6, "interior_tile", "Tab_Icon_Tile.png", tabTile},
    {7, "interior_wallpaper", "Tab_Icon_Wallpaper.png", tabWallpaper},
};

} // namespace

MainInteriorLayer::MainInteriorLayer(ShopFrame& shop)
    : CataloguePage(shop, {.page = ShopPageId::interior,
                           .checks = {Check::room, Check::price, Check::spot},
                           .clicks = Clicks::onRelease}) {}

std::vector<CataloguePage::Category> MainInteriorLayer::categories() const {
    std::vector<Category> all;
    for (const Kind& kind : kinds) all.push_back({kind.tab, {kind.title, kind.icon}});
    return all;
}

CataloguePage::Listing MainInteriorLayer::list(const Category& category, int floorKind) const {
    // Searched by number because places differ; the category has to be one from categories().
    const Kind& kind = *std::ranges::find(kinds, category.tab, &Kind::tab);
    const bool stored = frame.inventory();
    // Tiles and wallpaper are listed for any kind of storey, the rest only for cooking shops.
    if (!isCookingShop(floorKind) && kind.items != tabTile && kind.items != tabWallpaper)
        return {.notice = noticeOf(stored ? "leisure_disable_notice" : "shop_notice1", kind.title)};

    const ItemDataManager& items = *ItemDataManager::shared();
    Stacks stacks = stored ? catalogue::owned(items.invenIndex[kind.items])
                           : catalogue::offers(items.shopIndex[kind.items]);
    // Comes before the test for an empty list, so an inventory with only unfitting stands still
    // gets its notice.
    if (kind.items == tabCook)
        std::erase_if(stacks, [&](const StackedItem& stand) {
            return !catalogue::standFits(stand.item.tag, floorKind, !stored);
        });
    if (!stored) catalogue::putNewsFirst(stacks);
    // Worked out before the return, which moves the stacks away.
    const std::string notice = stored && stacks.empty() ? noticeOf("inventory_notice2", kind.title) : "";
    return {std::move(stacks), notice, kind.limited};
}
