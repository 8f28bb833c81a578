// What a figure does on its feet.

#include "Classes/avatar/gestures/GesturesStanding.h"

#include "Classes/avatar/Person.h"
#include "Classes/avatar/gestures/Gestures.h"
#include "Classes/data/design/Gender.h"
#include "Classes/ui/shows/Timeline.h"
#include "engine/system/Device.h"

using namespace engine;

// --- Walking

void Person::setWalkAction(float seconds) {
    // Kept for re_walk, which takes up the walk at the same pace.
    swing_ = seconds;
    if (status == "angryaction") negativeFaceAction();
    // This comes after the angry face, so one throw in two replaces that too. Otherwise the face
    // stays as it was.
    if (dice().below(2) == 0) positiveFaceAction();
    setWinkFace();
    // The walk is noted in four units, so a quarter of the time for each makes one pass last
    // exactly the given seconds.
    play(*this, gestures::walk, forever, seconds / 4);
}

// The figure turns round with its way. Who starts it lets it look to the right.
void Person::setMoveAction(int stepsRight, int stepsLeft) {
    positiveFaceAction();
    // One step of 100 takes about two seconds, from 1.8 to 2.2, and differs from figure to figure.
    const float seconds = static_cast<float>(dice().between(18, 22)) / 10;
    const Action step = ease::sineInOut(act::moveBy(seconds, {100, 0})), wait = act::delay(seconds);
    // What is left brings the figure back to its start: right + rest - left = 0. With 0 to the
    // right and 7 to the left, rest is 7. stepsLeft must not be smaller than stepsRight, or the
    // count turns negative.
    const int rest = stepsLeft - stepsRight;
    run(act::forever(act::sequence({act::repeat(step, stepsRight), act::repeat(act::reverse(step), stepsLeft),
                                    act::repeat(step, rest)})));
    // Multiplies the width by -1 in no time. There are two turns in a round, so the next one
    // starts with the first direction again.
    const Action turn = act::scaleBy(0, -1, 1);
    // The way runs on the person and the turning on rootNode_. Waits as long as the steps, in the
    // same numbers, keep the two loops together.
    rootNode_->run(act::forever(act::sequence(
        {act::repeat(wait, stepsRight), turn, act::repeat(wait, stepsLeft), turn, act::repeat(wait, rest)})));
    // Two passes of the leg movement go into one step of 100.
    setWalkAction(seconds / 2);
}

// Lanes lie 100 apart and reach outwards on both sides, and a row moves the edge by 40. Lane 2 in
// row 1 gives 400 + 50 + 40 = 490 on the left and 1300 + 90 = 1390 on the right.
static float edgeOfLane(int lane, int row, bool right) {
    return static_cast<float>((right ? lane + 11 : 6 - lane) * 100 + 50 + 40 * row);
}

void Person::startWalkAnim(int lane, int row, bool fromRight) {
    setPosition(edgeOfLane(lane, row, fromRight), static_cast<float>(18 * row));
    // The distance between the two edges in steps of 100: (lane + 11) - (6 - lane) = 2 * lane + 5.
    // Lane 2 needs 9 steps, from 490 to 1390, so the figure turns right at the other edge.
    const int steps = 2 * lane + 5;
    setMoveAction(fromRight ? 0 : steps, steps);
}

// A shorter way, from somewhere further in.
void Person::startWalkAnim_2(int lane, int row, bool fromRight) {
    // One of 0, 0.05, 0.1, 0.15 and 0.2. It scales the x itself, not the distance to the middle:
    // 1150 becomes 920 at the most, and 650 becomes 780.
    const float inwards = 0.05f * static_cast<float>(dice().below(5));
    setPosition(edgeOfLane(lane, row, fromRight) * (fromRight ? 1 - inwards : 1 + inwards),
                static_cast<float>(18 * row));
    const int steps = lane + 3;
    setMoveAction(fromRight ? 0 : steps, steps);
}

void Person::re_walk() {
    status = "swim";
    rest();
    // The way and the turning lie on two nodes, so both are resumed, or the figure would move
    // without turning or turn without moving. Only the limbs get a new action, with the pace kept
    // in swing_.
    resume();
    rootNode_->resume();
    setWalkAction(swing_);
}

// --- Customers

void Person::orderAction1() { playGladly(*this, gestures::orderAction1); }
void Person::orderAction2() { playGladly(*this, gestures::orderAction2); }
void Person::orderAction3() { playGladly(*this, gestures::orderAction3); }
void Person::orderAction4() { playGladly(*this, gestures::orderAction4); }
void Person::orderAction5() { playGladly(*this, gestures::orderAction5); }
void Person::returnAction1() { playGladly(*this, gestures::returnAction1); }
void Person::returnAction2() { playGladly(*this, gestures::returnAction2); }
void Person::returnAction3() { playGladly(*this, gestures::returnAction3); }
void Person::set_patron_action() { playGladly(*this, gestures::set_patron_action); }

