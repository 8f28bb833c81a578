#include "Classes/data/rules/Cards.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/Tables.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/data/design/Collection.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/Badges.h"
#include "Classes/data/rules/Session.h"

namespace cards {

std::vector<Card> read(std::string_view answer, bool withUuid) {
    // They begin as those of the collection book do.
    Table<Card> table = tables::collection;
    table.columns.emplace_back(++table.lines, &Card::isCardOfMonth);
    if (withUuid) table.columns.emplace_back(++table.lines, &Card::uuid);
    std::vector<Card> found;
    table.parse(answer, [&](Card& card, auto) {
        card.name = StoreVal::shared()->getCardNickById(std::to_string(card.cardId));
        found.push_back(std::move(card));
    });
    return found;
}

static bool inCollection(int cardId) {
    for (int index = 0; index < collectionCardCount; ++index)
        if (collectionCardId(index) == cardId) return true;
    return false;
}

bool isNewToCollection(const Card& card) {
    return inCollection(card.cardId) && !CardManager::shared()->getCard_cId(card.cardId);
}

void announceCollection() {
    session().enqueue_alert_message(textOf("collection_new_card"), int(Badge::Collection));
}

int salePrice(const Card& card) {
    const CardGrade& grade = cardGrade(card.grade);
    return grade.salePrice + card.strengthenNum * grade.salePerLevel;
}

void sell(const std::string& uuid, std::function<void()> sold) {
    const Card* card = CardManager::shared()->getCard_uId(uuid);
    if (!card || card->isUsed()) return;
    Query("delete_user_card?")
        .user()
        .add("uuid", uuid)
        .send({.guard = true, .done = [uuid, sold, price = salePrice(*card)](const std::string&) {
                   session().updateLabel(price);
                   Cabinet::shared()->delete_card_data(uuid);
                   sold();
               }});
}

} // namespace cards
