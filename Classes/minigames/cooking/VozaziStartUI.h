#pragma once

#include "Classes/ui/Screens.h"
#include "Classes/ui/widgets/TapPopup.h"

struct Card;
class GameFloor;

namespace cooking {

class FriendRanking;
struct Rules;

// What stands between a shop and its game: the tycoon with the recipes, the player's best score among the
// friends', and the two ways to spend a heart.
//
// A guided one hears no touches, and advances the tutorial once the ranking's request has ended.
class VozaziStartUI : public TapPopup {
public:
    VozaziStartUI(const GameFloor& shop, bool guided);

    void start();
    void playAutomatically();

protected:
    void onEnter() override;
    void tapped(const engine::Touch& touch) override;

private:
    void showFigures();
    void showTycoon(const Card& tycoon);
    int showRecipes(const Card& tycoon); // gives how many
    void addButtons(bool playable);
    void get_vozazi_ranking();
    int ownScore(int place) const;
    const Card* tycoon() const;

    void heart_charge();
    // Takes a heart, which bursts there; nothing can be touched from then on.
    void heart_anim(engine::Vec2 place, std::function<void()> then);
    void openInstead(const Destination& destination);

    const Rules& rules_;
    const int floorLevel_;
    const std::string cardUuid_;
    const bool guided_;
    FriendRanking* ranking_ = nullptr;
    engine::Ref<engine::Node> buttons_; // that spend a heart
};

// How often the game was played this week, and the diamonds that each goal of the week is worth.
class TimesBox : public TapPopup {
public:
    explicit TimesBox(int weekPlays);
};

} // namespace cooking
