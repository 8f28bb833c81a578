#include "Classes/minigames/cooking/Customer.h"

#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/Consumer.h"
#include "engine/system/Device.h"

#include <ranges>

using engine::dice;

namespace cooking {

static std::vector<std::string> regularUuids() {
    constexpr int firstSlot = 4;
    std::vector<std::string> uuids;
    for (const Consumer& slot : ConsumerManager::shared()->slots | std::views::drop(firstSlot))
        if (slot.cardUuid != "0") uuids.push_back(slot.cardUuid);
    return uuids;
}

static const Card* anyOf(const std::vector<const Card*>& cards) {
    return cards.empty() ? nullptr : cards[dice().below(int(cards.size()))];
}

static int drawSkill(const Card& card) {
    const int skills[] = {card.skillId, card.reserved1, card.reserved2};
    const int start = dice().below(3);
    for (int step = 0; step < 3; ++step)
        if (const int skill = skills[(start + step) % 3]; skill >= 11 && skill <= 19) return skill;
    return 0;
}

int regularCount() { return int(regularUuids().size()); }

std::optional<Customer> drawRegular(const Rules& rules) {
    std::vector<const Card*> owned;
    for (const std::string& uuid : regularUuids())
        if (const Card* card = CardManager::shared()->getCard_uId(uuid)) owned.push_back(card);
    const Card* card = anyOf(owned);
    if (!card) return {};
    return Customer{Look(*card), rules.drawsSkill ? drawSkill(*card) : card->skillId, Customer::regular};
}

std::optional<Customer> drawPasserBy() {
    CardManager& cards = *CardManager::shared();
    const bool owned = dice().below(10) < 8;
    const int ofBook = dice().below(10);
    const Card* card = owned                                ? cards.getCard_Index_Random()
                       : ofBook < cards.getCollectionSize() ? cards.getCollectionCard(ofBook)
                                                            : nullptr;
    if (!card) return {};
    return Customer{Look(*card)};
}

std::optional<Customer> lessonCustomer(const Rules& rules, int seat) {
    if (rules.lesson.orders[seat] == Order{}) return {};
    Customer customer{.kind = Customer::ofLesson};
    if (rules.kind == doughnutShop) {
        std::vector<const Card*> spare;
        for (const Card& card : CardManager::shared()->cards)
            if (!card.isUsed()) spare.push_back(&card);
        if (const Card* card = anyOf(spare)) return customer.look = Look(*card), customer;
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
