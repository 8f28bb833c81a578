#include "Classes/floors/shop/StartButton.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Session.h"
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

constexpr int playSeconds = 60;
enum { countdownTag = 1, coinsTag = 2 };

// Also one that has only just begun, and still waits to be stored.
std::vector<InterActionData> playsOf(const VozaziFloor& shop) {
    std::vector<InterActionData> plays;
    const auto consider = [&](const InterActionData& record) {
        if (record.type == interactionAutoCooking && record.flag == 1 &&
            toNumber(record.message) == shop.getVozazi())
            plays.push_back(record);
    };
    for (const InterActionData& record : InterActionDataManager::shared()->all()) consider(record);
    for (const InterActionData& record : session().interactionSaveQueue) consider(record);
    return plays;
}

int64_t secondsLeft(const InterActionData& play) { return playSeconds - interactions::age(play); }

// The storey above, where the button is seen; none while there is no button.
Floor* holderOf(const VozaziFloor& shop) {
    Floor* above = shop.building()->storeys().above(shop.getLevel());
    return above && above->startButtonBelow() ? above : nullptr;
}

void showCountdown(Sprite& button, int64_t left) {
    auto* label = button.child<Label>(countdownTag);
    if (!label) {
        button.removeAll();
        label = button.put(
            styledLabel("", {.size = 24, .color = white}),
            {.at = {button.box().w / 2 - 15, button.box().h / 2 - 4.5f}, .z = 1, .tag = countdownTag});
    }
    label->setText(std::to_string(left / 60) + (left % 60 < 10 ? ":0" : ":") + std::to_string(left % 60));
}

void showCoins(Sprite& button) {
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

// The first pays; any others are strays.
void collect(VozaziFloor& shop, Floor& holder, const std::vector<InterActionData>& plays) {
    log("자동플레이 보상");
    const std::string_view message = plays.front().message;
    if (!interactions::end(plays.front().uuid)) return;
    const size_t split = message.find('_');
    const int pay = split == message.npos ? 0 : shop.withSalesman(toNumber(message.substr(split + 1)));
    session().updateLabel(pay, pay, shop.getLevel());
    Effect::shared()->getMoneyAndExp(*shop.parent(), holder.startButtonBelow()->position(), holder.getLevel(),
                                     pay, pay);
    reset(holder);
    for (size_t i = 1; i < plays.size() && interactions::end(plays[i].uuid); ++i)
        log("지우는 자동타이쿤 %s ", plays[i].uuid.c_str());
}

} // namespace

void refresh(VozaziFloor& shop) {
    constexpr auto automatic = Floor::StartLook::automatic;
    Floor* holder = holderOf(shop);
    if (!holder) return;
    const auto plays = playsOf(shop);
    if (plays.empty()) {
        if (holder->startLook() == automatic) reset(*holder);
        return;
    }
    holder->setStartLook(automatic);
    Sprite& button = *holder->startButtonBelow();
    const int64_t left = secondsLeft(plays.front());
    left > 0 ? showCountdown(button, left) : showCoins(button);
}

bool tap(VozaziFloor& shop, Vec2 place) {
    if (!shop.isOnStartButton(place)) return false;
    Floor* holder = holderOf(shop);
    const auto plays = playsOf(shop);
    if (!holder)
        log("선택하신 층은 에러입니다..");
    else if (plays.empty())
        shop.building()->screens().open(screen::CookingStart{shop.getLevel()});
    else if (secondsLeft(plays.front()) <= 0)
        collect(shop, *holder, plays);
    return true;
}

} // namespace startButton
