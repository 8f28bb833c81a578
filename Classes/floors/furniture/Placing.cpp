/*
 * Carries edits of furniture into the records: placing, swapping, storing, selling, and mending
 * links and places that don't agree. Functions take the item by value, change that copy and send
 * chosen fields of it through items::update. A link between counter and rider has two halves, one
 * in each record, and both must be written. displace and mount write the item's own half into the
 * caller's copy only, so confirmPlace and settleBought have to send that copy after them.
 */
#include "Classes/floors/furniture/Placing.h"

#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/design/Collection.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Badges.h"
#include "Classes/data/rules/Items.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/furniture/Pieces.h"
#include "Classes/floors/furniture/StandTags.h"

using enum items::Field;

namespace {

// Copies, since every change moves the lists.
using Piece = std::optional<ItemData>;
Piece copyOf(const ItemData* item) { return item ? Piece(*item) : std::nullopt; }
Piece placed(std::string_view uuid) { return copyOf(placedItem(uuid)); }
Piece riderOf(const ItemData& counter) { return copyOf(placedRider(counter)); }

void send(const ItemData& item, items::Fields fields) { items::update(item, fields, {.guard = true}); }
void sendPlace(const ItemData& item) { send(item, {stage, tag, posx, posy, flip, cur_val, max_val}); }

// Writes one half of a link; the caller sees to the other.
void link(ItemData item, const std::string& partner) {
    item.max_val = partner;
    send(item, {tag, max_val});
}

ItemData emptied(ItemData item) {
    item.max_val = "0";
    item.cur_val = item.comp_time = 0;
    return item;
}

// Stage 0 stands for the inventory, and repairPlaces relies on it to pass over what it has just
// put away.
ItemData stored(ItemData item) {
    item.stage = item.posx = item.posy = item.flip = 0;
    item.in_use = item.visit_shown = item.display_check = false;
    if (item.isFoodStand()) item.tag = getSelldisplay(item.tag);
    return emptied(std::move(item));
}

// Goes by the rider's half alone, so the counter is found even if it names another piece or none.
Piece counterOf(const ItemData& rider) {
    const Piece counter = placed(rider.max_val);
    return isRider(rider) && counter && counter->isDisplayStand() ? counter : std::nullopt;
}

// Those who sit on it or at it.
void unseatGuests(GameFloor& storey, const ItemData& item) {
    if (kindOf(item) == PieceKind::chair && item.in_use) storey.removeChairPersonCheck(item.uuid);
    if (kindOf(item) != PieceKind::table) return;
    for (const int side : {-1, 1}) {
        const Piece chair =
            copyOf(storey.furniture().grid().at(PieceKind::chair, {item.posx + side, item.posy}));
        // A chair left of the table must have flip 1 to face it, one on the right flip 0. A chair
        // that is turned away keeps its guest.
        if (chair && chair->flip == (side < 0)) storey.removeChairPersonCheck(chair->uuid);
    }
}

void tellOfMove(GameFloor& storey, const ItemData& before, const ItemData& now) {
    // Has to run while the records still show the old place, because the rider and the chairs are
    // looked up there. Moving the counter under the cashier counts as moving the cashier; a mere
    // flip leaves the cashier's people alone.
    const bool moved = cellOf(before) != cellOf(now);
    const Piece rider = riderOf(before);
    if (moved && (before.isCashier() || (rider && rider->isCashier()))) storey.removeCasherPersonCheck();
    if (moved || before.flip != now.flip) unseatGuests(storey, before);
}

// The rival goes to that cell, or without one into the inventory. Its rider stays, and is the item's then.
void displace(GameFloor& storey, ItemData& item, std::optional<Cell> swapTo) {
    const Piece rival = copyOf(storey.furniture().grid().rivalOf(item));
    if (!rival) return;
    // A counter moved from column 4 to column 2 sends the one it finds there to column 4. That one
    // leaves empty, since its rider stays behind.
    if (swapTo) {
        ItemData swapped = emptied(*rival);
        moveTo(swapped, *swapTo);
        send(swapped, {tag, posx, posy, max_val});
    } else {
        putAway(*rival);
    }
    // The copy of the rival still names its rider, although the rival's record has just been
    // emptied. The rider's half of the new link is sent here, the item's half waits in the
    // caller's copy.
    if (const Piece rider = riderOf(*rival)) {
        link(*rider, item.uuid);
        item.max_val = rider->uuid;
    }
}

void mount(GameFloor& storey, ItemData& rider) {
    const Piece counter = copyOf(storey.furniture().grid().at(PieceKind::counter, cellOf(rider)));
    if (!counter) return;
    // Two requests for one counter might overtake each other.
    if (const Piece before = counterOf(rider); before && before->uuid != counter->uuid) link(*before, "0");
    // The counter's half is sent at once; the rider's must be sent by the caller.
    link(*counter, rider.uuid);
    rider.max_val = counter->uuid;
}

} // namespace

