#pragma once

#include "Classes/data/Singleton.h"
#include "Classes/data/records/PlacedList.h"

#include <array>
#include <map>

// The pages of shops, inventory and wardrobe.
enum ItemTab {
    tabFloor,
    tabWall,
    tabChair,
    tabTable,
    tabDisplay,
    tabCook,
    tabTile,
    tabWallpaper,
    tabSwimming,
    tabBowling,
    tabBaseball,
    tabGolf,
    tabHair,
    tabFace,
    tabTop,
    tabBottom,
    tabShoes,
    tabAcc,
    tabSet,
    tabFurniture, // all of it
    tabClothes,   // all of them, in the inventory
    tabOther,     // what is no furniture, in the shop
    itemTabs
};

// A place on a floor, as the records have it: of a wide item only the anchor counts.
struct ItemCell {
    int floor, category, column, row;
};

// Every item: the catalogue, and what belongs to the building that is shown. Records and positions are good
// until their list next changes.
class ItemDataManager : public Singleton<ItemDataManager> {
public:
    // Another player's building is shown next.
    static void deleteInstance_to_friend();

    // --- On the floors
    PlacedList placedList;
    void addItemData_Floor(ItemData item) { placedList.add(std::move(item)); }
    void updateItemData_Floor(const ItemData& item) { placedList.replace(item); }
    void eraseItemData_Floor(std::string_view uuid) { placedList.remove(uuid); }
    ItemData* getItemData_Floor(std::string_view tag, int floor);
    ItemData* getItemData_FloorTouuid(std::string_view uuid); // "0" is no one's

    // With `skip`, neither food stands nor the cashier.
    ItemData* getItemaForVozazi_Floor(ItemCell cell, bool skip = false);
    ItemData* getItemaForVozazi_Floor_SellDisplay(ItemCell cell); // a food stand

    // --- The inventory: clothes, and furniture that stands nowhere. After a change it is sorted again.
    RecordList<ItemData, &ItemData::uuid, Same::Last> invenList;
    std::array<std::vector<int>, itemTabs> invenIndex; // positions in it
    void sortInvenItem();
    void addItemData_Inven(ItemData item);
    void updateItemData_Inven(const ItemData& item) { invenList.replace(item); }
    void eraseItemData_Inven(std::string_view uuid) { invenList.remove(uuid); }
    ItemData* getItemData_Inven(std::string_view tag);
    ItemData* getItemData_inven_uuid(std::string_view uuid) { return invenList.find(uuid); }
    // Food stands of a line count together, whatever they are made for.
    int getItemCount_Inven(std::string_view tag) const;
    int countInven(std::string_view tagStart) const; // as "hair"

    // --- The catalogue. Of several definitions with the same tag the first counts.
    std::vector<ItemData> allList;
    void addItemData_All(ItemData item);
    void clearItemData_All(); // and the shop, before both are loaded anew
    ItemData* getItemData_All(std::string_view tag);

    // --- The shop: what of the catalogue is for sale. It is sorted once the catalogue is complete.
    std::vector<int> shopList;                        // positions in the catalogue
    std::array<std::vector<int>, itemTabs> shopIndex; // positions in the shop, like all that follow
    std::array<std::vector<int>, 5> shopIndex_Theme;  // from eRomantic on
    void sortShopItem();
    ItemData* getItemData_Shop(int position) { return &allList[shopList[position]]; }
    ItemData* getItemData_Shop(std::string_view tag);
    int getCountTheme(eTHEMETYPE theme) const { return int(shopIndex_Theme[theme - eRomantic].size()); }

    // --- The collection book: whether the player has each item of `collectionTagTable`
    std::vector<bool> collectionItemBool;

    // --- Animated items, as they show in a list, stand on a floor, or have just been touched there
    static std::string getSceneFileName(std::string_view tag, bool placed, bool started);
    static std::string getSceneSeqName(std::string_view tag, bool placed, bool started);

    // --- For callers outside this project: the game itself uses none of these
    int getItemCount(std::string_view tagStart, int floor) const;
    int difCount(const ItemData& item) const; // of its floor and category, with other tags
    ItemData* getItemaForVozazi_Floor_Casher(ItemCell cell);
    ItemData* getItemaForVozazi_Floor_exclude_SellDisplay(ItemCell cell);
    ItemData* getItemaForVozazi_Floor_exclude_Casher(ItemCell cell);
    // Of another tag: a display stand, or anything.
    ItemData* getItemaForVozazi_Floor_UnderDisplay(ItemCell cell, std::string_view tag);
    ItemData* getItemaForVozazi_Floor_Tile(ItemCell cell, std::string_view tag);
    ItemData* getItemaForVozazi_Floor_exclude_Tag(ItemCell cell, std::string_view uuid,
                                                  std::string_view atlas);
    ItemData* getItemData_All_Nick(std::string_view nick);
    int getIndex_Shop(const ItemData& item) const; // of its tag; 0 for an unknown one, too

private:
    std::map<std::string, int, std::less<>> positions_; // in the catalogue, by tag
};
