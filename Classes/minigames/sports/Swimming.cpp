/*
 * Builds the pool for the storey's width and lets visitors swim a lap in it. The tables of pools
 * and dives share one index, the width, with a last row for the diving pool. A swim begins in
 * readyToSwimming, either when the visitor's own timer runs out or through a tap, at home or in a
 * friend's building. The visitor first leaves the list, which frees its place, then the quests are
 * counted, a tapped swim is paid, and dive sends the figure into the water.
 */
#include "Classes/minigames/sports/Swimming.h"

#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/floors/Walk.h"
#include "Classes/minigames/sports/QuestReports.h"
#include "Classes/minigames/sports/Swimsuits.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/actions/Action.h"
#include "engine/system/Device.h"

using namespace engine;
using namespace act;

namespace {

// A swimmer is between the deepest layer of water and the two others.
enum { poolZ = 133, swimmerZ = 135, coverZ = 139 };

// Basin, cover and water each have their own x, since they need not line up: the fifth row has its
// basin at 740 and its cover, shared with the sixth, at 690.
struct Pool {
    const char *basin, *cover, *water;
    float x, coverX, waterX;
    int layers, visitors;
};
// By width, and then the diving pool that the widest has besides.
constexpr Pool pools[] = {
    {"Pool_0", "Pool_0", "Water0", 790, 790, 790, 2, 10},
    {"Pool_1", "Pool_1", "Water1", 740, 740, 740, 2, 1},
    {"Pool_2", "Pool_2", "Water2", 740, 740, 740, 2, 2},
    {"Pool_3", "Pool_3", "Water3", 740, 740, 740, 3, 3},
    {"Pool_4", "Pool_5", "Water4", 740, 690, 740, 3, 3},
    {"Pool_5", "Pool_5", "Water4", 840, 840, 887, 3, 3},
    {"Pool_6", "Pool_6", "Water6", 840, 840, 840, 3, 10},
    {"DivingPool_6", "DivingPool_6", "DivingWater6", 140, 140, 140, 3, 0},
};
constexpr int divingPool = 7;

struct Dive {
    Vec2 start;
    void (Person::*jump)();
    int length; // in hundreds, and in seconds
    float seconds;
    Vec2 way, splash;
    // 136 keeps the splash behind the cover at 139; 200 brings it in front.
    int splashZ;
};
// Likewise.
constexpr Dive dives[] = {
    {{770, 55}, &Person::setSwimStartJumpAction1, 3, 1.4f, {410, -20}, {910, 140}, 136},
    {{720, 55}, &Person::setSwimStartJumpAction1, 3, 1.4f, {430, -20}, {860, 140}, 136},
    {{720, 55}, &Person::setSwimStartJumpAction1, 4, 1.4f, {530, -20}, {860, 140}, 136},
    {{770, 55}, &Person::setSwimStartJumpAction1, 5, 1.4f, {630, -60}, {920, 95}, 200},
    {{770, 55}, &Person::setSwimStartJumpAction1, 6, 1.4f, {730, -60}, {910, 95}, 200},
    {{880, 65}, &Person::setSwimStartAction, 7, 1.4f, {840, -70}, {1100, 95}, 200},
    {{900, 80}, &Person::setSwimStartAction, 7, 1.5f, {860, -90}, {1130, 95}, 200},
    {{300, 145}, &Person::setDivingAction1, 3, 1.5f, {400, -150}, {420, 95}, 200},
};

// The sprite stays hidden for the first second of the jump, and removes itself after its last
// picture.
void splash(Node& stage, const Dive& dive) {
    stage
        .put(make<Sprite>(pictureNamed("splash_1.png")),
             {.at = dive.splash, .z = dive.splashZ, .scale = 1.5f})
        ->run(sequence({hide(), delay(1), show(), flipbook("splash_", "2345678", 0.1f), removeSelf()}));
}

} // namespace

Swimming::Swimming(const FloorData& record) : SportFloor(record) {
    // This has to be called here: while the base constructor runs, a virtual call does not reach
    // this class yet.
    changeItem();
    maxCustomer = 10; // whatever the width, until the next widening
}

void Swimming::changeItem() {
    const auto build = [this](const Pool& pool) {
        equip(std::string(pool.basin) + ".png", {.at = {pool.x, 18}, .anchor = byCorner, .z = poolZ});
        equip(std::string(pool.cover) + "_Cover.png",
              {.at = {pool.coverX, 18}, .anchor = byCorner, .z = coverZ});
        setWaterWave(pool.water, pool.layers, pool.waterX);
    };
    build(pools[equipped]);
    // The diving pool is added to the main one, but the places below still come from the row of
    // the width.
    if (equipped == Cell::widest) build(pools[divingPool]);
    maxCustomer = pools[equipped].visitors;
}

