/*
 * Keeps the sprites of one storey in step with its furniture records. The records and the pending
 * pieces are the source, and `shown_` holds a sprite and perhaps a bubble for each uuid.
 * `checkUsableItem` runs the whole chain: it corrects the stands' tags, lets `putItems` create,
 * move and drop sprites, and then sets marks and bubbles on them. The piece in `lifted_` is left
 * out of this, as the editor moves its sprite itself.
 */
#include "Classes/floors/furniture/Furnishing.h"

#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Items.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Bubbles.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/furniture/StandTags.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/actions/Action.h"
#include "engine/system/Device.h"

#include <algorithm>

using namespace engine;

static auto placedOn(const GameFloor& storey) {
    return ItemDataManager::shared()->placedList.on(storey.getLevel());
}

// `locks` is declared before `storey_` and so is built first; that is why it takes the parameter
// and not the member. The storey needs its object layer by then.
Furnishing::Furnishing(GameFloor& storey) : locks(*storey.objectLayer()), storey_(storey) {
    locks.extendingCheck(storey.getExtending());
}

// --- What stands here

PlacementGrid Furnishing::grid() const {
    return {
        storey_.getLevel(), storey_.getVozazi(), storey_.getExtending(), placedOn(storey_), pending, lifted_};
}

// Sorts riders first, because false comes before true, then by row and by column.
static auto orderOf(const ItemData* item) { return std::tuple(!isRider(*item), item->posy, item->posx); }

std::vector<ItemData*> Furnishing::pieces(PieceKind kind) const {
    std::vector<ItemData*> found;
    for (ItemData* item : placedOn(storey_))
        if (item->category == categoryFloor && kindOf(*item) == kind) found.push_back(item);
    std::ranges::stable_sort(found, {}, orderOf);
    return found;
}

ItemData* Furnishing::cashier() const {
    return ItemDataManager::shared()->getItemData_Floor("Casher", storey_.getLevel());
}

// The sprite stays owned by `shown_`, so the pointer is good only until `putItems` drops that
// entry. Null for a uuid that isn't shown.
FurnitureSprite* Furnishing::spriteOf(std::string_view uuid) const {
    const auto found = shown_.find(uuid);
    return found == shown_.end() ? nullptr : found->second.sprite.get();
}

const ItemData* Furnishing::pieceAt(Vec2 place, int category) const {
    const ItemData* first = nullptr;
    for (const ItemData* placed : placedOn(storey_)) {
        const ItemData& item = *placed;
        if (item.category != category) continue;
        const Node* sprite = spriteOf(item.uuid);
        if (sprite && sprite->box().contains(place) && (!first || orderOf(&item) < orderOf(first)))
            first = &item;
    }
    // The pending test comes after the choice, so an awaited piece in front still covers what is
    // behind it, and the answer is none rather than the next piece.
    return first && !grid().isAwaited(*first) ? first : nullptr;
}

const Card* Furnishing::seller() const {
    const std::string uuid = storey_.getCardSeller();
    return uuid == "0" ? nullptr : CardManager::shared()->getCard_uId(uuid);
}

bool Furnishing::isUsable(const ItemData& item) const {
    if (item.isFoodStand()) return canSell(item.tag, seller(), storey_.getVozazi());
    if (kindOf(item) != PieceKind::chair) return true;
    // While this chair is being moved, the edited copy counts and not the record, which still has
    // the old place.
    return grid().facesTable(lifted_ && lifted_->uuid == item.uuid ? *lifted_ : item);
}

// --- Letting the sprites follow

bool Furnishing::isCarried(const ItemData& item) const {
    // A lifted display stand takes along the piece whose uuid is in its `max_val`.
    return lifted_ &&
           (item.uuid == lifted_->uuid || (lifted_->isDisplayStand() && item.uuid == lifted_->max_val));
}

// No two pieces look quite alike.
static Color someTint() {
    const int red = dice().below(16), green = dice().below(8), blue = dice().below(4);
    // The largest sums are 240 + 15, 248 + 7 and 252 + 3, each 255, so a channel can't overflow
    // its byte.
    return {uint8_t(240 + red), uint8_t(248 + green), uint8_t(252 + blue)};
}

void Furnishing::putFurniture(const ItemData& item) {
    Shown& shown = shown_[item.uuid];
    // Marked before the early return below, or else `putItems` would drop the sprite of a carried
    // piece.
    shown.wanted = true;
    if (isCarried(item)) return;
    const int depth = depthOf(item, storey_.getVozazi());
    if (!shown.sprite) {
        // `wanted` is left out here and falls back to its default, true, so the mark set above
        // survives the assignment.
        shown = {make<FurnitureSprite>(item), nullptr, item.category};
        if (!isCovering(item.category)) shown.sprite->setColor(someTint());
        shown.sprite->shade(opacityOf(item.category));
        storey_.objectLayer()->add(shown.sprite, depth, item.uuid);
    }
    shown.sprite->show(item);
    shown.sprite->setPosition(basePoint(item) + (isRider(item) ? riderOffset(item) : Vec2{}));
    if (shown.sprite->z() != depth) shown.sprite->setZ(depth);
}

