/*
 * Runs the screen of one building, the player's own or a visited one, by wiring together parts
 * that do the work. init empties the scene and builds a new Shown; its load chain runs every frame
 * until it calls stand, which opens the gate and starts the slower tick. Touches pass the gate and
 * the scrolling before the host hears of them. The gate and cur_state belong to the scene and are
 * reset by init, while everything in Shown is replaced as a whole.
 */
#include "Classes/BuildingScene.h"

#include "Classes/AppDelegate.h"
#include "Classes/StoreVal.h"
#include "Classes/building/BuildingQuests.h"
#include "Classes/building/BuildingTick.h"
#include "Classes/building/Host.h"
#include "Classes/building/ScreenTable.h"
#include "Classes/building/Scrolling.h"
#include "Classes/building/StoreyMaker.h"
#include "Classes/building/Visits.h"
#include "Classes/building/hud/CustomUIView.h"
#include "Classes/building/load/LoadChain.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/player/GameClock.h"
#include "Classes/data/player/OptionFile.h"
#include "Classes/data/rules/Badges.h"
#include "Classes/data/rules/Chat.h"
#include "Classes/data/rules/FriendHelp.h"
#include "Classes/data/rules/Seasons.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Floor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/tutorials/Tutorials.h"
#include "Classes/ui/CustomScrollView.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "Classes/ui/widgets/Spinner.h"
#include "engine/Loop.h"
#include "engine/actions/Action.h"
#include "engine/system/Http.h"
#include "engine/system/Log.h"
#include "engine/system/Sound.h"

using namespace engine;

namespace {

CustomScrollView* makeView() {
    auto* view = make<CustomScrollView>();
    view->setSize({Floor::width, Floor::height});
    view->setScale(0.8333333f);
    view->setX(-460);
    return view;
}

// Above everything, it tells the gate of each touch before anyone asks about it.
Node* makeLookout(TouchGate& gate) {
    // The lookout only records touches in the gate. It is added with the highest order there is,
    // so the gate's record is up to date when other listeners ask it.
    auto* lookout = make<Node>();
    lookout->listen(TouchListener{.began =
                                      [&gate](const Touches& touches) {
                                          for (const auto& touch : touches) gate.pressed(*touch);
                                      },
                                  .moved =
                                      [&gate](const Touches& touches) {
                                          for (const auto& touch : touches) gate.moved(*touch);
                                      }});
    return lookout;
}

void startMusic() {
    const StoreVal& store = *StoreVal::shared();
    // The stored volumes are percentages and the sound system takes a fraction: 50 becomes 0.5.
    sound().setMusicVolume(float(store.bgSound) / 100);
    sound().setEffectsVolume(float(store.effectSound) / 100);
    StoreVal::playBackgroundMusic();
}

Color sky() { return season().scenery == Season::halloween ? Color{42, 40, 62} : Color{68, 176, 237}; }

} // namespace

// The order of the members matters, as they are built in the order of declaration: the spinner and
// the quests must exist before the tick that refers to them, and the tutorials before the quests.
// While the constructor runs, the scene's shown_ is still the former one, or null the first time,
// so the parts must not reach each other through the scene here.
struct BuildingScene::Shown {
    explicit Shown(BuildingScene& scene)
        : view(makeView()), display(make<CustomUIView>(scene)), storeys(scene, *view, makeStorey),
          screens(scene), chain(scene, *display, [&scene] { scene.stand(); }), tutorials(scene),
          quests(scene, tutorials), tick(scene, *display, *spinner, quests),
          scrolling(*view, scene.gate_, [this](int number) { storeys.setInView(number); }), host(scene) {}

    Ref<CustomScrollView> view;
    Ref<CustomUIView> display;
    Ref<Spinner> spinner = make<Spinner>();
    Storeys storeys;
    ScreenTable screens;
    LoadChain chain;
    Tutorials tutorials;
    BuildingQuests quests;
    BuildingTick tick;
    Scrolling scrolling;
    Host host;
};

// --- Life

BuildingScene* BuildingScene::create(const std::string& userId, bool isOwner) {
    auto* scene = make<BuildingScene>();
    scene->init(userId, isOwner);
    return scene;
}

BuildingScene::BuildingScene() : ColorLayer(sky()) { setName(Building::name); }

BuildingScene::~BuildingScene() = default;

// Serves the first building and every later one. The old parts are cleared first, then the shared
// state of session, chat and badges is set for the new player, and only then are the new parts
// built, since they may read it. The captured copy of shown_ keeps the old parts alive until the
// frame ends.
void BuildingScene::init(const std::string& userId, bool isOwner) {
    clear();
    // One of its own functions may have asked for this.
    loop().atFrameEnd([before = shown_] {});
    buildingChanged();
    session().begin(userId, isOwner);
    session().canHelp = !isOwner && friendHelp::allowedAt(userId);
    chat().leave();
    badges::forgetNotices(); // the badges are loaded anew, without those that only the game has raised
    // A fresh gate also lifts an earlier freeze; without it stand would return early.
    gate_ = {};
    cur_state = modeBuilding;
    setColor(sky());
    option_txt_check();
    startMusic();

    shown_ = std::make_shared<Shown>(*this);
    add(shown_->view, 0);
    add(shown_->display, 100);
    add(shown_->spinner, 9999);
    add(makeLookout(gate_), std::numeric_limits<int>::max());
    // Drives the loading only. stand takes this schedule away by its name.
    schedule("frame", 1 / 60.0f, [this](float) { shown_->chain.frame(); });
}

