#pragma once

#include "Classes/data/records/Card.h"
#include "Classes/ui/widgets/ClippedList.h"
#include "Classes/ui/widgets/Controls.h"

namespace engine {
class Label;
}

// The player's cards that pass a filter, with their count and the box that sorts them. All card screens share
// the order.
class CardList : public engine::Node {
public:
    struct Layout {
        ClippedList::Layout cells;
        float scale;
        engine::Vec2 count, sortCaption, emptyNotice;
        bool sortsUpward = false; // where the box opens
    };
    // What can be pressed on it joins the screen's controls. While the box is open, those that are added
    // later rest.
    CardList(const Layout& layout, Controls& controls);

    std::function<bool(const Card&)> lists = [](const Card&) { return true; };
    std::function<void(const Card&)> picked;
    bool showsUse = false;
    void setEmptyNotice(std::string text);

    // Anew from the records. It stays where it was scrolled to, as far as it still reaches.
    void setCard();
    // The view of a listed card, or none.
    engine::Node* cellOf(std::string_view uuid) const;
    void setScrolls(bool scrolls) { cells_->setTouchEnabled(scrolls); }
    void setSortBox(); // opens or closes it
    void set_sort_card_name();

private:
    void buildSortBox(const Layout& layout);
    void sortBy(int mode);

    Controls& controls_;
    const float cardScale_;
    ClippedList* cells_;
    engine::Label *count_, *emptyNotice_, *caption_ = nullptr;
    engine::Node *sortBox_ = nullptr, *arrow_ = nullptr;
};
