#pragma once

// For the files of the stands: their records.

#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Items.h"
#include "Classes/floors/furniture/Pieces.h"
#include "Classes/floors/shop/Stands.h"

// What a stand shows follows from its display, also at the next start.
inline void setStage(ItemData& stand, StandStage stage) {
    stand.comp_time = stage;
    if (stage == standFinished) return items::update(stand, {items::comp_time}, {.dispensable = true});
    items::update(stand, {items::tag, items::comp_time}, {.dispensable = true});
}

inline void displayFood(ItemData& stand, int amount) {
    stand.cur_val = amount;
    items::update(stand, {items::cur_val}, {.dispensable = true});
}
