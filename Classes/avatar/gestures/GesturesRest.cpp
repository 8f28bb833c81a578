// How a figure comes to rest, blinks and shows its moods.

#include "Classes/avatar/Person.h"
#include "Classes/avatar/gestures/Gestures.h"
#include "Classes/data/design/Gender.h"
#include "Classes/ui/shows/Effect.h"
#include "Classes/ui/shows/Timeline.h"
#include "engine/system/Device.h"
#include "engine/system/Log.h"

using namespace engine;

// --- Resets

void Person::rest() {
    // Limbs and hair are stopped before the pose is reset; otherwise their running actions would
    // pull them out of it again.
    stopLimbs(*this);
    for (Hair* hair : {frontHair(), backHair()}) {
        if (!hair) continue;
        hair->stopActions();
        hair->rest();
    }
    initAvatar();
    setWinkFace();
}

void Person::setStopAnim() {
    // This is the wider reset: the way of the figure, its mood timer and a pending idle action end
    // too, whereas setStopwalkAnim() leaves them running.
    stopActions();
    setStopwalkAnim();
}

void Person::setStopwalkAnim() {
    rootNode_->stopActions();
    if (Node* ball = child(practiceBall)) ball->remove();
    rest();
}

static void dropProps(Node* holder) {
    if (!holder) return;
    holder->removeAllTagged(propTag);
    holder->removeAllTagged(secondPropTag);
}

void Person::setsitStopAnim() {
    // Props go from the places where the seated actions put them. The figure's own actions are not
    // stopped, so the mood timer survives.
    dropProps(limb(Limb::LeftLowerArm));
    dropProps(limb(Limb::RightLowerArm));
    dropProps(rootNode());
    rest();
    if (dice().below(2) == 0) positiveFaceAction();
}

// --- Blinking

void Person::setWinkFace() {
    // The flag keeps a second call from starting while the eyes are shut, when it would take the
    // closed picture and the shifted place for the open ones.
    if (std::exchange(isBlinking_, true) || !hasGender()) return;
    Sprite* eyes = face() ? face()->eyes() : nullptr;
    if (!eyes) return;
    eyes->stopActions();
    const Frame open = eyes->picture();
    const Frame closed = pictureNamed(gender == genderMale ? "Avatar/Anim/Eye-Male-Close.png"
                                                           : "Avatar/Anim/Eye-Female-Close.png");
    const Vec2 place = eyes->position();
    // One round takes 35 key frames, 5 of them with closed eyes.
    eyes->run(act::forever(
        act::sequence({act::delay(25_f), act::frames({{closed}}), act::place(place + Vec2{-1, -11.5f}),
                       act::delay(5_f), act::frames({{open}}), act::place(place), act::delay(5_f)})));
}

// --- Moods

constexpr int moodTimer = 50000;

// While a mood is showing, a further call ends it through faceAction_end() and shows no new one.
void Person::faceAction(int code) {
    stopAction(moodTimer);
    if (isFaceBusy_) return faceAction_end();
    const SceneShow mood = Effect::shared()->scene_person_face(gender, code);
    // Leaves before the busy flag is set, so there is nothing to undo.
    if (mood.node->childCount() == 0) return log("sprite is NULL!!");

    isFaceBusy_ = true;
    const Size head = limb(Limb::Head)->size();
    mood.node->setPosition(head.w / 2, head.h / 2);
    limb(Limb::Head)->add(mood.node, 5, moodTag);
    constexpr int angry = 3, smiling = 5; // of which only the mouth is drawn
    if (Face* covered = face()) {
        if (code != angry && code != smiling)
            covered->setVisible(false);
        else if (covered->mouth())
            covered->mouth()->setVisible(false);
    }
    // Its own tag lets the next faceAction() cancel this timer without touching other actions.
    run(act::sequence({act::delay(mood.seconds), act::call([this] { faceAction_end(); })}), moodTimer);
}

template<size_t count> static int anyOf(const int (&codes)[count]) {
    // The count comes from the braced list: four codes give an index from 0 to 3.
    return codes[dice().below(static_cast<int>(count))];
}

void Person::positiveFaceAction() { faceAction(anyOf({1, 2, 5, 7})); }
void Person::negativeFaceAction() { faceAction(anyOf({3, 4, 6, 7})); }
void Person::negativeFaceAction2() { faceAction(anyOf({3, 4})); }
