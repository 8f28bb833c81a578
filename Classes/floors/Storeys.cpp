/*
 * Builds the column of storeys in the scroll view and keeps it running. assemble() replaces what
 * stands there, adds the roof and the ground shop, and calls relayout(), which derives the
 * heights, the roof's level and the start buttons from the floor records; furniture and guests
 * come with later calls. No list of storeys is kept: lookups search the view's children by tag,
 * type or level. tick() works on what lies near the view or, outside the building view, on the
 * storeys whose displayState() is set.
 */
#include "Classes/floors/Storeys.h"

#include "Classes/StoreVal.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/RooftopFloor.h"
#include "Classes/floors/ShopLayer.h"
#include "Classes/floors/furniture/Placing.h"
#include "Classes/floors/growth/EmptyFloor.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/ui/CustomScrollView.h"

using namespace engine;

Storeys::Storeys(Building& building, CustomScrollView& view, Maker maker)
    : building_(building), view_(view), make_(std::move(maker)) {}

// --- Finding them

template<class Kind> static std::vector<Kind*> childrenOf(const Node& view) {
    std::vector<Kind*> found;
    for (const auto& child : view.children())
        if (child->tag() != CustomScrollView::scenery)
            if (auto* storey = dynamic_cast<Kind*>(child.get())) found.push_back(storey);
    return found;
}

int Storeys::top() const { return view_.maxFloor; }
GameFloor* Storeys::at(int number) const { return view_.child<GameFloor>(number); }
VozaziFloor* Storeys::shopAt(int number) const { return view_.child<VozaziFloor>(number); }
std::vector<GameFloor*> Storeys::all() const { return childrenOf<GameFloor>(view_); }
std::vector<Floor*> Storeys::everything() const { return childrenOf<Floor>(view_); }
ShopLayer* Storeys::groundShop() const { return view_.child<ShopLayer>(CustomScrollView::groundShop); }
EmptyFloor* Storeys::emptyStorey() const { return view_.child<EmptyFloor>(CustomScrollView::emptyStorey); }
RooftopFloor* Storeys::roof() const { return view_.child<RooftopFloor>(CustomScrollView::roof); }

// The last match wins, so this rests on the view listing its children from the bottom up.
GameFloor* Storeys::ofKind(int kind) const {
    GameFloor* highest = nullptr;
    for (GameFloor* storey : all())
        if (storey->getVozazi() == kind) highest = storey;
    return highest;
}

Floor* Storeys::standingAt(int number) const {
    for (Floor* storey : everything())
        if (storey->getLevel() == number) return storey;
    return nullptr;
}

// The button hangs on the storey above: that of number 3 is asked of number 4, which may also be
// the empty storey or the roof.
Sprite* Storeys::startButtonOf(int number) const {
    const Floor* holder = above(number);
    return holder ? holder->startButtonBelow() : nullptr;
}

void Storeys::bringIntoView(int number, float scale, float x) {
    // The scale comes first because the box depends on it. Position minus bottom is how far the
    // view's origin lies above its lower edge, so that edge lands at -scale * (275 + height *
    // (number - 1)), which for storey 1 at 5/6 is about -229.
    view_.setScale(scale);
    view_.setPosition(x, view_.position().y - view_.box().bottom() -
                             scale * (275 + Floor::height * float(number - 1)));
    view_.setViewMode();
    inView_ = number;
}

// --- Building them

static int zOf(int number) { return number + 3; }

void Storeys::setStand(const FloorData& record) {
    const int number = record.floor_num;
    Floor* storey = make_(record);
    if (!storey) return;
    // A record that makes no storey has returned by now, and what stood there stays. The roof can
    // hold the number of a new storey, as level 6 over five records; it isn't removed, and
    // relayout() gives it the next level.
    if (Floor* before = standingAt(number); before && before != roof()) before->remove();
    view_.add(storey, zOf(number), record.floor_kind == emptyFloor ? CustomScrollView::emptyStorey : number);
}

void Storeys::assemble(bool roofOneHigher) {
    roofOneHigher_ = roofOneHigher;
    for (Floor* before : everything()) before->remove();
    StoreVal& store = *StoreVal::shared();
    const std::vector<FloorData> records = FloorDataManager::shared()->floors;
    // What another player's building took must not show in a storey to come.
    if (session().isOwner) store.WeekMoney = store.HighMoney = store.FloorTotalMoney = {};
    for (const FloorData& record : records) {
        setStand(record);
        if (!session().isOwner) continue;
        store.inputWeekMoney(record.week_money, record.floor_num);
        store.inputHighMoney(record.high_money, record.floor_num);
        store.inputFloorTotalMoney(record.total_money, record.floor_num);
    }
    view_.add(make<RooftopFloor>(int(records.size()) + 1), 0, CustomScrollView::roof);
    view_.add(make<ShopLayer>(), zOf(0), CustomScrollView::groundShop);
    relayout();
    // Puts the view's lower edge at -230, which has to wait until relayout() has settled the
    // height.
    view_.setY(view_.position().y - 230 - view_.box().bottom());
}

