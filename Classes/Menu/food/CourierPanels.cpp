/*
 * Builds two popups: one sets a courier's present amount beside that of the next grade, with the
 * price of the step; the other pairs a delivery slot with a free card. In the second, slot_ and
 * chosen_ hold the two choices. A tap in either list changes one of them, redraws its preview and
 * rewords the button, and apply() hands both to the caller's function, which has to make the
 * change itself. Slots count from 1, positions among the free cards from 0.
 */
#include "Classes/Menu/food/CourierPanels.h"

#include "Classes/cards/CardView.h"
#include "Classes/data/player/Durations.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/Deliveries.h"
#include "engine/scene/ScrollView.h"

using namespace engine;

namespace {

constexpr float listHeight = 510;

// Slot 1 lies lowest: its middle is at y 80, slot 2's at 240 and slot 3's at 400.
Vec2 placeOfSlot(int slot) { return {90, float(160 * (slot - 1) + 80)}; }

} // namespace

CourierOffer::CourierOffer(int courier, Tapped buy, Control closeStore) {
    Sprite& frame = *put(sprite("Temp/npc_upgrade_frame.png"), {.at = screenMiddle});
    shadeBehind(frame);
    const float middle = frame.size().w / 2;
    frame.put(textLabel("ingredient_upgrade", rimmed(35, darkInk, true)), {.at = {middle, 500}});

    const auto amountAt = [&](int grade, float x) {
        const std::string text = std::to_string(deliveries::courierAmount(courier, grade)) +
                                 textOf("ingredient_unit") + " " + textOf("ingredient_order");
        return frame.put(styledLabel(text, rimmed(28, darkInk, true)), {.at = {x, 320}});
    };
    const int grade = deliveries::get_npc_grade(courier);
    amountAt(grade, middle - 105);
    amountAt(grade + 1, middle + 105)->setTextColor({254, 236, 28});

    addButton(frame, "UI/Dialog/Button_Gray_7_", textLabel("general_cancel", rimmed(28, greyInk, true)),
              {.at = {middle - 95, 240}}, [this] { close(); });
    Label* price = styledLabel(std::to_string(deliveries::upgradePrice(courier)), rimmed(28, tealInk, true));
    Sprite* button = addButton(frame, "UI/Dialog/Button_Blue_5_", price, {.at = {middle + 95, 240}}, buy);
    // The icon is placed from the label's position before the label moves, so the two end up 60
    // apart, evenly about the old place.
    button->put(Sprite::frame("Icon_Cash1.png"), {.at = price->position() - Vec2{30, 0}, .scale = 0.45f});
    price->setX(price->position().x + 30);
    controls.add(std::move(closeStore));
}

CourierCards::CourierCards(Apply apply)
    : apply_(std::move(apply)), changingBG_(put(sprite("Temp/Storage_Card_BG.png"), {.at = screenMiddle})) {
    shadeBehind(*changingBG_);
    const auto heading = [&](const char* tag, float size, const Placing& placing) {
        changingBG_->put(textLabel(tag, {.size = size, .color = white, .bold = true}), placing);
    };
    heading("ingredient_change_card", 32, {.at = {71.5f, 640}, .anchor = byLeft});
    heading("ingredient_delivery_slot", 34, {.at = {390, 355}});
    heading("card_apply_card", 28, {.at = {390, 320}});
    heading("card_select_card", 32, {.at = {710, 295}});

    addCross(*this, {.at = {1235, 670}}, 127, [this] { close(); });
    applyLabel_ = styledLabel("", rimmed(32, orangeInk));
    addButton(*this, "UI/Dialog/Button_Orange_1_", applyLabel_, {.at = {391, 111}},
              [this] { this->apply(); });

    // Both sides come first, since the steps below fill their lists and labels. The empty preview
    // on the right writes zeros into its labels until a card is chosen.
    left_ = addSide({68, 77}, {178, listHeight}, 335, 0.8f);
    right_ = addSide({876.5f, 77}, {335, listHeight}, 655, 0.6f);
    slot_setCard();
    change_setCard();
    preview(right_, nullptr, {});
    select_left_card(deliveries::openSlotCount());
    // Brings the chosen slot to the top of the window: with five slots its middle is at 720, so
    // the offset is -290, which is the window's 510 less the content's 800.
    left_.list->setOffset({0, 430 - placeOfSlot(slot_).y});
}

CourierCards::Side CourierCards::addSide(Vec2 listPlace, Size list, float labelsX, float checkScale) {
    const auto label = [&](float x) {
        return changingBG_->put(styledLabel("", rimmed(28, darkInk, true)), {.at = {x, 548}});
    };
    Side side{.time = label(labelsX), .amount = label(labelsX + 110)};
    side.list =
        changingBG_->put(make<ScrollView>(list, nullptr, ScrollView::Axis::Vertical), {.at = listPlace});
    side.check = side.list->content()->put(sprite("UI/Dialog/Gift_Check.png"),
                                           {.at = {0, 0}, .z = 100, .scale = checkScale});
    side.check->setVisible(false);
    return side;
}

