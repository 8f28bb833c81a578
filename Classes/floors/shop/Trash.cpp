/*
 * Lays litter on the free cells of a shop and takes it away again when it is swept. Pieces come
 * with time through trashtick and createTrash, for the owner's absence through createTrash_login,
 * and as marks of friends' help, which carry a bubble and the uuid of their record. A tap thanks
 * the friend or sweeps the piece for pay, while a visitor's tap sweeps it as a help and leaves a
 * mark in its place. The list pieces_ is shared by all of this, and removal goes through takeAway,
 * which changes it under the caller's hands.
 */
#include "Classes/floors/shop/Trash.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Portrait.h"
#include "Classes/avatar/Speech.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/FriendHelp.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/SeasonalEvents.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Bubbles.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/shows/Effect.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/actions/Action.h"
#include "engine/system/Device.h"

#include <algorithm>

using namespace engine;

// That come by themselves; the marks of friends may be more.
static constexpr size_t mostPieces = 5;
// The timer must pass this: at exactly 30 seconds nothing falls yet.
static constexpr float secondsBetween = 30;

// --- How it comes

std::vector<Cell> Trash::trashCheck() const {
    // A cell is free when the shop does not count it as taken and no piece lies on it. The list is
    // empty when the floor is full.
    std::vector<Cell> free;
    for (int column = 0; column < Cell::columns; ++column)
        for (int row = 0; row < Cell::rows; ++row)
            if (const Cell cell{column, row};
                !shop_.isTaken(cell) && !std::ranges::count(pieces_, cell, &Piece::cell))
                free.push_back(cell);
    return free;
}

Trash::Piece& Trash::lay(Cell cell) {
    const int picture = dice().between(1, 3);
    Sprite* litter = shop_.objectLayer()->put(
        sprite("Floor/garbage_" + std::to_string(picture) + ".png"),
        {.at = cell.walkPoint() + Vec2{0, 3}, .anchor = Vec2{0.5f, 0}, .z = cell.depth(), .scale = 0.8f});
    // Litter laid while the objects are hidden must start hidden, since setVisible reaches only
    // the pieces that exist when it is called.
    litter->setVisible(shop_.objectsVisible());
    // The reference points into the vector, so it is good only until another piece is laid or
    // taken away.
    return pieces_.emplace_back(Piece{litter, cell, picture});
}

Trash::Piece* Trash::layAnywhere() {
    const std::vector<Cell> free = trashCheck();
    // The empty case is tested first, so the die is never thrown for a list without cells.
    return free.empty() ? nullptr : &lay(free[dice().below(int(free.size()))]);
}

void Trash::trashtick(float dt) {
    // At five pieces the clock stands still, so a full floor saves up no time for later.
    if (pieces_.size() < mostPieces) trashTimer_ += dt;
}

void Trash::createTrash() {
    if (trashTimer_ <= secondsBetween || pieces_.size() >= mostPieces) return;
    // The timer starts over even if no cell is free, and the next attempt is a whole wait away.
    trashTimer_ = 0;
    layAnywhere();
}

void Trash::createTrash_login() {
    constexpr int64_t period = 1800;
    const StoreVal& store = *StoreVal::shared();
    // A visitor sees litter for the time that the visited owner has been away, not for his own.
    const UserData& owner = session().isOwner ? store : store.visited;
    const int64_t away = int64_t(store.get_CurrentTime()) - owner.LastLoginTime;
    // One piece falls for each full half hour beyond the first test: 4000 seconds give 2, exactly
    // 1800 give none, and three hours would give 6 but stop at five.
    for (int64_t due = away > period ? away / period : 0; due > 0 && pieces_.size() < mostPieces; --due)
        if (!layAnywhere()) return;
}

// --- The marks of friends

void Trash::showHelpReceived() {
    // Taken by reference, so that marking it as seen changes the stored record and the next call
    // moves on to another help.
    for (InterActionData& help : InterActionDataManager::shared()->all()) {
        if (help.type != interactionHelpTrash || help.seen || help.flag >= friendHelp::answered ||
            help.message != std::to_string(shop_.getLevel()))
            continue;
        help.seen = true;
        return createTrash_friend_help(help);
    }
}

void Trash::createTrash_friend_help(InterActionData help) {
    // This goes past the limit of five, which holds only for litter that comes by itself. It still
    // needs a free cell.
    Piece* piece = layAnywhere();
    if (!piece) return;
    piece->sprite->setAnchor(0.5f, 0.5f);
    piece->sprite->setPosition(piece->cell.walkPoint() + Vec2{0, 12});
    showHelper(*piece, help);
}

void Trash::showHelper(Piece& piece, const InterActionData& help) {
    const FriendData* helper = FriendDataManager::shared()->getFriendData(help.from_id);
    // For an owner, a help from somebody who is no longer found is ended. The piece stays, as
    // plain litter.
    if (session().isOwner && !helper) {
        interactions::end(help.uuid);
        return;
    }
    Sprite& sprite = *piece.sprite;
    // The bubble is a child of the litter, so it moves, hides and goes with it.
    piece.bubble = sprite.put(friendBubble(session().isOwner ? profile_Avatar(*helper) : profile_my_Avatar()),
                              {.at = {sprite.size().w / 2, 100}, .z = sprite.z() + 3});
    piece.helpUuid = help.uuid;
}

