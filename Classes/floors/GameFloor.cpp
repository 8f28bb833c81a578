/*
 * Runs one storey with a shop: its sign board, furniture, customers, modes and touches. Much of
 * the work is handed on to helpers that the storey owns, while the building's shared Storeys
 * object knows the player's figure, the neighbouring storeys and the mode under way. Touches
 * arrive in screen places and go to the picking helper first; only a tap that it leaves over, and
 * that did not stray, reaches `tapped` as a place of the object layer. Whatever asks for the
 * building needs the storey to stand in one.
 */
#include "Classes/floors/GameFloor.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/Lines.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/FriendHelp.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/GuestDraw.h"
#include "Classes/floors/HeartBurst.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/Walk.h"
#include "Classes/floors/furniture/Defaults.h"
#include "Classes/floors/furniture/FurnitureEditor.h"
#include "Classes/floors/furniture/Picking.h"
#include "Classes/floors/growth/Extending.h"
#include "Classes/ui/Screens.h"
#include "Classes/ui/Strayed.h"
#include "Classes/ui/shows/Effect.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/scene/Label.h"
#include "engine/system/Log.h"

#include <algorithm>

using namespace engine;

GameFloor::GameFloor(const FloorData& record) : Floor(record.floor_num), made_(record) {
    setExtending(record.expansion);
    buildWalls();
    buildSignBoard();
    furniture_ = std::make_unique<Furnishing>(*this);
    editor_ = std::make_unique<FurnitureEditor>(*this);
    picking_ = std::make_unique<Picking>(*this);
    // The helpers are given the storey itself, so they are made last, when its width, walls and
    // sign are there.
    extending_ = std::make_unique<Extending>(*this);
}

// Written here because unique_ptr can delete the helpers only where their classes are complete.
GameFloor::~GameFloor() = default;

// --- What it is

const FloorData& GameFloor::record() const {
    // Looked up afresh each time, so changes in the manager show at once. The copy from
    // construction serves only when the manager has no record for this level.
    const FloorData* now = FloorDataManager::shared()->getFloorData_level(getLevel());
    return now ? *now : made_;
}

void GameFloor::setExtending(std::string_view text) {
    // Cell reckons its open columns from this: 0 opens columns 6 to 11 and 6 opens 0 to 17, so a
    // larger number would lead outside the grid.
    extension_ = std::clamp(toNumber(text), 0, Cell::widest);
}

GameFloor::Worth GameFloor::worth() const {
    Worth sum;
    const PlacementGrid grid = furniture_->grid();
    const auto add = [&](const ItemData& item) {
        sum.pulling += item.attraction;
        sum.spending += item.spending;
    };
    for (const ItemData* item : grid.placed) add(*item);
    // Pieces not yet settled count too, but the pending list can hold those of other storeys,
    // hence the check of the stage.
    for (const ItemData& item : grid.pending)
        if (item.stage == getLevel()) add(item);
    // For a visitor the sum ends with the furniture; the staff's cards and the shop-wide values
    // are added only for the owner.
    if (!session().isOwner) return sum;
    for (const std::string& uuid : {getCardSeller(), getCardVozazi()}) {
        const Card* card = uuid == "0" ? nullptr : CardManager::shared()->getCard_uId(uuid);
        if (!card) continue;
        sum.pulling += int(attraction(*card));
        sum.spending += int(purchasingPower(*card));
    }
    return {sum.pulling + StoreVal::shared()->pulling, sum.spending + StoreVal::shared()->spending};
}

int GameFloor::getDisplayNum() const { return furniture_->grid().count(PieceKind::stand); }
int GameFloor::displayLimit() const { return furniture_->grid().limit(PieceKind::stand); }

// --- Its sign board

std::string boardText(int kind) { return floorKind(kind) ? textOf(floorKind(kind)->board) : ""; }

