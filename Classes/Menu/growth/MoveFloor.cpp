/*
 * Lets one storey change places with its neighbours on half-size copies, and writes the new order
 * to the records on confirm. order_ is the link between the two: its index is the place, its value
 * the number the storey was loaded under. load_floor() has to fill it before move() or save() can
 * do anything useful. The real storeys stay untouched until save(), which renumbers furniture,
 * records and takings and then lays the building out again.
 */
#include "Classes/Menu/growth/MoveFloor.h"

#include "Classes/StoreVal.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Items.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/actions/Action.h"
#include "engine/system/Log.h"

#include <algorithm>

using namespace engine;

static Vec2 placeOf(int floor) { return {1100, Floor::height * float(floor) - 150}; }

MoveFloor::MoveFloor(int focusKind) : focusKind_(focusKind) {
    backdrop = put(make<ColorLayer>(Color{127, 127, 127}), {.at = {}, .anchor = byCorner, .scale = 0.5f});
    backdrop->setSize({Floor::width, 720});
    const auto button = [this](const char* picture, float y, float turn, std::function<void()> pressed) {
        Sprite* shown = put(sprite(picture), {.at = {1185, y}, .z = 20});
        shown->setRotation(turn);
        controls.add({.picture = shown, .tapped = std::move(pressed), .acts = Acts::onPress});
        return shown;
    };
    button("Star.png", 360, -90, [this] { move(-1); });
    button("Star.png", 480, 90, [this] { move(1); });
    Node* confirm = button("UI/Dialog/Button_Green_4_1.png", 180, 0, [this] { save(); });
    confirm->put(textLabel("general_confirm", {.size = 40, .color = white}), {.at = middleOf(*confirm)});
}

void MoveFloor::load_floor(const Storeys::Maker& maker) {
    const int floorCount = building()->storeys().top();
    backdrop->setSize({Floor::width, Floor::height * float(floorCount)});
    for (int floor = 1; floor <= floorCount; ++floor) {
        // The number goes in even if no copy can be made below, because changeFloor() counts
        // places by index. move() won't trade with a place that has no copy.
        order_.push_back(floor);
        const FloorData* record = FloorDataManager::shared()->getFloorData_level(floor);
        auto* copy = record ? dynamic_cast<GameFloor*>(maker(*record)) : nullptr;
        if (!copy) continue;
        backdrop->put(copy, {.at = placeOf(floor), .z = floor, .tag = floor});
        copy->putItems();
        copy->loadStand();
        if (record->floor_kind != focusKind_) continue;
        selectedFloor = floor;
        // Each storey higher moves the backdrop 240 down, which is 480 of its own units at half
        // scale. If no storey is of the focus kind, selectedFloor stays 0 and move() does nothing.
        backdrop->setY(480 - 240 * float(floor));
    }
}

// With an order of 1, 3, 2 the storey loaded as 3 is now at place 2.
int MoveFloor::changeFloor(int loaded) const {
    const auto found = std::ranges::find(order_, loaded);
    if (found != order_.end()) return int(found - order_.begin()) + 1;
    log("error changeFloor");
    return -1;
}

void MoveFloor::move(int by) {
    const int from = selectedFloor, to = from + by;
    if (from < 1 || to < 1 || to > int(order_.size()) || !backdrop->child(order_[to - 1])) return;
    // They pass each other, the rising one on the right.
    for (const auto& [start, end] : {std::pair{from, to}, {to, from}}) {
        // Copies are found by their loaded number, which is their tag, so both have to be fetched
        // before order_ is swapped.
        Node* storey = backdrop->child(order_[start - 1]);
        // Going up, the bend is 120 to the right and 240 above the start; going down, both signs
        // turn.
        const Vec2 bend = placeOf(start) + Vec2{120, 240} * float(end - start);
        // On a quick second tap the copy leaves its old path and heads for the new place from
        // where it is.
        storey->stopActions();
        storey->run(act::bezierTo(0.5f, bend, bend, placeOf(end)));
        storey->setZ(end);
    }
    std::swap(order_[from - 1], order_[to - 1]);
    selectedFloor = to;
    backdrop->setY(480 - 240 * float(to));
}

void MoveFloor::save() {
    const auto placed = ItemDataManager::shared()->placedList.all();
    for (ItemData item : placed) {
        const int floor = changeFloor(item.stage);
        // The exchange stores the new stage and gives back the old one, so furniture is sent only
        // if its storey has moved.
        if (floor > 0 && std::exchange(item.stage, floor) != floor)
            items::update(item, {items::stage}, {.guard = true});
    }

    StoreVal& store = *StoreVal::shared();
    Storeys& storeys = building()->storeys();
    for (FloorData& record : FloorDataManager::shared()->floors) {
        // Storeys above the loaded ones have no place in order_ and keep their number.
        if (record.floor_num > int(order_.size())) continue;
        // Each record may be mapped just once, as its loaded number is overwritten here.
        const int floor = record.floor_num = changeFloor(record.floor_num);
        Query("unique_update_floor?").add("uid", record.uuid).add("floor_num", floor).send({.guard = true});
        // The takings are kept by storey number, so they are entered again under the new one.
        store.inputHighMoney(record.high_money, floor);
        store.inputWeekMoney(record.week_money, floor);
        store.inputFloorTotalMoney(record.total_money, floor);
    }
    // A loop of its own, so that stands are set when the records have been renumbered.
    for (const FloorData& record : FloorDataManager::shared()->floors) storeys.setStand(record);
    storeys.relayout();
    storeys.restoreFurniture();
    close(modeBuilding);
}