void BuildingScene::clear() {
    unscheduleAll();
    stopActions();
    removeAll();
}

void BuildingScene::onEnter() {
    ColorLayer::onEnter();
    // The listeners look up shown_ at each call, so they reach the current parts after init has
    // replaced them. shown_ must be set before the first touch, which create ensures by calling
    // init.
    listen(TouchListener{
        .began = [this](const Touches& touches) { shown_->scrolling.began(touches); },
        .moved = [this](const Touches& touches) { shown_->scrolling.moved(touches); },
        .ended = [this](const Touches& touches) { onTouchesEnded(touches); },
        .cancelled = [this](const Touches& touches) { shown_->scrolling.cancelled(touches); },
    });
    // At once, as changes wait for its answer.
    listen("time_check", [] { gameClock().returned(); });
    // Only the owner's chat is reconnected, and as an action, not within the announcement itself.
    listen("chat_check", [this] {
        if (session().isOwner) run(act::call([] { chat().reconnectChattingServer(); }));
    });
    listenBack([this] { Key_Released(); });
    // The callback is kept in one static place and may outlive this scene. So it captures nothing
    // and looks for the building by name in the running scene.
    AppDelegate::onResignActive([](Scene& scene) {
        if (auto* building = scene.child<BuildingScene>(Building::name))
            building->shown_->scrolling.dropFingers();
    });
}

// The load chain calls this when it is done. A visited building gets its host, the player's own
// gets chat and quests.
void BuildingScene::stand() {
    unschedule("frame");
    http().setReadTimeout(20); // the loading may have been slower
    // The building may have been frozen while it was loading; then neither the tick nor the chat
    // may start.
    if (gate_.state == TouchGate::State::frozen) return;
    gate_.state = TouchGate::State::standing;
    if (session().isOwner) chat().reconnectChattingServer();
    if (session().isOwner) shown_->quests.begin();
    schedule("tick", 1 / 30.0f, [this](float dt) { shown_->tick.tick(dt); });
    if (!session().isOwner) shown_->host.appear();
}

void BuildingScene::freeze() {
    gate_.state = TouchGate::State::frozen;
    unscheduleAll();
    shown_->display->setVisible(false);
}

// After remove the scene may have lost its last holder, so the lines that follow touch only global
// state.
void BuildingScene::goStartScene() {
    freeze();
    clear();
    remove();
    session() = {}; // the next player may be another
    chat() = {};
}

// --- Modes, waits and input

void BuildingScene::setMode(int mode) {
    // The mode is stored even when it lies outside the range checked below. Only modes from
    // modeBuilding up to, but not including, modeReturn change the gate, the display and the
    // storeys.
    cur_state = mode;
    log("setMode cur_state = %d", mode);
    if (mode < modeBuilding || mode >= modeReturn) return;
    gate_.setMode(mode);
    shown_->scrolling.dropFingers();
    shown_->display->showMode(mode);
    shown_->storeys.showMode(mode);
    if (mode == modeBuilding) run(later(1, [this] { gate_.set_chat_touch(true); }));
}

void BuildingScene::mainMenuAction(bool open) { shown_->display->mainMenuAction(open); }

Hold BuildingScene::hold(Wait wait) {
    // Wait::deaf takes no spinner, Wait::turning leaves the gate open, and any other wait does
    // both. Both holds end together, when the last copy of the result is gone.
    return std::make_shared<std::pair<Hold, Hold>>(wait == Wait::deaf ? nullptr : shown_->spinner->turn(),
                                                   wait == Wait::turning ? nullptr : gate_.hold());
}

void BuildingScene::onTouchesEnded(const Touches& touches) {
    // Scrolling hears of the end first. The host is told only if the gate grants the scene this
    // touch, and only of the first finger.
    shown_->scrolling.ended(touches);
    if (gate_.hears(Hearer::scene, *touches.front())) shown_->host.released(touches.front()->at());
}

// The back key asks whether to leave the game.
void BuildingScene::Key_Released() {
    // The question comes only in the player's own building and in its plain mode, when neither the
    // popups nor the gate stand in the way.
    if (!popups().ownsBack(nullptr) || !gate_.hearsBack() || !session().isOwner || cur_state != modeBuilding)
        return;
    log("create_infobox");
    InfoBox* question = InfoBox::create();
    question->SetUI_End();
    add(question, leaveQuestion, leaveQuestion);
}

// --- The way to the rest

Node* BuildingScene::display() { return shown_->display; }

// This reference, like those to the screens and tutorials, is good only for the current building.
// Ask again after init instead of keeping it.
Storeys& BuildingScene::storeys() { return shown_->storeys; }

Screens& BuildingScene::screens() { return shown_->screens; }

// shown_ is tested because the parts may ask while the first Shown is still being built. Null
// means that no tutorial is running.
Guide* BuildingScene::guide() { return shown_ && shown_->tutorials.running() ? &shown_->tutorials : nullptr; }

Tutorials& BuildingScene::tutorials() { return shown_->tutorials; }

// The same scene is used again: travel receives init as the way to show the building it arrives
// at.
void BuildingScene::goTo(const Visit& visit) {
    travel(*this, visit, [this](const std::string& userId, bool isOwner) { init(userId, isOwner); });
}
