/*
 * Draws one slot of the ingredient store and keeps it in step with its delivery. The constructor
 * puts in what stays: a card or a courier, the status line, and an empty node for the rest. A call
 * of refresh() then works out the state from the delivery, rewrites the status line and, only when
 * the state is a new one, clears that node and fills it again. The grade is fixed at construction,
 * so a row whose outdated() is true has to be built anew to show the new one.
 */
#include "Classes/Menu/food/DeliverySlot.h"

#include "Classes/StoreVal.h"
#include "Classes/cards/CardFace.h"
#include "Classes/data/design/Ingredients.h"
#include "Classes/data/player/Durations.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Deliveries.h"
#include "Classes/ui/shows/SceneShow.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/actions/Action.h"

#include <algorithm>

using namespace engine;

namespace {

constexpr const char* framePicture = "IngredientStorage/Storage_Frame_Delivery.png";
constexpr Placing cardPlace{.at = {67.5f, 75}, .z = 1, .scale = 0.235f};
constexpr Color faded{191, 191, 191};

Sprite* create_npc_slot(int courier, int grade) {
    static constexpr const char* grades[] = {"Normal_F.png", "Silver_F.png", "Gold_F.png", "VIP_F.png",
                                             "Royal_F.png"};
    auto* card = make<Sprite>();
    // Grade 0 shares the first frame with grade 1, and anything above 5 gets the last one.
    card->setFrame(grades[std::clamp(grade, 1, 5) - 1]);
    const float middle = card->size().w / 2;
    card->put(sprite(courierIn(courier)->picture), {.at = {middle, 290}, .z = 1});
    const TextStyle name = rimmed(55, {120, 111, 103}, true);
    card->put(styledLabel(deliveries::get_npc_nickname(courier), name),
              {.at = {middle, 78}, .z = 1, .scale = 0.98f});
    return card;
}

std::string statusOf(DeliverySlot::State state, const std::optional<Delivery>& delivery) {
    if (state == DeliverySlot::State::unavailable) return textOf("ingredient_disable");
    // A delivery without a courier gets no status text, not even when it has arrived.
    if (!delivery || !delivery->courier) return "";
    if (state == DeliverySlot::State::arrived) return textOf("ingredient_complete");
    return delivery->isHeld ? textOf("ingredient_delivering") : durationText(delivery->remaining());
}

} // namespace

DeliverySlot::DeliverySlot(int number)
    : Sprite(pictures().file(framePicture)), number_(number), grade_(deliveries::get_npc_grade(number)) {
    deliveries::isNPCSlot(number) ? showCourier() : showCard();
    stateShown_ = put(make<Node>(), {.at = {0, 0}, .z = 2});
    status_ = put(styledLabel("", {.size = 20, .color = brownInk, .outline = white, .outlineWidth = 2}),
                  {.at = {195, 24.5f}, .z = 2});
}

void DeliverySlot::showCard() {
    const Card* card = deliveries::get_slotnum_Card(number_);
    if (!card) return;
    put(cloneFrontPlane(*card), cardPlace);
    // A reference, so that zeroing it uses the mark up: a row built later for the same slot won't
    // show it again.
    if (int& opened = StoreVal::shared()->New_Ingredient_check; opened == number_) {
        newMark_ = put(sprite("UI/MainUI/Info_New.png"), {.at = {25, 140}, .z = 10});
        opened = 0;
    }
}

void DeliverySlot::showCourier() {
    put(create_npc_slot(number_, grade_), cardPlace);
    // Without a grade there is neither badge nor button, so deliveriesLeft_ and upgradeButton_
    // stay null.
    if (grade_ < 1) return;
    auto* badge = put(sprite("UI/MainUI/Info_Number.png"), {.at = {100, 32.5f}, .z = 4});
    deliveriesLeft_ = badge->put(styledLabel("", {.size = 24, .color = white, .bold = true}),
                                 {.at = middleOf(*badge), .z = 1});
    if (grade_ < Courier::topGrade)
        upgradeButton_ = put(sprite("Temp/Button_npc_upgrade.png"), {.at = {30, 123.5f}, .z = 4});
}

bool DeliverySlot::outdated() const { return grade_ != deliveries::get_npc_grade(number_); }

void DeliverySlot::removeNewMark() {
    if (newMark_) std::exchange(newMark_, nullptr)->remove();
}

DeliverySlot::State DeliverySlot::stateWith(const std::optional<Delivery>& delivery) const {
    if (delivery) return delivery->isOver() ? State::arrived : State::underWay;
    // Only a courier's slot gets past this line: one that can't deliver is unavailable if it has
    // an offer, and locked if not.
    if (!deliveries::isNPCSlot(number_) || deliveries::canDeliver(number_)) return State::empty;
    return deliveries::offerOf(number_) ? State::unavailable : State::locked;
}

bool DeliverySlot::refresh() {
    if (deliveriesLeft_) deliveriesLeft_->setText(std::to_string(deliveries::get_npc_time(number_)));
    const std::optional<Delivery> delivery = deliveries::in(number_);
    const State state = stateWith(delivery);
    // While the payment is still playing, the arrival is held back. state_ stays as it was, so a
    // later call finds the change and reports it.
    if (state == State::arrived && paying_ && !paying_->gone()) return false;
    // Written before the comparison, as the remaining time runs on while the state stays the same.
    status_->setText(statusOf(state, delivery));
    // show() sets state_, so an arrival returns true once and then false until the state has
    // changed again.
    if (state == state_) return false;
    show(state, delivery);
    return state == State::arrived;
}

void DeliverySlot::show(State state, const std::optional<Delivery>& delivery) {
    state_ = state;
    stateShown_->removeAll();
    if (delivery) showGoods(*delivery, state == State::arrived);
    if (state == State::locked) showLock();
    if (state == State::unavailable)
        stateShown_->put(sprite("Display/UI/Button_Cancel.png"), {.at = goodsPlace, .scale = 0.8f})
            ->setColor(faded);
}

void DeliverySlot::showGoods(const Delivery& delivery, bool arrived) {
    if (arrived)
        stateShown_->put(sprite("IngredientStorage/Storage_Delivery_BG.png"), {.at = goodsPlace})
            ->run(act::forever(act::turnBy(3, 360)));
    // An unknown kind leaves out the picture, but the amount is still shown.
    if (const IngredientKind* kind = ingredientKind(delivery.kind))
        stateShown_->put(sprite(kind->displayPicture()), {.at = goodsPlace})
            ->setColor(arrived ? white : faded);
    stateShown_->put(styledLabel("x" + std::to_string(delivery.amount), brownText(28)), {.at = {210, 60}});
}

void DeliverySlot::showLock() {
    auto* veil = stateShown_->put(make<Sprite>(picture()), {.at = middleOf(*this)});
    veil->setOpacity(100);
    veil->setColor({100, 100, 100});
    auto* lock = stateShown_->put(sprite("IngredientStorage/Frame_Lock.png"), {.at = middleOf(*this)});
    lock->put(textLabel("ingredient_slot_lock", {.size = 32, .outline = white, .outlineWidth = 2}),
              {.at = middleOf(*lock) + Vec2{23, -5}});
}

Node* DeliverySlot::play(const std::string& show) {
    return playSceneOnce(*this, "Ingredient/complete/" + show, show, middleOf(*this) + Vec2{61, 17}, 9999)
        .node;
}

// Has to start before the refresh() that finds the delivery over; otherwise the arrival is already
// shown when the diamonds fall.
void DeliverySlot::instantcomlete() { paying_ = play("Put_cash"); }

void DeliverySlot::showReceived() { play("Put_bread"); }
