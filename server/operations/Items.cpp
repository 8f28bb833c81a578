#include "server/Home.h"
#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Rooms.h"

#include <algorithm>

namespace server {

static const std::vector<Record>& catalogue() { return records("server/items.txt"); }

std::string inventory(Call& call) {
    static const auto byTag = [] {
        std::map<std::string, const Record*> items;
        for (const Record& item : catalogue()) items.emplace(item.at("tag"), &item);
        return items;
    }();
    std::string answer;
    for (const auto& [uuid, owned] : home(call).tables["items"]) {
        Record item = owned;
        if (const auto known = byTag.find(item["tag"]); known != byTag.end())
            item.merge(Record(*known->second));
        answer += row(item, {"", "uuid", "", "tag", "num", "stage", "posx", "posy", "flip", "wish_list",
                             "cur_val", "max_val", "comp_time", "atlas", "category", "width", "attraction",
                             "spending", language(call)});
    }
    return answer;
}

static std::string shop(Call& call) {
    std::string answer;
    for (const Record& item : catalogue())
        answer +=
            row(item, {"", "tag", language(call), "category", "diamonds", "gold", "resale", "attraction",
                       "spending", "level", "theme", "width", "atlas", "", "", "", "", "animated", "sold"});
    return answer;
}

static const Answers sale{Kind::Game, "shop_info", shop};
static const Answers all{Kind::Game, "inventory_all", inventory};
static const Answers insert{Kind::Game, "insert_inventory", insertInto("items")};
static const Answers update{Kind::Game, "update_inventory", updateIn("items")};
static const Answers remove{Kind::Game, "delete_inventory", deleteFrom("items")};

} // namespace server
