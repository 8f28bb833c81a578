#pragma once

#include "Classes/ui/ShopPage.h"

class ClippedList;
class Person;
class TabBar;
struct ClothesPart;
struct Look;
namespace engine {
class Label;
}

// What the clothes shop and the wardrobe share: a figure with the worth of what it wears, two buttons, six
// tabs and a grid of two rows.
class ClothesPage : public ShopPage {
public:
    void open(std::optional<int> tab, const std::string& search) override;

protected:
    struct Manner {
        const char* confirm; // the green button's caption
        // Those of attraction and purchasing power
        float captionX[2], captionAnchor;
        engine::Color captionInk;
        Acts buttons, tabs;
        bool shownTabActs;
    };
    ClothesPage(ShopFrame& shop, const Manner& manner) : ShopPage(shop), manner_(manner) {}

    // --- What a page is asked
    virtual void fillGrid(const ClothesPart& clothes) = 0;
    virtual void confirm() = 0;
    virtual void resetCharacter() = 0;
    // Otherwise it is a drag, and does nothing.
    virtual bool isTap(const engine::Touch& touch) const = 0;

    void addCell(engine::Node* cell, std::function<void()> tapped);
    void refillGrid() { showTab(currentTab()); }
    int currentTab() const;
    void dress(const Look& look);
    void check_Pulling_Spending();

    void touchBegan(const engine::Touch& touch) override;
    void touchEnded(const engine::Touch& touch) override;

    Person* avatar = nullptr;
    ClippedList* grid = nullptr;

private:
    void initStat();
    void initChoiceTap();
    void addButton(const std::string& pictures, const char* caption, engine::Color ink, float x,
                   std::function<void()> tapped);
    void changeTap(int tab);
    void showTab(int tab);

    const Manner manner_;
    TabBar* tabs_ = nullptr;
    engine::Label *pullingLabel_ = nullptr, *spendingLabel_ = nullptr;
};
