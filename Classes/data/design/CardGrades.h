#pragma once

// What a card's grade decides.
struct CardGrade {
    int number = 0;                      // normalGrade to royalGrade
    int salePrice = 0, salePerLevel = 0; // gold
    int strengthening = 0;               // gold, times the level that is tried for
    int experience = 0;                  // that it leaves to the target as the material of a failure
    int synthesisGold = 0, synthesisDiamonds = 0;
    int synthesisChance = 0; // for gold, of a thousand
    // Quest conditions
    int strengtheningTried = 0, atTopLevel = 0, synthesised = 0;
    int glow = 1; // which of the four glows and twinkles its shows have
};

enum { normalGrade = 1, silverGrade, goldGrade, vipGrade, royalGrade };
inline constexpr int topLevel = 5;    // of strengthening
inline constexpr int mostCards = 200; // that a player can own

// clang-format off
inline constexpr CardGrade cardGrades[] = {
    {},
    {1,   500,   100,  1000, 2,  30000,  30, 470, 550420, 550421, 550520, 1},
    {2,  1500,   300,  2000, 3,  70000,  60, 350, 550430, 550431, 550530, 1},
    {3,  5000,  1500,  6000, 4, 130000, 100, 200, 550440, 550441, 550540, 2},
    {4, 15000,  3000, 15000, 5, 250000, 150, 100, 550450, 550451, 550550, 3},
    {5, 50000, 15000, 40000, 6,      0,   0,   0, 550460, 550461, 550560, 4},
};
// clang-format on

// Percent, with a material that is one grade higher, and downward from there.
inline constexpr int strengtheningChances[] = {75, 50, 25, 10, 3, 1};

// 101 to 105 count as 1 to 5. Any other grade has a row of nothing.
constexpr const CardGrade& cardGrade(int grade) {
    const int number = grade > 100 ? grade - 100 : grade;
    return cardGrades[number >= normalGrade && number <= royalGrade ? number : 0];
}
