// What a figure does in the pool and on its way there.

#include "Classes/avatar/gestures/GesturesPool.h"

#include "Classes/avatar/Person.h"
#include "Classes/avatar/gestures/Gestures.h"

using namespace engine;

// --- Clothes

void Person::takeOffClothes() {
    for (const ClothingKind kind : {ClothingKind::Top, ClothingKind::Bottoms, ClothingKind::Shoes})
        takeOff(kind);
}

void Person::restoreAvatar() {
    // Reads the ids from worn(), which must still hold them after takeOffClothes(). Shoes are not
    // put on again here.
    for (const ClothingKind kind : {ClothingKind::Top, ClothingKind::Bottoms}) wear(kind, worn(kind).id);
}

// --- Into the water

void Person::setSwimStartJumpAction1() {
    playGladly(*this, gestures::setSwimStartJumpAction1);
    // Comes after playGladly(), because the reset in there also calls rest() on the hair.
    if (Hair* hair = backHair()) hair->setVisible(false);
}

void Person::setSwimStartAction() { playGladly(*this, gestures::setSwimStartAction); }

void Person::setDivingAction1() {
    // No playGladly() here: the dive goes on from the present pose, and what moves the figure
    // itself keeps running.
    stopLimbs(*this);
    positiveFaceAction();
    play(*this, gestures::setDivingAction1);
}

static void runBelow(const Node& node, const Action& action) {
    // Reaches all descendants, but not the node that is passed in.
    for (const Ref<Node>& child : node.children()) {
        child->run(action);
        runBelow(*child, action);
    }
}

// The figure is gone under water for a moment, and at the end of its swim. Its tag is the time for a length.
void Person::setOpacity2() {
    // The tag must be set before. The fade lasts 2.66 + 1.6 * tag seconds: with tag 10 the figure
    // is visible again after 2.66, starts to vanish at 17.66 and is gone at 18.66.
    const float swim = static_cast<float>(tag());
    const Action fade =
        act::sequence({act::delay(0.9f), act::fadeOut(0.16f), act::delay(0.8f), act::fadeIn(0.8f),
                       act::delay(1.5f * swim), act::fadeOut(0.1f * swim)});
    runBelow(*rootNode_, fade);
    run(act::sequence({act::delay(fade.duration()), act::call([this] { setWinkFace(); })}));
}

// --- Two lengths

static void swimLength(Person& person, float direction, std::function<void()> then) {
    person.positiveFaceAction();
    // Flips relative to the present direction, so the second length turns the figure back again.
    person.rootNode()->setScaleX(-person.rootNode()->scaleX());
    const float seconds = static_cast<float>(person.tag());
    // The speed is 100 units a second whatever the tag: 6 seconds cover 600 units. A jump of 40 to
    // the left follows, and then the next step.
    person.run(act::sequence({act::moveBy(seconds, {direction * 100 * seconds, 0}), act::moveBy(0, {-40, 0}),
                              act::call(std::move(then))}));
}

void Person::setSwimmingAction() {
    limb(Limb::Head)->setPosition(60, 159.5f);
    limb(Limb::Body)->setPosition(0, 40);
    if (Hair* hair = backHair()) {
        // The shift is added to the present position, so the hair has to be at its normal place
        // when this starts.
        hair->setRotation(30);
        hair->setPosition(hair->position() +
                          (frontHair() && frontHair()->isLong() ? Vec2{12, -12} : Vec2{27, -15}));
    }
    limb(Limb::RightUpperArm)->setZ(6);
    // Endless, so that the strokes last through both lengths; they end when swimming_right()
    // removes the figure.
    play(*this, gestures::setSwimmingAction, forever, 1);
    // Integer division: tags 6 and 7 both give 3 seconds for each half of the roll.
    const auto roll = static_cast<float>(tag() / 2);
    limb(Limb::Body)->run(act::forever(act::sequence({act::turnBy(roll, -25), act::turnBy(roll, 25)})));
    swimLength(*this, -1, [this] { swimming_right(); });
}

void Person::swimming_right() {
    setZ(137);
    swimLength(*this, 1, [this] { removeSelf(); });
}

// --- Joy

// Runs on the limbs alone: the figure and its way may be paused meanwhile.
void Person::setEndingAction1() {
    // rest() instead of playGladly(), whose stopActions() would end the way of the figure.
    rest();
    positiveFaceAction();
    play(*this, gestures::setEndingAction1);
}

// --- Played by nobody so far

void Person::swimming_left() {
    setZ(137);
    // Ends with the removal of the figure, as swimming_right() does, but swims to the left.
    swimLength(*this, -1, [this] { removeSelf(); });
}

void Person::setJumpAction1() { playGladly(*this, gestures::setJumpAction1); }
void Person::setEndingAction2() { playGladly(*this, gestures::setEndingAction2); }
void Person::startSwimmingAction() { playGladly(*this, gestures::startSwimmingAction); }
void Person::setSwimmingAction1() { playGladly(*this, gestures::setSwimmingAction1); }
void Person::setSwimmingAction2() { playGladly(*this, gestures::setSwimmingAction2); }
void Person::setSwimmingAction3() { playGladly(*this, gestures::setSwimmingAction3); }
