// What was earned, from its storey to the counters of the display.

#include "Classes/data/player/Sounds.h"
#include "Classes/data/rules/SeasonalEvents.h"
#include "Classes/data/rules/Session.h"
#include "Classes/ui/Building.h"
#include "Classes/ui/CustomScrollView.h"
#include "Classes/ui/shows/Effect.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/system/Device.h"

using namespace engine;

namespace {

// Numbers count from 1, so the first sound is at index 0 and 0 itself must not be passed. Sound 1
// plays at the throw, 2 at 0.65 s, and 3 as each coin takes off.
void playCoinSound(int number) { sounds::play(sounds::coins[number - 1]); }

// Storey 0 leaves the place as it is, and storey 2 adds two storey heights to y; x stays.
Vec2 spotOn(int storey, Vec2 place) { return {place.x, CustomScrollView::storeyHeight * storey + place.y}; }

// --- Counters

struct Counter {
    Vec2 target;  // on the screen
    Vec2 twinkle; // on the display
    float wait;   // before the flight
    float scale;
};
constexpr Counter goldCounter{{360, 680}, {347, 683}, 0, 0.88f};
constexpr Counter expCounter{{120, 680}, {150, 677}, 0.5f, 0.8f};
constexpr Counter eventCounter{{1220, 430}, {1220, 430}, 0.4f, 0.8f};

// First up or down, then across.
void fly(Node& node, const Counter& counter, void (Effect::*arrive)(Node&)) {
    // Positions and curves count in the parent's space, so the node must hang on a parent here.
    // The target is worked out once, before the wait, and is not followed if the parent moves on
    // the screen later.
    const Vec2 target = node.parent()->toNode(counter.target);
    // From y 100 to 700 a third is 200, which puts the control points at 300 and 500. Evenly
    // spaced like this, y changes at a steady pace, while x, with both points at the target, has
    // covered 7/8 of its way at half time.
    const float start = node.position().y, third = (target.y - start) / 3;
    // The shrinking is over after 0.1 s, but the arrival waits for the curve, the longer of the
    // two. The method called last has to remove the node, since nothing here does.
    node.run(act::sequence(
        {act::delay(counter.wait),
         act::together({act::bezierTo(0.5f, {target.x, start + third}, {target.x, target.y - third}, target),
                        act::scaleTo(0.1f, counter.scale)}),
         act::call([arrive](Node& arrived) { (Effect::shared()->*arrive)(arrived); })}));
}

// Looks up the building while the node still hangs in the scene, and leaves the node alone after
// its removal. The building is returned even when it has no display; null means that none was
// found.
Building* twinkle(Node& arrived, const Counter& counter) {
    Building* building = buildingOf(&arrived);
    arrived.remove();
    if (building && building->display())
        playSceneOnce(*building->display(), "Effect/Exp", "Exp", counter.twinkle, 9);
    return building;
}

// --- Coins and a star

// A throw, counted from the spot, in the order of a Bézier curve.
struct Throw {
    Vec2 start, first, second, end;
};
// Also the mark by which from() knows a throw that starts up there already.
constexpr float height = 180; // of what drops

struct Coin {
    int tag;
    int worth; // the gold from which it is seen
    Throw way;
    int scatter; // which of the offsets
    float turn;
    float leaves; // seconds from the start
};
// The lowest int, so that this coin shows even for 0 gold.
constexpr int everyGold = std::numeric_limits<int>::min();
// The index after the four random offsets, whose entry stays 0.
constexpr int noScatter = 4;
// With 150 gold four of the seven show: both from 100, the one from 10 and the one for any sum.
// Each leaves later than 0.8 s, when its landing is over, because fly() starts from wherever the
// coin is at that moment.
constexpr Coin coins[] = {
    {110, 1000, {{0, height}, {-35, 180}, {-60, 90}, {-60, 0}}, 0, 360, 1.15f},
    {104, 100, {{0, 0}, {-20, 130}, {-35, 230}, {-15, 0}}, 0, 360, 1.3f},
    {105, 100, {{0, 0}, {-5, 200}, {-10, 300}, {-5, 0}}, 1, 360, 1.45f},
    {106, everyGold, {{0, 0}, {0, 210}, {0, 310}, {0, 0}}, noScatter, -360, 1.6f},
    {107, 10, {{0, 0}, {10, 190}, {20, 290}, {10, 0}}, 2, -360, 1.75f},
    {108, 1000, {{0, 0}, {20, 130}, {35, 230}, {15, 0}}, 3, 360, 1.9f},
    {111, 1000, {{0, height}, {30, 150}, {50, 70}, {50, 0}}, 3, 360, 2.15f},
};
constexpr Throw star{{20, 0}, {15, 130}, {10, 230}, {0, 0}};

// Thrown from the spot, or from above it.
constexpr Throw from(bool above, Throw way) {
    // Coin 104 from above starts at {0, 180}, with control points {-20, 210} and {-35, 130}, and
    // still ends at {-15, 0}. Throws that start at the full height pass unchanged, or they would
    // be raised twice.
    if (!above || way.start.y == height) return way;
    return {way.start + Vec2{0, height}, way.first + Vec2{0, 80}, way.second - Vec2{0, 100}, way.end};
}

// The start of the way is not used: the curve begins where the node is, so the node must already
// stand at spot + way.start.
Action jump(float seconds, Vec2 spot, const Throw& way) {
    return act::bezierTo(seconds, spot + way.first, spot + way.second, spot + way.end);
}

FrameAnimation spin(std::initializer_list<const char*> frames, float seconds, int loops = 1) {
    FrameAnimation animation{.seconds = seconds, .loops = loops};
    for (const char* frame : frames) animation.frames.push_back(pictureNamed(frame));
    return animation;
}

// The second counts from when this step begins: for a coin together with its throw, for a star or
// a picture after its roll.
Action vanish() { return act::sequence({act::delay(1), act::removeSelf()}); }

struct Earned {
    int gold, exp;
    bool fromAbove, flies;
};

void throwCoin(Node& container, Vec2 spot, const Earned& earned, const Coin& coin, float aside) {
    Throw way = from(earned.fromAbove, coin.way);
    // An offset of 21 turns coin 104's second point {-35, 230} into {-14, 209} and its end {-15,
    // 0} into {6, 0}. This follows from(), so it shifts throws from the spot and from above alike.
    way.second += {aside, -aside};
    way.end.x += aside;
    // Six loops of eight frames at 0.08 s last 3.84 s, longer than the latest coin needs with 2.15
    // s of waiting and 0.5 s of flight.
    const FrameAnimation spinning =
        spin({"CoinEffect_2_1.png", "CoinEffect_3_1.png", "CoinEffect_4_1.png", "CoinEffect_5.png",
              "CoinEffect_6.png", "CoinEffect_7.png", "CoinEffect_8.png", "CoinEffect_1.png"},
             0.08f, 6);
    const Action landing =
        act::together({jump(0.8f, spot, way), act::turnBy(0.8f, coin.turn), act::scaleTo(0.4f, 0.88f)});
    // Runs beside the landing as a track of its own, so its delay counts from the throw and not
    // from the touchdown.
    const Action flight =
        act::sequence({act::delay(coin.leaves),
                       act::call([](Node& node) { Effect::shared()->moveFromMoneySpriteToUI(node); })});
    const auto sprites = playShow(
        container, {{.picture = "CoinEffect_1.png",
                     .place = spot + way.start,
                     .scale = 0.7f,
                     .z = 20,
                     .tag = coin.tag,
                     .tracks = {{act::frames(spinning)}, {landing}, {earned.flies ? flight : vanish()}}}});
    // A coin that the sum does not reach is only hidden. Its tracks run on, so it still takes off
    // with its sound and ends in a twinkle.
    sprites[0]->setVisible(earned.gold >= coin.worth);
}

// What the star and other single things do: they land, and roll aside until they stand upright.
Action landAndRoll(Vec2 spot, Throw way, float scatter) {
    // The roll is counted from the spot, so the way before it should end there, as the star's
    // does. A node placed with a turn of 216 ends upright: 216 - 360 - 216 = -360.
    constexpr Throw roll{{0, 0}, {-10, 0}, {-25, 0}, {-30, 0}};
    way.second.y -= scatter;
    return act::sequence({act::together({jump(0.8f, spot, way), act::turnBy(0.8f, -360)}),
                          act::together({jump(0.4f, spot, roll), act::turnBy(0.4f, -216)})});
}

void throwStar(Node& container, Vec2 spot, const Earned& earned, float scatter) {
    const Throw way = from(earned.fromAbove, star);
    // Endless, as the star's own removal ends it, whether after the flight or by vanish().
    const Action spinning =
        act::forever(act::frames(spin({"Exp_1.png", "Exp_2.png", "Exp_3.png", "Exp_0.png"}, 0.12f)));
    const Action flight = act::call([](Node& node) { Effect::shared()->moveFromExpSpriteToUI(node); });
    playShow(container,
             {{.picture = "Exp_0.png",
               .place = spot + way.start,
               .scale = 0.8f,
               .z = 20,
               .turn = 216,
               .tag = 109,
               .tracks = {{spinning}, {landAndRoll(spot, way, scatter), earned.flies ? flight : vanish()}}}});
}

// The label waits unseen for 1 s, rises by 45 during the next and then removes itself, so the
// returned pointer is good for adding actions at once but not for keeping.
Label* addAmount(Node& container, const std::string& text, Vec2 place, Vec2 anchor, int tag) {
    Label* label = styledLabel(
        text, {.size = 42, .color = {83, 51, 66}, .bold = true, .outline = white, .outlineWidth = 3});
    label->setScale(0.8f);
    label->setAnchor(anchor);
    label->setPosition(place);
    label->setVisible(false);
    container.add(label, 21, tag);
    label->run(act::sequence(
        {act::delay(1), act::show(), ease::sineIn(act::moveBy(1, {0, 45})), act::removeSelf()}));
    return label;
}

void showEarned(Node& container, Vec2 spot, const Earned& earned) {
    playCoinSound(1);
    // The second sound hangs on the gold label, which is there for every sum and lasts 2 s, well
    // beyond the 0.65 s.
    addAmount(container, "+" + std::to_string(earned.gold), spot + Vec2{20, -12}, {0.5f, 0.5f}, 101)
        ->run(act::sequence({act::delay(0.65f), act::call([] { playCoinSound(2); })}));
    if (earned.exp)
        addAmount(container, "+" + std::to_string(earned.exp) + "XP", spot + Vec2{-40, -12}, {1, 0.5f}, 102);

    std::array<float, noScatter + 1> scatter{};
    for (int i = 0; i < noScatter; ++i) {
        const int steps = dice().below(5);
        // Odd steps go right and even ones left: 3 gives 21, 2 gives -14, and 0 leaves the throw
        // as it is.
        scatter[i] = 7.0f * float(steps % 2 ? steps : -steps);
    }
    // Coins with the same index share one offset, so 110 and 104 shift together, as do 108 and
    // 111.
    for (const Coin& coin : coins) throwCoin(container, spot, earned, coin, scatter[coin.scatter]);
    if (earned.exp) throwStar(container, spot, earned, scatter[3]);
}

// Always comes from above and never flies to a counter: 0.5 s hidden, 1.2 s of landing and
// rolling, then 1 s at rest before it goes.
void dropPicture(Node& container, Vec2 spot, const char* picture, float scale) {
    const Throw way = from(true, star);
    playShow(container, {{.picture = picture,
                          .place = spot + way.start,
                          .scale = scale,
                          .z = 20,
                          .turn = 216,
                          .tag = 109,
                          .tracks = {{act::hide(), act::delay(0.5f), act::show(),
                                      landAndRoll(spot, way, float(dice().below(5))), vanish()}}}});
}

} // namespace

