/*
 * Sells the Halloween packages and remembers which of them the player has. A purchase starts as a
 * log request; once that is answered, it is paid, the cards are sent to the server one by one, and
 * the package is marked as bought. What has been bought lives in one decimal number,
 * `Halloween_Event`, which `markBought` raises and `check_already_buy` reads. `buy` doesn't ask
 * `check_already_buy` itself, so that is up to the caller. Package numbers must lie between 1 and
 * 5, since they index the tables here without a check.
 */
#include "Classes/Menu/offers/Halloween.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/records/Card.h"
#include "Classes/data/rules/Badges.h"
#include "Classes/data/rules/Reward.h"
#include "Classes/data/rules/Session.h"

namespace halloween {
namespace {

// Each package has a decimal digit in the player's record.
constexpr int placeValues[packages] = {10000, 1000, 100, 10, 1};
// The package that holds all the guests; the numbers below it each stand for one entry of
// `guests`, in that order.
constexpr int wholeSet = 5;

// clang-format off
const Card guests[] = {
    {.cardId = 4010302, .gender = 2,
     .hair = "hair_104", .top = "top_173", .bottoms = "bottoms_141", .shoes = "shoes_153", .face = "face_114",
     .skinColor = 13, .hairColor = 5, .grade = 104, .pulling = 50, .spending = 40, .titleAttribute = 1001001,
     .attributeSlots = {2201001, 2201002, 2201003, 2201004, 2201005, 2201006}, .skillId = 1, .reservedValues = {6}},
    {.cardId = 4010301, .gender = 1,
     .hair = "hair_004", .top = "top_071", .bottoms = "bottoms_053", .shoes = "shoes_053", .face = "face_013",
     .skinColor = 24, .hairColor = 1, .grade = 104, .pulling = 40, .spending = 50, .titleAttribute = 1001001,
     .attributeSlots = {2202001, 2202002, 2202003}, .skillId = 5, .reservedValues = {0, 3}},
    {.cardId = 4010304, .gender = 2,
     .hair = "hair_105", .top = "top_174", .bottoms = "bottoms_142", .shoes = "shoes_154", .face = "face_114",
     .skinColor = 3, .hairColor = 2, .grade = 104, .pulling = 44, .spending = 46, .titleAttribute = 1003001,
     .attributeSlots = {2201002, 2201003, 2201004, 2302002, 2202003}, .skillId = 13, .reservedValues = {3, 2}},
    {.cardId = 4010303, .gender = 1,
     .hair = "hair_001", .top = "top_072", .bottoms = "bottoms_054", .shoes = "shoes_054", .face = "face_014",
     .skinColor = 3, .hairColor = 2, .grade = 104, .pulling = 46, .spending = 44, .titleAttribute = 1003001,
     .attributeSlots = {2201001, 2201002, 2201003, 2302001, 2202003}, .skillId = 15, .reservedValues = {3, 2}},
};
// clang-format on

void deliver(Card card, const std::shared_ptr<void>& waiting) {
    // The table has neither name nor owner, so both are filled into this copy before it is sent
    // and stored.
    card.name = StoreVal::shared()->getCardNickById(std::to_string(card.cardId));
    card.uuid = StoreVal::shared()->get_client_uuid();
    // If the server refuses the card, this gift with the same card id is mailed to the player.
    const Reward guest{giftCard, 1, std::to_string(card.cardId)};
    Query("insert_user_card?")
        .add("uuid", card.uuid)
        .user()
        .add("card_id", card.cardId)
        .send({.guard = true,
               .ofBuilding = true,
               .done =
                   [card, waiting](const std::string&) {
                       // The card enters the local cabinet only after the server's answer. The
                       // callback also holds `waiting`, so with the whole set it lives on until
                       // the last of the four requests has let go of it.
                       Cabinet::shared()->insert_card_data(card);
                       badges::raise(Badge::Card);
                   },
               .refused = [guest] { guest.mail(occasion::sentAgain); }});
}

// Raises the package's digit by one: package 3 turns 1000 into 1100. The request carries only the
// 100, not the sum. The digit has to be 0 before, as a second purchase would make it 2 and a tenth
// would carry into the neighbouring package.
void markBought(int package) {
    const int value = placeValues[package - 1];
    Query("update_user_info_plus?").user().add("event_halloween", value).insist({.dispensable = true});
    StoreVal::shared()->Halloween_Event += value;
}

// Package 3 delivers `guests[2]` alone; package 5 matches in each round and delivers all four.
void insert_Card_data(int package, const std::shared_ptr<void>& waiting) {
    // The cards come first: nothing stands between them and their price.
    for (int guest = 1; guest < wholeSet; ++guest)
        if (package == guest || package == wholeSet) deliver(guests[guest - 1], waiting);
    // The whole set raises only its own digit, so the single packages still read as not bought
    // after it.
    markBought(package);
    purchaseOf(package).complete();
}

} // namespace

// Cuts off the higher digits, then compares with the package's own place. With 1001, package 2
// gives 1001 % 10000 = 1001, at least 1000, so it is bought; package 3 gives 1001 % 1000 = 1, less
// than 100, so it is not. Package 1 has the highest digit and nothing to cut off.
bool check_already_buy(int package) {
    const int state = StoreVal::shared()->Halloween_Event, value = placeValues[package - 1];
    return (package == 1 ? state : state % (10 * value)) >= value;
}

Purchase purchaseOf(int package) {
    return {.price = Price::cash(package == wholeSet ? 200 : 100),
            .log = "Halloween_Card_" + std::to_string(package)};
}

void buy(int package, std::shared_ptr<void> waiting, std::function<void()> reported) {
    const Purchase purchase = purchaseOf(package);
    Query("send_log?")
        .raw(purchase.log + "_buy_start")
        .send({.guard = true,
               .ofBuilding = true,
               .done =
                   [=](const std::string&) {
                       // Payment comes before the cards, and `reported` runs last, when the local
                       // mark is already set; the cards' own requests may still be under way then.
                       purchase.pay();
                       insert_Card_data(package, waiting);
                       reported();
                   },
               .failed = showNetworkError});
}

} // namespace halloween
