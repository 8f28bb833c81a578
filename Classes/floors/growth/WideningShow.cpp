/*
 * Plays what is seen when a widening has been paid for. At each of the two sites the price flies
 * in through the storey's parent node, while bursts and flares in the object layer wait with
 * delays matched to its landing. Finally the barriers are moved to the next step. The storey must
 * still report its old width, because the sites and the barriers are both worked out for that
 * width plus one.
 */
#include "Classes/floors/growth/WideningShow.h"

#include "Classes/floors/GameFloor.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/growth/ShowParts.h"
#include "Classes/floors/growth/WorkSigns.h"

using namespace engine;
using namespace act;

namespace {

void flyPrice(Node& view, Vec2 target, bool diamonds) {
    const Currency& currency = diamonds ? inDiamonds : inGold;
    // The price lands after 11 units. Its scaling takes 7 + 2 + 12 for the throbs + 6, which is
    // 27, so the fade starts together with the last swelling.
    std::vector<ShowPart> parts{
        {.picture = diamonds ? "Floor/ExtendFloor/Cash.png" : "Floor/ExtendFloor/Coin.png",
         .place = view.toNode(currency.counter),
         .scale = 1.15f,
         .z = 999,
         .tracks = {{moveTo(11_f, target)},
                    {scaleTo(7_f, 1), delay(2_f), throb(), ease::backOut(scaleTo(6_f, 0.8f)),
                     ease::backOut(scaleTo(6_f, 1.5f))},
                    {delay(27_f), fadeOut(10_f), removeSelf()}}}};
    // The trail sets out from the diamonds' counter whatever pays.
    for (int k = 0; k < 6; ++k) {
        // Each twinkle starts 2 units after the one before, but the shorter wait makes up for it:
        // lag + 4 + (16 - lag) + 2 is 22 for all six. The last, with a lag of 10, arrives at 10 +
        // 1 + 11 = 22, just as they vanish.
        const float lag = float(k) * 2_f;
        parts.push_back(
            {.picture = currency.twinkle,
             .place = view.toNode(inDiamonds.counter),
             .scale = 0.3f,
             .z = 99,
             .opacity = 0,
             .tracks = {{delay(lag + 1_f), moveTo(11_f, target)},
                        {delay(lag), fadeIn(4_f), delay(16_f - lag), fadeOut(2_f), removeSelf()}}});
    }
    // Part 0 is the price itself, so this shrinks the leading twinkle.
    parts[1].tracks.push_back({delay(0.65f), scaleTo(0.55f, 0.15f)});
    playShow(view, parts);
}

// The delay of 11 is the flight time of the price, and the turn of 18 spans the fades and the
// pause between them.
void burst(Node& layer, Vec2 place) {
    playShow(layer, {{.picture = "Floor/ExtendFloor/Cash_BG2.png",
                      .place = place,
                      .z = 2,
                      .opacity = 0,
                      .tracks = {{delay(11_f), turnBy(18_f, 90)},
                                 {delay(11_f), fadeIn(4_f), delay(10_f), fadeOut(4_f), removeSelf()}}}});
}

void flare(Node& layer, const WorkSite& site, const Currency& currency) {
    const std::string name = std::string("Floor/ExtendFloor/Extend_") + currency.word;
    // Removal at 30 + 14 = 44 coincides with the end of the rise, 42 + 2.
    const std::vector<Steps> tracks{{delay(30_f), show(), delay(14_f), removeSelf()},
                                    {delay(42_f), together({moveBy(2_f, {0, 30}), scaleTo(2_f, 0.6f)})}};
    putParticles(layer, name + "_horizontal.plist", {.at = site.floor, .z = 300}, tracks);
    putParticles(layer, name + "_vertical.plist", {.at = site.wall, .z = 10}, tracks);
}

std::array<Sprite*, 6> barriers(const LockedColumns& locks) {
    return {locks.left.floor,  locks.left.wall,  locks.left.sign,
            locks.right.floor, locks.right.wall, locks.right.sign};
}

// Those of the next step slide in from where the last ones stood.
void pushBarriers(LockedColumns& locks, int step) {
    // Old positions are copied before extendingCheck can change them. A missing barrier still
    // takes an entry, which keeps both passes in step.
    std::vector<Vec2> before;
    for (const Sprite* barrier : barriers(locks)) before.push_back(barrier ? barrier->position() : Vec2{});
    locks.extendingCheck(step + 1);
    auto from = before.begin();
    for (Sprite* barrier : barriers(locks)) {
        if (!barrier) return;
        // The new position is read as the target before the sprite is set back to the old one; the
        // other way round it would not move.
        barrier->run(sequence({delay(1), ease::backOut(moveTo(0.5f, barrier->position()))}));
        barrier->setPosition(*from++);
    }
}

} // namespace

void playWideningShow(GameFloor& storey, bool diamonds) {
    Node &view = *storey.parent(), &layer = *storey.objectLayer();
    for (const WorkSite& site : workSites(storey.getExtending())) {
        // The site is in the layer's coordinates, but the price flies in the parent's, hence the
        // way through world coordinates.
        flyPrice(view, view.toNode(layer.toWorld(site.wall)), diamonds);
        if (diamonds) burst(layer, site.wall);
        flare(layer, site, diamonds ? inDiamonds : inGold);
    }
    pushBarriers(storey.furniture().locks, storey.getExtending());
}