void reportSale(std::string_view sold, int count) {
    // The conditions don't exclude each other: selling m_bowling_poster001 counts for 558143,
    // 558144 and 558251.
    const std::pair<int, bool> conditions[] = {
        {558040, sold.starts_with("m_swimming_tube")}, {558041, sold.starts_with("m_swimming_table")},
        {558142, sold == "m_bowling_monitor001"},      {558143, sold == "m_bowling_poster001"},
        {558144, !sold.starts_with("m_golf")},         {558251, true},
    };
    for (const auto& [condition, met] : conditions)
        if (met) quests::count(condition, count);
}

void putAway(ItemData item) {
    item.wish_list = 0;
    sendPlace(stored(std::move(item)));
}

void confirmPlace(GameFloor& storey, ItemData item) {
    const Piece before = placed(item.uuid);
    if (before) {
        tellOfMove(storey, *before, item);
        item.in_use = placed(item.uuid)->in_use; // whoever has left may have said so
    }
    // A piece from the inventory has no old cell to offer, so its rival is put away instead of
    // changing places.
    displace(storey, item, before ? std::optional(cellOf(*before)) : std::nullopt);
    if (isRider(item)) mount(storey, item);
    sendPlace(item);
    // A counter takes its rider along, also one that displace has just handed to it: that rider's
    // record names the item by now, as riderOf demands.
    if (Piece rider = riderOf(item)) {
        moveTo(*rider, cellOf(item));
        sendPlace(*rider);
    }
}

void settleBought(GameFloor& storey, ItemData item) {
    if (isRider(item)) {
        mount(storey, item);
        // mount has filled in max_val if there was a counter, and the rider's place is in its
        // record already, so the link is all that is sent.
        return link(item, item.max_val);
    }
    displace(storey, item, std::nullopt);
    // A bought counter is linked here when displace has handed it a rider. Without one there is
    // nothing to add to the new record.
    if (isLinked(item)) sendPlace(item);
}

void storePiece(GameFloor& storey, ItemData item) {
    unseatGuests(storey, item);
    // The counter must be found before the item is emptied, for that wipes the max_val which leads
    // to it.
    if (const Piece counter = counterOf(item)) send(emptied(*counter), {tag, max_val, cur_val, comp_time});
    item.num = numFurniture;
    send(stored(std::move(item)), {stage, num, tag, posx, posy, flip, cur_val, max_val, comp_time});
}

bool sellPiece(GameFloor& storey, ItemData item, int gold) {
    // Guests and counter are touched only if the cache knows the piece, so that a sale refused for
    // that reason leaves them as they were.
    if (Cabinet::shared()->is_accessed_Key_furniture_data(item.uuid)) {
        unseatGuests(storey, item);
        if (Piece counter = counterOf(item)) {
            counter->max_val = "0";
            items::update(*counter, {tag, max_val});
        }
    }
    // Gold and quests wait for the removal to succeed; a refused one pays nothing.
    if (!items::remove(item)) return false;
    session().updateLabel(gold);
    reportSale(item.tag);
    return true;
}

