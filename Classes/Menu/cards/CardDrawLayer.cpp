/*
 * Lets the player pick a storey and a card, and put that card on one of the storey's two slots or
 * take it off. setPointFloor stores the storey in floor_, which the slot operations read from then
 * on. A slot's button leads to useSlot, which places the chosen card, or takes the present one
 * off, asking first if the slot is busy. Changes to a slot end in slotChanged, which brings the
 * slots, the storey list and the card list back in line with the records.
 */
#include "Classes/Menu/cards/CardDrawLayer.h"

#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/shop/Stands.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/ConfirmBox.h"

#include <algorithm>

using namespace engine;
using cards::FloorSlot;

namespace {

// useSlot picks a row by its FloorSlot value, so the rows must stand in the order of those values.
// x is the slot's middle on the page, onEntry its middle on a storey's picture in the list.
constexpr struct {
    FloorSlot slot;
    const char *name, *warning;
    float x, onEntry;
} slots[] = {{cards::sellerSlot, "general_store", "card_empty_notice", 510, 160},
             {cards::tycoonSlot, "general_vozazi", "card_empty_notice2", 770, 256}};

constexpr Size floorWindow{316, 420};
constexpr float entryPitch = 130;

// Frames and figures at z 3 lie beneath the picture at z 4, and the slot names lie above both. An
// empty slot still gets its name.
void showGuests(Node& entry, int floor) {
    entry.put(sprite("Card/UI/Batch/Floor_BG_2.png"), {.at = {158.5f, 62.5f}, .z = 4});
    for (const auto& slot : slots) {
        entry.put(paleLabel(textOf(slot.name), 15), {.at = {slot.onEntry + 1, 25.5f}, .z = 18});
        const Card* card = cards::onFloor(floor, slot.slot);
        if (!card) continue;
        entry.put(sprite("Card/UI/Batch/Frame_Card.png"), {.at = {slot.onEntry, 67.5f}, .z = 3});
        entry.put(dressedFigure(Look(*card), 0.25f), {.at = {slot.onEntry + 1.5f, 5}, .z = 3});
    }
}

// A storey in the list of them.
Node* entryOf(const GameFloor& storey) {
    const bool shop = storey.isVozaziFloor();
    Sprite* entry = sprite(shop ? "Card/UI/Batch/Floor_BG_1.png" : "Card/UI/Batch/Floor_BG_3.png");
    const TextStyle number{
        .size = 24, .color = {255, 255, 225}, .bold = true, .outline = brownInk, .outlineWidth = 2};
    entry->put(textLabel("general_floor" + std::to_string(storey.getLevel()), number),
               {.at = {62.5f, 85}, .z = 3});

    TextStyle style{.size = 26, .color = brownInk, .bold = true, .align = Align::Middle};
    const FloorKindData* kind = floorKind(storey.getVozazi());
    // A storey whose kind isn't found is still listed, with "NULL" as its name.
    const std::string name = kind ? textOf(shop ? kind->name : kind->word) : "NULL";
    entry->put(fitted(styledLabel(name, style), 96), {.at = {62.5f, 40}, .z = 3});
    // The comma draws the guests first and then returns the entry. Storeys that aren't shops go on
    // to the notice that no card can be placed there.
    if (shop) return showGuests(*entry, storey.getLevel()), entry;

    style.size = 20, style.wrap = 165;
    entry->put(textLabel("card_disable_place", style), {.at = {208.5f, 50}, .z = 4});
    entry->put(paleLabel(textOf("minigame"), 15), {.at = {208.5f, 99}, .z = 18});
    return entry;
}

} // namespace

CardDrawLayer::CardDrawLayer(Storeys& storeys, int floor, bool isGuided)
    : CardScreen("Card/UI/Batch/CardBatch_BG.png", "Card/UI/Batch/Title_CardBatch", isGuided),
      storeys_(storeys) {
    addList({.cells = {{262, 10, 1008, 155}, ScrollView::Axis::Horizontal, {109, 155}, {3, 152}},
             .scale = 0.26f,
             .count = {132.5f, 112.5f},
             .sortCaption = {106, 52.5f},
             .emptyNotice = {766, 85},
             .sortsUpward = true});
    // Set before setCard, since the list's default filter would let each card through.
    list()->lists = cards::isFree;
    list()->picked = [this](const Card& card) { selectCard(card.uuid); };
    list()->setCard();

    addNote("card_select_card", 32, {1112, 408});
    chosen_ = addSlot({956.5f, 185}, 0.765f);
    // The button's callback keeps a reference to the row. This holds after the loop because the
    // table has static storage.
    for (const auto& each : slots) {
        addNote(each.name, 30, {each.x, 465});
        addNote("card_apply_card", 23, {each.x, 430});
        placed_[each.slot] = addSlot({each.x - 121, 270}, 0.562f * 1.1f);
        buttons_[each.slot] = addButton(WordButton::orange, "card_place", 28, {each.x, 222.5f},
                                        [this, &each] { useSlot(each.slot); });
    }

    floorList_ = page->put(make<ScrollView>(floorWindow, nullptr, ScrollView::Axis::Vertical),
                           {.at = {32.5f, 200}, .z = 3});
    // Each storey takes 130, but the content is never lower than the window: 2 storeys need 260
    // and get 420, 10 get 1300. The clamp below relies on this, because its lower bound must not
    // exceed 0.
    floorList_->setContentSize({floorWindow.w, std::max(floorWindow.h, entryPitch * float(storeys.top()))});
    // Brings the top edge of the given storey's entry to the top of the window, as far as the list
    // reaches. Storey 5 ends at 650, so the offset is 420 - 650 = -230; storey 3 would give 30,
    // which is cut to 0.
    floorList_->setOffset(
        {0, std::clamp(floorWindow.h - entryPitch * float(floor), floorList_->lowestOffset().y, 0.f)});
    // Registered so that tick stops this list, too, while something lies over the screen.
    otherLists.push_back(floorList_);
    // Put on the content and not on the page, so that it scrolls along with the storeys.
    marker_ = floorList_->content()->put(sprite("Furniture/UI/Button_Enter.png"),
                                         {.at = {}, .z = 100, .scale = 0.4f});
    setFloor();
    setPointFloor(floor);
}

