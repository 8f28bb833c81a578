#pragma once

#include "Classes/floors/PlayerFigure.h"
#include "Classes/floors/StoreyModes.h"
#include "Classes/ui/Building.h"

#include <functional>
#include <vector>

class CustomScrollView;
class EmptyFloor;
class Floor;
class RooftopFloor;
class ShopLayer;
class VozaziFloor;
struct FloorData;
namespace engine {
class Sprite;
}

// The storeys of the building that is shown, in its scroll view: who stands where, and what is done to all of
// them at once.
class Storeys {
public:
    // The sport floors stand in a later room, so the building says how a record becomes a storey; none for a
    // kind that has no storey.
    using Maker = std::function<Floor*(const FloorData&)>;
    Storeys(Building& building, CustomScrollView& view, Maker maker);

    Building& building() const { return building_; }
    CustomScrollView& view() const { return view_; }

    // --- Finding them. Only shops and sport floors are game floors; 0 is the ground shop.
    int top() const; // the highest game floor's number
    GameFloor* at(int number) const;
    VozaziFloor* shopAt(int number) const;
    GameFloor* ofKind(int kind) const; // the highest of them
    std::vector<GameFloor*> all() const;
    std::vector<Floor*> everything() const; // also the ground shop, the empty storey and the roof
    Floor* standingAt(int number) const;    // likewise
    Floor* above(int number) const { return standingAt(number + 1); }
    ShopLayer* groundShop() const;
    EmptyFloor* emptyStorey() const;
    RooftopFloor* roof() const;
    // What is seen of a storey's start button, or none.
    engine::Sprite* startButtonOf(int number) const;

    // --- Where the player is
    int inView() const { return std::max(1, std::min(inView_, top())); } // never the empty one
    void setInView(int number) { inView_ = number; }
    int touched = 0; // being worked on; 0 for none
    int current() const { return touched ? touched : inView(); }
    // Moves the view there at once, at this zoom and with its left edge there.
    void bringIntoView(int number, float scale = 5 / 6.0f, float x = -460);

    // --- Building them
    // Of all floor records, with the roof and the ground shop.
    void assemble(bool roofOneHigher);
    // In place of whatever storey has that number.
    void setStand(const FloorData& record);
    // After a storey has come or changed: top number, height, roof, outline and start buttons.
    void relayout();
    // After the furniture's records have come: furniture and stands; then who sat there, and the trash.
    void restoreFurniture();
    void restoreGuests();
    // The last step before the building is shown.
    void checkFurniture();
    // The roof's garden grows with the level.
    void levelChanged();

    // --- Every 1/30 s: those near the view tick, the others are hidden. Clouds drift by, and signs show the
    // takings that have changed.
    void tick(float dt);
    // The start buttons tell whether there is a heart to play with, but for those of automatic play.
    void showStartPossible(bool possible);
    void setSchedule(bool all, int level);
    // What a mode of the building shows of them.
    void showMode(int mode);
    StoreyModes modes{*this};

    PlayerFigure player{*this};
    // The player's figure where it walks in the own building, or none.
    Person* playerFigure() const { return player.figure(); }

private:
    void addGameStartButtons();
    void tickInView(float dt);

    Building& building_;
    CustomScrollView& view_;
    Maker make_;
    int inView_ = 1;
    bool roofOneHigher_ = false;
    bool buildingView_ = true; // no screen hides it, and no storey is being worked on
    float cloud_time = 0, snow_time = 0;
};

// How many storeys above and below the one in view are shown at this zoom.
int storeysInSight(float scale);
