/*
 * Draws the season's scenery and the building's outline, lets clouds, stars and petals drift by,
 * and passes touches on to the storeys. Drifting pieces remove themselves at the end of their way.
 * Of the touches it follows one finger: `onTouchesBegan` takes it up, and moves and releases go
 * through `follow`, which drops it as soon as a second finger or the gate stands against it.
 * `finger_` and `gesture_` carry this from call to call, and `standingAt` turns a storey's number
 * into the one that hears. Places on the screen are divided by the storey height times the scale,
 * since the view itself is zoomed.
 */
#include "Classes/ui/CustomScrollView.h"

#include "Classes/data/rules/Seasons.h"
#include "Classes/ui/shows/Timeline.h"
#include "engine/system/Device.h"

using namespace engine;

// --- Scenery

namespace {

struct Scenery {
    const char *left, *right, *sky, *wood;
    int faintest; // of the clouds' opacities
};
constexpr Scenery ordinary{"Background/MainBG_Building_4.png", "Background/MainBG_Building_1.png",
                           "Background/MainBG_1.png", "Background/MainBG_Wood_1.png", 128};
constexpr Scenery halloween{"Background/MainBG_Building_Hollween2.png",
                            "Background/MainBG_Building_Hollween1.png", "Background/MainBG_Hollween.png",
                            "Background/MainBG_Wood_Hollween.png", 10};
constexpr Scenery cherryBlossom{ordinary.left, ordinary.right, ordinary.sky,
                                "Background/MainBG_Wood_CherryBlossom.png", ordinary.faintest};

// Returns the constants themselves, not copies: `createCloud` and `createSnow` compare addresses
// to know the season.
const Scenery& sceneryOfSeason() {
    switch (season().scenery) {
    case Season::halloween:
        return halloween;
    case Season::cherryBlossom:
        return cherryBlossom;
    default:
        return ordinary;
    }
}

constexpr Vec2 bottomMiddle{0.5f, 0}, bottomLeft{0, 0};

// The scenery begins at this distance to the left of the building.
constexpr float leftEdge = -1500;
// The way ends at -1500 + 5200 = 3700, where the last piece of wood stands.
constexpr float width = 5200;

ShowPart piece(const char* picture, Vec2 place, Vec2 anchor, float scale, int z, int opacity = 255) {
    return {.picture = picture,
            .place = place,
            .scale = scale,
            .z = z,
            .opacity = opacity,
            .tag = CustomScrollView::scenery,
            .anchor = anchor};
}

} // namespace

CustomScrollView::CustomScrollView() {
    const Scenery& now = sceneryOfSeason();
    playShow(*this, {
                        piece(now.left, {-750, 0}, bottomMiddle, 4, 3),
                        piece(now.right, {2950, 0}, bottomMiddle, 4, 12),
                        piece(now.sky, {1100, 228.6f}, bottomMiddle, 8, 0),
                        piece("Background/MainBG_2.png", {1100, -450}, bottomMiddle, 2, 2),
                        piece("Background/MainBG_Building_line_1.png", {-23.5f, -100}, bottomLeft, 1, 3),
                    });
    // Kept in `sides_` and invisible at first; `setViewMode` gives them their opacity.
    sides_ = playShow(*this, {
                                 piece(now.wood, {-1500, -150}, bottomMiddle, 2, 13, 0),
                                 piece(now.wood, {0, -150}, bottomMiddle, 2, 13, 0),
                                 piece(now.wood, {2200, -150}, bottomMiddle, 2, 13, 0),
                                 piece(now.wood, {3700, -150}, bottomMiddle, 2, 13, 0),
                             });
}

void CustomScrollView::createLineBG() {
    constexpr const char* wall = "Background/MainBG_Building_line_2.png";
    // The walls of the upper storeys are children of `base_` and go with it.
    for (Node* outdated : {top_.get(), base_.get()})
        if (outdated) outdated->remove();
    const int storeys = maxFloor + (child(emptyStorey) ? 1 : 0);
    // With three storeys and an empty one above, `storeys` is 4 and the top lies at 480 * 5 +
    // 229.6667 = 2629.6667.
    const float top = storeyHeight * float(storeys + 1) + 229.6667f;
    const auto outline =
        playShow(*this, {piece("Background/MainBG_Building_line_3.png", {-23.5f, top}, {0, 1}, 1, 3),
                         piece(wall, {-23.5f, 136}, bottomLeft, 1, 2)});
    top_ = outline[0];
    base_ = outline[1];
    // `base_` is the lowest wall already, so four storeys need three more, at 870, 1350 and 1830
    // above its origin.
    for (int i = 0; i < storeys - 1; ++i)
        playShow(*base_, {piece(wall, {0, storeyHeight * float(i) + 870}, {0, 0.5f}, 1, 2)});
}

