#pragma once

#include "Classes/Menu/shop/BoxedPage.h"
#include "Classes/Menu/shop/Catalogue.h"
#include "Classes/floors/furniture/FurnitureEditor.h"
#include "Classes/ui/widgets/TabBar.h"

class ClippedList;
class GameFloor;
class ItemTile;
namespace engine {
class Label;
}

// A page of furniture for one storey: arrows, tabs and a row of what is on offer or, in the inventory, of
// what is stored. It takes no money: what is picked goes to the storey's editor, and is paid for there.
class CataloguePage : public BoxedPage {
public:
    void open(std::optional<int> tab, const std::string& search) override;
    bool closeBox() override;

    // By the page's own number for it.
    void showTab(int tab);
    // Closes the shop. A guided page leaves the item at the cell that it has been given.
    void moveSetInterior(ItemData item, FurnitureEditor::Handed how);

protected:
    // What may stand in the way of a purchase.
    enum class Check {
        room,       // the storey has all that it may have of this kind
        price,      // in its own currency
        bothPrices, // each that it has
        spot,
    };
    struct Manner {
        ShopPageId page;
        std::vector<Check> checks; // in their order
        Clicks clicks = Clicks::onPress;
        bool marksNew = true;
    };
    struct Category {
        int tab;
        TabBar::Tab face;
    };
    struct Listing {
        Stacks stacks = {};
        std::string notice = {};              // why there are none
        PieceKind limited = PieceKind::other; // the page warns when the storey is full of these
    };
    CataloguePage(ShopFrame& shop, Manner manner);

    // --- What a page is asked
    virtual std::vector<Category> categories() const = 0;
    virtual Listing list(const Category& category, int floorKind) const = 0;
    // Where storeys and tabs belong together: the tab of the storey that has come, the storey of a chosen
    // tab.
    virtual std::optional<int> tabOfStorey(int /*floorKind*/) const { return {}; }
    virtual std::optional<int> storeyOfTab(int /*tab*/) const { return {}; }

    // The interface text with the other one in place of its mark.
    static std::string noticeOf(const char* tag, const std::string& nameTag);

    void touchBegan(const engine::Touch& touch) override;
    void touchEnded(const engine::Touch& touch) override;

private:
    void addTabs();
    void addRow();
    GameFloor* storey() const; // none for an empty one
    int floorKind() const;
    bool takesPicks() const;

    void stepStorey(int by);
    void setItemArray();
    void showRoom(PieceKind kind);
    ItemTile* makeTile(const StackedItem& stack);
    int standsLike(const ItemData& stand) const;

    void findItem_tag(const std::string& tag);
    void movePositionSet();
    void closeFindItem();

    void buy(const ItemData& offer);
    void install(const ItemData& piece);
    bool refuses(std::span<const Check> checks, const ItemData& offer, ItemData piece);
    void viewInvenDetail(const engine::Node& tile, const StackedItem& stack);
    void viewSellDetail(const StackedItem& stack);
    void removeDetail();

    const Manner manner_;
    std::vector<Category> categories_;
    int tab_ = 0;
    std::string findItemTag_;

    TabBar* tabs_ = nullptr;
    ClippedList* row_ = nullptr;
    engine::Label *floorLabel_ = nullptr, *noticeLabel_ = nullptr, *roomLabel_ = nullptr;
    engine::Node *finding_ = nullptr, *detailBox_ = nullptr, *sellBox_ = nullptr;
};
