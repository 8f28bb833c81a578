/*
 * Shows a loading bar over a piece while an answer is awaited, then figures that float up and
 * vanish: the money first, then what the piece adds to the storey or takes from it. Everything is
 * put into the sprite's parent and placed by the sprite's position and box at that moment, so it
 * doesn't follow the sprite afterwards. The seconds that finish() returns serve as the wait for
 * the figures, which then rise once the bar is full.
 */
#include "Classes/floors/furniture/FurnitureEffects.h"

#include "Classes/floors/Floor.h"
#include "Classes/floors/furniture/Pieces.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/actions/Action.h"

using namespace engine;

static constexpr float fullBar = 0.75f;
// Takes one second from 0.1 to 0.6, short of the full 0.75, so the bar halts there until the
// answer comes.
static Action firstStretch() { return act::scaleTo(1, 0.6f, fullBar); }

// It reaches up behind the storey above.
static bool isTall(const ItemData& item) { return isPillar(item) || item.category == categoryWallpaper; }

LoadingBar* LoadingBar::putBeforeLoadingEffect(const Node& sprite, const ItemData& item) {
    const auto [x, y] = sprite.position();
    return sprite.parent()->put(
        make<LoadingBar>(), {.at = {x - 60 + 10 * float(item.width), isTall(item) ? 350 : y + sprite.box().h},
                             .z = sprite.z() + 1500});
}

LoadingBar::LoadingBar(float indent) {
    put(sprite("Floor/Loading_BG.png"), {.at = {}, .anchor = byLeft, .scale = fullBar});
    bar_ = put(sprite("Floor/Loading_Bar.png"), {.at = {indent, 0}, .anchor = byLeft});
    put(sprite("Floor/Loading_Top.png"), {.at = {}, .anchor = byLeft, .scale = 0.7f});
    bar_->setScale(0.1f, fullBar);
    bar_->run(firstStretch());
}

void LoadingBar::runThrough(std::function<void()> done) {
    // The constructor has already started a stretch, which would go on scaling the bar beside the
    // new sequence.
    bar_->stopActions();
    bar_->run(act::sequence({firstStretch(), act::scaleTo(0.3f, fullBar), act::call(std::move(done))}));
}

float LoadingBar::finish() {
    // Keeps the pace of the first stretch, 0.5 of scale a second: from 0.6 the rest takes 0.3 s,
    // from 0.1 it takes 1.3 s.
    const float seconds = 2 * (fullBar - bar_->scaleX());
    bar_->stopActions();
    bar_->run(act::scaleTo(seconds, fullBar));
    // This runs on the whole node, so that background and top go together with the bar.
    run(act::sequence({act::delay(seconds), act::removeSelf()}));
    return seconds;
}

static void rise(Node* sign, const Node& sprite, bool fromFloor, float wait) {
    const auto [x, y] = sprite.position();
    sprite.parent()->put(sign, {.at = {x, (fromFloor ? 0 : y) + sprite.box().h / 2}, .z = 2000});
    sign->setVisible(false);
    sign->run(act::sequence({act::delay(wait), act::show(), act::moveBy(0.8f, {0, 80}), act::removeSelf()}));
}

static void addFigure(Node& row, const char* icon, const Placing& iconPlace, int value, Vec2 place) {
    row.put(sprite(icon), iconPlace);
    // A negative number brings its own minus sign, and 0 reads "+0".
    row.put(styledLabel((value < 0 ? "" : "+") + std::to_string(value),
                        {.size = 24,
                         .color = value < 0 ? Color{255, 90, 67} : brownInk,
                         .bold = true,
                         .outline = white,
                         .outlineWidth = 2}),
            {.at = place, .anchor = byLeft, .z = 1});
}

static void showWorth(const Node& sprite, const ItemData& item, int count, float wait) {
    Node* row = make<Node>();
    addFigure(*row, "UI/Dialog/Signboard/Icon_Purchasing_power.png", {.at = {-50, 0}, .scale = 1.5f},
              count * item.spending, {-30, 0});
    addFigure(*row, "UI/Dialog/Signboard/Icon_Fascination.png", {.at = {50, 0}, .scale = 1.5f},
              count * item.attraction, {70, 0});
    rise(row, sprite, isTall(item), wait);
}

void putAfterLoadingEffect(const Node& sprite, const ItemData& item, Price money, int count, float wait) {
    Node* row = make<Node>();
    addFigure(*row,
              money.diamonds ? "UI/Dialog/UnderGroundingShop/Icon_Cash.png"
                             : "UI/Dialog/UnderGroundingShop/Icon_Coin.png",
              {.at = {-35, 0}, .scale = 0.7f}, money.amount, {-5, 0.5f});
    rise(row, sprite, isTall(item), wait);
    // The money rises for 0.8 s, so the two rows overlap during its last 0.3 s.
    showWorth(sprite, item, count, wait + 0.5f);
}

void putAfterConfirmEffect(const Node& sprite, const ItemData& item) { showWorth(sprite, item, 1, 0); }

void showArrangeNotice(const Node& sprite, const char* textTag) {
    rise(textLabel(textTag, {.size = 24, .color = {220, 25, 32}, .outline = white, .outlineWidth = 3}),
         sprite, false, 0);
}
