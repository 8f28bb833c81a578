#pragma once

// A doughnut shop for people to come to, whose dice can be loaded.

#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/TimedWork.h"
#include "Classes/floors/shop/Customers.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "engine/scene/SceneFile.h"
#include "tests/floors/Storeyed.h"

struct PeopledTest : StoreysTest {
    using Status = Customer::Status;
    // Ages of displays and times away are counted back from this second.
    static constexpr int now = 1462871021;

    StoreVal& player = *StoreVal::shared();
    VozaziFloor& shop = static_cast<VozaziFloor&>(*build({doughnutShop}).at(1));
    // Has to stand after the shop, because members are initialised in the order of their
    // declaration.
    Customers& customers = shop.customers();
    std::deque<int> rolls; // what the customers roll next; then always 0

    PeopledTest() {
        player.CurrentTime = now;
        player.gender = 1;
        engine::clearLog();
        session().userId = "7";
        engine::pictures().addStandIns("\"Vozazi/bubble_Ready.png\" 100x91\n\"Floor/garbage_*.png\" 80x60\n"
                                       "\"Vozazi/Bubble_Friend.png\" 112x130\n",
                                       "test");
        engine::sceneFiles().addStandIns("\"complete/end_coin\" 9x9 \"end_coin\"=1\n", "test");
        customers.roll = [this](int below) {
            if (rolls.empty()) return 0;
            const int roll = rolls.front();
            rolls.pop_front();
            // A roll too large for its question shows that the loaded rolls have got out of step
            // with the questions asked.
            EXPECT_LT(roll, below);
            return roll;
        };
    }

    // Gives its uuid.
    std::string place(const std::string& what, Cell cell, int flip = 0) {
        auto& placed = ItemDataManager::shared()->placedList;
        ItemData& item = placed.add({});
        // The item is already in the list and counts itself, so the first one is "1". Clearing the
        // list starts the numbers again.
        item.uuid = std::to_string(placed.all().size());
        item.tag = what;
        item.atlas = what == "Casher" ? "Furniture/Casher" : "Furniture/" + what + "_atlas";
        item.category = categoryFloor, item.width = 1, item.stage = 1;
        item.posx = cell.column, item.posy = cell.row, item.flip = flip;
        // The shop learns of the new item only here, once its record is filled in.
        shop.putItems();
        return item.uuid;
    }
    // A table with a chair on its right.
    std::string placeSeat(int row = 5) {
        place("table", {8, row});
        return place("chair", {9, row});
    }
    // Gives the record's uuid.
    static std::string display(Display what = {}, int age = 0) {
        what.floorKind = doughnutShop;
        // Zero stands for not given, so a test can't ask for a time or food of 0.
        if (!what.time) what.time = 6;
        if (!what.food) what.food = 1;
        InterActionData record = what.record();
        // The content holds the start: an age of 60 puts it one minute before now.
        record.content = std::to_string(now - age);
        Cabinet::shared()->insert_interaction_data(record);
        return record.uuid;
    }
    static Card& own(const std::string& uuid, int grade = 1, int skill = 0) {
        Card& card = CardManager::shared()->cards.emplace_back();
        card.uuid = uuid, card.cardId = 1001, card.gender = 1, card.grade = grade, card.skillId = skill;
        return card;
    }
    Customer& customerAt(engine::Vec2 at) {
        Card card;
        card.gender = 1;
        Customer& customer = customers.add({dressedFigure(Look(card)), card}, 100);
        customer.figure->setPosition(at);
        return customer;
    }
    void tapAt(engine::Vec2 place) { shop.getTouchEnded(shop.objectLayer()->toWorld(place)); }
    // 189 above the feet reaches the bubble, where 90 would hit the body.
    void tapBubble(const Customer& customer) { tapAt(customer.place() + engine::Vec2{0, 189}); }
};