void CustomScrollView::setViewMode() {
    // True from a scale of about 0.437 downwards: 0.5 gives 105 and hides the sides, 0.4 gives 140
    // and shows them.
    const bool far = int((0.8f - scale()) * 350) >= 127;
    for (const auto& side : sides_) side->setOpacity(far ? 255 : 0);
}

// --- What drifts by

Frame CustomScrollView::someCloud() {
    return pictures().file("Background/MainBG_Cloud_" + std::to_string(dice().between(1, 3)) + ".png");
}

// Low over a small building; beside the upper storeys of a high one.
float CustomScrollView::driftHeight(float storeys) {
    // With two storeys and `storeys` 2, band 0 lies at 480 * 4 + 180 = 2100. Above four storeys
    // the band is always negative: ten storeys and band -5 give 5940 - 400 = 5540, below the top
    // of the outline.
    const int band = maxFloor > 4 ? dice().between(-9, -3) : dice().between(-3, 3);
    return storeyHeight * (float(maxFloor) + storeys) + 180 + 80 * float(band);
}

Vec2 CustomScrollView::somewhereAbove(float left) {
    const float height = driftHeight(3.5f);
    return {left + float(dice().below(6000)), height + float(dice().below(300))};
}

void CustomScrollView::createCloud() {
    const Frame cloud = someCloud();
    // Starts half a cloud before the left edge and ends as far beyond the right one: if `shown` is
    // 400, it goes from -1700 over 5600 to 3900.
    const float shown = cloud.size().w * scale(), left = leftEdge - shown / 2;
    auto* sprite = make<Sprite>(cloud);
    sprite->setPosition(left, driftHeight(2));
    sprite->setScale(2);
    // At most 128 + 127 = 255 in the ordinary scenery, so a larger `faintest` would leave the
    // range of opacities.
    sprite->setOpacity(sceneryOfSeason().faintest + dice().below(128));
    add(sprite, 0, scenery);
    sprite->run(
        act::sequence({act::moveBy(float(dice().between(20, 30)), {shown + width, 0}), act::removeSelf()}));
    if (&sceneryOfSeason() == &halloween)
        for (int i = 0; i < 10; ++i) createStar(left);
}

void CustomScrollView::createStar(float left) {
    playShow(*this,
             {{.picture = "Background/MainBG_Star.png",
               .place = somewhereAbove(left),
               .scale = dice().below(2) ? 0.25f : 0.15f,
               .opacity = 0,
               .turn = float(dice().between(10, 99)),
               .tag = scenery,
               .tracks = {{act::delay(float(dice().between(0, 2))), act::fadeTo(2, dice().between(128, 255)),
                           act::delay(float(dice().between(0, 5))), act::fadeOut(2), act::removeSelf()}}}});
}

void CustomScrollView::createSnow() {
    if (&sceneryOfSeason() != &cherryBlossom) return;
    const float left = leftEdge - someCloud().size().w * scale() / 2;
    for (int i = 0; i < 3; ++i) createPetal(left);
}

void CustomScrollView::createPetal(float left) {
    Sprite* petal = playShow(
        *this,
        {{.picture = "Background/MainBG_CherryBlossom.png",
          .place = somewhereAbove(left),
          .scale = 0.15f + 0.05f * float(dice().below(10)),
          .opacity = dice().between(200, 254),
          .turn = float(dice().between(10, 99)),
          .tag = scenery,
          .tracks = {{act::moveBy(float(dice().between(20, 49)), {0, -10000}), act::removeSelf()}}}})[0];
    // Drawn once for each petal, so it keeps its direction while the track above lets it fall; 0
    // makes it fall straight.
    const float aside = float(dice().between(-10, 9));
    petal->schedule("drift", 0, [=](float) { petal->setX(petal->position().x + aside); });
}

// --- Place

// The lowest place that the building may take while its storeys are managed.
void CustomScrollView::setManagementMode(bool on) {
    // Five storeys at scale 0.5 give -640 - 640 + 240 = -1040. With `on` the view goes there from
    // anywhere, otherwise only if it stands higher.
    const float place = -80 * float(maxFloor + 3) - 640 + storeyHeight * scale();
    if (on || position().y > place) setY(place);
}

void CustomScrollView::moveScroll(float dy) {
    const float y = position().y + dy;
    // A step that would cross a limit is refused whole, not shortened: from -10 a step of 20
    // leaves the view at -10.
    if (y > 600 - size().h && y < 0) setY(y);
}

int CustomScrollView::storeyInView() const {
    // Counts the storey heights below the screen's lower edge. At scale 0.5 a storey is 240 high;
    // a bottom at -600 gives 2.5, and 2.85 rounds to storey 3.
    const float below = -box().bottom() / (storeyHeight * scale());
    return std::max(1, std::min(int(std::round(below + 0.35f)), maxFloor));
}

