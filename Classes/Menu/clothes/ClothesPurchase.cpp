/*
 * Turns the ticked rows of a buy list into requests to the server, and dresses the player once
 * they are answered. buyClothes takes the price and makes an Order that lives only for the call.
 * The Order unmarks what was worn, sends an insert for each bought item and leaves the resulting
 * outfit in a Delivery, which the callbacks share. The last answer sends the player's record, sets
 * the outfit and runs the caller's function.
 */
#include "Classes/Menu/clothes/ClothesPurchase.h"

#include "Classes/Menu/clothes/Fitting.h"
#include "Classes/Menu/clothes/Wardrobe.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/Outfit.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/rules/Items.h"

#include <algorithm>
#include <memory>

using enum ClothingKind;

std::optional<Lack> lackFor(const BuyList& list) {
    if (const auto lack = Purchase{list.diamonds()}.refusal()) return lack;
    return Purchase{list.gold()}.refusal();
}

namespace {

// The requests of one purchase.
class Order {
public:
    Order(const BuyList& list, std::function<void()> worn);
    void send();

private:
    // Shared by the requests that are under way.
    struct Delivery {
        Look outfit;
        std::function<void()> worn;
        int missing = 1; // the order itself, until all of it is sent
        // Goes out last, or the player would wear what the server has refused.
        Query record = Query("update_user_info?").user();

        void arrived();
    };

    void buySet(const Garment& set);
    void buySingles();
    // The new item, or none where its row is missing or not ticked.
    const Garment* replace(ClothingKind kind, bool logsStart = true);
    void insert(const Garment& garment, bool logsStart = true);
    void report(const ClothesPart& part);

    const BuyList& list_;
    const std::shared_ptr<Delivery> delivery_;
};

// What is worn afterwards follows from what is paid for, whatever else has been tried on.
Look outfitAfter(const BuyList& list) {
    // Starts from the player's look, not the figure's, so an unticked row leaves no trace. A set
    // goes on first, and hair ticked with it is then judged against that set instead of the one
    // worn before.
    Look look = playerLook();
    for (const ClothingKind kind : {Set, Hair, Face, Top, Bottoms, Shoes})
        if (const Garment* garment = list.ticked(kind)) look = dressedIn(look, *garment);
    return look;
}

// Buying top_004 counts for both 553810 and 553811, any other top only for 553810.
void countForQuests(const Garment& garment) {
    const auto& [any, wanted, tags] = garment.part->quests;
    quests::count(any);
    if (std::ranges::count(tags, garment.record.tag)) quests::count(wanted);
}

void noteSet(const std::string& set) {
    StoreVal::shared()->equippedSetItem = !set.empty();
    StoreVal::shared()->setItemTag = set;
}

Order::Order(const BuyList& list, std::function<void()> worn)
    : list_(list), delivery_(std::make_shared<Delivery>(Delivery{outfitAfter(list), std::move(worn)})) {}

void Order::send() {
    if (const Garment* set = list_.ticked(Set))
        buySet(*set);
    else
        buySingles();
    // Gives back the 1 that missing began with. With a top and shoes it goes 1, 2, 3 while
    // sending, 2 here, and 0 at the second answer. An answer that came during the sending could
    // not finish the order early.
    delivery_->arrived();
}

void Order::buySet(const Garment& set) {
    // The old marks go first because the new item is inserted already marked as worn.
    for (const ClothingKind kind : {Top, Bottoms, Shoes, Set}) wardrobe::findBefore(partOf(kind));
    insert(set);
    // A set has no key in the player's record, so its three pieces are reported instead.
    for (const ClothingKind kind : setPieces) report(partOf(kind));
    noteSet(set.record.tag);
    // The set's insert has already begun the purchase in the log; hair and face bought with it
    // only complete theirs.
    for (const ClothingKind kind : {Hair, Face}) replace(kind, false);
}

void Order::buySingles() {
    replace(Face);
    // True when the bought clothes push out the set that is worn now, such as a single top, or
    // hair that the set would cover.
    const bool setComesOff = setOf(playerLook()) != setOf(delivery_->outfit);
    if (setComesOff) {
        wardrobe::findBefore(partOf(Set));
        noteSet({});
    }
    replace(Hair);
    for (const ClothingKind kind : setPieces) {
        if (const Garment* bought = replace(kind)) {
            if (!setComesOff) countForQuests(*bought);
        } else if (const auto basic = wardrobe::basicItem(partOf(kind)); basic && setComesOff) {
            // Nothing was bought for this slot, so the basic item fills the gap. Whoever wears a
            // set and buys a top gets basic bottoms and shoes marked, the same ones that dressedIn
            // put into the outfit.
            wardrobe::markWorn(*basic, true);
        }
    }
}

// The result points into the buy list, so it is good only as long as that list.
const Garment* Order::replace(ClothingKind kind, bool logsStart) {
    const Garment* garment = list_.ticked(kind);
    if (!garment) return nullptr;
    wardrobe::findBefore(*garment->part);
    insert(*garment, logsStart);
    report(*garment->part);
    return garment;
}

void Order::insert(const Garment& garment, bool logsStart) {
    const auto& sold = garment.record;
    const ItemData item{.tag = sold.tag,
                        .atlas = sold.atlas,
                        .nick = sold.name,
                        .uuid = StoreVal::shared()->get_client_uuid(),
                        .category = StoreVal::shared()->gender,
                        .width = sold.value3,
                        .attraction = sold.pulling,
                        .spending = sold.spending,
                        .num = numAvatar,
                        .max_val = "100"};
    const Purchase logged{.price = garment.price(), .log = item.tag, .uuid = item.uuid};
    // Counted before the request goes out. A refusal never counts down, so the record, the outfit
    // and the caller's function then wait for nothing and are dropped with the last callback.
    ++delivery_->missing;
    items::insert(item, items::allFields,
                  {.done =
                       [logged, delivery = delivery_](const std::string&) {
                           logged.complete();
                           delivery->arrived();
                       },
                   .refused = logged.refundByMail()});
    if (logsStart) logged.begin();
}

void Order::report(const ClothesPart& part) {
    delivery_->record.add(part.key, delivery_->outfit.items[part.slot()]);
}

void Order::Delivery::arrived() {
    if (--missing > 0) return;
    record.send({.guard = true});
    wardrobe::setOutfit(outfit);
    // The function is moved out before it runs, so that whatever it has captured is released right
    // after the call.
    if (worn) std::exchange(worn, nullptr)();
}

} // namespace

// Ask lackFor first, as the shop page does: both prices are taken before a request is sent, and a
// refused item is refunded by mail.
void buyClothes(const BuyList& list, std::function<void()> worn) {
    Purchase{list.diamonds()}.take();
    Purchase{list.gold()}.take();
    Order(list, std::move(worn)).send();
}
