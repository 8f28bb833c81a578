/*
 * Plays the program headless, as somebody who sees only the screen and answers with touches. A
 * test opens a shop, which also notes the kind of kitchen; then an order is read from the bubbles
 * and turned into taps at fixed places. Game and round can be looked at for comparison, but
 * reading an order and cooking it do not rely on them. Scripted lines drive what lies outside the
 * kitchen, such as server settings, menus and expected requests.
 */
#pragma once

// A player in the real program, who has the four shops on storeys 1 to 4. He reads the orders from the screen
// and cooks by touches.

#include "Classes/data/Hooks.h"
#include "Classes/data/design/Foods.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/minigames/cooking/CookingGame.h"
#include "Classes/ui/Screens.h"
#include "desktop/Player.h"
#include "desktop/Screen.h"

#include <gmock/gmock.h>

struct Cook {
    using Order = cooking::Order;

    desktop::Program program{{.headless = true, .seed = 1, .country = "us", .player = "veteran"}};
    desktop::Player player{program};
    int kind = 0;

    // The settings have to stand before "arrive", so that they hold when the player comes in; the
    // launch itself happens inside the script.
    explicit Cook(const std::string& settings = "") {
        play("server set floors \"1 2 3 4\"\n" + settings + "\narrive", [this] { program.launch(); });
    }

    // Singletons and hooks outlive the program object, so they are reset here, or the next test
    // would begin with what this one left.
    ~Cook() {
        endSingletons();
        hooks() = {};
    }

    void play(
        const std::string& lines, const std::function<void()>& launch = [] {}) {
        script_ = desktop::readScript("cook", lines);
        EXPECT_EQ(player.play(script_, launch), "");
    }

    // --- The game
    static Card& tycoon(int shop) {
        return *CardManager::shared()->getCard_uId(runningBuilding()->storeys().at(shop)->getCardVozazi());
    }
    // Every item of the shop, in one variant.
    static void learn(int shop, int variant) {
        // The slots are emptied first, so that no recipe of an earlier variant stays behind. Shop
        // 3 in variant 1 gets 2203001 and the numbers after it.
        tycoon(shop).attributeSlots = {};
        for (int item = 0; item < cooking::rulesOf(shop).items; ++item)
            tycoon(shop).attributeSlots[item] = 2100001 + 100000 * variant + 1000 * shop + item;
    }
    // Sets kind on the way, which make() and blunder() need to find the right places.
    void open(int shop, bool guided = false) {
        runningBuilding()->screens().open(screen::Cooking{kind = shop, guided});
    }
    // Null when no cooking screen is open or when it is another kitchen than Game.
    template<class Game = cooking::CookingGame> static Game* game() {
        return dynamic_cast<Game*>(runningBuilding()->screens().find<screen::Cooking>());
    }
    static const cooking::Round& round() { return game()->round(); }

    // --- Reading: the order in the first bubble that is not grey
    std::optional<Order> readOrder() const {
        for (const desktop::Shown& bubble : desktop::onScreen()) {
            if (bubble.name != "Vozazi/Order.png" || bubble.node->color() != engine::white) continue;
            Order order{};
            std::map<float, int> rows;
            // Parts at the same height form one row. The picture has to come before its text,
            // because it tells the row's item and sets the count to 1; a text then overwrites that
            // with its last digit. A picture of item 2 with "x3" beside it gives order[2] = 3.
            for (const engine::Node* part : bubble.node->children()) {
                int& item = rows[part->position().y];
                if (auto* picture = dynamic_cast<const engine::Sprite*>(part))
                    order[item = itemIn(picture->picture().name)] = 1;
                else
                    order[item] = part->text().back() - '0';
            }
            return order;
        }
        return {};
    }
    Order awaitOrder() {
        player.until([&] { return readOrder().has_value(); }, 10);
        return *readOrder();
    }

    // --- Cooking, where everything stands when the card has all recipes
    void tap(float x, float y, double thenWait = 0) {
        player.touch(engine::Events::Phase::Began, {x, y});
        player.touch(engine::Events::Phase::Ended, {x, y});
        player.wait(thenWait);
    }
    void make(int item) {
        const auto place = float(item);
        if (kind == doughnutShop && item < 3) {
            tap(120 + 150 * place, 150, 0.1);
        } else if (kind == doughnutShop) {
            // Items 3 to 5 are drinks: the first tap pours, and the cup can be taken after the
            // wait.
            const float x = std::array{697.0f, 960.0f, 1170.0f}[item - 3];
            tap(x, 265, 0.55), tap(x, 100);
        } else if (kind == gimbapShop) {
            tap(870, 180), tap(1155, 90 + 150 * place), tap(270, 225, 0.4);
        } else if (kind == sushiShop && item < 2) {
            tap(140, 60), tap(140, 330 - 120 * place, 0.6), tap(1120, 270 - 175 * place);
        } else if (kind == sushiShop) {
            tap(875, item == 2 ? 270 : 90);
        } else {
            // The first tap starts the egg, the topping is laid meanwhile, and the last tap takes
            // the egg before it burns.
            tap(900, 300), tap(120, 400 - 160 * place, 1.35), tap(900, 300, 0.85);
        }
    }
    void cook(const Order& order) {
        // From the last item to the first, so the sushi side dishes are served before the sushi.
        for (int item = cooking::mostItems - 1; item >= 0; --item)
            for (int count = 0; count < order[item]; ++count) make(item);
    }
    // What was not ordered; in the toast kitchen, a burnt egg.
    void blunder(Order order) {
        if (kind == toastShop) return tap(900, 300, 5.4), tap(900, 300);
        // Takes whichever of the first two items is ordered less, and makes it until the combo
        // breaks. For {2, 1} that is item 1: the first one fits, the second is too many. With a
        // combo of 0 nothing is made.
        const int least = int(std::ranges::min_element(order.begin(), order.begin() + 2) - order.begin());
        const int served = round().customersServed;
        while (round().combo > 0 && round().customersServed == served) make(least);
        player.wait(1.2);
    }

private:
    static int itemIn(std::string_view picture) {
        for (const Food& food : foods)
            if (picture.ends_with("icon_" + std::string(food.tag) + ".png")) return food.number() - 1;
        // The row is the item. "Order_Bacon.png" is cut to "Bacon", which stands in row 1.
        const std::string_view toppings[] = {"Cheese Butter Cream", "Ham Bacon Steak",
                                             "Vegetable Tomato Onion"};
        const std::string_view word = picture.substr(6, picture.size() - 10); // Order_*.png
        return int(std::ranges::find_if(toppings, [&](auto row) { return row.find(word) != row.npos; }) -
                   toppings);
    }

    desktop::Script script_;
};
