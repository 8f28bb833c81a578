// The scripted tutorials lead the player from touch to touch: where each of them belongs on the screen.

#include "Classes/data/quests/QuestDataManager.h"

#include <span>

using namespace engine;

namespace {

// As many touches of one place.
struct Touches {
    int times;
    Rect place;
};

constexpr Rect talk{50, 30, 1000, 250}, talkOnTheRight{220, 30, 1000, 250}, wideTalk{50, 30, 1100, 250},
    explanation{40, 30, 1100, 240};
// Nothing to touch: what is going on leads to the next step by itself.
constexpr Rect offScreen{-9999, -9999, 10, 10};

// Buying and placing a display stand, then a cooking machine
constexpr Touches tutorial2501[] = {
    {1, {10, 5, 130, 130}},    // HUD menu button
    {1, {140, 5, 130, 130}},   // shop button of the menu bar
    {1, {570, 500, 130, 70}},  // display-stand category tab
    {1, {25, 110, 230, 360}},  // first item of the list
    {1, {967, 150, 120, 120}}, // buy button of the placement widget
    {1, offScreen},            // until the answer to the purchase
    {1, {305, 100, 120, 120}}, // closes the placement widget
    {1, {940, 5, 130, 130}},   // last button of the decoration bar
    {5, talk},                 // pages
    {1, {10, 5, 130, 130}},    // HUD menu button
    {1, {140, 5, 130, 130}},   // shop button of the menu bar
    {1, {710, 500, 130, 70}},  // cooking-machine category tab
    {1, {25, 110, 230, 360}},  // first item of the list
    {1, {970, 200, 120, 120}}, // buy button of the placement widget
    {1, offScreen},            // until the answer to the purchase
    {1, {940, 5, 130, 130}},   // last button of the decoration bar
};

// The shop and a five-card pack
constexpr Touches tutorial2502[] = {
    {1, {10, 5, 130, 130}},       // HUD menu button
    {1, {150, 5, 110, 130}},      // shop button of the menu bar
    {1, {597.5, 580, 152.5, 60}}, // card-page tab at the top of the shop
    {1, {970, 45, 220, 75}},      // buy button of a card pack
    {1, offScreen},               // until the card page
    {1, {60, 220, 205, 300}},     // turns over the first card
    {1, {300, 220, 205, 300}},    // turns over the second card
    {1, {540, 220, 205, 300}},    // turns over the third card
    {1, {780, 220, 205, 300}},    // turns over the fourth card
    {1, {1020, 220, 205, 300}},   // turns over the fifth card
    {1, {730, 10, 222.5, 90}},    // leaves the pack opening
    {1, offScreen},               // until the card page
    {1, {1205, 655, 67.5, 65}},   // close button of the shop
};

// Placing two cards on the floor
constexpr Touches tutorial2503[] = {
    {1, {10, 5, 120, 130}},      // HUD menu button
    {1, {475, 5, 125, 140}},     // card button of the menu bar
    {1, {1045, 282.5, 210, 90}}, // to the card placement page
    {4, talkOnTheRight},         // pages
    {1, {257.5, 10, 110, 160}},  // selects a card of the list
    {1, {400, 180, 220, 85}},    // places it in the floor's first card slot
    {1, {257.5, 10, 110, 160}},  // selects a card of the list
    {1, {660, 180, 220, 85}},    // places it in the floor's second card slot
    {2, {1205, 655, 67.5, 65}},  // close buttons of the placement page and the card list
};

// The ingredient store: employee cards, couriers, deliveries
constexpr Touches tutorial2504[] = {
    {1, {1150, 140, 120, 130}}, // opens the ingredient store
    {1, {245, 500, 120, 120}},  // opens the card-change panel of the delivery slots
    {1, talk},                  // pages
    {1, {880, 450, 120, 120}},  // selects the first card for a delivery slot
    {1, {340, 50, 120, 120}},   // puts the card in the slot
    {1, {1170, 600, 120, 120}}, // closes the card-change panel
    {2, talk},                  // pages
    {1, {50, 470, 50, 50}},     // shows a courier's upgrade offer
    {1, {50, 120, 1000, 250}},  // closes the courier upgrade offer
    {1, talk},                  // pages
    {1, {120, 400, 120, 120}},  // the slot's employee card
    {1, {400, 350, 120, 120}},  // chooses an ingredient
    {1, talk},                  // pages
    {1, {120, 400, 120, 120}},  // the slot's employee card
    {1, {520, 380, 120, 120}},  // opens the confirmation of finishing the delivery at once
    {1, {700, 180, 120, 120}},  // confirms finishing at once
    {1, {120, 400, 120, 120}},  // the slot's employee card
    {1, {1150, 610, 120, 120}}, // the end
};

// Setting doughnuts out on the display stand
constexpr Touches tutorial2505[] = {
    {1, {860, 435, 100, 100}}, // the display stand on the floor
    {4, talk},                 // pages
    {1, {200, 55, 220, 90}},   // a food of the list
    {1, {1010, 55, 220, 90}},  // the display button
};

// Buying and placing a table and chairs
constexpr Touches tutorial2506[] = {
    {1, {10, 5, 130, 130}},     // HUD menu button
    {1, {150, 5, 110, 130}},    // shop button of the menu bar
    {1, {425, 500, 130, 70}},   // table category tab
    {1, {30, 110, 230, 360}},   // first item of the list
    {1, {840, 80, 120, 120}},   // buy button of the placement widget
    {1, offScreen},             // until the answer to the purchase
    {1, {687.5, 90, 120, 120}}, // closes the placement widget
    {1, {790, 5, 140, 130}},    // shop button of the decoration bar
    {1, {290, 500, 130, 70}},   // chair category tab
    {1, {25, 110, 230, 360}},   // first item of the list
    {1, {750, 80, 130, 130}},   // buy button of the placement widget
    {1, offScreen},             // until the answer to the purchase
    {1, {920, 80, 130, 130}},   // buy button of the placement widget
    {1, offScreen},             // until the answer to the purchase
    {1, {940, 5, 130, 130}},    // last button of the decoration bar
};

// Customers and garbage
constexpr Touches tutorial2507[] = {
    {2, talkOnTheRight},        // pages
    {1, {880, 400, 120, 120}},  // the new customer's bubble
    {3, talkOnTheRight},        // pages
    {1, {640, 350, 120, 120}},  // the seated customer
    {3, talkOnTheRight},        // pages
    {1, {270, 350, 1000, 170}}, // a band across the shop floor
    {5, talk},                  // pages
    {1, {300, 120, 130, 130}},  // the first garbage pile
    {1, {460, 120, 130, 130}},  // the second garbage pile
};

// The food stand: finishing at once and selling
constexpr Touches tutorial2508[] = {
    {1, {870, 350, 100, 100}}, // the food stand on the floor
    {1, {920, 135, 160, 90}},  // finish-at-once button of the popup
    {1, {860, 450, 100, 100}}, // the sale bubble over the stand
};

// The doughnut cooking game
constexpr Touches tutorial2509[] = {
    {1, {705, 490, 100, 100}},   // the floor's cooking game control
    {1, offScreen},              // until the start screen
    {1, {695, 57.5, 210, 90}},   // start button
    {1, offScreen},              // until the game's opening action
    {1, {145, 80, 130, 340}},    // a doughnut of the first column onto the tray
    {1, {295, 80, 130, 340}},    // a doughnut of the second column onto the tray
    {1, {902.5, 200, 110, 120}}, // pours a drink
    {1, {862.5, 60, 200, 120}},  // the drink onto the tray
    {1, {145, 80, 130, 340}},    // a doughnut of the first column onto the tray
    {1, {295, 80, 130, 340}},    // a doughnut of the second column onto the tray
    {1, {1100, 200, 140, 140}},  // pours a second drink
    {1, {1080, 60, 180, 140}},   // the drink onto the tray
};

// The customer-card slots
constexpr Touches tutorial2510[] = {
    {1, {10, 10, 100, 100}},   // HUD menu button
    {1, {430, 50.5, 210, 90}}, // opens the card list
    {1, {1050, 20, 210, 90}},  // to the customer-card page
    {1, {40, 420, 210, 90}},   // selects a customer-card slot
    {1, {980, 20, 210, 90}},   // opens the card selection for the slot
    {1, {650, 440, 210, 90}},  // picks a card
    {1, {405, 30, 210, 90}},   // confirms the slot's new card
    {2, {1130, 630, 210, 90}}, // closes the customer-card page and the card list
};

// Card strengthening and synthesis
constexpr Touches tutorial2511[] = {
    {1, {10, 10, 100, 100}},    // HUD menu button
    {1, {430, 50, 210, 90}},    // opens the card list
    {1, {1050, 205, 210, 90}},  // to the strengthening page
    {1, talk},                  // pages
    {2, {255, 5, 115, 155}},    // the card to strengthen, the material card
    {1, {900, 197.5, 210, 90}}, // strengthens
    {1, offScreen},             // until the end of the strengthening effect
    {1, {535, 20, 210, 90}},    // closes the strengthening result
    {1, {1130, 630, 210, 90}},  // closes the card list
    {1, {1050, 100, 210, 90}},  // to the synthesis page
    {5, talkOnTheRight},        // pages
    {2, {790, 420, 210, 90}},   // the two cards to synthesise
    {1, {485, 40.5, 210, 90}},  // synthesises
    {1, offScreen},             // until the end of the synthesis show
    {1, {535, 330.5, 210, 90}}, // switches the view of the synthesis result
    {1, {535, 30, 210, 90}},    // closes the synthesis page
    {1, {1130, 630, 210, 90}},  // closes the card list
    {1, talk},                  // pages
};

// The sushi cooking game
constexpr Touches tutorial301[] = {
    {1, {705, 510, 100, 100}}, // the floor's cooking game control
    {1, offScreen},            // until the start screen
    {1, {710, 57.5, 210, 90}}, // start button
    {4, explanation},          // pages
    {1, {40, 57.5, 210, 90}},  // rice
    {1, {40, 300, 210, 90}},   // first fish
    {1, {920, 260, 210, 90}},  // first dish
    {1, {40, 57.5, 210, 90}},  // rice
    {1, {40, 200, 210, 90}},   // second fish
    {1, {920, 100, 210, 90}},  // second dish
    {1, {40, 57.5, 210, 90}},  // rice
    {1, {40, 300, 210, 90}},   // first fish
    {1, {920, 260, 210, 90}},  // first dish
    {1, {40, 57.5, 210, 90}},  // rice
    {1, {40, 200, 210, 90}},   // second fish
    {1, {920, 100, 210, 90}},  // second dish
    {1, {40, 57.5, 210, 90}},  // rice
    {1, {40, 300, 210, 90}},   // first fish
    {1, {920, 260, 210, 90}},  // first dish
    {1, {40, 57.5, 210, 90}},  // rice
    {1, {40, 200, 210, 90}},   // second fish
    {1, {920, 100, 210, 90}},  // second dish
    {1, {770, 190, 210, 90}},  // the sweet potato side dish
};

// The gimbap cooking game
constexpr Touches tutorial601[] = {
    {1, {705, 510, 100, 100}},  // the floor's cooking game control
    {1, offScreen},             // until the start screen
    {1, {710, 57.5, 210, 90}},  // start button
    {4, wideTalk},              // pages
    {1, {770, 157.5, 210, 90}}, // rice
    {1, {1050, 70, 210, 90}},   // vegetables
    {1, {170, 60, 210, 90}},    // rolls the gimbap
    {1, {770, 157.5, 210, 90}}, // rice
    {1, {1050, 220, 210, 90}},  // tuna
    {1, {170, 60, 210, 90}},    // rolls the gimbap
    {1, {770, 157.5, 210, 90}}, // rice
    {1, {1050, 220, 210, 90}},  // tuna
    {1, {170, 60, 210, 90}},    // rolls the gimbap
    {1, {770, 157.5, 210, 90}}, // rice
    {1, {1050, 350, 210, 90}},  // meat
    {1, {170, 60, 210, 90}},    // rolls the gimbap
    {1, {770, 157.5, 210, 90}}, // rice
    {1, {1050, 70, 210, 90}},   // vegetables
    {1, {170, 60, 210, 90}},    // rolls the gimbap
    {1, {770, 157.5, 210, 90}}, // rice
    {1, {1050, 220, 210, 90}},  // tuna
    {1, {170, 60, 210, 90}},    // rolls the gimbap
    {1, {770, 157.5, 210, 90}}, // rice
    {1, {1040, 350, 210, 90}},  // meat
    {1, {170, 60, 210, 90}},    // rolls the gimbap
};

// The toast cooking game
constexpr Touches tutorial901[] = {
    {1, {705, 510, 100, 100}}, // the floor's cooking game control
    {1, offScreen},            // until the start screen
    {1, {610, 57.5, 210, 90}}, // start button
    {1, {660, 57.5, 210, 90}}, // shows the first page of Ethan's explanation
    {3, explanation},          // pages
    {2, {800, 300, 100, 100}}, // the pan
    {1, {70, 370, 100, 100}},  // first ingredient
    {2, {800, 300, 100, 100}}, // the pan
    {1, {70, 220, 100, 100}},  // second ingredient
    {2, {800, 300, 100, 100}}, // the pan
    {1, {70, 70, 100, 100}},   // third ingredient
    {2, {800, 300, 100, 100}}, // the pan
    {1, {70, 220, 100, 100}},  // second ingredient
    {1, offScreen},            // until the game
};

struct Tutorial {
    int id; // the quest that starts it, and one more
    std::span<const Touches> touches;
    Rect beyond{}; // what a step that it does not have gets
};
constexpr Tutorial tutorials[] = {
    {2501, tutorial2501},
    {2502, tutorial2502},
    {2503, tutorial2503},
    {2504, tutorial2504},
    {2505, tutorial2505},
    {2506, tutorial2506},
    {2507, tutorial2507},
    {2508, tutorial2508},
    {2509, tutorial2509, {0, 0, 140, 140}},
    {2510, tutorial2510, {0, 0, 140, 140}},
    {2511, tutorial2511, {0, 0, 140, 140}},
    {301, tutorial301},
    {601, tutorial601},
    {901, tutorial901},
};

const Tutorial* find(int id) {
    const auto found = std::ranges::find(tutorials, id, &Tutorial::id);
    return found == std::end(tutorials) ? nullptr : found;
}

} // namespace

int QuestDataManager::getTutoTouchNum(int tutorial) {
    int steps = 0;
    if (const Tutorial* found = find(tutorial))
        for (const Touches& touches : found->touches) steps += touches.times;
    return steps;
}

Rect QuestDataManager::getTutoButtonRect(int tutorial, int step) {
    const Tutorial* found = find(tutorial);
    if (!found) return {0, 0, 130, 130};
    if (step < 1) return found->beyond;
    for (const Touches& touches : found->touches)
        if ((step -= touches.times) < 1) return touches.place;
    return found->beyond;
}
