/*
 * Plays the gestures of a figure frame by frame and checks how long they last and what they leave
 * behind. Two tables hold the gestures made standing and those made on a chair, with their length
 * for each gender and the limbs that end elsewhere. One test plays both tables in full; the others
 * deal with what goes on beside the limbs: the loop of idles, things held, seated clothes, moods,
 * blinking and walks. The fixture shows a scene, and figures added to it move on with each call of
 * frames().
 */
#include "engine/Loop.h"
#include "engine/scene/SceneFile.h"
#include "server/Checkout.h"
#include "tests/avatar/Figures.h"

#include <span>

using namespace engine;

namespace {

struct GesturesTest : FigureTest {
    // The scene is a member with an initializer, so it exists before this body runs and can be
    // shown here.
    GesturesTest() {
        sceneFiles().addStandIns(*files().read(inCheckout("resources/scenes/avatar.txt")), "avatar.txt");
        loop().show(scene);
    }
    // Runs after each test, so a gesture that finds no keyframes fails the test even if nothing
    // else notices.
    ~GesturesTest() override { EXPECT_FALSE(logged("These are no keyframes")); }

    // Dressed in the first items of its gender and put into the shown scene. The caller's
    // reference keeps the figure alive after it has left the scene.
    Ref<Person> newPerson(int gender) {
        auto* person = make<Person>(gender);
        person->createAvatar(look(gender, 1, 1, 1));
        scene->add(person);
        return person;
    }
    // Of 1/30 s
    static void frames(int count) {
        // The loop runs at 60 frames a second, and the lengths in the tables count 30, hence two
        // steps for each.
        for (int i = 0; i < 2 * count; ++i) loop().frame();
    }

