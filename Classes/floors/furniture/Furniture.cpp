/*
 * Chooses and shows the pictures of furniture, in lists as well as on a storey. `frameOf` picks
 * the still frame, and `sceneOf` picks the animation by whether the piece is placed and has been
 * touched. In a `FurnitureSprite` the still picture and the scene take turns: while a scene plays
 * as a child, the sprite's own opacity is 0 and `shade_` remembers the one that was asked for.
 */
#include "Classes/floors/furniture/Furniture.h"

#include "Classes/data/records/ItemDataManager.h"
#include "Classes/floors/Cell.h"
#include "Classes/floors/furniture/Pieces.h"
#include "Classes/ui/shows/SceneShow.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/actions/Action.h"

using namespace engine;

// `touchedTag` marks both the scene and the timer that ends it, so `stopPlaying` must clear an
// action as well as children.
enum { markTag = 10, idleTag = 100, touchedTag = 200 };
// A little larger than their cells, so that no seams show.
static constexpr float tileScale = 1.02f, paperScale = 1.01f;

static Frame frameOf(const std::string& tag, const std::string& atlas, Furniture::Mode mode) {
    // An icon comes from its own atlas: the atlas name plus `_icon.plist`, and in it the tag plus
    // `_icon.png`. In full mode nothing is loaded here, so that atlas has to be loaded before.
    const bool icon = mode == Furniture::icon && atlas != "Furniture/foodstand_atlas";
    if (icon) pictures().loadAtlas(atlas + "_icon.plist");
    const Frame frame = pictures().frame(tag + (icon ? "_icon.png" : ".png"));
    return frame ? frame : pictures().file("Furniture/UI/Item_DP_Cancel.png");
}

static SceneShow sceneOf(std::string_view tag, bool placed, bool started) {
    return playScene(ItemDataManager::getSceneFileName(tag, placed, started),
                     ItemDataManager::getSceneSeqName(tag, placed, started));
}

Sprite* Furniture::create(const std::string& tag, const std::string& atlas, Mode mode) {
    return make<Sprite>(frameOf(tag, atlas, mode));
}

Node* Furniture::listPicture(const ItemData& item) {
    Node* scene = item.anim ? sceneOf(item.tag, false, false).node : nullptr;
    return scene ? scene : create(item.tag, item.atlas, icon);
}

Sprite* layTile(Node& layer, Sprite* tile, Cell cell) {
    return layer.put(tile, {.at = cell.walkPoint(), .anchor = Vec2{0.5f, 0}, .z = 1, .scale = tileScale});
}

Sprite* hangWallpaper(Node& layer, Sprite* paper, int column, int z) {
    paper->setScaleX(paperScale);
    return layer.put(paper, {.at = Cell{column, 0}.wallPoint(), .z = z});
}

FurnitureSprite::FurnitureSprite(const ItemData& item) : animated_(item.anim) {
    setAnchor(0.5f, item.category == categoryWallpaper ? 0.5f : 0);
    if (item.category == categoryTile) setScale(tileScale);
    if (item.category == categoryWallpaper) setScaleX(paperScale);
    // Comes after the scaling, as `show` keeps the size of the horizontal scale and sets only its
    // sign.
    show(item);
}

void FurnitureSprite::show(const ItemData& item) {
    if (itemTag_ != item.tag) setPicture(frameOf(itemTag_ = item.tag, item.atlas, Furniture::full));
    // The absolute value makes repeated calls harmless: a tile at 1.02 becomes -1.02 when flipped,
    // and stays so the next time.
    setScaleX(std::abs(scaleX()) * (item.flip == 1 ? -1.0f : 1.0f));
}

void FurnitureSprite::shade(int opacity, bool resting) {
    // Also brings the still picture back after a scene had set the opacity to 0. If the piece is
    // to rest opaque, `play` hides it again below.
    setOpacity(shade_ = opacity);
    if (Node* mark = child(markTag)) mark->setOpacity(opacity);
    if (!animated_) return;
    stopPlaying();
    if (opacity == opaque && resting) play(false);
}

void FurnitureSprite::touched() {
    if (!animated_) return;
    stopPlaying();
    play(true);
}

void FurnitureSprite::play(bool started) {
    const SceneShow scene = sceneOf(itemTag_, true, started);
    if (!scene.node) return;
    setOpacity(0);
    put(scene.node, {.at = middleOf(*this), .z = 100, .tag = started ? touchedTag : idleTag});
    // Back to the idle scene, or to the still picture if the opacity asked for has changed
    // meanwhile.
    if (started) run(later(scene.seconds, [this] { shade(shade_); }), touchedTag);
}

void FurnitureSprite::stopPlaying() {
    stopAction(touchedTag);
    removeAllTagged(idleTag);
    removeAllTagged(touchedTag);
}

bool FurnitureSprite::isProhibited() const { return child(markTag); }

void FurnitureSprite::setProhibited(bool prohibited) {
    if (!prohibited) return removeAllTagged(markTag);
    if (isProhibited()) return;
    put(sprite("Furniture/UI/Item_Prohibition.png"),
        {.at = middleOf(*this), .z = animated_ ? 101 : 2, .tag = markTag})
        ->setOpacity(shade_);
}
