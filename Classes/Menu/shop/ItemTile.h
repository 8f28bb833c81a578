#pragma once

// The tiles in the row of a shop page.

#include "Classes/ui/widgets/ClippedList.h"
#include "Classes/ui/widgets/Controls.h"

struct ItemData;
namespace engine {
class Label;
}

inline constexpr ClippedList::Layout tileRow{.window = {25, 25, 1230, 463},
                                             .axis = ClippedList::Axis::Horizontal,
                                             .pitch = {244, 463},
                                             .first = {117.5f, 198.5f}};

// A piece of furniture with its name and worth; the node's name is its tag.
class ItemTile : public engine::Sprite {
public:
    // With its price, and its lock or the marks of its sale.
    static ItemTile* offer(const ItemData& item);
    static ItemTile* owned(const ItemData& item, int count);
    ItemTile(const ItemData& item, const char* face);

    void markNew();
    void markPlaced(int count); // on the storey, if any

private:
    void addWorth(const char* icon, float iconX, float x, int value);
    engine::Label* addAmount(const std::string& text);
    void addPlate(const std::string& text, float y, engine::Color letters, engine::Color outline);
    void addLock(const std::string& text);
    void addSale(const ItemData& item);

    engine::Label* name_;
};

// A button of a tile or of the sell box, by its pictures' name without "1.png".
Control addItemButton(engine::Node& parent, const std::string& picture, const char* caption,
                      engine::Color outline, engine::Vec2 place, std::function<void()> tapped);
// One without a caption, whose pictures are frames.
Control addArrow(engine::Node& parent, const std::string& frame, engine::Vec2 place,
                 std::function<void()> tapped);
// The storey's number between two arrows, at the top of a page. Gives the number's label.
engine::Label* addStoreySelector(engine::Node& page, Controls& controls, std::function<void(int by)> step,
                                 std::function<bool()> enabled = nullptr);
