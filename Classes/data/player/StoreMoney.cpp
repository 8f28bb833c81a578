// Gold, diamonds, experience, and what the floors earned.

#include "Classes/StoreVal.h"
#include "Classes/data/Saturated.h"
#include "Classes/data/net/AsyncNetwork.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/RankingDataManager.h"
#include "Classes/data/rules/Diamonds.h"
#include "engine/system/Log.h"

using namespace engine;

// Experience for each level but the last.
static constexpr int64_t needs[] = {
    300,      900,      1800,     3000,     4500,      6300,      8400,      10900,     13800,    25700,
    31200,    37400,    44100,    51600,    60600,     71100,     83100,     96600,     111600,   131100,
    154500,   183600,   215100,   251100,   291600,    344100,    408600,    485100,    573600,   678600,
    798600,   933600,   1308900,  1781500,  2430600,   3303100,   4504700,   5150500,   7404700,  9909900,
    17314600, 27224500, 44539100, 71763600, 116302700, 188066300, 304369000, 492435300, 796804300};
// The table has 49 entries, so the last level is 50. A further entry raises it by itself.
static constexpr int lastLevel = std::size(needs) + 1;

// Quest conditions that the player's gold meets.
static constexpr struct {
    // takeMoney() goes through all rows and counts each one that is reached, so their order
    // doesn't matter.
    int gold, condition;
} riches[] = {{20000000, 552718}, {15000000, 552717}, {10000000, 552716}, {5000000, 552715},
              {2000000, 552714},  {1000000, 552713},  {500000, 552712},   {100000, 552711}};

static void report(const std::string& values, std::function<void()> answered = {}) {
    ServerSenderManager::sharedManager()->send_interactuuid(values, std::move(answered));
}

// The default arguments are evaluated where the call stands, so the log names the calling method
// and its line. It only logs: the value stays as it is and the caller goes on.
static void expectNoDebt(int value, const char* operation = __builtin_FUNCTION(),
                         int line = __builtin_LINE()) {
    if (value >= 0) return;
    log("Assert failed: minusminusminusminusminusminusminusminusminusminusminusminusminusminusminus");
    log("%s function:%s line:%d", __FILE__, operation, line);
}

// The amount the player has of what a price is asked in. A type not listed gives 0.
int StoreVal::getStat(int priceType) const {
    switch (priceType) {
    case ePriceGold:
        return TotalMoney;
    case ePriceCash:
        return Cash;
    case ePriceLevel:
        return Level;
    case ePriceExp:
        return static_cast<int>(NowExp);
    default:
        return 0;
    }
}

// Level 1 needs the first entry, 300. From the last level on it returns 0 but leaves `NeedExp` as
// it was; a level below 1 sets it to 0, which takeExp() takes as a reason to stop.
int64_t StoreVal::setNeedExp(int level) {
    if (level >= lastLevel) return 0;
    return NeedExp = level < 1 ? 0 : needs[level - 1];
}

// Adds experience and climbs as many levels as it pays for. At level 1 with 250, a gain of 1000
// makes 1250: less 300 it is 950 at level 2, less 900 it is 50 at level 3, where 1800 are needed.
void StoreVal::takeExp(int64_t amount) {
    if (Level >= lastLevel) return log("Max Level : %d", Level);
    if (NeedExp == 0) return log("NeedExp == 0, Max Level : %d ", Level);
    NowExp += amount;
    setNeedExp(Level);
    // Exactly the needed amount doesn't raise the level yet; it takes one more. The test of the
    // level ends the loop at the top, where setNeedExp() no longer changes `NeedExp`.
    while (NowExp > NeedExp && Level < lastLevel) {
        NowExp -= NeedExp;
        log("Level Up : %d", ++Level);
        setLevelUpState(true);
        setNeedExp(Level);
    }
}

// Reports level and experience whichever way the flag is set. takeExp() sends nothing else, so a
// gain without a new level isn't reported by it.
void StoreVal::setLevelUpState(bool levelUp) {
    isLevelUp = levelUp;
    report("level=" + std::to_string(Level) + "&exp=" + std::to_string(NowExp));
}

