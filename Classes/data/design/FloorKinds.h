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

struct FloorKindData {
    int kind;
    int level; // of the player, from which it can be built
    int price; // gold
};

inline constexpr FloorKindData floorKinds[] = {
    {doughnutShop, 1, 10000}, {baseballFloor, 99, 10000}, {sushiShop, 35, 10000}, {swimmingFloor, 10, 10000},
    {gimbapShop, 15, 10000},  {toastShop, 99, 10000},     {golfFloor, 99, 10000}, {bowlingFloor, 20, 10000},
};
