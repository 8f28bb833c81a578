/*
 * Runs the ingredient store: a scrolling list of delivery slots on the left and the shelves on the
 * right. A tap on a slot receives its goods, opens its details or chooses it, and a tap on a shelf
 * orders that kind with the chosen slot, held in selectedSlot_. The rules and the stored state lie
 * in `deliveries`; the rows are views of it, rebuilt by set_deliveryScroll() and refreshed by
 * tick() five times a second. Questions go through ask(), which keeps one open at a time and
 * refreshes the rows after the answer.
 */
#include "Classes/Menu/food/IngredientStorage.h"

#include "Classes/Menu/food/CourierPanels.h"
#include "Classes/Menu/food/DeliverySlot.h"
#include "Classes/Menu/food/IngredientShelves.h"
#include "Classes/StoreVal.h"
#include "Classes/data/design/Ingredients.h"
#include "Classes/data/player/Durations.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Badges.h"
#include "Classes/data/rules/CardPlaces.h"
#include "Classes/data/rules/Deliveries.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/CustomScrollView.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "Classes/ui/widgets/MoneyBar.h"
#include "engine/scene/ScrollView.h"
#include "engine/system/Log.h"

#include <algorithm>

using namespace engine;
using deliveries::isNPCSlot;

namespace {

constexpr Size listSize{278, 480};
// Three rows fill the visible height of 480.
constexpr float rowHeight = 160;

std::string nameOf(int kind) { return ingredientKind(kind) ? textOf(ingredientKind(kind)->nameTag()) : ""; }

// Does nothing for a panel that was not opened or no longer exists, so callers need not check.
void shut(const Weak<UpperLayer>& panel) {
    if (panel) panel->close(modeKept);
}

} // namespace

IngredientStorage::IngredientStorage(bool guided) : guided_(guided) {
    setTouchEnabled(!guided);
    // Must come before the list, which ends with a tick() that uses the arrows made here.
    createUI();
    set_deliveryScroll();
}

void IngredientStorage::onEnter() {
    TapPopup::onEnter();
    StoreVal::shared()->load_current_time_session();
    if (!guided_) cards::Check_used();
    // The answer to this chooses the first slot that can deliver. Until then the header stays
    // blank.
    count_NPC();
    schedule("tick", 0.2f, [this](float) { tick(); });
}

// --- What it shows

void IngredientStorage::createUI() {
    put(sprite(inLanguage("IngredientStorage/Storage_BG_1")), {.at = screenMiddle});
    put(textLabel("ingredient_delivery_list", {.color = white}), {.at = {45, 566.5f}, .anchor = byLeft});
    put(make<MoneyBar>(MoneyBar::gold, 22.5f), {.at = {815, 680}, .anchor = byLeft});
    put(make<MoneyBar>(MoneyBar::diamonds, 22.5f), {.at = {1025, 680}, .anchor = byLeft});
    // The three header labels start empty and are filled by select().
    const auto header = [&](float x) {
        return put(styledLabel("", rimmed(23, brownInk)), {.at = {x, 564.5f}, .anchor = byLeft});
    };
    slotNameLabel_ = header(488);
    slotTimeLabel_ = header(773);
    slotPriceLabel_ = header(1018);

    // Kept as a member because the courier's offer is given the same button.
    closeButton_ = controls.add({.picture = put(sprite("UI/Dialog/Cancel_3.png"), {.at = {1238, 680}}),
                                 .normal = "UI/Dialog/Cancel_3.png",
                                 .pressed = "UI/Dialog/Button_End_2.png",
                                 .tapped = [this] { close(modeBuilding); }});
    addButton(*this, "UI/Dialog/Profile/Button_Setup_", nullptr, {.at = {310.5f, 567.5f}, .scale = 1.5f},
              [this] { card_change_state(); });

    shelves_ = put(make<IngredientShelves>(), {.at = {0, 0}, .z = 2});
    // Locked kinds have no icon and so get no control. While the details of a delivery are open
    // the shelves are disabled, so that a tap meant to leave the box does not order.
    for (const IngredientKind& kind : ingredientKinds)
        if (Sprite* icon = shelves_->icon(kind.type))
            controls.add({.picture = icon,
                          .tapped = [this, type = kind.type] { order(type); },
                          .enabled = [this] { return !deliveryInfoBox_; }});

    const char* arrow = "UI/Dialog/Quest/Button_Touch.png";
    arrowDown_ = put(sprite(arrow), {.at = {180, 60}, .z = 100, .scale = 0.75f});
    arrowUp_ = put(sprite(arrow), {.at = {180, 520}, .z = 100});
    // The negative height turns the same picture upside down, to point the other way.
    arrowUp_->setScale(0.75f, -0.75f);
}

