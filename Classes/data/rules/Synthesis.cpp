/*
 * Makes a new card out of two of the same grade at top level. combine() checks the pair and the
 * price and rolls; a failure is decided on the spot, while a success asks the server for the card,
 * pays, has the new card inserted and only then deletes the pair. `decided` hears the outcome,
 * whose `made` is empty after a failure. The tutorial goes straight to store() with a fixed card.
 */
#include "Classes/data/rules/Synthesis.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/Cards.h"
#include "engine/system/Device.h"

namespace synthesis {

using Decided = std::function<void(const Outcome&)>;

// A grade with no gold price can't be combined at all, not even for diamonds.
bool mayBeSource(const Card& card) {
    return !card.isUsed() && card.strengthenNum == topLevel && cardGrade(card.grade).synthesisGold > 0;
}

// The partner has to pass the source's own test, too, and the uuids keep a card from being paired
// with itself.
bool mayBePartner(const Card& card, const Card& source) {
    return mayBeSource(card) && card.gradeNumber() == source.gradeNumber() && card.uuid != source.uuid;
}

Purchase purchaseFor(const Card& source, bool diamonds) {
    const CardGrade& grade = cardGrade(source.grade);
    if (diamonds) return {.price = Price::cash(grade.synthesisDiamonds)};
    return {.price = Price::gold(grade.synthesisGold), .spare = 1};
}

// In thousandths: a chance of 300 with a factor of 1.5 gives 450, so rolls from 0 to 449 succeed.
// However high the factor, it stops at 900.
int threshold(const Card& source) {
    const float raised =
        float(cardGrade(source.grade).synthesisChance) * StoreVal::shared()->mf_magniti_card_advancement;
    return raised > 0 ? int(std::min(raised, 900.f)) : 0;
}

// Only looks the cards up and copies them; whether they may be combined is for combine() to check.
// The copies stay valid when the cards themselves are deleted.
static std::optional<Outcome> pairOf(std::string_view sourceUuid, std::string_view partnerUuid) {
    const Card* source = CardManager::shared()->getCard_uId(sourceUuid);
    const Card* partner = CardManager::shared()->getCard_uId(partnerUuid);
    if (!source || !partner) return {};
    return Outcome{*source, *partner};
}

// `made` has to be set, as it is read without a check.
static void store(const Outcome& outcome) {
    const Card& made = *outcome.made;
    // Asked before the new card is inserted below.
    if (cards::isNewToCollection(made)) cards::announceCollection();
    Cabinet::shared()->insert_card_data(made);
    StoreVal::shared()->chatting_alarm_card_advancement(made.grade, made.name);
    quests::count(condition::cardsSynthesised);
    Cabinet::shared()->delete_card_data(outcome.source.uuid);
    Cabinet::shared()->delete_card_data(outcome.partner.uuid);
}

// The pair goes when the server has the new card: not before, and not without it.
static void exchange(Outcome outcome, Card made, const Purchase& paid, Decided decided) {
    // Chosen here, so that the server's card and the cached one share it. It must be in the
    // outcome before the callback below copies that.
    made.uuid = StoreVal::shared()->get_client_uuid();
    outcome.made = made;
    Query("insert_user_card?")
        .add("uuid", made.uuid)
        .user()
        .add("card_id", made.cardId)
        .send({.done =
                   [=](const std::string&) {
                       ServerSenderManager::shared()->delete_card(outcome.source.uuid);
                       ServerSenderManager::shared()->delete_card(outcome.partner.uuid);
                       store(outcome);
                       decided(outcome);
                   },
               .refused = paid.refundByMail()});
}

// It is paid for when its card is known.
static void askForCard(const Outcome& pair, const Purchase& purchase, Decided decided) {
    // Nothing has been paid yet: an answer without a card ends in the error message, with gold,
    // diamonds and pair untouched, and `decided` isn't called.
    Query("get_luck_synthesis_card?")
        .add("card_id", pair.source.cardId)
        .send({.ofBuilding = true, .done = [=](const std::string& body) {
                   const std::vector<Card> named = cards::read(body, false);
                   if (named.empty()) return showNetworkError();
                   // Comes before the insertion, whose refusal gives the price back by mail.
                   purchase.pay();
                   quests::count(cardGrade(pair.source.grade).synthesised);
                   exchange(pair, named.back(), purchase, decided);
               }});
}

// True means that the try has begun, not that it succeeded. `decided` may run before this returns,
// after a failed roll, or later, when the server has the new card.
bool combine(std::string_view source, std::string_view partner, bool diamonds, Decided decided) {
    const auto pair = pairOf(source, partner);
    if (!pair || !mayBeSource(pair->source) || !mayBePartner(pair->partner, pair->source)) return false;
    const Purchase purchase = purchaseFor(pair->source, diamonds);
    if (purchase.refusal()) return false;
    // Diamonds skip the roll and always go on to ask for a card.
    if (diamonds || engine::dice().below(1000) < threshold(pair->source)) {
        askForCard(*pair, purchase, std::move(decided));
    } else {
        // A failed roll costs the gold only; both cards stay, and no quest counts it.
        purchase.pay();
        decided(*pair);
    }
    return true;
}

// Neither grade, level nor price is checked; two known cards are enough. It is decided at once,
// without asking the server which card comes out.
std::optional<Outcome> synthesisCard_tuto(std::string_view source, std::string_view partner) {
    auto outcome = pairOf(source, partner);
    if (!outcome) return {};
    outcome->made = Card{.uuid = "5",
                         .cardId = 5,
                         .name = textOf("card_synthesis_card_1"),
                         .gender = 1,
                         .hair = "hair_005",
                         .top = "top_014",
                         .bottoms = "bottoms_003",
                         .shoes = "shoes_004",
                         .face = "face_003",
                         .skinColor = 1,
                         .hairColor = 3,
                         .grade = 103,
                         .pulling = 11,
                         .spending = 11,
                         .attributeSlots = {2203001, 2103002, 2103004},
                         .skillId = 5,
                         .reservedValues = {0, 0, 3}};
    quests::count(cardGrade(outcome->source.grade).synthesised);
    // Needs the card set above, and takes the pair out of the cache as a real synthesis does.
    store(*outcome);
    return outcome;
}

} // namespace synthesis
