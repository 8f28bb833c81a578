/*
 * Builds the theme page of the shop from the item tables. categories() keeps the tabs that have
 * something for sale, and list() turns the chosen tab into the offers shown, or into a notice when
 * the floor is no cooking shop.
 */
#include "Classes/Menu/shop/MainThemeLayer.h"

#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/records/ItemDataManager.h"

MainThemeLayer::MainThemeLayer(ShopFrame& shop)
    : CataloguePage(shop, {.page = ShopPageId::theme,
                           .checks = {Check::price, Check::spot, Check::room},
                           .marksNew = false}) {}

std::vector<CataloguePage::Category> MainThemeLayer::categories() const {
    std::vector<Category> themes = {
        {eRomantic, {"theme_romantic", "Tab_Icon_Romantic.png"}},
        {eModern, {"theme_modern", "Tab_Icon_Modern.png"}},
        {eOriental, {"theme_oriental", "Tab_Icon_Oriental.png"}},
        {eCountry, {"theme_country", "UI/Dialog/Thema/Tab_Icon_Country.png"}},
        {eCherryBlossom, {"theme_cherryblossom", "UI/Dialog/Thema/Tab_Icon_CherryBlossom.png"}},
    };
    // The tab's id doubles as the eTHEMETYPE that is counted, so a tab needs no second key.
    std::erase_if(themes, [](const Category& theme) {
        return ItemDataManager::shared()->getCountTheme(eTHEMETYPE(theme.tab)) == 0;
    });
    return themes;
}

CataloguePage::Listing MainThemeLayer::list(const Category& category, int floorKind) const {
    if (!isCookingShop(floorKind)) return {.notice = noticeOf("shop_notice1", "shop_theme")};
    // The lists are stored by distance from eRomantic, which itself reads entry 0. Tab ids below
    // eRomantic would index before the start.
    return {catalogue::offers(ItemDataManager::shared()->shopIndex_Theme[category.tab - eRomantic])};
}