// Builds the list anew from the stored slots. The views in slots_ belong to the old list, so
// pointers to them must not be kept across this call. The choice in selectedSlot_ survives, but
// the highlight is hidden again.
void IngredientStorage::set_deliveryScroll() {
    deliveries::repairSlots();
    // The box is about a row that is replaced below, so it goes first.
    removeDeliveryInfoBox();
    if (deliveryScrollView_) deliveryScrollView_->remove();
    deliveryScrollView_ =
        put(make<ScrollView>(listSize, nullptr, ScrollView::Axis::Vertical), {.at = {42.5f, 47.5f}, .z = 1});
    deliveryScrollView_->setTouchEnabled(!guided_);
    Node& list = *deliveryScrollView_->content();
    const std::vector<int> numbers = deliveries::slots();
    const float height = rowHeight * float(numbers.size());
    list.setSize({listSize.w, height});
    // Scrolls to the first row. Five rows make a height of 800, and an offset of 480 - 800 = -320
    // brings their upper end into view.
    deliveryScrollView_->setOffset({0, listSize.h - height});

    slots_.clear();
    const auto withoutDetails = [this] { return !deliveryInfoBox_; };
    for (const int number : numbers) {
        // Counts down from the upper end, with the number of rows made so far as the index. With
        // five rows the centres lie at 720, 560, 400, 240 and 80.
        const float y = height - rowHeight * (float(slots_.size()) + 0.5f);
        auto* slot = slots_.emplace_back(list.put(make<DeliverySlot>(number), {.at = {139, y}}));
        if (Sprite* button = slot->upgradeButton())
            controls.add({.picture = button,
                          .tapped = [this, number] { NPC_Upgrade(number); },
                          .enabled = withoutDetails});
        // The row itself is the button. It swells under the finger except when its goods have
        // arrived.
        controls.add({.picture = slot,
                      .tapped = [this, number] { tapSlot(number); },
                      .enabled = withoutDetails,
                      .look =
                          [slot](Node&, bool pressed) {
                              const bool swells = pressed && slot->state() != DeliverySlot::State::arrived;
                              slot->setScale(swells ? 1.05f : 1);
                          }});
        slot->refresh();
    }
    // A child of the list, so it scrolls with the rows. It has to be made again with each list and
    // stays hidden until highlight() places it.
    selectFrame_ = list.put(sprite("Temp/Storage_Frame_Delivery_2.png"), {.at = {0, 0}, .z = 3});
    selectFrame_->setVisible(false);
    // Sets the arrows for the new height without waiting for the next scheduled call.
    tick();
}

void IngredientStorage::count_NPC() {
    deliveries::count_NPC([self = Weak(this)] {
        // The answer may come after the store was closed, hence the weak pointer and the question
        // whether it is gone.
        if (!self || self->gone()) return;
        // The list is rebuilt only if a row no longer fits, since a rebuild loses the scroll
        // position and closes the details.
        if (std::ranges::any_of(self->slots_, &DeliverySlot::outdated)) self->set_deliveryScroll();
        self->selectFirst(false);
    });
}

