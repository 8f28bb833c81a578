#pragma once

#include "engine/scene/Sprite.h"

struct ClothesPart;
struct Garment;
struct ItemData;
struct OutfitWorth;

// What stands for an item in a list, unscaled: its icon, the front of hair, or eyes and mouth. None where it
// has no picture.
engine::Node* clothesPicture(const ClothesPart& part, const std::string& tag);

// An item in the grid of the clothes shop or the wardrobe, with its name and worth.
class ClothesCell : public engine::Sprite {
public:
    // With its price, and dimmed when it is owned or limited.
    static ClothesCell* offer(const Garment& garment);
    static ClothesCell* owned(const ClothesPart& part, const ItemData& item, const std::string& count);
    ClothesCell(const std::string& name, const OutfitWorth& worth);

private:
    bool addPicture(const ClothesPart& part, const std::string& tag, float y = 135);
    void addWorth(const char* icon, float x, int value);
    void addAmount(const std::string& text, float size);
};
