/*
 * Tells the catalogue page which sport equipment to show, and ties its tabs to the storeys.
 * categories() and list() fill the page, while tabOfStorey() and storeyOfTab() translate between a
 * storey's kind and a tab. All four go by the sports table, in which a row's place is the tab's
 * number.
 */
#include "Classes/Menu/shop/MainMinigameLayer.h"

#include "Classes/StoreVal.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"

namespace {

struct Sport {
    int kind;
    const char* icon;
    ItemTab items;
};

// By their tabs.
constexpr Sport sports[] = {
    {swimmingFloor, "Tab_Icon_Swim.png", tabSwimming},
    {bowlingFloor, "Tab_Icon_Bowling.png", tabBowling},
    {baseballFloor, "Tab_Icon_Baseball.png", tabBaseball},
    {golfFloor, "Tab_Icon_Golf.png", tabGolf},
};

} // namespace

MainMinigameLayer::MainMinigameLayer(ShopFrame& shop)
    : CataloguePage(shop, {.page = ShopPageId::leisure, .checks = {Check::bothPrices, Check::spot}}) {}

// A sport's tab comes with the level at which its floor can be built.
std::vector<CataloguePage::Category> MainMinigameLayer::categories() const {
    std::vector<Category> reached;
    // The tab stays the table's index even if an earlier sport is not reached yet, because list()
    // looks its sport up by it.
    for (int tab = 0; tab < int(std::size(sports)); ++tab) {
        const FloorKindData& floor = *::floorKind(sports[tab].kind);
        if (StoreVal::shared()->Level >= floor.level)
            reached.push_back({tab, {floor.word, sports[tab].icon}});
    }
    return reached;
}

CataloguePage::Listing MainMinigameLayer::list(const Category& category, int floorKind) const {
    const Sport& sport = sports[category.tab];
    const ItemDataManager& items = *ItemDataManager::shared();
    // Equipment is listed only for a storey of its own sport, in the store as in the inventory.
    if (floorKind != sport.kind) return {.notice = noticeOf("leisure_disable_notice", category.face.caption)};
    if (!frame.inventory()) return {catalogue::offers(items.shopIndex[sport.items])};
    Stacks stacks = catalogue::owned(items.invenIndex[sport.items]);
    const std::string notice = stacks.empty() ? noticeOf("inventory_notice2", category.face.caption) : "";
    return {std::move(stacks), notice};
}

std::optional<int> MainMinigameLayer::tabOfStorey(int floorKind) const {
    const auto sport = std::ranges::find(sports, floorKind, &Sport::kind);
    // A bowling storey gives 1; one without a sport gives tab 0 and not an empty result.
    return sport == std::end(sports) ? 0 : int(sport - sports);
}

std::optional<int> MainMinigameLayer::storeyOfTab(int tab) const {
    const Storeys& storeys = building()->storeys();
    // Storeys count from 1, so the lowest one of the sport is found. Numbers for which at() gives
    // null are passed over, and without a match the result is empty.
    for (int number = 1; number <= storeys.top(); ++number)
        if (const GameFloor* storey = storeys.at(number); storey && storey->getVozazi() == sports[tab].kind)
            return number;
    return {};
}
