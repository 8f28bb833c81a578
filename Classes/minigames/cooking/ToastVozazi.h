#pragma once

#include "Classes/minigames/cooking/CookingGame.h"
#include "Classes/minigames/cooking/ToastBoard.h"

#include <list>

namespace cooking {

// The toast kitchen: eggs fry on the pan and go onto the breads with a topping. A finished toast finds its
// customer by itself, so nothing is served wrongly; only a burnt egg ends the combo.
class ToastVozazi : public CookingGame {
public:
    explicit ToastVozazi(const Setup& setup);

    // --- What a tutorial does in the finger's stead. Its eggs don't burn, and each toast moves it on.
    void fanClicked_forTuto();
    void createIngred1() { createIngred(0); }
    void createIngred2() { createIngred(1); }
    void createIngred3() { createIngred(2); }
    void finishTutorialAndStartGame() override;

private:
    static constexpr int toppings = 3;
    struct Egg {
        engine::Ref<engine::Sprite> picture;
        enum { frying, done, burnt } state = frying;
    };
    using Eggs = std::list<Egg>;

    void buildButtons();
    void buildBoard();
    void pressPan(engine::Vec2 at);
    void crackEgg(engine::Vec2 at);
    void fry(Egg& egg);
    void takeEgg(Eggs::iterator egg);
    void createEgg();
    void createIngred(int item);
    engine::Sprite* dropOnBread(const std::string& picture);
    void createKetchup(int bread);
    void showSelection();
    void orderCheck_Person(int seat);
    void orderCheck_Bread(int bread);
    int takeToast(int bread);

    void press(engine::Vec2 at) override;
    void drawOrder(engine::Node& bubble, int seat, bool again) override;
    bool giveFinished(int seat) override;
    void timeUp() override;

    ToastBoard board_;
    Eggs eggs_; // the oldest first
    engine::Ref<engine::Sprite> dish_, pan_, arrow_;
    std::array<engine::Ref<engine::Sprite>, toppings> buttons_;
    std::array<engine::Ref<engine::Sprite>, ToastBoard::breadCount> breads_;
};

} // namespace cooking
