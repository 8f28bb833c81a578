#include "Classes/floors/shop/StartButton.h"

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
    InterActionDataManager& records = *InterActionDataManager::shared();
    for (int i = 0; i < records.processedCount(); ++i) consider(*records.getData(i));
    for (const InterActionData& record : session().interactionSaveQueue) consider(record);
    return plays;
}

int64_t secondsLeft(const InterActionData& play) { return playSeconds - interactions::age(play); }

Sprite* pictureOf(const VozaziFloor& shop) {
    return shop.building()->storeys().startButtonOf(shop.getLevel());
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

void reset(Sprite& button) {
    button.removeAll();
    button.setFile("Vozazi/Button_GameStart.png");
}

// The first pays; any others are strays.
void collect(VozaziFloor& shop, Sprite& button, const std::vector<InterActionData>& plays) {
    log("자동플레이 보상");
    const std::string_view message = plays.front().message;
    if (!interactions::end(plays.front().uuid)) return;
    const size_t split = message.find('_');
    const int pay = split == message.npos ? 0 : shop.withSalesman(toNumber(message.substr(split + 1)));
    session().updateLabel(pay, pay, shop.getLevel());
    Effect::shared()->getMoneyAndExp(*shop.parent(), button.position(), shop.getLevel() + 1, pay, pay);
    reset(button);
    for (size_t i = 1; i < plays.size() && interactions::end(plays[i].uuid); ++i)
        log("지우는 자동타이쿤 %s ", plays[i].uuid.c_str());
}

} // namespace

void refresh(VozaziFloor& shop) {
    Sprite* button = pictureOf(shop);
    if (!button) return;
    const auto plays = playsOf(shop);
    if (plays.empty()) return button->childCount() ? reset(*button) : void();
    button->setFile("Vozazi/Button_GameAuto.png");
    const int64_t left = secondsLeft(plays.front());
    left > 0 ? showCountdown(*button, left) : showCoins(*button);
}

bool tap(VozaziFloor& shop, Vec2 place) {
    const Sprite* target = shop.gameStartButton();
    if (!target || !target->visible()) return false;
    if (!target->box().contains(target->parent()->toNode(shop.objectLayer()->toWorld(place)))) return false;
    Sprite* button = pictureOf(shop);
    const auto plays = playsOf(shop);
    if (!button)
        log("선택하신 층은 에러입니다..");
    else if (plays.empty())
        shop.building()->screens().open(screen::CookingStart{shop.getLevel()});
    else if (secondsLeft(plays.front()) <= 0)
        collect(shop, *button, plays);
    return true;
}

} // namespace startButton
