#pragma once

// What belongs to one player, as plain data.

#include <array>
#include <cstdint>
#include <string>

// The kind of a price, a reward or a value of the player.
enum ePriceType { ePriceGold = 1, ePriceCash, ePriceLevel, ePriceExp };

enum eIngredientType {
    eIngredientRice,
    eIngredientBread,
    eIngredientFruit,
    eIngredientCoffee,
    eIngredientVegetable,
    eIngredientSeafood,
    eIngredientMeat,
    eIngredientEgg,
    eIngredientDairy,
    eIngredientSauce,
};

// Of the beauty salon.
enum eBEAUTY_TICKET { eNormalDyeing, ePremiumDyeing, eNormalTanning, ePremiumTanning };

// The order in which a player's clothes are kept and reported. The figure that wears them counts its parts
// otherwise.
enum AvatarSlot { slotHair, slotTop, slotBottoms, slotShoes, slotFace, avatarSlots };

// What the server's record of a player holds.
struct UserData {
    // A worn piece of clothing.
    struct dataStructure {
        std::string tag; // "hair_001"
        std::string plist;
        std::string uuid; // in the inventory
        bool operator==(const dataStructure&) const = default;
    };

    std::string kakaoId; // the game user id, "user_id" in every request
    std::string nickname;
    int gender = 0; // 1 male, 2 female

    int TotalMoney = 0; // gold
    int Cash = 0;       // diamonds
    int Level = 0;
    int64_t NowExp = 0; // within the level

    int ticket = 0;       // hearts
    int regen_ticket = 0; // when the next heart began to grow, on the game clock; 0 while none does
    int heart_open = 0;   // extra places for hearts that were bought

    int LastLoginTime = 0;   // of the login before this one
    int last_login_time = 0; // of this one
    int login_count = 0;
    std::string mt_firstLoginTime; // "2016-05-10 13:45:20"

    int visitor_count = 0;
    int profile_gender = 0;
    int profile_year_month_day = 0; // the birthday in one number
    int profile_name = 0;
    std::string profile_info;

    int patron_time = 0;
    int anna_grade = 0, anna_time = 0; // the couriers; below 1 is "not there" and "not on the way"
    int ethan_grade = 0, ethan_time = 0;
    std::array<int, 4> mi_beauty_ticket{}; // by eBEAUTY_TICKET
    std::string ms_startUp_package;        // a "1" for each start-up package that was bought
    int Halloween_Event = 0;               // a decimal digit for each offer that was bought
    int Ranking_Complete = 0;              // 1 once last week's reward was taken

    std::array<dataStructure, avatarSlots> avatar;
    int skin_index = 0, hair_color_index = 0;

    bool operator==(const UserData&) const = default;
};

// The player's stock, and the cards that deliver to it.
struct Ingredient {
    std::array<int, 10> counts{}; // by eIngredientType
    // uuids; "0" in an empty slot
    std::array<std::string, 7> cardSlots{"0", "0", "0", "0", "0", "0", "0"};
    bool operator==(const Ingredient&) const = default;
};

// How a player looks to others.
struct MyAvatar {
    int gender = 0;
    std::string hairTag, topTag, bottomsTag, shoesTag, faceTag;
    std::string ownerId;
    int skinIndex = 0, hairColorIndex = 0;
    std::string setTag; // empty without a set
    bool operator==(const MyAvatar&) const = default;
};
