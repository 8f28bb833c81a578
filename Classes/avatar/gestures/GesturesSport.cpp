// What a figure does on the sport floors, but for the pool.

#include "Classes/avatar/gestures/GesturesSport.h"

#include "Classes/avatar/Person.h"
#include "Classes/avatar/gestures/Gestures.h"
#include "Classes/data/design/Gender.h"
#include "Classes/ui/shows/Timeline.h"
#include "engine/system/Device.h"

using namespace engine;

// --- Baseball

void Person::battingReadyAction() {
    // The loop that flips a walking figure runs on rootNode_, so it has to stop before the width
    // is set here, or its next flip would mirror the batter again.
    rootNode_->stopActions();
    rest();
    positiveFaceAction();
    // A positive width also turns back a figure that was mirrored.
    rootNode_->setScaleX(0.55f);
    setPosition(1310, 60);
}

void Person::playCatchBallAlone() {
    status = "waiting";
    setCatchBallAlone();
}

// Up in the air and back into the hand.
void Person::setCatchBallAlone() {
    playGladly(*this, gestures::setCatchBallAlone, forever);

    // The node hangs on the person and not on rootNode_, so the mirroring of the figure does not
    // reach it and is copied by hand: 1 for a mirrored figure, -1 for the other. It is read once,
    // at the start.
    auto* side = make<Node>(); // the ball's way is noted for a figure that is mirrored
    side->setScaleX(rootNode_->scaleX() < 0 ? 1 : -1);
    add(side, 10, std::string(practiceBall));
    // Flight and spin both last 60 frames, as do the limb tracks of the gesture, so the loops stay
    // in step with the hand.
    const auto loop = [](std::string_view track) {
        return act::Steps{act::forever(readTrack(track).action)};
    };
    playShow(*side, {{.picture = "miniGame/Baseball/Baseball_Ball.png",
                      .place = {-30, 26},
                      .scale = 0.7f,
                      .tracks = {loop(gestures::practiceBallFlight), loop(gestures::practiceBallSpin)}}});
}

// --- Golf

// Both arms swing a club that both hands hold.
static int swing(Person& person, std::string_view gesture, float seconds) {
    // The throw sets the pace and is handed back to the caller. A pass takes 6 / speed seconds for
    // both golf gestures: 4 units of 1.5 / speed, or 6 units of 1 / speed. At speed 4 that is 1.5
    // seconds, at speed 6 one second.
    const int speed = dice().between(4, 6);
    playGladly(person, gesture, 5, seconds / static_cast<float>(speed));
    Node* root = person.rootNode();
    // The width keeps its size but is made negative, whichever way the figure looked before.
    root->setScaleX(-std::abs(root->scaleX()));
    return speed;
}

int Person::setGolfAction2() {
    limb(Limb::LeftUpperArm)->setZ(5);
    limb(Limb::RightUpperArm)->setZ(4);
    return swing(*this, gestures::setGolfAction2, 1.5f);
}

// --- Bowling

void Person::readyToBowling() { play(*this, gestures::readyToBowling); }

void Person::setBowlingAction() {
    // The gesture shifts the head by an offset, so the head needs a fixed place to start from.
    limb(Limb::Head)->setPosition(25, 169.5f);
    // The body and leg tracks are noted for men and for women, with none for other figures.
    if (!hasGender()) return;
    play(*this, gestures::setBowlingAction);
    // A skirt swings along.
    Node* hip = piece(ClothingKind::Bottoms, Limb::Body);
    // A piece on the body with none on the upper leg is taken for a skirt. Its turn is set at
    // once, not over frames.
    if (gender == genderFemale && hip && !piece(ClothingKind::Bottoms, Limb::LeftUpperLeg))
        hip->setRotation(19);
}

// --- Played by nobody so far

void Person::battingAction() {
    rootNode_->stopActions();
    stopLimbs(*this);
    positiveFaceAction();
    play(*this, gestures::battingAction);
}

int Person::setGolfAction1() {
    limb(Limb::LeftUpperArm)->setZ(4);
    return swing(*this, gestures::setGolfAction1, 1);
}

void Person::playCatchBall() {
    // setHappyAction leaves the mood as it is, so the glad face is put on separately.
    setStopAnim();
    setHappyAction();
    positiveFaceAction();
}

void Person::playCatchBall2() { setCatchBallAction1(); }
void Person::playCatchBall3() { setCatchBallAction2(); }

// Throws a ball far away, again and again.
void Person::setCatchBallAction1() {
    playGladly(*this, gestures::setCatchBallAction1, forever);
    constexpr Vec2 hand{15, 30};
    // The ball follows the hand for 23 frames, flies for 20 and rests for 15, which makes 58 like
    // the arm tracks. Both moves are offsets, so without place(hand) each round would start
    // further off.
    const act::Steps flight = {readTrack(gestures::windUp).action, act::jumpBy(20_f, {-430, -40}, 70, 1),
                               act::place(hand), act::delay(15_f)};
    // The ball turns only during the flight, after the same 23 frames, and by a full 360, so it
    // needs no reset.
    const act::Steps spin = {act::delay(23_f), act::turnBy(20_f, 360), act::delay(15_f)};
    const auto ball = playShow(
        *this, {{.picture = "Ball.png",
                 .place = hand,
                 .scale = 0.7f,
                 .z = 220,
                 .tracks = {{act::forever(act::sequence(flight))}, {act::forever(act::sequence(spin))}}}});
    ball.front()->setName(std::string(practiceBall));
}

// Catches it with a glove.
void Person::setCatchBallAction2() {
    playGladly(*this, gestures::setCatchBallAction2, forever);
    // Hung on the lower arm, the glove follows its turns.
    const auto glove =
        playShow(*limb(Limb::RightLowerArm), {{.picture = "miniGame/Baseball/Baseball_Glove_2.png",
                                               .place = {25, -10},
                                               .scale = 0.2f,
                                               .z = 221,
                                               .turn = 45}});
    // The negative height flips the glove upside down at the same size, 0.2.
    glove.front()->setScaleY(-0.2f);
}
