/*
 * Turns a finished round's takings into money and books them. bookResult gathers the bonuses of
 * card, player and recipes, has finalMoney apply them, then feeds the event, the ranking and the
 * quests. Ranking rows are handled as copies: ownRow reads one, and a change counts only once
 * updateData has written it back. Whatever changes a row waits in whenKnown. Plays are counted
 * apart from scores, and only after the server has answered.
 */
#include "Classes/minigames/cooking/Result.h"

#include "Classes/StoreVal.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/RankingDataManager.h"
#include "Classes/data/rules/CardPlaces.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/data/rules/Reward.h"
#include "Classes/data/rules/Seasons.h"
#include "Classes/data/rules/Session.h"
#include "Classes/minigames/cooking/QuestReports.h"
#include "Classes/platform/Platform.h"
#include "engine/system/Device.h"
#include "engine/system/Log.h"

namespace cooking {

// In percent: grade number 3 with a strengthenNum of 5 gives 30 - 10 + 10 = 30.
int cardBonus(const Card& tycoon) { return tycoon.gradeNumber() * 10 - 10 + 2 * tycoon.strengthenNum; }

// Scores are compared between players, so the precision of each step and its cut are part of the rule.
int finalMoney(int base, const Bonuses& bonuses) {
    // Both score skills take their share of the base, the later shares are taken of the skilled
    // sum, and none builds on another. A base of 1000 with both skills is 1150; level 3 adds 34
    // (of 34.5) and a card bonus of 25 adds 287 (of 287.5), which makes 1471.
    int skilled = base;
    if (bonuses.score5) skilled = int(float(skilled) + float(base) * 0.05f);
    if (bonuses.score10) skilled = int(float(skilled) + float(base) * 0.1f);
    int money = skilled;
    for (const double share : {bonuses.level * 0.01, bonuses.card * 0.01, bonuses.set})
        money += int(skilled * share);
    // A factor of 1 skips the float, which can't hold every whole number above 16777216. Zero or
    // less is ignored as well.
    return bonuses.month > 0 && bonuses.month != 1 ? int(float(money) * bonuses.month) : money;
}

int eventPoints(int base) {
    static constexpr struct {
        int above, points;
    } ladder[] = {{100, 3}, {500, 5}, {1000, 10}, {2000, 20}, {3500, 40}, {6000, 80}};
    int points = 1;
    // The last step that base strictly exceeds decides: 1000 is worth 5 points, 1001 is worth 10.
    for (const auto& step : ladder)
        if (base > step.above) points = step.points;
    const int luck = engine::dice().below(5);
    // The lower limit matters for small rounds: 1 point less a luck of 3 would be -2, and still
    // counts as 1.
    return std::max(engine::dice().below(2) ? points - luck : points + luck, 1);
}

static void bookEvent(Result& result) {
    if (!season().pay) return;
    result.eventPoints = eventPoints(result.base);
    result.eventIcon = season().pay;
    runningEvent()->add(result.eventPoints);
    session().changed.eventCounter = true; // the tick shows and reports it
}

static std::optional<RankingData> ownRow() {
    RankingDataManager::shared()->keepWeek();
    return RankingDataManager::shared()->getDataUsename(StoreVal::shared()->kakaoId);
}

static void send(const Rules& rules, const Query& query) {
    query.send(rules.guardsRequests ? RequestOptions{.guard = true} : RequestOptions{.dispensable = true});
}

static void bookScores(const Rules& rules, const std::string& tycoonUuid, int money) {
    auto row = ownRow();
    const std::string key = rules.key;
    int &best = row->scores[RankingData::bestOf(rules.kind)],
        &week = row->scores[RankingData::weekOf(rules.kind)];
    // The card is sent only along with a new best, so it stays the one that the best was reached
    // with.
    if (money > best) {
        best = money;
        send(rules,
             Query("update_ranking?").user().add(key + "_best_score", best).add("card_" + key, tycoonUuid));
    }
    // The week's score grows with each round, best or not, and the request carries the new total,
    // not the amount added.
    week += money;
    send(rules, Query("update_ranking?").user().add(key + "_week_score", week));
    RankingDataManager::shared()->updateData(*row);
}

Result bookResult(const Round& round, const std::string& tycoonUuid, int floor) {
    const StoreVal& player = *StoreVal::shared();
    // A card has seven slots and each counts at most once in onCard(), so the eight entries of
    // setBonus cover 0 to 7.
    Result result{.base = round.money,
                  .bonuses = {.score5 = round.score5,
                              .score10 = round.score10,
                              .level = player.getStat(ePriceLevel),
                              .set = round.rules.setBonus[round.recipes.onCard()]}};
    if (const Card* tycoon = CardManager::shared()->getCard_uId(tycoonUuid)) {
        result.bonuses.card = cardBonus(*tycoon);
        if (tycoon->isCardOfMonth) result.bonuses.month = player.cardOfMonthMultiplier;
    }
    result.money = finalMoney(result.base, result.bonuses);

    bookEvent(result);
    // Not the one that a lesson had lent.
    const Card* resident = cards::onFloor(floor, cards::tycoonSlot);
    // Read before bookScores is handed over, because that raises the stored best and the
    // comparison would then fail for a new record.
    const auto row = ownRow();
    result.newBest = row && result.money > row->scores[RankingData::bestOf(round.rules.kind)];
    // The callback refers to the Rules object itself, not to the round. The round may be gone when
    // it runs, but the rules must still exist.
    RankingDataManager::shared()->whenKnown([&rules = round.rules, tycoon = resident ? resident->uuid : "0",
                                             money = result.money] { bookScores(rules, tycoon, money); });
    session().updateLabel(result.money, result.base, floor, true);
    playerRecord::flush();
    tellQuests(resultReports(round, result.money));
    return result;
}

static void bookPlay(const Rules& rules) {
    auto row = ownRow();
    if (!row) return;
    const int plays = ++row->scores[RankingData::timesOf(rules.kind)];
    RankingDataManager::shared()->updateData(*row);
    // Tested for equality, since the count rises by one: the 20th play mails 2 diamonds and the
    // 21st mails nothing.
    for (const PlayGoal& goal : playGoals)
        if (goal.plays == plays) Reward{giftDiamonds, goal.diamonds}.mail(occasion::playsOfDay);
}

// A play that the servers have not counted is none here either, or a goal would be reached twice.
void countPlay(const Rules& rules) {
    RankingDataManager::shared()->whenKnown([&rules] {
        Query("update_plus_ranking?")
            .user()
            .add(std::string(rules.key) + "_week_times", 1)
            .send({.refusal = Refusal::FirstLine, .done = [&rules](const std::string&) { bookPlay(rules); }});
    });
}

void reportBestScore(const Rules& rules) {
    // Takes the stored best, so a new record is included only after bookScores has written it.
    const auto row = ownRow();
    if (!row) return;
    engine::log("vozazi Play end");
    callActivity("vozaziPlayEnd", {rules.kind, row->scores[RankingData::bestOf(rules.kind)]});
}

} // namespace cooking
