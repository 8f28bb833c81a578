/*
 * Keeps the start button of a cooking shop in step with the records of its automatic plays, and
 * answers taps on it. The button hangs on the storey above, so both refresh and tap first look for
 * that holder. Nothing is remembered between calls: each gathers the plays afresh from the stored
 * records and the save queue. A play that is running shows a countdown, one that is over shows
 * coins, and a tap on the coins ends the record, pays and resets the button.
 */
#include "Classes/floors/shop/StartButton.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Session.h"
#include "Classes/data/rules/TimedWork.h"
#include "Classes/floors/Bubbles.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/ui/Screens.h"
#include "Classes/ui/shows/Effect.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/system/Log.h"

using namespace engine;

namespace startButton {
namespace {

enum { countdownTag = 1, coinsTag = 2 };

// Also one that has only just begun, and still waits to be stored.
std::vector<InterActionData> playsOf(const VozaziFloor& shop) {
    std::vector<InterActionData> plays;
    const auto consider = [&](const InterActionData& record) {
        // The message is the kind of shop, an underscore and the pay, so it is the leading number
        // that is compared with this shop.
        if (record.type == interactionAutoCooking && record.flag == 1 &&
            toNumber(record.message) == shop.getVozazi())
            plays.push_back(record);
    };
    for (const InterActionData& record : InterActionDataManager::shared()->all()) consider(record);
    for (const InterActionData& record : session().interactionSaveQueue) consider(record);
    return plays;
}

// It falls below zero once the play is over; isOver counts zero as over, too.
int64_t secondsLeft(const InterActionData& play) { return automaticPlaySeconds - interactions::age(play); }

// The storey above, where the button is seen; none while there is no button.
Floor* holderOf(const VozaziFloor& shop) {
    Floor* above = shop.building()->storeys().above(shop.getLevel());
    return above && above->startButtonBelow() ? above : nullptr;
}

// The label is found again by its tag, so later ticks change only its text. On the first one
// whatever the button held is cleared away.
void showCountdown(Sprite& button, int64_t left) {
    auto* label = button.child<Label>(countdownTag);
    if (!label) {
        button.removeAll();
        label = button.put(
            styledLabel("", {.size = 24, .color = white}),
            {.at = {button.box().w / 2 - 15, button.box().h / 2 - 4.5f}, .z = 1, .tag = countdownTag});
    }
    // Seconds below ten get a leading zero: 125 becomes "2:05" and 600 becomes "10:00".
    label->setText(std::to_string(left / 60) + (left % 60 < 10 ? ":0" : ":") + std::to_string(left % 60));
}

void showCoins(Sprite& button) {
    // Without this the show would be cleared and begun again with every tick.
    if (button.child(coinsTag)) return;
    button.removeAll();
    button.put(coinShow(),
               {.at = {button.size().w / 2 - 255, button.size().h / 2 - 219}, .z = 1, .tag = coinsTag});
}

void reset(Floor& holder) {
    using enum Floor::StartLook;
    holder.startButtonBelow()->removeAll();
    holder.setStartLook(StoreVal::shared()->ticket > 0 ? ready : noHeart);
}

bool isOver(const InterActionData& play) { return secondsLeft(play) <= 0; }

// Each that is over pays.
void collect(VozaziFloor& shop, Floor& holder, const std::vector<InterActionData>& plays) {
    log("자동플레이 보상");
    int pay = 0;
    for (const InterActionData& play : plays) {
        if (!isOver(play)) continue;
        if (!interactions::end(play.uuid)) return;
        const std::string_view message = play.message;
        const size_t split = message.find('_');
        // "3_250" adds 250 before the salesman's share. A message without an underscore adds
        // nothing.
        if (split != message.npos) pay += shop.withSalesman(toNumber(message.substr(split + 1)));
    }
    session().updateLabel(pay, pay, shop.getLevel());
    Effect::shared()->getMoneyAndExp(*shop.parent(), holder.startButtonBelow()->position(), holder.getLevel(),
                                     pay, pay);
    // If another play is still running, the next refresh puts the automatic look back.
    reset(holder);
}

} // namespace

void refresh(VozaziFloor& shop) {
    constexpr auto automatic = Floor::StartLook::automatic;
    Floor* holder = holderOf(shop);
    if (!holder) return;
    const auto plays = playsOf(shop);
    if (plays.empty()) {
        // Only the automatic look is undone here; any other look is left to whoever set it.
        if (holder->startLook() == automatic) reset(*holder);
        return;
    }
    holder->setStartLook(automatic);
    Sprite& button = *holder->startButtonBelow();
    // One finished play is enough for coins, even if the first in the list still runs. Otherwise
    // the countdown follows the first.
    std::ranges::any_of(plays, isOver) ? showCoins(button)
                                       : showCountdown(button, secondsLeft(plays.front()));
}

bool tap(VozaziFloor& shop, Vec2 place) {
    // A tap on the button is taken from here on, even when it does nothing, as during a countdown.
    if (!shop.isOnStartButton(place)) return false;
    Floor* holder = holderOf(shop);
    const auto plays = playsOf(shop);
    if (!holder)
        log("선택하신 층은 에러입니다..");
    else if (plays.empty())
        shop.building()->screens().open(screen::CookingStart{shop.getLevel()});
    else if (std::ranges::any_of(plays, isOver))
        collect(shop, *holder, plays);
    return true;
}

} // namespace startButton
