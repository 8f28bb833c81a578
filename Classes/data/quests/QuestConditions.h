#pragma once

// What quests ask for. A screen reports by a condition's id that something has happened, or how much there is
// of something by now:
//
//   Cabinet::shared()->update_quest_data(condition::tip(gimbapShop), 1, true);
//   Cabinet::shared()->update_quest_data(condition::tables(gimbapShop), 4, false);
//
// Only what the quests of the catalogue wait for has a name: to report anything else changes nothing. The ids
// of placed furniture are those of the building's table of it.

#include "Classes/data/design/FloorKinds.h"

#include <array>

namespace condition {

// --- An id is a family of four digits and a member of two. Where each kind of floor has its members, they
// begin at each ten or at each second one.
constexpr int placeOf(int floorKind) {
    constexpr int sports[] = {baseballFloor, swimmingFloor, golfFloor, bowlingFloor};
    for (int i = 0; i < 4; ++i)
        if (floorKind == sports[i]) return i + 1;
    return floorKind;
}
constexpr int consecutive(int family, int floorKind, int member = 0) {
    return 100 * family + 10 * placeOf(floorKind) + member;
}
constexpr int paired(int family, int floorKind, int member = 0) {
    return 100 * family + 20 * placeOf(floorKind) - 10 + member;
}
constexpr bool isShop(int floorKind) { return floorKind < baseballFloor; }

// --- Floors
constexpr int storeyBuilt(int storey) { return 551809 + storey; }
constexpr int floorBuilt(int kind) { return consecutive(isShop(kind) ? 5519 : 5520, kind); }
constexpr int attraction(int kind) { return paired(isShop(kind) ? 5512 : 5560, kind, 1); }
constexpr int income(int kind) { return isShop(kind) ? paired(5512, kind, 2) : paired(5559, kind, 1); }
constexpr int extension(int kind) { return isShop(kind) ? paired(5542, kind) : paired(5561, kind, 1); }
constexpr int tileBought(int kind) { return isShop(kind) ? paired(5543, kind) : paired(5562, kind, 1); }
constexpr int wallpaperBought(int kind) {
    return isShop(kind) ? paired(5545, kind, 5) : paired(5563, kind, 1);
}
constexpr int allTilesBought(int sport) { return paired(5557, sport, 1); }
constexpr int allWallpaperBought(int sport) { return paired(5558, sport, 1); }

// --- Shops
constexpr int tables(int shop) { return consecutive(5516, shop); }
constexpr int chairs(int shop) { return consecutive(5517, shop); }
constexpr int displayStands(int shop) { return consecutive(5536, shop); }
constexpr int sellerPlaced(int shop) { return paired(5537, shop); }
constexpr int cookPlaced(int shop) { return paired(5537, shop, 10); }
constexpr int orderTaken(int shop) { return consecutive(5511, shop); }
constexpr int leaverCaught(int shop) { return consecutive(5511, shop, 1); }
constexpr int tip(int shop) { return consecutive(5502, shop); }
constexpr int cleaned(int shop) { return consecutive(5503, shop); }
constexpr int cleaned(int shop, int picture) { return cleaned(shop) + picture; } // "Floor/garbage_1.png"
constexpr int tipMoney(int shop) { return paired(5512, shop, 3); }
constexpr int orderMoney(int shop) { return paired(5512, shop, 4); }
constexpr int cleaningMoney(int shop) { return paired(5512, shop, 5); }

// --- Cooking games
constexpr int gamePlayed(int shop) { return consecutive(5531, shop); }
constexpr int gameScore(int shop) { return paired(5513, shop); }
constexpr int gameScores(int shop) { return paired(5513, shop, 1); } // of all games together
constexpr int gameCombo(int shop) { return consecutive(5514, shop); }

// --- Ingredients, by eIngredientType
constexpr int ingredientOrdered(int type) { return 550010 + type; }
constexpr int ingredientReceived(int type) { return 558010 + type; }
constexpr int ingredientStock(int type) { return 550025 + type; }

// --- Cards, by their grade
constexpr int cardsOwned(int grade) { return 552110 + 100 * grade; } // from gold on
constexpr int golfPlayedBy(int grade) { return 557451 + grade; }
constexpr int swumBy(int grade) { return 557501 + grade; }
constexpr int bowledBy(int grade) { return 557551 + grade; }
constexpr int gimbapTipFrom(int grade) { return 550221 + grade; }
constexpr int sushiTipFrom(int grade) { return 550234 + grade; }

// --- Single ones. Where customers count by their looks, "Hair102" is the card's item "hair_102"; where they
// count by what they say, "Line0" is the first line of that event.
enum {
    // The player
    levelReached = 552810,
    goldEarned = 558232,
    topWorn = 553811, // "top_004", for women "top_104"
    bottomsWorn = 553821,
    hairDyed = 558261,
    skinTanned = 558271,
    achievementsRewarded = 555010,
    firstCollectionSet = 555201,
    randomBoxOpened = 558241,

