/*
 * Plays one turn at the machine as a chain of timed steps: countdown, pitch, strike, result, end.
 * Whether gaugeBack_ exists decides who bats: with it the owner's gauge settles the hit, without
 * it dice do. Batter, button and gauge hang on the storey's objects and not on the turn, so endIn
 * removes them by hand. It then reports the score through ended, which has to be set before that.
 */
#include "Classes/minigames/sports/BattingTurn.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/floors/Bubbles.h"
#include "Classes/floors/Floor.h"
#include "Classes/minigames/sports/Athlete.h"
#include "Classes/minigames/sports/QuestReports.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/system/Device.h"

using namespace engine;
using namespace act;

constexpr float gaugeStart = 50; // on its picture
constexpr Vec2 verdictPlace{956, 380}, scorePlace{956, 310};
constexpr const char* gaugeSchedule = "gauge";

// Five pictures take half a second and the pause fills up the second, so that the body keeps step
// with followBall, 0.4 + 0.6.
Action batSwing(const Athlete& batter) { return sequence({batter.poses(2, 6, 0.1f), delay(0.5f)}); }

Action followBall() {
    return sequence({together({ease::sineOut(turnBy(0.4f, -12)), moveBy(0.4f, {2.5f, 0})}), delay(0.6f)});
}

static std::string buttonPicture(bool lit) {
    return inLanguage(lit ? "miniGame/Baseball/Minigame_Button_2" : "miniGame/Baseball/Minigame_Button_1");
}

BattingTurn::BattingTurn(Node& objects, Sprite& machine, int width, const Look& batter)
    : objects_(objects), machine_(machine.box()), width_(width) {
    batter_ = objects.put(make<Athlete>(Athlete::batter, batter), {.at = plate, .z = 219});
    // Mirrored, unlike the batters at the tees, to face the machine on the left.
    batter_->setScaleX(-storeyScale);
    batter_->run(forever(batter_->poses(1, 2, 0.25f)));
    // Sways in time with the two body pictures of 0.25 seconds each, and jumps back at the end of
    // a round.
    batter_->moveHead(
        forever(sequence({moveBy(0.25f, {-1.5f, 0}), delay(0.25f), moveBy(0.001f, {1.5f, 0})})));
    countDown(machine);
}

void BattingTurn::showGauge() {
    powerSign_ = make<Sprite>(pictureNamed("power.png"));
    put(powerSign_.get(), {.at = {machine_.x + 800 - powerSign_->size().w / 2, 150}, .anchor = byRight});
    powerSign_->setOpacity(127);
    swingButton_ = objects_.put(sprite(buttonPicture(false)), {.at = {machine_.x + 1250, 188}, .z = 130});
    gaugeBack_ = objects_.put(sprite("miniGame/Baseball/Baseball_Gauge_BG.png"),
                              {.at = {machine_.x + 1000, 288}, .z = 130});
    gaugeArrow_ = gaugeBack_->put(sprite("miniGame/Baseball/Baseball_Gauge_Arrow.png"),
                                  {.at = {gaugeStart, gaugeBack_->size().h / 2}});
}

// --- The pitch

void BattingTurn::countDown(Sprite& machine) {
    Sprite* bubble = machine.put(emptyBubble(), {.at = {machine_.w / 2, machine_.h / 2 + 100}, .z = 2});
    FrameAnimation digits{{pictureNamed("Three.png"), pictureNamed("Two.png"), pictureNamed("One.png")}, 1};
    bubble
        ->put(make<Sprite>(digits.frames.front()),
              {.at = {bubble->size().w / 2, bubble->size().h / 2 + 8}, .scale = 0.65f})
        ->run(frames(digits));
    bubble->run(sequence({delay(3), removeSelf()}));
    // The same three seconds as the three digits and the bubble; change them together.
    run(later(3, [this] { pitchingBall(); }));
}

void BattingTurn::pitchingBall() {
    // The ball flies further the further left the machine stands. At width 3 that is 440 + 660, at
    // width 5 it is 240 + 860: 1100 both times, plus the machine's own width. Width 6 flies as far
    // as width 5.
    const float reach = float(std::min(width_, 5));
    ball_ = put(make<Sprite>(pictureNamed("Ball.png")),
                {.at = {machine_.x + machine_.w, machine_.y + machine_.h - 60}});
    ballPitched_ = true;
    ball_->run(jumpBy(0.7f, {360 + 100 * reach, -75}, 20 * reach, 1));
    // The owner has the whole flight of 0.7 seconds to swing; a visitor swings at 0.5, while the
    // ball is still in the air.
    ball_->run(later(gaugeBack_ ? 0.7f : 0.5f, [this] { strikeAction(); }));
    if (!gaugeBack_) return;
    // The distance at the start, from which the gauge measures how far the ball has come.
    gaugeOffset_ = std::abs(powerSign_->position().x - ball_->position().x);
    schedule(gaugeSchedule, 0, [this](float dt) { selectStartingGauge(dt); });
}

