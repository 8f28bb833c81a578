/*
 * Runs two chains that meet on the breads. On the pan, pressPan cracks an egg, fry moves it from
 * frying to done to burnt, and takeEgg brings a done one to createEgg. On the board, an egg or
 * topping goes through dropOnBread, and the second of the two starts createKetchup, which finishes
 * the toast and looks for a customer. A new order looks for a finished toast in its turn, by
 * orderCheck_Person. board_ holds the state and breads_ the pictures under the same index, so
 * takeToast must clear both.
 */
#include "Classes/minigames/cooking/ToastVozazi.h"

#include "Classes/avatar/Person.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

namespace cooking {

namespace {

const GameStyle style{
    .name = "Toast_Vozazi",
    .backdrop = "Toast",
    .atlases = {"Vozazi/Toast/ToastAtlas.plist"},
    .clock = {.pulse = 0.25f, .showsZero = true},
    .circle = GameStyle::turningCircle,
    .lessonMusic = true,
};

// By item and variant.
constexpr struct Pictures {
    const char *button, *onBread, *order;
} toppingPictures[3][3] = {
    {{"Toast_Cheesebutton.png", "Toast_Cheese.png", "Order_Cheese.png"},
     {"Toast_Butterbutton.png", "Toast_Butter.png", "Order_Butter.png"},
     {"Toast_Creambutton.png", "Toast_Cream.png", "Order_Cream.png"}},
    {{"Toast_Hambutton.png", "Toast_Ham.png", "Order_Ham.png"},
     {"Toast_Baconbutton.png", "Toast_Bacon.png", "Order_Bacon.png"},
     {"Toast_Steakbutton.png", "Toast_Steak.png", "Order_Steak.png"}},
    {{"Toast_Lattugabutton.png", "Lattuga.png", "Order_Vegetable.png"},
     {"Toast_Tomatobutton.png", "Toast_Tomato.png", "Order_Tomato.png"},
     {"Toast_Onionbutton.png", "Toast_Onion.png", "Order_Onion.png"}},
};

const auto& picturesOf(const Recipes& recipes, int item) {
    return toppingPictures[item][recipes.variant(item)];
}

constexpr Rect panArea{780, 60, 390, 360};
constexpr Vec2 panCorner{704, 0};
constexpr Color charred{102, 102, 102};

// Two columns, three rows, counted from the top left. Bread 3 is in the right column and the
// second row: x = 482, y = 332.5 - 160 = 172.5.
Rect breadArea(int bread) { return {bread % 2 ? 482.0f : 260.0f, 332.5f - 160 * float(bread / 2), 180, 155}; }
// The reach is half a width and half a height, so this tests a box around the point, not a circle.
bool within(Vec2 way, Vec2 reach) { return std::abs(way.x) < reach.x && std::abs(way.y) < reach.y; }

} // namespace

ToastVozazi::ToastVozazi(const Setup& setup) : CookingGame(setup, style) {
    buildBoard();
    buildButtons();
    pan_ = putPicture(counter(), "Toast_Fan.png", {.at = {980, 231.5f}});
}

// Two buttons stand in the middle of the three places.
void ToastVozazi::buildButtons() {
    float next = 320;
    for (int item = 0; item < toppings; ++item) {
        if (!round_.recipes.has(item)) continue;
        // With two toppings exchange gives 320 to the first and 160 to the second, whichever items
        // they are. Otherwise the place goes by item: 400, 240 and 80.
        const float y = round_.recipes.count() == 2 ? std::exchange(next, 160) : 400 - 160 * float(item);
        buttons_[item] = putPicture(counter(), picturesOf(round_.recipes, item).button, {.at = {120, y}});
    }
}

void ToastVozazi::buildBoard() {
    dish_ = putPicture(counter(), "Toast_Dish_1.png", {.at = {285, 5}, .anchor = byCorner});
    const auto [w, h] = dish_->size();
    const float columns[] = {w / 4 - 4, 3 * w / 4 + 4}, rows[] = {5 * h / 6 + 10, h / 2 + 15, h / 6 + 18};
    for (int bread = 0; bread < ToastBoard::breadCount; ++bread)
        breads_[bread] = putPicture(*dish_, "Toast_Bread_Bottom.png",
                                    {.at = {columns[bread % 2], rows[bread / 2]}, .z = 2});

    arrow_ = putPicture(counter(), "Vozazi/Toast/arrow.png", {.z = 1, .scale = 0.5f});
    const Action down = ease::sineIn(act::moveBy(0.25f, {0, -5})),
                 up = ease::sineIn(act::moveBy(0.25f, {0, 5}));
    arrow_->run(act::forever(act::sequence({down, act::together({down, act::scaleTo(0.25f, 0.55f, 0.45f)}),
                                            act::together({up, act::scaleTo(0.25f, 0.5f)}), up})));
    showSelection();
}

void ToastVozazi::showSelection() {
    const auto [w, h] = dish_->size();
    // 285 is the left edge of the dish, as the arrow hangs on the counter and not on the dish. Its
    // height is the top of the row: the full h for the first row, h / 3 for the last.
    arrow_->setPosition(285 + (board_.selected % 2 ? 3 * w / 4 : w / 4),
                        h * float(3 - board_.selected / 2) / 3);
}

void ToastVozazi::press(Vec2 at) {
    for (int item = 0; item < toppings; ++item)
        if (buttons_[item] && buttons_[item]->box().contains(at)) createIngred(item);
    if (panArea.contains(at)) return pressPan(at - panCorner);
    // A finished bread can't be selected; it is waiting for a customer.
    for (int bread = 0; bread < ToastBoard::breadCount; ++bread)
        if (breadArea(bread).contains(at) && !board_.breads[bread].finished) board_.selected = bread;
    showSelection();
}

// --- The pan

void ToastVozazi::pressPan(Vec2 at) {
    constexpr Vec2 onEgg{74, 59}, tooNear{125, 100};
    // takeEgg erases the element, so the loop must be left at once. When no bread has room, a
    // press on an egg falls through to the test below, which finds it too near, and nothing
    // happens.
    for (auto egg = eggs_.begin(); egg != eggs_.end(); ++egg)
        if (within(at - egg->picture->position(), onEgg) && board_.hasRoomForEgg()) return takeEgg(egg);
    if (std::ranges::none_of(eggs_,
                             [&](const Egg& egg) { return within(at - egg.picture->position(), tooNear); }))
        crackEgg(at);
}

void ToastVozazi::fanClicked_forTuto() { eggs_.empty() ? crackEgg({140, 315}) : takeEgg(eggs_.begin()); }

void ToastVozazi::crackEgg(Vec2 at) {
    sounds::play(sounds::toastEgg);
    // The actions below keep a reference to this element. A std::list leaves it valid while other
    // eggs come and go; a vector would not.
    Egg& egg = eggs_.emplace_back(Egg{putPicture(*pan_, "Toast_Egg_1.png", {.at = at, .z = 1})});
    putPicture(*egg.picture, "Toast_Egg_Yellow.png", {.at = middleOf(*egg.picture), .z = 3});
    egg.picture->setOpacity(0);
    egg.picture->run(
        act::sequence({act::fadeTo(0.3f * round_.speed, 255), act::call([this, &egg] { fry(egg); })}));
}

// A pause does not stop it, the end of the round does.
void ToastVozazi::fry(Egg& egg) {
    if (!round_.running()) return;
    const Vec2 middle = middleOf(*egg.picture);
    putPicture(*egg.picture, "eggEffect_1.png", {.at = middle, .z = -1, .scale = 1.4f})
        ->run(act::sequence(
            {act::repeat(flipbook("eggEffect_", "2341", 0.12f * round_.speed), 3), act::hide()}));

    const auto burn = [this, &egg] {
        if (!round_.running()) return;
        egg.state = Egg::burnt;
        // The white and the yolk are children laid over this picture, so the colour has to reach
        // them too.
        egg.picture->passColor(true);
        egg.picture->setColor(charred);
    };
    Sprite* fried = putPicture(*egg.picture, "Toast_Egg_2.png", {.at = middle, .z = 2});
    fried->setOpacity(63);
    // Done after one round_.speed and burnt four later, which makes 0.3 + 1 + 4 = 5.3 from the
    // crack. In a lesson the second step is never set.
    fried->run(act::sequence({act::fadeTo(round_.speed, 255), act::call([this, &egg, burn] {
                                  egg.state = Egg::done;
                                  if (!round_.inLesson) egg.picture->run(later(4 * round_.speed, burn));
                              })}));
}

// The egg leaves the pan in each case, but only a done one reaches a bread. A burnt one costs the
// combo, and one taken too early is just lost.
void ToastVozazi::takeEgg(Eggs::iterator egg) {
    if (egg->state == Egg::done)
        createEgg();
    else if (egg->state == Egg::burnt)
        round_.combo = 0;
    else
        pan_->put(styledLabel("X", {.size = 32, .color = {255, 0, 0}}),
                  {.at = egg->picture->position(), .z = 1})
            ->run(act::sequence({act::delay(0.5f * round_.speed), act::removeSelf()}));
    // The picture goes before the element, as its actions refer to the egg.
    egg->picture->remove();
    eggs_.erase(egg);
}

// --- The breads

void ToastVozazi::createEgg() {
    if (!board_.putEgg()) return;
    Sprite* egg = dropOnBread("Toast_Egg_2.png");
    putPicture(*egg, "Toast_Egg_Yellow.png", {.at = middleOf(*egg)});
}

void ToastVozazi::createIngred(int item) {
    // The recipe is asked first, because putTopping would already change the board.
    if (round_.recipes.has(item) && board_.putTopping(item))
        dropOnBread(picturesOf(round_.recipes, item).onBread);
}

// The caller must have put the food on board_ before, since that may move the selection, and the
// picture goes to the selected bread. A put never picks a bread that has the thing already, so a
// toast becomes complete, and gets its ketchup, just once.
Sprite* ToastVozazi::dropOnBread(const std::string& picture) {
    const float speed = round_.speed;
    Sprite& bread = *breads_[board_.selected];
    sounds::play(sounds::click);
    showSelection();
    Sprite* food = putPicture(bread, picture, {.at = middleOf(bread) + Vec2{0, 30}});
    food->run(act::sequence({act::moveBy(0.15f * speed, {0, -30}), act::scaleTo(0.12f * speed, 1.2f, 0.8f),
                             act::scaleTo(0.08f * speed, 1)}));
    if (board_.breads[board_.selected].complete()) createKetchup(board_.selected);
    return food;
}

void ToastVozazi::createKetchup(int bread) {
    constexpr float seconds = 0.7f; // also for fast hands
    Sprite& toast = *breads_[bread];
    sounds::play(sounds::sushi);
    flash(toast, "Effect/Vozazi/Toast/tomato_", "2345678", 0.08f * round_.speed,
          {.at = middleOf(toast) + Vec2{-55, 55}, .z = 5});
    // Two waits: the top comes after a fixed 0.7 seconds, the search for a customer 0.1 * speed
    // later. The bread counts as finished in between, so a new order may take it first.
    toast.run(later(seconds, [this, bread, &toast] {
        putPicture(toast, "Toast_Bread_top.png", {.at = middleOf(toast) + Vec2{0, 22}});
        board_.finish(bread);
        showSelection();
        toast.run(later(0.1f * round_.speed, [this, bread] { orderCheck_Bread(bread); }));
    }));
}

// --- Toasts and orders find each other from both sides

void ToastVozazi::drawOrder(Node& bubble, int seat, bool) {
    for (int item = 0; item < toppings; ++item)
        if (round_.seats[seat].ordered[item] && round_.recipes.has(item))
            putPicture(bubble, picturesOf(round_.recipes, item).order, {.at = {60, 105}, .scale = 0.8f});
    // Looks for a toast that was finished before this order came.
    figure(seat).run(later(0.1f * round_.speed, [this, seat] { orderCheck_Person(seat); }));
}

void ToastVozazi::orderCheck_Person(int seat) {
    const auto bread = board_.finished([&](int item) { return round_.accepts(seat, item); });
    if (!bread || !round_.running()) return;
    sounds::play(sounds::customerGood);
    round_.serveItem(seat, takeToast(*bread));
}

void ToastVozazi::orderCheck_Bread(int bread) {
    if (!round_.running()) return;
    const ToastBoard::Bread& toast = board_.breads[bread];
    // toast refers to the entry on the board. finished is false if a new order took the toast
    // during the wait, and turns false when takeToast empties the entry, so one toast serves one
    // seat at most.
    for (int seat = 0; seat < seatCount && toast.finished; ++seat) {
        if (!round_.accepts(seat, *toast.topping)) continue;
        if (round_.charges < 1) sounds::play(sounds::customerGood);
        // accepts can also agree to a topping that this seat did not order; then the skill is
        // shown.
        if (!round_.seats[seat].ordered[*toast.topping]) skillActs(seat, skillSuccess, false);
        orderHidden(seat);
        showCoins(*this, seatX(seat));
        round_.serveItem(seat, takeToast(bread));
    }
    // Moves on even if no seat took the toast.
    if (round_.inLesson) setTutorialNextPage();
}

bool ToastVozazi::giveFinished(int seat) {
    // Goes by what was really ordered, not by accepts. It only takes the toast away and reports
    // it; round_.serveItem is not called here.
    const auto bread = board_.finished([&](int item) { return round_.seats[seat].ordered[item] > 0; });
    if (!bread) return false;
    sounds::play(sounds::customerGood);
    takeToast(*bread);
    return true;
}

// Gives its topping. It is off the board before the customer's skill can hand it to another.
int ToastVozazi::takeToast(int bread) {
    showRing(*dish_, breads_[bread]->position() + Vec2{10, 0}, 20);
    breads_[bread]->removeAll();
    // Needs a finished toast, whose topping is sure to be there. The exchange leaves a bare bread
    // that can be filled again.
    return *std::exchange(board_.breads[bread], {}).topping;
}

void ToastVozazi::timeUp() {
    arrow_->setVisible(false);
    for (int seat = 0; seat < seatCount; ++seat)
        if (round_.seats[seat].state != Seat::empty) figure(seat).pause();
}

void ToastVozazi::finishTutorialAndStartGame() {
    if (!round_.inLesson) return;
    // A createKetchup still waiting would otherwise finish a bread of the new board that has no
    // topping, and the order checks read the topping of finished breads.
    for (Sprite* bread : breads_) bread->stopActions(), bread->removeAll();
    // Before the list is cleared, since the actions of the egg pictures refer to its elements.
    pan_->removeAll();
    eggs_.clear();
    board_ = {};
    showSelection();
    CookingGame::finishTutorialAndStartGame();
}

} // namespace cooking