    // Friends
    friendHelped = 550720,
    friendVisited = 550740,
    heartSent = 550810,

    // Cards
    cardStrengthened = 550405,
    cardAtLevel5 = 550406,
    strengtheningTried = 550410,
    synthesisLearnt = 550500,
    cardsSynthesised = 550510,
    cardsDrawn = 550600,
    normalPackDrawn = 550610,
    packDrawn = 550630,
    regularInFirstSlot = 554801,
    regularsPlaced = 554820,

    // Ingredients
    anyIngredientOrdered = 550020,
    orderCancelled = 550021,
    breadByCourier = 550022,
    coffeeByCourier = 550023,
    fruitByCourier = 550024,
    wholeStock = 550035,
    anyByCourier = 550036,  // for one quest, and
    anyByCourier2 = 550037, // for another
    riceAndVegetableStock = 550038,
    breadAndFruitStock = 550039,

    // Shopping
    tileBasic010ForGolf = 554375, // "normal_tile_basic010"
    tileStone001ForGolf = 554376,
    swimmingTubeSold = 558040,
    swimmingTableSold = 558041,
    bowlingMonitor001Sold = 558142,
    bowlingPoster001Sold = 558143,
    itemSoldButGolf = 558144,
    itemBoughtButGolf = 558145,
    itemSold = 558251,

    // Any shop
    foodSetOut = 550199,
    foodSold = 558211,
    foodSoldAtOnce = 553522,
    anyTip = 550299,
    anyCleaned = 550399,
    anyOrderTaken = 551199,
    customerServed = 558221,
    regularServed = 558222,
    anyGamePlayed = 553150,
    anyGameLeftToPlay = 553151,

    // The doughnut shop
    doughnutTipHair103 = 550212,
    doughnutTipLine0 = 550214,
    doughnutTipLine1 = 550215,
    doughnutTipHair001or101 = 550217,
    doughnutTipHair101 = 550218,
    doughnutTipHair004 = 550251,
    doughnutTipHair002or102 = 550253,
    doughnutOrderHair004 = 551102,
    doughnutOrderHair002or102 = 551104,
    doughnutOrderHair102 = 551105,
    caramelMacchiatoOrderLine1 = 551106,
    lemonAdeOrderLine0 = 551108,
    doughnutOrderLine0 = 551112,
    doughnutOrderLine1 = 551113,
    doughnutOrderHair001 = 551152,
    doughnutOrderHair101 = 551153,
    grapefruitAdeOrderGold = 557928,
    doughnutLeaverLine2 = 551115,
    doughnutLeaverHair003 = 551116,
    doughnutLeaverLine1 = 551118,
    doughnutLeaverHair003or004 = 551119,
    doughnutCustomerAngry = 551103,
    doughnutLineNoFood = 557812,
    doughnutLineHungry = 557815,
    doughnutLineNoWay = 557816,
    doughnutLineNoSale = 557817,
    bananaDoughnutMoney = 551216, // in the game, too
    caramelMacchiatoMoney = 551217,
    doughnutRegularServedInGame = 554822,
    doughnutGameHair007or105 = 557600,
    doughnutGameMan = 557620,
    doughnutGameDoughnuts = 557625,
    doughnutGameDrinks = 557626,
    doughnutGameCoffeeMan = 557627,
    doughnutGamePerfect = 557628,
    doughnutGameGrapefruitAdeMan = 557629,
    doughnutGameLemonAdeWoman = 557630,

