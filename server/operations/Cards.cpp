/*
 * Serves the cards of a player, the catalogue behind them, and the draws that make new ones. A
 * stored card has only what is its own; withGuest adds what the catalogue knows of the guest when
 * an answer is written. A pack draws a grade, then a guest of that grade, and deal() makes the
 * card, while a gift goes straight to deal(). All draws of one request share one generator.
 */
#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Rooms.h"

#include <array>

namespace server {

static const std::vector<Record>& catalogue() { return records("server/cards.txt"); }

// What a card shows of its guest, in the same order wherever one is sent: who it is, how strong, what he
// likes to eat and how much of it comes from each kind of shop.
static const std::string guest =
    "card_id kr gender hair top bottoms shoes face skin colour grade pulls spends "
    "hobby hobby2 food1 food2 food3 food4 food5 food6 food7 skill - - "
    "shop1 shop2 shop3 shop4 - - - - ";

// Works on a copy, so the stored card doesn't grow. merge only adds keys that the card lacks, so
// its own values win over those of the catalogue. It also moves entries out of its source, hence
// the second copy, of the catalogue's record. A card_id that the catalogue doesn't have adds
// nothing.
Record withGuest(Record card) {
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
    // Two blanks, 22 sets and 70 cards make 94 columns.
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

// --- Packs and syntheses

using Luck = std::mt19937;
using Chances = std::array<unsigned, 5>; // of the grades, in thousands
// Each row has to add up to 1000, or drawGuest could run past its end.
static constexpr Chances normalPack{600, 280, 90, 25, 5}, premiumPack{0, 450, 350, 150, 50};

// Only guests of the book can be drawn. An empty pool is refused before the remainder is taken,
// which would otherwise divide by zero.
static const Record& guestOfGrade(long long grade, Luck& luck) {
    std::vector<const Record*> pool;
    for (const Record& card : catalogue())
        if (card.at("book") == "1" && number(card, "grade") == grade) pool.push_back(&card);
    if (pool.empty()) throw Refused{};
    return *pool[luck() % pool.size()];
}

static const Record& drawGuest(const Chances& chances, Luck& luck) {
    size_t grade = 0;
    // Each grade takes its share off the roll until the rest fits. With normalPack a roll of 900
    // becomes 300, then 20, which is below 90: index 2, so grade 3. The 0 of premiumPack is passed
    // by every roll, so grade 1 never comes up.
    for (auto roll = luck() % 1000; roll >= chances[grade]; ++grade) roll -= chances[grade];
    return guestOfGrade(grade + 1, luck);
}

// The cards of a pack are numbered upward from the time with which the game's uuid begins.
static std::string deal(Call& call, int position, const std::string& cardId) {
    // Fifteen digits fit a long long with room for the position, and what follows them is kept as
    // it is. If the uuid begins with 100000000000000, the card at position 2 begins with
    // 100000000000002.
    const std::string& first = call.arguments["client_uuid"];
    if (first.size() < 15 || !isAmong(first, "#")) throw Refused{};
    const std::string uuid = std::to_string(std::stoll(first.substr(0, 15)) + position) + first.substr(15);
    Record* card = takeOnce(call.player(), "cards", uuid);
    if (!card) throw Refused{};
    (*card)["card_id"] = cardId;
    return row(withGuest(*card), "- " + guest + "of_month uuid");
}

// The chances are captured by value, so the operation doesn't depend on the reference. The
// position i gives each card of the pack its own uuid.
static Operation pack(const Chances& chances, int count) {
    return [=](Call& call) {
        Luck luck = nextLuck(call);
        std::string answer;
        for (int i = 0; i < count; ++i) answer += deal(call, i, drawGuest(chances, luck).at("card_id"));
        return answer;
    };
}

static std::string gift(Call& call) { return deal(call, 0, call.arguments["card_id"]); }

// It only names a guest: the game asks for the card itself afterwards.
static std::string nextGrade(Call& call) {
    const std::string& source = call.arguments["card_id"];
    Luck luck = nextLuck(call);
    // Only the last digit of the grade counts: 13 is taken as 3, and the answer is a guest of
    // grade 4. If the book has none of the next grade, guestOfGrade refuses.
    const long long grade = number(withGuest({{"card_id", source}}), "grade") % 10;
    return row(guestOfGrade(grade + 1, luck), "- " + guest + "of_month");
}

// The numbers in the names of the pack operations are not what is dealt: those with 4 deal one
// card, those with 10 deal five.
static const Answers answers{
    Kind::Game,
    {
        {"user_card? user_id lotype", cards},
        {"get_user_card? user_id uuid", oneCard},
        {"update_user_card? uuid user_id used pulling spending strengthen_num strengthen_exp",
         updateIn("cards")},
        {"delete_user_card? user_id uuid", deleteFrom("cards")},
        {"insert_user_card? uuid user_id card_id", insertInto("cards")},
        {"new_normal_card4? user_id client_uuid", pack(normalPack, 1)},
        {"new_normal_card10? user_id client_uuid", pack(normalPack, 5)},
        {"new_premium_card4? user_id client_uuid", pack(premiumPack, 1)},
        {"new_premium_card10? user_id client_uuid", pack(premiumPack, 5)},
        {"new_gift_card? user_id card_id client_uuid", gift},
        {"get_luck_synthesis_card? card_id", nextGrade},
        {"collection_card?", book},
        {"get_collection? user_id", claims},
        {"update_collection? user_id item_# card_#", putFigures},
        {"get_card_nickname? lang", names},
        {"card_attr? lang lotype", attributes},
    }};

} // namespace server
