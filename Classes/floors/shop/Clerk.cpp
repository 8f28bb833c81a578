/*
 * Puts a figure behind a shop's counter and keeps it in line with the seller's card. The figure is
 * not stored anywhere here: it is put into the object layer under a tag, and later calls find it
 * by that tag and do nothing if it is absent. Card slots that name a card the player no longer has
 * are emptied in the local record and on the server.
 */
#include "Classes/floors/shop/Clerk.h"

#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/rules/Items.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "engine/system/Log.h"

using namespace engine;

namespace {

class Clerk : public Person {
public:
    explicit Clerk(const Look& wearing) : Person(wearing.gender), outfit(wearing) {
        createAvatar(outfit);
        rootNode()->setScale(storeyScale);
        setWinkFace();
    }
    // A copy of what it was made with, so that dressClerk can tell whether anything has changed.
    const Look outfit;
};

Clerk* clerkOf(const GameFloor& shop) { return shop.objectLayer()->child<Clerk>(Furnishing::clerkTag); }

// The seller's card comes first, then the player's own look in the player's own building. A
// visitor to a shop without a seller sees the plain figure.
Look lookFor(const GameFloor& shop) {
    if (const Card* seller = shop.furniture().seller()) return Look(*seller);
    if (session().isOwner) return playerLook();
    Look plain;
    plain.gender = 2;
    plain.items[slotHair] = "hair_101", plain.items[slotFace] = "face_101", plain.items[slotTop] = "top_101";
    plain.items[slotBottoms] = "bottoms_101", plain.items[slotShoes] = "shoes_101";
    plain.skin = plain.hairColor = 1;
    return plain;
}

void emptyLostSlots(FloorData& record) {
    static constexpr struct {
        std::string FloorData::*uuid;
        const char *name, *column;
    } slots[] = {{&FloorData::shop_card_id, "shop_card_id", "card_id1"},
                 {&FloorData::vozazi_card_id, "vozazi_card_id", "card_id2"}};
    // Pairs each field of the record with its column on the server, since the two are named
    // differently.
    for (const auto& slot : slots) {
        std::string& uuid = record.*slot.uuid;
        // The text "0" marks an empty slot and is not looked up.
        if (uuid == "0" || CardManager::shared()->getCard_uId(uuid)) continue;
        log("카드없다 버그임");
        log("_clone is NULL!!! %s 와 같은 uuid의 카드가 존재하지않습니다.", slot.name);
        // The exchange empties the slot and hands over the old id in one step, so setCardUsed
        // still learns which card to release.
        setCardUsed(std::exchange(uuid, "0"), false, {.dispensable = true});
        Query("update_floor?")
            .user()
            .add("floor_num", record.floor_num)
            .add(slot.column, 0)
            .send({.guard = true});
    }
}

} // namespace

void createVozaziCounter(GameFloor& shop) {
    FloorData* record = FloorDataManager::shared()->getFloorData_level(shop.getLevel());
    // Has to come before lookFor, so that the figure is chosen after lost cards have left the
    // record.
    if (record && session().isOwner) emptyLostSlots(*record);
    shop.objectLayer()->put(make<Clerk>(lookFor(shop)),
                            {.at = {200, 80}, .z = 12, .tag = Furnishing::clerkTag});
}

void repairCardSlots(GameFloor& shop) {
    FloorData* record = FloorDataManager::shared()->getFloorData_level(shop.getLevel());
    if (!record || !shop.isVozaziFloor()) return;
    // Taken as a copy, because emptyLostSlots changes the record in place. Only a change of the
    // seller's slot leads to checkUsableItem; the other slot is emptied without it.
    const std::string seller = record->shop_card_id;
    emptyLostSlots(*record);
    if (record->shop_card_id != seller) shop.checkUsableItem();
}

void dressClerk(GameFloor& shop) {
    Clerk* old = clerkOf(shop);
    const Look look = lookFor(shop);
    // An unchanged look leaves the figure alone, so this may be called after any change.
    if (!old || old->outfit == look) return;
    old->remove();
    shop.objectLayer()
        ->put(make<Clerk>(look), {.at = old->position(), .z = old->z(), .tag = old->tag()})
        ->setVisible(old->visible());
}

void showClerk(GameFloor& shop, bool visible) {
    if (Clerk* clerk = clerkOf(shop)) clerk->setVisible(visible);
}
