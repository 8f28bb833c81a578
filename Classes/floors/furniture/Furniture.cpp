#include "Classes/floors/furniture/Furniture.h"

#include "Classes/data/records/ItemDataManager.h"
#include "Classes/floors/furniture/Pieces.h"
#include "Classes/ui/shows/SceneShow.h"
#include "engine/actions/Action.h"

using namespace engine;

enum { markTag = 10, idleTag = 100, touchedTag = 200 };

static Frame frameOf(const std::string& tag, const std::string& atlas, Furniture::Mode mode) {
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

FurnitureSprite::FurnitureSprite(const ItemData& item) : animated_(item.anim) {
    setAnchor(0.5f, item.category == categoryWallpaper ? 0.5f : 0);
    // A little larger than their cells, so that no seams show.
    if (item.category == categoryTile) setScale(1.02f);
    if (item.category == categoryWallpaper) setScaleX(1.01f);
    show(item);
}

void FurnitureSprite::show(const ItemData& item) {
    if (itemTag_ != item.tag) setPicture(frameOf(itemTag_ = item.tag, item.atlas, Furniture::full));
    setScaleX(std::abs(scaleX()) * (item.flip == 1 ? -1.0f : 1.0f));
}

void FurnitureSprite::shade(int opacity, bool resting) {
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
    put(scene.node, {.at = {size().w / 2, size().h / 2}, .z = 100, .tag = started ? touchedTag : idleTag});
    if (started)
        run(act::sequence({act::delay(scene.seconds), act::call([this] { shade(shade_); })}), touchedTag);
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
    put(make<Sprite>(pictures().file("Furniture/UI/Item_Prohibition.png")),
        {.at = {size().w / 2, size().h / 2}, .z = animated_ ? 101 : 2, .tag = markTag})
        ->setOpacity(shade_);
}