// The old entries are moved out of entries_ before they are removed, so the member gathers only
// the new ones. All are rebuilt because their pictures show who stands on the slots.
void CardDrawLayer::setFloor() {
    for (Node* entry : std::exchange(entries_, {})) entry->remove();
    for (const GameFloor* storey : storeys_.all()) {
        const int floor = storey->getLevel();
        Node* entry = entries_.emplace_back(entryOf(*storey));
        // Storey 1 lies at the bottom, at y 0, and storey 3 at 260.
        floorList_->content()->put(entry,
                                   {.at = {0, entryPitch * float(floor - 1)}, .anchor = byCorner, .z = 11});
        controls.add(
            {.picture = entry, .tapped = [this, floor] { setPointFloor(floor); }, .tapLimit = tapLimit});
    }
}

// A number without a storey hides the marker. Otherwise the marker stands 103 above the lower edge
// of the entry, so at 233 for storey 2.
void CardDrawLayer::setPointFloor(int floor) {
    floor_ = floor;
    marker_->setVisible(storeys_.at(floor));
    marker_->setPosition(25, 103 + entryPitch * float(floor - 1));
    showSlots();
}

// Words the buttons only; useSlot doesn't look at them and goes by the records and by what
// cards::place returns.
void CardDrawLayer::showSlots() {
    const GameFloor* storey = storeys_.at(floor_);
    for (const auto& each : slots) {
        const Card* card = cards::onFloor(floor_, each.slot);
        placed_[each.slot]->show(card ? card->uuid : "0");
        if (storey && !storey->isVozaziFloor())
            buttons_[each.slot]->set(WordButton::grey, "card_disable_place");
        else
            buttons_[each.slot]->set(card ? WordButton::grey : WordButton::orange,
                                     card ? "general_empty" : "card_place");
    }
}

void CardDrawLayer::useSlot(FloorSlot slot) {
    if (!cards::onFloor(floor_, slot)) {
        // A refused placement leaves the chosen card where it is, so the player can try another
        // slot.
        if (!cards::place(floor_, slot, chosen_->uuid())) return;
        chosen_->clear();
        return slotChanged(slot);
    }
    if (!cards::isBusy(floor_, slot)) return takeOff(slot);

    // The answer comes later, so the slot is captured by value. Work is stopped before the card is
    // taken off; a refusal changes nothing.
    ask(
        {.title = "card_remove", .text = slots[slot].warning, .confirm = "general_empty"},
        [this, slot] { stopWork(slot), takeOff(slot); }, [] { sounds::play(sounds::confirm); });
}

// The start button follows its record by itself.
void CardDrawLayer::stopWork(FloorSlot slot) {
    // The storey in view must exist and be a VozaziFloor, because the cast doesn't check it.
    Stands& stands = static_cast<VozaziFloor*>(storeys_.at(floor_))->stands();
    // Gathered before cards::stopWork, so that the stands which were running are still known when
    // their displays are removed. The result is a vector of its own; for the other slot it is
    // empty and the loop below does nothing.
    const auto thrownOut = slot == cards::sellerSlot ? stands.running() : std::vector<Display>();
    cards::stopWork(floor_, slot);
    for (const Display& display : thrownOut) stands.click_bubble_remove_display(display.standUuid);
}

void CardDrawLayer::takeOff(FloorSlot slot) {
    cards::takeOff(floor_, slot);
    slotChanged(slot);
}

void CardDrawLayer::slotChanged(FloorSlot slot) {
    popups().guardFromSecondTap(); // the button turns into its opposite
    // Only the seller's slot affects what the storey can use, and the storey may be missing.
    if (GameFloor* storey = storeys_.at(floor_); storey && slot == cards::sellerSlot)
        storey->checkUsableItem();
    showSlots();
    setFloor();
    list()->setCard();
}
