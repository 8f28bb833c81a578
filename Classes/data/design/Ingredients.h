#pragma once

// The ten kinds of ingredients, by eIngredientType.

#include "Classes/data/design/FloorKinds.h"

#include <string>
#include <string_view>

struct IngredientKind {
    int type;                // eIngredientType
    std::string_view column; // the server's name
    std::string_view word;   // in gifts and rewards
    std::string_view icon, storagePicture;
    int storageIndex; // its place in the server's record, and in draws among all ten
    int gridPosition; // in the storage, row by row
    int shops[3];     // the FloorKinds that open it in the storage

    std::string nameTag() const { return "ingredient_" + std::string(column); }
    std::string displayPicture() const { return "Display/display_" + std::string(column) + ".png"; }
    constexpr bool usedBy(int floorKind) const {
        return floorKind != emptyFloor &&
               (shops[0] == floorKind || shops[1] == floorKind || shops[2] == floorKind);
    }
};

// clang-format off
inline constexpr IngredientKind ingredientKinds[] = {
    {0, "rice",      "재료_쌀",     "Ingredient/_rice.png",    "IngredientStorage/Storage_Rice.png",      3, 4, {gimbapShop, sushiShop}},
    {1, "bread",     "재료_빵",     "Ingredient/_bread.png",   "IngredientStorage/Storage_Bread.png",     0, 0, {doughnutShop}},
    {2, "fruit",     "재료_과일",   "Ingredient/_fruit.png",   "IngredientStorage/Storage_Fruits.png",    7, 2, {doughnutShop}},
    {3, "coffee",    "재료_커피",   "Ingredient/_coffee.png",  "IngredientStorage/Storage_Coffee.png",    4, 1, {doughnutShop}},
    {4, "vegetable", "재료_야채",   "Ingredient/_vege.png",    "IngredientStorage/Storage_Vegetable.png", 5, 5, {gimbapShop, sushiShop, toastShop}},
    {5, "seafood",   "재료_해산물", "Ingredient/_seafood.png", "IngredientStorage/Storage_Seafood.png",   2, 6, {gimbapShop, sushiShop}},
    {6, "meat",      "재료_고기",   "Ingredient/_meat.png",    "IngredientStorage/Storage_Meat.png",      6, 3, {gimbapShop, toastShop}},
    {7, "egg",       "재료_계란",   "Ingredient/_egg.png",     "IngredientStorage/Storage_Egg.png",       1, 9, {sushiShop, toastShop}},
    {8, "dairy",     "재료_유제품", "Ingredient/_milk.png",    "IngredientStorage/Storage_Dairy.png",     9, 7, {gimbapShop, toastShop}},
    {9, "sauce",     "재료_소스",   "Ingredient/_sauce.png",   "IngredientStorage/Storage_Sauce.png",     8, 8, {sushiShop}},
};
// clang-format on

// Null where there is none. By any of the numberings: ingredientBy(&IngredientKind::gridPosition, 6).
constexpr const IngredientKind* ingredientBy(int IngredientKind::*numbering, int number) {
    for (const IngredientKind& kind : ingredientKinds)
        if (kind.*numbering == number) return &kind;
    return nullptr;
}
constexpr const IngredientKind* ingredientKind(int type) { return ingredientBy(&IngredientKind::type, type); }
// The one whose word is in the text, as in "재료_빵_50".
constexpr const IngredientKind* ingredientNamedIn(std::string_view text) {
    for (const IngredientKind& kind : ingredientKinds)
        if (text.find(kind.word) != text.npos) return &kind;
    return nullptr;
}
