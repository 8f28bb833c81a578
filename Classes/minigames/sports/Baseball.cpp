/*
 * Runs the batting floor: it sets up the fittings for the current width and turns taps into games.
 * A ready visitor gets the first free spot; at a tee he is paid for at once, at the machine when
 * the BattingTurn reports its score. The owner's button starts the same kind of turn, with a
 * gauge. Two records say what is taken: turn_ for the machine and teeUsed_ for the tees.
 */
#include "Classes/minigames/sports/Baseball.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Storeys.h"
#include "Classes/minigames/sports/Athlete.h"
#include "Classes/minigames/sports/BattingTurn.h"
#include "Classes/minigames/sports/QuestReports.h"
#include "engine/actions/Action.h"
#include "engine/system/Device.h"

using namespace engine;
using namespace act;

namespace {

constexpr int machineWidth = 3; // from which there is one
constexpr Vec2 corner{0, 0}, foot{0.5f, 0}, middle{0.5f, 0.5f};

// Stands at the widths from narrowest to widest, both included. Width 5, for example, gets seven:
// Mat_2, two tees, two of Mat_1 and two partitions.
struct Piece {
    int narrowest, widest;
    const char* picture;
    Vec2 anchor, place;
    int z;
};
constexpr Piece pieces[] = {
    {3, 6, "Mat_2", middle, {1170, 54}, 150},        {2, 2, "Battingtee_1", corner, {880, 36}, 168},
    {2, 2, "Battingtee_1", corner, {1180, 36}, 171}, {3, 3, "Battingtee_1", corner, {1480, 36}, 174},
    {4, 4, "Battingtee_1", corner, {1580, 36}, 175}, {4, 4, "Battingtee_1", corner, {1700, 90}, 115},
    {5, 5, "Battingtee_2", foot, {1390, 18}, 193},   {5, 5, "Battingtee_2", foot, {1510, 72}, 133},
    {6, 6, "Battingtee_2", corner, {1340, 18}, 193}, {6, 6, "Battingtee_2", corner, {1460, 72}, 133},
    {5, 6, "Mat_1", middle, {1430, 45}, 153},        {5, 6, "Mat_1", middle, {1550, 99}, 113},
    {5, 5, "Partition", foot, {1690, 18}, 196},      {5, 5, "Partition", foot, {1810, 72}, 136},
    {6, 6, "Partition", foot, {1790, 18}, 197},      {6, 6, "Partition", foot, {1910, 72}, 137},
};

// Where the batters stand, by width.
const std::vector<Vec2>& spotsOf(int width) {
    // The list is indexed by width, 0 to 6. From width 3 on the first spot is the machine's plate,
    // which freeSpot and playBaseball_auto count on. No width may have more than three spots,
    // since teeUsed_ holds three flags.
    constexpr Vec2 machine = BattingTurn::plate;
    static const std::vector<Vec2> spots[] = {{{1080, 132}},
                                              {{880, 132}, {1180, 132}},
                                              {{880, 132}, {1180, 132}},
                                              {machine, {1480, 132}},
                                              {machine, {1580, 132}, {1700, 186}},
                                              {machine, {1480, 132}, {1600, 186}},
                                              {machine, {1480, 132}, {1600, 186}}};
    return spots[width];
}

} // namespace

Baseball::Baseball(const FloorData& record) : SportFloor(record) {
    maxCustomer = 10;
    changeItem();
}

Baseball::~Baseball() = default;

void Baseball::changeItem() {
    // The machine moves left as the floor widens: x is 440 at width 3 and 140 at width 6. Below
    // width 3 pitchingMachine_ stays null, which is how other methods tell that there is none.
    if (equipped >= machineWidth)
        pitchingMachine_ =
            equip(equipped == Cell::widest ? "Baseball_Machine_2.png" : "Baseball_Machine_1.png",
                  {.at = {float(740 - 100 * equipped), 54}, .anchor = corner, .z = 130});
    for (const Piece& piece : pieces)
        if (equipped >= piece.narrowest && equipped <= piece.widest)
            equip(std::string("miniGame/Baseball/Baseball_") + piece.picture + ".png",
                  {.at = piece.place, .anchor = piece.anchor, .z = piece.z});
}

// --- Taps. One reaches all visitors who overlap there.

bool Baseball::tapVisitors(Vec2 place) {
    // Collecting help ends the tap and is the one case that returns true. Otherwise the loop goes
    // on and looks for a spot anew for each ready visitor, as the one before may have taken the
    // last.
    for (Visitor* visitor : visitorsAt(place)) {
        if (collectHelp(*visitor)) {
            if (equipped >= machineWidth)
                after(float(dice().between(20, 29)), *visitor, [this](Visitor& bored) { playAlone(bored); });
            return true;
        }
        if (!visitor->ready) continue;
        const auto spot = freeSpot();
        // Tests the optional and not the number in it, because spot 0 is a real one.
        spot ? playBaseball_auto(*visitor, *spot) : alertAlreadyPlaying();
    }
    return false;
}

// The spot is looked up before help is given, so a full floor costs no help. Help in turn comes
// before the game, which takes the visitor away and removes the figure whose position is needed
// here.
void Baseball::helpVisitors(Vec2 place) {
    for (Visitor* visitor : visitorsAt(place)) {
        if (!visitor->ready || session().helpCount < 1) continue;
        if (const auto spot = freeSpot()) {
            giveHelp(visitor->figure->position() - Vec2{0, 40});
            playBaseball_auto(*visitor, *spot);
        } else {
            alertAlreadyPlaying();
        }
    }
}