void CourierCards::slot_setCard() {
    const int slots = deliveries::openSlotCount();
    left_.list->setContentSize({178, float(160 * slots)});
    for (int slot = slots; slot > 0; --slot) {
        auto* frame =
            left_.list->content()->put(sprite("Temp/Storage_Card_frame.png"), {.at = placeOfSlot(slot)});
        if (const Card* card = deliveries::get_slotnum_Card(slot))
            frame->put(make<CardView>(*card),
                       {.at = {frame->size().w / 2 - 47, frame->size().h / 2 - 68}, .scale = 0.235f});
        controls.add({.picture = frame, .tapped = [this, slot] { select_left_card(slot); }});
    }
}

void CourierCards::change_setCard() {
    constexpr int columns = 3;
    CardManager& cards = *CardManager::shared();
    // Set on the shared manager before the cards are read by index, and left that way afterwards.
    cards.sorted_mode = cardOrder::bestGradeFirst;
    std::vector<const Card*> free;
    for (int i = 0; i < cards.getCount(); ++i)
        if (const Card* card = cards.getCard_Index(i); !card->isUsed()) free.push_back(card);

    // Rounds up: 10 free cards need 4 rows and a content of 600, which is moved down by 90 to show
    // the first row. Up to 9 cards need no more than 450 and keep the window's height of 510.
    const int rows = (int(free.size()) + columns - 1) / columns;
    const float height = std::max(listHeight, float(150 * rows));
    right_.list->setContentSize({335, height});
    right_.list->setOffset({0, listHeight - height});
    for (size_t i = 0; i < free.size(); ++i) {
        // Rows fill from the top: at a height of 600, the card with i = 4 has its corner at x 118,
        // y 300.
        const Vec2 corner{float(10 + 108 * (i % columns)), height - float(150 * (i / columns + 1))};
        Node* place = touchArea(*right_.list->content(), {corner.x, corner.y, 90, 130});
        place->put(make<CardView>(*free[i]), {.at = {0, 0}, .scale = 0.25f});
        controls.add({.picture = place, .tapped = [this, i] { selectCard(i); }});
        // One entry for each turn of the loop, because the tap above passes i as the position in
        // free_.
        free_.push_back({free[i]->uuid, corner});
    }
}

// A null card empties the side: side.preview becomes null, which selectCard() reads as a free
// slot, and the labels show zero.
void CourierCards::preview(Side& side, const Card* card, const Placing& placing) {
    if (side.preview) side.preview->remove();
    side.preview = card ? changingBG_->put(make<CardView>(*card), placing) : nullptr;
    if (card) side.preview->turnCard(true);
    const deliveries::Offer offer = card ? deliveries::offerOf(*card) : deliveries::Offer{};
    side.time->setText(card ? durationText(offer.seconds, DurationStyle::Brief)
                            : "0" + textOf("general_minute"));
    side.amount->setText(std::to_string(offer.amount) + textOf("ingredient_unit"));
}

void CourierCards::select_left_card(int slot) {
    slot_ = slot;
    const Card* card = deliveries::get_slotnum_Card(slot);
    preview(left_, card, {.at = {273, 168}, .z = 5, .scale = 0.595f});
    applyLabel_->setText(textOf(card && chosen_.empty() ? "general_empty" : "general_change"));
    left_.check->setPosition(placeOfSlot(slot));
    left_.check->setVisible(true);
}

void CourierCards::selectCard(size_t position) {
    if (position >= free_.size()) return;
    // The card is looked up again by its uuid, since only that and its corner are kept from when
    // the list was built.
    chosen_ = free_[position].uuid;
    preview(right_, CardManager::shared()->getCard_uId(chosen_),
            {.at = {559, 71.5f}, .z = 5, .scale = 0.76f});
    applyLabel_->setText(textOf(left_.preview ? "general_change" : "general_apply"));
    right_.check->setPosition(free_[position].corner + Vec2{50, 65});
    right_.check->setVisible(true);
}

void CourierCards::apply() const {
    // With no free card chosen, a filled slot still goes through, with an empty uuid; for an empty
    // slot nothing happens.
    if (!chosen_.empty() || deliveries::get_slotnum_Card(slot_)) apply_(slot_, chosen_);
}

void CourierCards::setListsEnabled(bool enabled) {
    left_.list->setTouchEnabled(enabled);
    right_.list->setTouchEnabled(enabled);
}