// Marks and sweeps: all entries start as unwanted, `putFurniture` marks those that still have a
// piece, and the rest lose their sprite and bubble. Calling it again without a change in the
// records alters nothing.
void Furnishing::putItems() {
    for (auto& [uuid, shown] : shown_) shown.wanted = false;
    const PlacementGrid now = grid();
    std::vector<const ItemData*> hidden;
    // A placed piece that is the rival of a pending one is not drawn, so the two don't show at
    // once.
    for (const ItemData& item : pending) hidden.push_back(now.rivalOf(item));
    for (const ItemData* item : now.placed)
        if (!std::ranges::count(hidden, item)) putFurniture(*item);
    for (const ItemData& item : pending) putFurniture(item);
    std::erase_if(shown_, [](const auto& entry) {
        const Shown& shown = entry.second;
        if (shown.wanted) return false;
        shown.sprite->remove();
        if (shown.bubble) shown.bubble->remove();
        return true;
    });
}

void Furnishing::upgradeDisplays() {
    const Card* card = seller();
    // The lists keep their order and their length meanwhile.
    for (ItemData* stand : pieces(PieceKind::stand)) {
        // With a seller the tag follows what that card knows; without one it comes from the
        // stand's present tag alone.
        const std::string tag = card ? displayTag(stand->tag, card) : getSelldisplay(stand->tag);
        if (tag == stand->tag) continue;
        stand->tag = tag;
        // The next start tries again.
        if (session().isOwner) items::update(*stand, {items::tag}, {.guard = true, .dispensable = true});
    }
}

void Furnishing::checkUsableItem() {
    // The order matters. New tags must be in the records before `putItems` picks the pictures, and
    // the loops below use `spriteOf` without a null check, so the sprites must exist by then.
    upgradeDisplays();
    putItems();
    for (const ItemData* chair : pieces(PieceKind::chair))
        spriteOf(chair->uuid)->setProhibited(!isUsable(*chair));
    for (const ItemData* stand : pieces(PieceKind::stand)) {
        const bool usable = isUsable(*stand), empty = !stand->comp_time && !stand->cur_val;
        spriteOf(stand->uuid)->setProhibited(!usable);
        // An unusable stand loses its bubble. A usable one gets it only if it is empty, the
        // session is the owner's and the interior state is off. A usable stand that is busy keeps
        // whatever bubble it has.
        if (!usable || (empty && session().isOwner))
            setReadyBubble(stand->uuid, usable && !storey_.interiorState());
    }
}

void Furnishing::loadStand() {
    const ItemData* till = cashier();
    Node* clerk = storey_.objectLayer()->child(clerkTag);
    if (!till || !clerk) return;
    clerk->setPosition(cellOf(*till).corner() + Vec2{110, 30});
    // One below the depth of the cashier's cell, so the clerk is drawn behind what stands there.
    clerk->setZ(cellOf(*till).depth() - 1);
}

// --- Ready bubbles

Node* Furnishing::readyBubble(std::string_view standUuid) const {
    const auto found = shown_.find(standUuid);
    return found == shown_.end() ? nullptr : found->second.bubble.get();
}

void Furnishing::setReadyBubble(const std::string& standUuid, bool shown) {
    const auto found = shown_.find(standUuid);
    if (found == shown_.end()) return;
    Shown& stand = found->second;
    // The old bubble goes first in either case, so that a repeated call doesn't stack a second one
    // and the new one takes the stand's present place.
    discard(stand.bubble);
    if (!shown) return;
    stand.bubble = storey_.objectLayer()->put(
        waitingBubble(), {.at = stand.sprite->position() + Vec2{0, 150}, .z = stand.sprite->z() + 1});
    stand.bubble->setVisible(storey_.objectsVisible());
}

void Furnishing::showBubbles(bool visible) {
    for (const auto& [uuid, shown] : shown_)
        if (shown.bubble) shown.bubble->setVisible(visible);
}

// --- Modes

int Furnishing::opacityOf(int category) const {
    constexpr int dimmed = 127;
    // With no mode set everything is opaque. In wall mode a tile stays at 255, since coverings are
    // never dimmed, while a table gets 127.
    return !mode_ || isCovering(category) || mode_ == editModeOf(category) ? FurnitureSprite::opaque : dimmed;
}

void Furnishing::shadeAll() {
    for (const auto& [uuid, shown] : shown_) shown.sprite->shade(opacityOf(shown.category));
}

void Furnishing::setMode(EditMode mode) {
    mode_ = mode;
    // Only sprites that exist already need this; `putFurniture` shades new ones by the same rule.
    shadeAll();
    if (mode == EditMode::furniture) storey_.checkUsableItem();
}

void Furnishing::clearMode() {
    // From here `mode()` answers furniture, but `opacityOf` tells no mode from that one and dims
    // nothing.
    mode_.reset();
    discard(gridOverlay_);
    if (storey_.managementState())
        gridOverlay_ = storey_.objectLayer()->put(sprite("Furniture/UI/Grid_Tile.png"),
                                                  {.at = {}, .anchor = byCorner, .z = 2});
    shadeAll();
    storey_.checkUsableItem();
}
