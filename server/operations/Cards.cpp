#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Rooms.h"

namespace server {

static const std::vector<Record>& catalogue() { return records("server/cards.txt"); }

// What a card shows of its guest, in the same order wherever one is sent: who it is, how strong, what he
// likes to eat and how much of it comes from each kind of shop.
static const std::string guest =
    "card_id kr gender hair top bottoms shoes face skin colour grade pulls spends "
    "hobby hobby2 food1 food2 food3 food4 food5 food6 food7 skill - - "
    "shop1 shop2 shop3 shop4 - - - - ";

static Record withGuest(Record card) {
    const auto known =
        std::ranges::find(catalogue(), card["card_id"], [](const Record& one) { return one.at("card_id"); });
    if (known != catalogue().end()) card.merge(Record(*known));
    return card;
}

std::string cards(Call& call) {
    std::string answer;
    for (const auto& [uuid, card] : call.player().tables["cards"])
        answer += row(withGuest(card),
                      "- uuid pulling spending strengthen_num strengthen_exp used " + guest + "of_month");
    return answer;
}

static std::string oneCard(Call& call) {
    const Records& table = call.player().tables["cards"];
    const auto card = table.find(call.arguments["uuid"]);
    return card == table.end() ? "Fail" : row(withGuest(card->second), "- " + guest + "of_month");
}

static std::string book(Call&) {
    std::string answer;
    for (const Record& card : catalogue())
        if (card.at("book") == "1") answer += row(card, "- " + guest);
    return answer;
}

// Whether the reward was taken for each set of furniture, and for each card of the book.
static std::string claims(Call& call) {
    std::string columns = "- -";
    for (int set = 1; set <= 22; ++set) columns += " item_" + std::to_string(set);
    for (int card = 1; card <= 70; ++card) columns += " card_" + std::to_string(card);
    return row(call.player().figures, columns);
}

static std::string names(Call& call) {
    std::string answer;
    for (const Record& card : catalogue()) answer += "###" + row(card, "card_id " + language(call));
    return answer;
}

static std::string attributes(Call& call) {
    std::string answer;
    for (const Record& attribute : records("server/attributes.txt"))
        answer += row(attribute, "- id kind " + language(call) + " value");
    return answer;
}

static const Answers answers{
    Kind::Game,
    {
        {"user_card? user_id lotype", cards},
        {"get_user_card? user_id uuid", oneCard},
        {"update_user_card? uuid user_id used pulling spending strengthen_num strengthen_exp",
         updateIn("cards")},
        {"delete_user_card? user_id uuid", deleteFrom("cards")},
        {"collection_card?", book},
        {"get_collection? user_id", claims},
        {"update_collection? user_id item_# card_#", putFigures},
        {"get_card_nickname? lang", names},
        {"card_attr? lang lotype", attributes},
    }};

} // namespace server