    Ref<Scene> scene = make<Scene>();
};

constexpr int man = 1, woman = 2;

// Looks at the limbs only. Actions of the figure itself, such as the wait for the next idle, or of
// its face do not count.
bool limbsMove(const Person& person) {
    for (int i = 0; i < limbCount; ++i)
        if (person.limb(static_cast<Limb>(i))->acting()) return true;
    return false;
}

// Where a limb stays, if not where it was.
struct End {
    // Turn and way are added to the pose the gesture started from: degrees to the angle, points to
    // the place of the joint.
    Limb limb;
    float turn = 0;
    Vec2 way = {};
};

struct Case {
    // A gesture that ends differently for men and women has two rows, each with 0 for the other
    // gender. Limbs that are not listed in the ends must be back where they started.
    const char* name;
    void (Person::*play)();
    int men, women; // frames; 0 for those who do something else
    std::vector<End> ends = {};
};

using enum Limb;

// These start from the rest pose, where all angles are 0, so the turn of an end is also its final
// angle.
const Case standing[] = {
    {"order 1", &Person::orderAction1, 30, 30, {{LeftUpperArm, 0, {0, -1}}}},
    {"order 2", &Person::orderAction2, 30, 30},
    {"order 3", &Person::orderAction3, 73, 73, {{LeftUpperArm, -8}, {RightUpperArm, 8}}},
    {"order 4", &Person::orderAction4, 60, 60},
    {"order 5", &Person::orderAction5, 40, 40},
    {"order 6", &Person::orderAction6, 32, 32},
    {"order of an employee", &Person::orderAction_employee, 70, 70},
    {"answer 1", &Person::returnAction1, 0, 51},
    {"answer 1 of men", &Person::returnAction1, 50, 0, {{LeftUpperArm, -5}, {RightUpperArm, 5}}},
    {"answer 2", &Person::returnAction2, 65, 65, {{LeftUpperArm, -10}, {RightUpperArm, 10}}},
    {"answer 3", &Person::returnAction3, 0, 62, {{LeftUpperArm, -5}, {RightUpperArm, 5}}},
    {"answer 3 of men", &Person::returnAction3, 43, 0, {{LeftUpperArm, -5}, {RightUpperArm, 5, {0, -2}}}},
    {"talk 1", &Person::minigameTalk1Action, 30, 30},
    {"talk 2", &Person::minigameTalk2Action, 35, 35},
    {"scratch", &Person::minigameScratchAction, 25, 25},
    {"mumble", &Person::minigameMumbleAction, 55, 55},
    {"clap", &Person::setClapAction, 30, 30, {{LeftUpperArm, -13}, {RightUpperArm, 13}}},
    {"nod", &Person::setYesAction, 30, 30, {{LeftUpperArm, -2}, {RightUpperArm, 1}}},
    {"cheer", &Person::setHappyAction, 30, 0, {{LeftUpperArm, -8}, {RightUpperArm, 8}}},
    {"patron", &Person::set_patron_action, 50, 50},
    {"new gender", &Person::createAction1, 33, 33},
    {"new hair", &Person::createAction2, 31, 32},
    {"new outfit", &Person::createAction4, 24, 20},
    {"joy",
     &Person::setEndingAction1,
     41,
     41,
     {{Body, 1},
      {LeftUpperArm, 3},
      {RightUpperArm, 23},
      {LeftUpperLeg, 8},
      {RightUpperLeg, 10},
      {RightLowerLeg, -5}}},
    {"jump into the pool",
     &Person::setSwimStartJumpAction1,
     40,
     0,
     {{Body, -45, {-308.6f, -307.2f}},
      {Head, 5},
      {LeftUpperArm, 75},
      {LeftLowerArm, 30},
      {RightUpperArm, 135},
      {RightLowerArm, 20},
      {LeftLowerLeg, -35},
      {RightUpperLeg, 30},
      {RightLowerLeg, -30}}},
    {"long dive",
     &Person::setSwimStartAction,
     40,
     0,
     {{Body, -120, {-407.2f, -227.4f}},
      {Head, -8},
      {LeftUpperArm, 150},
      {LeftLowerArm, 20},
      {RightUpperArm, 220},
      {LeftLowerLeg, -5},
      {RightUpperLeg, 40},
      {RightLowerLeg, -30}}},
    {"steep dive",
     &Person::setDivingAction1,
     0,
     43,
     {{Body, -180, {-245, -432}},
      {LeftUpperArm, 130},
      {RightUpperArm, 215},
      {LeftLowerLeg, -10},
      {RightUpperLeg, 17},
      {RightLowerLeg, -10}}},
};

// From the pose on a chair.
const Case seated[] = {
    {"idle 5", &Person::sitAction5, 43, 43},
    {"idle 6", &Person::sitAction6, 45, 45},
    {"idle 7",
     &Person::sitAction7,
     40,
     40,
     {{LeftUpperArm, 17, {-1, 1}}, {LeftLowerArm, 31}, {RightUpperArm, 22, {0, 1}}, {RightLowerArm, 25}}},
    {"idle 8", &Person::sitAction8, 46, 46},
    {"idle 9", &Person::sitAction9, 60, 60, {{LeftLowerArm, 1}, {RightLowerArm, -10}}},
    {"idle 10", &Person::sitAction10, 55, 55, {{RightUpperArm, -5}}},
    {"idle 11", &Person::sitAction11, 100, 100, {{Head, 2}}},
    {"idle 12", &Person::sitAction12, 50, 50},
    {"idle 13", &Person::sitAction13, 50, 50},
    {"idle 14", &Person::sitAction14, 85, 85},
    {"idle 15", &Person::sitAction15, 45, 45},
};
// The angles on a chair in degrees, one for each limb in the order of Limb. The ends of the seated
// table are added to them.
constexpr float seatedAngles[limbCount] = {0, 0, -7, 29, 33, 25, 80, -80, 80, -80};

// Compares every limb with the given angles and the places of the joints, plus what the ends name.
// Taking the angles as a reference to an array lets the compiler refuse a list of another length.
void expectPose(const Person& person, const std::vector<End>& ends, const float (&angles)[limbCount]) {
    for (int i = 0; i < limbCount; ++i) {
        const Limb which = static_cast<Limb>(i);
        const auto named = std::ranges::find(ends, which, &End::limb);
        // A limb that is not named gets an end without turn and way, so it is held to the plain
        // pose.
        const End end = named == ends.end() ? End{which} : *named;
        // The joint is asked for with the gender, since arms sit differently on men and women. The
        // same places hold on a chair, where only the angles change.
        const Vec2 place = Person::joint(which, person.gender).place + end.way;
        // Angles are added up over many frames, so a hundredth is allowed for rounding.
        EXPECT_NEAR(person.limb(which)->rotation(), angles[i] + end.turn, 0.01) << "limb " << i;
        EXPECT_NEAR(length(person.limb(which)->position() - place), 0, 0.01) << "limb " << i;
    }
}

TEST_F(GesturesTest, LastAsLongAsTheyShallAndLeadBackToTheirStart) {
    constexpr float rest[limbCount] = {};
    // Plays each row with a new figure for each gender, so nothing is carried over from one
    // gesture to the next.
    const auto expectAll = [this](std::span<const Case> cases, const float(&angles)[limbCount]) {
        for (const Case& c : cases)
            for (const int gender : {man, woman}) {
                const int duration = gender == man ? c.men : c.women;
                if (duration == 0) continue;
                SCOPED_TRACE(std::string(c.name) + (gender == man ? " of a man" : " of a woman"));
                const auto person = newPerson(gender);
                (person->*c.play)();
                // Checking one frame before the end and again at the end pins the length exactly:
                // a gesture of 30 frames still moves after 29 and rests after 30.
                frames(duration - 1);
                EXPECT_TRUE(limbsMove(*person));
                frames(1);
                EXPECT_FALSE(limbsMove(*person));
                expectPose(*person, c.ends, angles);
                // The scene would otherwise keep the figure and move it along with all later ones.
                person->remove();
            }
    };
    expectAll(standing, rest);
    // Nobody seats the figures first, so each of these gestures has to take the pose on the chair
    // by itself.
    expectAll(seated, seatedAngles);
}

TEST_F(GesturesTest, AFigureWithoutAGenderMakesThemToo) {
    // Gender 0 has no pictures for its arms, yet the gestures still turn those limbs.
    const auto person = newPerson(0);
    person->setSitAction();
    for (const auto cases : {std::span<const Case>(seated), std::span<const Case>(standing)})
        for (const Case& c : cases) (person->*c.play)(), frames(5);
    // Each gesture gets five frames only and is cut off by the next, which must cope with limbs
    // left halfway.
    person->setGolfAction2(), frames(5);
    EXPECT_TRUE(limbsMove(*person));
}

TEST_F(GesturesTest, SeatedFiguresPassTheTimeWhileTheirStatusSaysSo) {
    // 4.5 s, more than the 100 frames of the longest idle in the table above.
    constexpr int longestIdle = 135;
    const auto person = newPerson(woman);
    // The status is compared exactly: a capital or a space at the end is enough to start nothing.
    for (const char* status : {"Sit", "sit ", "waiting"}) {
        person->status = status;
        person->person_random_sitAction();
        EXPECT_FALSE(limbsMove(*person)) << status;
    }
    for (const char* status : {"sit", "getTip"}) {
        person->status = status;
        person->person_random_sitAction();
        for (int i = 0; i < 5; ++i) {
            frames(longestIdle);
            // Asks the figure and not its limbs, since the figure keeps the loop going and the
            // limbs may rest between two idles.
            EXPECT_TRUE(person->acting()) << status;
        }
        // Changing the status stops nothing at once. The idle that runs comes to its end, and then
        // no other follows.
        person->status = "patron_time";
        frames(longestIdle);
        EXPECT_FALSE(person->acting()) << status;
    }
    person->status = "sit";
    person->person_random_sitAction();
    // Ends the loop although the status still says "sit".
    person->setStopAnim();
    frames(longestIdle);
    EXPECT_FALSE(limbsMove(*person));
}

TEST_F(GesturesTest, TheNextIdleTakesAwayWhatWasHeldAndThought) {
    const auto person = newPerson(man);
    Node* hand = person->limb(RightLowerArm);
    // Counted before the first idle, as limbs and root have children of their own.
    const size_t bare = hand->childCount(), alone = person->rootNode()->childCount();
    person->sitAction9();
    EXPECT_EQ(hand->childCount(), bare + 1);
    // No frame passes between these calls. The thing in the hand is therefore taken away by the
    // start of the next idle, not by the end of its own.
    person->sitAction5();
    EXPECT_EQ(hand->childCount(), bare);
    // The thought adds two nodes to the root, and the next idle removes both.
    EXPECT_EQ(person->rootNode()->childCount(), alone + 2);
    person->sitAction6();
    EXPECT_EQ(person->rootNode()->childCount(), alone);
}

TEST_F(GesturesTest, ClothesSitWithTheirFigure) {
    const auto person = newPerson(woman);
    // Clothes are put on first and the figure sits down afterwards, because sitting is what moves
    // or swaps the pieces. The numbers are those of the ids, with the 100 of women.
    const auto sitIn = [&](int top, int bottoms) {
        person->wear(ClothingKind::Top, id(ClothingKind::Top, top));
        person->wear(ClothingKind::Bottoms, id(ClothingKind::Bottoms, bottoms));
        person->setSitAction();
    };
    // Asks anew each time, since changing clothes replaces the piece and an older pointer would be
    // left behind.
    const auto piece = [&](ClothingKind kind) { return person->piece(kind, Body); };
    sitIn(150, 112);
    // Seated pictures have places of their own, which differ from the standing ones below.
    EXPECT_EQ(piece(ClothingKind::Top)->position(), (Vec2{19, 37}));
    EXPECT_EQ(piece(ClothingKind::Bottoms)->position(), (Vec2{9, 9}));
    EXPECT_EQ(person->status, "sit");

    for (const int skirt : {124, 129}) {
        sitIn(150, skirt);
        // Skirts are recognised by their width: the seated picture is wider than 80.
        EXPECT_GT(piece(ClothingKind::Bottoms)->size().w, 80) << skirt;
    }

    sitIn(144, 106); // a top without a seated picture, and shorts
    EXPECT_EQ(piece(ClothingKind::Top)->position(), (Vec2{26, 47}));
    EXPECT_EQ(piece(ClothingKind::Bottoms)->position(), (Vec2{20, 16}));
    // Shorts keep their standing pictures and are turned to fit the chair, 15 degrees on the body
    // and -30 on the leg.
    EXPECT_EQ(piece(ClothingKind::Bottoms)->rotation(), 15);
    EXPECT_EQ(person->piece(ClothingKind::Bottoms, LeftUpperLeg)->rotation(), -30);

    person->setsitStopAnim();
    // Getting up must undo the turn of the clothes as well as that of the limbs.
    person->restoreAvatar();
    EXPECT_EQ(piece(ClothingKind::Bottoms)->rotation(), 0);
}

TEST_F(GesturesTest, AMoodLastsWholeSecondsAndEndsAnEarlierOne) {
    const auto person = newPerson(man);
    const auto shown = [&] { return person->limb(Head)->child(Person::moodTag) != nullptr; };
    // The numbers are those that faceAction takes.
    constexpr int smiling = 5, hungry = 6; // the hungry face lasts 2.5 s
    person->faceAction(hungry);
    EXPECT_TRUE(shown());
    // The hungry mood is a picture of its own on the head, so the face below it is hidden. Smiling
    // keeps the face and hides only the mouth.
    EXPECT_FALSE(person->face()->visible());
    person->faceAction(smiling);
    EXPECT_FALSE(shown());
    EXPECT_TRUE(person->face()->visible());

    frames(30);
    // The same mood again, one second after it began. Its end is counted from here.
    person->faceAction(smiling);
    EXPECT_TRUE(person->face()->visible());
    EXPECT_FALSE(person->face()->mouth()->visible());
    frames(30);
    person->setStopwalkAnim(); // a new mood is not cut short by the end of the last one
    person->faceAction(hungry);
    // The 2.5 s are cut to two whole seconds, so the picture is still there after 59 frames and
    // gone after 60.
    frames(59);
    EXPECT_TRUE(shown());
    frames(1);
    EXPECT_FALSE(shown());
    EXPECT_TRUE(person->face()->mouth()->visible());
}

TEST_F(GesturesTest, EyesBlinkOnceInAWhileHoweverOftenTheyAreTold) {
    const auto person = newPerson(woman);
    // Stopping the figure does not stop its blinking, so without a guard three calls would leave
    // three blinks running side by side.
    for (int i = 0; i < 3; ++i) {
        person->setWinkFace();
        person->setStopAnim();
    }
    const Sprite& eyes = *person->face()->eyes();
    // A copy of the place with open eyes. Closed eyes are recognised by having moved away from it.
    const Vec2 place = eyes.position();
    int closed = 0;
    for (int i = 0; i < 70; ++i) {
        frames(1);
        closed += eyes.position() != place;
    }
    // One blink of ten frames within the 70; several running at once would add to this count.
    EXPECT_EQ(closed, 10);
}

TEST_F(GesturesTest, PassersByLookWhereTheyGoAndNeverStray) {
    const auto person = newPerson(man);
    person->startWalkAnim(0, 1, true);
    const float right = 1190, left = 690;
    EXPECT_EQ(person->position(), (Vec2{right, 18}));
    // One minute in steps of a single loop frame, so that turning round is seen as it happens.
    for (int i = 0; i < 60 * 60; ++i) {
        const float before = person->position().x;
        loop().frame();
        const float way = person->position().x - before;
        if (std::abs(way) > 0.1f) {
            // The figure is mirrored by the sign of its scale, which must match the direction of
            // the step. Steps of up to 0.1 are passed over, as it may be standing still.
            ASSERT_GT(way * person->rootNode()->scaleX(), 0) << "frame " << i;
        }
        // The middle 940 with 250 to each side, which keeps the figure between 690 and 1190.
        ASSERT_NEAR(person->position().x, (left + right) / 2, (right - left) / 2 + 0.01f);
    }
}

TEST_F(GesturesTest, AFriendWalksOnAfterItsJoy) {
    const auto person = newPerson(woman);
    person->startWalkAnim(2, 0, false);
    frames(20);
    // Figure and root are both paused to hold the walk; the joy moves the limbs, which are not
    // paused by this.
    person->pause();
    person->rootNode()->pause();
    person->setEndingAction1();
    const Vec2 place = person->position();
    // Longer than the 41 frames of the joy, so the figure also stays in place after it has ended.
    frames(60);
    EXPECT_EQ(person->position(), place);
    person->re_walk();
    frames(30);
    // Walking on is more than moving limbs: the figure must also get further to the right.
    EXPECT_GT(person->position().x, place.x + 10);
    EXPECT_TRUE(limbsMove(*person));
}

TEST_F(GesturesTest, SwimmersGoThereAndBackAndAreGone) {
    const auto person = newPerson(man);
    person->takeOffClothes();
    // The swim reads its speed from the tag, so the tag has to be set before it starts.
    person->setTag(2); // seconds for each length
    person->setSwimmingAction();
    EXPECT_LT(person->rootNode()->scaleX(), 0);
    // One length of two seconds. The swimmer has just reached the far end and already faces the
    // way back.
    frames(60);
    EXPECT_NEAR(person->position().x, -240, 5);
    EXPECT_GT(person->rootNode()->scaleX(), 0);
    // 60 + 59 frames are one short of both lengths, so the figure is still there; shortly after
    // 120 it takes itself out of the scene.
    frames(59);
    EXPECT_TRUE(person->inScene());
    frames(2);
    EXPECT_FALSE(person->inScene());
}

} // namespace