// Two sets of layers, one of which fades in while the other fades out.
void Swimming::setWaterWave(const std::string& water, int layers, float x) {
    for (const int set : {1, 2})
        for (int layer = layers; layer >= 1; --layer) {
            // Layer 1 is in front: three layers get z 138, 136 and 134, so a swimmer at 135 is
            // ahead of the deepest only. With two layers, 138 and 136, both cover the swimmer.
            Sprite* wave = equip(water + "_" + std::to_string(set) + "_" + std::to_string(layer) + ".png",
                                 {.at = {x, 18}, .anchor = byCorner, .z = 140 - 2 * layer});
            const int opacity = set == 1 ? 255 : 0;
            wave->setOpacity(opacity);
            wave->run(forever(sequence({fadeTo(1, 255 - opacity), fadeTo(1, opacity)})));
        }
}

// --- Visitors

void Swimming::dress(Visitor& visitor) { putOnSwimsuit(*visitor.figure, visitor.card.gradeNumber()); }

void Swimming::beginStay(Visitor& visitor, bool keen) {
    // Draws under 15 are raised to 15, so short stays are the commonest; a draw of 40 stays 40
    // seconds.
    const float seconds = float(std::max(dice().below(60), 15));
    if (keen) return leaveAfter(seconds, visitor);
    after(seconds, visitor, [this](Visitor& swimmer) { readyToSwimming(swimmer, true); });
}

bool Swimming::tapVisitors(Vec2 place) {
    for (Visitor* visitor : visitorsAt(place)) {
        // A tap that collects a friend's help is used up by it, so the swim needs another tap.
        if (collectHelp(*visitor)) return true;
        if (!visitor->ready) continue;
        readyToSwimming(*visitor, false);
        return true;
    }
    return false;
}

void Swimming::helpVisitors(Vec2 place) {
    Visitor* visitor = readyVisitorAt(place);
    if (!visitor) return;
    // The figure is held separately because readyToSwimming takes the visitor off the list, after
    // which the pointer must not be used.
    const Ref<Person> swimmer = visitor->figure;
    readyToSwimming(*visitor, false);
    giveHelp(swimmer->position());
}

// --- The swim

void Swimming::readyToSwimming(Visitor& visitor, bool automatic) {
    // Being off the list keeps a second tap or a pending timer from starting another swim. The
    // copy keeps the figure and the card for the steps below.
    const Visitor swimmer = take(visitor);
    Person& figure = *swimmer.figure;
    const bool hobby = !automatic && lovesIt(swimmer.card);
    quests::count(condition::swimAny);
    tellQuests(automatic ? QuestReports{condition::swimByItself} : sports::swimmerReports(swimmer.card));
    if (!automatic) {
        flashOver(swimmer);
        // Paid before the dive, which moves the figure to the start of its jump; the pay belongs
        // where the visitor was tapped.
        pay(sports::swimPay(equipped, figure.spending, hobby), figure.position() + Vec2{0, 15});
    }
    dive(figure);
    // Run after dive, because dive stops all the figure's actions and would cancel this one too.
    if (hobby) figure.run(sequence({delay(1.5f), call([this](Node& speaker) { sayHobby(speaker); })}));
}

void Swimming::move_Avatar(Person& figure, Cell goal) {
    figure.setStopAnim();
    const auto steps = walkSteps(searchWaySwim(Cell::ofFigure(figure.position()), goal), figure.position());
    walk(figure, steps, 2);
    // The delay runs on the floor and not on the figure, which may be gone by then; hence the weak
    // pointer.
    const auto MovetoJump = [walker = Weak<Node>(&figure)] {
        if (walker) walker->setZ(swimmerZ);
    };
    run(sequence({delay(secondsOf(steps)), call(MovetoJump)}));
}

void Swimming::dive(Person& swimmer) {
    // Read before the figure is moved. On the widest storey a visitor at x 500 takes the diving
    // pool's row, one at 900 the row of the width.
    const bool widest = equipped == Cell::widest, fromBoard = widest && swimmer.position().x < 860;
    const Dive& dive = dives[fromBoard ? divingPool : equipped];
    if (widest) run(later(0.4f, [] { sounds::play(sounds::diving); }));
    if (fromBoard) quests::count(condition::swimDive);

    // Whatever still runs, such as the pacing, would go on moving the figure during the jump, so
    // it is stopped before the new actions start.
    swimmer.stopActions();
    swimmer.rootNode()->stopActions();
    swimmer.setZ(swimmerZ);
    swimmer.setPosition(dive.start);
    swimmer.rootNode()->setScaleX(-storeyScale);
    swimmer.status = "swimming";
    (swimmer.*dive.jump)();
    swimmer.setTag(dive.length); // where its gestures look for it
    swimmer.setOpacity2();
    // When the jump is over the figure itself is set to where it landed: in the first row {770,
    // 55} plus {410, -20} gives {1180, 35}. The action belongs to the swimmer, so the reference it
    // holds cannot outlive it.
    swimmer.run(sequence({delay(dive.seconds), place(dive.start + dive.way),
                          call([&swimmer] { swimmer.setSwimmingAction(); })}));
    splash(*objectLayer(), dive);
}
