/*
 * Keeps one look at a time on a stand, with bubbles for coins, a friend and the set-up. Each look
 * starts with clear(), which drops the former show node, and sets `look_` only after that, since
 * clear() resets it. Bubbles go through hang(), which swaps the node in its slot; clear() takes
 * the coins away but leaves the other two.
 */
#include "Classes/floors/shop/StandView.h"

#include "Classes/data/design/StandFoods.h"
#include "Classes/floors/Bubbles.h"
#include "Classes/floors/Floor.h"
#include "Classes/floors/furniture/FurnitureEffects.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/shows/SceneShow.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/actions/Action.h"

using namespace engine;

static constexpr float bubbleHeight = 150;

// --- Looks

void StandView::clear() {
    discard(show_);
    discard(coins_);
    // The sprite is made visible again only if a scene had covered it.
    if (std::exchange(covered_, false)) stand_->setOpacity(255);
    look_ = bare;
}

void StandView::load(std::function<void()> done) {
    clear();
    look_ = loading;
    auto* bar = make<LoadingBar>(1.0f);
    show_ = stand_->put(bar, {.at = {stand_->size().w / 2 - 50, stand_->size().h}, .z = 100});
    bar->runThrough(std::move(done));
}

// Gives its seconds. Without a scene file the look holds all the same, and the stand stays in sight.
float StandView::play(int food, const std::string& phase) {
    clear();
    const Size size = stand_->size();
    show_ = stand_->put(make<Node>(), {.at = {size.w / 2 - 240, size.h / 2 - 118}, .z = 1});
    const StandFood* known = standFood(food);
    if (!known) return 0;
    // A stem "a_b" with the phase "sell" gives the folder "a" and the file
    // cooking/a/sell/a_b_sell.scene. A stem without "_" is its own folder.
    const std::string stem(known->stem), folder = stem.substr(0, stem.find('_')), name = stem + "_" + phase;
    const SceneShow scene = playScene("cooking/" + folder + "/" + phase + "/" + name + ".scene", name);
    covered_ = show_->put(scene.node, {.anchor = byCorner});
    keepClear();
    return scene.seconds;
}

void StandView::cook(int food, std::function<void()> done) {
    const float seconds = play(food, "start");
    look_ = cooking;
    // The timer runs on the show node, which exists even for an unknown food, where the wait is 0.
    // clear() goes before done(), so that a look started by done() is not wiped.
    show_->run(later(seconds, [this, done = std::move(done)] {
        clear();
        done();
    }));
}

void StandView::sell(int food) {
    play(food, "sell");
    look_ = selling;
}

void StandView::finish() {
    clear();
    look_ = finished;
    // This has to follow clear(), which would take the coins away.
    showCoins(true);
}

void StandView::keepClear() const {
    if (covered_) stand_->setOpacity(0);
}

// --- Bubbles

void StandView::hang(Ref<Node>& slot, Node* bubble, int z) {
    discard(slot);
    slot = stand_->put(bubble, {.at = {stand_->size().w / 2, bubbleHeight}, .z = z});
    // Checked at each change of a bubble, so coins hidden by a friend's come back when it goes.
    if (coins_) coins_->setVisible(!helper_);
}

void StandView::showCoins(bool shown) {
    // Does nothing if the coins are already as asked, so repeated calls don't replay the pop-in.
    if (shown != bool(coins_)) hang(coins_, shown ? popIn(coinBubble()) : nullptr, 100);
}

void StandView::showHelper(Node* bubble, std::string helpUuid) {
    hang(helper_, bubble, 9999);
    helpUuid_ = std::move(helpUuid);
}

void StandView::mark(bool free) {
    if (free != bool(mark_)) hang(mark_, free ? popIn(waitingBubble()) : nullptr, 100);
}

bool StandView::holds(Vec2 place, const Node* bubble) const {
    return stand_->box().contains(place) || bubbleHolds(bubble, place);
}

void StandView::flash() const {
    if (Node* layer = stand_->parent())
        tapFlash(*layer, stand_->position() + Vec2{0, bubbleHeight}, stand_->z() + 2);
}
