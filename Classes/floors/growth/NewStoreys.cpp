/*
 * Adds storeys to the building in two steps, each with the server's answer in between. insertFloor
 * registers an empty storey and changes the local records only on success. moveUpFloor opens a
 * kind on it: it marks the kind and lays out the storey at once, but pays and lays the covering
 * when the server has made its own. recordOf gives both the record to write to.
 */
#include "Classes/floors/growth/NewStoreys.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/quests/QuestLife.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/furniture/Defaults.h"

namespace {

// lastOpen is itself an open column, hence the 1: columns 4 to 9, say, would be 6.
constexpr int firstColumn = Cell::firstOpen(0), openColumns = Cell::lastOpen(0) + 1 - firstColumn;

// Makes the record if it is missing. Use the reference at once, for adding another record may move
// this one.
FloorData& recordOf(int floor) {
    FloorDataManager& records = *FloorDataManager::shared();
    if (!records.getFloorData_level(floor)) records.floors.emplace_back().floor_num = floor;
    return *records.getFloorData_level(floor);
}

// Unlike those of other blocks, these uuids keep their time and count the player's number up.
void layDefaults(int floor, std::string_view uuidStart) {
    constexpr size_t timeDigits = 15;
    // The first 15 characters stay as they are, and the next 15 are read as a number that goes up
    // by one per item. A shorter start than 15 makes substr throw.
    int64_t number = toNumber64(uuidStart.substr(timeDigits, timeDigits));
    const auto lay = [&](int category, Cell cell) {
        ItemData item = defaultCovering(
            category, floor, cell, std::string(uuidStart.substr(0, timeDigits)) + std::to_string(number++));
        item.gold_price = 100;
        item.level = 1;
        Cabinet::shared()->insert_furniture_data(item);
    };
    // Wallpaper takes one uuid per column and tiles take one per cell, so 6 columns with 4 rows
    // would use 6 + 24 = 30. moveUpFloor reserves the same sum, and the two have to change
    // together.
    for (int column = 0; column < openColumns; ++column) lay(categoryWallpaper, {firstColumn + column, 0});
    for (int column = 0; column < openColumns; ++column)
        for (int row = 0; row < Cell::rows; ++row) lay(categoryTile, {firstColumn + column, row});
}

} // namespace

void insertFloor(Storeys& storeys, RequestOptions options) {
    FloorData record;
    record.uuid = StoreVal::shared()->get_client_uuid();
    record.user_id = record.sign = StoreVal::shared()->kakaoId;
    record.floor_num = storeys.top() + 1;
    record.tile_tag = "normal_tile_basic007";
    record.wallpaper_tag = "normal_wallpaper_basic002";
    record.expansion = "0";

    options.ofBuilding = true;
    // The caller's function is moved into the new one, which calls it last, when the storey
    // already stands. storeys is held by reference and must still exist when the answer comes.
    options.done = [&storeys, record, done = std::move(options.done)](const std::string& body) {
        // Counts the lower storeys along with the new one: for the fourth, the conditions for 2, 3
        // and 4.
        for (int floor = 2; floor <= record.floor_num; ++floor) quests::count(condition::storeyBuilt(floor));
        recordOf(record.floor_num) = record;
        storeys.setStand(record);
        storeys.relayout();
        done(body);
    };
    Query("insert_floor?")
        .add("uuid", record.uuid)
        .user()
        .add("floor_num", record.floor_num)
        .add("money", 0)
        .add("tile_tag", record.tile_tag)
        .add("wallpaper_tag", record.wallpaper_tag)
        .raw("expansion=0&vozazi1=0")
        .add("sign1", record.sign)
        .raw("week_money=0&high_money=0&orders=0&card_id1=0&card_id2=0")
        .send(std::move(options));
}

// What the records call floor_kind goes to the server as vozazi1.
static void sendKind(int floor, int kind, RequestOptions options) {
    Query("update_floor?").user().add("floor_num", floor).add("vozazi1", kind).send(std::move(options));
}

// The record is marked without waiting for the answer.
void chooseKind(int floor, int kind) {
    sendKind(floor, kind, {.guard = true});
    recordOf(floor).floor_kind = kind;
}

void moveUpFloor(Storeys& storeys, int kind, const Purchase& purchase, std::function<void()> done) {
    const int floor = storeys.top() + 1;
    recordOf(floor).floor_kind = kind;
    storeys.setStand(recordOf(floor));
    storeys.relayout();
    storeys.setInView(floor);
    // The storey may leave the screen before the answer comes, so it is held weakly and checked
    // there.
    const engine::Weak<GameFloor> storey = storeys.at(floor);

    // One uuid for each item that layDefaults will lay, reserved in one go.
    const std::string start = StoreVal::shared()->get_client_uuid(openColumns * (1 + Cell::rows));
    Query("create_default_floor?")
        .user()
        .add("floor_num", floor)
        .add("uuid_start", start)
        .send({.done = [=](const std::string&) {
            // Paid only once the default covering exists on the server; if the kind is refused
            // after that, the price comes back by mail.
            purchase.pay();
            // Not before: a storey that has its kind gets no covering any more.
            sendKind(floor, kind, {.guard = true, .refused = purchase.refundByMail()});
            // Payment and kind hold even when the storey has gone; the covering, the quests and
            // done are then left out.
            if (!storey || storey->gone()) return;
            // The items have to be in the cabinet before putItems shows the storey's furniture.
            layDefaults(floor, start);
            storey->putItems();
            storey->restoreStands();
            storey->loadOrder();
            quests::openDue();
            done();
        }});
}
