/*
 * Fills the shared item list and store with known data, runs a StateCheck for one list of
 * condition numbers at a time and compares what it tells its callback. The callback collects pairs
 * of condition and value as they arrive, so the order of the reports is tested as well as their
 * values. With no fixture around it, the test clears the shared data itself at the end.
 */
#include "Classes/data/quests/StateCheck.h"

#include "Classes/StoreVal.h"
#include "Classes/data/records/ItemDataManager.h"

#include <gtest/gtest.h>

TEST(StateCheck, TellsAllOfEachGroupThatIsAskedFor) {
    auto& placed = ItemDataManager::shared()->placedList;
    const std::pair<const char*, int> pieces[] = {{"normal_floor_flower002", 1},
                                                  {"modern_floor_flower001", 1},
                                                  {"modern_floor_flower001", 11},
                                                  {"normal_floor_flower002", 2},
                                                  {"m_swimming_tube001", 2},
                                                  {"m_swimming_tube002", 2},
                                                  {"normal_floor_flower004", 0},
                                                  {"normal_floor_flower008", 11},
                                                  {"normal_floor_doughnut_4_caramelmacchiato", 1}};
    for (const auto& [tag, storey] : pieces) placed.add({.tag = tag, .stage = storey});
    StoreVal::shared()->m_Ingredient.counts[eIngredientBread] = 30;
    StoreVal::shared()->m_Ingredient.counts[eIngredientCoffee] = 5;
    const StoreyFacts storeys[] = {{1, 1, 20, 7, 900, 0}, {2, 102, 5, 6, 0, 3}, {11, 2, 0, 1, 2, 0}};

    using Reports = std::vector<std::pair<int, int>>;
    // One asked number can bring a whole group: 551211 alone gets six reports. Their order does
    // not follow the question, as 556131 is asked first and told last. 550035 comes with 35, which
    // is the 30 of bread and the 5 of coffee together.
    const std::pair<std::vector<int>, Reports> cases[] = {
        {{0, 550010, 558210}, {}},
        {{551211}, {{551211, 20}, {551210, 7}, {551212, 900}, {551231, 0}, {551230, 1}, {551232, 2}}},
        {{554112, 554110}, {{554110, 2}, {554130, 2}, {554112, 1}, {554135, 1}}},
        {{556131, 555631, 556031}, {{555631, 2}, {556031, 5}, {556032, 6}, {556131, 3}}},
        {{558201}, {{558203, 1}}},
        {{550026},
         {{550039, 30},
          {550038, 0},
          {550025, 0},
          {550026, 30},
          {550027, 0},
          {550028, 5},
          {550029, 0},
          {550030, 0},
          {550031, 0},
          {550032, 0},
          {550033, 0},
          {550034, 0},
          {550035, 35}}},
        {{553913}, {{553913, 1}, {553920, 1}}}, // a stand for coffee, and the seller makes better
    };
    for (const auto& [asked, expected] : cases) {
        Reports told;
        StateCheck{storeys, [&](int condition, int value) { told.emplace_back(condition, value); }}.run(
            asked);
        EXPECT_EQ(told, expected) << asked.front();
    }
    // placed refers to the shared manager's own list, so without this the pieces would still lie
    // there for later tests.
    placed.clear();
    StoreVal::deleteInstance();
}
