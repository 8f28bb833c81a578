/*
 * Lists what the shop sells and what a player owns, both with the help of the catalogue in
 * server/items.txt. The inventory joins an owned record to the catalogue item with the same tag;
 * changes to it go to the player's "items" table through the shared insert, update and delete
 * operations.
 */
#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Rooms.h"

namespace server {

static const std::vector<Record>& catalogue() { return records("server/items.txt"); }

std::string inventory(Call& call) {
    // Built at the first call and kept. It holds pointers into the list that records returns, so
    // that list has to stay in place. Of two items with one tag, the first counts.
    static const auto byTag = [] {
        std::map<std::string, const Record*> items;
        for (const Record& item : catalogue()) items.emplace(item.at("tag"), &item);
        return items;
    }();
    std::string answer;
    for (const auto& [uuid, owned] : call.player().tables["items"]) {
        Record item = owned;
        // merge adds just the fields that the owned record lacks, so the player's own values win.
        // It moves entries out of its source, hence the copy. An item with an unknown tag is still
        // listed with what its record holds.
        if (const auto known = byTag.find(item["tag"]); known != byTag.end())
            item.merge(Record(*known->second));
        answer += row(item, "- uuid - tag num stage posx posy flip wish_list cur_val max_val comp_time atlas "
                            "category width attraction spending " +
                                language(call));
    }
    return answer;
}

static std::string shop(Call& call) {
    const std::string columns =
        "- tag " + language(call) +
        " category diamonds gold sale attraction spending level theme width atlas - - - - animated sold";
    std::string answer;
    for (const Record& item : catalogue()) answer += row(item, columns);
    return answer;
}

static const std::string itemFields =
    "uuid user_id tag num stage posx posy flip wish_list cur_val max_val comp_time";
static const std::string purchaseFields = "user_id date type item_uuid item_tag";

static const Answers answers{Kind::Game,
                             {
                                 {"shop_info? lang", shop},
                                 {"inventory_all? user_id lang lotype", inventory},
                                 {"insert_inventory? " + itemFields, insertInto("items")},
                                 {"update_inventory? " + itemFields, updateIn("items")},
                                 {"delete_inventory? uuid user_id", deleteFrom("items")},
                                 {"insert_user_buying? " + purchaseFields, done},
                                 {"insert_user_buying_cash? " + purchaseFields, done},
                             }};

} // namespace server
