#include "Classes/BuildingScene.h"

#include "Classes/building/BuildingTick.h"
#include "Classes/building/ScreenTable.h"
#include "Classes/building/StoreyMaker.h"
#include "Classes/building/hud/CustomUIView.h"
#include "Classes/building/load/LoadChain.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/CustomScrollView.h"
#include "engine/Loop.h"

using namespace engine;

struct BuildingScene::Shown {
    explicit Shown(BuildingScene& scene)
        : view(make<CustomScrollView>()), display(make<CustomUIView>(scene)),
          storeys(scene, *view, makeStorey), screens(scene),
          chain(scene, *display, [&scene] { scene.stand(); }), tick(scene, *display) {}

    Ref<CustomScrollView> view;
    Ref<CustomUIView> display;
    Storeys storeys;
    ScreenTable screens;
    LoadChain chain;
    BuildingTick tick;
};

BuildingScene* BuildingScene::create(const std::string& userId, bool isOwner) {
    auto* scene = make<BuildingScene>();
    scene->init(userId, isOwner);
    return scene;
}

BuildingScene::BuildingScene() : ColorLayer(Color{68, 176, 237}) { setName(Building::name); }

BuildingScene::~BuildingScene() = default;

void BuildingScene::init(const std::string& userId, bool isOwner) {
    if (shown_) {
        shown_->view->remove();
        shown_->display->remove();
        // One of its own functions may have asked for this.
        loop().atFrameEnd([before = shown_] {});
    }
    buildingChanged();
    session().begin(userId, isOwner);
    gate_ = {};
    cur_state = modeBuilding;
    shown_ = std::make_shared<Shown>(*this);
    shown_->view->setSize({2200, 480});
    shown_->view->setScale(0.8333333f);
    shown_->view->setX(-460);
    add(shown_->view, 0);
    add(shown_->display, 100);
    unschedule("tick");
    schedule("frame", 1 / 60.0f, [this](float) { shown_->chain.frame(); });
}

void BuildingScene::stand() {
    unschedule("frame");
    schedule("tick", 1 / 30.0f, [this](float dt) { shown_->tick.tick(dt); });
    setMode(modeBuilding);
}

void BuildingScene::setMode(int mode) {
    cur_state = mode;
    shown_->display->showMode(mode);
    shown_->storeys.showMode(mode);
}

void BuildingScene::mainMenuAction(bool open) { shown_->display->mainMenuAction(open); }

Hold BuildingScene::hold(Wait) { return nullptr; }

Node* BuildingScene::display() { return shown_->display; }

Storeys& BuildingScene::storeys() { return shown_->storeys; }

Screens& BuildingScene::screens() { return shown_->screens; }

void BuildingScene::goTo(const Visit&) {}

void BuildingScene::freeze() { unscheduleAll(); }

void BuildingScene::goStartScene() {}
