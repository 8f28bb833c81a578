#pragma once

#include "Classes/data/rules/TimedWork.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

// A row of the ingredient store's list: who delivers, and how far the delivery has come.
class DeliverySlot : public engine::Sprite {
public:
    enum class State { empty, locked, unavailable, underWay, arrived };
    static constexpr engine::Vec2 goodsPlace{195, 92};

    explicit DeliverySlot(int number);
    int number() const { return number_; }
    bool outdated() const; // the courier has another grade by now
    State state() const { return state_; }
    // Of a courier who can be promoted; otherwise none.
    engine::Sprite* upgradeButton() const { return upgradeButton_; }

    // Follows the book of deliveries. True when the delivery is shown to have arrived just now.
    bool refresh();
    void removeNewMark();
    // Diamonds fall in; the arrival that they have paid for shows after them.
    void instantcomlete();
    void showReceived();

private:
    void showCard();
    void showCourier();
    State stateWith(const std::optional<Delivery>& delivery) const;
    void show(State state, const std::optional<Delivery>& delivery);
    void showGoods(const Delivery& delivery, bool arrived);
    void showLock();
    engine::Node* play(const std::string& show);

    const int number_, grade_;
    State state_ = State::empty;
    engine::Node* stateShown_ = nullptr;
    engine::Label *status_ = nullptr, *deliveriesLeft_ = nullptr;
    engine::Sprite *newMark_ = nullptr, *upgradeButton_ = nullptr;
    engine::Ref<engine::Node> paying_;
};
