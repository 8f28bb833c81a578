/*
 * Keeps the player's single figure and the greeting bubble that hangs on it. A tap enters through
 * goTo, which lets the figure walk on its own storey or puts a new one in place through standOn,
 * which removes the old one first. The references are weak, so figure() is asked before the figure
 * is used, and a figure without a parent counts as none. After a move showGreeting gives the
 * figure its bubble again.
 */
#include "Classes/floors/PlayerFigure.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/avatar/Portrait.h"
#include "Classes/avatar/Speech.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/FriendHelp.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Bubbles.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/ShopLayer.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/Walk.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/shows/Timeline.h"

using namespace engine;

Person* PlayerFigure::figure() const { return figure_ && figure_->parent() ? figure_.get() : nullptr; }

GameFloor* PlayerFigure::storey() const {
    // The figure hangs on the object layer and that on the storey, hence two parents up. The cast
    // gives null on a floor that isn't a GameFloor.
    return figure() ? dynamic_cast<GameFloor*>(figure_->parent()->parent()) : nullptr;
}

// --- Where it stands

void PlayerFigure::remove() {
    // The greeting goes first, so that its uuid doesn't outlast the figure that carried it.
    removeGreeting();
    discard(figure_);
}

void PlayerFigure::standOn(GameFloor& storey, Person* figure, Vec2 place, int z) {
    remove();
    figure_ = storey.objectLayer()->put(figure, {.at = place, .z = z});
    if (ShopLayer* shop = storeys_.groundShop()) shop->salon.playerLeft();
}

void PlayerFigure::loadUserAvatar() {
    GameFloor* first = storeys_.at(1);
    if (!first) return;
    Person* figure = playerFigure();
    figure->setSize({100, 180});
    standOn(*first, figure, Cell{Cell::firstOpen(first->getExtending()), 0}.walkPoint(), 220);
}

void PlayerFigure::goTo(GameFloor& to, Cell cell) {
    // A figure that stands nowhere has no storey and so also comes in by moveAvatar_X_Y. A hidden
    // one doesn't walk but is replaced at the cell.
    if (storey() != &to)
        moveAvatar_X_Y(to, cell);
    else if (figure_->visible())
        clickedAndMovedAvatar(to, cell);
    else
        moveAvatar(to, cell.corner(), cell.depth());
}

void PlayerFigure::clickedAndMovedAvatar(GameFloor& storey, Cell cell) {
    if (!figure() || !storey.isWalkable(cell)) return;
    playShow(*storey.objectLayer(),
             {{.picture = "Furniture/UI/floor_Shadow_Using_1.png",
               .place = cell.corner() - Vec2{100, 0},
               .z = 5,
               .opacity = 0,
               .anchor = {0, 0},
               .tracks = {{act::fadeIn(0.2f), act::fadeOut(0.2f), act::removeSelf()}}}});
    // The mark on the floor is already playing here, so a tap on the figure's own cell is still
    // answered by it.
    const Cell start = Cell::ofFigure(figure_->position());
    if (start == cell) return;
    figure_->setStopAnim();
    walk(*figure(), walkSteps(storey.searchWay(start, cell), figure_->position()), 0.5f);
    showGreeting();
}

void PlayerFigure::moveAvatar_X_Y(GameFloor& storey, Cell cell) {
    if (!storey.isWalkable(cell)) return;
    Vec2 place = cell.corner();
    // The old position has to be read before standOn removes that figure. One that stood at 300
    // comes to a corner at 500 from the left, so the new figure is mirrored and is set down at
    // 600; a corner at 1200 gives 1100. Without an earlier figure the corner itself is used.
    const bool fromLeft = figure() && figure_->position().x <= place.x;
    if (figure()) place.x += place.x < 970 ? 100 : -100;
    standOn(storey, playerFigure(fromLeft ? -storeyScale : storeyScale), place, cell.depth());
    showGreeting();
}

void PlayerFigure::moveAvatar(GameFloor& storey, Vec2 place, int z) {
    standOn(storey, playerFigure(storeyScale), place, z);
    showGreeting();
}

void PlayerFigure::updateDepth() {
    const GameFloor* on = storey();
    if (!on || !on->isVozaziFloor()) return;
    const auto [x, y] = figure_->position();
    // Turns the position back into a cell: a row is 18 high and lies 40 further right than the one
    // before it. At {700, 90} the row is 5 and the column int(548 / 100 - 1) = 4. One row nearer
    // the front adds 20 to the z-order.
    const int column = int((x + 48 - y * 20 / 9) / 100 - 1), row = int(y / 18);
    figure_->setZ(column + 20 * (Cell::rows - row) + 5);
}

// --- Greetings

Node* PlayerFigure::greetingBubble() const { return figure() ? bubble_.get() : nullptr; }

void PlayerFigure::showGreeting() {
    const InterActionData* waiting =
        InterActionDataManager::shared()->getData_type_flag(interactionGreeting, 0);
    // While sendersUnknown() holds nothing is decided, so no greeting is ended below merely for
    // want of its sender's record.
    if (!waiting || !figure() || bubble_ || friendHelp::sendersUnknown()) return;
    // A copy, so that the uuid handed to interactions::end isn't a part of the manager's own
    // record.
    const InterActionData greeting = *waiting;
    const FriendData* sender = FriendDataManager::shared()->getFriendData(greeting.from_id);
    // In the own building a greeting from someone who isn't among the friends is ended without a
    // bubble; the next one gets its turn at the next call. In another's building the face is the
    // player's own.
    if (session().isOwner && !sender) {
        interactions::end(greeting.uuid);
        return;
    }
    Sprite* face = session().isOwner ? profile_Avatar(*sender) : profile_my_Avatar();
    bubble_ = figure_->put(friendBubble(face, greeting.message), {.at = overHead, .z = 100});
    greetingUuid_ = greeting.uuid;
}

void PlayerFigure::removeGreeting() {
    discard(bubble_);
    greetingUuid_.clear();
}

// --- Its look

void PlayerFigure::changeCharacter() {
    StoreVal& store = *StoreVal::shared();
    // Fetched once, so that the figure, the storeys and the report all get the same look. The
    // report is made even when no figure stands anywhere.
    const Look look = playerLook();
    if (figure()) {
        redress(*figure(), look);
        if (!figure_->setId.empty()) {
            store.equippedSetItem = true;
            store.setItemTag = store.getSetItemTag();
        }
    }
    if (session().isOwner)
        for (GameFloor* storey : storeys_.all()) storey->changeCharacter(look);
    store.setMyAvatar({.gender = look.gender,
                       .hairTag = look.items[slotHair],
                       .topTag = look.items[slotTop],
                       .bottomsTag = look.items[slotBottoms],
                       .shoesTag = look.items[slotShoes],
                       .faceTag = look.items[slotFace],
                       .ownerId = store.kakaoId,
                       .skinIndex = look.skin,
                       .hairColorIndex = look.hairColor,
                       .setTag = {}});
}
