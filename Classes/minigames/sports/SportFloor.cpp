/*
 * Carries what the sports storeys share: guests come in as visitors, wait under a bubble, and are
 * queued, taken to play or walk out. The derived floors hold pointers into visitors, valid until
 * take erases the entry, so every way out of the list goes through take. A tap goes first to the
 * visitors, then to the sign, the start button and the building work. The owner's game adds a
 * touch listener of its own and holds the house until endOwnersGame.
 */
#include "Classes/minigames/sports/SportFloor.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/avatar/Portrait.h"
#include "Classes/avatar/Speech.h"
#include "Classes/data/player/GameClock.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/FriendHelp.h"
#include "Classes/data/rules/Hearts.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Bubbles.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/Walk.h"
#include "Classes/floors/growth/Extending.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "engine/system/Device.h"
#include "engine/system/Log.h"

using namespace engine;

constexpr int stayTag = 1; // of the action that ends a visitor's waiting

// changeItem is left to the constructors of the derived floors, since a virtual call from here
// wouldn't reach their versions.
SportFloor::SportFloor(const FloorData& record) : GameFloor(record), equipped(getExtending()) {}

SportFloor::~SportFloor() = default;

void SportFloor::onExit() {
    GameFloor::onExit();
    // Lets go of the holds if the storey is left in the middle of a game.
    ownersGame_ = nullptr;
}

// --- Equipment

Sprite* SportFloor::equip(std::string_view picture, const Placing& placing) {
    // The list remembers the piece, so that widened can remove it.
    return itemList_.emplace_back(objectLayer()->put(make<Sprite>(pictureNamed(picture)), placing));
}

void SportFloor::widened() {
    for (const auto& piece : std::exchange(itemList_, {})) piece->remove();
    while (!visitors.empty()) take(visitors.front()).figure->remove();
    // Must be set before changeItem, which chooses pictures and places by it.
    equipped = getExtending();
    changeItem();
}

// --- Time

void SportFloor::tick(float dt) {
    if (tickEnabled()) admitVisitors(dt);
    if (StoreVal::shared()->get_CurrentTime() == 0) return;
    GameFloor::tick(dt);
    // For someone else's storey without help left to give, the coin bubbles go once and for all:
    // the flag also keeps saveAvatar from showing new ones.
    if (session().isOwner || readyBubblesOff_ || (session().canHelp && session().helpCount > 0)) return;
    readyBubblesOff_ = true;
    for (Visitor& visitor : visitors) discard(visitor.ready);
}

void SportFloor::admitVisitors(float dt) {
    const auto isDue = [&](float& timer, float period) {
        if ((timer += dt) <= period) return false;
        // Subtracting keeps the remainder: 10.02 leaves 0.02 for the next round. The timer runs on
        // while the objects are hidden, but then nobody is created.
        timer -= period;
        return objectsVisible();
    };
    if (isDue(personTimer_, 10)) createPerson();
    if (isDue(consumerTimer_, 15)) createConsumer();
}

// --- Visitors

void SportFloor::saveAvatar(Guest guest) {
    if (!isEnterableInFloor()) return;
    const sports::Sport& sport = sports::sportOf(getVozazi());
    Visitor& visitor = visitors.emplace_back(Visitor{guest.figure, std::move(guest.card)});
    dress(visitor);
    visitor.figure->startWalkAnim(getExtending(), sport.row, false);
    objectLayer()->add(visitor.figure, sport.z);
    avatarArray.push_back(visitor.figure);
    // Who brings a friend's help gets no coin bubble yet and no time limit, so beginStay is
    // skipped.
    if (session().isOwner && !friendHelp::sendersUnknown() && showHelp(visitor)) return;

    // Two in three are keen.
    const bool keen = dice().below(3) < 2;
    if (keen && !readyBubblesOff_) showReady(visitor);
    beginStay(visitor, keen);
}

void SportFloor::beginStay(Visitor& visitor, bool keen) {
    if (!keen) leaveAfter(shortStay, visitor);
}

