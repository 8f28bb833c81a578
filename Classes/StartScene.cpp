/*
 * Runs the start of the game as a chain of steps kept in step_. The end of the splash, the
 * 30-per-second tick and callbacks from the loaders each move it on: resources, then the lines of
 * the screen, then the atlases, then the request for the Google account. The answer goes to
 * signIn_, which ends either in openAccountCreation() or in goBuilding(), and both lead to
 * openBuilding().
 */
#include "Classes/StartScene.h"

#include "Classes/BuildingScene.h"
#include "Classes/Menu/account/IdCheck.h"
#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/player/GameClock.h"
#include "Classes/data/rules/Session.h"
#include "Classes/platform/Addresses.h"
#include "Classes/platform/Platform.h"
#include "Classes/start/Maintenance.h"
#include "Classes/start/StartNotice.h"
#include "Classes/start/Traces.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/DebugBox.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "engine/actions/Action.h"
#include "engine/system/Log.h"

using namespace engine;

Scene* StartScene::scene() {
    auto* scene = make<Scene>();
    scene->add(create(), 2, 2);
    return scene;
}

StartScene::StartScene()
    : ColorLayer(white), signIn_(*this, view_,
                                 {.createAccount = [this] { openAccountCreation(); },
                                  .enterBuilding = [this] { goBuilding(); }}) {
    setName("StartScene");
    events().observe(this, "getgmail", [this](const std::any& account) {
        // An earlier report is asked for again when its time has come.
        if (step_ == Step::SigningIn) signIn_.getGmail(std::any_cast<std::string>(account));
    });
    view_.showSplash([this] { startGame(); });
    schedule("tick", 1 / 30.0f, [this](float dt) { tick(dt); });
    sendErrorLog();
    sequence_.begin();
}

void StartScene::onEnter() {
    ColorLayer::onEnter();
    listen(TouchListener{.began = [this](const Touches& touches) { touched(touches.front()->at()); }});
    listenBack([this] { Key_Released(); });
    // Changes of the game before may still wait.
    listen("time_check", [] {
        // Without a session id there is nobody signed in, and the event is ignored.
        if (!StoreVal::shared()->ms_sessionID.empty()) gameClock().returned();
    });
}

// --- One step after the other

void StartScene::tick(float dt) {
    sequence_.tick(dt);
    // Two things must have happened, in either order: the splash is over and the sequence is
    // ready.
    if (step_ == Step::Splashed && sequence_.ready()) {
        // The step changes before the call, so that the next tick does not start the loading again
        // and a callback that comes at once is not overwritten.
        step_ = Step::LoadingResources;
        // One call of loadNext() per tick spreads the atlases over many frames, so the screen
        // keeps being drawn. The tick ends itself once loadNext() returns false.
        resources_.confirmLoadResource(sequence_.contentFolder(), [this] { createUI(); });
    } else if (step_ == Step::LoadingAtlases && !atlases_.loadNext()) {
        unschedule("tick");
        run(act::call([this] { returnGoogleId(); }));
    }
}

void StartScene::startGame() {
    setTouchEnabled(true);
    step_ = Step::Splashed;
}

void StartScene::createUI() {
    view_.createUI();
    // goBuilding() leaves the last player's id in this file; where there is none, the text is
    // empty.
    view_.setPlayer(savedText("preId.txt").value_or(""));
    step_ = Step::LoadingAtlases;
}

// The phone answers when it likes, by "getgmail".
void StartScene::returnGoogleId() {
    // Set before the phone is asked, because the "getgmail" observer drops answers that arrive in
    // any other step.
    step_ = Step::SigningIn;
    callActivity("returnGoogleId");
}

void StartScene::openAccountCreation() {
    if (Node* question = child(Building::leaveQuestion)) question->remove();
    setColor({60, 60, 60});
    view_.removeLines();
    setTouchEnabled(false);
    add(IdCheck::create([this] { openBuilding(); }), 10);
    // A new account shares nothing with whoever played here before, so the cache goes without the
    // comparison that txt_check makes.
    Cabinet::shared()->removeAllFile();
}

void StartScene::goBuilding() {
    const std::string& player = StoreVal::shared()->kakaoId;
    // Both checks belong before openBuilding(), so that the building does not start on another
    // player's cached data. A different player id wipes the whole cache; a login mark other than
    // "loading" wipes only what is not needed.
    StoreVal::txt_check("preId.txt", player);
    StoreVal::txt_check("login.txt", "loading");
    view_.showEntering();
    setTouchEnabled(false);
    log("%s", player.c_str());
    openBuilding();
    gameClock().load_current_time(false);
    session().isFirstBuildingScene = true;
}

// This screen covers it until it has loaded, and is then removed by it.
void StartScene::openBuilding() {
    // scene() puts this screen at 2 and the building goes in at 1, so it loads underneath.
    parent()->add(BuildingScene::create(StoreVal::shared()->kakaoId, true), 1, 1);
}

// --- Touches and the back key

void StartScene::touched(Vec2 place) const {
    if (touchEnabled_ && (StartNotice::on(*this) || signIn_.hasAnswer())) maintain(place);
}

void StartScene::Key_Released() {
    // With touches off, as during account creation and on entering, the back key does nothing
    // either.
    if (!touchEnabled_ || DebugBox::isOpen() || !popups().ownsBack(nullptr)) return;
    log("create_infobox");
    InfoBox* question = InfoBox::create();
    question->SetUI_End();
    // The tag lets openAccountCreation() find the question and remove it.
    add(question, Building::leaveQuestion, Building::leaveQuestion);
}
