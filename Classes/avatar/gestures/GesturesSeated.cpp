// What a figure does on a chair.

#include "Classes/avatar/gestures/GesturesSeated.h"

#include "Classes/avatar/Person.h"
#include "Classes/avatar/gestures/Gestures.h"
#include "Classes/data/design/Gender.h"
#include "Classes/ui/shows/Timeline.h"
#include "engine/system/Device.h"

#include <span>

using namespace engine;

// --- Clothes

namespace {
// Women's clothes that hang otherwise when they sit: a series of items, from its first number on.
struct SeatedSeries {
    // Covers the numbers from first to first + count - 1; place is where the seated piece goes on
    // the body.
    int first, count;
    std::string_view name;
    Vec2 place;
};
} // namespace

// The ranges must not overlap, because seat() does not stop at the first match. Numbers in the
// gaps, such as 44 or 71, keep their standing picture.
constexpr SeatedSeries seatedTops[] = {
    {32, 3, "Silver3", {21, 42}}, {35, 3, "Silver4", {25, 49}}, {38, 3, "Silver5", {15.5f, 40}},
    {41, 3, "Silver6", {14, 34}}, {45, 2, "Gold2", {14, 34}},   {49, 2, "Gold4", {19, 37}},
    {51, 2, "Gold5", {19, 38}},   {53, 2, "Gold6", {24, 42}},   {55, 1, "VIP1", {13, 26}},
    {58, 2, "VIP3", {23, 37}},    {64, 3, "VIP6", {13, 34}},    {67, 1, "Royal1", {9, 16}},
    {68, 1, "Royal2", {14, 37}},  {69, 1, "Royal3", {15, 39}},  {70, 1, "Royal4", {10.5f, 28}},
    {72, 1, "Royal6", {15, 35}}};
// Skirt 37 is the first and sole item of its row and gives "W-Royal3_1-Sit-Bottom.png".
constexpr SeatedSeries seatedSkirts[] = {
    {1, 5, "Basic1", {10.5f, 12}}, {10, 1, "Silver1", {9, 9}},  {11, 3, "Silver2", {9, 9}},
    {24, 2, "Gold6", {4.5f, 0}},   {28, 2, "VIP2", {9, 12}},    {30, 2, "VIP3", {9, 12}},
    {32, 2, "VIP4", {9, 9}},       {34, 2, "VIP5", {10.5f, 6}}, {37, 1, "Royal3", {6, -3}}};

// Shows "W-Silver3_2-Sit-Top.png" in place of the second item of its series.
static void seat(Person& person, ClothingKind kind, std::span<const SeatedSeries> all, const char* ending) {
    if (person.gender != genderFemale) return;
    // The series are counted by clothes number, not by id. Top 66 falls into the row from 64 to 66
    // and becomes the third item, "W-VIP6_3-Sit-Top.png", at (13, 34).
    const int number = clothesNumber(kind, genderFemale, person.worn(kind).id);
    for (const auto& [first, count, name, place] : all) {
        if (number < first || number >= first + count) continue;
        const std::string frame =
            "W-" + std::string(name) + "_" + std::to_string(number - first + 1) + "-Sit-" + ending + ".png";
        person.replacePiece(kind, Limb::Body, Sprite::frame(frame), place);
    }
}

// Trousers bend with the legs, from where they hang or to where they always do.
static void bendTrousers(const Person& person, bool fromHere) {
    const auto move = [&](Limb on, Vec2 way, Vec2 place) {
        Node* piece = person.piece(ClothingKind::Bottoms, on);
        // The relative shift adds up when repeated, so it suits the one time a figure sits down;
        // the fixed place gives the same result however often it is set.
        if (piece) piece->setPosition(fromHere ? piece->position() + way : place);
        return piece;
    };
    if (Node* hip = move(Limb::Body, {-5, 5}, {21, 15})) {
        hip->setRotation(15);
        hip->setSkew({25, 0});
    }
    move(Limb::RightUpperLeg, {-3, 5}, {12, 24});
    // Used without a check: seatClothes() comes here only when this piece exists. The left thigh
    // is turned by -30, while the right one above is shifted.
    Node* thigh = person.piece(ClothingKind::Bottoms, Limb::LeftUpperLeg);
    thigh->setRotation((fromHere ? thigh->rotation() : 0) - 30);
}

static void seatClothes(Person& person, bool fromHere) {
    seat(person, ClothingKind::Top, seatedTops, "Top");
    // A bottoms piece on the upper leg tells trousers from a skirt, which has to be exchanged for
    // a seated picture instead of bent.
    if (person.piece(ClothingKind::Bottoms, Limb::LeftUpperLeg))
        bendTrousers(person, fromHere);
    else
        seat(person, ClothingKind::Bottoms, seatedSkirts, "Bottom");
}

void Person::sitsetting() { seatClothes(*this, false); }

// --- Sitting down

void Person::setSitAction() {
    // The reset comes first, since it would undo the legs and clothes arranged below. It also
    // cancels a waiting idle action, so person_random_sitAction() must be called again for the
    // idling to go on.
    setStopAnim();
    status = "sit";
    // Clears old angles and scales before the settling gesture sets the thighs to 80.
    straightenLegs(*this);
    const int way = dice().below(static_cast<int>(std::size(gestures::settle)));
    seatClothes(*this, true);
    play(*this, gestures::settle[way]);
}

