/*
 * Describes rewards and hands them out, either by mail or straight to the player. The table
 * `kinds` decides for each type its way, its word in the data, its name and its picture. `give`
 * picks between `mail` and `grantAll`; `grantAll` applies gold, diamonds, experience and items at
 * once, but collects tickets and ingredients into sums that go to the server one after the other.
 * Callbacks then tell whether these were stored or which rewards had been granted before a
 * refusal.
 */
#include "Classes/data/rules/Reward.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/Saturated.h"
#include "Classes/data/design/Ingredients.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/data/rules/Session.h"
#include "Classes/data/rules/Stock.h"

#include <map>

namespace {

// What becomes of a reward.
enum Way { Pack, Show, Ticket, Item, Ingredients, Gold, Diamonds, Experience };

// An empty `word` is never matched by `ofWord`, and an empty `nameTag` yields no name. Items and
// ingredients have both empty, since theirs come from the catalogue and the ingredient list.
struct Kind {
    int type;
    Way way;
    std::string_view word, nameTag, picture;
    int ticket = -1; // eBEAUTY_TICKET
};

// clang-format off
constexpr Kind kinds[] = {
    {interactionHearts,  Show,        "하트",     "charge_heart",        "UI/Dialog/Mail/Mail_Heart.png"},
    {giftPremiumCard,    Pack,        "카드_P1",  "card_pick_premium_1", "UI/Dialog/Mail/Icon_Card_G1.png"},
    {giftPremiumCards,   Pack,        "카드_P5",  "card_pick_premium_5", "UI/Dialog/Mail/Icon_Card_G2.png"},
    {giftNormalCard,     Pack,        "카드_N1",  "card_pick_normal_1",  "UI/Dialog/Mail/Icon_Card_N1.png"},
    {giftNormalCards,    Pack,        "카드_N5",  "card_pick_normal_5",  "UI/Dialog/Mail/Icon_Card_N2.png"},
    {giftPremiumDyeing,  Ticket,      "염색_P",   "dye_ticket_premium",  "UI/Dialog/Mail/Icon_Hair_P.png",    ePremiumDyeing},
    {giftNormalDyeing,   Ticket,      "염색_N",   "dye_ticket_normal",   "UI/Dialog/Mail/Icon_Hair_N.png",    eNormalDyeing},
    {giftPremiumTanning, Ticket,      "태닝_P",   "tan_ticket_premium",  "UI/Dialog/Mail/Icon_Tanning_P.png", ePremiumTanning},
    {giftNormalTanning,  Ticket,      "태닝_N",   "tan_ticket_normal",   "UI/Dialog/Mail/Icon_Tanning_N.png", eNormalTanning},
    {giftItem,           Item,        "",         "",                    ""},
    {giftGold,           Gold,        "골드",     "charge_gold",         "UI/Dialog/Quest/Quest_Coin.png"},
    {giftDiamonds,       Diamonds,    "다이아",   "charge_diamond",      "UI/Dialog/Quest/Quest_Cash.png"},
    {giftRandomBox,      Show,        "랜덤박스", "random_randombox",    "UI/Attendance/dailybonus_randombox.png"},
    {giftIngredients,    Ingredients, "",         "",                    ""},
    {giftCard,           Pack,        "",         "",                    "UI/Dialog/Mail/Icon_Card_G1.png"},
    {giftExperience,     Experience,  "경험치",   "general_experience2", "UI/Dialog/Quest/Quest_Exp.png"},
};
// clang-format on

const Kind& kindOf(const Reward& reward) {
    // A type that isn't in the table counts as `Show`: it can't be granted, so `give` mails it.
    static constexpr Kind unknown{0, Show, "", "", ""};
    for (const Kind& kind : kinds)
        if (kind.type == reward.type) return kind;
    return unknown;
}

// Of "재료_빵_50" after the word "재료_빵"; none when the text is about something else.
std::optional<int> amountAfter(std::string_view word, std::string_view text, int otherwise) {
    if (word.empty() || !text.starts_with(word)) return {};
    // With the word "골드", the text "골드_50" gives 50 and "골드" alone gives `otherwise`. Where the
    // rest begins with anything but "_", it is a longer word and there is no match.
    text.remove_prefix(word.size());
    if (text.empty()) return otherwise;
    return text[0] == '_' ? std::optional(toNumber(text.substr(1))) : std::nullopt;
}

using Sums = std::map<int, int64_t>;

// Sums of zero or less are dropped, and larger ones are cut to the range of a change's amount only
// here, after adding up in 64 bits.
std::vector<stock::Change> gains(const Sums& sums) {
    std::vector<stock::Change> changes;
    for (const auto& [type, amount] : sums)
        if (amount > 0) changes.push_back({type, saturated(amount)});
    return changes;
}

} // namespace

// An unknown type leaves the content empty, and the reward then names no ingredient.
Reward Reward::ingredient(int type, int amount) {
    const IngredientKind* kind = ingredientKind(type);
    return {giftIngredients, amount, kind ? std::string(kind->word) : ""};
}

