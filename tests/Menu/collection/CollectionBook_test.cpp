/*
 * Checks the numbering of the collection's cards, the reading of claims from the server's answer,
 * and the table of item sets.
 */
#include "Classes/Menu/collection/CollectionBook.h"

#include "Classes/data/design/Collection.h"
#include "tests/data/Game.h"

#include <set>

namespace {

using Collection = GameTest;
using enum CollectionEntry::Kind;

TEST_F(Collection, ACardsNumberDecidesItsIdAndItsDiamonds) {
    // Cards come in groups of 14. Number 70 has index 69, so it is the 14th card of the fifth
    // group: 5 * 1000000 + 4 * 100 + 14 = 5000414.
    const std::tuple<int, int, int> cases[] = {{1, 1000001, 2},  {14, 1000014, 2}, {15, 2000101, 2},
                                               {29, 3000201, 3}, {43, 4000301, 4}, {70, 5000414, 5}};
    for (const auto& [number, id, diamonds] : cases) {
        EXPECT_EQ(collectionCardId(number - 1), id);
        EXPECT_EQ((CollectionEntry{card, number - 1}.diamonds()), diamonds);
    }
}

TEST_F(Collection, ClaimsAreReadFromAnswersOfAnyLength) {
    std::string answer = "1\n1\n0\n1\n";
    CollectionBook book(answer, {});
    EXPECT_EQ(book.state({itemSet, 0}), CollectionBook::open);
    EXPECT_EQ(book.state({itemSet, 1}), CollectionBook::claimed);
    EXPECT_EQ(book.state({card, 0}), CollectionBook::open);
    // An open card is not yet one that can be claimed.
    EXPECT_FALSE(book.claim({card, 0}));

    for (int line = 5; line <= 200; ++line) answer += line == 25 || line >= 94 ? "1\n" : "x\n";
    book = {answer, {}};
    for (int index = 0; index < collectionCardCount; ++index)
        EXPECT_EQ(book.state({card, index}) == CollectionBook::claimed, index == 0 || index == 69) << index;
}

TEST_F(Collection, NoSetNamesAnItemTwice) {
    for (size_t first = 0; first < 4 * std::size(collectionSets); first += 4)
        EXPECT_EQ(std::set(&collectionTagTable[first], &collectionTagTable[first + 4]).size(), 4u) << first;
}

} // namespace
