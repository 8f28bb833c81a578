/*
 * Raises one card's level at the cost of another. attempt() checks the pair and prepares the
 * outcome as a success; strengthen() pays, rolls and swaps in the failed card if need be, while
 * the tutorial keeps the success. Both then write the target back and let finish() remove the
 * material from the cache and count for the quests. The material is used up on a failure, too.
 */
#include "Classes/data/rules/Strengthening.h"

#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/ErrorLog.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/CardManager.h"
#include "engine/system/Device.h"

namespace strengthening {

bool mayBeTarget(const Card& card) { return !card.isUsed() && card.strengthenNum < topLevel; }

// The price grows with the level: a grade's 100 gold makes 100 for the first level and 300 for the
// third.
Purchase purchaseFor(const Card& target) {
    return {.price = Price::gold(cardGrade(target.grade).strengthening * (target.strengthenNum + 1))};
}

Chance chanceOf(const Card& target, const Card* material) {
    if (!material) return {0, target.strengthenExp};
    // Equal grades give row 1 and a material one grade better gives row 0. One that is two grades
    // better gives -1, outside the table, and with it 100 percent.
    const int row = target.gradeNumber() - material->gradeNumber() + 1;
    return {row >= 0 && row < int(std::size(strengtheningChances)) ? strengtheningChances[row] : 100,
            target.strengthenExp};
}

Card afterSuccess(Card target) {
    ++target.strengthenNum;
    target.strengthenExp = 0;
    target.pullingBonus += 2;
    target.spendingBonus += 2;
    return target;
}

static Card afterFailure(Card target, const Card& material) {
    // From 95 a gain of 10 stops at 100, and with a bonus of 100 the next try can't fail.
    target.strengthenExp = std::min(target.strengthenExp + cardGrade(material.grade).experience, 100);
    return target;
}

// As it is when it succeeds.
static std::optional<Outcome> attempt(std::string_view targetUuid, std::string_view materialUuid) {
    const Card* target = CardManager::shared()->getCard_uId(targetUuid);
    const Card* material = CardManager::shared()->getCard_uId(materialUuid);
    if (!target || !material || target == material || !mayBeTarget(*target) || material->isUsed()) return {};
    return Outcome{*target, *material, afterSuccess(*target), true};
}

static void store(const Card& card) {
    CardManager::shared()->setCard(card.uuid, card.strengthenNum, card.strengthenExp, card.pullingBonus,
                                   card.spendingBonus);
    Cabinet::shared()->update_card_data(card);
}

// Every try is counted, but the top level can only be met after a success, since a target starts
// below it.
static void finish(const Outcome& outcome) {
    Cabinet::shared()->delete_card_data(outcome.material.uuid);
    const CardGrade& grade = cardGrade(outcome.after.grade);
    const bool atTop = outcome.after.strengthenNum == topLevel;
    if (outcome.success) quests::count(condition::cardStrengthened);
    if (atTop) quests::count(condition::cardAtLevel5);
    quests::count(condition::strengtheningTried);
    quests::count(grade.strengtheningTried);
    if (atTop) quests::count(grade.atTopLevel);
}

std::optional<Outcome> strengthen(std::string_view target, std::string_view material) {
    auto outcome = attempt(target, material);
    if (!outcome) return {};
    // These are references into the outcome, so what is set below is also what the caller gets.
    auto& [before, usedUp, after, success] = *outcome;
    const Purchase purchase = purchaseFor(before);
    if (purchase.refusal()) return {};
    purchase.pay();
    // The roll is one of 101 numbers: with a total of 30 those from 0 to 30 succeed.
    success = succeeds(chanceOf(before, &usedUp), engine::dice().below(101));
    // Starts from the card as it was, because `after` already has the level and bonuses of a
    // success.
    if (!success) after = afterFailure(before, usedUp);

    // The server is asked to delete the material only once it has answered the update, so a
    // refused update doesn't cost the card there.
    Query("update_user_card?")
        .add("uuid", after.uuid)
        .add("strengthen_num", after.strengthenNum)
        .add("strengthen_exp", after.strengthenExp)
        .add("pulling", after.pullingBonus)
        .add("spending", after.spendingBonus)
        .send({.guard = true,
               .done = [uuid = usedUp.uuid](
                           const std::string&) { ServerSenderManager::shared()->delete_card(uuid); },
               .refused = purchase.refundByMail()});
    // Runs right after sending; memory and cache don't wait for the answer.
    store(after);
    finish(*outcome);
    return outcome;
}

std::optional<Outcome> strengthen_tuto(std::string_view target, std::string_view material) {
    const auto outcome = attempt(target, material);
    if (!outcome) return {};
    store(outcome->after);
    // The target is stored by now; a material that the cache doesn't have shows an error, and then
    // nothing is deleted or counted.
    if (Cabinet::shared()->is_accessed_Key_card_data(outcome->material.uuid))
        finish(*outcome);
    else
        showCacheError();
    return outcome;
}

} // namespace strengthening
