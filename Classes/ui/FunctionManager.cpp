/*
 * Lowers letters, sets texts a little later, and loads or unloads icon atlases. The three public
 * setters differ only in the kind of widget and share `setLater`. Loading and unloading go through
 * the same tables, so an atlas added to a table is covered both ways.
 */
#include "Classes/ui/FunctionManager.h"

#include "engine/actions/Action.h"
#include "engine/draw/Picture.h"

#include <span>

using namespace engine;

std::string FunctionManager::ToLower_String(std::string text) {
    // 'Q' is 81 and becomes 81 + 32 = 113, 'q'. Bytes outside A to Z, such as those of UTF-8
    // letters, stay as they are.
    for (char& c : text)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return text;
}

template<class Target> static void setLater(Node* owner, Target* target, std::string text) {
    if (!owner || !target) return;
    // The action runs on the owner, while the target is held weakly because it may go first. An
    // owner without a parent changes nothing, and an equal text is not set again.
    owner->run(act::call([target = Weak<Target>(target), text = std::move(text)](Node& who) {
        if (who.parent() && target && target->text() != text) target->setText(text);
    }));
}

void FunctionManager::setString_delay(Node* owner, Label* label, std::string text) {
    setLater(owner, label, std::move(text));
}
void FunctionManager::setString_delay(Node* owner, DigitLabel* label, std::string text) {
    setLater(owner, label, std::move(text));
}
void FunctionManager::setText_delay(Node* owner, TextBox* box, std::string text) {
    setLater(owner, box, std::move(text));
}

static constexpr const char* avatarIcons[] = {"Avatar/top_atlas_icon.plist", "Avatar/bottom_atlas_icon.plist",
                                              "Avatar/shoes_atlas_icon.plist"};
static constexpr const char* furnitureIcons[] = {
    "Furniture/floor_atlas_icon.plist",       "Furniture/floor_atlas_basic_icon.plist",
    "Furniture/floor_atlas_event_icon.plist", "Furniture/chair_atlas_icon.plist",
    "Furniture/minigame_atlas_icon.plist",    "Furniture/table_atlas_icon.plist",
    "Furniture/wall_atlas_icon.plist",        "Furniture/tile_atlas_icon.plist",
    "Furniture/wallpaper_atlas_icon.plist",   "Furniture/underdisplay_atlas_icon.plist"};

static void load(std::span<const char* const> atlases) {
    for (const char* atlas : atlases) pictures().loadAtlas(atlas);
}
static void unload(std::span<const char* const> atlases) {
    for (const char* atlas : atlases) pictures().unloadAtlas(atlas);
}

void FunctionManager::addSpriteFrame_Avatar_icon() { load(avatarIcons); }
void FunctionManager::removeSpriteFrame_Avatar_icon() { unload(avatarIcons); }
void FunctionManager::addSpriteFrame_Furniture_icon() { load(furnitureIcons); }
void FunctionManager::removeSpriteFrame_Furniture_icon() { unload(furnitureIcons); }
