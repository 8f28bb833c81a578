#pragma once

#include "Classes/minigames/cooking/CookingGame.h"

namespace cooking {

// The gimbap kitchen: rice on the laver, one of three fillings on the rice, and a tap on the mat rolls it for
// the chosen customer.
class KBVozazi : public CookingGame {
public:
    explicit KBVozazi(const Setup& setup);

    // --- What a tutorial does in the finger's stead. Its rolls are not judged: it ticks them off itself, or
    // serves the customer.
    void riceClicked_forTuto() { layRice(); }
    void vegetableClicked_forTuto() { layFilling(0); }
    void tunaClicked_forTuto() { layFilling(1); }
    void meatClicked_forTuto() { layFilling(2); }
    void rollGimbap_forTuto() { roll(); }
    void changeOrderBox_forTuto() { changeOrderBox(); }
    void successKimbob_forTuto() { round_.serveCurrent(); }

private:
    static constexpr int fillings = 3;

    void buildDishes();
    void layRice();
    void layFilling(int item);
    void roll();
    void finished_roll_anim();
    void changeOrderBox();
    void newLaver(float y);
    std::string pictureOf(const char* front, int item) const;

    void press(engine::Vec2 at) override;
    void drawOrder(engine::Node& bubble, int seat, bool again) override;
    void selected() override;
    void skillActs(int seat, Skill skill, bool around) override;
    void judged(int seat, Verdict verdict) override;

    enum { bare, withRice, filled, rolling } mat_ = bare;
    std::vector<engine::Vec2> early_; // taps during the roll
    int filling_ = 0;
    engine::Ref<engine::Node> onMat_; // the laver and all that lies on it
    engine::Ref<engine::Sprite> tub_, tubRice_, arrow_;
    std::array<engine::Ref<engine::Sprite>, fillings> dishes_;
    std::array<std::array<engine::Ref<engine::Label>, fillings>, seatCount> counts_;
};

} // namespace cooking
