/*
 * Works out which gift the days attended so far have earned, draws the prize if it is random, and
 * hands it over. dailyCheck reads the shared attendance records and settles there that today's
 * gift is taken. prizeOf then turns the gift's word into a Reward, and moveToStorage gives that
 * and reports the date.
 */
#include "Classes/Menu/prizes/AttendanceGifts.h"

#include "Classes/Menu/prizes/RandomIngredient.h"
#include "Classes/data/design/Ingredients.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/rules/Draw.h"

#include <algorithm>

namespace attendance {

namespace {

constexpr std::string_view anyIngredient = "재료_랜덤";

// Weights are out of 1000, so a weight of 5 is a chance of 0.5 percent. The assertion below the
// table keeps the sum in step with the range of the roll.
struct Band {
    int weight, type, amount;
    std::string_view item = {};
};

// clang-format off
constexpr Band boxBands[] = {
    {5, giftItem, 1, "normal_floor_wreath001"},
    {5, giftPremiumCards, 1},     {15, giftPremiumCard, 1},   {25, giftNormalCards, 1},    {55, giftNormalCard, 1},
    {10, giftPremiumDyeing, 1},   {25, giftNormalDyeing, 1},  {10, giftPremiumTanning, 1}, {25, giftNormalTanning, 1},
    {25, interactionHearts, 4},   {55, interactionHearts, 3}, {115, interactionHearts, 1},
    {25, giftIngredients, 200},   {55, giftIngredients, 100}, {115, giftIngredients, 30},
    {5, giftDiamonds, 5},         {15, giftDiamonds, 3},      {25, giftDiamonds, 1},
    {25, giftExperience, 10000},  {55, giftExperience, 3000}, {115, giftExperience, 1000},
    {25, giftGold, 10000},        {55, giftGold, 3000},       {115, giftGold, 1000},
};
// clang-format on
static_assert(totalWeight(boxBands) == 1000);

} // namespace

bool hasDayIcon(std::string_view gift) {
    const auto reward = Reward::ofWord(gift);
    return reward ? reward->type != giftIngredients : gift.starts_with(anyIngredient);
}

// The count includes today, as an open gift counts like a taken one. On a third visit, made on the
// 10th, it is 3: cell 3 says what the gift is, while the date returned is 10.
CheckIn dailyCheck() {
    std::vector<Day>& days = Attendance::shared()->days;
    const int attended = int(std::ranges::count_if(days, [](const Day& day) {
        return day.state == Attendance::giftOpen || day.state == Attendance::giftTaken;
    }));
    const auto cell = std::ranges::find(days, attended, &Day::day);
    if (attended > calendarCells || cell == days.end() || !hasDayIcon(cell->gift)) return {};

    const auto today = std::ranges::find(days, int(Attendance::giftOpen), &Day::state);
    // With no open gift left, the stamps are still shown but nothing is due. This is what a second
    // opening on the same day gets.
    if (today == days.end()) return {attended};
    today->state = Attendance::giftTaken;
    return {attended, *cell, today->day};
}

Reward randomBoxPrize(int roll) {
    const Band& band = rowOfRoll(boxBands, roll);
    if (band.type != giftIngredients) return {band.type, band.amount, std::string(band.item)};
    // An ingredient takes a second, even draw over the whole table, which relies on storageIndex
    // running from 0 without gaps.
    const int place = engine::dice().below(int(std::size(ingredientKinds)));
    return Reward::ingredient(ingredientBy(&IngredientKind::storageIndex, place)->type, band.amount);
}

// For a random box the band sets the amount, and giftCount plays no part.
Reward prizeOf(const Day& day, const Storeys& storeys) {
    if (day.gift == randomBox) return randomBoxPrize(engine::dice().below(totalWeight(boxBands)));
    if (day.gift.starts_with(anyIngredient)) return randomIngredient(storeys, day.giftCount);
    return Reward::ofWord(day.gift, day.giftCount).value_or(Reward{});
}

void moveToStorage(const Reward& prize, int date) {
    prize.give(occasion::attendance, Keep::Now, {.setsAreClothes = false});
    ServerSenderManager::shared()->update_attend_check(date, Attendance::giftTaken);
}

} // namespace attendance
