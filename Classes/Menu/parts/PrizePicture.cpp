#include "Classes/Menu/parts/PrizePicture.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Clothes.h"
#include "Classes/data/records/ItemData.h"
#include "Classes/floors/furniture/Furniture.h"

using namespace engine;

// As the shop shows it; faces and sets have no picture here.
static Node* clothesPicture(const ItemData& item) {
    static constexpr std::pair<std::string_view, ClothingKind> kinds[] = {{"hair", ClothingKind::Hair},
                                                                          {"top", ClothingKind::Top},
                                                                          {"bottoms", ClothingKind::Bottoms},
                                                                          {"shoes", ClothingKind::Shoes}};
    for (const auto& [word, kind] : kinds) {
        if (!item.tag.starts_with(word)) continue;
        Node* icon = makeIcon(kind, StoreVal::shared()->gender, item.tag);
        if (icon && kind == ClothingKind::Hair) icon->setScale(0.5f);
        return icon;
    }
    return nullptr;
}

Node* prizePicture(int category, const ItemData& item) {
    if (category == 1 || category == 2 || category == 11 || category == 12) return clothesPicture(item);
    return category == categoryFloor || category == categoryWall ? Furniture::listPicture(item) : nullptr;
}
