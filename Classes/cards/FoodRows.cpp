#include "Classes/cards/FoodRows.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>

// By thousands: kind 1 takes 501 to 1499, and so on.
static constexpr struct {
    std::string_view picture;
    float scale;
} icons[] = {{"basic_doughnut.png", 1.7f},
             {"basic_kb.png", 1.5f},
             {"basic_sushi.png", 1.5f},
             {"basic_toast.png", 1.4f}};

static void addIcon(FoodRow& row, int group, int y) {
    if (group <= 500 || group >= 4500 || group % 1000 == 500) return;
    const auto& icon = icons[(group - 500) / 1000];
    row.icon = icon.picture;
    row.iconScale = icon.scale;
    row.iconY = y;
}

// A food 2TSSNNN by its kind and its number in it.
static int groupOf(int food) { return static_cast<int>((int64_t{food} - 2000000) % 100000); }

static bool isApart(int group, int next) { return std::abs(group - next) > 100; }

// Whether a sum is about four times the thousands of the first group in it. That is mostly so for four foods
// of a kind, but also for others.
static bool isBlock(int sum, int first) {
    const int base = first / 1000 * 1000;
    return base != 0 && sum / base == 4;
}

// With a full list, or three kinds, a row would lie over the one before it.
static void keepApart(std::array<FoodRow, 7>& rows) {
    for (int i = 4; i < 7; ++i) {
        FoodRow& row = rows[i];
        const int tooHigh = std::max(row.y - rows[i - 1].y + (row.lineY ? 35 : 25), 0);
        for (int* height : {&row.y, &row.lineY, &row.iconY})
            if (*height) *height -= tooHigh;
    }
    // A kind between two lines has one row, beside which its icon has to fit.
    if (rows[3].lineY && rows[4].lineY) rows[3].iconY = rows[3].y, rows[3].iconScale /= 2;
}

// The heights are those that the frames of the cards were drawn for; halves are cut towards 0.
std::array<FoodRow, 7> foodRows(const std::array<int, 7>& foods, bool isCopy) {
    std::array<int, 7> group;
    std::ranges::transform(foods, group.begin(), groupOf);
    const bool breaksAt4 = isApart(group[2], group[3]), breaksAt5 = isApart(group[3], group[4]);
    const bool endsEarly =
        std::all_of(foods.begin() + (isCopy ? 2 : 3), foods.end(), [](int f) { return f == 0; });

    const int at4 = breaksAt4 ? -10 : 0;
    const int at5 = !breaksAt4 && breaksAt5 ? -5 : 0;
    const int upper = isBlock(group[0] + group[1] + group[2] + group[3], group[0]) ? -5 : 0;
    const int lower = isBlock(group[3] + group[4] + group[5] + group[6], group[3]) ? 10 : 0;
    const int tail = endsEarly ? -20 : 0;
    const int below = at5 + 2 * at4 + at4 / 2; // of the rows below a break

    std::array<FoodRow, 7> rows;
    for (int i = 0; i < 7; ++i) rows[i].food = foods[i];

    for (int i = 0; i < 3; ++i) rows[i].y = 340 - 25 * i + at4 + lower + tail;
    addIcon(rows[0], group[0], 310 + at4 + upper + upper / 2 + lower + tail);

    const bool lineAt4 = foods[3] && breaksAt4, lineAt5 = foods[4] && breaksAt5;
    rows[3].y = 265;
    if (lineAt4) {
        rows[3].y = 2 * at4 + at4 / 2 + lower + lower / 2 + 260;
        rows[3].lineY = at4 + at4 / 2 + at4 / 4 + lower + 275;
        addIcon(rows[3], group[3], at4 + 220);
    }
    rows[4].y = below + lower + (lineAt4 ? lower / 2 + 235 : 240);
    if (lineAt5) {
        rows[4].y = at4 + at5 + at4 / 2 + 235;
        rows[4].lineY = at5 / 2 + 250;
        addIcon(rows[4], group[4], 200 - upper / 2);
    }
    rows[5].y = below + (lineAt4 || lineAt5 ? lower + lower / 2 + 210 : 215);
    rows[6].y = rows[5].y - 25;

    keepApart(rows);
    for (FoodRow& row : rows)
        if (!row.food) row = {};
    return rows;
}
