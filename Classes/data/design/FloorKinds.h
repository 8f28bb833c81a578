#pragma once

// What a storey is used for. Cooking games and leaderboards have the number of their shop.
enum FloorKind {
    emptyFloor,
    doughnutShop,
    gimbapShop,
    sushiShop,
    toastShop,
    baseballFloor = 101, // sport floors are above 100
    swimmingFloor = 102,
    golfFloor = 104,
    bowlingFloor = 106,
};

constexpr bool isCookingShop(int kind) { return kind < 100; }
// The owner can play on such a storey, and it has a button for that.
constexpr bool hasOwnersGame(int kind) {
    return isCookingShop(kind) || kind == baseballFloor || kind == bowlingFloor;
}

struct FloorKindData {
    int kind;
    int level; // of the player, from which it can be built
    int price; // gold
    // Tags of its name: on its sign, in lists and alerts, and in a sentence
    const char *board, *name, *word;
    const char* offer;  // its picture among the storeys for sale, without language and ending
    const char* button; // in the empty storey's own menu
    int openingQuest;   // offered when it has been bought; 0 for none
    int chosen;         // the quest condition of choosing it
};

// In the order in which they are built, from the first storey up.
// clang-format off
inline constexpr FloorKindData floorKinds[] = {
    {doughnutShop,   1, 10000, "board_donut",    "general_donut",  "general_donut",    "Floor/AddFloor/FloorBuy_Buy_Doughnut", "BuyStore/BuyStoreDoughnut.png",    0, 551910},
    {swimmingFloor, 10, 10000, "board_swim",     "rank_swim",      "leisure_swim",     "Floor/AddFloor/FloorBuy_Buy_Pool",     "BuyStore/BuyStorePool.png",     1350, 552020},
    {gimbapShop,    15, 10000, "board_gimbap",   "general_gimbap", "general_gimbap",   "Floor/AddFloor/FloorBuy_Buy_Gimbab",   "BuyStore/BuyStoreKimbab.png",    600, 551920},
    {bowlingFloor,  20, 10000, "board_bowling",  "rank_bowling",   "leisure_bowling",  "Floor/AddFloor/FloorBuy_Buy_Bowling",  "BuyStore/BuyStoreBowling.png",  1650, 552040},
    {sushiShop,     35, 10000, "board_sushi",    "rank_sushi",     "general_sushi",    "Floor/AddFloor/FloorBuy_Buy_Sushi",    "BuyStore/BuyStoreSushi.png",     300, 551930},
    {golfFloor,     99, 10000, "board_golf",     "rank_golf",      "leisure_golf",     "Floor/AddFloor/FloorBuy_Buy_Golf",     "BuyStore/BuyStoreGolf.png",     1500, 552030},
    {toastShop,     99, 10000, "board_toast",    "general_toast",  "general_toast",    "Floor/AddFloor/FloorBuy_Buy_Toast",    "BuyStore/BuyStoreToast.png",     900, 551940},
    {baseballFloor, 99, 10000, "board_baseball", "rank_baseball",  "leisure_baseball", "Floor/AddFloor/FloorBuy_Buy_Baseball", "BuyStore/BuyStoreBaseball.png", 1200, 552010},
};
// clang-format on

// A building has each kind once.
inline constexpr int mostStoreys = int(std::size(floorKinds));

// None for a kind that can't be built.
constexpr const FloorKindData* floorKind(int kind) {
    for (const FloorKindData& row : floorKinds)
        if (row.kind == kind) return &row;
    return nullptr;
}
