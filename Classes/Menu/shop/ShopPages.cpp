/*
 * Holds the two fixed tables of tabs, one for the store and one for the inventory, and hands out
 * the one asked for. A row carries a function that builds its page, so a page is made only when
 * someone calls that function with the frame.
 */
#include "Classes/Menu/shop/ShopPages.h"

#include "Classes/Menu/cards/MainCardLayer.h"
#include "Classes/Menu/clothes/InventoryLayer.h"
#include "Classes/Menu/clothes/MainClothesLayer.h"
#include "Classes/Menu/shop/ExtendFloor.h"
#include "Classes/Menu/shop/MainChargeLayer.h"
#include "Classes/Menu/shop/MainInteriorLayer.h"
#include "Classes/Menu/shop/MainMinigameLayer.h"
#include "Classes/Menu/shop/MainThemeLayer.h"

// Gives the constructors of different page classes one common signature, so that a plain function
// pointer in a constexpr row can hold any of them.
template<class Page> static ShopPage* page(ShopFrame& frame) { return engine::make<Page>(frame); }

static constexpr const char* listGround = "UI/Dialog/MainShop/Store_BG_8.png";
static constexpr const char* clothesGround = "UI/Dialog/MainShop/Store_BG_2.png";

// The order of the rows is the order of the tabs.
static constexpr ShopPageRow storePages[] = {
    {ShopPageId::interior, "shop_interior", listGround, page<MainInteriorLayer>},
    {ShopPageId::theme, "shop_theme", listGround, page<MainThemeLayer>},
    {ShopPageId::clothes, "shop_beauty", clothesGround, page<MainClothesLayer>},
    {ShopPageId::leisure, "shop_leisure", listGround, page<MainMinigameLayer>},
    {ShopPageId::cards, "shop_card", "Temp/Store_BG_3", page<MainCardLayer>},
    {ShopPageId::building, "shop_building", listGround, page<ExtendFloor>},
    {ShopPageId::charge, "shop_charge", listGround, page<MainChargeLayer>},
};

// Interior and leisure use the same page classes as in the store; clothes are shown by
// InventoryLayer instead of MainClothesLayer.
static constexpr ShopPageRow inventoryPages[] = {
    {ShopPageId::interior, "shop_interior", listGround, page<MainInteriorLayer>},
    {ShopPageId::leisure, "shop_leisure", listGround, page<MainMinigameLayer>},
    {ShopPageId::clothes, "shop_beauty", clothesGround, page<InventoryLayer>},
};

// The span points into static tables, so it stays valid after the call and carries the length of
// its table: 3 rows or 7.
std::span<const ShopPageRow> shopPages(bool inventory) {
    if (inventory) return inventoryPages;
    return storePages;
}
