/*
 * Shows the regular guests' slots as a grid and, on a second screen, sets or empties the card of
 * one slot. Tapping an open slot selects it, which fills the preview and words the button; that
 * button covers the grid with the second screen for the selected slot. When the second screen
 * closes, refresh rebuilds the grid from the records. Both screens read a slot through
 * cards::guestIn, where "0" means that it is empty. The skill filter belongs to the first screen
 * and is lent by reference, so that screen must outlive the second.
 */
#include "Classes/Menu/cards/CardConsumerLayer.h"

#include "Classes/StoreVal.h"
#include "Classes/cards/CardView.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/Consumer.h"
#include "Classes/data/rules/CardPlaces.h"

using namespace engine;
using cards::guestIn, cards::guestSlotsInRow;

// Slots fill a row from left to right, 208 apart, and the next row stands 290 lower. The first
// slot is at 145, 470, and the first of the second row at 145, 180.
static Vec2 placeOfSlot(int slot) {
    return {145 + 208 * float(slot % guestSlotsInRow), 470 - 290 * float(slot / guestSlotsInRow)};
}

static const char* changeOrPlace(int slot) { return guestIn(slot) == "0" ? "card_place" : "general_change"; }

// The new patron's column is copied before the first refresh, because showSlot sets the stored
// value to -1 as soon as it has drawn the badge. The copy keeps the badge through later refreshes
// of this screen.
CardConsumerLayer::CardConsumerLayer(bool isGuided)
    : CardScreen("Card/UI/Consumer/CardGuest_BG_1.png", "Card/UI/Consumer/Title_CardGuest", isGuided),
      newPatronColumn_(StoreVal::shared()->New_patron_check) {
    // Comes before the first refresh, which asks the same manager which slots are open.
    ConsumerManager::shared()->update_Consumer_Slot();
    page->put(make<ColorLayer>(Color{100, 100, 100, 80}, Size{825, 580}), {.at = {45, 35}, .z = 3});
    grid_ = page->put(make<Node>(), {.at = {}, .z = 4});
    selectFrame_ = page->put(sprite("Card/UI/Card_Select.png"), {.at = {}, .z = 5, .scale = 0.48f});
    addNote("card_select_slot", 32, {1084, 368}, 310);
    preview_ = addSlot({915, 127.5f}, 0.855f);
    changeButton_ =
        addButton(WordButton::orange, "general_change", 35, {1085, 63}, [this] { consumerChangeLayer(); });
    // Comes last, because it uses the grid, frame, preview and button made above.
    refresh();
}

// The selection isn't kept: it starts again at the first slot that is open and empty. If there is
// none, the frame stays hidden, selectedSlot_ stays -1 and consumerChangeLayer opens nothing.
void CardConsumerLayer::refresh() {
    grid_->removeAll();
    preview_->clear();
    selectFrame_->setVisible(false);
    selectedSlot_ = -1;
    for (int slot = 0; slot < cards::guestSlots; ++slot) {
        const bool open = ConsumerManager::shared()->isOpen(slot);
        // A slot may name a card that the records no longer hold. That is dealt with before
        // showSlot and the selection below read the slot.
        if (open && guestIn(slot) != "0" && !CardManager::shared()->getCard_uId(guestIn(slot)))
            cards::card_slot_change(false, slot, guestIn(slot));
        showSlot(slot);
        if (open && guestIn(slot) == "0" && selectedSlot_ < 0) selectSlot(slot);
    }
}

void CardConsumerLayer::showSlot(int slot) {
    const Vec2 middle = placeOfSlot(slot);
    const int column = slot % guestSlotsInRow;
    const auto write = [&](const std::string& text, float size, Vec2 offset) {
        grid_->put(styledLabel(text, {.size = size, .color = white, .bold = true}),
                   {.at = middle + offset, .z = 7});
    };
    const std::string row = textOf(slot < guestSlotsInRow ? "general_store" : "general_vozazi");
    Sprite* ground = grid_->put(sprite("Card/UI/Consumer/CardGuest_UnLock.png"), {.at = middle, .z = 3});
    // A closed slot shows its level and row, then returns before a control is added, so a tap
    // can't select it.
    if (!ConsumerManager::shared()->isOpen(slot)) {
        grid_->put(sprite("Temp/CardGuest_Frame_2.png"), {.at = middle, .z = 6});
        write("Lv." + std::to_string(ConsumerManager::levelOf(slot)), 28, {15, 15});
        return write(" " + row, 30, {0, -35});
    }
    grid_->put(cloneCard_uId(guestIn(slot)), {.at = middle - Vec2{94, 137}, .z = 5, .scale = 0.48f});
    Sprite* frame = grid_->put(sprite("Temp/CardGuest_Frame_1.png"), {.at = middle, .z = 6});
    write(row, 30, {});
    // Compares columns and not slots, so the badge appears on an open slot of that column
    // whichever row it is in. A column of -1 matches none.
    if (column == newPatronColumn_) {
        frame->put(sprite("UI/MainUI/Info_New.png"), {.at = {20, frame->size().h - 20}});
        StoreVal::shared()->New_patron_check = -1;
    }
    controls.add({.picture = ground, .tapped = [this, slot] { selectSlot(slot); }, .tapLimit = tapLimit});
}