void IngredientStorage::tick() {
    // `top` is the offset that shows the first row, and 0 shows the last. With five rows it is
    // -320: at -320 just the lower arrow shows, at 0 just the upper one, between them both. Three
    // rows or fewer give 0 or more, and no arrow.
    const float y = deliveryScrollView_->offset().y, top = listSize.h - deliveryScrollView_->contentSize().h;
    arrowDown_->setVisible(top < 0 && y < 0);
    arrowUp_->setVisible(top < 0 && y > top);

    for (DeliverySlot* slot : slots_) {
        // refresh() tells whether the goods have just arrived; the rest is for that moment.
        if (!slot->refresh()) continue;
        log("arrive ingredient");
        if (slot->number() == selectedSlot_) slotTimeLabel_->setText(textOf("general_complete"));
        if (guided_) continue; // its next step counts on what is open
        // The details and the question may offer to speed up or cancel what is now complete, so
        // both are closed, whichever slot it was.
        removeDeliveryInfoBox();
        infoBox_Close();
    }
}

// Null for a slot that has no row, such as 0 for none chosen. highlight(), receive() and
// showDetails() use the result without a test and so need a slot that is listed.
DeliverySlot* IngredientStorage::viewOf(int slot) const {
    const auto view = std::ranges::find(slots_, slot, &DeliverySlot::number);
    return view == slots_.end() ? nullptr : *view;
}

float IngredientStorage::highlight(int slot) {
    selectFrame_->setPosition(viewOf(slot)->position());
    selectFrame_->setVisible(true);
    // The row's place in the list plus the scroll offset gives its place in the window. The clamp
    // keeps the goods flying to the visible list: with five rows and the first in view, the first
    // gives 720 - 320 + 80 = 480, while the fourth gives 0 and is raised to 140.
    return std::clamp(selectFrame_->position().y + deliveryScrollView_->offset().y + 80, 140.f, 480.f);
}

// --- Choosing a slot

void IngredientStorage::tapped(const Touch& touch) {
    if (controls.ended(touch)) return;
    // Reached when no control took the touch. A tap beside the details closes them.
    if (deliveryInfoBox_ && !showsAt(*deliveryInfoBox_, touch.at())) removeDeliveryInfoBox();
}

void IngredientStorage::tapSlot(int slot) {
    DeliverySlot* view = viewOf(slot);
    if (!view) return;
    const std::optional<Delivery> delivery = deliveries::in(slot);
    // Tested against the clock at the tap, so goods that came in since the last tick are received
    // and not shown as under way.
    if (delivery && delivery->isOver()) return receive(slot);
    view->removeNewMark();
    delivery ? showDetails(slot) : clickedCard(slot);
}

// Chooses the slot if it can deliver. If not, a card's slot clears the header, and a courier's
// slot explains itself: without an offer by a text of his own, with one by asking for the
// couriers' state again first.
void IngredientStorage::clickedCard(int slot) {
    const std::optional<deliveries::Offer> offer = deliveries::offerOf(slot);
    // Reads the offer without a test, so canDeliver() must hold only for slots that have one.
    if (deliveries::canDeliver(slot)) return select(slot, *offer);
    if (!isNPCSlot(slot)) return setInvisibleText();
    selectedSlot_ = slot;
    const auto refuse = [this](const std::string& why) {
        ask({.title = "ingredient_info_title_" + why, .text = "ingredient_info_" + why, .question = false});
    };
    // The courier's name is part of the keys of the texts, so each such courier needs a title and
    // a text under his name.
    if (!offer) return refuse(std::string(courierIn(slot)->name));
    // He may have begun another day.
    const auto asked = [=, self = Weak(this)] {
        if (!self || self->gone()) return;
        // The second call ends in select(), because canDeliver() has just been true, so this does
        // not go round in circles.
        deliveries::canDeliver(slot) ? self->clickedCard(slot) : refuse("delivery");
    };
    // Handed over for both callbacks, so whichever is run ends in the same test.
    deliveries::count_NPC(asked, asked);
}

