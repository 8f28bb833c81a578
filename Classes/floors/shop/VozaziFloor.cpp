#include "Classes/floors/shop/VozaziFloor.h"

#include "Classes/StoreVal.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/shop/Stands.h"
#include "Classes/floors/shop/StartButton.h"
#include "engine/system/Log.h"

#include <span>

using namespace engine;

VozaziFloor::VozaziFloor(const FloorData& record)
    : GameFloor(record), stands_(std::make_unique<Stands>(*this)) {}

VozaziFloor::~VozaziFloor() = default;

// --- Time

void VozaziFloor::tick(float dt) {
    constexpr float checkSeconds = 15;
    if (StoreVal::shared()->get_CurrentTime() == 0) return;
    // All else stands still while food is being set out.
    if (displayState()) return stands_->refresh();
    if (!tickEnabled()) return;

    stands_->refresh();

    if (!session().isOwner) return;
    startButton::refresh(*this);
    if ((waitCheckTimer_ += dt) > checkSeconds) {
        waitCheckTimer_ = 0;
        stands_->repair();
    }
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
    };
    static constexpr Handler inSetUp[] = {
        [](VozaziFloor& shop, Vec2 at) { return shop.stands_->tapToSetOut(at); },
    };
    static constexpr Handler atHome[] = {
        [](VozaziFloor& shop, Vec2 at) { return shop.tapInfoSign(at); },
        [](VozaziFloor& shop, Vec2 at) { return shop.stands_->tap(at); },
        startButton::tap,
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
