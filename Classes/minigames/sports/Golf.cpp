/*
 * Lets several visitors play golf at once, each on a spot of its own. A tap on a ready visitor
 * tells the quests and pays at once, then play takes the visitor out of the storey's list, and
 * drive or putt fills the entry in spots_. A timer on the golfer clears the spot and calls the
 * next from waitingLine_. A spot is taken while its golfer is set, and rangeOf(equipped) says how
 * many spots there are and where.
 */
#include "Classes/minigames/sports/Golf.h"

#include "Classes/data/player/Sounds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/growth/Extending.h"
#include "Classes/minigames/sports/Athlete.h"
#include "Classes/minigames/sports/QuestReports.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/actions/Action.h"
#include "engine/system/Device.h"
#include "engine/system/Log.h"

using namespace engine;
using namespace act;

namespace {

// Spots 0 and 1 are for driving, 2 and 3 for putting. Since freeSpots counts both kinds in one
// run, a range with putts needs exactly two drives.
constexpr int firstPuttingSpot = 2;
constexpr const char* ballPicture = "miniGame/Golf/ball.png";

struct Drive {
    Vec2 golfer;
    float flight;
};
struct Putt {
    Vec2 golfer;
    int z;
    Vec2 ball;
    float roll;
};
// The picture is the end of a file name. Widths 3 and 4 share one, as do 5 and 6, and differ in x.
struct Range {
    const char* picture;
    float x;
    std::vector<Drive> drives;
    std::vector<Putt> putts = {}; // on a green of their own
};

// Width must be 0 to 6. The table is static, so references into it stay valid.
const Range& rangeOf(int width) {
    // clang-format off
    static const Range ranges[] = {
        {"0",    740, {{{805, 132}, 400}}},
        {"1",    731, {{{795, 132}, 490}}},
        {"2",    831, {{{894, 135}, 500},  {{966, 165}, 480}}},
        {"3_4",  831, {{{894, 135}, 590},  {{966, 165}, 570}},  {{{560, 54}, 133, {570, 50}, 130}}},
        {"3_4",  931, {{{999, 135}, 590},  {{1065, 165}, 570}}, {{{460, 54}, 133, {470, 50}, 230}}},
        {"5_6",  931, {{{999, 135}, 620},  {{1065, 165}, 600}}, {{{360, 63}, 130, {370, 50}, 330},    {{360, 45}, 140, {370, 50}, 330}}},
        {"5_6", 1031, {{{1095, 135}, 620}, {{1161, 171}, 600}}, {{{260, 63}, 130, {270, 56.5f}, 430}, {{260, 45}, 140, {270, 43.5f}, 430}}},
    };
    // clang-format on
    return ranges[width];
}

} // namespace

Golf::Golf(const FloorData& record) : SportFloor(record) { changeItem(); }

void Golf::changeItem() {
    waitingLine_.clear();
    // Unlike a throw in Bowling, plays under way are broken off, because the spots move with the
    // new width.
    for (int spot = 0; spot < int(spots_.size()); ++spot) clear(spot);
    maxCustomer = 4 + equipped;

    const Range& range = rangeOf(equipped);
    const auto lay = [this](const std::string& name, float x) {
        equip("miniGame/Golf/Golf_" + name + ".png", {.at = {x, 18}, .anchor = byCorner, .z = 130});
    };
    lay(std::string("Putting_") + range.picture, range.x);
    // The greens begin at width 3, with x at 431, and reach 131 at width 6.
    if (!range.putts.empty()) lay("Green_" + std::to_string(equipped), float(731 - 100 * equipped));
}

// Here the keen leave too, after 60 s, where the base lets them stay. Joining the line stops this
// timer.
void Golf::beginStay(Visitor& visitor, bool keen) { leaveAfter(keen ? 60 : shortStay, visitor); }

// Who plays is none of the storey's visitors any more.
void Golf::showObjects(bool visible) {
    SportFloor::showObjects(visible);
    for (const Spot& spot : spots_)
        for (Node* node : {spot.golfer.get(), spot.ball.get()})
            if (node) node->setVisible(visible);
}