// --- Touches

void CustomScrollView::onEnter() {
    Layer::onEnter();
    listen(TouchListener{
        .began = [this](const Touches& touches) { onTouchesBegan(touches); },
        .moved = [this](const Touches& touches) { onTouchesMoved(touches); },
        .ended = [this](const Touches& touches) { onTouchesEnded(touches); },
        .cancelled = [this](const Touches&) { dropFinger(); },
    });
}

int CustomScrollView::storeyAt(Vec2 place) const {
    // The cast cuts towards zero, so up to one storey height below the box still counts as 0, the
    // ground shop. Further down the numbers are negative, and nothing stands there.
    return int((place.y - box().bottom()) / (storeyHeight * scale()));
}

bool CustomScrollView::reaches(int number, Vec2 place) const {
    const Rect shown = box();
    const bool beside = scale() < 1 && (place.x < shown.left() || place.x > shown.right());
    return !beside && (!holder_ || holder_ == number);
}

// With three storeys, 4 is the empty storey if there is one, otherwise the roof; 5 is the roof as
// well, and 6 is nothing.
StoreyTouch* CustomScrollView::standingAt(int number) const {
    if (number == 0) return storey(groundShop);
    if (number == maxFloor + 1 && child(emptyStorey)) return storey(emptyStorey);
    if (number == maxFloor + 1 || number == maxFloor + 2) return storey(roof);
    return isBuilt(number) ? storey(number) : nullptr;
}

void CustomScrollView::dropFinger() {
    // The finger is given up before the storey hears of it, so a second call sends no second
    // cancellation.
    if (!std::exchange(finger_, nullptr)) return;
    if (StoreyTouch* hearer = standingAt(gesture_)) hearer->getTouchCancelled();
}

TouchGate* CustomScrollView::follow(const Touches& touches) {
    if (!finger_) return nullptr;
    TouchGate& gate = buildingOf(this)->gate();
    if (!gate.isAlone(*finger_) || !gate.hears(Hearer::storeys, *finger_)) dropFinger();
    // After a drop `finger_` is null and matches none of the touches, so the caller stops there.
    return std::ranges::count(touches, finger_) ? &gate : nullptr;
}

void CustomScrollView::onTouchesBegan(const Touches& touches) {
    Building* building = buildingOf(this);
    if (!building) return;
    // Called only for its effect: a second finger that comes down takes the first one from its
    // storey.
    follow(touches);
    TouchGate& gate = building->gate();
    if (!gate.hearsPress(Hearer::storeys, *touches.front())) return;
    dropFinger();
    if (touches.size() > 1 || !gate.isAlone(*touches.front())) return;
    finger_ = touches.front();
    const Vec2 place = finger_->at();
    // While a storey is edited it gets the press wherever the finger lands, and `reaches` is not
    // asked.
    gesture_ = gate.editor ? gate.editor->storey : storeyAt(place);
    // The finger is kept although nobody hears this press, so a move onto a storey can still be
    // heard.
    if (!gate.editor && !reaches(gesture_, place)) return;
    if (StoreyTouch* hearer = standingAt(gesture_)) hearer->getTouchBegan(place);
}

void CustomScrollView::onTouchesMoved(const Touches& touches) {
    const TouchGate* gate = follow(touches);
    if (!gate) return;
    const Vec2 place = finger_->at();
    const int number = storeyAt(place);
    const bool left = number != gesture_ && !(gate->editor && gate->editor->carrying);
    StoreyTouch* hearer = nullptr;
    // On the way from storey 2 to 3, storey 2 hears this one move with `left` true, and 3 hears
    // the next. While the editor carries something `left` stays false and `gesture_` stays put, so
    // the first storey goes on hearing.
    if (number != gesture_ && isBuilt(gesture_)) {
        hearer = storey(gesture_);
        if (left) gesture_ = number;
    } else if (isBuilt(number) && reaches(number, place)) {
        hearer = storey(number);
    }
    if (hearer) hearer->getTouchMoved(place, left);
}

void CustomScrollView::onTouchesEnded(const Touches& touches) {
    const TouchGate* gate = follow(touches);
    if (!gate) return;
    // Emptied before anyone hears of the release, so that no cancellation can follow the end.
    const Vec2 place = std::exchange(finger_, nullptr)->at();
    const bool carried = gate->editor && gate->editor->carrying;
    // What is carried ends at the edited storey wherever it is let go; otherwise the storey under
    // the release hears it, which need not be the one pressed.
    const int number = carried ? gate->editor->storey : storeyAt(place);
    if (!carried && !reaches(number, place)) return;
    if (StoreyTouch* hearer = standingAt(number)) hearer->getTouchEnded(place);
}
