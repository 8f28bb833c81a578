/*
 * Makes a portrait out of a whole figure by hiding its thighs and hip and clipping the rest to a
 * square. The two profile functions differ just in the look they pass and in the mirroring.
 */
#include "Classes/avatar/Portrait.h"

#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"

using namespace engine;

static Person* upperBody(const Look& look, bool mirrored) {
    Person* figure = dressedFigure(look, mirrored ? -0.5f : 0.5f);
    for (const Limb leg : {Limb::LeftUpperLeg, Limb::RightUpperLeg}) figure->limb(leg)->setVisible(false);
    // Not every look has a bottoms piece on the body, hence the check.
    if (Node* hip = figure->piece(ClothingKind::Bottoms, Limb::Body)) hip->setVisible(false);
    return figure;
}

Sprite* portrait(const Look& look, const PortraitStyle& style) {
    constexpr float side = 110;
    auto* holder = make<Sprite>();
    auto* mask = make<ClipNode>(std::vector<Vec2>{{0, 0}, {side, 0}, {side, side}, {0, side}});
    mask->setSize({side, side});
    holder->put(mask, {.at = {0, 0}, .anchor = Vec2{0.5f, 0.5f}, .z = 1});
    // At y -43 the lower part of the figure falls below the square, where the mask cuts it off.
    mask->put(upperBody(look, style.mirrored), {.at = {style.x, -43}});
    if (style.framed) {
        // The mask has z 1, so this picture lies behind the figure and the next one, with z 2, in
        // front.
        holder->put(Sprite::file("UI/MainUI/Picture_Bottom.png"), {.at = {0, 0}, .z = 0, .scale = 1.2f});
        holder->add(Sprite::file("MoveBuilding/Profile_1.png"), 2);
    }
    return holder;
}

Sprite* profile_Avatar(const FriendData& user) { return portrait(Look(user), {.framed = true}); }

Sprite* profile_my_Avatar() { return portrait(playerLook(), {.mirrored = true, .framed = true}); }
