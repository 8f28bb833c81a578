/*
 * Runs the top storey from its purchase until a kind is chosen for it. The record of the work is
 * the authority: tick reads it anew and makes the site follow, so a storey found half built looks
 * right without its show. Touches go to the sign, then to the panel, then to the hidden menu.
 * site_ exists from the purchase, or from the first tick that finds a record, until the opening
 * show is over, and the sign leads nowhere in that time.
 */
#include "Classes/floors/growth/EmptyFloor.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/data/rules/Session.h"
#include "Classes/data/rules/TimedWork.h"
#include "Classes/floors/Cell.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/furniture/LockedColumns.h"
#include "Classes/floors/growth/BuildSite.h"
#include "Classes/floors/growth/NewStoreys.h"
#include "Classes/ui/Screens.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "Classes/ui/widgets/Layout.h"

using namespace engine;

// Empty when there is no such work and also when its record can't be read. The new storey's work
// is kept under 0.
static std::optional<NewStorey> work() {
    const InterActionData* record = buildingWork(0);
    return record ? NewStorey::read(*record) : std::nullopt;
}

EmptyFloor::EmptyFloor(int level, bool withSign) : Floor(level) {
    buildWalls();
    LockedColumns bare(*objectLayer());
    for (int column = 0; column < Cell::columns; ++column) bare.cover(column);
    if (withSign)
        warningSprite = objectLayer()->put(sprite("Floor/Warning.png"), {.at = {1100, 210}, .z = 4});
}

// Defined here because the header only declares BuildSite, and unique_ptr needs the whole class to
// delete it.
EmptyFloor::~EmptyFloor() = default;

void EmptyFloor::addFloorAnim(Price price) {
    NewStorey build;
    build.storey = getLevel();
    build.diamonds = price.diamonds;
    const InterActionData record = build.record();
    const Purchase purchase{.price = price, .log = "storey", .uuid = record.uuid};
    // The site is made before the record is sent, so that tick doesn't take the work for an old
    // one and skip the waiting time of the show.
    site_ = std::make_unique<BuildSite>(*this, price.diamonds);
    site_->playShow();
    // A refusal costs nothing: without this record the storey counts as finished.
    interactions::send(record, Keep::OnSuccess,
                       {.done = [purchase, waiting = building()->hold(Wait::deaf)](const std::string&) {
                           purchase.complete(true);
                       }});
}

void EmptyFloor::tick(float) {
    const auto build = work();
    // A time of 0 means that the game clock isn't set yet, and no remaining time could be told
    // from it.
    if (!build || StoreVal::shared()->get_CurrentTime() == 0) return;
    const bool found = !site_;
    if (found) {
        site_ = std::make_unique<BuildSite>(*this, build->diamonds);
        // A gold site starts to bounce through showFinished, which stops short for diamonds; so a
        // diamond site that was found is started here.
        if (build->diamonds) site_->bouncePanelAnim();
    }
    // Otherwise a new sparkle would be added at every tick until the player taps.
    if (site_->finished()) return;
    if (build->diamonds)
        site_->showFinished(found && build->isOver() ? 0 : 2.5f);
    else if (build->isOver())
        site_->showFinished();
    else
        site_->showRemaining(build->remaining());
}

// --- Touches

void EmptyFloor::getTouchBegan(Vec2 place) {
    if (!touchEnabled()) return;
    touchStart = place;
    if (building()->gate().fingers() == 1) tapSign(place); // or it may zoom
}

bool EmptyFloor::tapSign(Vec2 place) {
    // The sign is closed while a site stands or work is recorded, and after a kind was chosen the
    // shorter way.
    const bool chooses = session().isOwner && !site_ && !work() && !chosenKind_;
    if (!chooses || !holds(warningSprite, placeOf(place))) return false;
    building()->screens().open(screen::NewFloor{getLevel()});
    return true;
}

void EmptyFloor::getTouchEnded(Vec2 place) {
    // A finger that has moved more than 10 has dragged the view and taps nothing.
    if (!touchEnabled() || !session().isOwner || length(place - touchStart) > 10) return;
    if (tapSign(place)) return;
    if (site_ && site_->isOnPanel(placeOf(place))) return tapPanel();
    if (!buyButtons_ || !buyButtons_->visible()) return;
    for (const auto& button : buyButtons_->children())
        if (button->visible() && holds(button, placeOf(place))) return onHttpStoreRequest(button->tag());
}

void EmptyFloor::tapPanel() {
    const auto build = work();
    if (!build) return;
    if (!site_->finished()) return InfoBox::over(*building()).SetUI_Cash(build->finishPrice());
    // The record has to be ended first; if that fails the panel stays and can be tapped again. The
    // site is dropped once its show has gone, since the running actions belong to it.
    if (interactions::end(build->uuid)) site_->open([this] { site_.reset(); });
}

// --- The shorter way

Node* EmptyFloor::setStoreBuyButton() {
    // In the order of the kinds' table.
    static constexpr Vec2 places[mostStoreys] = {{-320, 35}, {-160, -95}, {0, 35},   {160, -95},
                                                 {-160, 35}, {0, -95},    {160, 35}, {-320, -95}};
    add(buyButtons_ = make<Node>(), 100);
    buyButtons_->setVisible(false);
    // Each row of the table uses up a place, hidden or not, so the table can't be longer than the
    // places.
    const Vec2* place = places;
    for (const FloorKindData& row : floorKinds)
        buyButtons_->put(sprite(row.button), {.at = *place++, .tag = row.kind})
            ->setVisible(row.kind == doughnutShop);
    return buyButtons_;
}

void EmptyFloor::onHttpStoreRequest(int kind) {
    const Purchase purchase{.price = Price::gold(1000)};
    if (building()->storeys().ofKind(chosenKind_) || purchase.refusal()) return;
    // Paid at once, after the refusal was ruled out. chosenKind_ then closes the way by the sign,
    // and chooseKind marks the record and tells the server.
    purchase.pay();
    chosenKind_ = kind;
    quests::count(floorKind(kind)->chosen);
    chooseKind(getLevel(), kind);
    if (buyButtons_) buyButtons_->setVisible(false);
}

// Going through a number keeps the leading uuid alone. Without a record for this storey the answer
// is dropped.
void EmptyFloor::onCardRequestCompleted(std::string_view answer) {
    if (FloorData* record = FloorDataManager::shared()->getFloorData_level(getLevel()))
        record->shop_card_id = std::to_string(toNumber64(answer));
}
