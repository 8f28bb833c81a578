#pragma once

#include "Classes/minigames/cooking/CookingGame.h"

namespace cooking {

// Three stacks of doughnuts and three machines for drinks. What is taken goes straight onto the chosen
// customer's tray, and is judged.
class DoughnutVozazi : public CookingGame {
public:
    enum Item { firstDoughnut, secondDoughnut, thirdDoughnut, coffee, firstJuice, secondJuice };
    explicit DoughnutVozazi(const Setup& setup);

    // --- What a finger does, or a tutorial in its stead. Nothing is taken while nobody waits.
    void takeDoughnut(int item);
    void pour(int drink);
    // Once it is full; a tutorial need not wait for that.
    void takeCup(int drink);

private:
    struct Stack {
        float x = 0;
        std::array<engine::Ref<engine::Sprite>, 4> doughnuts; // from the bottom
    };
    struct Machine {
        engine::Ref<engine::Sprite> body, button;
        engine::Ref<engine::Node> filling; // the cup and all that shows around it; none while it is idle
        engine::Rect cup;
        bool full = false;
    };

    void buildStacks();
    void buildMachines();
    void pourCoffee(Machine& machine);
    void pourJuice(Machine& machine, int drink);
    void putStream(Machine& machine, const std::string& picture, engine::Vec2 at);
    void moveToTray(int item);
    const char* pictureOf(int item) const;
    Machine& machineOf(int drink) { return machines_[drink - coffee]; }

    void press(engine::Vec2 at) override;
    void drawOrder(engine::Node& bubble, int seat, bool again) override;
    void selected() override;
    void judged(int seat, Verdict verdict) override;

    std::array<Stack, 3> stacks_;
    std::array<Machine, 3> machines_;
    std::array<engine::Ref<engine::Sprite>, seatCount> trays_;
    engine::Ref<engine::Sprite> arrow_;
};

} // namespace cooking
