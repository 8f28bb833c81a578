/*
 * Works out how much food a display holds and what it earns, and carries the display from start to
 * end as an interaction record plus a notification on the phone. `start` takes the ingredients,
 * sends the record and books the notification; the record's uuid is what later calls use to
 * change, drop or cancel it. `takings` only computes and `reportCollection` only counts for
 * quests, so the caller has to pay out, and clear up with `end` and `emptyStand`.
 */
#include "Classes/data/rules/Displays.h"

#include "Classes/StoreVal.h"
#include "Classes/data/design/Foods.h"
#include "Classes/data/design/Ingredients.h"
#include "Classes/data/design/StandFoods.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Items.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/data/rules/Stock.h"
#include "Classes/platform/Platform.h"
#include "engine/system/Log.h"

#include <algorithm>
#include <cmath>

namespace displays {
namespace {

// One row for each display time, the first for time 1. `amount` adds the base, the seller's
// strengthening times its rate, and the storey's spending times its rate.
struct Yield {
    int base;
    float perSpending;
    int perStrengthening;
};
constexpr Yield yields[timeCount] = {{3, 0.0025f, 0}, {20, 0.0195f, 1}, {60, 0.057f, 2},
                                     {126, 0.1f, 4},  {330, 0.25f, 6},  {460, 0.332f, 8}};

} // namespace

// Time 1 is open from grade 0, time 4 from grade 3.
bool isOpen(int time, const Card* seller) {
    return seller && time >= 1 && time <= timeCount && seller->gradeNumber() >= time - 1;
}

// A time out of range is clamped to the nearest row, and a strengthening outside 1 to 5 counts as
// 0. For time 2, strengthening 3 and spending 1000 it is 20 + 3 * 1 + 19 (19.5 rounded down) = 42.
int amount(int time, const Card& seller, int spending) {
    const Yield& yield = yields[std::clamp(time, 1, timeCount) - 1];
    const int level = seller.strengthenNum >= 1 && seller.strengthenNum <= 5 ? seller.strengthenNum : 0;
    // In single precision, where 5000 * 0.332 is below 1660.
    return yield.base + level * yield.perStrengthening + int(std::floor(float(spending) * yield.perSpending));
}

std::vector<const IngredientKind*> ingredientsOf(int food) {
    std::vector<const IngredientKind*> kinds;
    if (const StandFood* known = standFood(food))
        for (const int type : known->ingredients) kinds.push_back(ingredientKind(type));
    return kinds;
}

bool inStock(int food, int amount) {
    // The food itself is checked first, because `all_of` is true for an empty list and an unknown
    // food would pass as in stock.
    return foodAt(food) && std::ranges::all_of(ingredientsOf(food), [&](const IngredientKind* kind) {
               return stock::count(kind->type) >= amount;
           });
}

static void notify(const Display& display) {
    if (!StoreVal::shared()->cookAlarm || !foodAt(display.food)) return;
    const std::string name = CardManager::shared()->getTitle(foodAt(display.food)->code);
    callActivity("sellFood", {display.uuid, textOf("notification_title1"),
                              name + " " + textOf("notification_body4"), display.remaining()});
}

bool start(const Display& display) {
    if (!inStock(display.food, display.amount)) return false;
    std::vector<stock::Change> used, back;
    for (const IngredientKind* kind : ingredientsOf(display.food)) {
        used.push_back({kind->type, -display.amount});
        back.push_back({kind->type, display.amount});
    }
    // They come back only if the server has taken them.
    const auto taken = std::make_shared<bool>(false);
    stock::change(used, [taken] { *taken = true; });

    const InterActionData record = display.record();
    engine::log("set display_check data = %s", record.message.c_str());
    interactions::send(record, Keep::Now, {.refused = [back, taken, uuid = record.uuid] {
                           if (*taken) stock::change(back);
                           callActivity("cancelAlarm", {uuid});
                       }});
    // Read back from the record, so that the notification has the uuid by which it is cancelled
    // later.
    notify(*Display::read(record));
    return true;
}

void restart(const Display& display, int start) {
    interactions::setContent(display.uuid, std::to_string(start), {.dispensable = true});
    callActivity("cancelAlarm", {display.uuid});
    // The copy has the new start, from which the time that remains is reckoned. If that is over
    // already, the old notification is cancelled and none takes its place.
    Display sooner = display;
    sooner.start = start;
    if (!sooner.isOver()) notify(sooner);
}

void emptyStand(ItemData& stand) {
    stand.cur_val = 0;
    stand.comp_time = standIdle;
    items::update(stand, {items::cur_val, items::comp_time});
}

void end(const std::string& uuid) {
    interactions::drop(uuid, {});
    callActivity("cancelAlarm", {uuid});
}

void sellAtOnce(const Display& display) {
    callActivity("cancelAlarm", {display.uuid});
    quests::count(condition::foodSoldAtOnce);
    // The price is paid before the record is changed. If the server refuses the change, the
    // diamonds come back by mail.
    const Purchase haste{.price = Price::cash(display.finishPrice())};
    haste.pay();
    interactions::setContent(display.uuid, "0", {.refused = haste.refundByMail()});
}

bool throwAway(const Display& display) {
    if (!interactions::cached(display.uuid)) return false;
    end(display.uuid);
    return true;
}

Takings takings(const Display& display, const Card* seller, bool bornSalesman) {
    const Food* food = foodAt(display.food);
    if (!food) return {};
    int gold = food->price * display.amount;
    // The seller's boost comes first and the born salesman's half on top, each cut to whole gold:
    // a boosted 101 becomes 151. Experience gets neither.
    if (seller) gold = int(boosted(*seller, gold));
    if (bornSalesman) gold = withBornSalesman(gold);
    return {gold, food->exp * display.amount};
}

void reportCollection(const Display& display, int gold) {
    if (display.floorKind == doughnutShop) quests::count(condition::doughnutFoodSold, display.amount);
    if (display.floorKind == gimbapShop) quests::count(condition::gimbapFoodSold, display.amount);
    if (const StandFood* food = standFood(display.food))
        for (const auto& [condition, value, time] : food->collected) {
            // A food's own conditions choose by index what they count: 0 the servings, 1 the gold,
            // 2 a single collection. A condition with time 0 holds for any display time.
            const int values[] = {display.amount, gold, 1};
            if (!time || time == display.time) quests::count(condition, values[value]);
        }
    quests::count(condition::anyFoodSold, display.amount);
    quests::count(condition::foodSold, display.amount);
}

} // namespace displays
