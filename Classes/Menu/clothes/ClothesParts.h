#pragma once

#include "Classes/data/records/ClothingCatalogue.h"
#include "Classes/data/records/ItemDataManager.h"

// One of the six tabs of the clothes shop and the wardrobe.
struct ClothesPart {
    ClothingKind kind;
    ItemTab tab; // of the inventory
    const char *caption, *icon;
    const char* key;            // in the player's record on the server; a set has none
    float cellScale, listScale; // of its picture

    // What the catalogue knows but the shop doesn't sell singly: the pieces of sets.
    struct Range {
        std::string_view first, last;
    };
    Range unsold[2] = {};

    // The quests' conditions: that any has been bought, and that one of the two wanted ones has.
    struct Quests {
        int any = 0, wanted = 0;
        std::string_view tags[2] = {};
    };
    Quests quests = {};

    // In a `Look`; a set has none.
    int slot() const { return static_cast<int>(kind); }
};

// In the order of the tabs.
inline constexpr ClothesPart clothesParts[] = {
    {ClothingKind::Hair, tabHair, "beauty_hair", "Tab_Icon_Hair.png", "hair", 0.5f, 0.45f},
    {ClothingKind::Face, tabFace, "beauty_face", "Tab_Icon_Face.png", "face", 0.55f, 0.7f},
    {ClothingKind::Top,
     tabTop,
     "beauty_top",
     "Tab_Icon_Top.png",
     "top_wear",
     1,
     1,
     {{"top_065", "top_073"}, {"top_167", "top_175"}},
     {553810, 553811, {"top_004", "top_104"}}},
    {ClothingKind::Bottoms,
     tabBottom,
     "beauty_bottoms",
     "Tab_Icon_Bottom.png",
     "bottom_wear",
     1,
     1,
     {{"bottoms_047", "bottoms_055"}, {"bottoms_134", "bottoms_143"}},
     {553820, 553821, {"bottoms_004", "bottoms_104"}}},
    {ClothingKind::Shoes,
     tabShoes,
     "beauty_shoes",
     "Tab_Icon_Shose.png",
     "shoes",
     1,
     0.7f,
     {{"shoes_047", "shoes_055"}, {"shoes_147", "shoes_155"}}},
    {ClothingKind::Set, tabSet, "beauty_set", "Tab_Icon_Set.png", nullptr, 1, 0.6f},
};

constexpr const ClothesPart& partOf(ClothingKind kind) {
    const ClothesPart* part = clothesParts;
    while (part->kind != kind) ++part;
    return *part;
}

// What a set takes the place of.
inline constexpr ClothingKind setPieces[] = {ClothingKind::Top, ClothingKind::Bottoms, ClothingKind::Shoes};