// The arrow runs as the ball closes in on the mark, and stays at the end.
void BattingTurn::selectStartingGauge(float dt) {
    const float distance = std::abs(powerSign_->position().x - ball_->position().x);
    // 350 units closer make 100 on the gauge, unless gaugeLength caps it. As the distance has no
    // sign, it grows again beyond the mark; the test keeps a full gauge from falling back.
    if (gauge_ < sports::gaugeLength)
        gauge_ = std::min((gaugeOffset_ - distance) / 3.5f, sports::gaugeLength);
    gaugeArrow_->setX(gaugeStart + gauge_);
    if ((gaugeElapsed_ += dt) <= 0.1f) return;
    gaugeElapsed_ = 0;
    buttonLit_ = !buttonLit_;
    swingButton_->setFile(buttonPicture(buttonLit_));
}

// Does nothing before the pitch or after the strike. The gauge stops here, but the hit is decided
// from it only when strikeAction runs.
void BattingTurn::swing() {
    if (!ballPitched_) return;
    unschedule(gaugeSchedule);
    quests::count(condition::ownerPlayed);
    swingAnimation();
}

void BattingTurn::swingAnimation() {
    batter_->stopActions();
    batter_->run(batSwing(*batter_));
    batter_->moveHead(followBall());
    if (speak) batter_->head().run(sequence({delay(0.5f), call(speak)}));
    // Must stay longer than the 0.7 seconds of the pitch: after an early swing, ended would
    // otherwise report before hittingBall has set score_.
    endIn(1);
}

void BattingTurn::strikeAction() {
    ballPitched_ = false;
    unschedule(gaugeSchedule);
    // An owner's swing has set its own end already, which comes before this one: swung 0.2 seconds
    // into the pitch, it falls at 1.2 instead of 1.7. This one serves an owner who did not swing.
    gaugeBack_ ? endIn(1) : swingAnimation();
    hittingBall();
}

// --- The result

void BattingTurn::hittingBall() {
    if (!gaugeBack_) {
        // Drawn in a statement of its own, which fixes the order of the two throws. The owner's
        // throw below is an even number; no hit leaves score_ at 0.
        const int quality = dice().below(3);
        showHit(sports::visitorHit(quality, dice().below(3)));
    } else if (const auto hit = sports::ownHit(gauge_, 2 * dice().below(100))) {
        showHit(*hit);
    } else {
        showResult("miniGame/Baseball/Effect_Strike.png", verdictPlace, 0.9f);
    }
}

void BattingTurn::showHit(const sports::Hit& hit) {
    const bool homeRun = hit.score == sports::homeRun;
    score_ = hit.score;
    // Cuts off what is left of the pitch, so the ball flies on from where it is.
    ball_->stopActions();
    ball_->run(sequence({delay(0.05f), jumpBy(hit.seconds, hit.way, hit.height, 1)}));
    if (homeRun) showResult("miniGame/Baseball/Effect_Homerun.png", verdictPlace, 1.5f);
    showResult("miniGame/Baseball/Effect_Score.png", scorePlace, 1.5f);

    const bool korean = StoreVal::shared()->device_language == "kr";
    const TextStyle style{
        .size = 50, .color = homeRun ? Color{254, 236, 31} : white, .bold = true, .outlineWidth = 2};
    // Grows, shrinks and fades within 1.5 seconds, the time for which endIn keeps the turn alive.
    put(styledLabel(std::to_string(score_) + (korean ? "점" : " pts"), style), {.at = scorePlace, .z = 250})
        ->run(sequence({scaleTo(0.25f, 1.5f), scaleTo(0.25f, 1), fadeOut(1)}));
}

// The picture is faded but not removed; it goes when the turn does.
void BattingTurn::showResult(const char* picture, Vec2 place, float seconds) {
    put(sprite(picture), {.at = place, .z = 200})->run(fadeOut(seconds));
}

// Of several ends the first one counts: it takes the batter away, and the others with it.
void BattingTurn::endIn(float seconds) {
    const auto end = [this] {
        // A visitor's turn has no sign, gauge or button, hence the test. The arrow needs no
        // mention, as it hangs on the gauge.
        for (Sprite* piece : {ball_.get(), powerSign_.get(), gaugeBack_.get(), swingButton_.get()})
            if (piece) piece->remove();
        batter_->remove();
        run(sequence({delay(1.5f), removeSelf()}));
        ended(score_);
    };
    batter_->run(later(seconds, end));
}
