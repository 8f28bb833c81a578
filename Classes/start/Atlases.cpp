#include "Classes/start/Atlases.h"

#include "engine/draw/Picture.h"
#include "engine/system/Log.h"

#include <iterator>

using namespace engine;

static constexpr const char* atlases[] = {
    "Avatar/hair_atlas.plist",
    "Avatar/top_atlas.plist",
    "Avatar/bottom_atlas.plist",
    "Avatar/set_atlas.plist",
    "Avatar/shoes_atlas.plist",
    "Avatar/8.Face/M_Face.plist",
    "Avatar/8.Face/W_Face.plist",
    "Avatar/W_Sit_Top.plist",
    "Avatar/W_Sit_Bottoms.plist",
    "Avatar/Character.plist",
    "Furniture/Casher.plist",
    "Furniture/chair_atlas.plist",
    "Furniture/floor_atlas.plist",
    "Furniture/floor_atlas_basic.plist",
    "Furniture/floor_atlas_event.plist",
    "Furniture/foodstand_atlas.plist",
    "Furniture/minigame_atlas.plist",
    "Furniture/table_atlas.plist",
    "Furniture/tile_atlas.plist",
    "Furniture/underdisplay_atlas.plist",
    "Furniture/wallpaper_atlas.plist",
    "Furniture/wall_atlas.plist",
    "Floor/Rooftop/RooftopItem.plist",
    "Effect/UI/Trash1_Atlas.plist",
    "Effect/UI/BroomstickAtlas.plist",
    "Effect/UI/CoinEffect.plist",
    "Effect/UI/ExpStar.plist",
    "Effect/MiniGame/Baseball/BaseballEffect.plist",
    "Card/CardLayout/CardAtlas.plist",
    "UI/Dialog/MainShop/mainshop_atlas.plist",
    "UI/Ingredient/Image/cash_circle.plist",
    "Vozazi/ClickAtlas.plist",
    "miniGame/Baseball/BaseballAtlas.plist",
    "miniGame/Golf/Golf_Shot.plist",
    "miniGame/Swimming/Water_Atlas.plist",
    "miniGame/Swimming/Pool_Atlas.plist",
    "miniGame/Swimming/Splash.plist",
    "miniGame/Swimming/SwimmingLook.plist",
};

bool Atlases::loadNext() {
    if (next_ == std::size(atlases)) return false;
    const char* atlas = atlases[next_++];
    if (!pictures().loadAtlas(atlas)) log("%s is not existed", atlas);
    return true;
}
