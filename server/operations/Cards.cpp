#include "server/Home.h"
#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Rooms.h"

#include <algorithm>

namespace server {

namespace {

const std::vector<Record>& catalogue() { return records("server/cards.txt"); }

// What a card shows of its guest, in the same order wherever one is sent: who it is, how strong, what he
// likes to eat and how much of it comes from each kind of shop.
const Columns guest = {"card_id", "kr",    "gender", "hair",   "top",   "bottoms", "shoes", "face",  "skin",
                       "colour",  "grade", "pulls",  "spends", "hobby", "hobby2",  "food1", "food2", "food3",
                       "food4",   "food5", "food6",  "food7",  "skill", "",        "",      "shop1", "shop2",
                       "shop3",   "shop4", "",       "",       "",      ""};

std::string row(const Record& card, Columns first, Columns last) {
    first.insert(first.end(), guest.begin(), guest.end());
    first.insert(first.end(), last.begin(), last.end());
    return server::row(card, first);
}

Record withGuest(const Record& owned) {
    Record card = owned;
    const auto known = std::find_if(catalogue().begin(), catalogue().end(),
                                    [&](const Record& one) { return one.at("card_id") == card["card_id"]; });
    if (known != catalogue().end()) card.merge(Record(*known));
    return card;
}

} // namespace

std::string cards(Call& call) {
    std::string answer;
    for (const auto& [uuid, card] : home(call).tables["cards"])
        answer += row(withGuest(card),
                      {"", "uuid", "pulling", "spending", "strengthen_num", "strengthen_exp", "used"},
                      {"of_month"});
    return answer;
}

static const Answers all{Kind::Game, "user_card", cards};
static const Answers one{Kind::Game, "get_user_card", [](Call& call) -> std::string {
                             const auto& table = home(call).tables["cards"];
                             const auto card = table.find(call.arguments["uuid"]);
                             return card == table.end() ? "Fail"
                                                        : row(withGuest(card->second), {""}, {"of_month"});
                         }};
static const Answers update{Kind::Game, "update_user_card", updateIn("cards")};
static const Answers remove{Kind::Game, "delete_user_card", deleteFrom("cards")};

static const Answers collection{Kind::Game, "collection_card", [](Call&) {
                                    std::string answer;
                                    for (const Record& card : catalogue())
                                        if (card.at("book") == "1") answer += row(card, {""}, {});
                                    return answer;
                                }};

static const Answers names{Kind::Game, "get_card_nickname", [](Call& call) {
                               std::string answer;
                               for (const Record& card : catalogue())
                                   answer += "###" + server::row(card, {"card_id", language(call)});
                               return answer;
                           }};

static const Answers attributes{
    Kind::Game, "card_attr", [](Call& call) {
        std::string answer;
        for (const Record& attribute : records("server/attributes.txt"))
            answer += server::row(attribute, {"", "id", "kind", language(call), "value"});
        return answer;
    }};

} // namespace server
