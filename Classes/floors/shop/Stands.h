#pragma once

#include "Classes/data/rules/TimedWork.h"
#include "engine/Geometry.h"

#include <map>
#include <memory>

class StandView;
class VozaziFloor;
struct ItemData;
namespace engine {
class Node;
}

// The food stands of one shop, with the marks of friends who have helped at them and the coins that a visitor
// may help with. The records say what a stand does; its stage and its picture follow them with every tick.
class Stands {
public:
    explicit Stands(VozaziFloor& shop);
    ~Stands();

    // --- The displays of this kind of shop, in the order of their records. A new start, given with
    // `interactions::setContent`, shows with the next tick.
    std::vector<Display> displays() const;
    std::vector<Display> running() const; // those whose time is not over
    // Of several on one stand, one that is over comes first.
    std::optional<Display> displayOn(std::string_view standUuid) const;
    // The sprite of its stand, a child of the object layer; or none.
    engine::Node* spriteOf(const Display& display) const;
    // None for a stand that is not here. While a stand has no display, a tutorial may show on it what it
    // likes.
    StandView* viewOf(const std::string& standUuid);

    // --- The shop's tick
    void refresh();
    void repair(); // frees the stands whose display has been lost

    // --- Taps, at a place of the object layer; true for one that is taken
    bool tap(engine::Vec2 place);
    bool tapToSetOut(engine::Vec2 place);
    bool tapToHelp(engine::Vec2 place);

    // --- The set-up, in which free stands are marked and filled. It ends with the last of them.
    void choose(int time); // one that the seller opens
    int time() const { return time_; }
    int amount() const { return amount_; }
    void set_display_mode(const std::string& firstStandUuid);

    // --- What the player does with a display. Neither works while it is still being cooked.
    bool sellAtOnce(const Display& display);
    bool throwAway(const Display& display);
    // The stand is bare, flashes, and invites again a little later.
    void click_bubble_remove_display(const std::string& standUuid);

private:
    std::vector<std::string> uuids() const;
    void refreshHelpers();
    void dropStrayDisplay();
    void follow(const std::string& uuid, StandView& view);
    void animFoodStandNotOwner();
    void startSelling(const Display& display);
    void repair(const std::string& uuid);
    void invite(const std::string& uuid);

    bool tap(const std::string& uuid, engine::Vec2 place);
    void thankHelper(const std::string& uuid);
    void collect(const Display& display);

    bool set_display_check(const std::string& uuid);
    void finishedLoading(const std::string& uuid, int food);
    void removeStartAnimFoodStand(const std::string& uuid);

    VozaziFloor& shop_;
    std::map<std::string, std::unique_ptr<StandView>> views_; // by uuid
    int time_ = 1, amount_ = 0;
    bool friendStandsPending_ = true;
};
