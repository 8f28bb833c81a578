#pragma once

// What the servers have on sale in the ground shop, and the steps of buying from it. No screen offers it.

#include <map>
#include <string>
#include <vector>

class Building;
struct ItemData;
namespace engine {
class Node;
}

struct myshopItemData {
    int category = 0;
    std::string tag;
    bool flag = false;
    int value = 0;
};

struct SaleList {
    void read(std::string_view answer);
    std::map<int, std::vector<myshopItemData>> saleLists; // by category: clothes 1 and 2, furniture 4 and 5

    // The servers have taken the purchase: the item joins the inventory.
    static void getUniqueIdOfItem(const ItemData& bought);
    static void call_resultInfoBox(Building& building, const ItemData& item, engine::Node* picture);
    static void call_resultInfoBox_Overlap(Building& building, bool diamonds); // it was owned already
    static void setrefreshnum(int count);
};
