/*
 * Carries a storey from one width to the next. extendingAnim takes the price and sends a record;
 * tick compares the records with the storey's present width and puts up, moves or finishes the
 * signs; a tap on finished signs ends in finishExtending, which writes the new width. A record's
 * step is the width from which it starts, so it is current while the two are equal. signs_ is
 * empty until work is bought or found, and again once it has been tapped away.
 */
#include "Classes/floors/growth/Extending.h"

#include "Classes/StoreVal.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/data/rules/Session.h"
#include "Classes/data/rules/TimedWork.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/furniture/Defaults.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/growth/WideningShow.h"
#include "Classes/floors/growth/WorkSigns.h"
#include "Classes/ui/Screens.h"
#include "engine/system/Log.h"

using namespace engine;

Extending::Extending(GameFloor& storey) : storey_(storey) {}

// Here and not in the header, where WorkSigns is only declared and could not be deleted.
Extending::~Extending() = default;

// Both are needed: after a purchase the signs stand before the record is kept, and after loading
// the record is there before the first tick has put up signs.
bool Extending::underWay() const { return signs_ || buildingWork(storey_.getLevel()); }

void Extending::extendingAnim(Price price) {
    Widening work;
    work.storey = storey_.getLevel();
    work.step = storey_.getExtending();
    const InterActionData record = work.record(price.diamonds);
    const Purchase purchase{.price = price, .log = "expansion", .uuid = record.uuid};
    // Taken before the answer, unlike the price of a new storey, so a refusal has to give it back
    // by mail.
    purchase.take();

    playWideningShow(storey_, price.diamonds);
    // Made here so that show doesn't count this work as found, which would touch the locks and
    // could keep back the message.
    signs_ = std::make_unique<WorkSigns>(*storey_.objectLayer(), work.step);
    signs_->dropIn(price.diamonds);

    // It can't be finished before the server has it, or a refusal would pay back what is there.
    interactions::send(record, Keep::OnSuccess,
                       {.done = [purchase](const std::string&) { purchase.complete(true); },
                        .refused = purchase.refundByMail()});
}

// --- Time

void Extending::tick() {
    if (!session().isOwner || StoreVal::shared()->get_CurrentTime() == 0) return;
    // On a storey of width 2, a record with step 1 is left over, since its columns are there, and
    // is ended; step 2 is shown; a later step waits. If a record can't be ended, the rest is left
    // to the next tick.
    for (const Widening& work : allWork<Widening>()) {
        if (work.storey != storey_.getLevel()) continue;
        if (work.step < storey_.getExtending() || work.step >= Cell::widest) {
            if (!interactions::end(work.uuid)) return;
        } else if (work.step == storey_.getExtending()) {
            show(work);
        }
    }
}

// Called at every tick while the work is current. Signs that are missing are put up first, with
// the locks set for the next width.
void Extending::show(const Widening& work) {
    const bool found = !signs_;
    if (found) {
        signs_ = std::make_unique<WorkSigns>(*storey_.objectLayer(), work.step);
        storey_.furniture().locks.extendingCheck(work.step + 1);
    }
    // Keeps the message below from being repeated at each tick.
    if (signs_->finished()) return;
    // The part that is done: 150 of 600 seconds remaining give 0.75. The casts keep the division
    // from being cut to a whole number.
    if (!work.isOver()) return signs_->showProgress(1 - float(work.remaining()) / float(work.seconds));
    signs_->showFinished();

    // Only a shop tells of work that ended while the player was away.
    const FloorKindData* kind = floorKind(storey_.getVozazi());
    if (!kind || (found && !storey_.isVozaziFloor())) return;
    session().enqueue_alert_message(textOf(storey_.isVozaziFloor() ? kind->board : kind->name) + " " +
                                    textOf("building_extend_notice_check"));
}

// --- Taps

bool Extending::isOnWorkSign(Vec2 place) const { return signs_ && signs_->floorSignAt(place); }

// A tap on a sign is taken even when no record answers it, so that it doesn't reach what lies
// behind. Work that is over opens only after tick has finished the signs.
bool Extending::tapWorkSigns(Vec2 place) {
    const Node* sign = signs_ ? signs_->floorSignAt(place) : nullptr;
    if (!sign) return false;
    for (const Widening& work : allWork<Widening>()) {
        if (work.storey != storey_.getLevel() || work.step != storey_.getExtending()) continue;
        if (!work.isOver()) {
            log("확장 중");
            // In the upper part of the screen the box hangs below the sign: an anchor at 500 moves
            // to 300, so that it doesn't leave the screen at the top.
            const bool below = sign->parent()->toWorld(place).y > 360;
            const Vec2 anchor = sign->parent()->toWorld(sign->position() + Vec2{0, 130});
            storey_.building()->screens().open(
                screen::WorkProgress{work.storey, anchor.x, anchor.y - (below ? 200.f : 0), below});
        } else if (signs_->finished()) {
            finishExtending(work);
        }
        break;
    }
    return true;
}

void Extending::finishExtending(const Widening& work) {
    // Until the record is cached nothing changes, and the signs stay for another tap.
    if (!interactions::cached(work.uuid)) return;
    // signs_ is empty before they leave, so neither a tap nor a tick can meet signs on their way
    // out.
    std::exchange(signs_, nullptr)->leave();

    // Step 1 gives "2". Record and storey get it before the columns are shown, after which tick
    // would treat this work as left over.
    const std::string width = std::to_string(work.step + 1);
    if (FloorData* record = FloorDataManager::shared()->getFloorData_level(work.storey))
        record->expansion = width;
    storey_.setExtending(width);
    // Not without the covering: a storey that is wide already gets none any more.
    expandFloor(storey_, [storey = work.storey, width, ended = interactions::redeem(work.uuid)] {
        Query("update_floor?").user().add("floor_num", storey).add("expansion", width).send({.guard = true});
        ended();
    });
}

// A strip that slants like the floor.
static bool isOnLockSign(const Node& sign, Vec2 place) {
    const auto [x, y] = place - sign.position();
    // The strip rises 7 for every 17 to the right: at x = 85 its lower edge is at 35 and its upper
    // one at 95.
    const float above = y - x * 7 / 17;
    return above >= 0 && above <= 60 && x > 0 && x < 170;
}

bool Extending::tapLockSigns(Vec2 place) {
    const LockedColumns& locks = storey_.furniture().locks;
    // Both signs must be there, though a tap on either one is enough.
    if (!locks.left.sign || !locks.right.sign) return false;
    if (!isOnLockSign(*locks.left.sign, place) && !isOnLockSign(*locks.right.sign, place)) return false;
    sounds::play(sounds::confirm);
    storey_.building()->screens().open(
        screen::Shop{.page = ShopPageId::building, .floor = storey_.getLevel()});
    return true;
}
