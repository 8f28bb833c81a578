/*
 * Builds a face from two sprites and can put it back to rest after it was animated. An id becomes
 * a number, which is counted through the families of the gender until it falls on one colour of
 * one family. Each sprite is kept with its first picture and its place, so that `rest` needs no
 * second look at the table.
 */
#include "Classes/avatar/Face.h"

#include "Classes/avatar/Clothes.h"
#include "Classes/data/design/Gender.h"

using namespace engine;

namespace {
// Eyes of one shape, in several colours.
struct Family {
    int gender;
    std::string_view eyes;
    std::vector<std::string_view> colors;
    Vec2 eyesPlace, mouthPlace;
};
} // namespace

// In the order of the ids.
static const Family families[] = {
    {1,
     "Male-Default-",
     {"Brown", "Blue", "Gray", "Green", "Pink", "Violet", "Yellow"},
     {-15, -27},
     {-24, -24}},
    {1, "Male-Dandy-", {"Brown", "Gray", "Red", "Yellow"}, {-18, -27}, {-25, -24}},
    {1, "Male-Chic-", {"Blue", "Brown", "Green"}, {-18, -27}, {-27, -24}},
    {1, "Male-Cartoon", {"1", "2"}, {-25, -27}, {-27, -24}},
    {2, "Female-Default-", {"Brown", "Blue", "Green", "Pink", "Yellow"}, {-16.5f, -27}, {-24, -24}},
    {2, "Female-Cute-", {"Brown", "Blue", "Red", "Violet"}, {-18, -27}, {-25, -24}},
    {2, "Female-Fascinate-", {"Brown", "Blue", "Gray", "Green", "Violet"}, {-18, -27}, {-27, -24}}};

Face* Face::create(int gender, std::string_view id) {
    int number = clothesNumber(ClothingKind::Face, gender, id);
    // Also keeps the index `number - 1` below from going under zero.
    if (number < 1) return nullptr;
    for (const Family& family : families) {
        if ((family.gender == genderMale) != (gender == genderMale)) continue;
        // Takes off the colours of the families passed. Male number 9 exceeds the 7 of the first
        // family, leaves 2, and gives "Male-Dandy-Gray.png".
        if (number > int(family.colors.size())) {
            number -= int(family.colors.size());
            continue;
        }
        auto* face = make<Face>();
        face->setZ(3);
        const std::string eyes = std::string(family.eyes) + std::string(family.colors[number - 1]) + ".png";
        face->eyes_ = face->place(eyes, family.eyesPlace, 2);
        face->mouth_ = face->place(gender == genderMale ? "Male_Basic_Mouth.png" : "Female_Basic_Mouth.png",
                                   family.mouthPlace, 1);
        return face;
    }
    return nullptr;
}

// Without a picture the feature stays without a sprite, and the face is still made.
Face::Feature Face::place(std::string_view frame, Vec2 where, int z) {
    Feature feature{Sprite::frame(frame), {}, where};
    if (feature.sprite) {
        // Taken before anything can swap the picture, as `rest` restores this one.
        feature.picture = feature.sprite->picture();
        add(feature.sprite, z);
        feature.rest();
    }
    return feature;
}

void Face::Feature::rest() {
    if (!sprite) return;
    // Stopped first, or a running action could go on changing what is reset below.
    sprite->stopActions();
    sprite->setPicture(picture);
    sprite->setPosition(place);
    sprite->setVisible(true);
    sprite->setOpacity(255);
}

void Face::rest() {
    eyes_.rest();
    mouth_.rest();
}
