#pragma once

#include "Classes/data/Singleton.h"
#include "Classes/ui/shows/SceneShow.h"
#include "engine/scene/Sprite.h"

// Short shows that many screens share. Each takes its pictures away at its end.
class Effect : public Singleton<Effect> {
public:
    // --- What was earned on a storey: the amounts rise, and coins and a star jump out and fly to the
    // counters of the display. The container is the building's scroll view; the place counts from the
    // storey's own corner.
    void getMoneyAndExp(engine::Node& container, engine::Vec2 place, int storey, int gold, int exp);
    // From higher up.
    void getMoneyAndExp_Up(engine::Node& container, engine::Vec2 place, int storey, int gold, int exp);
    // On a friend's building: they vanish where they land.
    void getMoneyAndExp_FromHelp(engine::Node& container, engine::Vec2 place, int storey, int gold, int exp);
    void getRandombox_FromHelp(engine::Node& container, engine::Vec2 place, int storey);

    // --- The way of one of them to its counter, and the twinkle there
    void moveFromMoneySpriteToUI(engine::Node& coin);
    void moveFromExpSpriteToUI(engine::Node& point);
    void createTwinkle(engine::Node& arrived);
    void createTwinkle_Exp(engine::Node& arrived);
    void createTwinkle_Event_Effect(engine::Node& arrived);

    // --- A customer pays, with coins that stand where they come from
    void takeMoneyByCustomer(engine::Sprite& first, engine::Sprite& second, engine::Sprite& third);

    // --- Bursts, each on a sprite made for it
    void createPangEffect(engine::Sprite& sprite);   // success
    void createPangEffect2(engine::Sprite& sprite);  // a heart
    void createPang2Effect(engine::Sprite& sprite);  // failure
    void createTouch1Effect(engine::Sprite& sprite); // a ring around what was chosen
    void createTouch2Effect(engine::Sprite& sprite); // the same, a little later
    void createCoffeeEffect(engine::Sprite& sprite);
    void createJuice1Effect(engine::Sprite& sprite);
    void createJuice2Effect(engine::Sprite& sprite);

    // The face of a figure for a while, by kinds: 1 and 2 happy, 3 and 4 angry, 5 smiling, 6 hungry, 7
    // eating, 8 tired. The node is there also without its scene file; the seconds are whole.
    SceneShow scene_person_face(int gender, int kind);

    // --- For callers outside this project: the game itself uses none of these
    void get_Event_FromHelp(engine::Node& container, engine::Vec2 place, int storey);
    void moveFromflowerSpriteToUI(engine::Node& point);
    void createGoodEffect(engine::Sprite& sprite);
};
