/*
 * Picks the people for the counter: regulars from the special guests, passers-by from the player's
 * cards or collection, and fixed customers for a lesson. Each draw copies what it needs into a
 * Customer, or gives an empty optional when nobody is found, which the caller has to check.
 */
#include "Classes/minigames/cooking/Customer.h"

#include "Classes/data/records/CardManager.h"
#include "Classes/floors/GuestDraw.h"
#include "engine/system/Device.h"

using engine::dice;

namespace cooking {

// Starts at a random slot and goes round until a skill from 11 to 19 turns up, so one usable skill
// is found from any start. With skills in slots 0 and 1 alone, starts 0 and 2 both give slot 0,
// which therefore comes up twice as often.
static int drawSkill(const Card& card) {
    const int skills[] = {card.skillId, card.reserved1, card.reserved2};
    const int start = dice().below(3);
    for (int step = 0; step < 3; ++step)
        if (const int skill = skills[(start + step) % 3]; skill >= 11 && skill <= 19) return skill;
    return 0;
}

int regularCount() { return int(regularUuids(Regulars::ofGames).size()); }

std::optional<Customer> drawRegular(const Rules& rules) {
    const Card* card = drawSpecialGuest(Regulars::ofGames);
    if (!card) return {};
    // Without drawsSkill the card's first skill is taken as it is, even outside 11 to 19.
    return Customer{Look(*card), rules.drawsSkill ? drawSkill(*card) : card->skillId, Customer::regular};
}

std::optional<Customer> drawPasserBy() {
    CardManager& cards = *CardManager::shared();
    // Eight times in ten an owned card is drawn. Otherwise one of ten places in the collection is
    // tried: with 4 cards in it, 6 of those 10 tries find nobody.
    const bool owned = dice().below(10) < 8;
    const int ofBook = dice().below(10);
    const Card* card = owned                                ? cards.getCard_Index_Random()
                       : ofBook < cards.getCollectionSize() ? cards.getCollectionCard(ofBook)
                                                            : nullptr;
    if (!card) return {};
    return Customer{Look(*card)};
}

std::optional<Customer> lessonCustomer(const Rules& rules, int seat) {
    // An empty order in the lesson's table means that this seat stays free.
    if (rules.lesson.orders[seat] == Order{}) return {};
    Customer customer{.kind = Customer::ofLesson};
    if (rules.kind == doughnutShop) {
        std::vector<const Card*> spare;
        for (const Card& card : CardManager::shared()->cards)
            if (!card.isUsed()) spare.push_back(&card);
        // When every card is in use, the doughnut shop falls back on the fixed outfits below.
        if (!spare.empty())
            return Customer{Look(*spare[dice().below(int(spare.size()))]), 0, Customer::ofLesson};
    }

    static constexpr struct {
        const char *hair, *top, *face;
        int hairColor;
    } outfits[seatCount] = {{"hair_104", "top_120", "face_102", 5},
                            {"hair_105", "top_157", "face_101", 6},
                            {"hair_105", "top_134", "face_109", 5},
                            {"hair_105", "top_128", "face_106", 2}};
    const auto& outfit = outfits[seat];
    customer.look.gender = 2;
    customer.look.items = {outfit.hair, outfit.top, "bottoms_104", "shoes_105", outfit.face};
    customer.look.skin = 1;
    customer.look.hairColor = rules.kind == gimbapShop ? 1 : outfit.hairColor;
    return customer;
}

} // namespace cooking
