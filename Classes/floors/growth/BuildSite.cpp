/*
 * Draws the building of a new storey as shutters with a panel on them, from the purchase to the
 * opening. The constructor sets up the finished picture, which is enough for work found under way;
 * playShow hides it again and lets it arrive in frames. After that the owner calls showRemaining
 * for gold until showFinished, which sets the sparkle that finished() reads. Then open may follow,
 * for it needs that sparkle. The countdown exists for gold alone, so an empty countdown_ also
 * means that there is no waiting time to show.
 */
#include "Classes/floors/growth/BuildSite.h"

#include "Classes/data/player/Durations.h"
#include "Classes/floors/Floor.h"
#include "Classes/floors/growth/ShowParts.h"
#include "Classes/floors/growth/WorkSigns.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;
using namespace act;

namespace {

// What hangs on the panel is scaled by the reciprocal, so that it isn't enlarged with it.
constexpr float panelScale = 2.4f;
constexpr Vec2 frontMiddle{-200, -112.5f}; // on the storey itself

// Of the diamonds' shutters, the front one and the one at the side. It ends where it began.
Action rattle(bool front) {
    // The ways cancel out: the front's -24 + 14.4 - 16.8 + 14.4 - 12 + 24 is 0, and so are both
    // sums of the side. The last scale is 1. A changed jolt needs a counterpart, or the shutter
    // stays displaced after the show.
    static constexpr struct {
        float seconds;
        Action (*easing)(Action);
        Vec2 frontWay, sideWay, frontScale;
        float sideScale;
    } jolts[] = {
        {4_f, ease::sineOut, {-24, 0}, {-10, 7.5f}, {1, 1.1f}, 1.1f},
        {2_f, ease::backOut, {14.4f, 0}, {20, -2.5f}, {1.02f, 1}, 1.02f},
        {4_f, ease::sineOut, {-16.8f, 0}, {-17.5f, 5}, {1, 1.12f}, 1.12f},
        {3_f, ease::backOut, {14.4f, 0}, {15, -3.75f}, {1.025f, 1}, 1.025f},
        {4_f, ease::sineIn, {-12, 0}, {-15, 1.25f}, {1, 1.1f}, 1.1f},
        {2_f, ease::backOut, {24, 0}, {7.5f, -7.5f}, {1, 1}, 1},
    };
    Steps steps;
    for (const auto& [seconds, easing, frontWay, sideWay, frontScale, sideScale] : jolts)
        steps.push_back(together(
            {easing(moveBy(seconds, front ? frontWay : sideWay)),
             easing(front ? scaleTo(seconds, frontScale.x, frontScale.y) : scaleTo(seconds, sideScale))}));
    // One round takes 19 frames, so the shutters shake from 83 to 102 and from 105 to 124. The
    // dust of raiseDust and the panel's fade-in at 121 are set to these times.
    return sequence({delay(83_f), sequence(steps), delay(3_f), sequence(steps)});
}

void flyPrice(Floor& storey, bool diamonds) {
    const Currency& currency = diamonds ? inDiamonds : inGold;
    // The price flies in the storey's parent, since its way leads from the counter to the storey;
    // both ends are converted to that node's coordinates.
    Node& view = *storey.parent();
    const Vec2 start = view.toNode(currency.counter);
    const Action flight = moveTo(17_f, view.toNode(storey.toWorld(frontMiddle)));
    std::vector<ShowPart> parts{
        {.picture = diamonds ? "Floor/ExtendFloor/Cash.png" : "Floor/AddFloor/Icon_Coin.png",
         .place = start,
         .z = 999,
         .tracks = {
             {delay(48_f), flight},
             {delay(57_f), throb(), ease::backOut(scaleTo(6_f, 0.8f)), ease::backOut(scaleTo(10_f, 1))},
             {delay(75_f), fadeOut(10_f), removeSelf()}}}};
    for (int k = 0; k < 5; ++k) {
        // Twinkle k sets off 2k frames after the first. The first lights up on the counter at
        // once, the other four a frame before they leave: k = 1 appears from 52 and flies from 53.
        const float lag = float(k) * 2_f;
        parts.push_back({.picture = currency.twinkle,
                         .place = start,
                         .scale = 0.3f,
                         .z = 99,
                         .opacity = 0,
                         .tracks = {{delay(51_f + lag), flight},
                                    {delay(56_f + lag), scaleTo(7_f, 0.15f)},
                                    {delay(k ? 50_f + lag : 0), fadeIn(4_f)},
                                    {delay(65_f), fadeOut(9_f), removeSelf()}}});
    }
    playShow(view, parts);
}

// The energy bursts at 67, two frames after the price has landed (48 + 17), and is gone by 85. The
// dust then shows from 87 to 100 and from 110 to 123, once for each round of jolts.
void raiseDust(Floor& storey) {
    putParticles(storey, "Floor/AddFloor/Build_Cash_energy.plist",
                 {.at = frontMiddle, .z = 12, .scale = 0.5f},
                 {{delay(67_f), show(), ease::sineOut(scaleTo(3_f, 1.2f)), scaleTo(15_f, 0), removeSelf()}});
    const Steps puffs{delay(87_f), show(), delay(13_f), hide(),
                      delay(10_f), show(), delay(13_f), removeSelf()};
    putParticles(storey, "Floor/AddFloor/Build_Cash_dust1.plist", {.at = {-960, -15}, .z = 11}, {puffs});
    putParticles(storey, "Floor/AddFloor/Build_Cash_dust2.plist", {.at = {960, -45}, .z = 11}, {puffs});
}

} // namespace

