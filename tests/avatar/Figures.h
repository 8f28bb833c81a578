/*
 * Gives the tests of figures everything that dressing needs: pictures to build from and catalogues
 * to look pieces up in. The constructor declares the pictures, loads the atlases and then fills
 * the catalogues, so a test can start with id() or look(). Since all is filled anew for each test,
 * a test may empty a catalogue.
 */
#pragma once

// A fixture with the pictures of the figures and a shop that sells every piece of clothing.

#include "Classes/avatar/Person.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"
#include "server/Checkout.h"
#include "tests/data/Game.h"

struct FigureTest : GameTest {
    static constexpr int attraction = 2, purchasingPower = 3; // of each piece; a set has ten times as much

    FigureTest() {
        // The log is quiet while the fixture lives; the destructor shows it again for other tests.
        engine::showLog(false);
        engine::pictures().addStandIns(*engine::files().read(inCheckout("resources/pictures/avatar.txt")),
                                       "avatar.txt");
        for (const char* atlas :
             {"Avatar/Character.plist", "Avatar/top_atlas.plist", "Avatar/bottom_atlas.plist",
              "Avatar/shoes_atlas.plist", "Avatar/hair_atlas.plist", "Avatar/set_atlas.plist",
              "Avatar/8.Face/M_Face.plist", "Avatar/8.Face/W_Face.plist", "Avatar/top_atlas_icon.plist",
              "Avatar/bottom_atlas_icon.plist", "Avatar/shoes_atlas_icon.plist", "Avatar/W_Sit_Top.plist",
              "Avatar/W_Sit_Bottoms.plist"})
            engine::pictures().loadAtlas(atlas);
        // All 200 numbers are sold, even those without a picture, so being sold does not mean that
        // a piece can be made.
        for (int kind = 0; kind < 6; ++kind)
            for (int number = 0; number < 200; ++number) sell(static_cast<ClothingKind>(kind), number);
    }
    ~FigureTest() override { engine::showLog(true); }

    // "top_007"
    static std::string id(ClothingKind kind, int number) {
        // The names stand in the order of ClothingKind, whose value is the index.
        static constexpr const char* names[] = {"hair", "top", "bottoms", "shoes", "face", "set"};
        char text[20];
        std::snprintf(text, sizeof text, "%s_%03d", names[static_cast<int>(kind)], number);
        return text;
    }
    static void sell(ClothingKind kind, int number) {
        const int times = kind == ClothingKind::Set ? 10 : 1;
        catalogueOf(kind).setData(
            {.tag = id(kind, number), .pulling = attraction * times, .spending = purchasingPower * times});
    }
    // Numbers count from 1 for both genders; women's get 100 added, so 71 becomes top_171.
    static Look look(int gender, int top, int bottoms, int shoes, int hair = 1, int face = 1) {
        const int women = gender == 1 ? 0 : 100;
        Look look;
        look.gender = gender;
        // Put into the order of the slots, which is also that of the first five kinds.
        const int numbers[] = {hair, top, bottoms, shoes, face};
        for (int slot = 0; slot < avatarSlots; ++slot)
            look.items[slot] = id(static_cast<ClothingKind>(slot), women + numbers[slot]);
        look.skin = look.hairColor = 1;
        return look;
    }
};