void CardConsumerLayer::selectSlot(int slot) {
    selectedSlot_ = slot;
    preview_->show(guestIn(slot));
    changeButton_->set(WordButton::orange, changeOrPlace(slot));
    selectFrame_->setPosition(placeOfSlot(slot));
    selectFrame_->setVisible(true);
}

CardChangeLayer* CardConsumerLayer::consumerChangeLayer() {
    return selectedSlot_ < 0 ? nullptr : cover(make<CardChangeLayer>(selectedSlot_, onlySkill_, guided));
}

// ---

static constexpr WordButton::Look filterOn{"UI/Dialog/Button_Orange_11_", orangeInk},
    filterOff{"UI/Dialog/Button_Gray_10_", greyInk};

CardChangeLayer::CardChangeLayer(int slot, bool& onlySkill, bool isGuided)
    : CardScreen(inLanguage("Card/UI/Consumer/CardGuest_BG_2"), "Card/UI/Consumer/Title_CardGuest_Set",
                 isGuided),
      slot_(slot), onlySkill_(onlySkill) {
    onlySkillButton_ = addButton(filterOff, "card_only_skill", 20, {970, 602.5f}, [this] {
        onlySkill_ = !onlySkill_;
        showFilter();
    });
    addList({.cells = {.window = {698, 30, 550, 530}, .pitch = {138, 195}, .first = {2, 193}, .lanes = 4},
             .scale = 0.335f,
             .count = {790.5f, 602.5f},
             .sortCaption = {1120, 602.5f},
             .emptyNotice = {973, 290}});
    // The filter is read at each rebuild and not when this is set, so a toggle needs only a new
    // setCard.
    list()->lists = [this](const Card& card) {
        return cards::isFree(card) && (!onlySkill_ || cards::skillFits(card, slot_));
    };
    list()->picked = [this](const Card& card) { choose(card.uuid); };

    addNote("card_apply_card", 28, {172, 335});
    addNote("card_select_card", 28, {507, 335});
    applied_ = addSlot({25, 117.5f}, 0.755f);
    chosen_ = addSlot({354, 117.5f}, 0.755f);
    addButton(WordButton::grey, "general_empty", 35, {170, 60}, [this] { empty(); });
    applyButton_ = addButton(WordButton::orange, "card_place", 35, {505, 60}, [this] { apply(); });
    showSlot();
    // Also fills the list for the first time, so it has to follow the setting of the list's filter
    // above.
    showFilter();
}

void CardChangeLayer::showSlot() {
    applied_->show(guestIn(slot_));
    applyButton_->set(WordButton::orange, changeOrPlace(slot_));
}

void CardChangeLayer::showFilter() {
    onlySkillButton_->set(onlySkill_ ? filterOn : filterOff, "card_only_skill");
    list()->setCard();
}

// The mark is kept in a Ref, so the next choice can still remove it after a rebuilt list has
// dropped its cell.
void CardChangeLayer::choose(const std::string& uuid) {
    chosen_->show(uuid);
    if (chosenMark_) chosenMark_->remove();
    chosenMark_ = sprite("Furniture/UI/Button_Enter.png");
    // The cell is missing when the filter hides the card; then only the slot shows the choice.
    // Dividing by the cell's scale cancels it: 0.75 / 0.335 is about 2.24 inside the cell, which
    // appears as 0.75 on the page.
    if (Node* cell = list()->cellOf(uuid))
        cell->put(chosenMark_.get(),
                  {.at = {cardSize.w / 2, cardSize.h / 2}, .z = 101, .scale = 0.75f / cell->scale()});
}

// Without a chosen card nothing happens and the screen stays open.
void CardChangeLayer::apply() {
    if (!chosen_->card()) return;
    cards::setGuest(slot_, chosen_->uuid());
    close();
}

// Stays open, unlike apply, so that another card can be chosen at once. The list is rebuilt
// because the card taken off may now count as free.
void CardChangeLayer::empty() {
    if (!applied_->card()) return;
    cards::removeGuest(slot_);
    showSlot();
    list()->setCard();
}
