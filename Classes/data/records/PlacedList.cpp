/*
 * Keeps the placed items in one vector and answers lookups from two caches that fill on request:
 * positions by uuid, and pointers by storey. A change must drop whatever it makes stale. An append
 * can move the vector, which ends the pointers but not the positions.
 */
#include "Classes/data/records/PlacedList.h"

ItemData& PlacedList::add(ItemData item) {
    floors_.clear();
    return items_.emplace_back(std::move(item));
}

void PlacedList::replace(const ItemData& item) {
    items_.replace(item);
    // Most changes leave it on its storey, and what was given out stays good.
    std::erase_if(floors_, [&](const auto& known) { return known.second != search(known.first); });
}

void PlacedList::remove(std::string_view uuid) {
    items_.remove(uuid);
    // Erasing shifts the later items, so positions go stale as well as pointers.
    found_.clear(), floors_.clear();
}

void PlacedList::clear() { items_.clear(), found_.clear(), floors_.clear(); }

ItemData* PlacedList::find(std::string_view uuid) {
    if (const auto known = found_.find(uuid); known != found_.end()) return &items_[known->second];
    ItemData* item = items_.find(uuid);
    // A miss isn't remembered, so an item added later under this uuid is still found.
    if (item) found_.emplace(uuid, item - items_.data());
    return item;
}

std::span<ItemData* const> PlacedList::on(int floor) {
    const auto [list, isNew] = floors_.try_emplace(floor);
    if (isNew) list->second = search(floor);
    return list->second;
}

std::vector<ItemData*> PlacedList::search(int floor) {
    std::vector<ItemData*> found;
    for (ItemData& item : items_)
        if (item.stage == floor) found.push_back(&item);
    return found;
}