// Makes this the slot that order() uses, and shows its terms in the header and on the shelves. The
// highlight is not moved here.
void IngredientStorage::select(int slot, const deliveries::Offer& offer) {
    selectedSlot_ = slot;
    slotNameLabel_->setText(offer.name);
    slotTimeLabel_->setText(durationText(offer.seconds, DurationStyle::Offer));
    slotPriceLabel_->setText(std::to_string(offer.price()) + "G");
    shelves_->showOrderAmount(offer.amount);
}

// Undoes select(): no slot is chosen, and the header, the amounts and the highlight disappear
// together.
void IngredientStorage::setInvisibleText() {
    selectedSlot_ = 0;
    for (Label* label : {slotNameLabel_, slotTimeLabel_, slotPriceLabel_}) label->setText("");
    shelves_->showOrderAmount({});
    selectFrame_->setVisible(false);
}

// With `free` set, slots that already hold a delivery are passed over. If no slot fits, the
// earlier choice stays as it was.
void IngredientStorage::selectFirst(bool free) {
    for (const int slot : deliveries::slots())
        if (viewOf(slot) && deliveries::canDeliver(slot) && !(free && deliveries::in(slot)))
            return clickedCard(slot);
}

// --- Deliveries

void IngredientStorage::order(int kind) {
    if (!shelves_->icon(kind)) return;
    if (guided_) sounds::play(sounds::confirm);
    // The last argument holds just for a courier's slot in the tutorial, where the delivery has to
    // wait for the player.
    switch (deliveries::order(selectedSlot_, kind, guided_ && isNPCSlot(selectedSlot_))) {
    case deliveries::Ordered::no:
        return;
    case deliveries::Ordered::yes:
        // The choice moves on at once below, so a quick second tap on the shelf would send out the
        // next one as well.
        popups().guardFromSecondTap(); // the next courier's turn
        // Must come before selectFirst(), which changes selectedSlot_, or the goods would fly to
        // the wrong row.
        shelves_->showOrdered(kind, highlight(selectedSlot_));
        selectFirst(true);
        // Shows the new delivery in its row without waiting for the next scheduled call.
        return tick();
    case deliveries::Ordered::lackOfGold:
        InfoBox::showLack(*building(), Lack::Gold);
    }
}

void IngredientStorage::receive(int slot) {
    badges::report(Badge::Ingredient, false);
    badges::set(Badge::Ingredient, false);
    // A copy, because the question below outlives this method. The slot must hold a delivery;
    // tapSlot() has checked that.
    const Delivery delivery = *deliveries::in(slot);
    // What does not fit into the stock would be lost, so the player is asked first. The tutorial
    // skips this and receives directly.
    if (const int lost = deliveries::overflowOf(delivery); lost && !guided_) {
        // The longer mark stands first, since "@@" is also a part of "@@@".
        const std::string warning =
            textOf("ingredient_notice_max", {{"_", "\n"}, {"@@@", nameOf(delivery.kind)}, {"@@", lost}});
        return ask({"general_confirm", warning}, [this, delivery] {
            // After the question there is no flight of goods: the number changes at once, and
            // ask() refreshes the row.
            if (deliveries::receive(delivery)) shelves_->update_text(delivery.kind);
        });
    }
    if (!deliveries::receive(delivery)) return;
    // Receiving frees the slot. Choosing it again puts its offer back into the header, where
    // tick() had written that it was complete.
    if ((guided_ || slot == selectedSlot_) && deliveries::canDeliver(slot)) clickedCard(slot);
    viewOf(slot)->showReceived();
    shelves_->showReceived(delivery.kind, highlight(slot));
    tick();
}

