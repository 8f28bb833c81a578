/*
 * Places and animates the signs of a widening under way. The constructor puts them where they
 * belong, dropIn brings them into view, and then either showProgress keeps a gauge on the floor
 * signs or, once the work is over, sparkles take its place. The gauge is found again by its tag,
 * so no pointer to it is kept.
 */
#include "Classes/floors/growth/WorkSigns.h"

#include "Classes/floors/Cell.h"
#include "Classes/floors/Floor.h"
#include "Classes/floors/growth/ShowParts.h"
#include "Classes/ui/widgets/Layout.h"

using namespace engine;
using namespace act;

enum { gaugeTag = 1, barTag };

// Takes the width before the step and looks up the outermost columns open after it. Column 3, for
// instance, has its floor point at x 570 and its wall point at x 750.
std::array<WorkSite, 2> workSites(int step) {
    const auto site = [](int column) {
        return WorkSite{{float(100 * column + 270), 90}, {float(100 * column + 450), 300}};
    };
    return {site(Cell::firstOpen(step + 1)), site(Cell::lastOpen(step + 1))};
}

Node* addSparkle(Node& sign, float wait) {
    const auto [w, h] = sign.size();
    return putParticles(sign, "Floor/ExtendFloor/Extend_signboard.plist", {.at = {w / 2, h / 2}, .z = 150},
                        {{delay(wait), show()}});
}

WorkSigns::WorkSigns(Node& layer, int step) : step_(step) {
    const auto sites = workSites(step);
    // Side 0 is the left and 1 the right, in the order that workSites returns.
    for (const int side : {0, 1}) {
        floor_[side] = layer.put(sprite("Floor/ExtendFloor/working_floor_sign.png"),
                                 {.at = sites[side].floor,
                                  .anchor = Vec2{0.5f, 0},
                                  .z = side ? 112 + step : 105 - step,
                                  .scale = 0.8f});
        wall_[side] = layer.put(sprite("Floor/ExtendFloor/working_wall_sign.png"),
                                {.at = sites[side].wall + Vec2{0, 30}, .z = 5, .scale = 0.46f});
        floor_[side]->passOpacity(true);
    }
}

void WorkSigns::dropIn(bool diamonds) {
    for (Sprite* sign : {floor_[0], wall_[0], floor_[1], wall_[1]}) {
        // Lifting by 50 and then moving by -50 brings the sign back to exactly where the
        // constructor put it.
        sign->setY(sign->position().y + 50);
        sign->setOpacity(0);
        sign->run(sequence({delay(42_f), together({ease::backOut(moveBy(diamonds ? 8_f : 2_f, {0, -50})),
                                                   ease::sineIn(fadeIn(2_f))})}));
    }
    // Work paid for with diamonds is over at once, so there is no gauge. The sparkle waits 50
    // units, which is the delay of 42 plus the 8 of the drop.
    finished_ = diamonds;
    if (diamonds) {
        for (Sprite* sign : floor_) addSparkle(*sign, 50_f);
        return;
    }
    floor_[0]->setZ(86 - step_);
    floor_[1]->setZ(91 + step_);
    showProgress(0);
}

static Node* addGauge(Sprite& sign) {
    Node* gauge = sign.put(make<Node>(), {.at = {sign.size().w / 2, 120}, .z = 10, .tag = gaugeTag});
    gauge->passOpacity(true);
    gauge->put(sprite("Floor/Loading_BG.png"), {.at = {}, .scale = 0.75f});
    Sprite* bar = gauge->put(sprite("Floor/Loading_Bar.png"),
                             {.at = {-49, 0}, .anchor = byLeft, .tag = barTag, .scale = 0.75f});
    // At its last scale it fills the groove.
    bar->setSize({98 / 0.6f, bar->size().h});
    gauge->put(sprite("Floor/Loading_Top.png"), {.at = {}, .scale = 0.7f});
    return gauge;
}

void WorkSigns::showProgress(float share) {
    for (Sprite* sign : floor_) {
        const Node* gauge = sign->child(gaugeTag) ? sign->child(gaugeTag) : addGauge(*sign);
        // A share of 0 gives scale 0.1, a half 0.35 and 1 gives 0.6. Shares below 0 count as 0,
        // but nothing caps those above 1.
        gauge->child(barTag)->setScaleX(0.1f + 0.5f * std::max(share, 0.f));
    }
}

void WorkSigns::showFinished() {
    finished_ = true;
    for (Sprite* sign : floor_) {
        sign->removeAllTagged(gaugeTag);
        addSparkle(*sign);
    }
}

void WorkSigns::leave() {
    // The fade waits 6 and takes 2, ending with the rise of 8, so the sign is invisible when it is
    // removed.
    for (Sprite* sign : {floor_[0], floor_[1], wall_[0], wall_[1]})
        sign->run(
            sequence({together({moveBy(8_f, {0, 50}), sequence({delay(6_f), ease::sineIn(fadeOut(2_f))})}),
                      removeSelf()}));
}

const Node* WorkSigns::floorSignAt(Vec2 place) const {
    for (const Sprite* sign : floor_)
        if (sign->box().contains(place)) return sign;
    return nullptr;
}