// --- Taps

bool Golf::tapVisitors(Vec2 place) {
    const auto hit = visitorsAt(place);
    if (hit.empty()) return false;
    // Where visitors overlap, the first one hit is taken, ready or not.
    Visitor& visitor = *hit.front();
    if (collectHelp(visitor)) return true;
    if (!visitor.ready)
        log("골드 풍선이없습니다.");
    else if (golf_action(visitor))
        log("골프 치는중..");
    else
        log("골프 대기중..");
    return false;
}

void Golf::helpVisitors(Vec2 place) {
    Visitor* visitor = readyVisitorAt(place);
    const std::vector<int> free = freeSpots();
    if (!visitor || free.empty()) return;
    // Kept now, because play ends the visitor and moves or replaces the figure.
    const Vec2 stood = visitor->figure->position();
    // Help picks a free spot by chance and skips golf_action, so it brings neither pay nor quest
    // reports nor a word about the hobby.
    play(*visitor, free[dice().below(int(free.size()))], false);
    giveHelp(stood - Vec2{0, 40});
}

bool Golf::refusesWork(Vec2 place) {
    if (!golferCount() || !extending().isOnWorkSign(place)) return false;
    session().enqueue_alert_message(textOf("alert_golf_play"));
    return true;
}

// --- Spots and the line

int Golf::golferCount() const {
    return int(std::ranges::count_if(spots_, [](const Spot& spot) { return bool(spot.golfer); }));
}

std::vector<int> Golf::freeSpots() const {
    const Range& range = rangeOf(equipped);
    std::vector<int> free;
    // Runs over the spots of this width, not over all of spots_: at width 0 that is spot 0 alone.
    // The order is ascending, so front() prefers driving.
    for (int spot = 0; spot < int(range.drives.size() + range.putts.size()); ++spot)
        if (!spots_[spot].golfer) free.push_back(spot);
    return free;
}

bool Golf::golf_action(Visitor& visitor) {
    const std::vector<int> free = freeSpots();
    if (free.empty()) {
        log("사람이있는 자리입니다.");
        flashOver(visitor);
        enqueue(visitor);
        waitingLine_.push_back(&visitor);
        return false;
    }
    const bool hobby = lovesIt(visitor.card);
    tellQuests(sports::golferReports(visitor.card));
    // Card, spending and position are read before play, which ends the visitor.
    pay(sports::golfPay(equipped, visitor.figure->spending, hobby), visitor.figure->position() + Vec2{0, 15});
    play(visitor, free.front(), hobby);
    return true;
}

// Who finds no spot again goes behind the others.
void Golf::ready_person_action() {
    if (waitingLine_.empty()) return log("대기중인 사람 없습니다.");
    Visitor& next = *waitingLine_.front();
    // Popped before the call, since golf_action may put the same visitor in again at the back.
    waitingLine_.pop_front();
    golf_action(next);
}

void Golf::clear(int spot) {
    const Spot left = std::exchange(spots_[spot], {});
    // Golfer and ball are set together, so one test covers both.
    if (!left.golfer) return;
    left.golfer->remove();
    left.ball->remove();
}

// --- Plays

void Golf::play(Visitor& visitor, int spot, bool speaks) {
    // The reference keeps the figure alive after take, also when drive removes it from the storey.
    const Ref<Person> figure = take(visitor).figure;
    const bool putts = spot >= firstPuttingSpot;
    putts ? putt(*figure, spot, speaks) : drive(*figure, spot, speaks);
    // Brings the new golfer and ball in line with whether the storey's objects are showing.
    showObjects(objectsVisible());
    // drive or putt must have filled the spot by now. Three drives of a second fill the 3 s; the 6
    // s for putting is a fixed limit.
    spots_[spot].golfer->run(later(putts ? 6 : 3, [=, this] {
        clear(spot);
        ready_person_action();
    }));
}