// Opens the box beside the row, with the buttons to cancel and to finish. The slot must hold a
// delivery, whose kind is the box's title.
void IngredientStorage::showDetails(int slot) {
    sounds::play(sounds::itemBuy);
    const std::optional<deliveries::Offer> offer = deliveries::offerOf(slot);
    if (!offer) return;
    // The box has no slot of its own: askToFinish() and askToCancel() act on selectedSlot_, so it
    // must be set to this one.
    select(slot, *offer);
    removeDeliveryInfoBox();
    const Node& row = *viewOf(slot);
    // Relative to the scroll view, so the offset has to be added to the row's place in the list.
    // The box does not move along when the list scrolls afterwards.
    const Vec2 beside{2 * row.size().w - 75, row.position().y + deliveryScrollView_->offset().y};
    Sprite& box = *put(sprite("IngredientStorage/Storage_Frame_Complete.png"),
                       {.at = deliveryScrollView_->position() + beside, .z = 3});
    deliveryInfoBox_ = &box;
    // A row that is half scrolled away would take the buttons off the screen.
    box.setY(std::max(box.position().y, box.size().h / 2));
    const float w = box.size().w - 14;
    box.put(styledLabel(nameOf(deliveries::in(slot)->kind), rimmed(28, brownInk)), {.at = {w / 2 + 14, 154}});
    addButton(box, "UI/Dialog/Button_Gray_1_", textLabel("ingredient_cancel", rimmed(26, greyInk)),
              {.at = {w / 4 + 33, 75}}, [this] { askToCancel(); });
    addButton(box, "UI/Dialog/Button_Blue_2_", textLabel("ingredient_Immediate", rimmed(26, tealInk)),
              {.at = {w * 3 / 4 + 2, 75}}, [this] { askToFinish(); });
}

void IngredientStorage::removeDeliveryInfoBox() {
    // Harmless when no box is open. Clearing the pointer also enables the shelves and the rows
    // again, which are disabled while it is set.
    if (deliveryInfoBox_) std::exchange(deliveryInfoBox_, nullptr)->remove();
}

void IngredientStorage::askToFinish() {
    const std::optional<Delivery> delivery = deliveries::in(selectedSlot_);
    // The box may have closed or the delivery ended before this is called, and then there is
    // nothing to ask about.
    if (!deliveryInfoBox_ || !delivery) return;
    const int price = guided_ ? 1 : delivery->finishPrice();
    // Delivery and price are copied, so the player pays what the question named although the price
    // is worked out from a delivery that goes on meanwhile.
    const auto finish = [this, delivery = *delivery, price] {
        removeDeliveryInfoBox();
        if (delivery.isOver()) return; // by itself, since the last tick
        // A refusal is answered with the notice that diamonds are lacking.
        if (!deliveries::finish(delivery, price)) return cash_Check();
        viewOf(delivery.slot)->instantcomlete();
    };
    ask(DialogText::paying("ingredient_Immediate", "ingredient_notice_instant", Price::cash(price)), finish,
        [this] { removeDeliveryInfoBox(); });
}

void IngredientStorage::askToCancel() {
    const std::optional<Delivery> delivery = deliveries::in(selectedSlot_);
    if (!deliveryInfoBox_ || !delivery) return;
    // Also works on a copy, so it cancels the delivery that was asked about even if the choice has
    // changed. On success no slot stays chosen.
    const auto cancel = [this, delivery = *delivery] {
        removeDeliveryInfoBox();
        if (deliveries::cancel(delivery)) setInvisibleText();
    };
    ask({"ingredient_cancel", "ingredient_notice_cancel"}, cancel, [this] { removeDeliveryInfoBox(); });
}

// --- Who delivers

template<class Panel> Panel* IngredientStorage::open(Panel* panel, int z) {
    // Whatever the store opens takes over its deafness to touches in the tutorial.
    panel->setTouchEnabled(!guided_);
    add(panel, z);
    return panel;
}

CourierCards& IngredientStorage::card_change_state() {
    // A second call returns the panel that is already open, so the tutorial can use this to reach
    // it.
    if (CourierCards* shown = cardPanel()) return *shown;
    auto* panel =
        open(make<CourierCards>([this](int slot, std::string uuid) { changeCard(slot, uuid); }), 10000);
    // The lists are switched apart from the panel, which open() has already dealt with.
    panel->setListsEnabled(!guided_);
    cardPanel_ = panel;
    return *panel;
}

