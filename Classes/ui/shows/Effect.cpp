/*
 * Builds short shows out of actions: coins that drop for a paying customer, bursts of numbered
 * pictures, and the face of a figure. Each burst method passes its sprite and a constant Burst to
 * play, which makes up the file names and sets the place and the delay. Coins and bursts run on
 * sprites that the caller supplies, while a face comes in a new node.
 */
#include "Classes/ui/shows/Effect.h"

#include "Classes/data/design/Gender.h"
#include "Classes/ui/shows/Timeline.h"

using namespace engine;

// --- Coins of a customer

// They drop one after another and vanish together.
void Effect::takeMoneyByCustomer(Sprite& first, Sprite& second, Sprite& third) {
    constexpr float apart = 0.2f;
    FrameAnimation spin{.seconds = 0.05f};
    for (const char* frame : {"CoinEffect_8.png", "CoinEffect_7.png", "CoinEffect_6.png", "CoinEffect_5.png"})
        spin.frames.push_back(pictureNamed(frame));
    float wait = apart;
    for (Sprite* coin : {&first, &second, &third}) {
        coin->setRotation(90);
        coin->setScale(0.4f);
        // Hidden until its own delay is over, when act::show reveals it.
        coin->setVisible(false);
        // The two delays of a coin add up to 3 * apart, so all fade at the same moment: 0.2 + 0.4,
        // 0.4 + 0.2 and 0.6 + 0 s, plus a drop of equal length.
        coin->run(act::sequence(
            {act::delay(wait), act::show(),
             act::together({act::frames(spin), act::moveBy(0.125f, {0, -80}), act::scaleTo(0.125f, 0.8f)}),
             act::delay(3 * apart - wait), act::together({act::fadeTo(0.05f, 0), act::scaleTo(0.05f, 0.6f)}),
             act::removeSelf()}));
        wait += apart;
    }
}

// --- Bursts

namespace {

// Pictures that follow each other: what their names begin with, and the digits with which they end.
struct Burst {
    std::string_view name, digits;
    float seconds; // for each picture
    std::optional<Vec2> place = {};
    float wait = 0;
};

constexpr Vec2 overCustomer{-50, 220};
constexpr Burst success{"success_", "2345", 0.12f, overCustomer};
constexpr Burst heart{"HeartEffect_1_", "23456", 0.12f, overCustomer};
// The digits are an order of play and may repeat: fail_2, fail_3, fail_1, fail_2, fail_3, five
// pictures of 0.12 s, so 0.6 s in all.
constexpr Burst failure{"fail_", "23123", 0.12f, Vec2{-10, 180}};
constexpr Burst chosen{"select1_", "23456", 0.08f};
constexpr Burst chosenLater{"select1_", "23456", 0.08f, {}, 0.6f};
constexpr Burst coffee{"Effect/Vozazi/Doughnut/coffee_", "234", 0.08f};
constexpr Burst juice1{"Effect/Vozazi/Doughnut/juice1_", "2345", 0.08f};
constexpr Burst juice2{"Effect/Vozazi/Doughnut/juice2_", "2345", 0.08f};
constexpr Burst good{"Effect/Vozazi/Toast/good_", "234", 0.1f};

void play(Sprite& sprite, const Burst& burst) {
    // A burst without a place leaves the sprite's position and scale as the caller set them.
    if (burst.place) {
        sprite.setPosition(*burst.place);
        sprite.setScale(1);
    }
    FrameAnimation pictures{.seconds = burst.seconds};
    // Each character gives one picture, so "234" after "good_" ends in good_2.png, good_3.png and
    // good_4.png.
    for (char digit : burst.digits)
        pictures.frames.push_back(pictureNamed(std::string(burst.name) + digit + ".png"));
    // With a wait, as the 0.6 s of chosenLater, the sprite stays hidden until act::show; without
    // one it is visible at once.
    sprite.setVisible(burst.wait == 0);
    sprite.run(act::sequence(
        {act::delay(burst.wait), act::show(), act::frames(std::move(pictures)), act::removeSelf()}));
}

} // namespace

void Effect::createPangEffect(Sprite& sprite) { play(sprite, success); }
void Effect::createPangEffect2(Sprite& sprite) { play(sprite, heart); }
void Effect::createPang2Effect(Sprite& sprite) { play(sprite, failure); }
void Effect::createTouch1Effect(Sprite& sprite) { play(sprite, chosen); }
void Effect::createTouch2Effect(Sprite& sprite) { play(sprite, chosenLater); }
void Effect::createCoffeeEffect(Sprite& sprite) { play(sprite, coffee); }
void Effect::createJuice1Effect(Sprite& sprite) { play(sprite, juice1); }
void Effect::createJuice2Effect(Sprite& sprite) { play(sprite, juice2); }
void Effect::createGoodEffect(Sprite& sprite) { play(sprite, good); }

// --- Faces

SceneShow Effect::scene_person_face(int gender, int kind) {
    const char* const faces[] = {
        "Face-Happy1", "Face-Happy2",
        "Face-Angry1", "Face-Angry2",
        "Face-Smalie", "Face-hungry",
        "Face-Eat1",   gender == genderFemale ? "Face-Tired_Female" : "Face-Tired_Male"};
    auto* holder = make<Sprite>();
    // A kind outside 1 to 8, such as 0 or 9, gives an empty holder and 0 seconds, and the array
    // isn't read.
    if (kind < 1 || kind > int(std::size(faces))) return {holder, 0};
    // Kinds count from 1 and the array from 0: kind 8 reads entry 7, the one that depends on the
    // gender.
    const std::string face = faces[kind - 1];
    const SceneShow show = playScene("Avatar/faceAnim/" + face, face);
    holder->add(show.node);
    // Rounded down, so a show of 2.7 s is reported as 2.
    return {holder, std::floor(show.seconds)};
}
