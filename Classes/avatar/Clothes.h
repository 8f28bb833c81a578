#pragma once

// What an item of the shop looks like: its icon, and the pieces that a figure wears of it.

#include "Classes/avatar/Face.h"
#include "Classes/avatar/Hair.h"
#include "Classes/avatar/Limb.h"
#include "Classes/data/records/ClothingCatalogue.h"

// What a figure wears of one item, by the limbs that carry it: sprites, a `Face`, or the two sides of `Hair`.
struct Clothes {
    ClothingKind kind;
    std::string id;
    int index = -1;    // in the catalogue's list of its gender
    std::string atlas; // by which the inventory knows the kind
    std::array<engine::Ref<engine::Node>, limbCount> pieces;

    engine::Node* on(Limb limb) const { return pieces[static_cast<int>(limb)]; }
};

// No pieces for an id that the gender has not. Works before the catalogues are loaded.
Clothes makeClothes(ClothingKind kind, int gender, std::string_view id);
// Those of an item that is sold; otherwise no pieces either.
Clothes clothesFromShop(ClothingKind kind, int gender, std::string_view id);
// The picture in lists of items. The pieces of a set have none, as the set has one; hair and faces are shown
// as they are worn.
engine::Node* makeIcon(ClothingKind kind, int gender, std::string_view id);

// The names of the pictures, empty where an item has none: of the icon, and of what a limb carries.
std::string iconFrame(ClothingKind kind, int gender, std::string_view id);
std::string pieceFrame(ClothingKind kind, Limb limb, int gender, std::string_view id);

// 1 for "top_001" of men and "top_101" of women; 0 for what can't be an id of the gender.
int clothesNumber(ClothingKind kind, int gender, std::string_view id);
