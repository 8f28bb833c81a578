/*
 * Reads the player's clothes from the inventory and keeps their worn marks in step with the
 * outfit. An item carries its own mark, while StoreVal holds the tags that make up the look, so a
 * change of clothes has to touch both. applyCharacter does so for owned clothes; a purchase sets
 * the marks itself and then calls setOutfit.
 */
#include "Classes/Menu/clothes/Wardrobe.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Outfit.h"
#include "Classes/data/rules/Items.h"
#include "Classes/data/rules/Session.h"

#include <algorithm>

namespace wardrobe {

std::vector<ItemData> itemsOf(const ClothesPart& part) {
    const ItemDataManager& lists = *ItemDataManager::shared();
    std::vector<ItemData> items;
    for (const int position : lists.invenIndex[part.tab]) items.push_back(lists.invenList[position]);
    return items;
}

bool owns(const ClothesPart& part, std::string_view tag) {
    const ItemDataManager& lists = *ItemDataManager::shared();
    return std::ranges::any_of(lists.invenIndex[part.tab],
                               [&](int position) { return lists.invenList[position].tag == tag; });
}

// The basic item of a part is the first one whose cur_val is 100.
std::optional<ItemData> basicItem(const ClothesPart& part) {
    for (ItemData& item : itemsOf(part))
        if (item.cur_val == 100) return std::move(item);
    return {};
}

std::vector<invenItemData> stacksOf(const ClothesPart& part) {
    std::vector<invenItemData> stacks;
    for (ItemData& item : itemsOf(part)) {
        // Three items with the same tag become one stack with a count of 3, placed where the first
        // of them stood.
        const auto same = std::ranges::find(stacks, item.tag, [](const auto& each) { return each.item.tag; });
        if (same == stacks.end())
            stacks.push_back({std::move(item)});
        else
            ++same->ownedCount;
    }
    return stacks;
}

std::string tagOf(const ClothesPart& part, const Look& look) {
    return part.kind == ClothingKind::Set ? setOf(look) : look.items[part.slot()];
}

void markWorn(ItemData item, bool worn) {
    // The worn mark is kept as text in max_val: "100" for worn, "0" for not.
    item.max_val = worn ? "100" : "0";
    items::update(std::move(item), {items::num, items::max_val}, {.guard = true});
}

void findBefore(const ClothesPart& part) {
    for (const ItemData& item : itemsOf(part))
        if (item.isWorn()) markWorn(item, false);
}

void setOutfit(const Look& look) {
    StoreVal& store = *StoreVal::shared();
    for (int slot = 0; slot < avatarSlots; ++slot) store.setAvatarTag(slot, look.items[slot], false);
    // Comes after the loop, when the new tags are in all the slots.
    store.init_pulling_spending();
    store.send_avatarInfo(); // whoever leaves now has it on tomorrow, too
    session().recordChanged();
    session().changed.look = true;
}

void applyCharacter(const Look& look) {
    for (int slot = 0; slot < avatarSlots; ++slot) {
        // The old tag is read from StoreVal, so the marks must be settled before setOutfit
        // overwrites it.
        const std::string &before = StoreVal::shared()->avatar[slot].tag, &after = look.items[slot];
        if (before == after) continue;
        // The slot number doubles as the kind of clothing. From top_001 to top_010, items tagged
        // top_001 lose the mark and those tagged top_010 get it, duplicates included.
        for (const ItemData& item : itemsOf(partOf(static_cast<ClothingKind>(slot))))
            if (item.tag == before || item.tag == after) markWorn(item, item.tag == after);
    }
    setOutfit(look);
}

} // namespace wardrobe