bool repairLink(ItemData counter) {
    if (!counter.isDisplayStand() || !isLinked(counter) || riderOf(counter)) return false;
    const Piece above = placed(counter.max_val);
    // The named piece stands in this very cell and merely lacks its half of the link. Writing that
    // half is enough, and the counter keeps its own.
    if (above && above->stage == counter.stage && cellOf(*above) == cellOf(counter) && !counterOf(*above)) {
        link(*above, counter.uuid);
        return true;
    }
    // Otherwise the link is given up. A named piece that lies in the inventory is emptied too, so
    // that it doesn't go on naming a counter.
    if (const ItemData* rider = ItemDataManager::shared()->getItemData_inven_uuid(counter.max_val))
        send(emptied(*rider), {max_val, cur_val, comp_time});
    send(emptied(std::move(counter)), {tag, max_val, cur_val, comp_time});
    return true;
}

// Where only one of the two can be seen or used.
static bool givesWay(const ItemData& piece, const ItemData& other) {
    if (piece.stage != other.stage || piece.category != other.category || cellOf(piece) != cellOf(other))
        return false;
    // A stand with cur_val or comp_time set stays. A piece is told from itself by its address, so
    // both arguments must be elements of the same list.
    if (piece.isFoodStand()) return &piece != &other && isRider(other) && !piece.cur_val && !piece.comp_time;
    // The later one is drawn over it.
    return &piece < &other &&
           (isCovering(piece.category) || (piece.isDisplayStand() && other.isDisplayStand()));
}

static void linkToWhatItCarries(ItemData& counter, std::span<ItemData> pieces) {
    ItemData* rider = nullptr;
    // The rider that the counter already names wins over the first one found. If none stands
    // there, the counter is left as it is.
    for (ItemData& piece : pieces)
        if (isRider(piece) && piece.stage == counter.stage && cellOf(piece) == cellOf(counter) &&
            (!rider || piece.uuid == counter.max_val))
            rider = &piece;
    if (!rider) return;
    counter.max_val = rider->uuid;
    rider->max_val = counter.uuid;
}

void repairPlaces(int floor) {
    std::vector<ItemData> pieces;
    for (const ItemData* item : ItemDataManager::shared()->placedList.on(floor)) pieces.push_back(*item);
    const std::vector<ItemData> before = pieces;
    // What is put away gets stage 0 at once and no longer meets the others. So of two stands in
    // one cell, both with cur_val and comp_time 0, the first goes and the second stays.
    for (ItemData& piece : pieces)
        if (std::ranges::any_of(pieces, [&](const ItemData& other) { return givesWay(piece, other); }))
            piece = stored(piece);
    // Links come after the clearing: a counter that stays can then pick up the rider of one that
    // lay beneath it and has gone.
    for (ItemData& piece : pieces)
        if (piece.stage && piece.isDisplayStand()) linkToWhatItCarries(piece, pieces);
    // The next start tries again what is refused.
    for (size_t i = 0; i < pieces.size(); ++i)
        if (pieces[i] != before[i])
            items::update(pieces[i], {stage, tag, posx, posy, flip, cur_val, max_val}, {.dispensable = true});
}

void noteCollected(std::string_view itemTag) {
    constexpr size_t announced = shownCollectionSets * 4;
    auto& collected = ItemDataManager::shared()->collectionItemBool;
    for (size_t entry = 0; entry < std::min(announced, collected.size()); ++entry) {
        // A tag may be in the table more than once; each such entry is then noted and announced.
        // One that is noted already stays silent.
        if (collectionTagTable[entry] != itemTag || collected[entry]) continue;
        session().enqueue_alert_message(textOf("collection_new_item"), int(Badge::Collection));
        collected[entry] = true;
    }
}
