#pragma once

// A row for each of the server's tables. `FloorDataManager::floorTable` and the quests have theirs.

#include "Classes/data/cache/Table.h"
#include "Classes/data/records/Card.h"
#include "Classes/data/records/Consumer.h"
#include "Classes/data/records/FriendData.h"
#include "Classes/data/records/InterActionData.h"
#include "Classes/data/records/ItemData.h"
#include "Classes/data/records/RankingData.h"
#include "Classes/data/records/UserData.h"

// The "new" marks of the head-up display. The server has the shop's refresh number at the place of mark 10.
struct NewAlarms {
    std::array<int, 12> values{};
    bool operator==(const NewAlarms&) const = default;
};

// What the player sets, also as the lines of "option.txt".
struct OptionData {
    int bgSound = 100, effectSound = 100;
    bool cookAlarm = true, ingredientAlarm = true, heartRecievedAlarm = true, heartMaxAlarm = true;
    std::string language;

    static OptionData current();
    void apply() const;
    bool operator==(const OptionData&) const = default;
};

namespace tables {

// One record a player
extern const Table<UserData> users;
extern const Table<Ingredient> ingredients;
extern const Table<NewAlarms> alarms;
extern const Table<OptionData> options;

// Of a building
extern const Table<Card> cards;
extern const Table<ItemData> furniture;
extern const Table<InterActionData> interactions;
extern const Table<Consumer> consumers;
extern const Table<std::string> floorShops; // only their ids are read

// Other players
extern const Table<FriendData> friends;
extern const Table<RankingData> ranking;

// What the game is made of
extern const Table<ItemData> shop;
extern const Table<CardAttribute> cardAttributes;
extern const Table<Card> collection;

} // namespace tables
