#pragma once

// Everything that can be opened over the building, as plain data:
//
//   building.screens().open(screen::Shop{.page = ShopPageId::charge, .tab = screen::Shop::diamonds});
//
// Which class shows a destination, and in which mode, is a row of the table in the building's room.

#include <functional>
#include <string>
#include <variant>

class UpperLayer;

enum class ShopPageId { interior, theme, clothes, leisure, cards, building, charge };

namespace screen {

// A floor of 0 is the storey in view. `guided` is a screen that a tutorial leads through.

struct Shop {
    enum ChargeTab { gold, diamonds, hearts };
    ShopPageId page = ShopPageId::interior;
    int tab = 0;
    int floor = 0;
    std::string search = {}; // the tag of an item to scroll to
    bool inventory = false;
    bool guided = false;
    // What the page of cards opens at once, for nothing.
    struct FreePack {
        std::string mail = {}; // the uuid of the one that holds it
        bool alone = false;    // no more can be bought, and the shop closes after it
    };
    FreePack freePack = {};
};
// Where it was left, for the storey that is being decorated.
struct ShopAgain {
    int floor = 0;
};

struct Cards {
    enum View { list, placement, guests, strengthening, synthesis };
    View view = list;
    int floor = 0;
    bool guided = false;
};

// --- Of a storey
struct FloorInfo {
    int floor;
};
struct DisplayList {
    int floor;
    std::string standUuid;
    bool guided = false;
};
struct FoodStand {
    std::string uuid;
    bool below = false; // the stand, rather than above it
    bool guided = false;
};
struct CookingStart {
    int floor;
    bool guided = false;
};
// The game itself, for which the heart has been taken.
struct Cooking {
    int floor;
    bool guided = false;
};
struct NewFloor {
    int floor;
};
struct WorkProgress {
    int floor;          // that is being widened
    float x = 0, y = 0; // of its work sign, on the screen
    bool below = false; // the sign, rather than above it
};
struct Gacha {
    bool premium;
};
struct Beauty {
    bool tanning = false;
    bool fromAfar = false; // the figure and the view are brought there first
};

// --- Of the head-up display
struct Chat {};
struct Profile {};
struct Friends {};
struct Quests {
    int quest = -1; // whose page is open; below 0 the one that was looked at last
};
struct Achievements {};
struct Mail {};
struct RandomBoxes {}; // that wait in the mailbox
struct Ingredients {
    bool guided = false;
};
struct Ranking {};
struct Collection {};
struct Options {};
struct SeasonalEvent {    // the one that is on
    bool rewards = false; // rather than its shop, if it has one
};

// --- Offered by the building itself
struct EventNotice {};
struct DiamondShop {};
struct StartUpPackage {};
struct MonthlyPackage {};
struct Attendance {};
struct LastWeekRanking {};
struct LevelUp {
    int level;
};

} // namespace screen

using Destination =
    std::variant<screen::Shop, screen::ShopAgain, screen::Cards, screen::FloorInfo, screen::DisplayList,
                 screen::FoodStand, screen::CookingStart, screen::Cooking, screen::NewFloor,
                 screen::WorkProgress, screen::Gacha, screen::Beauty, screen::Chat, screen::Profile,
                 screen::Friends, screen::Quests, screen::Achievements, screen::Mail, screen::RandomBoxes,
                 screen::Ingredients, screen::Ranking, screen::Collection, screen::Options,
                 screen::SeasonalEvent, screen::EventNotice, screen::DiamondShop, screen::StartUpPackage,
                 screen::MonthlyPackage, screen::Attendance, screen::LastWeekRanking, screen::LevelUp>;

class Screens {
public:
    virtual ~Screens() = default;

    // Puts the screen on the display and sets the building's mode; the function runs when it has closed.
    // None, and nothing done, where there is nothing to open.
    virtual UpperLayer* open(const Destination& destination, std::function<void()> closed = nullptr) = 0;
    // The open screen of this kind, or none: find<screen::Cards>().
    template<class Kind> UpperLayer* find() const { return find(Destination(Kind{}).index()); }

protected:
    virtual UpperLayer* find(size_t kind) const = 0;
};
