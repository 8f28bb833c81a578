/*
 * Sends changes of the player's items to the server and applies them to the cache, and hands out
 * new items. A request is built from a whole `ItemData`, but carries just the chosen fields.
 * `insert` and `deliver` store the item when the server has answered, while `update` and `remove`
 * change the cache at once. Clothes that are owned already become a mail worth their price, and a
 * refused gift becomes a mail with the item. Cards are marked as used in the same manner: request,
 * memory, cache.
 */
#include "Classes/data/rules/Items.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/ErrorLog.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Purchase.h"

#include <algorithm>

namespace items {

// The value of a `Field` is the index into this table, so a new field needs the same position in
// the enum and here. The uuid is sent whatever the fields are.
static Query query(const char* operation, const ItemData& item, Fields fields) {
    using std::to_string;
    // By Field.
    const std::pair<const char*, std::string> values[] = {
        {"user_id", StoreVal::shared()->kakaoId},
        {"tag", item.tag},
        {"num", to_string(item.num)},
        {"stage", to_string(item.stage)},
        {"posx", to_string(item.posx)},
        {"posy", to_string(item.posy)},
        {"flip", to_string(item.flip)},
        {"wish_list", to_string(item.wish_list)},
        {"cur_val", to_string(item.cur_val)},
        {"max_val", item.max_val},
        {"comp_time", to_string(item.comp_time)},
    };
    Query query = Query(operation).add("uuid", item.uuid);
    for (Field field : fields) query.add(values[field].first, values[field].second);
    return query;
}

void insert(ItemData item, Fields fields, RequestOptions options) {
    options.ofBuilding = true;
    // The item is captured by value, as the answer comes after this call has returned. The
    // caller's `done` finds it already in the cache.
    options.done = [item, done = std::move(options.done)](const std::string& body) {
        Cabinet::shared()->insert_furniture_data(item);
        if (done) done(body);
    };
    query("insert_inventory?", item, fields).send(std::move(options));
}

void update(ItemData item, Fields fields, RequestOptions options) {
    query("update_inventory?", item, fields).send(std::move(options));
    ItemDataManager& lists = *ItemDataManager::shared();
    // Stage 0 means the inventory, other stages a floor. The search goes to the list where the
    // item no longer belongs: one taken from floor 2 to stage 0 is still in `placedList`, so it is
    // deleted there and inserted anew. A move from floor 2 to 3 finds nothing in `invenList` and
    // is a plain update.
    const ItemData* elsewhere =
        item.stage == 0 ? lists.placedList.find(item.uuid) : lists.invenList.find(item.uuid);
    if (!elsewhere) return Cabinet::shared()->update_furniture_data(item);
    // The record may be the changed one itself, so its own floor does not tell where it is listed.
    Cabinet::shared()->delete_furniture_data(item.uuid, item.stage == 0);
    Cabinet::shared()->insert_furniture_data(item);
}

bool remove(ItemData item, RequestOptions options) {
    if (!Cabinet::shared()->is_accessed_Key_furniture_data(item.uuid)) {
        showCacheError();
        return false;
    }
    // No fields are needed, since the uuid alone names the row.
    query("delete_inventory?", item, {}).insist(std::move(options));
    Cabinet::shared()->delete_furniture_data(item.uuid, item.stage);
    return true;
}

bool isClothing(std::string_view tag) {
    static constexpr std::string_view kinds[] = {"top_", "face_", "hair_", "bottoms_", "shoes_", "set_"};
    return std::ranges::any_of(kinds, [&](std::string_view kind) { return tag.starts_with(kind); });
}

// Clothes get the player's gender as their category in place of the definition's. Each copy has a
// uuid of its own, so two of the same tag stay apart.
static ItemData copyOf(const ItemData& definition, bool clothes) {
    return {.tag = definition.tag,
            .atlas = definition.atlas,
            .nick = definition.nick,
            .uuid = StoreVal::shared()->get_client_uuid(),
            .category = clothes ? StoreVal::shared()->gender : definition.category,
            .width = definition.width,
            .attraction = definition.attraction,
            .spending = definition.spending,
            .num = clothes ? numAvatar : numFurniture};
}

// A price below 1 sends no mail, so a free item that is owned already brings nothing.
void refund(Price price, std::string occasion) {
    if (price.amount < 1) return;
    const int type = price.diamonds ? giftDiamonds : giftGold;
    interactions::send(interactions::mail(type, price.amount, std::move(occasion)), Keep::OnSuccess);
}

// False means an unknown tag: nothing was sent and `how.ended` isn't called. True says that the
// request is on its way, not that the item has arrived.
bool deliver(std::string_view tag, Delivery how) {
    const ItemData* definition = ItemDataManager::shared()->getItemData_All(tag);
    if (!definition) return false;
    // A "set_" tag counts as clothes if the caller says so; otherwise it is handled as furniture.
    const bool clothes = isClothing(tag) && (how.setsAreClothes || !tag.starts_with("set_"));
    const ItemData item = copyOf(*definition, clothes);

    // False for furniture, so a second piece of the same tag is stored like the first. The tag is
    // copied because this is asked again when the answer comes.
    const auto owned = [clothes, tag = item.tag] {
        return clothes && ItemDataManager::shared()->getItemData_Inven(tag);
    };
    RequestOptions options = endingWith(how.ended);
    // What is owned already comes as its price, also during a visit. Of two gifts of the same clothes, the
    // one that is answered first is kept.
    const bool refunds = owned();
    options.ofBuilding = !refunds;
    // The price is read now and kept, so the answer doesn't depend on `definition`. Owned clothes
    // priced at 500 diamonds lead to a mail of 500 diamonds.
    options.done = [=, price = listPriceOf(*definition)](const std::string&) {
        if (refunds || owned())
            refund(price, occasion::alreadyOwned);
        else
            Cabinet::shared()->insert_furniture_data(item);
        if (how.ended) how.ended();
    };
    // The mail's content carries the tag in place of the clock, which tells what item it holds.
    options.refused = [tag = item.tag] {
        InterActionData again = interactions::mail(giftItem, 1, occasion::sentAgain);
        again.content = tag;
        interactions::send(again, Keep::OnSuccess);
    };
    query("insert_inventory?", item, allFields).send(std::move(options));
    return true;
}

} // namespace items

// The cache is written from the card as it stands after `setUsed`, so that call has to come first.
// For a card that isn't found the request still goes out, and the cache stays as it is.
void setCardUsed(std::string uuid, bool used, RequestOptions options) {
    Query("update_user_card?").add("uuid", uuid).add("used", used).send(std::move(options));
    CardManager::shared()->setUsed(uuid, used);
    if (const Card* card = CardManager::shared()->getCard_uId(uuid))
        Cabinet::shared()->update_card_data(*card);
}
