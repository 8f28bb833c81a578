/*
 * Checks how a Table cuts an answer into records, which text it caches for them, and how the line
 * helpers read numbers, pairs and sections. In the tests parse hands each whole record to a
 * callback, while encode and decode go between a record and its cached text.
 */
#include "Classes/data/cache/Table.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

struct Toy {
    std::string id;
    int size = 0;
    bool loud = false;
    std::array<int64_t, 2> prices{};
};

// Its answers have a line of head, and records of seven lines of which the cache keeps six.
const Table<Toy> toys{
    .prefix = "toy_",
    .head = 1,
    .lines = 7,
    .columns = from<Toy>(1, carried, unread, &Toy::id, &Toy::size, &Toy::loud, &Toy::prices),
    .id = [](const Toy& toy) { return toy.id; },
};

std::vector<std::string> keys(std::string_view answer) {
    std::vector<std::string> found;
    toys.parse(answer, [&](const Toy& toy, auto) { found.push_back(toys.key(toy)); });
    return found;
}

} // namespace

TEST(Table, a_record_keeps_its_lines_until_memory_changes_them) {
    const std::string answer = "head\nA\n-\nball\r\n 007x\n-1\n5000000000\nnone\n";
    toys.parse(answer, [&](Toy& toy, auto row) {
        EXPECT_EQ(toy.id, "ball\r");
        EXPECT_EQ(toy.size, 7);
        EXPECT_TRUE(toy.loud);
        EXPECT_THAT(toy.prices, ElementsAre(5000000000, 0));
        const std::string cached = toys.cached(row);
        EXPECT_EQ(cached, "A\nball\r\n 007x\n-1\n5000000000\nnone\n");
        // The carried A comes from the cached text; without that text its line is empty. Members
        // are written anew: 007x as 7, -1 as 1, none as 0.
        EXPECT_EQ(toys.encode(toy, cached), "A\nball\r\n7\n1\n5000000000\n0\n");
        EXPECT_EQ(toys.encode(toy), "\nball\r\n7\n1\n5000000000\n0\n");
    });
}

TEST(Table, records_that_are_cut_short_are_none) {
    const std::string record = "\n-\n-\na\n1\n1\n1\n1", next = "\n-\n-\nb\n1\n1\n1\n1";
    EXPECT_THAT(keys(record + next), ElementsAre("toy_a", "toy_b"));
    EXPECT_THAT(keys(record + next + "\nrest\n"), ElementsAre("toy_a", "toy_b"));
    // Only six lines of b are ended and nothing follows the last line break, so b is no record.
    EXPECT_THAT(keys(record + "\n-\n-\nb\n1\n1\n1\n"), ElementsAre("toy_a"));
    for (const char* none : {"", "\n", "head", "\n\n\n\n\n\n\n"}) EXPECT_THAT(keys(none), IsEmpty());

    Toy toy;
    EXPECT_FALSE(toys.decode("\nball\n7\n1\n5\n", toy));
    Table<Toy> padded = toys;
    padded.padded = true;
    // With padding a short text is accepted. The 6 has no line break after it, and the second
    // price is 0.
    EXPECT_TRUE(padded.decode("\ncar\n8\n1\n5\n6", toy));
    EXPECT_EQ(toy.id, "car");
    EXPECT_THAT(toy.prices, ElementsAre(5, 0));
}

TEST(Lines, numbers_are_read_as_far_as_they_go) {
    // Digits count up to the first other character, and a number out of range becomes the nearest
    // limit.
    const std::pair<const char*, int> cases[] = {{"12", 12},
                                                 {" \t+7x9", 7},
                                                 {"-3\r", -3},
                                                 {"", 0},
                                                 {"- 1", 0},
                                                 {"x1", 0},
                                                 {"2147483647", INT_MAX},
                                                 {"2147483648", INT_MAX},
                                                 {"-2147483648", INT_MIN},
                                                 {"-99999999999999999999", INT_MIN}};
    for (const auto& [text, number] : cases) EXPECT_EQ(toNumber(text), number) << text;
    EXPECT_EQ(toNumber64("9223372036854775808"), INT64_MAX);
}

TEST(Lines, names_lead_to_their_texts) {
    // Taken two by two, the lines are name and text: b#c is named b, and ##e is the text of d.
    // Pairs without a name are dropped, as is the final line, which has no text.
    EXPECT_THAT(readPairs("###a\n1\nb#c\n\n####\nlost\n\nlost\n##d\n##e\nlast"),
                ElementsAre(Pair("a", "1"), Pair("b", ""), Pair("d", "##e")));

    const std::string answer = "###a\n1\n###of a player\n###b\n###c\n3";
    EXPECT_EQ(section(answer, "###a", "###b"), "1\n###of a player\n");
    // An empty section differs from a missing one, which gives nullopt. If only the end is
    // missing, the section runs to the end of the answer.
    EXPECT_EQ(section(answer, "###b", "###c"), "");
    EXPECT_EQ(section(answer, "###c", "###end"), "3");
    EXPECT_EQ(section(answer, "###d", "###end"), std::nullopt);
}
