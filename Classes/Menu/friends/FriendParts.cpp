#include "Classes/Menu/friends/FriendParts.h"

#include "Classes/avatar/Portrait.h"
#include "engine/system/Device.h"

using namespace engine;

Hold SocialPopup::busy() {
    return std::make_shared<std::pair<Hold, Hold>>(hold(),
                                                   building() ? building()->hold(Wait::turning) : nullptr);
}

Sprite* barePortrait(const Look& look, float backdrop, Color tint) {
    Sprite* whole = portrait(look);
    whole->put(Sprite::file("UI/MainUI/Picture_Bottom.png"), {.at = {0, 0}, .z = 0, .scale = backdrop})
        ->setColor(tint);
    return whole;
}

Sprite* colouredPortrait(const FriendData& user) {
    const auto share = [] { return uint8_t(dice().below(255)); };
    Sprite* whole = barePortrait(Look(user), 1.2f, Color{share(), share(), share()});
    whole->add(Sprite::file("MoveBuilding/Profile_1.png"), 2);
    return whole;
}