// The closure reads turn_ at the moment of the swing. That works because playBaseball sets it
// right after the owner's game has begun, and the end of a turn calls endOwnersGame before it
// clears turn_.
void Baseball::tapStartButton() {
    if (!pitchingMachine_)
        session().enqueue_alert_message(textOf("alert_extend_play"));
    else if (turn_)
        alertAlreadyPlaying();
    else if (beginOwnersGame([this](Vec2) { turn_->swing(); }))
        playBaseball();
}

// --- Visitors

std::optional<int> Baseball::freeSpot() const {
    // With a machine, spot 0 depends on turn_ and not on its flag. At width 4 with a turn running
    // and teeUsed_[1] set, the result is 2; with that taken too, it is empty.
    for (int spot = 0; spot < int(spotsOf(equipped).size()); ++spot)
        if (spot == 0 && pitchingMachine_ ? !turn_ : !teeUsed_[spot]) return spot;
    return {};
}

void Baseball::playBaseball_auto(Visitor& visitor, int spot) {
    // From here on work with batter, not with the visitor that was handed over to take().
    const Visitor batter = take(visitor);
    const bool hobby = lovesIt(batter.card);
    if (spot == 0 && pitchingMachine_) {
        // hobby is copied into the closure, while equipped is read through this when the turn
        // ends.
        beginTurn(batter.figure->look(),
                  [=, this](int score) { return sports::machinePay(equipped, score, hobby); });
        // Can be set after the turn has begun, as the first swing comes only after the countdown.
        if (hobby) turn_->speak = [this](Node& head) { sayHobby(head, 1.5f); };
    } else {
        batAtTee(batter, spot);
        flashOver(batter);
        // A tee has no score, so the pay does not wait for the four seconds of batting.
        pay(sports::teePay(equipped, batter.figure->spending, hobby), batter.figure->position());
    }
    // Last, since look, spending and position are read from the figure before.
    batter.figure->remove();
}

// Changes a copy of the look: skin 0 gives the untinted head, and the hair takes the player's
// colour.
void Baseball::batAtTee(const Visitor& visitor, int spot) {
    Look look = visitor.figure->look();
    look.skin = 0;
    look.hairColor = playerLook().hairColor;
    auto* batter =
        objectLayer()->put(make<Athlete>(Athlete::batter, look), {.at = spotsOf(equipped)[spot], .z = 210});
    teeUsed_[spot] = true;
    batter->run(forever(batSwing(*batter)));
    // followBall leaves the head turned by -12 and moved by 2.5, and the tiny step takes both
    // back; without it the head would drift further with each round.
    batter->moveHead(
        forever(sequence({followBall(), together({turnBy(0.001f, 12), moveBy(0.001f, {-2.5f, 0})})})));
    // The flag is cleared before removeSelf, because the sequence belongs to the batter and goes
    // with it.
    batter->run(sequence({delay(4), call([=, this] { teeUsed_[spot] = false; }), removeSelf()}));
    const auto speak = [this](Node& body) { sayHobby(body, 1.5f)->setY(420); }; // clear of the face
    if (lovesIt(visitor.card)) batter->run(sequence({delay(0.5f), call(speak)}));
}

void Baseball::playAlone(Visitor& visitor) {
    std::vector<int> free{0, 1, 2, 3};
    // Strikes out the spots held by visitors. If none of the four remains, this one stays where he
    // is.
    for (const Visitor& other : visitors) std::erase(free, other.aloneSpot);
    if (free.empty()) return;
    const int spot = visitor.aloneSpot = free[dice().below(int(free.size()))];
    // Higher spots lie further left and further behind: at width 3, spot 1 gives x 1300 and z 39.
    visitor.figure->setPosition(float(1100 + 100 * (equipped - spot)), 162);
    visitor.figure->setZ(40 - spot);
    visitor.figure->playCatchBallAlone();
}

// --- The machine

void Baseball::beginTurn(const Look& batter, std::function<sports::Pay(int)> worth) {
    turn_ = make<BattingTurn>(*objectLayer(), *pitchingMachine_, equipped, batter);
    put(turn_.get(), {.at = objectLayer()->box().corner(), .z = 4});
    // A strike counts as a game played but pays nothing. turn_ is cleared last, which frees the
    // machine for the next batter while the old turn still fades and removes itself.
    turn_->ended = [=, this](int score) {
        if (score == sports::homeRun) quests::count(condition::homeRunHit);
        quests::count(condition::baseballPlayed);
        if (score) pay(worth(score), BattingTurn::plate - Vec2{0, 63});
        endOwnersGame();
        building()->storeys().setSchedule(true, getLevel());
        turn_ = nullptr;
    };
}

void Baseball::playBaseball() {
    beginTurn(playerLook(), [this](int score) {
        return sports::ownBattingPay(equipped, score, StoreVal::shared()->spending);
    });
    // Has to come before the countdown is over, as the turn looks for the gauge when it pitches.
    turn_->showGauge();
    building()->storeys().setSchedule(false, getLevel());
}