void Effect::getMoneyAndExp(Node& container, Vec2 place, int storey, int gold, int exp) {
    showEarned(container, spotOn(storey, place), {gold, exp, false, true});
}
void Effect::getMoneyAndExp_Up(Node& container, Vec2 place, int storey, int gold, int exp) {
    showEarned(container, spotOn(storey, place), {gold, exp, true, true});
}
// The only one of the three whose coins and star vanish where they lie, so no counter twinkles.
void Effect::getMoneyAndExp_FromHelp(Node& container, Vec2 place, int storey, int gold, int exp) {
    showEarned(container, spotOn(storey, place), {gold, exp, true, false});
}

void Effect::getRandombox_FromHelp(Node& container, Vec2 place, int storey) {
    dropPicture(container, spotOn(storey, place), "UI/Attendance/dailybonus_randombox.png", 0.7f);
}
void Effect::get_Event_FromHelp(Node& container, Vec2 place, int storey) {
    const char* picture = seasonalEvent(SeasonalEvent::Christmas).running()
                              ? "UI/Dialog/Event/Chrismas/event_christmas_Point_2.png"
                              : "UI/Dialog/Event/event_flower_Point.png";
    dropPicture(container, spotOn(storey, place), picture, 0.85f);
}

void Effect::moveFromMoneySpriteToUI(Node& coin) {
    playCoinSound(3);
    fly(coin, goldCounter, &Effect::createTwinkle);
}
void Effect::moveFromExpSpriteToUI(Node& point) { fly(point, expCounter, &Effect::createTwinkle_Exp); }
void Effect::moveFromflowerSpriteToUI(Node& point) {
    fly(point, eventCounter, &Effect::createTwinkle_Event_Effect);
}

void Effect::createTwinkle(Node& arrived) { twinkle(arrived, goldCounter); }
void Effect::createTwinkle_Exp(Node& arrived) { twinkle(arrived, expCounter); }
void Effect::createTwinkle_Event_Effect(Node& arrived) {
    // The counter is marked as changed only if the point arrived within a building, with or
    // without a display to twinkle on.
    if (twinkle(arrived, eventCounter)) session().changed.eventCounter = true;
}
