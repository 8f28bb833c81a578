#include "Classes/data/rules/Deliveries.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/data/design/Ingredients.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Items.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/data/rules/Session.h"
#include "Classes/data/rules/Stock.h"
#include "Classes/platform/Platform.h"

#include <algorithm>

namespace deliveries {
namespace {

constexpr int slotLevels[] = {0, 6, 10, 20, 30, 40, 50};
// By a card's grade and its strengthening.
constexpr int cardAmountTable[5][6] = {
    {18, 20, 22, 24, 26, 28},       {70, 80, 90, 100, 110, 120},      {220, 250, 280, 310, 340, 370},
    {440, 500, 560, 620, 680, 740}, {660, 750, 840, 930, 1020, 1110},
};
constexpr int upgradePrices[Courier::topGrade] = {0, 30, 100};

const std::string noCard = "0";

StoreVal& player() { return *StoreVal::shared(); }

void questCheck(const Delivery& ordered) {
    if (isNPCSlot(ordered.slot)) {
        quests::count(condition::anyByCourier);
        quests::count(condition::anyByCourier2);
        if (ordered.kind == eIngredientBread) quests::count(condition::breadByCourier);
        if (ordered.kind == eIngredientFruit) quests::count(condition::fruitByCourier);
        if (ordered.kind == eIngredientCoffee) quests::count(condition::coffeeByCourier);
    }
    quests::count(condition::ingredientOrdered(ordered.kind));
    quests::count(condition::anyIngredientOrdered);
}

void check_quest_ingredient_order(int kind) {
    if (ingredientKind(kind)) quests::count(condition::ingredientReceived(kind));
    quests::count(condition::anyIngredientReceived);
}

void ingredient_push_alarm(const std::string& uuid, const IngredientKind& kind, int seconds) {
    if (!player().ingredientAlarm) return;
    const std::string body = textOf("ingredient_notice_arrive_2", {{"@@@", textOf(kind.nameTag())}});
    callActivity("receiveIngredient", {uuid, textOf("notification_title1"), body, seconds});
}

void cancelAlarm(const std::string& uuid) { callActivity("cancelAlarm", {uuid}); }

// Each request about the couriers is answered with all that there is to know of them.
void askOfCouriers(const Query& query, std::function<void()> known = nullptr, Doubt doubt = {},
                   std::function<void()> failed = nullptr) {
    query.send({.guard = true,
                .doubt = std::move(doubt),
                .done =
                    [known = std::move(known)](const std::string& body) {
                        if (const auto lines = splitLines(body); lines.size() >= 6) {
                            for (const Courier& courier : couriers) {
                                player().*courier.grade = toNumber(lines[courier.line]);
                                player().*courier.time = toNumber(lines[courier.line + 1]);
                            }
                            session().recordChanged();
                        }
                        if (known) known();
                    },
                .failed = std::move(failed)});
}

void changeDeliveriesLeft(const char* operation, int slot, std::function<void()> changed = nullptr) {
    const auto undone = [line = courierIn(slot)->line + 1,
                         left = get_npc_time(slot)](const std::string& body) {
        const auto lines = splitLines(body);
        return lines.size() >= 6 && toNumber(lines[line]) == left;
    };
    Query change = Query(operation).user();
    for (const Courier& courier : couriers) change.add(courier.field("time"), courier.slot == slot);
    askOfCouriers(change, std::move(changed), {Query("get_npc_counts?").user().text(), undone});
}

void setSlot(int slot, const std::string& uuid) {
    player().m_Ingredient.cardSlots[slot - 1] = uuid;
    Cabinet::shared()->update_ingredient_data(player().m_Ingredient);
    Query("update_ingredient_card?")
        .user()
        .add("card_slot_" + std::to_string(slot), uuid)
        .send({.refusal = Refusal::FirstLine});
}

} // namespace

// --- The slots

int openSlotCount() {
    return int(std::ranges::count_if(slotLevels, [](int level) { return player().Level >= level; }));
}

int slotOpenedAt(int playerLevel) {
    const int* row = std::ranges::find(slotLevels, playerLevel);
    return row == std::end(slotLevels) ? 0 : int(row - slotLevels) + 1;
}

std::vector<int> slots() {
    std::vector<int> all;
    for (const Courier& courier : couriers) all.insert(all.begin(), courier.slot);
    for (int slot = openSlotCount(); slot > 0; --slot) all.push_back(slot);
    return all;
}

const Card* get_slotnum_Card(int slot) {
    const auto& uuids = player().m_Ingredient.cardSlots;
    if (slot < 1 || slot > int(uuids.size()) || uuids[slot - 1] == noCard) return nullptr;
    return CardManager::shared()->getCard_uId(uuids[slot - 1]);
}

void assignCard(int slot, const std::string& uuid) {
    if (const Card* before = get_slotnum_Card(slot)) setCardUsed(before->uuid, false);
    if (!uuid.empty()) setCardUsed(uuid, true);
    setSlot(slot, uuid.empty() ? noCard : uuid);
}

void repairSlots() {
    for (int slot = 1; slot <= openSlotCount(); ++slot)
        if (player().m_Ingredient.cardSlots[slot - 1] != noCard && !get_slotnum_Card(slot))
            setSlot(slot, noCard);
}

// --- What one order brings

Offer offerOf(const Card& card) {
    const auto& amounts = cardAmountTable[std::clamp<int>(card.gradeNumber(), normalGrade, royalGrade) - 1];
    return {card.name, Delivery::secondsOfGrade(card.gradeNumber()),
            amounts[std::clamp(card.strengthenNum, 0, topLevel)]};
}

std::optional<Offer> offerOf(int slot) {
    if (const Card* card = get_slotnum_Card(slot)) return offerOf(*card);
    const int grade = get_npc_grade(slot);
    if (grade < 1) return {};
    return Offer{get_npc_nickname(slot), get_npc_delivery_time(slot), courierAmount(slot, grade)};
}

int courierAmount(int courier, int grade) {
    return grade < 0 || grade > Courier::topGrade ? 0 : courierIn(courier)->amounts[grade];
}

bool canDeliver(int slot) { return offerOf(slot) && (!isNPCSlot(slot) || get_npc_time(slot) > 0); }

bool isUnlocked(int kind) {
    const IngredientKind* ingredient = ingredientKind(kind);
    for (int storey = 1; ingredient && storey <= mostStoreys; ++storey) {
        const FloorData* floor = FloorDataManager::shared()->getFloorData_level(storey);
        if (floor && ingredient->usedBy(floor->floor_kind)) return true;
    }
    return false;
}

// --- Orders

std::optional<Delivery> in(int slot) {
    for (const Delivery& delivery : allWork<Delivery>())
        if (delivery.slot == slot) return delivery;
    return {};
}

Ordered order(int slot, int kind, bool held) {
    const IngredientKind* ingredient = ingredientKind(kind);
    if (!ingredient || !canDeliver(slot) || in(slot)) return Ordered::no;
    const Offer offer = *offerOf(slot);
    const Purchase goods{.price = Price::gold(offer.price())};
    if (goods.refusal()) return Ordered::lackOfGold;

    goods.pay();
    const Delivery delivery{.slot = slot, .kind = kind, .amount = offer.amount, .isHeld = held};
    const InterActionData record = delivery.record();
    // Not by the session's queue: the slot is busy from this moment on.
    Cabinet::shared()->insert_interaction_data(record);
    RequestOptions options{.refused = [refund = goods.refundByMail(), uuid = record.uuid] {
        refund();
        cancelAlarm(uuid);
    }};
    if (isNPCSlot(slot))
        options.done = [slot](const std::string&) { changeDeliveriesLeft("update_npc_counts_minus?", slot); };
    interactions::send(record, Keep::Never, std::move(options));
    if (!held) ingredient_push_alarm(record.uuid, *ingredient, offer.seconds);
    questCheck(delivery);
    return Ordered::yes;
}

int overflowOf(const Delivery& delivery) {
    const int beyond = stock::count(delivery.kind) - stock::limit + delivery.amount;
    return std::clamp(beyond, 0, std::max(delivery.amount, 0));
}

bool receive(const Delivery& delivery) {
    if (!interactions::cached(delivery.uuid)) return false;
    const auto stored = interactions::redeem(delivery.uuid);
    const int fitting = delivery.amount - overflowOf(delivery);
    fitting > 0 ? stock::change({{delivery.kind, fitting}}, stored) : stored();
    tellQuests(stock::reports());
    check_quest_ingredient_order(delivery.kind);
    return true;
}

bool stop(const Delivery& delivery) {
    if (!interactions::end(delivery.uuid)) return false;
    cancelAlarm(delivery.uuid);
    return true;
}

// The order stays until the courier has his trip back.
bool cancel(const Delivery& delivery) {
    if (!interactions::cached(delivery.uuid)) return false;
    const auto returned = interactions::redeem(delivery.uuid);
    isNPCSlot(delivery.slot) ? changeDeliveriesLeft("update_npc_counts_plus?", delivery.slot, returned)
                             : returned();
    cancelAlarm(delivery.uuid);
    quests::count(condition::orderCancelled);
    return true;
}

bool finish(const Delivery& delivery, int diamonds) {
    constexpr int64_t longerThanAny = 16000; // seconds
    const Purchase haste{.price = Price::cash(diamonds)};
    if (haste.refusal()) return false;
    haste.pay();
    quests::count(condition::deliveredAtOnce);
    interactions::setContent(delivery.uuid, std::to_string(delivery.start - longerThanAny),
                             {.refused = haste.refundByMail()});
    cancelAlarm(delivery.uuid);
    return true;
}

// --- The couriers

void set_npc_grade(int type, int grade) {
    if (const Courier* courier = courierIn(type)) player().*courier->grade = grade;
}

void set_npc_time(int type, int time) {
    if (const Courier* courier = courierIn(type)) player().*courier->time = time;
}

int get_npc_grade(int type) { return isNPCSlot(type) ? player().*courierIn(type)->grade : 0; }
int get_npc_time(int type) { return isNPCSlot(type) ? player().*courierIn(type)->time : 0; }
int get_npc_delivery_time(int type) { return isNPCSlot(type) ? courierIn(type)->seconds : 0; }
std::string get_npc_nickname(int type) { return isNPCSlot(type) ? textOf(courierIn(type)->nameTag()) : ""; }

void count_NPC(std::function<void()> known, std::function<void()> failed) {
    askOfCouriers(Query("get_npc_counts?").user(), std::move(known), {}, std::move(failed));
}

int upgradePrice(int courier) {
    return upgradePrices[std::clamp(get_npc_grade(courier), 0, Courier::topGrade - 1)];
}

bool upgrade(int courier, std::function<void()> stored) {
    const Purchase promotion{.price = Price::cash(upgradePrice(courier))};
    if (promotion.refusal()) return false;
    promotion.pay();
    const int grade = get_npc_grade(courier) + 1;
    set_npc_grade(courier, grade);
    Query("update_user_info?")
        .user()
        .add(courierIn(courier)->field("grade"), grade)
        .send({.guard = true,
               .done =
                   [stored = std::move(stored)](const std::string&) {
                       if (stored) stored();
                   },
               .refused = promotion.refundByMail()});
    return true;
}

} // namespace deliveries