    // The gimbap shop
    gimbapFoodSold = 550139,
    gimbapTipLine4 = 550227,
    gimbapTipHair103 = 550228,
    gimbapOrderSilver = 551126,
    gimbapOrderHair004 = 551150,
    sausageGimbapOrderHair003 = 551151,
    gimbapLeaverLine2 = 551125,
    gimbapLeaverHair003 = 551129,
    gimbapAngryHair003 = 551109,
    gimbapLineNoSale = 557830,
    gimbapLineAnyoneThere = 557831,
    gimbapLineHungry = 557832,
    gimbapRegularMet = 554833,
    gimbapRegularServedInGame = 554834,
    gimbapGameFoods = 557640,
    gimbapGamePerfect = 557641,
    gimbapGameHair102 = 557642,

    // The sushi shop
    sushiTipLine0 = 550232,
    sushiTipLine1 = 550233,
    sushiTipLine2 = 550234,
    sushiRegularMet = 554835,
    sushiRegularServedInGame = 554836,
    sushiGamePerfect = 557660,

    // Sports. Customers of a hobby have its attribute.
    baseballPlayed = 553410,
    bowlingPlayed = 553420,
    golfPlayed = 553430,
    swimmingPlayed = 553440,

    golfWomen = 557450,
    golfMen = 557451,
    golfHobby = 557457,
    golfHair004 = 557458,
    golfHair103 = 557459,
    golfWomenInARow = 557460,
    golfMenInARow = 557461,
    golfVipAndUp = 557462,

    swimMen = 557500,
    swimWomen = 557501,
    swimDive = 557507,
    swimHair003 = 557511,
    swimHair103 = 557512,
    swimMenSkin7to12 = 557513,
    swimWomenSkin1to6 = 557516,
    swimSkin7to12 = 557517,
    swimSkin1to6 = 557518,
    swimHobby = 557519,
    swimByItself = 557520,
    swimGoldAndUp = 557521,
    swimHair004or103 = 557522,
    swimHair102 = 557523,
    swimHair002 = 557524,
    swimUpToGold = 557527,
    swimAny = 557528,
    swimVipAndUp = 557529,
    swimUpToVip = 557530,
    swimMenSkin13to19 = 557531,
    swimWomenSkin13to19 = 557533,

    bowlMen = 557550,
    bowlWomen = 557551,
    bowlAny = 557557,
    bowlHair003 = 557561,
    bowlHair001 = 557562,
    bowlHair102 = 557564,
    bowlHair101 = 557565,
    bowlHair002or003 = 557566,
    bowlHair102or103 = 557567,
    bowlHair004or102 = 557568,
    bowlHobby = 557569,
    bowlHobbyMen = 557570,
    bowlHobbyWomen = 557571,
    bowlSilverAndUp = 557572,
    bowlGoldAndUp = 557573,
    bowlStrikeHair003or102 = 557574,
    bowlStrikeHair006or105 = 557575,
    bowlHair003or102 = 557576,
    bowlHair006or105 = 557577,
    bowlHair002 = 557578,
    bowlHair007 = 557579,
    bowlStrike = 557583,
    bowlStrikeWomen = 557586,
    bowlStrikeMen = 557587,
    bowlPins = 557582, // the player's, too

    // The player's own bowling, by the hair that the player wears
    ownBowl = 557580,
    ownStrike = 557581,
    ownNoStrike = 557584,
    ownBowlHair004or102 = 557585,
    ownPins = 557588,
    ownBowlHair002or103 = 557589,
    ownBowlHair005or104 = 557590,
    ownBowlHair003or102 = 557591,
    ownBowlHair006or105 = 557592,
};

// --- Foods. 0 is what no quest can count.
struct OfFood {
    int code = 0;
    int sold = 0;    // by the shop, in pieces
    int ordered = 0; // by a customer at the counter
    int setOut = 0;  // on a stand, in pieces
    int served = 0;  // in the shop's cooking game
    int stand = 0;   // that makes it, placed
    // A whole display that took 1, 10, 30 or 60 minutes to sell.
    std::array<int, 4> display{};
};
const OfFood& ofFood(int code);

} // namespace condition
