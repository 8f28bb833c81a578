#include "Classes/data/rules/CardPacks.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/Badges.h"
#include "Classes/data/rules/Cards.h"

bool CardPack::fits() const { return CardManager::shared()->getCount() + cards <= mostCards; }

Purchase CardPack::purchase(bool again) const {
    return {.price = {again ? againPrice : price, premium}, .log = log};
}

static void countForQuests(bool premium, int cards) {
    quests::count(premium ? condition::premiumCardsDrawn : condition::normalPackDrawn, cards);
    quests::count(condition::cardsDrawn, cards);
    quests::count(condition::packDrawn);
}

static void store(const std::vector<Card>& drawn, const std::optional<Purchase>& paid) {
    bool lastIsNew = false;
    for (const Card& card : drawn) {
        lastIsNew = cards::isNewToCollection(card);
        Cabinet::shared()->insert_card_data(card);
    }
    if (paid) paid->complete();
    badges::report(Badge::Card, true);
    badges::set(Badge::Card, true);
    if (lastIsNew) cards::announceCollection();
    for (const Card& card : drawn) StoreVal::shared()->chatting_alarm_card_pick(card.grade, card.name);
}

// The server draws anew for each request, so this one is never sent twice.
static void draw(const CardPack& pack, Query query, std::optional<Purchase> paid, CardPack::Dealt dealt) {
    RequestOptions options{.ofBuilding = true};
    options.done = [=, premium = pack.premium, size = size_t(pack.cards)](const std::string& body) {
        std::vector<Card> drawn = cards::read(body, true);
        if (drawn.empty()) return showNetworkError();
        if (size == 1) drawn.front() = Card(drawn.back());
        drawn.resize(std::min(drawn.size(), size));
        store(drawn, paid);
        countForQuests(premium, int(size));
        dealt(drawn);
    };
    if (paid) options.refused = [paid] { paid->giveBack(); };
    query.add("client_uuid", StoreVal::shared()->get_client_uuid(pack.cards - 1)).send(std::move(options));
}

void CardPack::buy(bool again, Dealt dealt) const {
    purchase(again).pay();
    draw(*this, Query(operation).user(), purchase(again), std::move(dealt));
}

void CardPack::give(int giftCardId, Dealt dealt) const {
    const bool named = kind == onePremiumCard && giftCardId;
    Query query = Query(named ? "new_gift_card?" : operation).user();
    if (named) query.add("card_id", giftCardId);
    draw(*this, query, {}, std::move(dealt));
}
