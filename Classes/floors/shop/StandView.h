#pragma once

#include "engine/scene/Sprite.h"

#include <functional>

// What is seen on one food stand. It knows no records: the stands tell it what to show.
class StandView {
public:
    enum Look {
        bare,
        loading, // a bar fills over it
        cooking,
        selling,
        finished, // coins wait over it
    };

    explicit StandView(engine::Sprite& stand) : stand_(&stand) {}

    engine::Sprite& sprite() const { return *stand_; }
    Look look() const { return look_; }

    // --- Each takes the place of the look before, whose function then never runs. Foods are rows of `foods`.
    void clear();
    void load(std::function<void()> done);
    void cook(int food, std::function<void()> done); // bare again when that runs
    void sell(int food);
    void finish();

    // --- Bubbles. A friend's hides the coins.
    void showCoins(bool shown);
    void showHelper(engine::Node* bubble, std::string helpUuid); // none takes it away
    void mark(bool free);                                        // for the set-up
    engine::Node* coins() const { return helper_ ? nullptr : coins_.get(); }
    engine::Node* helper() const { return helper_; }
    const std::string& helpUuid() const { return helpUuid_; }
    engine::Node* marked() const { return mark_; }

    // Whether the stand, or this bubble of it, is at a place of the object layer.
    bool holds(engine::Vec2 place, const engine::Node* bubble = nullptr) const;
    void flash() const;
    // A scene has its own picture of the stand, so the sprite is clear meanwhile; decorating forgets that.
    void keepClear() const;

private:
    float play(int food, const std::string& phase);
    void hang(engine::Ref<engine::Node>& slot, engine::Node* bubble, int z);

    engine::Ref<engine::Sprite> stand_;
    engine::Ref<engine::Node> show_, coins_, helper_, mark_;
    Look look_ = bare;
    bool covered_ = false;
    std::string helpUuid_;
};
