#include "Classes/Menu/growth/LevelNews.h"

#include "Classes/StoreVal.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Badges.h"

static constexpr struct {
    int level, delivery, guest;
} slots[] = {{6, 2, 0}, {10, 3, 1}, {15, 4, 2}, {20, 5, 3}};

static bool isFurniture(int category) {
    return category == categoryFloor || category == categoryWall || category == categoryTile ||
           category == categoryWallpaper;
}

LevelNews::LevelNews(int reached)
    : level(reached), kind(FloorDataManager::get_open_vozazi_by_level(reached)) {
    const ItemDataManager& items = *ItemDataManager::shared();
    for (const int position : items.shopList)
        if (const ItemData& item = items.allList[position]; isFurniture(item.category) && item.level == level)
            furniture.push_back(&item);
    for (const auto& row : slots) {
        if (row.level != level) continue;
        deliverySlot = row.delivery;
        guestSlot = row.guest;
    }
}

void LevelNews::mark() const {
    StoreVal& store = *StoreVal::shared();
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

std::vector<const char*> LevelNews::texts() const {
    std::vector<const char*> tags;
    if (const FloorKindData* opened = floorKind(kind)) tags.push_back(opened->name);
    if (deliverySlot) tags.push_back("ingredient_delivery_slot_open");
    if (guestSlot) tags.push_back("card_regular_open");
    return tags;
}