bool Trash::thankHelper(Piece& piece) {
    const int gold = friendHelp::thank(piece.helpUuid);
    // With no gold the thanks did not go through: the bubble stays, and tap goes on to see whether
    // the litter itself was hit.
    if (!gold) return false;
    Sprite& sprite = *piece.sprite;
    // The flash needs the bubble's position, so it comes before the bubble is discarded.
    tapFlash(sprite, piece.bubble->position(), sprite.z() + 2);
    discard(piece.bubble);
    shop_.showEarned(gold, 0, sprite.position() - Vec2{0, 40});
    // The piece is not swept by thanks. It takes over the next waiting help of this storey, if
    // there is one.
    if (auto* next = friendHelp::nextWaiting(interactionHelpTrash, std::to_string(shop_.getLevel()))) {
        next->seen = true;
        showHelper(piece, *next);
    }
    return true;
}

// --- How it goes

// Fingers are wider than litter.
static bool reaches(const Trash::Piece& piece, Vec2 place, float above = 20) {
    // The box keeps its corner and grows in width and height only. With above at 80 it takes in
    // the bubble over the litter.
    const Rect box = piece.sprite->box();
    return Rect{box.x, box.y, box.w + 20, box.h + above}.contains(place);
}

// Frames of an atlas by their numbers, once.
static void flipThrough(Node& stage, const std::string& stem, std::string_view numbers,
                        const Placing& where) {
    // Picture 1 is shown first, then the digits in turn, a tenth of a second each. Digits may
    // repeat, as in "23452345".
    stage.put(make<Sprite>(pictureNamed(stem + "1.png")), where)
        ->run(act::sequence({flipbook(stem, numbers, 0.1f), act::delay(0.1f), act::removeSelf()}));
}

void Trash::takeAway(const Piece& piece) {
    piece.sprite->run(act::sequence({act::fadeTo(1, 0), act::removeSelf()}));
    // The piece leaves the list at once, while its sprite still fades for a second, so its cell is
    // free and it takes no more taps. The sprite is copied into the test because the argument may
    // itself be an element of the list that is being shifted.
    std::erase_if(pieces_, [sprite = piece.sprite](const Piece& one) { return one.sprite == sprite; });
}

bool Trash::TrashClear() {
    bool anyHelp = false;
    while (!pieces_.empty()) {
        // Nobody has thanked for it yet.
        if (InterActionData* help = interactions::find(pieces_.back().helpUuid))
            help->seen = false, anyHelp = true;
        takeAway(pieces_.back());
    }
    // True tells the shop to show received helps once more, since their marks have just been
    // cleared and set back to unseen.
    return anyHelp;
}

void Trash::setVisible(bool visible) {
    for (const Piece& piece : pieces_) piece.sprite->setVisible(visible);
}

static void countCleaning(int shop, int picture, int gold) {
    if (const SeasonalEvent& event = seasonalEvent(SeasonalEvent::NewYear); event.running()) {
        event.add(1);
        session().changed.eventCounter = true;
        event.report();
    }
    if (isCookingShop(shop)) {
        // The gold is counted as an amount, while the two below count one cleaning each, in
        // general and by picture.
        quests::count(condition::cleaningMoney(shop), gold);
        quests::count(condition::cleaned(shop));
        quests::count(condition::cleaned(shop, picture));
    }
    quests::count(condition::anyCleaned);
}

// The piece is taken by value: takeAway erases the one in the list, and this copy keeps the sprite
// alive to the end.
void Trash::clean(Piece piece, int pay) {
    const Sprite& sprite = *piece.sprite;
    const Vec2 at = sprite.position();
    session().updateLabel(pay, pay, shop_.getLevel());
    Effect::shared()->getMoneyAndExp(*shop_.parent(), {at.x, sprite.box().top()}, shop_.getLevel(), pay, pay);
    shop_.building()->storeys().player.moveAvatar(shop_, at + Vec2{50, 0}, sprite.z() - 20);
    flipThrough(*shop_.objectLayer(), "Broomstick_", "23456789",
                {.at = at + Vec2{0, 45}, .z = sprite.z() + 5});
    takeAway(piece);
    countCleaning(shop_.getVozazi(), piece.picture, pay);
}

bool Trash::tap(Vec2 place) {
    for (Piece& piece : pieces_) {
        // Thanks come before sweeping, with the taller reach. This way a tap on the bubble does
        // not sweep the litter under it.
        if (piece.bubble && reaches(piece, place, 80) && thankHelper(piece)) return true;
        if (!reaches(piece, place)) continue;
        // With an extension of 2 the pay is 5 to 9 plus 8, so 13 to 17. The loop must end right
        // after, because clean has changed the list it runs over.
        clean(piece, dice().between(5, 9) + 4 * shop_.getExtending());
        return true;
    }
    return false;
}

void Trash::help(Piece piece) {
    const Vec2 at = piece.sprite->position();
    // The callback does nothing itself; it carries the hold on the building, which lasts as long
    // as the callback is kept.
    const friendHelp::Given given =
        friendHelp::give({.type = interactionHelpTrash,
                          .subject = std::to_string(shop_.getLevel()),
                          .ended = [waiting = shop_.building()->hold(Wait::turningAndDeaf)] {}});
    shop_.showHelpGiven(given, at - Vec2{0, 40});
    flipThrough(*shop_.objectLayer(), "trash_clear1_", "23452345", {.at = at + Vec2{0, 25}, .z = 100});
    // The old piece goes first, which frees its cell, and the mark of the help may then land on
    // any free one.
    takeAway(piece);
    createTrash_friend_help(given.record);
}

bool Trash::tapToHelp(Vec2 place) {
    const auto hit = std::ranges::find_if(pieces_, [&](const Piece& piece) { return reaches(piece, place); });
    if (session().helpCount < 1 || hit == pieces_.end()) return false;
    // Passed as a copy, since the iterator is no longer good once the piece has been erased.
    help(*hit);
    return true;
}