// The catalogue comes first, so an item's tag wins over a word of the table. Items, packs and
// tickets count as 1 whatever the text or `amount` says: "염색_P" with 5 is still one ticket. Gold
// with 5 is 5, unless the text has its own number.
std::optional<Reward> Reward::ofWord(std::string_view word, int amount) {
    if (ItemDataManager::shared()->getItemData_All(word)) return Reward{giftItem, 1, std::string(word)};
    for (const Kind& kind : kinds)
        if (const auto told = amountAfter(kind.word, word, amount))
            return Reward{kind.type, kind.way == Pack || kind.way == Ticket ? 1 : *told};
    for (const IngredientKind& kind : ingredientKinds)
        if (const auto told = amountAfter(kind.word, word, amount)) return ingredient(kind.type, *told);
    return {};
}

std::string Reward::name() const {
    if (type == giftItem) {
        const ItemData* definition = ItemDataManager::shared()->getItemData_All(content);
        return definition ? definition->nick : "";
    }
    if (type == giftIngredients) {
        const IngredientKind* kind = ingredientNamedIn(content);
        return kind ? textOf(kind->nameTag()) : "";
    }
    const std::string_view tag = kindOf(*this).nameTag;
    return tag.empty() ? "" : textOf(tag);
}

// An ingredient that isn't known falls back to its row in the table, where the picture is empty.
std::string_view Reward::picture() const {
    const IngredientKind* kind = type == giftIngredients ? ingredientNamedIn(content) : nullptr;
    return kind ? kind->icon : kindOf(*this).picture;
}

InterActionData Reward::asMail(std::string occasion) const {
    InterActionData record = interactions::mail(type, amount, std::move(occasion));
    // The other types are told by type and amount alone, so their content is not sent.
    if (type == giftItem || type == giftIngredients || type == giftCard) record.content = content;
    return record;
}

void Reward::mail(std::string occasion, Keep keep, RequestOptions options) const {
    interactions::send(asMail(std::move(occasion)), keep, std::move(options));
}

bool Reward::grantable() const { return kindOf(*this).way != Pack && kindOf(*this).way != Show; }

void Reward::grant(const items::Delivery& how, std::function<void()> stored) const {
    grantAll({this, 1}, how, std::move(stored));
}

// Tickets can be granted by `grantAll`, yet `give` mails them all the same.
bool Reward::goesByMail() const { return !grantable() || kindOf(*this).way == Ticket; }

void Reward::give(std::string occasion, Keep keep, const items::Delivery& how) const {
    if (goesByMail()) return mail(std::move(occasion), keep);
    // The reward is copied, since the answer may come after this object is gone. With a single
    // reward it is clear what was refused, so the test that comes with it isn't needed.
    grantAll({this, 1}, how, {}, [self = *this](Granted) { self.mail(occasion::sentAgain); });
}

// Needs the record of the present player. `stored` runs when the tickets and then the ingredients
// have gone through, `refused` when either was turned down; gold, diamonds, experience and items
// have been handed out by then and are not taken back.
void grantAll(std::span<const Reward> rewards, const items::Delivery& how, std::function<void()> stored,
              std::function<void(Granted)> refused) {
    StoreVal& player = *StoreVal::shared();
    Sums tickets, ingredients;
    for (const Reward& reward : rewards) {
        const Kind& kind = kindOf(reward);
        switch (kind.way) {
        case Ticket:
            tickets[kind.ticket] += reward.amount;
            break;
        case Ingredients:
            // An ingredient that can't be identified by its content is left out without a
            // callback.
            if (const auto* named = ingredientNamedIn(reward.content))
                ingredients[named->type] += reward.amount;
            break;
        case Item:
            // Clothes are delivered once whatever the amount is. An unknown tag ends the loop at
            // the first try.
            for (int left = items::isClothing(reward.content) ? 1 : reward.amount; left > 0; --left)
                if (!items::deliver(reward.content, how)) break;
            break;
        case Gold:
            session().updateLabel(reward.amount);
            break;
        case Diamonds:
            player.takeCash(reward.amount);
            session().recordChanged();
            break;
        case Experience:
            player.takeExp(reward.amount);
            session().recordChanged();
            playerRecord::flush(); // before what it came with goes
            break;
        case Pack:
        case Show:
            break;
        }
    }
    // Makes a request's refusal callback out of a test that tells which rewards did arrive.
    // `refused` may be empty, and then nothing happens.
    const auto refusing = [refused = std::move(refused)](Granted granted) {
        return [=] {
            if (refused) refused(granted);
        };
    };
    // For a refusal at the second step: the tickets are stored already, so the ingredients alone
    // are missing.
    const auto noIngredients =
        refusing([](const Reward& reward) { return kindOf(reward).way != Ingredients; });
    // For a refusal at the first step: the ingredients have not been sent yet, so both are
    // missing.
    const auto neither = refusing([](const Reward& reward) {
        return kindOf(reward).way != Ingredients && kindOf(reward).way != Ticket;
    });
    // The ingredients wait for the tickets' success. Sent side by side, the two could fail
    // separately, and neither test above would fit every outcome.
    stock::changeTickets(
        gains(tickets),
        [=, ingredients = gains(ingredients), stored = std::move(stored)] {
            stock::change(ingredients, stored, noIngredients);
        },
        neither);
}
