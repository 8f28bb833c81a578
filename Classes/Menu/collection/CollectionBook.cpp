/*
 * Works out which sets and cards of the collection are open, claimable or already paid. The
 * server's answer fills one row of bits, sets first and cards after them, and state looks there
 * before it checks what the player has. claim only sets the bit; paying and telling the server are
 * left to the caller.
 */
#include "Classes/Menu/collection/CollectionBook.h"

#include "Classes/data/Lines.h"
#include "Classes/data/design/Collection.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/ItemDataManager.h"

#include <algorithm>

std::string CollectionEntry::key() const {
    return (kind == itemSet ? "item_" : "card_") + std::to_string(index + 1);
}

int CollectionEntry::diamonds() const {
    return kind == itemSet ? 15 : collectionCardDiamonds(index / collectionCardsOfGrade + 1);
}

CollectionBook::CollectionBook(std::string_view answer, std::vector<std::string> standing)
    : standing_(std::move(standing)) {
    constexpr size_t head = 2;
    // The first two lines are not claims. A short answer leaves the remaining entries unclaimed.
    const auto lines = splitLines(answer);
    for (size_t i = 0; i < mostClaims && head + i < lines.size(); ++i)
        claimed_[i] = toNumber(lines[head + i]) != 0;
}

size_t CollectionBook::place(CollectionEntry entry) {
    // Set 0 has bit 0, card 0 has bit 22 and card 69 has bit 91, the last one.
    return entry.index + (entry.kind == CollectionEntry::card ? setsInAnswer : 0);
}

bool CollectionBook::check_item(std::string_view tag) const {
    // A prefix is enough, so a standing item whose tag goes on after the wanted one counts as
    // well.
    return std::ranges::any_of(standing_, [&](const std::string& item) { return item.starts_with(tag); });
}

bool CollectionBook::collected(CollectionEntry entry) const {
    if (entry.kind == CollectionEntry::card)
        return CardManager::shared()->getCard_cId(collectionCardId(entry.index));
    return std::ranges::all_of(collectionSets[entry.index].items, [this](std::string_view tag) {
        return ItemDataManager::shared()->getItemData_Shop(tag) && check_item(tag);
    });
}

CollectionBook::State CollectionBook::state(CollectionEntry entry) const {
    // A claim outlasts its items: a paid set stays claimed after they have been taken down.
    return claimed_[place(entry)] ? claimed : collected(entry) ? claimable : open;
}

bool CollectionBook::claim(CollectionEntry entry) {
    if (state(entry) != claimable) return false;
    claimed_.set(place(entry));
    return true;
}