BuildSite::BuildSite(Floor& storey, bool diamonds) : storey_(storey), diamonds_(diamonds) {
    Node& layer = *storey.objectLayer();
    const auto hang = [&](const std::string& name, Vec2 place) {
        // Picture 7 is the closed shutter, the one on which the flipbook of playShow ends and from
        // which open counts down.
        shutters_.push_back({name, layer.put(sprite(name + "7.png"), {.at = place, .z = 400})});
    };
    if (diamonds) {
        hang("Floor/AddFloor/Cash_Front_Shutter", {900, 217.5f});
        hang("Floor/AddFloor/Cash_Back_Shutter", {2000, 307.5f});
    } else {
        hang("Floor/AddFloor/Gamemoney_Shutter", {1100, 307.5f});
    }
    panel_ =
        layer.put(sprite(diamonds ? "Floor/AddFloor/Buildpanel_2.png" : "Floor/AddFloor/Buildpanel_1.png"),
                  {.at = {900, diamonds ? 217.5f : 240}, .z = 401, .scale = panelScale});
    // Written at the size at which it is seen, to stay sharp.
    if (!diamonds)
        countdown_ = panel_->put(styledLabel("", {.size = 18 * panelScale}),
                                 {.at = {72, 32}, .scale = 1 / panelScale});
}

// The shutters come down from 39 to 45, before the price starts at 48. The panel follows at 75 for
// gold, or at 121 for diamonds, when the rattling is nearly over. The countdown waits until 79,
// when its panel has faded in.
void BuildSite::playShow() {
    for (const auto& [name, sprite] : shutters_) {
        sprite->setVisible(false);
        sprite->run(sequence({delay(39_f), show(), flipbook(name, "234567", 1_f)}));
        // Runs beside the flipbook. The choice of jolts relies on the front shutter being first in
        // the list.
        if (diamonds_) sprite->run(rattle(sprite == shutters_.front().sprite));
    }
    flyPrice(storey_, diamonds_);
    if (diamonds_) raiseDust(storey_);
    panel_->setOpacity(0);
    panel_->run(sequence({delay(diamonds_ ? 121_f : 75_f), fadeIn(4_f)}));
    if (!countdown_) return;
    countdown_->setVisible(false);
    countdown_->run(sequence({delay(79_f), show()}));
}

// For a gold site that isn't finished yet; there is no countdown otherwise.
void BuildSite::showRemaining(int seconds) {
    countdown_->setText(durationText(seconds, DurationStyle::Narrow));
}

// From this call on finished() is true, even while the sparkle still waits. A gold panel also
// changes its picture and starts to bounce; a diamond one has that picture from the start.
void BuildSite::showFinished(float wait) {
    sparkle_ = addSparkle(*panel_, wait);
    sparkle_->setScale(1 / panelScale);
    if (!countdown_) return;
    discard(countdown_);
    bouncePanelAnim();
}

void BuildSite::bouncePanelAnim() {
    panel_->setFile("Floor/AddFloor/Buildpanel_2.png");
    const Action bounce = sequence({ease::backOut(scaleTo(5_f, 2.28f)), scaleTo(5_f, panelScale)});
    // Three bounces in a round of 60 frames. The 4 at the end and the 6 at the beginning make the
    // same pause of 10 as between the others, so the repeat isn't noticed.
    panel_->run(
        forever(sequence({delay(6_f), bounce, delay(10_f), bounce, delay(10_f), bounce, delay(4_f)})));
}

// Needs showFinished first. The panel is gone after about 10 frames and the shutters after 15; the
// function is called at 31, so it may destroy this site.
void BuildSite::open(std::function<void()> opened) {
    sparkle_->run(sequence({scaleTo(5_f, 1 / 6.0f), removeSelf()}));
    // A quick finger may come before the show's end.
    panel_->stopActions();
    panel_->run(sequence({diamonds_ ? scaleTo(5_f, 0.96f) : delay(4_f), fadeOut(5_f), removeSelf()}));
    for (const auto& [name, sprite] : shutters_) {
        sprite->stopActions();
        sprite->run(sequence({delay(9_f), flipbook(name, "654321", 1_f), removeSelf()}));
    }
    // Starts flat and 40 below its place, then rises into it from frame 9. The callback hangs on
    // this effect because it is the last part to go.
    putParticles(storey_,
                 std::string("Floor/AddFloor/Build_") + (diamonds_ ? inDiamonds : inGold).word +
                     "_finish.plist",
                 {.at = frontMiddle - Vec2{0, 40}, .z = 11},
                 {{delay(5_f), show(), delay(26_f), call(std::move(opened)), removeSelf()},
                  {delay(9_f), together({moveBy(15_f, {0, 40}), scaleTo(5_f, 2.4f)})}})
        ->setScale(2.4f, 0);
}

// The place is one of the object layer, like the panel's position. The scale is read at the time
// of the tap, so the area follows the bounce.
bool BuildSite::isOnPanel(Vec2 place) const {
    const auto [w, h] = panel_->size();
    const auto [x, y] = panel_->position();
    return Rect{x - w, y - h, w * panel_->scaleX(), h * panel_->scaleY()}.contains(place);
}
