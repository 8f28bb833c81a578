/*
 * Turns presses on the sushi counter into pieces, served dishes and chosen seats. work_ drives the
 * making of a piece: takeRice needs idle, layFish needs holdingRice, and then startHandAnim,
 * finishSushi and moveAndRotate call one another through finished actions until the last sets idle
 * again. Finished pieces gather in fish_, where servePiece takes them from, whatever the hand is
 * doing. Both serving methods draw on the dish of round_.current first, then call round_.lay and
 * round_.orderCheck. Looks of friends come in by network answers into friends_, from which
 * createFriendAvatar picks.
 */
#include "Classes/minigames/cooking/SushiScene.h"

#include "Classes/data/Lines.h"
#include "Classes/data/design/Gender.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/system/Device.h"

using namespace engine;

namespace cooking {

namespace {

const GameStyle style{
    .name = "Sushi_Vozazi",
    .backdrop = "Sushi",
    .atlases = {"Vozazi/Sushi/SushiAtlas.plist"},
    .circle = GameStyle::stillCircle,
    .hastensTimeWon = true,
    .backWhileLocked = true,
    .quitEndsMusicAtOnce = true,
    .board = {.items = {{{{495, 287.5f}, 0.9f},
                         {{598.5f, 287.5f}, 0.9f},
                         {{495, 215}, 0.5f},
                         {{598.5f, 213.5f}, 0.7f}}},
              .growsWithItem = SushiScene::secondSide,
              .sparklesAt = 1},
};

// By variant.
constexpr const char* sideNames[2][3] = {{"FriedSweetPotato", "FriedSquid", "FriedShrimp"},
                                         {"Rakkyo", "SaltedRadish", "Pickle"}};

const std::string effects = "Effect/Vozazi/Sushi/";
constexpr Vec2 workSpot{495, 210};
// Limits what is seen, not what is made: further pieces are kept in Fish::pieces and told by the
// label.
constexpr int roomOnPlate = 4;

float sliceX(int slice) { return 80 + 30 * float(slice); }

} // namespace

SushiScene::SushiScene(const Setup& setup) : CookingGame(setup, style) {
    buildFish(firstFish, 300, 330, 270);
    buildFish(secondFish, 185, 210, 95);
    riceDish_ = putPicture(counter(), "Sushi_Dish_Rice.png", {.at = {140, 60}});
    putPicture(counter(), "Sushi_Dish_main.png", {.at = {540, 180}});
    hand_ = putPicture(counter(), "Hand_Right1.png", {.at = {390, 87}, .anchor = byCorner});

    // With both sides the first stands at 180 + 90 = 270 and the second at 90; the first alone
    // stays in the middle, at 180.
    const float apart = round_.recipes.has(secondSide) ? 90 : 0;
    for (const int item : {firstSide, secondSide})
        if (round_.recipes.has(item))
            sides_[item - firstSide] =
                putPicture(counter(), "Sushi_Dish_" + sideName(item) + ".png",
                           {.at = {875, item == firstSide ? 180 + apart : 180 - apart}});
    for (int seat = 0; seat < seatCount; ++seat)
        dishes_[seat] =
            putPicture(counter(), "Sushi_Dish_2.png", {.at = {seatX(seat) - 165, 430}, .anchor = byLeft});
}

// The pictures of the first fish are 1, 3 and 5, those of the second 2, 4 and 6.
std::string SushiScene::fishNumber(int item) const {
    // For example the second fish (item 1) in variant 2 gives 2 * 2 + 1 + 1 = 6.
    return std::to_string(2 * round_.recipes.variant(item) + item + 1);
}

std::string SushiScene::sideName(int item) const {
    return sideNames[item - firstSide][round_.recipes.variant(item)];
}

void SushiScene::buildFish(int item, float dishY, float sliceY, float plateY) {
    Fish& fish = fish_[item];
    fish.sliceY = sliceY, fish.pieceY = plateY + 20;
    fish.dish = putPicture(counter(), "Sushi_Dish_1.png", {.at = {140, dishY}});
    fish.plate = putPicture(counter(), "Sushi_Dish_3.png", {.at = {1120, plateY}});
    fish.more = counter().put(styledLabel("", rimmed(32, darkInk)), {.at = {1210, plateY}, .z = 1});
    // Dish and plate stand there even for a fish the recipes lack, since press asks both for their
    // boxes. Its slices stay null, so layFish must check the recipe before it touches them.
    if (!round_.recipes.has(item)) return;
    for (int slice = 0; slice < int(fish.slices.size()); ++slice) {
        fish.slices[slice] = putPicture(counter(), "Fish" + fishNumber(item) + ".png",
                                        {.at = {sliceX(slice), sliceY}, .scale = 0.9f});
        fish.slices[slice]->setRotation(35);
    }
}

// The tests don't exclude one another: a press goes on to the next one after a hit, and only a
// side dish ends it. The seat is chosen before the side dishes are tested, so a side is served to
// the new choice.
void SushiScene::press(Vec2 at) {
    if (riceDish_->box().contains(at)) takeRice();
    for (const int item : {firstFish, secondFish}) {
        // The slices stand up from their dish.
        if (fish_[item].dish->box().contains(at - Vec2{0, 45})) layFish(item);
        if (fish_[item].plate->box().contains(at)) servePiece(item);
    }
    // Seats are 275 wide from x = 180. A press at x = 500 gives 320 / 275 = 1.16, rounded up to 2,
    // so seat 1. As x is above 180 the result can't fall below seat 0, and min holds presses at
    // the far right on the last seat.
    if (at.y >= 380 && at.x > 180) round_.choose(std::min(int(std::ceil((at.x - 180) / 275)), seatCount) - 1);
    for (const int item : {firstSide, secondSide})
        if (const Sprite* side = sides_[item - firstSide]; side && side->box().contains(at))
            return serveSide(item);
}

// --- Making a piece

void SushiScene::takeRice() {
    // While a piece is in the making, further presses on the rice do nothing.
    if (work_ != idle) return;
    work_ = holdingRice;
    sounds::play(sounds::click);
    const float beat = 0.05f * round_.speed;
    // The rice is a child of the hand and stays there after its flipbook, until startHandAnim
    // clears the hand.
    putPicture(*hand_, effects + "makeBob2_1.png", {.at = {105, 130}, .z = 20})
        ->run(flipbook(effects + "makeBob2_", "234", beat));
    flash(*this, effects + "selectBob_", "23", beat, {.at = riceDish_->position(), .z = 20});
}

// The row of slices moves on by one, and a new one drops in at its end.
void SushiScene::layFish(int item) {
    if (work_ != holdingRice || !round_.recipes.has(item)) return;
    work_ = pressing;
    sounds::play(sounds::click);
    const Fish& fish = fish_[item];
    const float speed = round_.speed;
    // The same five sprites are used again and again, so the row never runs out. Each slice but
    // the first jumps back one place and glides to its own: slice 1 starts at x = 80 and ends at
    // 110.
    for (int slice = 1; slice < int(fish.slices.size()); ++slice) {
        fish.slices[slice]->setX(sliceX(slice - 1));
        fish.slices[slice]->run(act::moveTo(0.15f * speed, {sliceX(slice), fish.sliceY}));
    }
    // Slice 0 plays the new one. It stays unseen for the 0.15 in which the others leave its place,
    // is lifted by 50 at once, and then falls back as it fades in.
    fish.slices[0]->setOpacity(0);
    fish.slices[0]->run(act::sequence(
        {act::delay(0.15f * speed), act::moveBy(0, {0, 50}),
         act::together({act::fadeTo(0.2f * speed, 255), act::moveBy(0.2f * speed, {0, -50})})}));
    startHandAnim(item);
}

// Two animations run side by side: the hand's own, and a finger laid over it that starts one beat
// later. The end of the finger's, not of the hand's, calls finishSushi. The lambda first clears
// the hand, which takes away the rice from takeRice.
void SushiScene::startHandAnim(int item) {
    const float beat = 0.075f * round_.speed;
    const auto behindFinger = [this, item] {
        hand_->removeAll();
        putPicture(*hand_, "Hand_Right3_Finger.png", {.at = {104, 126}})
            ->run(act::sequence({flipbook("Hand_Right", "34433", 0.075f * round_.speed, "_Finger.png"),
                                 act::call([this, item] { finishSushi(item); })}));
    };
    hand_->run(act::together({later(beat, behindFinger), flipbook("Hand_Right", "2334331", beat)}));
}

void SushiScene::finishSushi(int item) {
    const float beat = 0.05f * round_.speed;
    sounds::play(sounds::sushi);
    hand_->removeAll();
    // Lies at z 19, under the fish that flashes at z 20, and takes itself away after three beats.
    // The piece comes to its plate after two, so the effects overlap a little.
    putPicture(*this, effects + "makeBob2_4.png", {.at = workSpot, .z = 19})
        ->run(act::sequence({act::delay(3 * beat), act::removeSelf()}));
    flash(*this, effects + "raise_fish" + fishNumber(item) + "_", "234", beat, {.at = workSpot, .z = 20});
    hand_->run(later(2 * beat, [this, item] { moveAndRotate(item); }));
}

void SushiScene::moveAndRotate(int item) {
    // From here the next rice can be taken, though the piece is still fading in.
    work_ = idle;
    Fish& fish = fish_[item];
    const int count = int(fish.pieces.size()) + 1;
    // The first piece lies at x = 1020 and the fourth at 1155. Later ones get the place of the
    // fourth too.
    const Vec2 at{975 + 45 * float(std::min(count, roomOnPlate)), fish.pieceY};
    Sprite* piece = putPicture(counter(), "Sushi" + fishNumber(item) + ".png", {.at = at, .scale = 0.9f});
    fish.pieces.push_back(piece);
    countPieces(fish);
    showRing(*this, at + Vec2{10, 0}, 21);
    piece->setOpacity(0);
    // A fifth piece keeps its opacity of 0 and has no landing effect. As servePiece takes from the
    // back, the unseen pieces go first and the four seen ones stay until the surplus is used up.
    if (count > roomOnPlate) return;

    const float beat = 0.05f * round_.speed;
    const std::string landing = effects + "finish_fish" + fishNumber(item) + "_";
    piece->run(act::fadeTo(6 * beat, 255));
    putPicture(*this, landing + "1.png", {.at = at, .z = 20})
        ->run(act::sequence({flipbook(landing, "23", beat), act::delay(2 * beat), act::removeSelf()}));
    flash(*this, effects + "twinkleSushi_", "12", beat, {.at = at, .z = 21});
}

// To be called after every change of pieces, or the label goes stale. Six pieces give "+2".
void SushiScene::countPieces(Fish& fish) {
    const int more = int(fish.pieces.size()) - roomOnPlate;
    fish.more->setText(more > 0 ? "+" + std::to_string(more) : "");
}

// --- Serving

void SushiScene::servePiece(int item) {
    Fish& fish = fish_[item];
    // A press on the plate does nothing without a piece, or when the chosen seat has no waiting
    // customer; the piece is then kept.
    if (fish.pieces.empty() || !round_.waits(round_.current)) return;
    sounds::play(sounds::click);
    fish.pieces.back()->remove();
    fish.pieces.pop_back();
    countPieces(fish);

    // Read before round_.lay counts this piece, so the place follows from what lies there already:
    // 45 for the first piece, 75 for the second, 105 for the third.
    const Order& laid = round_.seats[round_.current].laid;
    const float x = 45 + 30 * float(laid[firstFish] + laid[secondFish]);
    putPicture(*dishes_[round_.current], "Sushi" + fishNumber(item) + ".png", {.at = {x, 55}, .scale = 0.3f})
        ->setRotation(-20);
    round_.lay(item);
    round_.orderCheck();
}

// Nothing is used up here, unlike with the fish: a side dish can be served as long as the customer
// waits.
void SushiScene::serveSide(int item) {
    const Sprite* side = sides_[item - firstSide];
    if (!side || !round_.waits(round_.current)) return;
    const bool first = item == firstSide;
    sounds::play(sounds::click);
    putPicture(*dishes_[round_.current], round_.recipes.icon(item),
               {.at = {round_.inLesson ? 105.0f : 165.0f, 60}, .scale = first ? 0.5f : 0.55f});
    flash(*this, effects + "s_choice_" + sideName(item) + "_", "23", 0.05f * round_.speed,
          {.at = side->position() + Vec2{0, first ? 10.0f : 0}, .z = 20});
    round_.lay(item);
    // The second side locks the input on any verdict that closes the order, also a good one;
    // judged itself locks only on a wrong one.
    if (round_.orderCheck() != Verdict::open && !first) lockUntilExit();
}

void SushiScene::drawOrder(Node& bubble, int seat, bool) {
    // Whatever was served before is cleared, so a drawn order starts with an empty dish.
    dishes_[seat]->removeAll();
    const Order& order = round_.seats[seat].ordered;
    // Kinds ordered, not pieces. The rows are 45 apart and centred on y = 100: three kinds start
    // at 100 + 22.5 * 2 = 145 and go on at 100 and 55. In a lesson they start at 135 whatever
    // their number.
    const auto rows = float(mostItems - std::ranges::count(order, 0));
    float y = round_.inLesson ? 135 : 100 + 22.5f * (rows - 1);
    for (int item = firstFish; item <= secondSide; ++item) {
        if (!order[item]) continue;
        const bool isFish = item < firstSide;
        putPicture(bubble, round_.recipes.icon(item), {.at = {45, y}, .scale = isFish ? 0.8f : 1});
        // Side dishes get a number only in a lesson.
        if (isFish || round_.inLesson) bubble.put(countLabel(order[item]), {.at = {95, y}});
        y -= 45;
    }
    if (round_.inLesson) bubble.setColor(white);
}

void SushiScene::judged(int seat, Verdict verdict) {
    CookingGame::judged(seat, verdict);
    if (verdict == Verdict::wrong)
        lockUntilExit();
    else
        showRing(*this, {seatX(seat) - 55, 450}, 21);
    Sprite& dish = *dishes_[seat];
    // The dish runs the delay itself, so what was served can still be seen for a moment after the
    // verdict.
    dish.run(later(0.5f * round_.speed, [&dish] { dish.removeAll(); }));
}

void SushiScene::timeUp() {
    for (Sprite* dish : dishes_) dish->setColor({127, 127, 127});
}

// --- Friends

// None for an answer that is too short, or has an item without a number.
static std::optional<Look> readLook(std::string_view answer) {
    const auto lines = splitLines(answer);
    if (lines.size() < 13) return {};
    Look look;
    look.gender = toNumber(lines[2]);
    look.items[slotFace] = look.gender == genderFemale ? "face_101" : "face_001"; // the answer has none
    for (const auto& [slot, line] :
         {std::pair{slotHair, 3}, {slotTop, 7}, {slotBottoms, 9}, {slotShoes, 11}}) {
        // What follows the first underscore must be a number of at least 1. One bad item refuses
        // the whole look, so friends_ never holds a half-dressed one.
        const size_t bar = lines[line].find('_');
        if (bar == std::string_view::npos || toNumber(lines[line].substr(bar + 1)) < 1) return {};
        look.items[slot] = lines[line];
    }
    return look;
}

// Works in two steps: the first answer lists messages, and for each fitting one a second query
// asks for the sender's look. It returns at once, and friends_ grows as the answers come. A sender
// with two such messages is asked for twice and stands in the list twice.
void SushiScene::loadAvatarData() {
    const auto takeLook = [this](const std::string& answer) {
        if (const auto look = readLook(answer)) friends_.push_back(*look);
    };
    const auto askForLooks = [this, takeLook](const std::string& answer) {
        constexpr size_t recordLines = 8, sender = 3, message = 7;
        const auto lines = splitLines(answer);
        for (size_t at = 1; at + recordLines <= lines.size(); at += recordLines)
            if (lines[at + message] == "7")
                Query("user_avatar_info?")
                    .add("user_id", lines[at + sender])
                    .send({.owner = this, .done = takeLook});
    };
    Query("interaction?").user().send({.owner = this, .done = askForLooks});
}

// Does nothing while no seat is free or no look has come. The look stays in friends_, so the same
// friend can come again.
void SushiScene::createFriendAvatar() {
    const auto seat = round_.firstFreeSeat();
    if (!seat || friends_.empty()) return;
    round_.seat(*seat, {.look = friends_[dice().below(int(friends_.size()))], .kind = Customer::aFriend});
}

} // namespace cooking
