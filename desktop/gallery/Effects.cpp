// Shows that many screens share. Each leaves the stage after a while.

#include "Classes/StoreVal.h"
#include "Classes/ui/CustomScrollView.h"
#include "Classes/ui/shows/Effect.h"
#include "Classes/ui/widgets/Spinner.h"
#include "desktop/gallery/Gallery.h"
#include "engine/actions/Action.h"
#include "engine/scene/Label.h"
#include "tests/ui/FakeBuilding.h"

using namespace engine;

namespace gallery {

// A storey that says what it hears.
class Storey : public ColorLayer, public StoreyTouch {
public:
    explicit Storey(int number)
        : ColorLayer(number % 2 ? Color{250, 236, 214} : Color{236, 244, 226}, {2200, 480}) {
        // Storeys are 480 high and stand on one another from y = 90 up: number 1 begins at 570,
        // number 2 at 1050.
        setPosition(0, 480.0f * float(number) + 90);
        heard_ = make<Label>("storey " + std::to_string(number), "", 40);
        heard_->setTextColor(black);
        heard_->setPosition(1100, 440);
        add(heard_);
    }
    // The touch methods do nothing but change the label, so the last event heard stays readable.
    void getTouchBegan(Vec2) override { heard_->setText("pressed"); }
    void getTouchMoved(Vec2, bool left) override { heard_->setText(left ? "left" : "moved"); }
    void getTouchEnded(Vec2) override { heard_->setText("released"); }

private:
    // Belongs to the storey as its child.
    Label* heard_;
};

static void leaveAfter(Node& node, float seconds) {
    node.run(act::sequence({act::delay(seconds), act::removeSelf()}));
}

// Three storeys in the scenery of a season.
static CustomScrollView& buildingOn(Node& stage, float seconds, int eventState = 0, float scale = 5 / 6.0f) {
    // This state is shared and outlasts the show. Each building sets it again, and does so before
    // the view is made and its background drawn.
    StoreVal::shared()->eventState = eventState;
    auto* building = make<FakeBuilding>();
    auto* view = make<CustomScrollView>();
    // Lies behind the view at -1, dark for state 1 and sky blue otherwise.
    building->add(make<ColorLayer>(eventState == 1 ? Color{42, 40, 62} : Color{68, 176, 237}), -1);
    building->add(view, 0);
    stage.add(building);
    leaveAfter(*building, seconds);

    view->setSize({2200, 480});
    // A small scale such as 0.25 shows the whole house and needs a higher place than the close
    // view of 5/6.
    view->setPosition(-460, scale < 0.5f ? -68 : -440);
    view->setScale(scale);
    view->setViewMode();
    // Set before the loop, which reads it as its bound, and before createLineBG.
    view->maxFloor = 3;
    // Storey 2, for example, gets level 5 and the number 2.
    for (int i = 1; i <= view->maxFloor; ++i) view->add(make<Storey>(i), i + 3, i);
    view->createLineBG();
    return *view;
}

static Show season(std::string name, int eventState, float scale) {
    return {std::move(name), [=](Node& stage) {
                // The building stays for ten seconds. Snow comes anew every half second from a
                // timer on the view itself, so the reference it captures is to its own node.
                CustomScrollView& view = buildingOn(stage, 10, eventState, scale);
                view.createCloud();
                view.schedule("snow", 0.5f, [&view](float) { view.createSnow(); });
            }};
}

using Earned = void (Effect::*)(Node&, Vec2, int, int, int);
// Serves the Effect methods that share this signature: the member pointer is called on the shared
// Effect with a new building of four seconds. Place and remaining numbers are fixed; callers
// choose the method and the gold.
static Show earned(std::string name, Earned show, int gold) {
    return {std::move(name), [=](Node& stage) {
                (Effect::shared()->*show)(buildingOn(stage, 4), {1100, 200}, 1, gold, 20);
            }};
}

using Won = void (Effect::*)(Node&, Vec2, int);
// The same for methods that take no amounts, on a building of three seconds.
static Show won(std::string name, Won show) {
    return {std::move(name), [=](Node& stage) {
                (Effect::shared()->*show)(buildingOn(stage, 3), {1100, 200}, 1);
            }};
}

static void showBursts(Node& stage) {
    // Loaded before the first burst is created.
    pictures().loadAtlas("Effect/Vozazi/State.plist");
    Vec2 place{150, 330};
    for (auto burst : {&Effect::createPangEffect, &Effect::createPangEffect2, &Effect::createPang2Effect,
                       &Effect::createTouch1Effect, &Effect::createTouch2Effect, &Effect::createCoffeeEffect,
                       &Effect::createJuice1Effect, &Effect::createJuice2Effect, &Effect::createGoodEffect}) {
        // The node gives the burst its place, and the sprite within it is what the burst works on.
        // Both go together after two seconds.
        auto* customer = make<Node>();
        customer->setPosition(place);
        stage.add(customer);
        leaveAfter(*customer, 2);
        auto* sprite = make<Sprite>();
        customer->add(sprite);
        (Effect::shared()->*burst)(*sprite);
        // Steps of 240 lead from 150 to 1110, which is past 1100, so five bursts stand in the
        // upper row and the other four start again at y = 180.
        place = place.x < 1100 ? place + Vec2{240, 0} : Vec2{150, 180};
    }
}

static void showPayment(Node& stage) {
    // These references hold the coins through the call below, whatever it does with them on the
    // stage.
    Ref<Sprite> coins[3];
    for (int i = 0; i < 3; ++i) {
        coins[i] = Sprite::frame("CoinEffect_1.png");
        // The coins are stacked 10 apart, at 522.5, 532.5 and 542.5.
        coins[i]->setPosition(640, 522.5f + 10 * float(i));
        stage.add(coins[i]);
    }
    // No leaveAfter is set for the coins, so their end is left to this effect.
    Effect::shared()->takeMoneyByCustomer(*coins[0], *coins[1], *coins[2]);
}

static void showEventPoint(Node& stage) {
    // The point is placed in the coordinates of the scaled view, not of the screen, and goes with
    // the building after two seconds at the latest.
    Node* point =
        buildingOn(stage, 2).put(Sprite::file("UI/Dialog/Event/event_flower_Point.png"), {.at = {1100, 800}});
    Effect::shared()->moveFromflowerSpriteToUI(*point);
}

static void showFaces(Node& stage) {
    for (int kind = 1; kind <= 8; ++kind) {
        // The effect returns a node that isn't on the stage yet, together with the time it needs;
        // each face therefore leaves at its own moment.
        const SceneShow face = Effect::shared()->scene_person_face(1, kind);
        // Eight faces in one row, from x = 160 to 160 + 7 * 137 = 1119.
        face.node->setPosition(160 + 137.0f * float(kind - 1), 360);
        stage.add(face.node);
        leaveAfter(*face.node, face.seconds);
    }
}

static void showSpinner(Node& stage) {
    auto* spinner = make<Spinner>();
    stage.add(spinner);
    // The call does nothing. Its capture is there to hold what turn() returns, which is fetched
    // while the sequence is built and lives as long as the sequence.
    spinner->run(act::sequence({act::call([turn = spinner->turn()] {}), act::delay(2), act::removeSelf()}));
}

static const Page effects{"Effects",
                          {
                              season("building", 0, 5 / 6.0f),
                              season("from far away", 0, 0.25f),
                              season("at Halloween", 1, 0.25f),
                              season("in spring", 4, 0.25f),
                              earned("earned 9 gold", &Effect::getMoneyAndExp, 9),
                              earned("earned 2000 gold", &Effect::getMoneyAndExp_Up, 2000),
                              earned("helped a friend", &Effect::getMoneyAndExp_FromHelp, 150),
                              won("won a box", &Effect::getRandombox_FromHelp),
                              won("won an event point", &Effect::get_Event_FromHelp),
                              {"an event point flies", showEventPoint},
                              {"bursts", showBursts},
                              {"payment", showPayment},
                              {"faces", showFaces},
                              {"busy", showSpinner},
                          }};

} // namespace gallery
