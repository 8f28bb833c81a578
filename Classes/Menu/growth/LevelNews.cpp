/*
 * Works out what a newly reached level opens: furniture, a kind of storey, a delivery slot and a
 * guest slot. The constructor looks everything up once; mark() and texts() leave these findings
 * unchanged, so their order doesn't matter.
 */
#include "Classes/Menu/growth/LevelNews.h"

#include "Classes/StoreVal.h"
#include "Classes/data/records/Consumer.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Badges.h"
#include "Classes/data/rules/CardPlaces.h"
#include "Classes/data/rules/Deliveries.h"

static bool isFurniture(int category) {
    return category == categoryFloor || category == categoryWall || category == categoryTile ||
           category == categoryWallpaper;
}

LevelNews::LevelNews(int reached)
    : level(reached), kind(FloorDataManager::get_open_vozazi_by_level(reached)) {
    const ItemDataManager& items = *ItemDataManager::shared();
    // shopList holds positions in allList. The pointers kept here lead into allList and hold only
    // while that list stays as it is.
    for (const int position : items.shopList)
        if (const ItemData& item = items.allList[position]; isFurniture(item.category) && item.level == level)
            furniture.push_back(&item);
    deliverySlot = deliveries::slotOpenedAt(level);
    // Starts at 1, as a guestSlot of 0 stands for none.
    for (int column = 1; column < cards::guestSlotsInRow; ++column)
        if (ConsumerManager::levelOf(column) == level) guestSlot = column;
}

void LevelNews::mark() const {
    StoreVal& store = *StoreVal::shared();
    // What the level doesn't open keeps the mark and badge it had from before.
    if (!furniture.empty()) {
        store.New_shop_check = level;
        badges::report(Badge::Shop, true);
        badges::set(Badge::Shop, true);
    }
    if (deliverySlot) {
        store.New_Ingredient_check = deliverySlot;
        badges::raise(Badge::Ingredient);
    }
    if (guestSlot) {
        store.New_patron_check = guestSlot;
        badges::raise(Badge::Card);
    }
}

// Furniture has no tag here; LevelUp shows it as pictures.
std::vector<const char*> LevelNews::texts() const {
    std::vector<const char*> tags;
    if (const FloorKindData* opened = floorKind(kind)) tags.push_back(opened->name);
    if (deliverySlot) tags.push_back("ingredient_delivery_slot_open");
    if (guestSlot) tags.push_back("card_regular_open");
    return tags;
}