void GameFloor::buildSignBoard() {
    Sprite* takings = signBoard()->put(sprite("UI/MainUI/WeekMoney.png"), {.at = {560, 20}});
    weekMoneyLabel_ = takings->put(make<DigitLabel>("", "UI/Font/Font_Number.png", Size{12, 17}),
                                   {.at = {120, 12}, .anchor = byRight, .z = 3});
    setMoneyLabel(made_.week_money);

    // Without an owner's game there is no button at all, so other methods have to reckon with
    // null. A visitor's storey has one, but hidden.
    if (hasOwnersGame(getVozazi())) {
        gameStartButton_ =
            signBoard()->put(sprite("Vozazi/Button_GameStart.png"), {.at = {1240, 0}, .scale = 1.3f});
        gameStartButton_->setVisible(session().isOwner);
    }

    signPlate_ = hangSign(boardText(getVozazi()));
    signPlate_->put(Sprite::file("UI/Dialog/Profile/Button_Setup_1.png"),
                    {.at = {signPlate_->size().w - 30, 41}, .z = 1});
}

void GameFloor::setMoneyLabel(int week) { weekMoneyLabel_->setText(std::to_string(week)); }

bool GameFloor::isOnStartButton(Vec2 place) const {
    // `holds` also answers false for a missing button, so it has to be asked before the button is
    // used.
    return holds(gameStartButton_, place) && gameStartButton_->visible();
}

void GameFloor::heart_anim() {
    Floor* above = building()->storeys().above(getLevel());
    // The hearts go to the storey above, where the second start button hangs: that one is at about
    // (140, -375) from the same origin. Without a storey above there are none.
    if (above && gameStartButton_) burstHeart(*above, {135, -360});
}

// --- What is earned here

void GameFloor::earn(int gold, int exp, Vec2 place) {
    // Only this call books the gold and experience. showEarned just draws them, for callers whose
    // earnings have been booked elsewhere.
    session().updateLabel(gold, exp, getLevel());
    showEarned(gold, exp, place);
}

void GameFloor::showEarned(int gold, int exp, Vec2 place) {
    Effect::shared()->getMoneyAndExp_Up(*parent(), place, getLevel(), gold, exp);
}

void GameFloor::showHelpGiven(const friendHelp::Given& given, Vec2 place) {
    Effect& effect = *Effect::shared();
    effect.getMoneyAndExp_FromHelp(*parent(), place, getLevel(), given.earnings.gold, given.earnings.exp);
    if (given.randomBox) effect.getRandombox_FromHelp(*parent(), place, getLevel());
}

// --- Its furniture

void GameFloor::putItems() { furniture_->putItems(); }
// A record without money gets the default stand; otherwise the stand is loaded.
void GameFloor::restoreStands() { record().money ? loadStand() : createStand(*this); }
void GameFloor::checkUsableItem() { furniture_->checkUsableItem(); }
void GameFloor::loadStand() { furniture_->loadStand(); }
void GameFloor::widgetCancel() { editor_->widgetCancel(); }
void GameFloor::clearMode() { furniture_->clearMode(); }

void GameFloor::loadOrder() {
    const PlacementGrid grid = furniture_->grid();
    // A chair counts as in use only beside a table, in the next column to the left or right of the
    // same row. This frees the others but does not mark any as used.
    for (ItemData* chair : furniture_->pieces(PieceKind::chair))
        if (!grid.hasTable({chair->posx - 1, chair->posy}) && !grid.hasTable({chair->posx + 1, chair->posy}))
            chair->in_use = false;
}

// --- Customers

Guest guestOf(const Card& card, bool special) {
    Person* figure = dressedFigure(Look(card));
    figure->cardUuid = card.uuid;
    figure->pulling = card.pulling;
    figure->spending = card.spending;
    // Other guests keep the figure's own value, even when their card has a skill.
    if (special) figure->skill1 = card.skillId;
    return {figure, card, special};
}

void GameFloor::createPerson() {
    if (const Card* card = drawGuest()) saveAvatar(guestOf(*card));
}

void GameFloor::createPerson_2() {
    if (const Card* card = drawOwnedGuest()) saveAvatar_2(guestOf(*card));
}

void GameFloor::createConsumer() {
    if (const Card* card = drawSpecialGuest()) saveAvatar(guestOf(*card, true));
}

// --- Walking

bool GameFloor::isTaken(Cell cell) const { return furniture_->grid().getEquipItem(categoryFloor, cell); }

Path GameFloor::searchWay(Cell start, Cell goal) const {
    return pazeAlgorithm(wallsOf(extension_, [this](Cell cell) { return isTaken(cell); }), start, goal);
}