CourierCards* IngredientStorage::cardPanel() const {
    // A panel that is closing may still exist, so gone() is asked too. The cast holds because
    // cardPanel_ is set only in card_change_state(), with this type.
    return cardPanel_ && !cardPanel_->gone() ? static_cast<CourierCards*>(cardPanel_.get()) : nullptr;
}

void IngredientStorage::remove_change_UI() { shut(cardPanel_); }

// Gives the slot to another card. While the present one has a delivery, the change is not made:
// goods that have arrived must be collected first, and a delivery under way is stopped after a
// question. The player then chooses the card again.
void IngredientStorage::changeCard(int slot, const std::string& uuid) {
    if (const auto delivery = deliveries::in(slot); delivery && deliveries::get_slotnum_Card(slot)) {
        log("Selling....");
        if (delivery->isOver())
            return ask(
                {.title = "ingredient_complete", .text = "ingredient_notice_collect", .question = false});
        return ask({"ingredient_card_confirm", "ingredient_notice_delivery"}, [this, delivery] {
            if (deliveries::stop(*delivery)) removeDeliveryInfoBox();
        });
    }
    deliveries::assignCard(slot, uuid);
    // The open panel shows the old assignment. It has to be closed first, or card_change_state()
    // would return it instead of making a new one.
    remove_change_UI();
    card_change_state();
    set_deliveryScroll();
    if (slot == selectedSlot_) clickedCard(slot); // or the header would name the old card's price
}

void IngredientStorage::NPC_Upgrade(int courier) {
    // Closes the offer of another courier, so that two do not lie on each other.
    remove_npc_upgrade_frame();
    npcUpgradeFrame_ = open(make<CourierOffer>(
                                courier, [this, courier] { askToUpgrade(courier); }, closeButton_),
                            9999);
}

void IngredientStorage::remove_npc_upgrade_frame() { shut(npcUpgradeFrame_); }

// Asks for the price, then closes the offer and upgrades. The list is rebuilt at once on success,
// and the couriers are counted again when the upgrade has been stored.
void IngredientStorage::askToUpgrade(int courier) {
    ask(DialogText::paying("ingredient_upgrade", "general_buy_confirm",
                           Price::cash(deliveries::upgradePrice(courier))),
        [this, courier] {
            remove_npc_upgrade_frame();
            // Asked any sooner, the server might still tell the old grade.
            const auto stored = [self = Weak(this)] {
                if (self && !self->gone()) self->count_NPC();
            };
            deliveries::upgrade(courier, stored) ? set_deliveryScroll() : cash_Check();
        });
}

// --- Questions, and the ways out

void IngredientStorage::ask(const DialogText& text, Tapped yes, Tapped no) {
    // Wraps an answer, which may be empty, so that the rows are refreshed after it. The answer may
    // have closed the store, hence the test before tick().
    const auto answer = [this](Tapped function) {
        return [this, function = std::move(function)] {
            if (function) function();
            if (!gone()) tick();
        };
    };
    infoBox_Close();
    // Kept besides the copy in the box, so that confirm() can give the answer without a touch.
    yes_ = answer(std::move(yes));
    question_ = open(make<ConfirmBox>(text, yes_, answer(std::move(no))), 500000);
}

// Answers for the tutorial, whose boxes take no touches. It does nothing when no question is open.
void IngredientStorage::confirm() {
    if (!question_ || question_->gone()) return;
    infoBox_Close();
    click();
    // yes_ is emptied before the call, because the answer may ask a new question and so set it
    // again.
    std::exchange(yes_, nullptr)();
}

void IngredientStorage::infoBox_Close() { shut(question_); }

void IngredientStorage::cash_Check() { InfoBox::showLack(*building(), Lack::Diamonds); }

void IngredientStorage::backPressed() {
    // The back key has no effect during a step of the tutorial, which counts on the store being
    // open.
    if (!building()->gate().tutorialStep) close();
}

void IngredientStorage::closing() { building()->storeys().view().resetTouch(); }
