/*
 * Makes the icon of an item from its tag or its definition. The start of the tag decides: clothes
 * are drawn for the player's gender, and the rest is looked up as furniture. Each overload hands
 * over to the other for the kind it doesn't draw itself.
 */
#include "Classes/Menu/parts/ItemIcon.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Clothes.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/floors/furniture/Furniture.h"

using namespace engine;

// The underscore is part of the match, so a tag such as "topaz" is not taken for a top.
std::optional<ClothingKind> clothingOf(std::string_view tag) {
    using enum ClothingKind;
    static constexpr std::pair<std::string_view, ClothingKind> kinds[] = {
        {"top_", Top},         {"face_", Face},   {"hair_", Hair},
        {"bottoms_", Bottoms}, {"shoes_", Shoes}, {"set_", Set}};
    for (const auto& [start, kind] : kinds)
        if (tag.starts_with(start)) return kind;
    return std::nullopt;
}

static Node* scaled(Node* icon, float scale) {
    if (icon) icon->setScale(scale);
    return icon;
}

// Eyes and mouth lie as they do on a head, well off its middle.
static Node* centred(Node* icon) {
    // Moves a face so that its eyes lie on the holder's origin: eyes at (0, 60) put the face at
    // (0, -60). The scale then goes on the holder and keeps them there. A null icon fails the cast
    // and is passed on as null.
    const auto* face = dynamic_cast<Face*>(icon);
    if (!face || !face->eyes()) return icon;
    auto* holder = make<Node>();
    holder->put(icon, {.at = Vec2{} - face->eyes()->position()});
    return holder;
}

Node* itemIcon(const ItemData& item, float scale) {
    if (clothingOf(item.tag)) return itemIcon(item.tag, scale);
    // This one keeps 0.5 whatever scale the caller asks for.
    return scaled(Furniture::listPicture(item), item.tag.starts_with("event_flower_2") ? 0.5f : scale);
}

Node* itemIcon(std::string_view tag, float scale) {
    if (const auto kind = clothingOf(tag))
        return scaled(centred(makeIcon(*kind, StoreVal::shared()->gender, tag)), scale);
    const ItemData* definition = ItemDataManager::shared()->getItemData_All(tag);
    return definition ? itemIcon(*definition, scale) : nullptr;
}
