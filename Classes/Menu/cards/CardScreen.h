#pragma once

#include "Classes/Menu/cards/CardList.h"
#include "Classes/Menu/cards/CardWidgets.h"
#include "Classes/ui/widgets/ClickingLayer.h"

struct DialogText;
struct Purchase;

// What the card screens have in common: they cover the building, or each other, with a title, the player's
// money, a close button and most of them a list of cards. One that a tutorial leads through hears no touches;
// the tutorial calls its operations.
class CardScreen : public ClickingLayer {
public:
    CardList* list() const { return list_; }

protected:
    // The title's picture is named without language and ending.
    CardScreen(const std::string& background, const std::string& title, bool guided);

    // --- On its page
    void addList(const CardList::Layout& layout);
    WordButton* addButton(WordButton::Look look, const char* textTag, float textSize, engine::Vec2 place,
                          std::function<void()> tapped);
    engine::Label* addNote(const char* textTag, float size, engine::Vec2 place, float width = 260);
    CardSlot* addSlot(engine::Vec2 corner, float scale, std::function<void()> tapped = nullptr);

    // --- Over it
    // The page is hidden until that screen has closed, and `refresh` has run.
    template<class Screen> Screen* cover(Screen* screen) { return coverWith(screen), screen; }
    virtual void refresh() {}
    void ask(const DialogText& question, std::function<void()> yes, std::function<void()> no = nullptr);
    // Otherwise it says what is lacking.
    bool affords(const Purchase& purchase);
    // Of the tutorial that leads through it, if any: after so many frames of a show.
    void advanceGuideAt(float frame);

    engine::Node* const page;
    const bool guided;
    std::vector<engine::ScrollView*> otherLists; // which scroll only when the list of cards does

private:
    void coverWith(UpperLayer* screen);
    void tick();

    CardList* list_ = nullptr;
};
