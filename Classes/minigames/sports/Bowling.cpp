/*
 * Plays one throw at a time on a lane of pins. A tap sends a visitor to the lane or starts the
 * owner's game with its swinging gauge; both ways lead through placeBowler, which fills game_, to
 * throwAt, which times the rest: movedBall rolls the ball and fells pins, gameReset pays, tells
 * the quests and calls the next in line. While game_ is set the lane is busy, and tapped visitors
 * join waitingVisitors_. One pin number indexes pins_, fallDelays and the result of
 * sports::fallingPins alike.
 */
#include "Classes/minigames/sports/Bowling.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/growth/Extending.h"
#include "Classes/minigames/sports/QuestReports.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/actions/Action.h"
#include "engine/system/Device.h"
#include "engine/system/Log.h"
#include "engine/system/Sound.h"

using namespace engine;
using namespace act;

namespace {

constexpr const char* ballPicture = "miniGame/Bowling/Ball.png";

struct Lane {
    int pins;
    Vec2 head;   // of the pins, on the lane
    Vec2 bowler; // on the storey
    // Seconds from the ball's release to each pin's fall, by pin number. A row may give just as
    // many as it has pins; the rest stay 0 and unread.
    std::array<float, 10> fallDelays;
};
constexpr std::array<float, 10> early{0.5f, 0.55f, 0.575f, 0.6f, 0.625f, 0.65f, 0.675f, 0.7f, 0.715f, 0.725f};
constexpr std::array<float, 10> late{0.6f, 0.625f, 0.65f, 0.675f, 0.7f, 0.725f, 0.725f, 0.73f, 0.735f, 0.74f};
// By width
constexpr Lane lanes[] = {
    {3, {240, 75}, {1220, 56}, early},
    {3, {240, 75}, {1220, 56}, {0.65f, 0.675f, 0.7f}},
    {3, {240, 75}, {1220, 56}, {0.675f, 0.7f, 0.725f}},
    {6, {340, 90}, {1120, 74}, early},
    {6, {340, 90}, {1120, 74}, late},
    {10, {340, 90}, {1020, 74}, late},
    {10, {440, 90}, {1020, 74}, early},
};

} // namespace

Bowling::Bowling(const FloorData& record) : SportFloor(record) {
    maxCustomer = 4;
    changeItem();
}

Bowling::~Bowling() = default;

void Bowling::onExit() {
    SportFloor::onExit();
    // The sound isn't a child of the storey, so it has to be stopped by its handle if the storey
    // goes while the owner aims.
    stopGaugeSound();
}

// A game that is under way goes on to its end.
void Bowling::changeItem() {
    // On a widening the visitors have just been taken away, and these pointers to them would
    // dangle.
    waitingVisitors_.clear();
    lane_ = equip("miniGame/Bowling/Bowling_" + std::to_string(equipped) + ".png",
                  {.at = {float(640 - 100 * equipped), 18}, .anchor = byCorner, .z = 180});
    setUpPins();
}

void Bowling::setUpPins() {
    const Lane& lane = lanes[equipped];
    for (const auto& pin : std::exchange(pins_, {})) pin->remove();
    // Rows are laid whole, so the number of pins must be 3, 6 or 10. The head pin is number 0, the
    // second row has 1 and 2, the third 3 to 5.
    for (int row = 1; int(pins_.size()) < lane.pins; ++row)
        for (int i = 1; i <= row; ++i) {
            Sprite* pin = pins_.emplace_back(sprite("miniGame/Bowling/Pin.png"));
            // Each row lies 15 further left and 4.5 higher, each pin within it 22.5 further left
            // and 9 lower: row 2 gets {-52.5, 0} and {-75, -9}.
            const Vec2 way{-15.0f * float(row) - 22.5f * float(i), 4.5f * float(row) - 9.0f * float(i)};
            lane_->put(pin, {.at = lane.head + way - middleOf(*pin),
                             .anchor = byCorner,
                             .z = 12 - 2 * row + 2 * i,
                             .scale = 0.6f});
        }
}

// --- Taps

