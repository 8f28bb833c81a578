/*
 * Turns one finger on a storey into a tap, a long press or a drag of furniture. began() remembers
 * the piece under the finger, and outside decorating it starts a timer of one second; straying,
 * leaving or releasing clears both. If the timer fires, managementTick() starts decorating with
 * that piece in hand, and carries_ then sends further movement to the editor until the finger
 * lifts or is cancelled.
 */
#include "Classes/floors/furniture/Picking.h"

#include "Classes/data/rules/Session.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/furniture/FurnitureEditor.h"
#include "Classes/floors/furniture/Placing.h"
#include "Classes/floors/shop/Stands.h"
#include "Classes/ui/Strayed.h"
#include "engine/system/Log.h"

using namespace engine;

static constexpr const char* longPress = "management";

// Food is being made on it, or on the stand that it carries.
static bool isCooking(const ItemData& item) {
    // A display stand without a rider has nothing cooking.
    const ItemData* stand = item.isDisplayStand() ? placedRider(item) : &item;
    return stand && stand->isFoodStand() && stand->comp_time == standCooking;
}

const ItemData* Picking::pieceAt(Vec2 place) const {
    const Furnishing& furniture = storey_.furniture();
    const bool decorating = storey_.managementState();
    // The first category with a hit decides, so a floor piece hides the wall behind it. While
    // decorating, just the categories of the current mode can be hit; otherwise an owner reaches
    // all but coverings, and a visitor only floor pieces on a shop storey.
    for (const int category : {categoryFloor, categoryWall, categoryWallpaper, categoryTile}) {
        const bool open = decorating          ? editModeOf(category) == furniture.mode()
                          : session().isOwner ? !isCovering(category)
                                              : category == categoryFloor && storey_.isVozaziFloor();
        // A cooking stand gives none instead of letting the search go on to what lies behind it.
        if (const ItemData* item = open ? furniture.pieceAt(storey_.placeOf(place), category) : nullptr)
            return decorating || !isCooking(*item) ? item : nullptr;
    }
    return nullptr;
}

void Picking::began(Vec2 place) {
    cancelElapsedSelect();
    start_ = place;
    const ItemData* item = storey_.displayState() || storey_.editor().edit() ? nullptr : pieceAt(place);
    if (!item || (session().isOwner && repairLink(*item))) return;
    if (!storey_.interiorState()) storey_.furniture().spriteOf(item->uuid)->touched();
    if (!session().isOwner) return;
    // Kept as a uuid and not as a pointer, since the record may be gone when the timer fires.
    pressed_ = item->uuid;
    if (!storey_.managementState()) storey_.schedule(longPress, 1, [this](float) { managementTick(); });
}

void Picking::moved(Vec2 place, bool left) {
    if (left || hasStrayed(start_, place)) cancelElapsedSelect();
    if (carries_) storey_.editor().drag(place); // or another finger does, by the widget
}

bool Picking::ended(Vec2 place) {
    constexpr Rect furnitureBar{200, 0, 880, 124.9f};
    // Copied first, as the next call clears it.
    const std::string tapped = pressed_;
    cancelElapsedSelect();
    const bool carried = std::exchange(carries_, false);
    if (!storey_.interiorState()) return false;

    FurnitureEditor& editor = storey_.editor();
    if (editor.edit()) {
        if (carried) editor.letGo();
        // Sets the piece down even if this finger didn't carry it, unlike cancelled(), which does
        // so only after a real drag.
        editor.moveEndedFurniture();
    } else if (storey_.managementState()) {
        if (!tapped.empty()) editor.select(tapped);
    } else if (!storey_.building()->gate().isTouchDragged() && !furnitureBar.contains(place)) {
        storey_.moveToInterior();
    }
    return true;
}

void Picking::cancelled() {
    cancelElapsedSelect();
    // Another finger may carry the piece by its widget.
    if (std::exchange(carries_, false) && storey_.editor().letGo()) storey_.editor().moveEndedFurniture();
}

void Picking::cancelElapsedSelect() {
    pressed_.clear();
    storey_.unschedule(longPress);
}

void Picking::managementTick() {
    // Saved before the call that clears it, which also stops the timer from firing again.
    const std::string uuid = pressed_;
    cancelElapsedSelect();
    Building& building = *storey_.building();
    TouchGate& gate = building.gate();
    const ItemData* item = placedItem(uuid);
    // The release may have gone unheard, or something else may have come over the building.
    if (!item || !gate.fingers() || !(gate.idle() || gate.mode() == modeInterior)) return;
    log("management!!");
    const EditMode mode = editModeOf(item->category);
    building.mainMenuAction(false);
    building.storeys().modes.decorate();
    storey_.editor().decorate(mode);
    storey_.editor().select(uuid);
    // Needs the edit that select() has begun. The grip starts where the finger went down, from
    // where it hasn't strayed yet.
    storey_.editor().grab(start_);
    carries_ = true;
    gate.takeTouch(Hearer::storeys);
}
