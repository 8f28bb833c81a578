/*
 * Compares the goals of the quests with the server's list and with what guests and cards in the
 * game can bring about. Reach collects condition numbers by running the game's own report
 * functions for a guest, a customer or a cook, so a goal counts as reachable only if some report
 * would name it. The second test builds two such sets twice: once from made-up cards of wide
 * variety, once from the real card book. A goal found in the first pair must also be in the
 * second.
 */
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/data/design/Foods.h"
#include "Classes/data/design/Gender.h"
#include "Classes/data/design/StandFoods.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/quests/QuestLife.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/Displays.h"
#include "Classes/floors/shop/CustomerReports.h"
#include "Classes/minigames/cooking/QuestReports.h"
#include "Classes/minigames/sports/QuestReports.h"
#include "Classes/minigames/sports/Rules.h"
#include "server/Lists.h"
#include "tests/data/Game.h"

#include <set>

namespace {

constexpr int shops[] = {doughnutShop, gimbapShop, sushiShop, toastShop};

// The conditions that somebody can meet.
struct Reach : std::set<int> {
    void add(const QuestReports& reports) {
        for (const QuestReport& report : reports) insert(report.condition);
    }

    // By its looks and its hobby, in shops and on sport floors.
    void addGuest(const Card& guest) {
        using enum Occasion;
        // Each food is tried with all four occasions, since a report may depend on the shop, the
        // dish and the guest's looks together.
        for (const Food& food : foods)
            for (const Occasion occasion : {tip, caught, order, angry})
                add(reportsOf(occasion, {.shop = food.shop(),
                                         .hair = guest.hair,
                                         .male = guest.gender == genderMale,
                                         .food = food.code}));
        add(sports::visitorThrowReports(guest, sports::strikeZone, 1));
        add(sports::bowlerReports(guest));
        add(sports::golferReports(guest));
        add(sports::swimmerReports(guest));
    }

    // By its looks, and by what the tycoon can make.
    void addCustomer(const Card& guest, const Card& tycoon) {
        cooking::Seat seat{.customer = {Look(guest)}};
        // One of each dish is ordered, so that no condition is missed for want of an order. Only
        // the guest and the tycoon then make a difference.
        seat.ordered.fill(1);
        for (const int shop : shops) {
            const cooking::Rules& rules = cooking::rulesOf(shop);
            for (const int met : customerReports(rules, {rules, &tycoon}, seat, false)) insert(met);
        }
    }

    // By the dishes that it knows, behind a counter and in the cooking games.
    void addCook(const Card& card) {
        for (const int code : card.attributeSlots) {
            // A slot may hold no dish or one that is not sold at a stand; those give null and are
            // passed over. Reports tied to a time count only if that time is open to this card.
            const StandFood* food = standFood(foodRow(code));
            if (!food) continue;
            insert({food->ordered, food->onSale});
            for (const auto& report : food->collected)
                if (!report.time || displays::isOpen(report.time, &card)) insert(report.condition);
        }
        for (const int shop : shops) {
            cooking::Stage stage;
            cooking::Round round(cooking::rulesOf(shop), &card, 0, stage);
            // One sale of everything, so that the result names each dish the card can sell in this
            // shop.
            round.sold.fill(1);
            add(resultReports(round, 0));
        }
        // Guests with nothing but a gender, so what is added here comes from the card as tycoon.
        for (const int gender : {1, 2}) addCustomer({.gender = gender}, card);
    }
};

using Goals = OnlineTest;

TEST_F(Goals, AreTheSameOnTheServers) {
    std::set<int> listed;
    for (const server::Record& record : server::records("server/quests.txt")) {
        // insert() returns the place of the id even if it was there before, so the quest is built
        // from the same number that is remembered for the comparison below.
        const QuestData quest =
            QuestDataManager::createQuest(*listed.insert(std::stoi(record.at("id"))).first);
        for (const int slot : {0, 1, 2}) // what is met from the start is no goal
            EXPECT_EQ(std::to_string(quest.condTarget[slot] ? quest.condId[slot] : 0),
                      record.at("cond" + std::to_string(slot + 1)))
                << quest.questId;
    }
    QuestDataManager::shared()->setQuest();
    // Checks the other direction: a real quest must be on the server's list, and an unreal one
    // must not.
    for (const QuestData& quest : QuestDataManager::shared()->questDataVector)
        EXPECT_EQ(listed.contains(quest.questId), quests::isReal(quest)) << quest.questId;
}

// Goals for a grade are meant to wait for its cards.
TEST_F(Goals, AskForLooksOfOrdinaryGuestsAndForDishesThatCardsBelowVipKnow) {
    Reach looks, dishes; // of anybody
    for (int i = 0; i < 24; ++i)
        for (const int gender : {1, 2}) {
            // The remainders walk through the looks side by side. For i = 9 and gender 1 that is
            // skin 10, hair_003 (9 % 7 = 2) and title 1002001 (9 % 4 = 1).
            Card guest;
            guest.gender = gender, guest.grade = normalGrade, guest.skinColor = 1 + i;
            guest.hair =
                gender == 1 ? "hair_00" + std::to_string(1 + i % 7) : "hair_10" + std::to_string(1 + i % 5);
            guest.titleAttribute = 1001001 + 1000 * (i % 4);
            looks.addGuest(guest);
            looks.addCustomer(guest, {});
        }
    for (const Food& food : foods) {
        // One royal cook for each food, so dishes holds what could be met if every food were known
        // to some card.
        Card cook;
        cook.grade = royalGrade, cook.attributeSlots = {food.code};
        dishes.addCook(cook);
    }

    Query("collection_card?").send({.done = [](const std::string& answer) {
        Cabinet::shared()->set_collection_card_data(answer);
    }});
    // The book is filled by the answer, so it cannot be read before this.
    settle();
    const std::vector<Card>& book = CardManager::shared()->collection_cards;
    // Stops the test here, since the loops below index the book directly.
    ASSERT_EQ(book.size(), 70u);
    Reach ordinary, known;
    for (int i = 0; i < 14; ++i) ordinary.addGuest(book[i]);
    for (int i = 0; i < 10; ++i) ordinary.addCustomer(book[i], {});
    for (const Card& card : book)
        if (card.grade < vipGrade) known.addCook(card);

    QuestDataManager& table = *QuestDataManager::shared();
    table.setQuest();
    for (const QuestData& quest : table.questDataVector)
        for (const int goal : quest.condId) {
            if (!quests::isReal(quest)) continue;
            // Reads as: if anybody's looks can meet the goal, an ordinary guest's can. Goals that
            // neither set contains pass, as they are met in other ways.
            EXPECT_TRUE(!looks.contains(goal) || ordinary.contains(goal)) << quest.questId << " " << goal;
            EXPECT_TRUE(!dishes.contains(goal) || known.contains(goal)) << quest.questId << " " << goal;
        }
}

} // namespace
