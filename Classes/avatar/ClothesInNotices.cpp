/*
 * Supplies pictures for won clothes by setting a hook in `itemPictures()` while the program's
 * statics are initialised. The item's tag decides the kind, and the player's own gender the icon.
 */
#include "Classes/StoreVal.h"
#include "Classes/avatar/Clothes.h"
#include "Classes/data/records/ItemData.h"
#include "Classes/ui/widgets/InfoBox.h"

// Notices show a won piece as the shop does; faces and sets have no picture there.
static engine::Node* pictureOf(const ItemData& item) {
    static constexpr std::pair<std::string_view, ClothingKind> kinds[] = {{"hair", ClothingKind::Hair},
                                                                          {"top", ClothingKind::Top},
                                                                          {"bottoms", ClothingKind::Bottoms},
                                                                          {"shoes", ClothingKind::Shoes}};
    // The tag need only begin with the word: "top_001" matches "top".
    for (const auto& [word, kind] : kinds)
        if (item.tag.starts_with(word)) return makeIcon(kind, StoreVal::shared()->gender, item.tag);
    return nullptr;
}

// The comma expression assigns the hook and yields true.
static const bool shown = (itemPictures().clothes = pictureOf, true);
