/*
 * Runs a counter where food goes straight from a stack or a machine to a customer's tray. press()
 * turns a touch into a choice of seat, a doughnut, a pour or a full cup. A doughnut takes one step
 * and a drink two: pour() fills a cup, takeCup() lifts it. Both ways end in moveToTray(), which
 * draws the food, lays it in round_ and has the order checked. Stacks and machines get pictures
 * just for the items that round_.recipes has, so the other methods test for that first.
 */
#include "Classes/minigames/cooking/DoughnutVozazi.h"

#include "Classes/data/player/Sounds.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/shows/Effect.h"
#include "Classes/ui/widgets/Layout.h"

using namespace engine;

namespace cooking {

namespace {

const GameStyle style{
    .name = "Doughnut_Vozazi",
    .backdrop = "Doughnut",
    .atlases = {"Vozazi/Doughnut/DoughnutAtlas.plist"},
    .clock = {.hand = "Vozazi/TimeTable_Half1.png", .halfComesBack = true, .showsZero = true},
    .combo = {.units = {155, 410}, .word = {255, 395}, .digits = 3, .anchor = {0.5f, 0.5f}},
    .quietCustomers = true,
    .board = {.experienceUnit = "", .confirm = Acts::onTap, .hurriesLargeSums = true},
};

// The words in the names of the pictures, by item and variant.
constexpr const char* words[mostItems][3] = {
    {"Sugar", "StarShape", "BearShape"},
    {"Strawberry", "Banana", "StrawberryCream"},
    {"Choco", "White", "MintChoco"},
    {"Americano", "Macchiato", "Vienna"},
    {"Strawberry", "Grapefruit", "Pomegranate"},
    {"Orange", "Lemon", "Pine"},
};

std::string named(const char* front, const char* word, const char* back = "") {
    return std::string(front) + word + back + ".png";
}

// Lemon and pineapple come from the same machine.
const char* machineWord(const char* juice) {
    // Compares addresses, not letters, so the word must come from the table itself, as pictureOf()
    // returns it; a copy of the text would not match.
    return juice == words[5][1] || juice == words[5][2] ? "LemonPine" : juice;
}

// Seat 0 is at 317.5 and seat 1 at 592.5. The arrow uses the same places as the trays.
float trayX(int seat) { return 317.5f + 275 * float(seat); }
// Level 0 is at 30 and level 3 at 255. takeDoughnut() also asks for level -1, which gives -45, one
// step under the stack.
float stackY(int level) { return 30 + 75 * float(level); }

} // namespace

DoughnutVozazi::DoughnutVozazi(const Setup& setup) : CookingGame(setup, style) {
    buildStacks();
    buildMachines();
    for (int seat = 0; seat < seatCount; ++seat)
        trays_[seat] = putPicture(counter(), "Doughnut_Tray.png", {.at = {trayX(seat), 435}});
    arrow_ = counter().put(sprite("arrow.png"), {.at = {trayX(0), 685}, .z = 5, .scale = 0.4f});
    arrow_->setVisible(false);
}

const char* DoughnutVozazi::pictureOf(int item) const { return words[item][round_.recipes.variant(item)]; }

// Two stacks stand side by side in the middle of the three places.
void DoughnutVozazi::buildStacks() {
    const Recipes& recipes = round_.recipes;
    // With exactly two kinds, the places are handed out in turn: 210 and 360 if the first doughnut
    // is there, 200 and 350 if not. Otherwise the place follows from the item: 120, 270 or 420.
    const bool two = recipes.has(0) + recipes.has(1) + recipes.has(2) == 2;
    float next = recipes.has(firstDoughnut) ? 210 : 200;
    for (int item = firstDoughnut; item <= thirdDoughnut; ++item) {
        if (!recipes.has(item)) continue;
        Stack& stack = stacks_[item];
        // exchange() gives the old value and moves next on by 150 for the stack after this one.
        stack.x = two ? std::exchange(next, next + 150) : 120 + 150 * float(item);
        for (int level = 0; level < 4; ++level)
            stack.doughnuts[level] = putPicture(counter(), named("", pictureOf(item), "Doughnut"),
                                                {.at = {stack.x, stackY(level)}, .z = 4 - level});
    }
}

void DoughnutVozazi::buildMachines() {
    const Recipes& recipes = round_.recipes;
    const int drinks = recipes.has(coffee) + recipes.has(firstJuice) + recipes.has(secondJuice);
    // Fewer drinks push the coffee machine to the right: it stands at 690 among three, at 900 with
    // one juice and at 1090 alone.
    const float shift = drinks == 1 ? 400 : drinks == 2 ? 210 : 0;
    if (drinks != 3) putPicture(counter(), "Doughnut_etc.png", {.at = {675, 210}});
    if (recipes.has(coffee)) {
        Machine& machine = machineOf(coffee);
        machine.body =
            putPicture(counter(), "Doughnut_CoffeeMachine.png", {.at = {shift + 690, 180}, .z = 2});
        machine.button =
            putPicture(counter(), "Doughnut_CoffeeMachine_Button.png", {.at = {shift + 697, 270}, .z = 3});
    }
    for (const int drink : {firstJuice, secondJuice}) {
        if (!recipes.has(drink)) continue;
        // The second juice is at 1170. The first is at 960, but takes 1170 when coffee is the only
        // other drink, since the coffee machine has then moved to 900.
        const float x = drink == secondJuice || (drinks == 2 && recipes.has(coffee)) ? 1170 : 960;
        const char* word = machineWord(pictureOf(drink));
        Machine& machine = machineOf(drink);
        putPicture(counter(), named("Doughnut_Juice_", word), {.at = {x, 262.5f}, .z = 1});
        machine.body = putPicture(counter(), "Doughnut_JuiceMachine.png", {.at = {x, 195}, .z = 2});
        machine.button =
            putPicture(counter(), named("Doughnut_Juice_Button_", word), {.at = {x, 262.5f}, .z = 3});
    }
}

void DoughnutVozazi::press(Vec2 at) {
    // Seats come first. The area has the tray's width but reaches 334 up from its lower edge, to
    // take in what is above it. If choose() refuses the seat, the touch goes on to the stacks and
    // machines.
    for (int seat = 0; seat < seatCount; ++seat) {
        const Rect tray = trays_[seat]->box();
        if (Rect{tray.x, tray.y, tray.w, 334}.contains(at) && round_.choose(seat))
            return sounds::play(sounds::click);
    }
    for (int item = firstDoughnut; item <= thirdDoughnut; ++item)
        if (round_.recipes.has(item) && Rect{stacks_[item].x - 70, 0, 140, 320}.contains(at))
            return takeDoughnut(item);
    for (int drink = coffee; drink <= secondJuice; ++drink) {
        // A drink that is not on the card has no button and is never full, so both tests pass it
        // over.
        const Machine& machine = machineOf(drink);
        if (machine.button && machine.button->box().contains(at)) return pour(drink);
        // The cup's box was measured inside the filling, which lies at the origin of the machine's
        // body, so the touch is first made relative to the body's corner.
        if (machine.full && machine.cup.contains(at - machine.body->box().corner())) return takeCup(drink);
    }
}

// The stack moves up by one, and is filled from below.
void DoughnutVozazi::takeDoughnut(int item) {
    // Without a waiting customer there is no tray to lay on, so the stack stays as it is.
    if (!round_.recipes.has(item) || !round_.waits(round_.current)) return;
    sounds::play(sounds::click);
    Stack& stack = stacks_[item];
    // No picture leaves the stack. The four drop by one level at once, so that the second stands
    // where the first was, and slide back up; the stack never runs out. Stopping the old actions
    // first keeps quick taps from pulling a doughnut two ways.
    for (int level = 0; level < 4; ++level) {
        Sprite& doughnut = *stack.doughnuts[level];
        doughnut.stopActions();
        doughnut.setY(stackY(level - 1));
        if (level > 0) doughnut.run(act::moveTo(0.15f * round_.speed, {stack.x, stackY(level)}));
    }
    moveToTray(item);
    // The lowest one has no place to slide from within the stack. It turns invisible, is put back
    // at level 0 after the delay, and fades in there.
    stack.doughnuts[0]->setOpacity(0);
    stack.doughnuts[0]->run(act::sequence(
        {act::delay(0.15f), act::place({stack.x, stackY(0)}), act::fadeTo(0.1f * round_.speed, 255)}));
}

void DoughnutVozazi::pour(int drink) {
    Machine& machine = machineOf(drink);
    // The filling also marks the machine as busy: while it is there, a second pour is refused. No
    // customer is needed to pour, so a cup can be made ahead.
    if (!machine.body || machine.filling) return;
    machine.filling = machine.body->put(make<Node>(), {});
    drink == coffee ? pourCoffee(machine) : pourJuice(machine, drink);
    machine.button->run(pulse(1.25f, 0.1f));
    // The second juice gets no ring of light around its cup, so the method ends here for it.
    if (drink == secondJuice) return;
    const Vec2 ring = drink == coffee ? Vec2{150, 90} : Vec2{115, 120};
    Effect::shared()->createTouch2Effect(
        *putPicture(*machine.filling, "select1_1.png", {.at = ring, .z = 20, .scale = 1.3f}));
}

void DoughnutVozazi::pourCoffee(Machine& machine) {
    Node& on = *machine.filling;
    sounds::play(sounds::coffee);
    Effect::shared()->createCoffeeEffect(
        *putPicture(on, "Effect/Vozazi/Doughnut/coffee_1.png", {.at = {140, 260}, .z = 19, .scale = 1.3f}));
    // Back of the cup, drink and front of the cup lie at z 1, 2 and 3, so the drink shows between
    // the two. The box of the back is kept as the area to touch in press().
    machine.cup = putPicture(on, "CoffeeCup_Bottom.png", {.at = {153, 90}, .z = 1})->box();
    putPicture(on, named("Coffee_", pictureOf(coffee)), {.at = {146, 54}, .anchor = Vec2{0.5f, 0}, .z = 2})
        ->run(act::moveBy(0.7f, {0, 45}));
    putPicture(on, "CoffeeCup_Top.png", {.at = {153, 90}, .z = 3});
    putStream(machine, "Doughnut_Coffee_Line1.png", {143, 120});
}

void DoughnutVozazi::pourJuice(Machine& machine, int drink) {
    Node& on = *machine.filling;
    const float x = machine.body->size().w / 2;
    sounds::play(sounds::juice);
    const Placing splash{.at = {106.5f, 258.5f}, .z = 19, .scale = 1.3f};
    if (drink == firstJuice)
        Effect::shared()->createJuice1Effect(*putPicture(on, "Effect/Vozazi/Doughnut/juice1_1.png", splash));
    else
        Effect::shared()->createJuice2Effect(*putPicture(on, "Effect/Vozazi/Doughnut/juice2_1.png", splash));
    machine.cup = putPicture(on, "JuiceCup_Bottom.png", {.at = {x, 96}, .z = 1})->box();
    Sprite* juice = putPicture(on, named("Juice_", pictureOf(drink)),
                               {.at = {x, 46.5f}, .anchor = Vec2{0.5f, 0}, .z = 2});
    // The anchor is at the bottom, so the juice grows upwards from a tenth of its height.
    juice->setScale(74 / 93.0f, 0.1f);
    juice->run(act::scaleTo(0.5f * round_.speed, 1));
    putPicture(on, "JuiceCup_Top.png", {.at = {x, 96}, .z = 3});
    putStream(machine, named("Doughnut_Juice_Line_", machineWord(pictureOf(drink))), {x, 135});
}

// The cup is full when the stream has faded.
void DoughnutVozazi::putStream(Machine& machine, const std::string& picture, Vec2 at) {
    putPicture(*machine.filling, picture, {.at = at, .z = 2})
        ->run(act::sequence({act::fadeTo(0.5f * round_.speed, 0),
                             act::call([&machine] { machine.full = true; }), act::removeSelf()}));
}

void DoughnutVozazi::takeCup(int drink) {
    Machine& machine = machineOf(drink);
    // Full is not tested here but in press(). When nobody waits, the cup stays in the machine and
    // can be taken later.
    if (!machine.filling || !round_.waits(round_.current)) return;
    discard(machine.filling);
    machine.full = false;
    moveToTray(drink);
}

void DoughnutVozazi::moveToTray(int item) {
    Sprite& tray = *trays_[round_.current];
    if (item >= coffee) {
        putPicture(tray, named("Doughnut_Tray_", pictureOf(item)), {.at = {155, 75}, .scale = 0.4f});
    } else {
        // The place is counted from what was laid before this doughnut: the first goes to 50, the
        // second to 85, the third to 120. That is why lay() comes after the drawing.
        const Order& laid = round_.seats[round_.current].laid;
        const float x = 50 + 35 * float(laid[0] + laid[1] + laid[2]), beat = 0.1f * round_.speed;
        putPicture(tray, named("", pictureOf(item), "Doughnut"), {.at = {x, 100}, .scale = 0.45f})
            ->run(act::sequence({act::moveTo(0.35f * beat, {x, 60}), act::scaleTo(beat, 0.5f, 0.4f),
                                 act::scaleTo(beat, 0.4f, 0.5f), act::scaleTo(beat, 0.45f)}));
    }
    round_.lay(item);
    // The check needs the new item in the seat's laid food, so it must follow lay().
    round_.orderCheck();
}

void DoughnutVozazi::drawOrder(Node& bubble, int seat, bool again) {
    // What the last customer left on the tray must not mix with the new order.
    trays_[seat]->removeAll();
    const Order& order = round_.seats[seat].ordered;
    const int kinds = (order[0] > 0) + (order[1] > 0) + (order[2] > 0);
    const bool drink = order[coffee] || order[firstJuice] || order[secondJuice];
    // More rows start higher. Two kinds of doughnut and a drink start at 85 + 20 * 3 = 145 and go
    // on at 100 and 55. Drinks add one step together, and none in a lesson.
    float y = 85 + 20 * float(std::max(kinds, 1) + (drink && !round_.inLesson));
    for (int item = 0; item < mostItems; ++item) {
        if (!order[item]) continue;
        putPicture(bubble, round_.recipes.icon(item), {.at = {45, y}});
        // Drinks show no number, just their icon.
        if (item < coffee) {
            Label* count = bubble.put(countLabel(order[item]), {.at = {90, y}});
            if (again) count->setTextColor(black), count->setOutline(white, 0);
        }
        y -= 45;
    }
}

void DoughnutVozazi::selected() {
    CookingGame::selected();
    // The arrow points at the chosen seat, but hides while nobody waits there.
    arrow_->setVisible(round_.waits(round_.current));
    arrow_->setX(trayX(round_.current));
}

void DoughnutVozazi::judged(int seat, Verdict verdict) {
    CookingGame::judged(seat, verdict);
    if (verdict == Verdict::wrong)
        lockUntilExit();
    else
        showRing(*this, {seatX(seat) - 20, 440}, 20);
    Sprite& tray = *trays_[seat];
    // The food stays in view for a moment before the tray is emptied. The wait runs on the tray
    // itself, the very node that the call refers to.
    tray.run(
        later(verdict == Verdict::servedBySkill ? 0.6f * round_.speed : 0.6f, [&tray] { tray.removeAll(); }));
}

} // namespace cooking