// A negative amount spends. The sum is saturated, so it stops at the limit of int instead of
// wrapping round.
void StoreVal::takeMoney(int amount) {
    TotalMoney = saturatedSum(TotalMoney, amount);
    expectNoDebt(TotalMoney);
    send_goldInfo();
    // Spending ends here; what follows counts gold received.
    if (amount < 1) return;
    quests::count(condition::goldGathered, amount);
    quests::count(condition::goldEarned, amount);
    // Every threshold reached counts, not just the highest: 1200000 gold meets 552713, 552712 and
    // 552711.
    for (const auto& [gold, condition] : riches)
        if (TotalMoney >= gold) quests::count(condition);
}

void StoreVal::takeCash(int amount) {
    if (amount < 0) {
        playEffect(sounds::useCash);
        quests::count(condition::diamondsSpent, amount);
    }
    Cash = saturatedSum(Cash, amount);
    expectNoDebt(Cash);
    send_cashInfo();
}

void StoreVal::send_goldInfo() {
    report("totalmoney=" + std::to_string(TotalMoney) + "&weekmoney=" + std::to_string(get_All_WeekMoney()));
}

// diamonds::reporting() runs before the message is sent, and what it returns is handed on as the
// function for the answer.
void StoreVal::send_cashInfo() { report("cash=" + std::to_string(Cash), diamonds::reporting(Cash)); }

// Floors count from 1 and the array from 0. A floor outside it is ignored here, and moneyOf()
// gives 0 for it.
void StoreVal::inputMoney(FloorMoney& money, int value, int floor) {
    if (floor >= 1 && floor <= int(money.size())) money[floor - 1] = value;
}

int StoreVal::moneyOf(const FloorMoney& money, int floor) {
    return floor >= 1 && floor <= int(money.size()) ? money[floor - 1] : 0;
}

// Adds up the floors as far as `maxfloor`; a negative entry counts as 0 and so takes nothing from
// the others.
int StoreVal::get_All_WeekMoney() const {
    int sum = 0;
    for (int i = 0; i < std::min(maxfloor, int(WeekMoney.size())); ++i)
        sum = saturatedSum(sum, std::max(WeekMoney[i], 0));
    return sum;
}

// --- What the storeys earn

// The storeys that count for the building's place in the ranking.
static int buildingWeekMoney() {
    // Storeys without data, or with the uuid "0", are left out.
    int total = 0;
    for (int floor = 1; floor <= mostStoreys; ++floor) {
        const FloorData* storey = FloorDataManager::shared()->getFloorData_level(floor);
        if (storey && storey->uuid != "0") total = saturatedSum(total, storey->week_money);
    }
    return total;
}

// Reports the building's weekly total only when it beats the best so far. `row` is a copy, so the
// new best has to go back through updateData().
static void reportBuilding() {
    const int total = buildingWeekMoney();
    RankingData row = *RankingDataManager::shared()->getDataUsename(StoreVal::shared()->kakaoId);
    int& best = row.scores[RankingData::bestOfBuilding];
    if (total <= best) return;
    best = total;
    RankingDataManager::shared()->updateData(row);
    AsyncNetwork::shared()->set_update_ranking_network_data(total);
}

// Adds `money` to the week and to the total of the floor, and returns the new week. The server
// gets the amount added, not the sum.
int StoreVal::setWeekMoney(int money, int floor) {
    if (floor < 1 || floor > int(WeekMoney.size())) return 0;
    RankingDataManager::shared()->keepWeek();
    int &week = WeekMoney[floor - 1], &total = FloorTotalMoney[floor - 1];
    week = saturatedSum(week, money);
    total = saturatedSum(total, money);
    AsyncNetwork::shared()->set_update_plus_floor_network_data(floor, money);
    // The storey's record must have the new figures before reportBuilding() runs, because that
    // adds up the records and not `WeekMoney`.
    if (FloorData* storey = FloorDataManager::shared()->getFloorData_level(floor)) {
        storey->week_money = week;
        storey->total_money = total;
    }
    RankingDataManager::shared()->whenKnown(reportBuilding);
    return week;
}

// Keeps the higher of the old best and `money`. The best is sent and returned even when it hasn't
// changed.
int StoreVal::setHighMoney(int money, int floor) {
    if (floor < 1 || floor > int(HighMoney.size())) return 0;
    int& best = HighMoney[floor - 1];
    best = std::max(best, money);
    AsyncNetwork::shared()->set_update_floor_network_data(floor, best);
    if (FloorData* storey = FloorDataManager::shared()->getFloorData_level(floor)) storey->high_money = best;
    return best;
}
