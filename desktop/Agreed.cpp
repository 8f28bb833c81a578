/*
 * Compares the player as the game holds them with the player as the servers do. `inGame` gathers
 * the game's shared managers into a `server::Player`, `factsOf` boils either side down to named
 * texts by the same rules, and `differences` compares the two maps name by name. `factsOf` also
 * asks the game's session and quests what counts, so both sides must be told in the same state of
 * the game. `expectAgreed` repeats this, after having the game send what it owes, until nothing
 * differs or its rounds are used up.
 */
#include "desktop/Agreed.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/Consumer.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Items.h"
#include "Classes/data/rules/Session.h"
#include "desktop/Player.h"
#include "server/Rows.h"
#include "server/operations/Rooms.h"

#include <set>

namespace desktop {

namespace {

using server::Record;
using server::Records;
using std::to_string;

// Each side is told in the servers' words: a thing's name, and what is said of it.
using Facts = std::map<std::string, std::string>;

// An absent field counts as "0", so a side that leaves out a zero agrees with one that writes it.
std::string valueOf(const Record& record, const std::string& field) {
    const auto found = record.find(field);
    return found == record.end() ? "0" : found->second;
}

// --- What the game holds

Record figuresOf(const StoreVal& own) {
    // These names also decide which figures `factsOf` compares: one that is left out here goes
    // unnoticed.
    Record figures{{"gold", to_string(own.TotalMoney)}, {"diamonds", to_string(own.Cash)},
                   {"hearts", to_string(own.ticket)},   {"level", to_string(own.Level)},
                   {"exp", to_string(own.NowExp)},      {"gender", to_string(own.gender)},
                   {"skin", to_string(own.skin_index)}, {"hair_color", to_string(own.hair_color_index)}};
    // The position is the slot's number: `own.avatar[0]` is told as "hair". Another order here
    // would compare the wrong clothes.
    static constexpr const char* worn[avatarSlots] = {"hair", "top_wear", "bottom_wear", "shoes", "face"};
    for (size_t slot = 0; slot < avatarSlots; ++slot) figures[worn[slot]] = own.avatar[slot].tag;
    static constexpr const char* stock[] = {"rice",    "bread", "fruit", "coffee", "vegetable",
                                            "seafood", "meat",  "egg",   "dairy",  "sauce"};
    for (size_t type = 0; type < std::size(stock); ++type)
        figures[stock[type]] = to_string(own.m_Ingredient.counts[type]);
    static constexpr const char* tickets[] = {"normal_dyeing", "premium_dyeing", "normal_tanning",
                                              "premium_tanning"};
    for (size_t type = 0; type < std::size(tickets); ++type)
        figures[tickets[type]] = to_string(own.mi_beauty_ticket[type]);
    return figures;
}

// Places count from 0 in the game and from 1 in the field names: place 0 gives "s1_card_id".
std::string regularIn(int place) { return "s" + to_string(place + 1) + "_card_id"; }

// A second record of one uuid is a difference, too.
void hold(Records& table, std::string uuid, Record record) {
    while (table.contains(uuid)) uuid += " again";
    // Of two records "a" the second lands under "a again", which finds no partner on the other
    // side and is reported as missing there.
    table[uuid] = std::move(record);
}

server::Player inGame() {
    server::Player player{figuresOf(*StoreVal::shared())};
    for (const auto list :
         {std::span(ItemDataManager::shared()->placedList.all()), {ItemDataManager::shared()->invenList}})
        for (const ItemData& item : list)
            hold(player.tables["items"], item.uuid,
                 {{"tag", item.tag},
                  {"stage", to_string(item.stage)},
                  {"posx", to_string(item.posx)},
                  {"posy", to_string(item.posy)},
                  {"flip", to_string(item.flip)}});
    for (const Card& card : CardManager::shared()->cards)
        hold(player.tables["cards"], card.uuid,
             {{"card_id", to_string(card.cardId)},
              {"used", to_string(card.used)},
              {"strengthen_num", to_string(card.strengthenNum)},
              {"gender", to_string(card.gender)},
              {"grade", to_string(card.grade)},
              {"pulls", to_string(card.pulling)},
              {"spends", to_string(card.spending)}});
    for (const Consumer& place : ConsumerManager::shared()->slots)
        player.figures[regularIn(place.slotIndex)] = place.cardUuid;
    for (const FloorData& floor : FloorDataManager::shared()->floors)
        hold(player.tables["floors"], to_string(floor.floor_num),
             {{"vozazi1", to_string(floor.floor_kind)},
              {"expansion", floor.expansion},
              {"card_id1", floor.shop_card_id},
              {"card_id2", floor.vozazi_card_id}});
    for (const InterActionData& one : InterActionDataManager::shared()->all())
        hold(player.tables["interactions"], one.uuid,
             {{"type", to_string(one.type)}, {"flag", to_string(one.flag)}, {"content", one.content}});
    // The servers' numbers are one higher: `questId` 0 is kept under "1", and `factsOf` takes the
    // one off again for its text.
    for (const QuestData& quest : QuestDataManager::shared()->questDataVector)
        if (quest.requiredLevel != QuestData{}.requiredLevel) // the mailbox marks two ids that are no quests
            player.tables["quests"][to_string(quest.questId + 1)] = {{"state", to_string(quest.state)}};
    return player;
}

// --- What counts of a side

std::string told(const Record& record, const std::string& fields) {
    // Gives texts like "tag=x stage=2". Both sides are told with the same list of fields, so
    // comparing the texts compares each field.
    std::string text;
    for (const std::string& field : server::words(fields))
        text += (text.empty() ? "" : " ") + field + "=" + valueOf(record, field);
    return text;
}

// Greetings and helps are kept at one of two players, or for the day's limit only.
bool isMailOrWork(long long type) {
    // Both ranges include their ends and go by the constants' values, so a new kind numbered
    // between two ends counts as well.
    return (type >= interactionJob && type <= interactionAutoCooking) ||
           (type >= interactionExtension && type <= giftExperience);
}

void addBuilding(Facts& facts, server::Player& player) {
    // The servers also keep the second copy of clothes, which the game refunds instead.
    std::set<std::string> clothes;
    for (const auto& [uuid, item] : player.tables["items"]) {
        const std::string tag = valueOf(item, "tag");
        // `insert` reports false for a tag that the set already has, so one piece of each clothing
        // is told, on both sides alike.
        if (items::isClothing(tag) && !clothes.insert(tag).second) continue;
        // At stage 0 a difference in position or flip doesn't count.
        facts["item " + uuid] =
            told(item, server::number(item, "stage") == 0 ? "tag stage" : "tag stage posx posy flip");
    }
    for (const auto& [uuid, card] : player.tables["cards"])
        facts["card " + uuid] =
            told(server::withGuest(card), "card_id used strengthen_num gender grade pulls spends");
    for (int place = 0; place < ConsumerManager::get_ConsumerMax(); ++place)
        facts["regular " + to_string(place + 1)] = valueOf(player.figures, regularIn(place));
    for (const auto& [number, floor] : player.tables["floors"])
        facts["storey " + number] = told(floor, "vozazi1 expansion card_id1 card_id2");
    for (const auto& [uuid, one] : player.tables["interactions"])
        if (isMailOrWork(server::number(one, "type")))
            facts["mail or work " + uuid] = told(one, "type flag content");
}

// Takes a copy, since `player.tables[...]` creates a table that is absent. The names of the
// figures come from the game for both sides, so one that only the servers keep is not compared.
Facts factsOf(server::Player player) {
    Facts facts;
    for (const auto& [name, value] : figuresOf(*StoreVal::shared()))
        facts[name] = valueOf(player.figures, name);
    if (session().isOwner) addBuilding(facts, player);
    // This asks about the game's quests, whichever side is being told: away from home with none
    // loaded, both sides leave quests out.
    if (!session().isOwner && QuestDataManager::shared()->questDataVector.empty()) return facts;
    // A quest that one side lists at state 0 and the other doesn't list at all is no difference.
    for (const auto& [number, quest] : player.tables["quests"])
        if (valueOf(quest, "state") != "0")
            facts["quest " + to_string(std::atoi(number.c_str()) - 1)] = told(quest, "state");
    return facts;
}

// What helping pays is booked on the servers alone, and reaches the game when the player comes home.
void leaveOutPayOfHelps(Record& onServers) {
    constexpr int bestPay = 30;
    const Record inGame = figuresOf(*StoreVal::shared());
    for (const char* name : {"gold", "exp"}) {
        // With two helps counted, the servers may be ahead by up to 60 in gold and, separately, in
        // exp; the game's number then replaces theirs. At 61, or when the servers hold less, the
        // difference stays.
        const long long more = server::number(onServers, name) - server::number(inGame, name);
        if (more > 0 && more <= bestPay * Cabinet::shared()->get_friend_help_count())
            onServers[name] = inGame.at(name);
    }
}

} // namespace

std::vector<std::string> differences(server::Player onServers) {
    // Has to come before `factsOf`, which turns the figures into the texts that are compared.
    if (!session().isOwner) leaveOutPayOfHelps(onServers.figures);
    Facts game = factsOf(inGame()), servers = factsOf(std::move(onServers));
    // Names that only the game has join the servers' map as "missing", and the loop below does the
    // reverse. Going through `servers` therefore covers both sides, sorted by name.
    for (const auto& [name, value] : game) servers.try_emplace(name, "missing");
    std::vector<std::string> all;
    for (const auto& [name, value] : servers)
        if (const std::string& own = game.try_emplace(name, "missing").first->second; own != value)
            all.push_back(name + " is " + own + " in the game and " + value + " on the servers");
    return all;
}

void expectAgreed(Player& player) {
    std::vector<std::string> left;
    // The game goes on meanwhile: a guest may pay just then, and what is owed goes out again a second later.
    for (int round = 0; round < 4; ++round) {
        // The first round starts at once and the other three wait a second each; only the last
        // round's differences are thrown.
        if (round > 0) player.wait(1);
        player.program().delegate().enterBackground();
        player.settle();
        player.program().delegate().enterForeground();
        player.untilQuiet();
        // Read once the traffic is quiet: earlier, the servers could lack what is still on its way
        // to them.
        const auto onServers = player.servers().player();
        need(onServers.has_value(), "nobody has signed in");
        left = differences(*onServers);
        if (left.empty()) return;
    }
    std::string text;
    for (const std::string& one : left) text += (text.empty() ? "" : "; ") + one;
    throw Failed{text};
}

} // namespace desktop
