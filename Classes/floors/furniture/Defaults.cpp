/*
 * Supplies free furniture: the counter with its cashier, and the covering of new columns.
 * createStand() is a chain in which each piece is inserted only after the server has the one
 * before, then both are linked by uuid and the floor is marked as done. expandFloor() lets the
 * server create its records from a starting uuid and works out the same uuids here, so the order
 * of laying has to agree on both sides.
 */
#include "Classes/floors/furniture/Defaults.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Items.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/furniture/Furnishing.h"

using engine::Weak;

// --- The counter

// `next` runs once the server has it, while the shop stands. What an earlier try has left there will do.
static void insert(GameFloor& shop, const ItemData& item,
                   std::function<void(GameFloor&, const ItemData&)> next) {
    using namespace items;
    const PlacementGrid grid = shop.furniture().grid();
    const auto standing = std::ranges::find_if(grid.placed, [&](const ItemData* piece) {
        return piece->category == item.category && cellOf(*piece) == cellOf(item) &&
               piece->isCashier() == item.isCashier() && piece->isDisplayStand() == item.isDisplayStand();
    });
    // The piece that stands there is handed on with its own uuid, so the links name it and not the
    // new item. If an earlier try ended after the counter, this one goes straight on to the
    // cashier.
    if (standing != grid.placed.end()) return next(shop, ItemData(**standing));
    items::insert(item, {user, tag, num, stage, posx, posy, flip},
                  {.done = [shop = Weak(&shop), item, next](const std::string&) {
                      // When the shop has gone the chain ends here. The floor isn't marked yet, so
                      // a later createStand() can take it up again.
                      if (!shop || shop->gone()) return;
                      shop->putItems();
                      next(*shop.get(), item);
                  }});
}

static void link(ItemData item, const ItemData& partner) {
    using namespace items;
    // Counter and cashier each keep the other's uuid in max_val.
    item.max_val = partner.uuid;
    update(item, {stage, tag, posx, posy, flip, cur_val, max_val}, {.guard = true});
}

static void noteStandsCreated(const GameFloor& shop) {
    // Sent again at the next start: not worth an error box each time.
    Query("update_floor?")
        .user()
        .add("floor_num", shop.getLevel())
        .add("money", 1)
        .send({.dispensable = true});
    // Marked here without waiting for the answer, so that createStand() does nothing more for this
    // record.
    if (FloorData* record = FloorDataManager::shared()->getFloorData_level(shop.getLevel()))
        record->money = 1;
}

void createStand(GameFloor& shop) {
    const ItemData* definition = ItemDataManager::shared()->getItemData_All("normal_floor_underdisplay002");
    // Money other than 0 in the floor's record means that the stands have been created.
    if (shop.record().money || !shop.isVozaziFloor() || !session().isOwner || !definition) return;
    const auto placed = [level = shop.getLevel()](ItemData item) {
        item.uuid = StoreVal::shared()->get_client_uuid();
        item.num = numFurniture;
        item.stage = level;
        // Both pieces get the same cell, which is why insert() also compares isCashier() and
        // isDisplayStand() to tell them apart.
        moveTo(item, {11, 9});
        return item;
    };
    insert(shop, placed(*definition), [placed](GameFloor& withCounter, const ItemData& counter) {
        ItemData made =
            placed({.tag = "Casher", .atlas = "Furniture/Casher", .category = categoryFloor, .width = 1});
        // The cashier can name its counter from the start, but the counter learns of the cashier
        // only through link(), once that has been inserted.
        made.max_val = counter.uuid;
        insert(withCounter, made, [counter](GameFloor& withBoth, const ItemData& cashier) {
            link(counter, cashier);
            link(cashier, counter);
            noteStandsCreated(withBoth);
            withBoth.loadStand();
        });
    });
}

// --- Tiles and wallpaper

std::string uuidInBlock(std::string_view start, int index) {
    // The uuid is split after 15 digits and the index added to the first part only. Start
    // 1234567890123450042 with index 3 gives 123456789012348 and 42, joined as 12345678901234842:
    // zeros that lead the second part are lost. The min keeps substr() from throwing on a start
    // shorter than 15 digits.
    constexpr size_t digits = 15;
    return std::to_string(toNumber64(start.substr(0, digits)) + index) +
           std::to_string(toNumber64(start.substr(std::min(digits, start.size()), digits)));
}

ItemData defaultCovering(int category, int floor, Cell cell, std::string uuid) {
    const bool tile = category == categoryTile;
    const std::string tag = tile ? "normal_tile_basic007" : "normal_wallpaper_basic002";
    const ItemData* definition = ItemDataManager::shared()->getItemData_All(tag);
    return {.tag = tag,
            .atlas = tile ? "Furniture/tile_atlas" : "Furniture/wallpaper_atlas",
            .nick = definition ? definition->nick : "",
            .uuid = std::move(uuid),
            .category = category,
            .width = 1,
            .num = numFurniture,
            .stage = floor,
            .posx = cell.column,
            .posy = cell.row};
}

static void createTileAndWallpaper(int floor, std::array<int, 2> columns, const std::string& uuidStart) {
    int made = 0;
    const auto lay = [&](int category, Cell cell) {
        Cabinet::shared()->insert_furniture_data(
            defaultCovering(category, floor, cell, uuidInBlock(uuidStart, made++)));
    };
    // The order fixes the uuids: index 0 and 1 are the wallpapers of the two columns, then come
    // all tiles of the first column, then those of the second. Another order would give pieces
    // here the uuids of different pieces on the server.
    for (const int column : columns) lay(categoryWallpaper, {column, 0});
    for (const int column : columns)
        for (int row = 0; row < Cell::rows; ++row) lay(categoryTile, {column, row});
}

void expandFloor(GameFloor& storey, std::function<void()> stored) {
    const int floor = storey.getLevel(), extension = storey.getExtending();
    const std::array columns{Cell::firstOpen(extension), Cell::lastOpen(extension)};
    // Room for one wallpaper and a full column of tiles in each of the two columns.
    const std::string start = StoreVal::shared()->get_client_uuid(2 * (1 + Cell::rows));
    Query("expand_floor?")
        .user()
        .add("floor_num", floor)
        .add("expansion", extension)
        .add("uuid_start", start)
        .send({.done = [=, storey = Weak(&storey)](const std::string&) {
            // Runs before the storey is looked at, because the server has the columns whether or
            // not it still stands.
            if (stored) stored();
            if (!storey || storey->gone()) return;
            // The records have to be in the Cabinet and the columns uncovered before putItems()
            // sets the storey out anew.
            createTileAndWallpaper(floor, columns, start);
            for (const int column : columns) storey->furniture().locks.uncover(column);
            storey->putItems();
            storey->widened();
        }});
}
