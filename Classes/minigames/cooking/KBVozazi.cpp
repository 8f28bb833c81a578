/*
 * Runs a kitchen with a single mat, whose state mat_ goes from bare to withRice, filled, rolling
 * and back to bare. press() sends a touch to a seat, the rice tub, a dish or the mat, and a step
 * out of turn changes nothing. roll() lays the filling for the chosen seat at once, but the order
 * is checked when the animation is over. Touches made meanwhile wait in early_ and are then played
 * again through press().
 */
#include "Classes/minigames/cooking/KBVozazi.h"

#include "Classes/data/player/Sounds.h"
#include "Classes/ui/widgets/Layout.h"

using namespace engine;

namespace cooking {

namespace {

const GameStyle style{
    .name = "Kimbob_Vozazi",
    .backdrop = "Gimbab",
    .atlases = {"Vozazi/Doughnut/DoughnutAtlas.plist", "Vozazi/Kimbob/KimbobAtlas.plist"},
    .signFrames = "12341",
    .markY = 245,
    .scalesBubbles = true,
    .lessonMusic = true,
    .board = {.firstScale = 0.8f, .confirm = Acts::onTap},
};

// By item and variant.
constexpr const char* words[3][3] = {
    {"Cheese", "Kimchi", "Avocado"}, {"Tuna", "Tonkatsu", "Salmon"}, {"Meat", "Sausage", "Steak"}};

constexpr Rect matArea{65, 20, 400, 400};
constexpr float matX = 270, laverY = 415, arrowY = 685;
constexpr float lockSeconds = 0.5f;

// Seat 0 covers 212.5 to 422.5 across and seat 1 begins at 487.5, so neighbours do not overlap.
Rect seatArea(int seat) { return {212.5f + 275 * float(seat), 483.5f, 210, 420}; }

} // namespace

KBVozazi::KBVozazi(const Setup& setup) : CookingGame(setup, style) {
    putPicture(counter(), "Gimbab_Bal.png", {.at = {matX, 225}, .scale = 0.9f});
    putPicture(counter(), "Gimbab_etc2.png", {.at = {705, 375}});
    putPicture(counter(), "Gimbab_etc1.png", {.at = {615, 105}});
    newLaver(laverY);
    buildDishes();
    tub_ = putPicture(*this, "Babtong_Bottom.png", {.at = {870, 180}, .z = 11});
    tubRice_ = putPicture(*tub_, "Gimbab_BabtongBab.png", {.at = middleOf(*tub_), .scale = 1.05f});
    putPicture(*this, "Babtong_Top.png", {.at = {870, 180}, .z = 13});
    arrow_ = put(sprite("arrow.png"), {.at = {seatX(0), arrowY}, .z = 10, .scale = 0.4f});
    arrow_->setVisible(false);
}

std::string KBVozazi::pictureOf(const char* front, int item) const {
    return std::string(front) + words[item][round_.recipes.variant(item)] + ".png";
}

void KBVozazi::buildDishes() {
    const bool all = round_.recipes.count() == fillings;
    // Three dishes stand at heights 90, 240 and 390, two at 165 and 320. An item that is not on
    // the card keeps an empty place in dishes_, which press() and layFilling() test for.
    Vec2 at{1155, all ? 90.0f : 165.0f};
    for (int item = 0; item < fillings; ++item) {
        if (!round_.recipes.has(item)) continue;
        Sprite* dish = dishes_[item] = putPicture(*this, "Gimbab_Dish_Bottom.png", {.at = at, .z = 11});
        putPicture(*dish, pictureOf("Gimbab_Dish_", item),
                   {.at = middleOf(*dish) + Vec2{0, item == 0 ? 3.5f : 10}});
        putPicture(*this, "Gimbab_Dish_Top.png", {.at = at, .z = 12});
        at.y += all ? 150 : 155;
    }
}

void KBVozazi::newLaver(float y) {
    // All that is laid on the mat becomes a child of this node, so roll() clears it in one go. At
    // laverY the node sits at 0; with -1 it starts 416 lower, ready to slide up.
    onMat_ = counter().put(make<Node>(), {.at = {0, y - laverY}, .z = 1});
    putPicture(*onMat_, "Gimbab_Gim.png", {.at = {85, laverY}, .anchor = Vec2{0, 1}, .scale = 0.9f});
}

void KBVozazi::press(Vec2 at) {
    // Even the choice of a seat waits, so a finger cannot move round_.current between the laying
    // and the check.
    if (mat_ == rolling) return early_.push_back(at);
    for (int seat = 0; seat < seatCount; ++seat)
        if (seatArea(seat).contains(at) && round_.choose(seat)) return sounds::play(sounds::click);
    const auto [w, h] = tubRice_->size();
    // The rice lies in the middle of the tub, so its area is centred on the tub's position.
    if (Rect{-w / 2, -h / 2, w, h}.contains(at - tub_->position())) layRice();
    for (int item = 0; item < fillings; ++item)
        if (dishes_[item] && dishes_[item]->box().contains(at)) layFilling(item);
    if (matArea.contains(at)) roll();
}

void KBVozazi::layRice() {
    sounds::play(sounds::click);
    // The click sounds even when the rice is refused.
    if (mat_ != bare) return;
    mat_ = withRice;
    const float speed = round_.speed;
    flash(*tub_, "Effect/Vozazi/Kimbob/selectBob_", "23", 0.08f * speed, {.at = middleOf(*tub_), .z = 20});
    putPicture(*onMat_, "Gimbab_Bab1.png", {.at = {265, 400}, .anchor = Vec2{0.5f, 1}, .z = 3, .scale = 1.2f})
        ->run(
            act::sequence({act::scaleTo(0.15f * speed, 0.9f), flipbook("Gimbab_Bab", "23", 0.08f * speed)}));
    // The vegetables are there from the start but stay hidden until the rice has begun to spread.
    putPicture(*onMat_, "Gimbab_Vegetable.png", {.at = {255, 270}, .z = 4, .scale = 0.9f})
        ->run(act::sequence({act::hide(), act::delay(0.16f * speed), act::show()}));
}

void KBVozazi::layFilling(int item) {
    if (!dishes_[item]) return;
    sounds::play(sounds::click);
    if (mat_ != withRice) return;
    mat_ = filled;
    // Kept for roll(), which lays it, and for changeOrderBox(), which finds the label to change by
    // it.
    filling_ = item;
    putPicture(*onMat_, pictureOf("Gimbab_", item),
               {.at = {255, 270}, .anchor = Vec2{0.5f, 1}, .z = 5, .scale = 0.9f});
}

// It counts for the seat that is chosen now, and is judged when it is rolled up. Quick hands are ahead of the
// next laver.
void KBVozazi::roll() {
    if (mat_ != filled || !round_.waits(round_.current)) return;
    mat_ = rolling;
    sounds::play(sounds::gimbapRoll);
    round_.lay(filling_);
    onMat_->remove();
    flash(counter(), "Effect/Vozazi/Kimbob/Rolling_", "234567", 0.04f * round_.speed,
          {.at = {matX, 233.5f}, .z = 20});
    // Whether this is a lesson is noted as the roll starts, so a lesson that ends during the
    // animation does not change how this roll is treated.
    const auto judge = [this, guided = round_.inLesson] {
        if (!guided) finished_roll_anim();
        newLaver(-1);
        onMat_->run(act::moveTo(0.1f, {}));
    };
    // At speed 1 the check comes after 0.25 seconds, and the mat is free 0.1 later, when the new
    // laver has slid in.
    run(act::sequence(
        {act::delay(0.25f * round_.speed), act::call(judge), act::delay(0.1f), act::call([this] {
             // Must come before the replay, or press() would put the touches back in the queue.
             mat_ = bare;
             // The queue is emptied before the loop, since a replayed touch can start the next
             // roll. Touches after that one then go into the fresh queue, not into the list being
             // walked.
             for (const Vec2 at : std::exchange(early_, {})) press(at);
         })}));
}

void KBVozazi::finished_roll_anim() {
    // The bubble is updated before the check, while it still shows this order.
    changeOrderBox();
    round_.orderCheck();
}

void KBVozazi::changeOrderBox() {
    const Seat& seat = round_.seats[round_.current];
    // A filling that was not ordered may have no label, or one from an earlier order, so it must
    // not get any further.
    if (!bubble(round_.current) || !seat.ordered[filling_]) return;
    Label& count = *counts_[round_.current][filling_];
    // With 3 ordered and 1 laid the label says x2. At none missing, or too many laid, a tick takes
    // its place.
    if (const int missing = seat.ordered[filling_] - seat.laid[filling_]; missing > 0)
        return count.setText("x" + std::to_string(missing));
    count.setVisible(false);
    putPicture(*bubble(round_.current), "UI/Dialog/Gift_Check.png",
               {.at = count.position(), .z = 4, .scale = 0.7f});
}

void KBVozazi::drawOrder(Node& bubble, int seat, bool again) {
    constexpr float firstY[] = {0, 105, 125, 155};
    const Order& order = round_.seats[seat].ordered;
    const bool ofLesson = round_.inLesson;
    // One kind starts at 105; two are at 125 and 70; three at 155, 100 and 45. A lesson starts at
    // 135 with steps of 45.
    float y = ofLesson ? 135 : firstY[(order[0] > 0) + (order[1] > 0) + (order[2] > 0)];
    for (int item = 0; item < fillings; ++item) {
        if (!order[item]) continue;
        putPicture(bubble, round_.recipes.icon(item),
                   {.at = {42, y}, .z = 2, .scale = ofLesson ? 1.1f : 1.3f});
        counts_[seat][item] = bubble.put(countLabel(order[item]), {.at = {97.5f, y}, .z = 3});
        y -= ofLesson ? 45 : 55;
    }
    if (ofLesson)
        bubble.setColor(white);
    else if (seat == round_.current && !again)
        arrow_->setX(seatX(seat) - 27.5f);
}

void KBVozazi::selected() {
    CookingGame::selected();
    arrow_->setVisible(round_.waits(round_.current));
    arrow_->setX(seatX(round_.current));
}

void KBVozazi::skillActs(int seat, Skill skill, bool around) {
    CookingGame::skillActs(seat, skill, around);
    if (skill == skillSuccess) lockFor(lockSeconds);
}

void KBVozazi::judged(int seat, Verdict verdict) {
    CookingGame::judged(seat, verdict);
    // After a mistake the queued touches are dropped, so that they do not act on the mat once it
    // is free, and input is locked for half a second.
    if (verdict == Verdict::wrong) return early_.clear(), lockFor(lockSeconds);
    showRing(counter(), {matX, 360}, 21);
    showRing(counter(), {seatX(seat), 520}, 21);
}

} // namespace cooking