// With any mood, the first one twice as likely.
static void playInAnyMood(Person& person, std::string_view gesture, int passes = 1) {
    person.setStopAnim();
    // Throws of 0 and 1 both give mood 1, so it comes up in 2 of 9 cases and the moods 2 to 8 in 1
    // of 9.
    person.faceAction(std::max(1, dice().below(9)));
    play(person, gesture, passes);
}

// A bubble pops up and says hello.
static void greet(Person& person) {
    // The bubble is hidden for 5 frames, pops up a little too large, settles, stays for 15 and
    // swells once more. Its first track takes 30 frames and then removes it; the fading ends at
    // the same moment, 25 + 5.
    const Ref<Sprite> bubble =
        playShow(*person.rootNode(),
                 {{.picture = "Vozazi/bubble_Ready.png",
                   .place = {0, 300},
                   .scale = 0.5f,
                   .z = 10,
                   .tracks = {{act::hide(), act::delay(5_f), act::show(), act::scaleTo(3_f, 1.1f),
                               act::scaleTo(2_f, 1), act::delay(15_f), act::scaleTo(2_f, 1.1f),
                               act::scaleTo(3_f, 1), act::removeSelf()},
                              {act::delay(25_f), act::fadeOut(5_f)}}}})
            .front();
    const Size size = bubble->size();
    // A mirrored root node mirrors what hangs on it, and this second flip makes the word readable
    // again.
    playShow(*bubble, {{.picture = "scene/HI.png", .place = {size.w / 2, size.h / 2}}})
        .front()
        ->setScaleX(-1);
}

void Person::minigameTalk1Action() {
    playInAnyMood(*this, gestures::minigameTalk1Action);
    if (gender == genderFemale) greet(*this);
}

void Person::minigameTalk2Action() {
    playInAnyMood(*this, gestures::minigameTalk2Action);
    if (hasGender()) greet(*this);
}

void Person::minigameScratchAction() {
    playInAnyMood(*this, gestures::minigameScratchAction);
    // The drop waits 4 frames and slides down by 40 in 16, from 210 to 170. It fades over the last
    // 6 of these 20 frames, then goes away.
    playShow(*rootNode(), {{.picture = "scene/sweat.png",
                            .place = {45, 210},
                            .scale = 0.576f,
                            .z = 5,
                            .tracks = {{act::delay(4_f), act::moveBy(16_f, {0, -40}), act::removeSelf()},
                                       {act::delay(14_f), act::fadeOut(6_f)}}}});
}

void Person::minigameMumbleAction() { playInAnyMood(*this, gestures::minigameMumbleAction); }

// --- Answers

void Person::setClapAction() {
    // The clapping has tracks for the arms alone, so legs bent by an earlier gesture would stay
    // bent.
    straightenLegs(*this);
    playGladly(*this, gestures::setClapAction);
}

// Keeps the mood, and stops on straight legs what the figure did.
static void answer(Person& person, std::string_view gesture, int passes = 1) {
    // Old limb actions have to end first, or they would go on turning the limbs under the new
    // gesture.
    stopLimbs(person);
    straightenLegs(person);
    play(person, gesture, passes);
}

void Person::setYesAction() { answer(*this, gestures::setYesAction); }

void Person::setHappyAction() {
    // The dice are thrown for women only. Half of them wave, and the rest share setHappyAction
    // with the other figures.
    const bool waves = gender == genderFemale && dice().below(2) == 0;
    answer(*this, waves ? gestures::waveHappily : gestures::setHappyAction);
}

// --- New figures

void Person::createAction1() { playInAnyMood(*this, gestures::createAction1); }
void Person::createAction2() { playInAnyMood(*this, gestures::createAction2); }
void Person::createAction3() { playInAnyMood(*this, gestures::createAction3, forever); }
void Person::createAction4() { playInAnyMood(*this, gestures::createAction4); }

// --- Played by nobody so far

void Person::orderAction6() {
    playGladly(*this, gestures::orderAction6);
    raiseLowerArms(*this, 10, 10);
    showThought(*this, 300);
}

void Person::orderAction_employee() {
    playGladly(*this, gestures::orderAction_employee);
    raiseLowerArms(*this, 10, 10);
}

void Person::minigameFunnyAction() {
    playGladly(*this, gestures::minigameFunnyAction);
    // The 32 frames are the length of the body's tracks in this gesture.
    run(act::sequence({act::delay(32_f), act::call([this] { rest(); })}));
}

void Person::setStandAction() { answer(*this, gestures::setStandAction, forever); }
void Person::setAngryAction() { answer(*this, gestures::setAngryAction); }