Path GameFloor::searchWaySwim(Cell start, Cell goal) const {
    return pazeAlgorithm(wallsOf(
                             extension_, [this](Cell cell) { return isTaken(cell); }, 5),
                         start, goal);
}

float GameFloor::clickedAndMoveAvatar2(Cell goal, Person& customer) {
    // Keeps the goal off the left edge: column 0 becomes 2, and -1 becomes 1.
    if (goal.column <= 0) goal.column += 2;
    customer.setStopAnim();
    // The way starts from the cell under the figure, so (350, 36) is row 2, column 2. The exact
    // position is passed as well, since the figure may be between two cells.
    const auto steps = walkSteps(searchWay(Cell::ofFigure(customer.position()), goal), customer.position());
    const float seconds = secondsOf(steps);
    // With no steps to take the figure stays where it is, and the caller gets 0.
    if (seconds > 0) walk(customer, steps, 2);
    return seconds;
}

// --- Time

void GameFloor::tick(float) { extending_->tick(); }

// --- Modes

static bool isUnderWay(const GameFloor& storey, StoreyModes::Work work, bool here) {
    // A storey that is not yet in a building has no modes to ask, so each state is false.
    if (!storey.building()) return false;
    const StoreyModes& modes = storey.building()->storeys().modes;
    return modes.work() == work && (!here || modes.storey() == storey.getLevel());
}

bool GameFloor::interiorState() const { return isUnderWay(*this, StoreyModes::interior, false); }
bool GameFloor::managementState() const { return isUnderWay(*this, StoreyModes::interior, true); }
bool GameFloor::displayState() const { return isUnderWay(*this, StoreyModes::display, false); }
bool GameFloor::displayModeOn() const { return isUnderWay(*this, StoreyModes::display, true); }

void GameFloor::moveToInterior() {
    StoreyModes& modes = building()->storeys().modes;
    // Works as a switch: it ends the mode only when this very storey is in it, and otherwise
    // begins it here.
    managementState() ? modes.finish() : modes.begin(StoreyModes::interior, *this);
}

void GameFloor::displayStateCheck() {
    StoreyModes& modes = building()->storeys().modes;
    displayModeOn() ? modes.finish() : modes.begin(StoreyModes::display, *this);
}

void GameFloor::setVisibleObject(bool visible) {
    objectsVisible_ = visible;
    for (const auto& customer : avatarArray) customer->setVisible(visible);
    furniture_->showBubbles(visible);
    showObjects(visible);
    if (!building()) return;
    Storeys& storeys = building()->storeys();
    if (Person* player = storeys.playerFigure()) player->setVisible(visible);
    if (!session().isOwner || !isVozaziFloor()) return;
    gameStartButton_->setVisible(visible);
    // The button exists twice, on this sign board and below the storey above, and both have to
    // change together.
    if (Sprite* shown = storeys.startButtonOf(getLevel())) shown->setVisible(visible);
}

// --- Touches

void GameFloor::getTouchBegan(Vec2 place) {
    touchPoint = place;
    // Cleared here too, since a cancelled touch leaves it as it was.
    touchMoved = false;
    picking_->began(place);
}

void GameFloor::getTouchMoved(Vec2 place, bool left) {
    // Once set it stays set until the touch ends, so a finger that strays and comes back does not
    // count as a tap.
    if (hasStrayed(touchPoint, place)) touchMoved = true;
    picking_->moved(place, left);
}

void GameFloor::getTouchEnded(Vec2 place) {
    const bool moved = std::exchange(touchMoved, false);
    // The picking helper has to be asked before `moved`: the other way round, a drag would skip
    // its `ended` and leave it holding the piece.
    if (picking_->ended(place) || moved) return;
    if (!session().isOwner && !session().canHelp) return log("친구가 아니라서 도움을 줄수없습니다.");
    tapped(placeOf(place));
}

void GameFloor::getTouchCancelled() { picking_->cancelled(); }

// Every second tap goes through, to what stands behind the sign.
bool GameFloor::tapSign(Vec2 place) {
    // The count rises only for taps on the plate, because `holds` is asked first. The first tap
    // opens the window, the second is passed on, the third opens it again.
    if (!holds(signPlate_, place) || ++signTouchCount_ % 2 == 0) return false;
    building()->screens().open(screen::FloorInfo{getLevel()});
    return true;
}