void SportFloor::showObjects(bool visible) {
    // Pausing the figure also halts the timer of its stay, which runs as an action on it.
    for (const Visitor& visitor : visitors)
        for (Node* moving : {static_cast<Node*>(visitor.figure.get()), visitor.figure->rootNode()})
            visible ? moving->resume() : moving->pause();
}

// True when a help was waiting. That of a stranger is deleted, and the visitor only looks around.
bool SportFloor::showHelp(Visitor& visitor) {
    for (InterActionData& help : InterActionDataManager::shared()->all()) {
        // Looks for an unanswered sport help whose message is this storey's level and which no
        // other visitor is showing already.
        if (help.type != interactionHelpSport || help.flag < 0 || help.flag >= friendHelp::answered ||
            help.message != std::to_string(getLevel()) ||
            std::ranges::count(visitors, help.uuid, &Visitor::helpUuid))
            continue;
        if (const FriendData* helper = FriendDataManager::shared()->getFriendData(help.from_id)) {
            visitor.helpUuid = help.uuid;
            visitor.helper = visitor.figure->put(friendBubble(profile_Avatar(*helper), help.from_id),
                                                 {.at = overHead, .z = 100});
        } else {
            interactions::end(help.uuid);
            leaveAfter(shortStay, visitor);
        }
        return true;
    }
    return false;
}

void SportFloor::showReady(Visitor& visitor) {
    visitor.ready = visitor.figure->put(coinBubble(), {.at = overHead, .z = 100});
}

// The step may name the visitor by its address, since `take` ends it.
void SportFloor::after(float seconds, Visitor& visitor, std::function<void(Visitor&)> step) {
    // Runs under stayTag, by which enqueue and take call the step off.
    visitor.figure->run(later(seconds, [=, &visitor] { step(visitor); }), stayTag);
}

void SportFloor::leaveAfter(float seconds, Visitor& visitor) {
    after(seconds, visitor, [this](Visitor& tired) { moveOut(tired); });
}

void SportFloor::moveOut(Visitor& visitor) {
    Person& figure = *visitor.figure;
    // From here on the visitor no longer counts in staying(), though it can still be tapped on its
    // way.
    visitor.leaving = true;
    figure.setStopAnim();
    const auto [exit, seconds] = wayOut(figure.position(), getExtending());
    figure.rootNode()->setScaleX(storeyScale);
    figure.run(act::moveTo(seconds, exit), stayTag);
    // Lasts as long as the walk, so the figure goes when it reaches the exit.
    after(seconds, visitor, [this](Visitor& gone) { take(gone).figure->remove(); });
    figure.setWalkAction(1);
}

void SportFloor::enqueue(Visitor& visitor) {
    discard(visitor.ready);
    // Hides the visitor from visitorsAt. With the timer stopped as well, it stays until its floor
    // calls it, and the pointer in the line stays valid.
    visitor.queued = true;
    visitor.figure->stopAction(stayTag);
    // Who was already walking out is called back and counts as staying again.
    if (std::exchange(visitor.leaving, false)) visitor.figure->setStopAnim();
}

SportFloor::Visitor SportFloor::take(Visitor& visitor) {
    discard(visitor.ready);
    discard(visitor.helper);
    visitor.figure->stopAction(stayTag);
    // Needs the figure, so it comes before the move.
    std::erase(avatarArray, visitor.figure);
    Visitor taken = std::move(visitor);
    // Compares addresses, as the contents have been moved out. The caller's reference is dead
    // after this; the figure itself is still on the storey, to be removed or reused.
    visitors.remove_if([&](const Visitor& one) { return &one == &visitor; });
    return taken;
}

int SportFloor::staying() const { return int(std::ranges::count(visitors, false, &Visitor::leaving)); }

// --- Taps

void SportFloor::tapped(Vec2 place) {
    if (displayState()) return;
    if (!session().isOwner) {
        // On someone else's storey a tap can do nothing but help, and that while helps are left.
        if (session().helpCount > 0) helpVisitors(place);
        return;
    }
    if (tapVisitors(place) || tapSign(place)) return;
    if (isOnStartButton(place)) return tapStartButton();
    if (!refusesWork(place)) extending().tap(place);
}

