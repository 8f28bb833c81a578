/*
 * Puts three kinds of passing effect on a stage that the caller supplies. Nothing is kept here:
 * the stars and the paper carry actions that end by removing them.
 */
#include "Classes/Menu/cards/Flourishes.h"

#include "Classes/Menu/cards/ShowSteps.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/system/Device.h"

using namespace engine;

namespace flourishes {

void CreateExplosion(Node& stage) {
    stage.put(steps::particles("Effect/Explosion_St.plist"), {.at = {650, 350}, .z = 15});
}

void LevelUpTwinkle(Node& stage) {
    using namespace act;
    static constexpr struct {
        float x, wait, peak;
    } stars[] = {{560, 0, 1.4f}, {615, 0.15f, 1.6f}, {660, 0.25f, 1}, {750, 0.4f, 1.8f}};
    for (const auto& [x, wait, peak] : stars) {
        // Rise and flash run side by side, and the longer decides when the star goes: the first
        // flashes for 0.4 s but rises for 0.7, the last needs 0.4 + 0.2 + 0.2 = 0.8.
        const Action flash = sequence({delay(wait), scaleTo(0.2f, peak), scaleTo(0.2f, 0)});
        playShow(stage, {{.picture = "Effect/Twinkle.png",
                          .place = {x, 630},
                          .scale = 0,
                          .z = 15,
                          .tracks = {{together({moveBy(0.7f, {0, 50}), flash}), removeSelf()}}}});
    }
}

static void removePaper(Node& paper) {
    // Keeps the angle from growing without end: 355 becomes 365, and the next round 5.
    paper.setRotation(paper.rotation() + (paper.rotation() < 360 ? 10 : -360));
    if (paper.position().y < 0) paper.remove();
}

void createPaper(Node& stage) {
    using namespace act;
    const auto roll = [](int from, int to) { return float(dice().between(from, to)); };
    const auto tone = [] { return uint8_t(dice().below(256)); };
    for (const float side : {-1.0f, 1.0f}) {
        Sprite* paper = sprite(steps::effect("paper_", dice().between(1, 5)));
        paper->setRotation(roll(0, 359));
        paper->setColor({tone(), tone(), tone()});
        // With rolls of 0 and 17 the right scrap starts at x 900 and 1240, the left at 380 and 40.
        stage.put(paper,
                  {.at = {640 + side * (260 + 20 * roll(0, 17)), 750}, .z = 10, .scale = roll(3, 5) / 10});
        const float seconds = roll(5, 15) / 25, flip = dice().below(2) ? 1 : -1;
        // The rolls are made once, so a scrap keeps its speed and slant. Scaling by 1 and -1
        // mirrors it each round.
        paper->run(
            forever(together({moveBy(seconds, {side * roll(10, 30), -roll(80, 100)}),
                              scaleBy(seconds, flip, -flip), call([paper] { removePaper(*paper); })})));
    }
}

} // namespace flourishes