void Person::re_sit() {
    // The bottoms are put on afresh because setSitAction() shifts trousers from where they hang.
    wear(ClothingKind::Bottoms, worn(ClothingKind::Bottoms).id);
    setSitAction();
}

// --- Passing the time

void Person::person_random_sitAction() {
    // The chain of idle actions ends here as soon as the figure has another status.
    if (status != "sit" && status != "getTip") return;
    struct Idle {
        void (Person::*play)();
        float seconds;
    };
    static constexpr Idle idles[] = {
        {&Person::sitAction5, 33_f},  {&Person::sitAction6, 36_f},  {&Person::sitAction7, 36_f},
        {&Person::sitAction8, 41_f},  {&Person::sitAction9, 60_f},  {&Person::sitAction10, 41_f},
        {&Person::sitAction11, 50_f}, {&Person::sitAction12, 20_f}, {&Person::sitAction13, 41_f},
        {&Person::sitAction14, 75_f}, {&Person::sitAction15, 40_f}};
    const Idle& idle = idles[dice().below(static_cast<int>(std::size(idles)))];
    (this->*idle.play)();
    // Calls itself again after the action's time and two more seconds. The 33_f of sitAction5, for
    // one, is the length of its body line: 6 + 7 + 15 + 5.
    run(act::sequence({act::delay(idle.seconds + 2), act::call([this] { person_random_sitAction(); })}));
}

static void fidget(Person& person, std::string_view gesture) {
    // The order matters: the reset puts the figure in its rest pose, then the clothes and the
    // limbs are seated again, and only then can the gesture add its relative turns. Props must be
    // added after this call, since the reset removes tagged ones.
    person.setsitStopAnim();
    person.sitsetting();
    play(person, gestures::seated);
    play(person, gesture);
}

void Person::sitAction5() {
    fidget(*this, gestures::sitAction5);
    // The first picture gives way to the second at the same spot. The second appears at key frame
    // 15, when the first begins to fade; the first is hidden at 18, halfway through its fade, and
    // the second is gone at 30.
    playShow(*rootNode(),
             {{.picture = "EX/01.png",
               .place = {-70, 65},
               .z = 10,
               .opacity = 0,
               .tag = secondPropTag,
               .tracks = {{act::fadeIn(6_f), act::delay(9_f), act::fadeOut(6_f), act::removeSelf()},
                          {act::delay(18_f), act::hide()}}},
              {.picture = "EX/02.png",
               .place = {-70, 65},
               .z = 10,
               .tag = propTag,
               .tracks = {{act::hide(), act::delay(15_f), act::show(), act::delay(12_f), act::fadeOut(3_f),
                           act::removeSelf()}}}});
}

void Person::sitAction6() { fidget(*this, gestures::sitAction6); }
void Person::sitAction7() { fidget(*this, gestures::sitAction7); }
void Person::sitAction8() { fidget(*this, gestures::sitAction8); }

// Something in a hand for a while.
static void giveThing(Node* hand, const char* picture, Vec2 place, float turn, float seconds) {
    // The tag lets the next setsitStopAnim() take the thing away if its time is not up yet.
    playShow(*hand, {{.picture = picture,
                      .place = place,
                      .z = 10,
                      .turn = turn,
                      .tag = propTag,
                      .tracks = {{act::delay(seconds), act::removeSelf()}}}});
}

void Person::sitAction9() {
    fidget(*this, gestures::sitAction9);
    // Gone after 55 key frames, just as the body starts to lean back in the gesture.
    giveThing(limb(Limb::RightLowerArm), "EX/07.png", {-4, -8}, -90, 55_f);
}

void Person::sitAction10() {
    fidget(*this, gestures::sitAction10);
    // Thought and thing share a tag but hang on different nodes; the reset clears both holders.
    showThought(*this, 150);
    giveThing(limb(Limb::LeftLowerArm), "EX/03.png", {6, 22}, -60, 55_f);
}

void Person::sitAction11() {
    fidget(*this, gestures::sitAction11);
    raiseLowerArms(*this, 10, 10);
    giveThing(limb(Limb::LeftLowerArm), "EX/03_2.png", {-4, 12}, -45, 60_f);
}

void Person::sitAction12() { fidget(*this, gestures::sitAction12); }
void Person::sitAction13() { fidget(*this, gestures::sitAction13); }

void Person::sitAction14() {
    fidget(*this, gestures::sitAction14);
    raiseLowerArms(*this, 10, 15);
    FrameAnimation thoughts{.seconds = 5_f};
    // Three pictures of one kind, eleven of the other, then three of the first again.
    for (int i = 0; i < 17; ++i)
        thoughts.frames.push_back(pictureNamed(i < 3 || i >= 14 ? "EX/06_3.png" : "EX/06.png"));
    // The second track turns the picture by +5 in the same key frames in which the body turns by
    // -5, and both go back together. The timing has to be changed in both places.
    playShow(*rootNode(), {{.picture = "EX/06_3.png",
                            .place = {-80, 65},
                            .z = 10,
                            .tag = propTag,
                            .tracks = {{act::frames(thoughts), act::removeSelf()},
                                       {readTrack("w10, +5/5, w45, -5/15").action}}}});
}

void Person::sitAction15() {
    fidget(*this, gestures::sitAction15);
    raiseLowerArms(*this, 10, 10);
    giveThing(limb(Limb::RightLowerArm), "EX/04.png", {16, 22}, -45, 45_f);
}
