/*
 * Chooses the picture of a prize by its category: four categories go through the clothes, floor
 * and wall through the furniture list, and the others give null.
 */
#include "Classes/Menu/parts/PrizePicture.h"

#include "Classes/Menu/parts/ItemIcon.h"
#include "Classes/avatar/Clothes.h"
#include "Classes/data/records/ItemData.h"
#include "Classes/floors/furniture/Furniture.h"

using namespace engine;

// As the shop shows it; faces and sets have no picture here.
static Node* clothesPicture(const ItemData& item) {
    const auto kind = clothingOf(item.tag);
    // Also null when the tag is not clothing at all, whatever the category says.
    if (!kind || kind == ClothingKind::Face || kind == ClothingKind::Set) return nullptr;
    // Hair is shown at half size, the rest at full size.
    return itemIcon(item.tag, kind == ClothingKind::Hair ? 0.5f : 1);
}

Node* prizePicture(int category, const ItemData& item) {
    if (category == 1 || category == 2 || category == 11 || category == 12) return clothesPicture(item);
    return category == categoryFloor || category == categoryWall ? Furniture::listPicture(item) : nullptr;
}