std::vector<SportFloor::Visitor*> SportFloor::visitorsAt(Vec2 place) {
    std::vector<Visitor*> hit;
    for (Visitor& visitor : visitors) {
        const auto [x, y] = visitor.figure->position();
        // A square above the feet: for a figure at {300, 20} it spans 240 to 340 across and 160 to
        // 260 up.
        if (!visitor.queued && Rect{x - 60, y + 140, 100, 100}.contains(place)) hit.push_back(&visitor);
    }
    return hit;
}

SportFloor::Visitor* SportFloor::readyVisitorAt(Vec2 place) {
    for (Visitor* visitor : visitorsAt(place))
        if (visitor->ready) return visitor;
    return nullptr;
}

bool SportFloor::collectHelp(Visitor& visitor) {
    if (!visitor.helper) return false;
    // Clearing the uuid ends the visitor's claim on this help, which showHelp checks.
    const int gold = friendHelp::thank(std::exchange(visitor.helpUuid, {}), getVozazi());
    Person& figure = *visitor.figure;
    discard(visitor.helper);
    tapFlash(figure, overHead, figure.z() + 2);
    if (gold) showEarned(gold, 0, figure.position() + Vec2{0, 18});
    // The first tap collects the help, and a second one can then start the play.
    showReady(visitor);
    return true;
}

void SportFloor::giveHelp(Vec2 place) {
    // The level goes along as the message, the same text that showHelp compares on the other side.
    showHelpGiven(friendHelp::give({interactionHelpSport, getVozazi(), std::to_string(getLevel())}), place);
}

// --- What a play shows and brings

void SportFloor::flashOver(const Visitor& visitor) {
    // Put on the layer and not on the figure, which may be removed right after.
    tapFlash(*objectLayer(), visitor.figure->position() + overHead, visitor.figure->z() + 2);
}

void SportFloor::pay(sports::Pay earned, Vec2 place) {
    // A play started by a helping friend pays nothing here.
    if (session().isOwner) earn(earned.gold, earned.exp, place);
}

static std::string withSport(std::string_view tag, int kind) {
    return textOf(tag, {{"@@@", textOf(sports::sportOf(kind).leisure)}});
}

Sprite* SportFloor::sayHobby(Node& speaker, float scale, float seconds) {
    const int line = dice().below(3);
    return say(speaker,
               line == 2 ? textOf("mumble_32") : withSport(line ? "mumble_31" : "mumble_30", getVozazi()),
               {.seconds = seconds, .scale = scale});
}

void SportFloor::alertAlreadyPlaying() const {
    session().enqueue_alert_message(withSport("alert_already_play", getVozazi()));
}

// --- The owner's game

bool SportFloor::beginOwnersGame(std::function<void(Vec2)> press) {
    Building& house = *building();
    // Without a heart the info box opens instead, and neither holds nor listener are set up.
    if (!hearts::spend()) return InfoBox::over(house).SetUI(), false;
    house.storeys().bringIntoView(getLevel(), 2 / 3.0f, -400);
    popups().guardFromSecondTap();

    // The display is deaf too: a screen of it could take the view away from a game that waits for a tap.
    ownersGame_ = std::make_shared<std::pair<Hold, Hold>>(house.hold(Wait::deaf), gameClock().holdBox());
    // Takes a touch that no popup claims, not from the wheel, and within the height of this
    // storey; sideways there is no limit.
    gameTouches_ = listen(TouchListener{.began = [this, press](const Touches& touches) {
        Touch& touch = *touches.front();
        const Vec2 place = placeOf(touch.at());
        if (popups().owns(nullptr, touch) && !touch.byWheel() && place.y >= 0 && place.y < height)
            press(place);
    }});
    return true;
}

void SportFloor::endOwnersGame() {
    // The exchange makes this harmless when no owner's game runs, as after a visitor's throw in
    // Bowling.
    if (std::exchange(ownersGame_, nullptr)) stopListening(gameTouches_);
}
