/*
 * Joins a look's portrait with a tinted backdrop and, for lists, a frame.
 */
#include "Classes/Menu/friends/FriendParts.h"

#include "Classes/avatar/Portrait.h"
#include "engine/system/Device.h"

using namespace engine;

Sprite* barePortrait(const Look& look, float backdrop, Color tint) {
    Sprite* whole = portrait(look);
    whole->put(sprite("UI/MainUI/Picture_Bottom.png"), {.at = {0, 0}, .z = 0, .scale = backdrop})
        ->setColor(tint);
    return whole;
}

Sprite* colouredPortrait(const FriendData& user) {
    // The colour is drawn anew at each call, so a user's backdrop changes whenever a list is
    // rebuilt.
    const auto share = [] { return uint8_t(dice().below(255)); };
    Sprite* whole = barePortrait(Look(user), 1.2f, Color{share(), share(), share()});
    whole->add(sprite("MoveBuilding/Profile_1.png"), 2);
    return whole;
}
