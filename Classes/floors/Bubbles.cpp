/*
 * Builds the bubbles that hang over stands and figures, tells whether a tap meets one, and draws
 * the answering flash. The makers give a loose node that the caller has to hang up; without the
 * coins' scene it is null, which popIn and bubbleHolds accept.
 */
#include "Classes/floors/Bubbles.h"

#include "Classes/floors/Floor.h"
#include "Classes/ui/shows/SceneShow.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/actions/Action.h"

using namespace engine;

Sprite* emptyBubble() { return sprite("Vozazi/bubble_Ready.png"); }

Node* coinShow() {
    Node* coins = playScene("complete/end_coin.scene", "end_coin").node;
    if (coins) coins->setAnchor(0, 0);
    return coins;
}

Sprite* coinBubble() {
    Node* coins = coinShow();
    if (!coins) return nullptr;
    Sprite* bubble = emptyBubble();
    // The coins' middle is at (252, 217) in their scene, so taking that from half the bubble's
    // size centres them.
    bubble->put(coins, {.at = {bubble->size().w / 2 - 252, bubble->size().h / 2 - 217}, .z = 100});
    return bubble;
}

Sprite* waitingBubble() {
    FrameAnimation dots{.seconds = 0.5f};
    for (const char* step : {"1", "2", "3"})
        dots.frames.push_back(pictures().file(std::string("Vozazi/Bubble_Ready_") + step + ".png"));
    // A frame without a picture, so that the dots vanish before the first one returns.
    dots.frames.emplace_back();
    Sprite* bubble = emptyBubble();
    bubble->put(make<Sprite>(), {.at = middleOf(*bubble)})->run(act::forever(act::frames(std::move(dots))));
    return bubble;
}

Node* popIn(Node* bubble) {
    if (!bubble) return nullptr;
    bubble->setScale(0.3f);
    bubble->run(ease::elasticOut(act::sequence({act::scaleTo(0.75f, 1.35f), act::scaleTo(0.5f, 1)})));
    return bubble;
}

bool bubbleHolds(const Node* bubble, Vec2 place) {
    if (!bubble || !bubble->parent()) return false;
    // The bubble's box is in its carrier's space; adding the carrier's corner brings it one level
    // up, to where `place` is measured.
    const Vec2 corner = bubble->parent()->box().corner() + bubble->box().corner();
    return Rect{corner.x, corner.y, bubble->size().w, bubble->size().h}.contains(place);
}

void tapFlash(Node& parent, Vec2 place, int z) {
    flash(parent, "Click_", "12345", 0.1f, {.at = place, .z = z});
}
