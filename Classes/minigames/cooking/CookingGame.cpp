/*
 * Carries a cooking game from its count-in to the result and out again. phase_ moves from counting
 * to counted, by way of lesson when guided, then to playing and over, and it decides whether
 * touches, pause and continue have an effect. While playing, a tick every 0.1 s moves round_ on,
 * and round_ reports back through the Stage methods. Pausing takes that tick away and puts it back
 * later. When the round is over, its result is booked and shown, and the player leaves for the
 * building or, for a heart, starts a new game.
 */
#include "Classes/minigames/cooking/CookingGame.h"

#include "Classes/StoreVal.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/CardPlaces.h"
#include "Classes/data/rules/Hearts.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/shop/Customers.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/platform/Platform.h"
#include "Classes/ui/Guide.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/DebugBox.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/system/Log.h"
#include "engine/system/Sound.h"

using namespace engine;

namespace cooking {

namespace {

constexpr int lockTag = 1, dialogZ = 300;

// The constructor loads this list and onExit unloads it. Both have to get it from here, so that
// what is loaded and what is released stay the same.
std::vector<const char*> atlasesOf(const GameStyle& style) {
    std::vector all{"Effect/UI/TimeAtlas.plist", "Effect/Vozazi/State.plist",
                    "Effect/Vozazi/TimeCaution.plist", "Vozazi/StateAtlas.plist"};
    all.insert(all.end(), style.atlases.begin(), style.atlases.end());
    return all;
}

const Card* tycoonOf(const Setup& setup) { return CardManager::shared()->getCard_uId(setup.tycoonUuid); }

void playBuildingMusic() {
    sound().stopMusic();
    StoreVal::playBackgroundMusic();
}

} // namespace

// round_ is declared before setup_ and style_ and is therefore built first, so its arguments must
// come from the parameters and not from those members. The kitchen's own part does not exist yet
// during this constructor, so nothing called from here may count on its press or drawOrder. The
// style is kept by reference and has to outlive the game.
CookingGame::CookingGame(const Setup& setup, const GameStyle& style)
    : round_(rulesOf(setup.kind), tycoonOf(setup), setup.pulling, *this), setup_(setup), style_(style) {
    setName(style.name);
    // A missing atlas is logged and the game goes on without it. Loading comes before buildFrame,
    // which asks for its pictures by name.
    for (const char* atlas : atlasesOf(style))
        if (!pictures().loadAtlas(atlas)) log("%s is not existed", atlas);
    buildFrame();
    countIn();
}

// The z values make room for the customers: the wall has 1 and the counter 10, while a figure gets
// 2 + seat, so seat 3 stands at 5, before the wall and behind the counter.
void CookingGame::buildFrame() {
    const std::string backdrop = std::string("BG_") + style_.backdrop;
    Sprite* wall = putPicture(*this, backdrop + "_Top1.png", {.anchor = byCorner, .z = 1});
    counter_ = putPicture(*this, backdrop + "_Bottom1.png", {.anchor = byCorner, .z = 10});
    clock_ = wall->put(make<TimeTable>(style_.clock), {.at = {90, 630}, .z = 1});
    putPicture(*wall, "Vozazi/Money.png", {.at = {90, 510}});
    money_ = wall->put(styledLabel("0", {.size = 28, .color = white}), {.at = {105, 510}});
    // pauseGame refuses when there is no stop button, so leaving it out is what keeps a guided
    // game free of pauses, also after its lesson has ended.
    if (!setup_.guided) stopButton_ = putPicture(*this, "Vozazi/Stop.png", {.at = {1220, 660}, .z = 20});

    caution_ = putPicture(*this, "timeCaution_1_.png", {.at = screenMiddle, .z = 20});
    caution_->setVisible(false);
    // The flipbook runs from the start, hidden; tick and the end of the round just switch its
    // visibility.
    caution_->run(act::forever(flipbook("timeCaution_", "2321", 0.08f, "_.png")));
}

void CookingGame::onEnter() {
    UpperLayer::onEnter();
    // Each finger counts, also while another is still down: the game is played with two thumbs.
    listen(TouchListener{.began = [this](const Touches& touches) { pressed(*touches.front()); }});
    listen("vozazi_pause", [this] { pauseGame(); });
    // The app's return has let the music go on.
    listen("time_check", [this] {
        if (pauseMenu_) sound().pauseMusic();
    });
}

void CookingGame::onExit() {
    for (const char* atlas : atlasesOf(style_)) pictures().unloadAtlas(atlas);
    UpperLayer::onExit();
}

// --- From the count-in to the result

void CookingGame::countIn() {
    sound().stopMusic();
    sounds::play(sounds::readyStart);
    putPicture(*this, "START_READY_1.png", {.at = screenMiddle, .z = 21})
        ->run(
            act::sequence({flipbook("START_READY_", style_.signFrames, 0.12f), act::delay(0.5f),
                           flipbook("START_START_", style_.signFrames, 0.12f), act::call([this](Node& sign) {
                               sign.remove();
                               // The sign plays on while the pause menu is open. If it ends then,
                               // the phase stays at counted and Button_continue calls goAction
                               // instead. If the player continues earlier, the phase is still
                               // counting and the sign itself starts play.
                               phase_ = counted;
                               if (!pauseMenu_) goAction();
                           })}));
    if (style_.circle == GameStyle::noCircle) return;
    circle_ = putPicture(*this, "UI/LoadingCircle.png", {.at = screenMiddle, .z = 20});
    if (style_.circle == GameStyle::turningCircle) circle_->run(act::forever(act::turnBy(0.6f, 360)));
}

void CookingGame::goAction() {
    if (circle_) circle_->remove();
    // The music starts here or in finishTutorialAndStartGame, depending on lessonMusic, so that a
    // guided game starts it once.
    if (!setup_.guided || style_.lessonMusic) sound().playMusic(sounds::hurryMusic);
    if (!setup_.guided) return startClock();
    phase_ = lesson;
    round_.beginLesson();
    setTutorialNextPage();
}

void CookingGame::setTutorialNextPage() {
    if (Guide* guide = building() ? building()->guide() : nullptr) guide->advance();
}

void CookingGame::finishTutorialAndStartGame() {
    // A second call finds the phase at playing and does nothing, so the clock cannot be started
    // twice. The money stays because round_ goes on as it is, with just inLesson cleared.
    if (phase_ != lesson) return;
    round_.inLesson = false;
    if (!style_.lessonMusic) sound().playMusic(sounds::hurryMusic);
    if (building()) building()->setMode(modeFull);
    setTouchEnabled(true);
    startClock();
}

// Serves both the first start and the return from a pause, since pauseGame has unscheduled the
// tick.
void CookingGame::startClock() {
    phase_ = playing;
    clock_->start();
    schedule("tick", 0.1f, [this](float dt) { tick(dt); });
}

void CookingGame::tick(float dt) {
    round_.tick(dt);
    if (!round_.over()) {
        clock_->show(round_.elapsed);
        if (TimeTable::hurries(round_.elapsed)) caution_->setVisible(true);
        return;
    }
    // Unscheduling the tick along with the change of phase makes this ending run once.
    phase_ = over;
    unschedule("tick");
    // This also ends a lock set by lockFor. It must stay ahead of the run() below, or the step to
    // TimeOver would be stopped with the rest.
    stopActions(); // what was still being made is not served
    sound().stopMusic();
    sounds::play(sounds::timeOver);
    clock_->stop();
    caution_->setVisible(false);
    timeUp();
    flash(*this, "OVER_", style_.signFrames, 0.16f, {.at = screenMiddle, .z = 30});
    run(later(0.9f, [this] { TimeOver(); }));
}

void CookingGame::TimeOver() {
    sound().playMusic(sounds::resultMusic);
    const Result result = bookResult(round_, setup_.tycoonUuid, setup_.floor);
    // The board may wait in vain for the answers, but is seen first.
    run(later(5, [this] { boxHeld_ = nullptr; }));
    const auto again = [this] {
        // A new level brings all hearts, but only the building can announce it.
        const StoreVal& store = *StoreVal::shared();
        // The condition is the whole "level up and no hearts". With a new level and 0 hearts the
        // player goes back to the building; with a new level and 2 hearts the question about a
        // retry comes as usual.
        store.isLevelUp && !store.ticket ? leaveResult() : askRetry();
    };
    add(make<ResultBoard>(
            style_.board, round_, result, tycoonOf(setup_), [this] { leaveResult(); }, again),
        dialogZ);
}

// --- Touches and the pause

bool CookingGame::playable() const { return phase_ == playing && !lockedUntilExit_ && !acting(lockTag); }

// The lock is nothing but a delay action with a tag. playable() asks whether it is still running,
// so no flag has to be reset afterwards.
void CookingGame::lockFor(float seconds) { run(act::delay(seconds), lockTag); }

// The stop button is behind playable() too, so it does not answer during a lock, a lesson or the
// count-in. round_.running() holds back just the kitchen's press.
void CookingGame::pressed(Touch& touch) {
    if (!popups().owns(this, touch) || touch.byWheel() || DebugBox::isOpen()) return;
    if (!touchEnabled() || !playable()) return;
    if (stopButton_ && stopButton_->box().contains(touch.at()))
        pauseGame();
    else if (round_.running())
        press(touch.at());
}

void CookingGame::backPressed() {
    // With backWhileLocked the back key can pause during the count-in or a lock as well. pauseGame
    // still turns down a game that is over or already paused.
    if (playable() || style_.backWhileLocked) pauseGame();
}

// Only the clock and the music stand still: what is on the fire goes on.
bool CookingGame::pauseGame() {
    if (!stopButton_ || pauseMenu_ || phase_ == over) return false;
    unschedule("tick");
    sound().pauseMusic();
    round_.pause();
    pauseMenu_ =
        make<PauseMenu>([this] { Button_continue(); }, [this] { askRetry(); }, [this] { askQuit(); });
    add(pauseMenu_, dialogZ);
    return true;
}

void CookingGame::Button_continue() {
    if (!pauseMenu_) return;
    // pauseMenu_ is emptied before the menu closes, so whatever the closing sets off sees a game
    // that is no longer paused, and a second call returns above.
    std::exchange(pauseMenu_, nullptr)->close(modeKept);
    round_.resume();
    sound().resumeMusic();
    if (phase_ == counted)
        goAction();
    else if (phase_ == playing)
        startClock();
}

// --- The ways out

void CookingGame::ask(const char* question, std::function<void()> yes) {
    ConfirmBox::ask(this, {.text = question}, std::move(yes));
}

// After a lesson nobody may be left to cook.
void CookingGame::askRetry() {
    // Without a card in the tycoon's slot there is nobody to play with, so the way leads to the
    // placing of cards for this storey instead of to the question.
    if (!cards::onFloor(setup_.floor, cards::tycoonSlot))
        return leaveFor(screen::Cards{.view = screen::Cards::placement, .floor = setup_.floor});
    ask("vozazi_restart_notice", [this] { retry_Start(); });
}

void CookingGame::askQuit() {
    ask("vozazi_quit_notice", [this] { close(modeBuilding); });
    // closing() plays the building's music too; the flag just brings it forward to the moment of
    // the question.
    if (style_.quitEndsMusicAtOnce) playBuildingMusic();
}

// On the first shop of this kind, whichever was played on.
void CookingGame::retry_Start() {
    Building* stage = building();
    if (!stage) return;
    // Both checks come before the heart is spent, so a retry without hearts or without a matching
    // shop costs nothing and leaves this screen open.
    if (const int hearts = StoreVal::shared()->ticket; hearts < 1) {
        log("can't Play Vozazi, Heart = %i", hearts);
        return InfoBox::over(*stage).SetUI();
    }
    const auto storeys = stage->storeys().all();
    const auto shop = std::ranges::find(storeys, setup_.kind, &GameFloor::getVozazi);
    if (shop == storeys.end()) return;

    hearts::spend();
    countPlay(round_.rules);
    // The callback is taken out before close(), so that it passes to the new game and this one no
    // longer holds it. stage was fetched at the top because the new screen is opened after this
    // one has closed.
    auto afterwards = std::exchange(closed, nullptr);
    close(modeKept);
    stage->screens().open(screen::Cooking{.floor = (*shop)->getLevel()}, std::move(afterwards));
}

void CookingGame::closing() {
    playBuildingMusic();
    if (auto* shop = building() ? building()->storeys().shopAt(setup_.floor) : nullptr)
        shop->customers().order_box_setVisable(true);
}

void CookingGame::leaveResult() {
    reportBestScore(round_.rules);
    // The action runs on the building's node and not on this layer, which is closed right below.
    if (building() && StoreVal::shared()->isAddmob)
        building()->node()->run(act::call([] { callActivity("displayInterstitial"); }));
    close(modeBuilding);
    session().recordChanged();
}

void CookingGame::leaveFor(const Destination& place) {
    // The building is looked up before close(), since this layer may not be attached to it
    // afterwards.
    Building* stage = building();
    close(modeBuilding);
    if (stage) stage->screens().open(place);
}

} // namespace cooking
