/*
 * Turns a dressed figure into a bare dummy by swapping the picture, colour, anchor, place and turn
 * of each limb. The values come from a table with one row per limb, chosen by the figure's gender.
 */
#include "Classes/floors/ground/Mannequin.h"

#include "Classes/avatar/Person.h"
#include "Classes/data/design/Gender.h"

using namespace engine;

namespace {

struct Pose {
    Vec2 anchor, place;
    float turn = 0;
};
// A row with a single pose serves both genders, because woman starts as a copy of man; body and
// hand are such rows.
struct Piece {
    std::string_view picture; // one that ends in "_" goes on with the gender
    Pose man, woman = man;
};

// By Limb
// clang-format off
constexpr Piece pieces[limbCount] = {
    {"body",         {{0.5f, 0.5f}, {0, 40}}},
    {"hand",         {{0.5f, 0.6f}, {25, 169.5f}}},
    {"left_arm_1",   {{0.817f, 0.908f}, {10, 67}, -8}, {{0.787f, 0.908f}, {11, 71}, -2}},
    {"left_arm_2_",  {{0.762f, 0.923f}, {10, 8}},      {{0.817f, 0.9f}, {7, 8}}},
    {"right_arm_1",  {{0.248f, 0.864f}, {42, 68}, 8},  {{0.248f, 0.864f}, {42.5f, 68.5f}, 1}},
    {"right_arm_2_", {{0.216f, 0.894f}, {17, 6}, 5},   {{0.182f, 0.894f}, {17, 6}}},
    {"left_leg_1",   {{0.486f, 0.827f}, {14, 12}},     {{0.486f, 0.827f}, {13, 12.5f}}},
    {"left_leg_2",   {{0.602f, 0.935f}, {13, 9}},      {{0.602f, 0.935f}, {13, 8}}},
    {"right_leg_1",  {{0.424f, 0.854f}, {37, 15}},     {{0.424f, 0.854f}, {37, 12.5f}}},
    {"right_leg_2",  {{0.501f, 0.889f}, {16, 9}},      {{0.501f, 0.889f}, {16, 10}}},
};
// clang-format on

} // namespace

// The figure is stopped and undressed before its limbs are changed. The index is both the Limb and
// the row in pieces, so the table must keep the order of that enum.
void Set_mannequin(Person& figure) {
    using enum ClothingKind;
    figure.setStopAnim();
    figure.removeHat();
    for (const ClothingKind kind : {Hair, Face, Top, Bottoms, Shoes}) figure.takeOff(kind);
    const bool male = figure.gender == genderMale;
    for (int i = 0; i < limbCount; ++i) {
        Sprite* limb = figure.limb(Limb(i));
        std::string name(pieces[i].picture);
        // For a man "left_arm_2_" becomes "left_arm_2_male"; names without the trailing underscore
        // are shared by both genders.
        if (name.ends_with('_')) name += male ? "male" : "female";
        const Pose& pose = male ? pieces[i].man : pieces[i].woman;
        limb->setFile("Floor/Shop/mannequin_" + name + ".png");
        limb->setColor(white);
        limb->setAnchor(pose.anchor);
        limb->setPosition(pose.place);
        limb->setRotation(pose.turn);
    }
}
