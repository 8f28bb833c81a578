#pragma once

// One item of the game: a definition of the catalogue, a thing that a player owns, or one that stands on a
// floor.

#include <string>
#include <string_view>
#include <vector>

// What stands at a place of a floor.
enum ItemCategory { categoryFloor = 4, categoryWall = 5, categoryTile = 7, categoryWallpaper = 8 };
// The kind of an owned thing.
enum ItemNum { numAvatar = 1, numFurniture = 2 };
enum eTHEMETYPE { eRomantic = 2, eModern, eOriental, eCountry, eCherryBlossom };

enum StandStage { standIdle, standCooking, standCooked, standSelling, standFinished };

struct ItemData {
    std::string tag;        // "normal_floor_chair004"
    std::string atlas;      // of its pictures; it tells the kind, too
    std::string nick;       // the name that players read
    std::string uuid = "0"; // of an owned thing

    int category = 0; // ItemCategory, and others that stand on no floor
    int theme = 0;    // eTHEMETYPE or 0
    int width = 0;    // columns that it covers, from its anchor to the right
    int anim = 0;     // not 0: drawn from a scene file
    int attraction = 0, spending = 0;
    int gold_price = 0, cash_price = 0;
    int sell_base = 0; // above 0: the price that selling counts from
    int level = 0;     // from which it can be bought
    bool unlocked = false;
    int on_sale = 0;

    int num = 0;               // ItemNum
    int stage = 0;             // the floor it stands on, 0 in the inventory
    int posx = 0, posy = 0;    // column and row of its anchor
    int flip = 0;              // 1: mirrored
    int cur_val = 0;           // on a food stand how much there is, or 0; 100: clothes of the sign-up
    std::string max_val = "0"; // "100": worn; on furniture the uuid of the thing it is paired with
    int comp_time = 0;         // on a food stand: its StandStage
    int wish_list = 0;

    // For as long as the building is shown
    bool in_use = false;        // someone sits on it, or food is being set out
    bool visit_shown = false;   // a visitor sees its food ready and has not collected yet
    bool display_check = false; // the floor has shown what is set out

    bool isWorn() const { return max_val == "100"; }
    bool isFoodStand() const { return atlas == "Furniture/foodstand_atlas"; }
    bool isDisplayStand() const { return atlas == "Furniture/underdisplay_atlas"; }
    bool isCashier() const { return tag.starts_with("Casher"); }

    bool operator==(const ItemData&) const = default;
};

// What stands between the "_" of a tag.
std::vector<std::string_view> tagWords(std::string_view tag);
