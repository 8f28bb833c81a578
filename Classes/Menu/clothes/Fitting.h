#pragma once

// Trying on what the shop sells, and the list of what that would cost.

#include "Classes/Menu/clothes/ClothesParts.h"
#include "Classes/avatar/Look.h"
#include "Classes/data/rules/Price.h"

// A piece of clothing or a set, as it is sold.
struct Garment {
    const ClothesPart* part;
    ClothingCatalogue::dataStructure record;

    // In diamonds if it has such a price, and for a set always.
    Price price() const;
    bool owned() const;
    // A set that is not sold now: two pairs are for Halloween, and one is only ever given.
    bool limited() const;
};

// In the catalogue's order.
std::vector<Garment> garmentsOf(const ClothesPart& part, int gender);

// The look with this on. A set that can't be worn with it comes off, and uncovers the player's own single
// items: those that are worn, or the basic ones where the player wears a set.
Look dressedIn(Look look, const Garment& garment);

// The outfit on the shop's figure. It begins as the player's.
class Fitting {
public:
    Fitting();

    // False for what is owned or limited.
    bool tryOn(const Garment& garment);

    const Look& look() const { return look_; }
    // The hat of a set that is being tried on makes way for new hair.
    bool hatOff() const { return hatOff_; }
    // What there is to buy, in the order of the parts.
    const std::vector<Garment>& changes() const { return changes_; }

private:
    Look look_;
    bool hatOff_ = false;
    std::vector<Garment> changes_;
};

// All of it is ticked at first.
class BuyList {
public:
    struct Row {
        Garment garment;
        bool ticked = true;
    };
    explicit BuyList(const std::vector<Garment>& garments);

    void toggleRow(int index);
    void toggleSelectAll();

    const std::vector<Row>& rows() const { return rows_; }
    // Off as soon as a row has been touched, even if all of them are ticked again.
    bool allSelected() const { return allSelected_; }
    const Garment* ticked(ClothingKind kind) const; // or none
    Price gold() const { return Price::gold(total(false)); }
    Price diamonds() const { return Price::cash(total(true)); }

private:
    int total(bool diamonds) const;

    std::vector<Row> rows_;
    bool allSelected_ = true;
};
