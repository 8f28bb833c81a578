#pragma once

#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/records/Card.h"
#include "Classes/data/records/FloorData.h"
#include "Classes/floors/Floor.h"
#include "Classes/floors/PathSearch.h"

class Extending;
class Furnishing;
class FurnitureEditor;
class Person;
class Picking;
struct Look;
namespace friendHelp {
struct Given;
}
namespace engine {
class DigitLabel;
}

// Someone who has just come, dressed and not yet anywhere.
struct Guest {
    engine::Ref<Person> figure;
    Card card;            // as it was then; one of the collection book is nobody's
    bool special = false; // of a guest slot: only these bring their card's skill
};

// A storey to which customers come: a shop or a sport floor. It is a front; what a kind of storey adds, it
// adds through the virtual operations.
class GameFloor : public Floor {
public:
    explicit GameFloor(const FloorData& record);

    // --- What it is. Cards and furniture are those of the records, whenever they are asked for.
    int getVozazi() const { return made_.floor_kind; }
    bool isVozaziFloor() const { return isCookingShop(getVozazi()); }
    const FloorData& record() const;
    // Uuids; "0" for none.
    std::string getCardSeller() const { return record().shop_card_id; }
    std::string getCardVozazi() const { return record().vozazi_card_id; }
    // How often it has been widened.
    int getExtending() const { return extension_; }
    void setExtending(std::string_view text);
    // Attraction and purchasing power: of its cards, its furniture and the player's outfit.
    int getPulling() const { return worth().pulling; }
    int getSpending() const { return worth().spending; }
    // Food stands on it, and how many it may have.
    int getDisplayNum() const;
    int displayLimit() const;

    // --- Its sign board
    void setMoneyLabel(int week);
    engine::Sprite* signPlate() const { return signPlate_; }
    // What takes the tap, or none; what is seen of it hangs on the storey above.
    engine::Sprite* gameStartButton() const { return gameStartButton_; }
    bool isOnStartButton(engine::Vec2 place) const; // of the object layer

    void heart_anim(); // a heart is spent on the owner's game

    // --- What is earned here jumps out at a place of the object layer
    void earn(int gold, int exp, engine::Vec2 place); // and is booked
    void showEarned(int gold, int exp, engine::Vec2 place);
    void showHelpGiven(const friendHelp::Given& given, engine::Vec2 place);

    // --- Its furniture
    Furnishing& furniture() const { return *furniture_; }
    FurnitureEditor& editor() const { return *editor_; }
    // What the editor tells it, just before the records change. The chair goes, turns or loses its table; the
    // cashier goes to another cell.
    virtual void removeChairPersonCheck(const std::string& /*chairUuid*/) {}
    virtual void removeCasherPersonCheck() {}

    // --- Its widening. A kind gives it its turn in its tick and its taps.
    Extending& extending() const { return *extending_; }
    virtual void widened() {} // the new columns have their tiles

    // --- After the furniture's records have come, in this order. A kind that adds to one calls this one
    // first.
    virtual void putItems();
    virtual void restoreStands();   // a new shop gets its counter
    virtual void checkUsableItem(); // also after every change of furniture or cards
    virtual void restoreGuests() {} // who sat here, and the trash of the time away
    void loadOrder();               // frees the chairs that have no table

    // --- Customers
    std::vector<engine::Ref<Person>> avatarArray; // who is hidden with the storey's objects
    void createPerson();
    void createPerson_2(); // who has been here for a while
    void createConsumer(); // of a guest slot

    // --- Walking
    // By furniture, by the kind's own equipment, or not open yet.
    virtual bool isTaken(Cell cell) const;
    bool isWalkable(Cell cell) const { return cell.onFloor() && (cell.isAisle() || !isTaken(cell)); }
    Path searchWay(Cell start, Cell goal) const;
    Path searchWaySwim(Cell start, Cell goal) const; // behind the pool
    // Sends a customer there. Gives the seconds that it takes, 0 without a way.
    float clickedAndMoveAvatar2(Cell goal, Person& customer);

    // --- Time
    void tick(float dt) override;
    // While off, its own timed work waits.
    void setTickState(bool enabled) { tickEnabled_ = enabled; }
    bool tickEnabled() const { return tickEnabled_; }
    // Also while the building is out of sight behind a screen.
    virtual void trashtick(float) {}

    // --- The storeys' modes, which StoreyModes switches
    bool interiorState() const;   // the building is being decorated
    bool managementState() const; // and this storey is the one
    bool displayState() const;    // food is being set out
    bool displayModeOn() const;   // here
    // Each begins that work here, or ends it when it is being done here.
    void moveToInterior();
    void displayStateCheck();
    // Customers, the player's figure, a shop's start button, and whatever the kind adds.
    void setVisibleObject(bool visible);
    bool objectsVisible() const { return objectsVisible_; }
    // What the modes ask of it
    virtual void TrashClear() {}
    virtual void loadStand();
    virtual void widgetCancel(); // a piece that is being moved goes back, and nothing is selected
    virtual void clearMode();    // neither furniture nor tiles nor walls are being edited

    // The player has another look: who stands here in it changes, too.
    virtual void changeCharacter(const Look&) {}

    // The furniture hears a finger first; a tap that it leaves goes to `tapped`.
    void getTouchBegan(engine::Vec2 place) override;
    void getTouchMoved(engine::Vec2 place, bool left) override;
    void getTouchEnded(engine::Vec2 place) override;
    void getTouchCancelled() override;

    // --- For callers outside this project: the game itself uses none of these
    const std::string& ownerId() const { return made_.user_id; }

protected:
    ~GameFloor() override;

    // The kind takes the guest in, or lets it be.
    virtual void saveAvatar(Guest) {}
    virtual void saveAvatar_2(Guest) {}
    // Clerk, trash, the bubbles of stands.
    virtual void showObjects(bool) {}
    // Places are those of the object layer.
    virtual void tapped(engine::Vec2) {}
    bool tapSign(engine::Vec2 place); // opens the storey's information, and then takes the tap

private:
    struct Worth {
        int pulling = 0, spending = 0;
    };
    Worth worth() const;
    void buildSignBoard();

    const FloorData made_; // the record when the storey was made
    int extension_ = 0;
    engine::Vec2 touchPoint; // where the finger came down
    bool touchMoved = false; // it has strayed, so it is no tap
    int signTouchCount_ = 0;
    bool tickEnabled_ = true, objectsVisible_ = true;
    engine::Ref<engine::Sprite> signPlate_, gameStartButton_;
    engine::Ref<engine::DigitLabel> weekMoneyLabel_;
    std::unique_ptr<Furnishing> furniture_;
    std::unique_ptr<FurnitureEditor> editor_;
    std::unique_ptr<Picking> picking_;
    std::unique_ptr<Extending> extending_;
};

// What a kind's sign says; nothing for a kind that has none.
std::string boardText(int kind);
