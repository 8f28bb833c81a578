#include "Classes/floors/shop/VozaziFloor.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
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

#include <span>

using namespace engine;

VozaziFloor::VozaziFloor(const FloorData& record)
    : GameFloor(record), stands_(std::make_unique<Stands>(*this)),
      customers_(std::make_unique<Customers>(*this)), skills_(std::make_unique<Skills>(*this)),
      trash_(std::make_unique<Trash>(*this)) {}

VozaziFloor::~VozaziFloor() = default;

int VozaziFloor::withSalesman(int gold) const {
    return skills_->bornSalesmanOn() ? int(float(gold) * 1.5f) : gold;
}

// --- People and trash

void VozaziFloor::checkUsableItem() {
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
void VozaziFloor::TrashClear() { trash_->TrashClear(); }

// --- Time

void VozaziFloor::trashtick(float dt) { trash_->trashtick(dt); }

void VozaziFloor::tick(float dt) {
    constexpr float checkSeconds = 15;
    if (StoreVal::shared()->get_CurrentTime() == 0) return;
    // All else stands still while food is being set out.
    if (displayState()) return stands_->refresh();
    if (!tickEnabled()) return;

    skills_->tick(dt);
    customers_->letIn(dt, building()->gate().talkShowing);
    if (!std::exchange(interactionPassDone_, true)) trash_->showHelpReceived();
    stands_->refresh();
    customers_->sortByDepth();

    if (!session().isOwner) return;
    startButton::refresh(*this);
    extending().tick();
    if ((waitCheckTimer_ += dt) > checkSeconds) {
        waitCheckTimer_ = 0;
        customers_->sendStuckAway();
        stands_->repair();
    }
    if (!managementState()) trash_->createTrash();
}

// --- Touches

void VozaziFloor::getTouchMoved(Vec2 place, bool left) {
    if (hasStrayed(touchPoint, place)) touchMoved = true;
    dragFurniture(place, left);
}

void VozaziFloor::getTouchEnded(Vec2 place) {
    const bool moved = std::exchange(touchMoved, false);
    if (!releaseFurniture(place) && !moved) dispatch(placeOf(place));
}

void VozaziFloor::dispatch(Vec2 place) {
    static constexpr Handler onVisit[] = {
        [](VozaziFloor& shop, Vec2 at) { return shop.stands_->tapToHelp(at); },
        [](VozaziFloor& shop, Vec2 at) { return shop.trash_->tapToHelp(at); },
    };
    static constexpr Handler inSetUp[] = {
        [](VozaziFloor& shop, Vec2 at) { return shop.stands_->tapToSetOut(at); },
    };
    static constexpr Handler atHome[] = {
        [](VozaziFloor& shop, Vec2 at) { return tapGreeting(shop, at); },
        [](VozaziFloor& shop, Vec2 at) { return shop.trash_->tap(at); },
        [](VozaziFloor& shop, Vec2 at) { return shop.tapInfoSign(at); },
        tapCustomer,
        [](VozaziFloor& shop, Vec2 at) { return shop.stands_->tap(at); },
        startButton::tap,
        [](VozaziFloor& shop, Vec2 at) { return shop.extending().tap(at); },
        [](VozaziFloor& shop, Vec2 at) { return tapFloor(shop, at); },
    };

    std::span<const Handler> handlers = atHome;
    if (displayState()) handlers = inSetUp;
    if (!session().isOwner) {
        if (!session().canHelp) return log("친구가 아니라서 도움을 줄수없습니다.");
        handlers = onVisit;
    }
    for (const Handler handler : handlers)
        if (handler(*this, place)) return;
}

// Every second tap goes through, to what stands behind the sign.
bool VozaziFloor::tapInfoSign(Vec2 place) {
    const Vec2 onScreen = objectLayer()->toWorld(place);
    return hits(signPlate(), onScreen) && ++signTouchCount_ % 2 && tapSign(onScreen);
}
