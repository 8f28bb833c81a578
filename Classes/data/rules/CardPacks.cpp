#include "Classes/data/rules/CardPacks.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/Badges.h"
#include "Classes/data/rules/Cards.h"
#include "Classes/data/rules/Interactions.h"
#include "engine/system/Files.h"

using engine::files;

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

// The server draws anew for each request, so this one is never sent twice. The cards' own uuids begin here.
static void draw(const CardPack& pack, Query query, const std::string& uuid, std::optional<Purchase> paid,
                 CardPack::Dealt dealt) {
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
    query.add("client_uuid", uuid).send(std::move(options));
}

static std::string newUuid(const CardPack& pack) {
    return StoreVal::shared()->get_client_uuid(pack.cards - 1);
}

void CardPack::buy(bool again, Dealt dealt) const {
    purchase(again).pay();
    draw(*this, Query(operation).user(), newUuid(*this), purchase(again), std::move(dealt));
}

void CardPack::give(Dealt dealt) const {
    draw(*this, Query(operation).user(), newUuid(*this), {}, std::move(dealt));
}

// --- By mail

const CardPack* packIn(const InterActionData& mail) {
    static constexpr std::pair<int, PackKind> packs[] = {{giftPremiumCard, onePremiumCard},
                                                         {giftPremiumCards, fivePremiumCards},
                                                         {giftNormalCard, oneNormalCard},
                                                         {giftNormalCards, fiveNormalCards},
                                                         {giftCard, onePremiumCard}};
    for (const auto& [type, kind] : packs)
        if (type == mail.type) return cardPack(kind);
    return nullptr;
}

namespace {

// A record's id is its time, and then the player's number.
constexpr size_t timeDigits = 15;
bool isRecordId(std::string_view text) { return text.size() > timeDigits && toNumber64(text) > 0; }

// Who leaves at the wrong moment hears no answer, and finds a mail again whose cards have come. So what has
// been asked for is noted before: two lines for each mail, its uuid and that of its first card.
struct OpenedMails : Singleton<OpenedMails> {
    static constexpr const char* file = "opened_mails.txt";
    std::vector<std::pair<std::string, std::string>> notes;

    OpenedMails() {
        const std::string text = files().read(file).value_or("");
        LineReader lines(text);
        while (const auto mail = lines.next())
            if (const auto card = lines.next(); card && isRecordId(*card)) notes.emplace_back(*mail, *card);
    }
    void save() const {
        LineWriter text;
        for (const auto& [mail, card] : notes) text.add(mail).add(card);
        files().write(file, text.take());
    }
};

} // namespace

static std::string uuidOfCards(const InterActionData& mail, const CardPack& pack) {
    OpenedMails& opened = *OpenedMails::shared();
    for (const auto& [opener, card] : opened.notes)
        if (opener == mail.uuid) return card;
    opened.notes.emplace_back(mail.uuid, newUuid(pack));
    opened.save();
    return opened.notes.back().second;
}

void CardPack::open(const InterActionData& mail, Dealt dealt) const {
    const int card = mail.type == giftCard ? toNumber(mail.content) : 0;
    Query query = Query(card ? "new_gift_card?" : operation).user();
    if (card) query.add("card_id", card);
    draw(*this, query, uuidOfCards(mail, *this), {},
         [uuid = mail.uuid, dealt](const std::vector<Card>& drawn) {
             interactions::drop(uuid);
             dealt(drawn);
         });
}

// A note has done its work when the server's own list no longer has the mail. From a server that fails,
// nothing or a page may come in place of the list.
void dropOpenedPacks() {
    InterActionDataManager& listed = *InterActionDataManager::shared();
    const bool isList = listed.processedCount() > 0 && isRecordId(listed.getData(0)->uuid);
    const auto settled = [&](const auto& note) {
        const auto& [mail, card] = note;
        if (listed.getDataUseOid(mail)) {
            if (CardManager::shared()->getCard_uId(card)) interactions::drop(mail, {.dispensable = true});
            return false;
        }
        const std::string_view number = std::string_view(card).substr(std::min(card.size(), timeDigits));
        const bool own = number == std::to_string(StoreVal::shared()->client_uuid);
        return own && isList && !RemovedInteractions::contain(mail);
    };
    if (std::erase_if(OpenedMails::shared()->notes, settled)) OpenedMails::shared()->save();
}