bool Bowling::tapVisitors(Vec2 place) {
    for (Visitor* visitor : visitorsAt(place)) {
        // During a game a visitor is queued with or without a coin bubble. visitorsAt leaves out
        // the queued, so nobody joins twice.
        if (game_) {
            if (visitor->ready) flashOver(*visitor);
            enqueue(*visitor);
            waitingVisitors_.push_back(visitor);
            return true;
        }
        if (collectHelp(*visitor)) return true;
        if (!visitor->ready) continue;
        sendToLane(*visitor);
        return true;
    }
    return false;
}

void Bowling::helpVisitors(Vec2 place) {
    Visitor* visitor = readyVisitorAt(place);
    if (!visitor || game_) return;
    sendToLane(*visitor);
    // sendToLane has set game_ by now, so this is the bowler's place on the lane.
    giveHelp(game_->bowler->position());
}

void Bowling::tapStartButton() {
    if (game_) return alertAlreadyPlaying();
    // Comes before anything is placed, since it fails when no heart can be spent.
    if (!beginOwnersGame([this](Vec2 place) { tapGauge(place); })) return;
    placeBowler(dressedFigure(playerLook()));
    showGauge();
    heart_anim();
}

bool Bowling::refusesWork(Vec2) {
    if (!game_ || !extending().underWay()) return false;
    log("게임이 진행중입니다.");
    return true;
}

// --- Bowlers

void Bowling::placeBowler(Person* figure) {
    figure->setStopAnim();
    figure->rootNode()->setScale(storeyScale);
    figure->setPosition(lanes[equipped].bowler);
    figure->readyToBowling();
    // A visitor from the storey already has a parent; a freshly dressed figure has none yet.
    figure->parent() ? figure->setZ(181) : objectLayer()->add(figure, 181);
    game_ = Game{figure, sprite(ballPicture)};
    game_->ball->setRotation(-185);
    figure->limb(Limb::RightLowerArm)->put(game_->ball.get(), {.at = {30, -10}});
}

// A visitor never misses.
void Bowling::bowl(Person* figure, const Card& card) {
    placeBowler(figure);
    // placeBowler starts a new Game without a card, so the card can't be set earlier.
    game_->card = card;
    // The angles 90, 80, 70 and 60 fall into zones 6, 5, 5 and 4.
    throwAt(float(90 - 10 * dice().below(4)));
}

void Bowling::sendToLane(Visitor& visitor) {
    // Needs the visitor's figure, which take moves out of it.
    flashOver(visitor);
    const Visitor bowler = take(visitor);
    bowl(bowler.figure, bowler.card);
}

// Who has queued bowls for the worth of the clothes.
void Bowling::ready_person_action() {
    if (waitingVisitors_.empty()) return log("대기중인 사람 없습니다.");
    const Visitor next = take(*waitingVisitors_.front());
    // take has erased the visitor, so its pointer must leave the line at once.
    waitingVisitors_.pop_front();
    next.figure->remove();
    bowl(dressedFigure(next.figure->look()), next.card);
}

// --- The owner's aim

void Bowling::showGauge() {
    gaugeBack_ = put(sprite("miniGame/Bowling/Bowling_Gauge_BG.png"), {.at = {210, -26}, .z = 6});
    aimArrow_ = put(sprite("miniGame/Bowling/Bowling_Gauge_Arrow.png"),
                    {.at = {210, -38}, .anchor = Vec2{0.5f, 0}, .z = 7});
    gaugeSound_ = sound().playEffect(sounds::bowlingGauge, true);

    aimArrow_->setRotation(-90);
    const int speed = dice().below(12);
    log("볼링 게이지 속도 : %d", speed);
    // The speeds 0 to 3 all give a step of 3 degrees.
    aimArrow_->schedule("swing", 0,
                        [arrow = aimArrow_.get(), step = float(std::max(speed, 3))](float) mutable {
                            arrow->setRotation(arrow->rotation() + step);
                            // The overshoot is smaller than a step, so the next step is back below
                            // 120 and the direction doesn't flip twice.
                            if (std::abs(arrow->rotation()) >= 120) step = -step;
                        });
}

