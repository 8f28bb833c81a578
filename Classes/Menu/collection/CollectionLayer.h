/*
 * Keeps the state that the page builders share: the tab, the page number, the book with the
 * player's progress and the node that holds the page's pictures. page_setting_item and
 * page_setting_card read the page number and the book and add their pictures to page_, so book_
 * and page_ must both be set before either of them runs.
 */
#pragma once

#include "Classes/Menu/collection/CollectionBook.h"
#include "Classes/ui/widgets/ClickingLayer.h"

#include <optional>

class TabBar;
namespace engine {
class Label;
}

// The collection book: pages of item sets and of guest cards, each with its reward.
class CollectionLayer : public ClickingLayer {
protected:
    void onEnter() override;
    void touchEnded(const engine::Touch& touch) override;
    void backPressed() override;

private:
    using Tab = CollectionEntry::Kind;

    void loadCollection();
    void setUI();
    void addArrows();
    void showTab(Tab tab);
    void showPage(int page);
    int lastPage() const;

    // --- CollectionPages.cpp
    void page_setting_item();
    void addSet(int index, float left);
    void addSetButton(int index, engine::Vec2 corner);
    void page_setting_card();
    void addCard(int index, engine::Vec2 middle);
    void addCardButton(int index, int grade, engine::Vec2 corner);

    void update_collection_data(CollectionEntry entry);
    void collection_popup(const std::string& titleTag, const std::string& text);

    std::optional<CollectionBook> book_; // once the server has answered
    Tab currentTab_ = CollectionEntry::itemSet;
    // Counts from 1. The builders subtract one before they multiply, so page 1 starts at index 0.
    int currentPage_ = 1;
    engine::Vec2 touchBeganPos_;

    TabBar* tabs_ = nullptr;
    engine::Sprite* tabFrame_ = nullptr;
    engine::Label* pageLabel_ = nullptr;
    engine::Node* page_ = nullptr;
};
