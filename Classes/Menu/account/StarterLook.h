#pragma once

#include "Classes/avatar/Look.h"
#include "Classes/data/design/Gender.h"

// What a new player chooses from: a hair style in two colours, two faces and three outfits for each gender.
struct StarterChoice {
    int gender = 1; // 1 male, 2 female
    int hairColor = 1, face = 1, outfit = 1;

    Look look() const {
        const auto id = [this](const char* kind, int number) {
            return std::string(kind) + (gender == genderMale ? "_00" : "_10") + std::to_string(number);
        };
        Look look;
        look.gender = gender;
        look.items[slotHair] = id("hair", 1);
        look.items[slotTop] = id("top", outfit);
        look.items[slotBottoms] = id("bottoms", outfit);
        look.items[slotShoes] = id("shoes", outfit);
        look.items[slotFace] = id("face", face);
        look.skin = 1;
        look.hairColor = hairColor;
        return look;
    }
};
