#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

enum class ClothingKind { Hair, Top, Bottoms, Shoes, Face, Set };
inline constexpr ClothingKind clothingKinds[] = {ClothingKind::Hair,    ClothingKind::Top,
                                                 ClothingKind::Bottoms, ClothingKind::Shoes,
                                                 ClothingKind::Face,    ClothingKind::Set};

// What the shop sells of one kind of clothes: a record for each piece, and lists of their tags by gender.
class ClothingCatalogue {
public:
    struct dataStructure {
        std::string tag;   // "top_001" for men, "top_101" for women
        std::string atlas; // its sheet of pictures
        int cash = 0, gold = 0;
        int value3 = 0;
        int pulling = 0, spending = 0; // what it adds to attraction and purchasing power
        std::string name;
        // Told by the tag when the piece is added
        int genderCode = 0; // 1 male, 2 female, 0 neither
        int index = 0;      // in the list of its gender
    };

    explicit ClothingCatalogue(ClothingKind kind) : kind_(kind) {}

    // Whether an item of the shop belongs here.
    bool takes(std::string_view tag, std::string_view atlas) const;
    // The first piece of a tag counts, until the catalogue is loaded anew.
    void setData(dataStructure piece);
    // Empties the lists, before the catalogue is loaded. The records can still be found.
    void clearItem();

    // Null for a tag that is not sold. Valid until the catalogue changes.
    const dataStructure* find(std::string_view tag) const;
    // In the order of the shop; by gender code, none for any other.
    const std::vector<std::string>& tags(int genderCode) const;

    // --- For callers outside this project: the game itself uses none of these
    std::string getTag(int genderCode, int position) const;   // empty where there is none
    int getIndex(int genderCode, std::string_view tag) const; // -1 when it is not in the list

private:
    int genderOf(std::string_view tag) const;

    ClothingKind kind_;
    std::map<std::string, dataStructure, std::less<>> records_;
    std::array<std::vector<std::string>, 3> tags_; // by gender code
};

// The one of the game, as the shop has filled it.
ClothingCatalogue& catalogueOf(ClothingKind kind);

template<ClothingKind which> struct CatalogueOf : ClothingCatalogue {
    CatalogueOf() : ClothingCatalogue(which) {}
};
using HairController = CatalogueOf<ClothingKind::Hair>;
using TopController = CatalogueOf<ClothingKind::Top>;
using BottomsController = CatalogueOf<ClothingKind::Bottoms>;
using ShoesController = CatalogueOf<ClothingKind::Shoes>;
using FaceController = CatalogueOf<ClothingKind::Face>;
using SetClothController = CatalogueOf<ClothingKind::Set>;
