/*
 * Builds the frame that the card screens share and gives them helpers to fill it. Their contents
 * go on page, a node of its own, so that coverWith can hide all of it at once behind another
 * screen and show it again later. When that other screen closes, refresh lets the screen catch up
 * with the records. A repeated tick decides whether the lists may scroll.
 */
#include "Classes/Menu/cards/CardScreen.h"

#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/ui/Guide.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "Classes/ui/widgets/MoneyBar.h"
#include "engine/actions/Action.h"

using namespace engine;

CardScreen::CardScreen(const std::string& background, const std::string& title, bool isGuided)
    : page(make<Node>()), guided(isGuided) {
    add(page);
    page->put(sprite(background), {.at = {}, .anchor = byCorner, .z = 1});
    page->put(sprite("Furniture/UI/BG_0.png"), {.at = {}, .anchor = byCorner, .z = 2});
    page->put(sprite(inLanguage(title)), {.at = {15, 655}, .anchor = byCorner, .z = 3});
    page->put(make<MoneyBar>(MoneyBar::gold, 28.0f), {.at = {915, 685}, .z = 4});
    page->put(make<MoneyBar>(MoneyBar::diamonds, 28.0f), {.at = {1105, 685}, .z = 4});
    controls
        .add(captionedButton(*page, "UI/Dialog/Button_End_", nullptr, {.at = {1240, 685}, .z = 6},
                             [this] { close(); }))
        .tapLimit = tapLimit;
    setTouchEnabled(!guided);
    tick();
    schedule("tick", 0, [this](float) { tick(); });
}

void CardScreen::tick() {
    // Scroll views know nothing of popups.
    const bool scrolls = touchEnabled() && popups().top() == this;
    if (list_) list_->setScrolls(scrolls);
    for (ScrollView* other : otherLists) other->setTouchEnabled(scrolls);
}

void CardScreen::addList(const CardList::Layout& layout) {
    list_ = make<CardList>(layout, controls);
    // Above the slots at z 10, so that the opened sort box covers them.
    page->add(list_, 20);
}

WordButton* CardScreen::addButton(WordButton::Look look, const char* textTag, float textSize, Vec2 place,
                                  std::function<void()> tapped) {
    WordButton* added = page->put(make<WordButton>(look, textTag, textSize), {.at = place, .z = 3});
    controls.add(added->control(std::move(tapped)));
    return added;
}

Label* CardScreen::addNote(const char* textTag, float size, Vec2 place, float width) {
    return page->put(fitted(paleLabel(textOf(textTag), size), width), {.at = place, .z = 3});
}

CardSlot* CardScreen::addSlot(Vec2 corner, float scale, std::function<void()> tapped) {
    CardSlot* slot = page->put(make<CardSlot>(), {.at = corner, .z = 10, .scale = scale});
    // A slot without a callback only displays its card and adds no control.
    if (tapped) controls.add({.picture = slot, .tapped = std::move(tapped), .tapLimit = tapLimit});
    return slot;
}

// The page is hidden, not taken down, so its slots keep their contents until refresh. The new
// screen takes over the present touch state, and so stays deaf while a tutorial leads.
void CardScreen::coverWith(UpperLayer* screen) {
    page->setVisible(false);
    screen->setTouchEnabled(touchEnabled());
    screen->closed = [this] {
        page->setVisible(true);
        refresh();
    };
    add(screen, 100);
}

void CardScreen::ask(const DialogText& question, std::function<void()> yes, std::function<void()> no) {
    ConfirmBox::ask(this, question, std::move(yes), std::move(no));
}

// Only checks and reports; it takes no payment itself.
bool CardScreen::affords(const Purchase& purchase) {
    const auto lack = purchase.refusal();
    if (lack) InfoBox::showLack(*building(), *lack);
    return !lack;
}

// Thirty frames make a second, so frame 45 means a wait of 1.5 seconds. The guide is looked up
// when the wait is over, because it may be gone by then.
void CardScreen::advanceGuideAt(float frame) {
    const auto advance = [this] {
        if (Guide* guide = building()->guide()) guide->advance();
    };
    if (guided) run(act::sequence({act::delay(frame / 30), act::call(advance)}));
}
