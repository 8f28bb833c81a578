// The scene files of animated items.

#include "Classes/data/records/ItemDataManager.h"

// In a list these show in another way than on a floor.
static constexpr std::pair<std::string_view, std::string_view> inLists[] = {
    {"normal_floor_flower009", "Store_normal_floor_flower009"},
    {"normal_floor_flower011", "Store_normal_floor_flower011"},
    {"normal_floor_wreath001", "Store_normal_floor_wreath001"},
    {"romantic_floor_displaycase010", "Store_romantic_floor_displaycase010"},
    {"romantic_floor_displaycase013", "Store_romantic_floor_displaycase013"},
    {"normal_floor_Trophy_December_1", "Trophy_December_1"},
};
// These have one sequence alone, named as the item: by their tags, and by a part of the tag.
static constexpr std::string_view plain[] = {
    "normal_floor_wreath001",
    "event_flower_1",
    "event_flower_2",
    "package_item_1",
    "package_item_3",
    "package_item_4",
    "country_floor_displaycase008",
    "country_floor_displaycase009",
    "country_floor_displaycase010",
    "country_floor_displaycase011",
    "event_newyear_1",
    "event_newyear_2",
    "event_newyear_3",
    "gacha_may_1",
    "gacha_may_3",
};
static constexpr std::string_view plainParts[] = {
    "CherryBlossom_", "event_candy_", "gacha_march_", "event_christmas_", "normal_floor_Trophy_",
};
// A touch does not start these.
static constexpr std::string_view calm[] = {
    "modern_floor_flower004", "normal_floor_flower009",        "normal_floor_flower010",
    "normal_floor_flower011", "oriental_floor_displaycase009",
};

static bool has(const auto& list, std::string_view tag) {
    return std::ranges::find(list, tag) != std::end(list);
}

std::string ItemDataManager::getSceneSeqName(std::string_view tag, bool placed, bool started) {
    std::string name(tag);
    if (!placed)
        for (const auto& [item, shown] : inLists)
            if (item == tag) name = shown;
    const bool isPlain = has(plain, tag) || std::ranges::any_of(plainParts, [&](std::string_view part) {
                             return tag.find(part) != tag.npos;
                         });
    if (isPlain) return name;
    return name + (started && !has(calm, tag) ? "_Start" : "_Ready");
}

// The reader adds the ending of the file.
std::string ItemDataManager::getSceneFileName(std::string_view tag, bool placed, bool started) {
    return "Furniture/Anim/" + getSceneSeqName(tag, placed, started);
}
