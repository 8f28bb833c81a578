/*
 * Puts a walking figure into a randomly chosen shop and keeps it going by replacement: appear
 * makes the first through walkIn, and the timer in speak makes the next once a line has been
 * spoken. The bubble over the head carries the state. While ready_ holds one, released can turn a
 * tap into greet. walkIn clears ready_, so a bubble that is still needed has to be put up again
 * after it.
 */
#include "Classes/building/Host.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/avatar/Portrait.h"
#include "Classes/avatar/Speech.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/FriendHelp.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Bubbles.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/CustomScrollView.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/system/Device.h"

using namespace engine;

void Host::appear() {
    std::vector<GameFloor*> shops = building_.storeys().all();
    std::erase_if(shops, [](const GameFloor* storey) { return !storey->isVozaziFloor(); });
    if (!shops.empty()) {
        visitorFloor = shops[size_t(dice().below(int(shops.size())))]->getLevel();
        walkIn();
    }
    if (!session().canHelp) return;
    const std::optional<bool> greeted = friendHelp::countEarlierHelps();
    if (!greeted || !visitorAvatar) return;
    if (*greeted)
        showGreeted();
    else
        showReady();
}

void Host::walkIn() {
    if (visitorAvatar) visitorAvatar->remove();
    ready_ = nullptr;
    const GameFloor& storey = *building_.storeys().at(visitorFloor);
    Person* figure = hostFigure(Look(StoreVal::shared()->visited), session().userId);
    figure->startWalkAnim(storey.getExtending(), 7, false);
    storey.objectLayer()->add(figure, 60);
    visitorAvatar = figure;
}

// --- Bubbles

void Host::showReady() {
    Sprite* bubble = visitorAvatar->put(emptyBubble(), {.at = overHead, .z = 100});
    bubble->put(sprite("Temp/Icon_visit_check.png"), {.at = {49, 55}, .scale = 0.6f});
    ready_ = bubble;
    // A greeting is one of the visit's helps, and they may be used up elsewhere.
    bubble->schedule("helps", 0, [bubble](float) {
        if (session().helpCount == 0) bubble->remove();
    });
    // After 45 seconds the host speaks for 10; speak then brings a new figure, and its showReady
    // starts the wait again if the bubble was still there.
    visitorAvatar->run(later(45, [this] { speak(textOf("mumble_38", {{"_", "\n"}}), 10); }));
}

void Host::showGreeted() {
    visitorAvatar->put(friendBubble(profile_my_Avatar(), StoreVal::shared()->kakaoId),
                       {.at = {visitorAvatar->size().w / 2, 120}, .anchor = Vec2{1, 0}, .z = 63});
}

void Host::speak(const std::string& line, float seconds) {
    say(*visitorAvatar.get(), line, {.seconds = seconds, .z = 999});
    visitorAvatar->run(later(seconds, [this] {
        // Read before walkIn, which clears ready_. Read afterwards it would be false, and an
        // ungreeted host would return with the friend bubble.
        const bool waits = ready_.get(); // still for the greeting
        walkIn();
        waits ? showReady() : showGreeted();
    }));
}

// --- The greeting

bool Host::isAt(Vec2 place) const {
    const Rect figure = visitorAvatar->box();
    const Vec2 corner = visitorAvatar->parent()->toWorld(figure.corner() - Vec2{50, 40});
    // The figure's size is still in building units: at scale 0.5 one of 100 by 200 gives an area
    // 50 wide and (200 + 150) * 0.5 = 175 high.
    const float scale = building_.storeys().view().scale();
    return Rect{corner.x, corner.y, figure.w * scale, (figure.h + 150) * scale}.contains(place);
}

void Host::released(Vec2 place) {
    if (ready_ && isAt(place)) greet();
}

void Host::greet() {
    // With the bubble gone first, the timer that speak sets below ends in showGreeted.
    discard(ready_);
    Person& figure = *visitorAvatar.get();
    figure.pause();
    figure.rootNode()->pause();
    figure.setEndingAction1();
    speak(StoreVal::filterUIText(textOf("mumble_39", {{"_", "\n"}}), "@@@", StoreVal::shared()->kakaoId), 2);

    // The callback does nothing when called; it is there to own the hold, which lasts as long as
    // the callback is kept.
    const friendHelp::Given given = friendHelp::give(
        {.type = interactionGreeting, .ended = [waiting = building_.hold(Wait::turning)] {}});
    building_.storeys().at(visitorFloor)->showHelpGiven(given, figure.position());
}
