// The tutorials that buy furniture: a display with its stand, and a table with two chairs.

#include "Classes/Menu/shop/CataloguePage.h"
#include "Classes/Menu/shop/MainShopLayer.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/furniture/FurnitureEditor.h"
#include "Classes/floors/furniture/Pieces.h"
#include "Classes/floors/furniture/WidgetLayer.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/tutorials/Step.h"

namespace tutorial {

namespace {

using namespace condition;

// The values run on from chairs, so tables is 3, stands 4 and displays 5. They are passed to the
// page as they are, so a new entry in the middle would shift those after it.
enum Tab { chairs = 2, tables, stands, displays };

// Null when the shop isn't open or shows some other page. showTab and offer then do nothing.
CataloguePage* catalogue(const Lesson& lesson) {
    auto* shop = lesson.screen<MainShopLayer, screen::Shop>();
    return shop ? dynamic_cast<CataloguePage*>(shop->page()) : nullptr;
}

void openShop(Lesson& lesson) {
    lesson.building.screens().open(screen::Shop{.floor = lesson.shop.getLevel(), .guided = true});
}

template<Tab tab> void showTab(Lesson& lesson) {
    if (CataloguePage* page = catalogue(lesson)) page->showTab(tab);
}

// Puts a piece before the player at the given cell, without buying it. An unknown tag or a missing
// page ends it quietly.
void offer(Lesson& lesson, const char* tag, Cell place) {
    const ItemData* definition = ItemDataManager::shared()->getItemData_Shop(tag);
    CataloguePage* page = catalogue(lesson);
    if (!definition || !page) return;
    // A copy, because moveTo writes the cell into the item and the shop's shared definition must
    // keep its own.
    ItemData item = *definition;
    moveTo(item, place);
    page->moveSetInterior(item, FurnitureEditor::Handed::toBuy);
}

// Takes no item: it buys what the editor holds, so an offer has to come first.
void buy(Lesson& lesson) { lesson.shop.editor().widgetBuyItem(true); }
// Counts right after the call to buy, without looking at its outcome.
template<int condition> void buyAndCount(Lesson& lesson) { buy(lesson), count(condition); }
void cancel(Lesson& lesson) { lesson.shop.widgetCancel(); }
void leave(Lesson& lesson) { lesson.building.storeys().modes.finish(); }

// Both pieces go to standPlace, the case first and the doughnut stand second. The rollback
// therefore has to empty that cell of more than one piece.
constexpr Step displayCase[] = {
    menuButton,
    menuOpens,
    {openShop},
    {.act = showTab<displays>, .arrow = raised},
    {.act = [](Lesson& lesson) { offer(lesson, "normal_floor_underdisplay002", standPlace); }, .nudge = low},
    {.act = buy, .waits = true},
    {},
    {.act = cancel, .nudge = low},
    {leave, fromRight},
    right,
    right,
    right,
    right,
    menuButton,
    menuOpens,
    {openShop},
    {.act = showTab<stands>, .arrow = raised},
    {.act = [](Lesson& lesson) { offer(lesson, "normal_floor_doughnut_1_sugardoughnut", standPlace); },
     .nudge = {-10, 10}},
    {.act = buy, .waits = true},
    {},
    {[](Lesson& lesson) { leave(lesson), reach(displayCasePlaced, 2), reach(sugarDoughnutStandPlaced, 1); }},
};

// One offer serves both chairs: the second is bought with no new offer in between. After the
// table, cancel comes first, because the shop has to be opened again for another kind of piece.
constexpr Step seats[] = {
    menuButton,
    menuOpens,
    {openShop},
    {.act = showTab<tables>, .arrow = raised},
    {.act = [](Lesson& lesson) { offer(lesson, "normal_floor_table001", tablePlace); }, .nudge = {-10, -10}},
    {.act = buyAndCount<tablePlaced>, .waits = true},
    {},
    {cancel},
    {openShop},
    {.act = showTab<chairs>, .nudge = {-10, 10}},
    {.act = [](Lesson& lesson) { offer(lesson, "normal_floor_chair008", chairPlaces[0]); }, .nudge = {10, 0}},
    {.act = buyAndCount<chairPlaced>, .waits = true},
    {},
    {.act = buyAndCount<chairPlaced>, .waits = true},
    {},
    {[](Lesson& lesson) { leave(lesson), count(tablePlaced), count(chairPlaced); }},
};

constexpr Script scripts[] = {{2501, doughnutShop, displayCase}, {2506, doughnutShop, seats}};

} // namespace

std::span<const Script> furnishingScripts() { return scripts; }

} // namespace tutorial