void Bowling::tapGauge(Vec2 place) {
    // The touch listener lives on until gameReset, so taps after the throw end here.
    if (!gaugeBack_) return;
    const Rect gauge = gaugeBack_->box();
    const Rect around{gauge.x - 150, gauge.y - 100, gauge.w + 300, gauge.h + 200};
    if (!around.contains(place + objectLayer()->box().corner())) return;
    sounds::play(sounds::confirm);
    stopGaugeSound();
    aimArrow_->unscheduleAll();
    // An upright arrow gives 90, the middle of the lane. The swing goes beyond 90 to both sides,
    // and there it is a miss: 100 gives 190, which is zone 0.
    throwAt(aimArrow_->rotation() + 90);
    for (Ref<Sprite>* piece : {&aimArrow_, &gaugeBack_})
        std::exchange(*piece, nullptr)->run(sequence({delay(0.5f), removeSelf()}));
}

void Bowling::stopGaugeSound() {
    // The handle goes back to 0, so a second call, as from onExit after a throw, does nothing.
    if (gaugeSound_) sound().stopEffect(std::exchange(gaugeSound_, 0));
}

// --- The throw

void Bowling::throwAt(float angle) {
    game_->zone = sports::zoneOf(angle);
    // The ball leaves after 1 s and the reset follows 1.6 s later. The slowest pin is down 0.74 +
    // 0.5 = 1.24 s after the release, before the pins are set up anew.
    run(sequence({delay(0.5f), call([this] { game_->bowler->setBowlingAction(); }), delay(0.5f),
                  call([this] { movedBall(); }), delay(1.6f), call([this] { gameReset(); })}));
}

void Bowling::movedBall() {
    Game& game = *game_;
    sounds::play(sounds::bowling);
    game.ball->remove();
    // From the storey to the lane: at width 0 the lane starts at 640, so x is 1220 - 705 = 515.
    const Vec2 hand = lanes[equipped].bowler - Vec2{lane_->position().x + 65, 10};
    game.ball = lane_->put(sprite(ballPicture), {.at = hand, .z = 13, .scale = 0.55f});
    game.ball->run(together({moveTo(1, {24.5f, pins_.front()->box().bottom() + 28}), turnBy(1, -720),
                             sequence({moveBy(0.1f, {-15, -20}), delay(0.65f), fadeOut(0.25f)})}));

    const std::vector<int> falling = sports::fallingPins(int(pins_.size()), game.zone, dice().below(2));
    for (const int pin : falling) setCollisionAction(pin);

    const int count = int(falling.size());
    tellQuests(game.card ? sports::visitorThrowReports(*game.card, game.zone, count)
                         : sports::ownThrowReports(playerLook().items[slotHair], game.zone, count));
    if (game.card && lovesIt(*game.card)) sayHobby(*game.bowler, 1, 1.5f);
}

void Bowling::setCollisionAction(int pin) {
    const auto scatter = [] {
        const int amount = dice().below(50);
        // 0 to 98, and 0 in at least a third of the cases, so many pins fall straight.
        return float(amount * dice().below(3));
    };
    const float tilt = 0.3f * scatter(), slide = 0.5f * scatter();
    pins_[pin]->run(sequence({delay(lanes[equipped].fallDelays[pin]),
                              together({turnBy(0.5f, -90 - tilt), moveBy(0.5f, {-slide, 0})})}));
}

void Bowling::gameReset() {
    // Emptied first, because ready_person_action at the end may start the next game in game_. The
    // local copy keeps bowler and ball alive until they are removed.
    const Game game = *std::exchange(game_, std::nullopt);
    setUpPins();
    // Does nothing after a visitor's throw.
    endOwnersGame();

    if (session().isOwner) tellQuests(sports::bowlingResultReports(game.zone));
    pay(game.card ? sports::bowlingPay(equipped, game.zone, game.bowler->spending, lovesIt(*game.card))
                  : sports::ownBowlingPay(equipped, game.zone, getSpending(), StoreVal::shared()->spending),
        game.bowler->position() + Vec2{0, 15});
    tellQuests(game.card ? sports::bowlerReports(*game.card)
                         : QuestReports{condition::ownBowl, condition::ownerPlayed});

    game.ball->remove();
    game.bowler->remove();
    ready_person_action();
}
