/*
 * Lists the player's cards that pass a filter and lets them be sorted by four keys, each in two
 * directions. The chosen order is kept in CardManager, not here: sortBy stores it there, and
 * setCard takes the cards in the order in which the manager hands them out. A tap on a cell goes
 * to the owner through picked. Cells, sort box and buttons register with the screen's controls,
 * and the order in which they do so decides what reacts while the box is open.
 */
#include "Classes/Menu/cards/CardList.h"

#include "Classes/Menu/cards/CardWidgets.h"
#include "Classes/cards/CardView.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"

using namespace engine;

namespace {

using cardOrder::reversal;

// In the order of the box.
constexpr struct {
    // The key's first direction; adding reversal gives the same key the other way round.
    int mode;
    const char* name;
} sortKeys[] = {{cardOrder::newestFirst, "general_recently"},
                {cardOrder::bestGradeFirst, "general_grade"},
                {cardOrder::mostAttractionFirst, "general_pulling"},
                {cardOrder::mostPurchasingPowerFirst, "general_spending"}};

constexpr TextStyle keyStyle{.size = 27, .color = {37, 64, 76}};
constexpr const char* keyPicture = "Card/UI/Button_Range_4.png";

} // namespace

// Leaves the list empty. The owner first sets lists and picked, and then calls setCard.
CardList::CardList(const Layout& layout, Controls& controls)
    : controls_(controls), cardScale_(layout.scale), cells_(make<ClippedList>(layout.cells)) {
    add(cells_, 3);
    count_ = put(paleLabel("", 26), {.at = layout.count, .z = 3});
    emptyNotice_ = put(paleLabel(textOf("card_empty"), 30), {.at = layout.emptyNotice, .z = 3});
    buildSortBox(layout);
    // Needs the caption and the arrow, which buildSortBox has just made.
    set_sort_card_name();
}

void CardList::buildSortBox(const Layout& layout) {
    // The box's middle lies 150 above or below the caption. A caption at y 52.5 near the lower
    // edge opens upward to 202.5; one at 602.5 opens downward to 452.5.
    const Vec2 at = layout.sortCaption, box = at + Vec2{25, layout.sortsUpward ? 150.f : -150.f};
    Control opener =
        button("Card/UI/Button_Range_2.png", "Card/UI/Button_Range_3.png", [this] { setSortBox(); });
    put(controls_.add(opener).picture.get(), {.at = at + Vec2{107.5f, 0}, .z = 3});

    sortBox_ = put(make<Layer>(), {.at = {}, .z = 10});
    sortBox_->setVisible(false);
    sortBox_->put(sprite("Card/UI/Button_Range_BG_Big.png"), {.at = box});
    // The four rows lie 82 and 27 above the box's middle, then 28 and 83 below it.
    float y = box.y + 82;
    for (const auto& [mode, name] : sortKeys) {
        const Control& row =
            controls_.add(button(keyPicture, "", [this, mode] { setSortBox(), sortBy(mode); }));
        sortBox_->put(row.picture.get(), {.at = {box.x, y}});
        addCaption(*row.picture, textLabel(name, keyStyle));
        y -= 55;
    }
    // Added after the opener and the rows, which thus still react while the box is open. The
    // reversing button and the cells are added later, and rest. A tap elsewhere on the box closes
    // it.
    controls_.add({.picture = sortBox_, .tapped = [this] { setSortBox(); }});

    const auto reverse = [this] {
        const int mode = CardManager::shared()->sorted_mode;
        // Modes up to reversal run one way and those above it the other, so pressing twice leads
        // back to the first mode. A mode outside both ranges is left alone.
        if (mode >= 1 && mode <= 2 * reversal) sortBy(mode > reversal ? mode - reversal : mode + reversal);
    };
    put(controls_.add(button(keyPicture, "", reverse)).picture.get(), {.at = at, .z = 4});
    caption_ = put(textLabel("general_recently", keyStyle), {.at = at + Vec2{20, -2}, .z = 5});
    arrow_ = put(sprite("Temp/Button_Range_5.png"), {.at = at - Vec2{50, 0}, .z = 5, .scale = 0.8f});
}

void CardList::setSortBox() { sortBox_->setVisible(!sortBox_->visible()); }

void CardList::sortBy(int mode) {
    CardManager::shared()->sorted_mode = mode;
    set_sort_card_name();
    cells_->clear();
    setCard();
}

// A mode that belongs to no key leaves caption and arrow as they were. The caption is fitted again
// because its new text may be wider.
void CardList::set_sort_card_name() {
    const int mode = CardManager::shared()->sorted_mode;
    for (const auto& key : sortKeys) {
        if (mode != key.mode && mode != key.mode + reversal) continue;
        caption_->setText(textOf(key.name));
        arrow_->setRotation(mode == key.mode ? 360 : 180);
    }
    fitted(caption_, 100);
}

void CardList::setEmptyNotice(std::string text) {
    emptyNotice_->setText(std::move(text));
    fitted(emptyNotice_, cells_->size().w - 20);
}

void CardList::setCard() {
    // Read before the cells go, and set again only when the new ones are in, since the list's
    // reach depends on them.
    const Vec2 scrolled = cells_->scrolled();
    // The controls are taken out while their cells still exist, so that none is left for a cell
    // that is gone.
    for (int i = 0; i < cells_->count(); ++i) controls_.remove(cells_->cell(i));
    cells_->clear();

    CardManager& owned = *CardManager::shared();
    for (int i = 0; i < owned.getCount(); ++i) {
        const Card& card = *owned.getCard_Index(i);
        if (!lists(card)) continue;
        CardView* view = cells_->append(make<CardView>(card));
        view->setSize(cardSize);
        view->setScale(cardScale_);
        view->showUsedMark(showsUse && card.isUsed());
        view->showNewMark(card.newMark);
        // The list may be made anew while the card is looked at.
        const auto pick = [this, view] { picked(Card(view->card())); };
        controls_.add({.picture = view, .tapped = pick, .tapLimit = tapLimit});
    }

    cells_->setScrolled(scrolled);
    // Counts all owned cards, not just those that pass the filter. The notice below goes by the
    // listed ones, so it can appear beside a count above zero.
    count_->setText(textOf("card_own") + " : " + std::to_string(owned.getCount()) + " / " +
                    std::to_string(mostCards));
    fitted(count_, 190);
    emptyNotice_->setVisible(cells_->count() == 0);
}

// Finds nothing when the filter hides the card. The result holds only until the next setCard,
// which makes all cells anew. The cast rests on setCard appending nothing but CardViews.
Node* CardList::cellOf(std::string_view uuid) const {
    for (int i = 0; i < cells_->count(); ++i)
        if (static_cast<CardView*>(cells_->cell(i))->card().uuid == uuid) return cells_->cell(i);
    return nullptr;
}
