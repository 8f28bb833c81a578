#pragma once

#include "Classes/data/records/ItemData.h"
#include "Classes/data/records/RecordList.h"

#include <map>
#include <span>

// The items that stand on the storeys, in the order in which they came. With the tiles there are thousands,
// and every shop asks for its own at each tick, so it remembers where it found them. Records and spans are
// good until it next changes; a record goes to another storey by `replace`.
class PlacedList {
public:
    PlacedList() = default;
    PlacedList(const PlacedList&) = delete;

    ItemData& add(ItemData item);
    void replace(const ItemData& item); // the last of its uuid, as is the next
    void remove(std::string_view uuid);
    void clear();

    ItemData* find(std::string_view uuid); // the first, or none
    std::span<ItemData* const> on(int floor);
    ItemData* first(int floor, auto fits) {
        for (ItemData* item : on(floor))
            if (fits(*item)) return item;
        return nullptr;
    }
    const std::vector<ItemData>& all() const { return items_; }

private:
    std::vector<ItemData*> search(int floor);

    RecordList<ItemData, &ItemData::uuid, Same::Last> items_;
    std::map<std::string, size_t, std::less<>> found_;
    std::map<int, std::vector<ItemData*>> floors_; // those that were asked for
};
