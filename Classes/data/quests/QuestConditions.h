#pragma once

// What quests ask for. A screen reports by a condition's id that something has happened, or how much there is
// of something by now:
//
//   quests::count(condition::cleaned(gimbapShop));
//   quests::reach(condition::wholeStock, 120);
//
// To report what no quest waits for changes nothing. Ids that only stand in a table, of foods, furniture,
// customers or games, have no name here.

#include "Classes/data/design/FloorKinds.h"

namespace quests {

void count(int condition, int amount = 1); // nothing for the 0 of a table
void reach(int condition, int value);

} // namespace quests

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

// --- Floors
constexpr int storeyBuilt(int storey) { return 551809 + storey; }
constexpr int floorBuilt(int kind) { return consecutive(isCookingShop(kind) ? 5519 : 5520, kind); }
constexpr int attraction(int kind) { return paired(isCookingShop(kind) ? 5512 : 5560, kind, 1); }
constexpr int income(int kind) { return isCookingShop(kind) ? paired(5512, kind, 2) : paired(5559, kind, 1); }
constexpr int extension(int kind) { return isCookingShop(kind) ? paired(5542, kind) : paired(5561, kind, 1); }

// --- Shops
constexpr int cleaned(int shop) { return consecutive(5503, shop); }
constexpr int cleaned(int shop, int picture) { return cleaned(shop) + picture; } // "Floor/garbage_1.png"
constexpr int cleaningMoney(int shop) { return paired(5512, shop, 5); }
constexpr int gamePlayed(int shop) { return consecutive(5531, shop); }

// --- Ingredients, by eIngredientType
constexpr int ingredientOrdered(int type) { return 550010 + type; }
constexpr int ingredientReceived(int type) { return 558010 + type; }
constexpr int ingredientStock(int type) { return 550025 + type; }

// --- Cards, by their grade
// `slot` is a cards::FloorSlot; a grade of 0 is any.
constexpr int cardAtWork(int shop, int slot, int grade) { return paired(5537, shop, 10 * slot + grade); }
constexpr int cardsOwned(int grade) { return 552110 + 100 * grade; } // from gold on

// --- Single ones
enum {
    // The player
    levelReached = 552810,
    loginCount = 553310,
    outfitWorth = 552110, // the first of five steps
    rankingSeen = 554910,
    diamondsSpent = 553520,
    goldGathered = 552710,
    goldEarned = 558232,
    topWorn = 553811, // "top_004", for women "top_104"
    bottomsWorn = 553821,
    salonEntered = 550950,
    hairDyed = 558261,
    skinTanned = 558271,
    achievementsRewarded = 555010,
    firstCollectionSet = 555201,
    randomBoxOpened = 558241,
    profileDetailsEdited = 555110,
    profileTextEdited = 555120,

    // Furniture. What is placed counts here in the doughnut shop.
    tablePlaced = 551610,
    chairPlaced = 551710,
    displayCasePlaced = 553610,
    sugarDoughnutStandPlaced = 553910,
    sugarDoughnutStandsStored = 553210,
    itemsStored = 553211,
    anyButGolfBought = 558145,

    // Friends
    friendHelped = 550720,
    npcHelped = 550710,
    npcVisited = 550730,
    friendAdded = 552310,
    friendVisited = 550740,
    heartSent = 550810,
    heartsReceived = 552910,

    // Cards
    cardStrengthened = 550405,
    cardAtLevel5 = 550406,
    strengtheningTried = 550410,
    synthesisTaught = 550500,
    cardsSynthesised = 550510,
    cardsDrawn = 550600,
    normalPackDrawn = 550610,
    premiumCardsDrawn = 550620,
    packDrawn = 550630,
    allCardsOwned = 553010,
    regularInFirstSlot = 554801,
    regularsPlaced = 554820,

    // Ingredients
    anyIngredientOrdered = 550020,
    orderCancelled = 550021,
    anyIngredientReceived = 558020,
    deliveredAtOnce = 553521,
    breadByCourier = 550022,
    coffeeByCourier = 550023,
    fruitByCourier = 550024,
    wholeStock = 550035,
    anyByCourier = 550036,  // for one quest, and
    anyByCourier2 = 550037, // for another
    riceAndVegetableStock = 550038,
    breadAndFruitStock = 550039,

    // Shops
    customerServed = 558221,
    regularServed = 558222,
    foodSetOut = 550199,
    sugarDoughnutSetOut = 557701,
    foodSold = 558211,
    anyFoodSold = 550100,
    doughnutFoodSold = 550109,
    gimbapFoodSold = 550139,
    foodSoldAtOnce = 553522,
    anyCleaned = 550399,
    anyGamePlayed = 553150,
    anyGameLeftToPlay = 553151,
    doughnutCombo = 551410,

    // Sports. Customers of a hobby have its attribute.
    ownerPlayed = 553451, // each swing at baseball, each game of bowling
    baseballPlayed = 553410,
    homeRunHit = 551011,
    bowlingPlayed = 553420,
    golfPlayed = 553430,
    swimmingPlayed = 553440,

    golfPoints = 551041,
    golfWomen = 557450,
    golfMen = 557451,
    golfHobby = 557457,
    golfWomenInARow = 557460,
    golfMenInARow = 557461,

    swimPoints = 551031,
    swimMen = 557500,
    swimWomen = 557501,
    swimDive = 557507,
    swimHobby = 557519,
    swimByItself = 557520,
    swimAny = 557528,

    bowlZone3 = 551021, // the zones above follow
    bowlMen = 557550,
    bowlWomen = 557551,
    bowlAny = 557557,
    bowlHobby = 557569,
    bowlHobbyMen = 557570,
    bowlHobbyWomen = 557571,
    bowlStrike = 557583,
    bowlStrikeWomen = 557586,
    bowlStrikeMen = 557587,
    bowlPins = 557582, // the player's, too

    // The player's own bowling
    ownBowl = 557580,
    ownStrike = 557581,
    ownNoStrike = 557584,
    ownPins = 557588,
};

} // namespace condition