// Three balls, a second each.
void Golf::drive(Person& figure, int spot, bool speaks) {
    const auto [stand, flight] = rangeOf(equipped).drives[spot];
    sounds::play(sounds::golfShot);
    auto* golfer =
        objectLayer()->put(make<Athlete>(Athlete::golfer, figure.look()), {.at = stand, .z = 140 - spot});
    // A driver is played by an Athlete with the same look; the visitor's own figure goes once that
    // look has been read.
    figure.remove();
    golfer->run(forever(sequence({golfer->poses(2, 9, 0.1f), delay(0.2f)})));
    golfer->run(repeat(sequence({delay(0.6f), moveBy(0.001f, {-2, 0}), delay(0.4f)}), 3));
    // The three shifts, -0.5, 3.5 and -3, add up to 0 and the turn is set back to 0, so each
    // stroke starts from the same pose.
    golfer->moveHead(repeat(sequence({together({turnBy(0.2f, 6), moveBy(0.2f, {-0.5f, 0})}),
                                      together({ease::sineOut(turnBy(0.6f, -16)), moveBy(0.6f, {3.5f, 0})}),
                                      delay(0.2f), together({turnTo(0.001f, 0), moveBy(0.001f, {-3, 0})})}),
                            3));
    // The head is mirrored, and the words mustn't be.
    const auto speak = [this](Node& head) { sayHobby(head, 1.5f)->setScaleX(-1.5f); };
    if (speaks) golfer->head().run(sequence({delay(0.2f), call(speak)}));

    const Vec2 tee = stand + Vec2{30, -90};
    Sprite* ball = objectLayer()->put(sprite(ballPicture), {.at = tee, .z = 130, .scale = 0.5f});
    // Half a second on the tee and half a second in flight, in step with the golfer. It repeats
    // until clear removes the ball.
    ball->run(
        forever(sequence({place(tee), delay(0.5f),
                          together({moveBy(0.5f, {flight, 0}), ease::sineOut(moveBy(0.5f, {0, 200}))})})));
    spots_[spot] = {golfer, ball};
}

// Five balls at the golfer's own pace, or as many as the time allows.
void Golf::putt(Person& figure, int spot, bool speaks) {
    const Putt& green = rangeOf(equipped).putts[spot - firstPuttingSpot];
    sounds::play(sounds::golfPutting);
    // Club and ball share a round of 6 beats: four quarters of 1.5 for the club, 3 + 2 + 1 for the
    // ball. At a pace of 5 a beat is 0.2 s and five rounds take 6 s; at 4 a round takes 1.5 s and
    // four fit.
    const float beat = 1 / float(figure.setGolfAction2()), quarter = 1.5f * beat;
    figure.setPosition(green.golfer);
    figure.setZ(green.z);
    if (speaks) figure.run(sequence({delay(0.5f), call([this](Node& golfer) { sayHobby(golfer); })}));

    Sprite* club = figure.limb(Limb::Body)
                       ->put(sprite("miniGame/Golf/golfClub.png"),
                             {.at = {30, 45}, .anchor = Vec2{0.7f, 0.85f}, .z = 3});
    club->setScale(-0.75f, 0.75f);
    const auto sway = [=](Vec2 way, float turn) {
        return together({moveBy(quarter, way), turnBy(quarter, turn)});
    };
    // The four sways cancel out in place and turn, so the club doesn't drift over the five
    // strokes.
    const Action strokes = repeat(
        sequence({sway({10, 5}, -15), sway({-10, -5}, 15), sway({-10, 5}, 15), sway({10, -5}, -15)}), 5);
    club->run(equipped == Cell::widest
                  ? strokes
                  : sequence({strokes, call([this] { ready_person_action(); }), removeSelf()}));

    Sprite* ball = objectLayer()->put(sprite(ballPicture), {.at = green.ball, .z = 133, .scale = 0.35f});
    ball->run(repeat(sequence({delay(3 * beat), ease::powerOut(moveBy(2 * beat, {green.roll, 15}), 6 * beat),
                               delay(beat), place(green.ball)}),
                     5));
    // Here the visitor's own figure plays, so clearing the spot removes it.
    spots_[spot] = {&figure, ball};
}
