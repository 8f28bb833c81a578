#pragma once

// May the piece that is being edited stay where it is, and what else may be done with it there?

#include "Classes/floors/furniture/PlacementGrid.h"

#include <array>

enum class EditState {
    buying,     // a piece of the shop, not paid yet
    moving,     // one that stands on the storey
    installing, // one of the inventory
};

// Its cells are free; or it is a rider on a counter that it may have, or an empty counter on another one.
bool mayStand(const PlacementGrid& grid, const ItemData& item);
// Of its sprite: opaque where it may.
int highlightOf(const PlacementGrid& grid, const ItemData& item, EditState state);

// In the order in which they take a tap.
enum class WidgetButton { cancel, buyConfirm, all, flip, store, sell, buy, confirm };
inline constexpr int widgetButtons = 8;

struct WidgetButtons {
    enum Look { absent, dimmed, usable };
    std::array<Look, widgetButtons> looks{};

    Look& operator[](WidgetButton button) { return looks[size_t(button)]; }
    Look operator[](WidgetButton button) const { return looks[size_t(button)]; }
    bool operator==(const WidgetButtons&) const = default;
};
WidgetButtons buttonsFor(const PlacementGrid& grid, const ItemData& item, EditState state);

// The tag of the text that says why it is of no use there, or none.
const char* arrangeNotice(const PlacementGrid& grid, const ItemData& item);