void Storeys::relayout() {
    const int count = int(FloorDataManager::shared()->floors.size());
    const bool hasEmpty = emptyStorey();
    // The flag counts as 1: six records with an empty storey among them make 5 the top number.
    StoreVal::shared()->maxfloor = view_.maxFloor = count - hasEmpty;
    view_.setEmptyFloorMode(hasEmpty);
    // It is scaled about its middle, and mustn't jump when that moves.
    const float bottom = view_.box().bottom();
    view_.setSize({Floor::width, Floor::height * float(count + 2) + 180});
    view_.setY(view_.position().y + bottom - view_.box().bottom());
    if (RooftopFloor* top = roof()) {
        top->setLevel(count + 1);
        if (hasEmpty || roofOneHigher_) top->setY(top->position().y + 1);
        top->setZ(zOf(count));
    }
    // Has to follow the roof's new level, because a storey looks for the button below it by its
    // own level less one.
    addGameStartButtons();
    view_.createLineBG();
}

void Storeys::addGameStartButtons() {
    for (Floor* storey : everything()) {
        const GameFloor* below = at(storey->getLevel() - 1);
        // A start button needs the owner's building and a game floor below that has a button of
        // its own. One that is there already is kept; a new one takes over the visibility of the
        // button below.
        if (!session().isOwner || !below || !below->gameStartButton()) {
            storey->removeGameStartButton();
        } else if (!storey->startButtonBelow()) {
            storey->addGameStartButton();
            storey->startButtonBelow()->setVisible(below->gameStartButton()->visible());
        }
    }
}

void Storeys::restoreFurniture() {
    for (GameFloor* storey : all()) {
        // Places are repaired before putItems() sets the pieces out. Stands wait for a second
        // pass, when all storeys have had their furniture.
        if (session().isOwner) repairPlaces(storey->getLevel());
        storey->putItems();
    }
    for (GameFloor* storey : all()) {
        storey->restoreStands();
        storey->checkUsableItem();
    }
}

void Storeys::restoreGuests() {
    for (GameFloor* storey : all()) storey->restoreGuests();
}

void Storeys::checkFurniture() {
    for (GameFloor* storey : all()) {
        storey->loadOrder();
        storey->checkUsableItem();
    }
}

void Storeys::levelChanged() {
    if (RooftopFloor* top = roof()) top->createRooftopItem();
}

// --- Time

int storeysInSight(float scale) {
    // Below about 0.246 or above 1.35 only the storey itself counts. A zoom of 0.3 gives 4, 0.75
    // still gives 3, and 5/6 gives 2.
    if (scale < 16 / 65.0f || scale > 1.35f) return 0;
    return scale < 0.35f ? 4 : scale <= 0.75f ? 3 : 2;
}

void Storeys::tick(float dt) {
    cloud_time += dt;
    snow_time += dt;
    // The exchange empties the list, so a change is handled once. Numbers without a game floor, or
    // in another player's building, are dropped.
    for (const int number : std::exchange(session().changed.takings, {}))
        if (GameFloor* storey = at(number); storey && session().isOwner)
            storey->setMoneyLabel(StoreVal::shared()->getWeekMoney(number));
    if (buildingView_) return tickInView(dt);
    for (GameFloor* storey : all()) {
        // Trash goes on in all game floors, even in those that don't tick.
        if (storey->displayState()) storey->tick(dt);
        storey->trashtick(dt);
    }
    if (EmptyFloor* built = emptyStorey()) built->tick(dt);
}

void Storeys::tickInView(float dt) {
    if (cloud_time >= 5) {
        view_.createCloud();
        cloud_time = 0;
    }
    if (snow_time >= 0.5f) {
        view_.createSnow();
        snow_time = 0;
    }
    // Who has decorated one storey may have scrolled on to others.
    const int sight = storeysInSight(view_.scale()), scrolledTo = view_.storeyInView();
    for (Floor* storey : everything()) {
        auto* game = dynamic_cast<GameFloor*>(storey);
        // At zoom 5/6 the sight is 2: with storey 5 in view and the view scrolled to 9, storeys 3
        // to 7 and 7 to 11 are visible.
        const auto isNear = [&](int number) { return std::abs(storey->getLevel() - number) <= sight; };
        if (game) game->setVisible(isNear(inView_) || isNear(scrolledTo));
        // A hidden game floor skips its trash as well. The ground shop, the empty storey and the
        // roof tick at any distance.
        if (game && !game->visible()) continue;
        storey->tick(dt);
        if (game) game->trashtick(dt);
    }
    player.updateDepth();
}

void Storeys::showStartPossible(bool possible) {
    using enum Floor::StartLook;
    for (Floor* storey : everything())
        if (storey->startLook() != automatic) storey->setStartLook(possible ? ready : noHeart);
}

void Storeys::setSchedule(bool every, int level) {
    for (GameFloor* storey : all()) storey->setTickState(every || storey->getLevel() == level);
}

void Storeys::showMode(int mode) {
    // A popup still counts as the building view. A mode outside this range leaves the flag as it
    // was.
    if (mode >= modeBuilding && mode <= modeQuest) buildingView_ = mode <= modePopup;
    modes.showMode(mode);
}
