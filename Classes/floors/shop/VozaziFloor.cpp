/*
 * Hands the shop's time and the player's taps to the parts that do the work: stands, customers,
 * skills and trash, along with the clerk and the start button. Each tick runs through them in a
 * fixed order, with a shorter way while food is being set out and an earlier end for visitors.
 * Taps are offered to one part after another until one takes them.
 */
#include "Classes/floors/shop/VozaziFloor.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/data/rules/Displays.h"
#include "Classes/data/rules/FriendHelp.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/FigureTaps.h"
#include "Classes/floors/growth/Extending.h"
#include "Classes/floors/shop/Clerk.h"
#include "Classes/floors/shop/CustomerTaps.h"
#include "Classes/floors/shop/Customers.h"
#include "Classes/floors/shop/Seating.h"
#include "Classes/floors/shop/Skills.h"
#include "Classes/floors/shop/Stands.h"
#include "Classes/floors/shop/StartButton.h"
#include "Classes/floors/shop/Trash.h"
#include "engine/system/Log.h"

using namespace engine;

// Each part gets a reference to a shop that is still being built, so its constructor must not ask
// for the other parts yet.
VozaziFloor::VozaziFloor(const FloorData& record)
    : GameFloor(record), stands_(std::make_unique<Stands>(*this)),
      customers_(std::make_unique<Customers>(*this)), skills_(std::make_unique<Skills>(*this)),
      trash_(std::make_unique<Trash>(*this)) {}

// Defined here, where the parts are whole types; the header only declares them.
VozaziFloor::~VozaziFloor() = default;

int VozaziFloor::withSalesman(int gold) const {
    return skills_->bornSalesmanOn() ? displays::withBornSalesman(gold) : gold;
}

// --- People and trash

void VozaziFloor::checkUsableItem() {
    // The base class checks the furniture first, and the clerk is dressed after that.
    GameFloor::checkUsableItem();
    dressClerk(*this);
}

void VozaziFloor::restoreGuests() {
    login_chair_sit_person(*this);
    trash_->createTrash_login();
}

void VozaziFloor::showObjects(bool visible) {
    showClerk(*this, visible);
    trash_->setVisible(visible);
}

void VozaziFloor::saveAvatar(Guest guest) { customers_->saveAvatar(std::move(guest)); }
void VozaziFloor::saveAvatar_2(Guest guest) { customers_->saveAvatar_2(std::move(guest)); }
void VozaziFloor::removeChairPersonCheck(const std::string& chairUuid) {
    customers_->removeChairPersonCheck(chairUuid);
}
void VozaziFloor::removeCasherPersonCheck() { customers_->removeCasherPersonCheck(); }
void VozaziFloor::changeCharacter(const Look&) { dressClerk(*this); }
void VozaziFloor::TrashClear() {
    // Marks that were cleared before anybody gave thanks are wanted again, so the pass in tick is
    // allowed to run once more.
    if (trash_->TrashClear()) interactionPassDone_ = false;
}

// --- Time

void VozaziFloor::trashtick(float dt) { trash_->trashtick(dt); }

void VozaziFloor::tick(float dt) {
    constexpr float checkSeconds = 15;
    // A time of zero means that there is no clock yet, and records could not be judged by their
    // age.
    if (StoreVal::shared()->get_CurrentTime() == 0) return;
    // All else stands still while food is being set out.
    if (displayState()) return stands_->refresh();
    // This comes after the setting out, which therefore goes on even while ticks are switched off.
    if (!tickEnabled()) return;

    skills_->tick(dt);
    customers_->letIn(dt, building()->gate().talkShowing);
    // The exchange stands last in the condition, so the flag is raised only when the guide is away
    // and the senders are known. Moved forward, it would use up the pass with nothing shown.
    if (!building()->guide() && !friendHelp::sendersUnknown() && !std::exchange(interactionPassDone_, true))
        trash_->showHelpReceived();
    stands_->refresh();
    customers_->sortByDepth();

    // What follows changes the owner's shop, so a visitor's tick ends here.
    if (!session().isOwner) return;
    startButton::refresh(*this);
    extending().tick();
    // Guests that are stuck and stands that lost their display are looked for only every 15
    // seconds or so, not with each tick.
    if ((waitCheckTimer_ += dt) > checkSeconds) {
        waitCheckTimer_ = 0;
        customers_->sendStuckAway();
        stands_->repair();
    }
    // Only the laying waits for the management state to end; the time for it is counted in
    // trashtick.
    if (!managementState()) trash_->createTrash();
}

// --- Touches

// The first who takes it ends it.
void VozaziFloor::tapped(Vec2 place) {
    if (!session().isOwner) {
        if (!stands_->tapToHelp(place)) trash_->tapToHelp(place);
    } else if (displayState()) {
        stands_->tapToSetOut(place);
    } else {
        // The order decides who wins where things overlap: trash before customers, customers
        // before stands. What nobody takes goes to the floor.
        const bool taken = tapGreeting(*this, place) || trash_->tap(place) || tapSign(place) ||
                           tapCustomer(*this, place) || stands_->tap(place) ||
                           startButton::tap(*this, place) || extending().tap(place);
        if (!taken) tapFloor(*this, place);
    }
}
