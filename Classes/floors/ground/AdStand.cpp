/*
 * Runs the shop's video offer from sign to gift. While it lives, the newest stand is the listener
 * of the video player; offer asks the player, and a confirmed question starts the video. The
 * reward comes back through adRewarded, which hands it to the loop, where createRewardInfoBox
 * restarts the waiting time, draws a prize and sends it as a mail. StoreVal holds the availability
 * and the waiting time that the texts are made from.
 */
#include "Classes/floors/ground/AdStand.h"

#include "Classes/StoreVal.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Draw.h"
#include "Classes/data/rules/Gacha.h"
#include "Classes/floors/Floor.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/Loop.h"
#include "engine/system/Log.h"

using namespace engine;

static constexpr std::string_view adZone = "v4vc";
static constexpr const char *signOff = "Floor/Shop/advertisement_off.png",
                            *signOn = "Floor/Shop/advertisement_on.png";
static constexpr const char* rewardIcons[] = {"UI/Dialog/Mail/Mail_Cash.png", "UI/Dialog/Mail/Mail_Coin.png",
                                              "UI/Dialog/Mail/Mail_Heart.png"};

// The shop of the building before may go only after the next one has come.
static AdStand* listening = nullptr;

AdStand::AdStand(Floor& shop) : shop_(shop) { videoAds().setListener(listening = this); }

AdStand::~AdStand() {
    if (listening == this) videoAds().setListener(listening = nullptr);
}

bool AdStand::isAdCached() { return videoAds().status(adZone) == VideoAds::Status::Ready; }

void AdStand::playVideo() { videoAds().show(adZone); }

// --- The sign

void AdStand::displayAd() {
    Node& layer = *shop_.objectLayer();
    adSign_ = layer.put(sprite(signOff), {.at = {430, 100}, .anchor = Vec2{0.5f, 0}, .z = 128});
    rewardIcon_ = layer.put(sprite(rewardIcons[0]), {.at = {392, 165}, .z = 130, .scale = 0.5f});
    rewardIcon_->setVisible(false);
}

void AdStand::setAdvertisement(bool on) {
    static Dice looks{1}; // its own, as a sign must not change what the game rolls
    // Before displayAd there is neither sign nor icon, and the call does nothing.
    if (!adSign_) return;
    // The icon's visibility doubles as the memory of the last state, so the sign's file changes
    // only when that state does.
    if (on != rewardIcon_->visible()) adSign_->setFile(on ? signOn : signOff);
    rewardIcon_->setVisible(on);
    if (on) rewardIcon_->setFile(rewardIcons[looks.below(int(std::size(rewardIcons)))]);
}

// Availability in StoreVal is looked at first, and the waiting time matters only without it. 65
// seconds left give "01:05" after the text, 300 give "05:00", and zero or less leaves the text
// alone.
std::string adInfoText(bool videoReady) {
    const StoreVal& store = *StoreVal::shared();
    if (store.adAvailable) return textOf(videoReady ? "ad_watch_info" : "ad_not_available");
    const auto twoDigits = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    const int left = store.ad_regentime;
    return textOf("ad_preparation") +
           (left > 0 ? " " + twoDigits(left / 60) + ":" + twoDigits(left % 60) : "");
}

void AdStand::offer() {
    const bool ready = StoreVal::shared()->adAvailable && isAdCached();
    InfoBox& box = InfoBox::over(*shop_.building());
    const auto watch = [] {
        // The box may stay open for a while, so the video is looked up again on confirming. If it
        // is gone, the player gets a notice instead, provided a building is still running.
        if (isAdCached()) return playVideo();
        if (Building* shown = runningBuilding())
            InfoBox::over(*shown).setUI_generalOK("ad_watch_title", "ad_not_available");
    };
    box.setUI_generalOKCancel("ad_watch_title", "ad_watch_info", question, watch);
    box.setText(adInfoText(ready));
    box.setConfirmButtonEnabled(ready);
}

// --- What the video player tells, from a thread of its own

void AdStand::adChanged(std::string_view zone, bool) {
    log("[adcolony] Finish loading ads %s", std::string(zone).c_str());
}

void AdStand::adRewarded(std::string_view, bool success, std::string_view, int) {
    if (!success) return;
    // The posted step captures no stand and looks up the listener only when it runs, so a stand
    // destroyed in the meantime is not touched.
    loop().post([] {
        if (listening) listening->createRewardInfoBox();
    });
}

void AdStand::createRewardInfoBox() {
    constexpr int wait = 300;
    Building* building = shop_.building();
    // Without a building nothing has been changed yet: no waiting time starts and no prize is
    // drawn.
    if (!building) return;
    StoreVal& player = *StoreVal::shared();
    player.set_ad_regentime(wait);
    ServerSenderManager::shared()->setAdRegentime();

    const gacha::AdPrize prize = drawFrom(gacha::adPrizes);
    const std::string sender = textOf("ad_watch_title");
    // The hold on the building is captured, so it lasts as long as this callback does. The box
    // goes over whatever building runs when the answer comes, which need not be the one that sent
    // the gift.
    const auto arrived = [prize, waiting = building->hold(Wait::turningAndDeaf)](const std::string&) {
        if (Building* shown = runningBuilding())
            InfoBox::over(*shown).setUI_getItem("ad_reward_title", "ad_reward_info", prize.type,
                                                prize.amount);
    };
    interactions::send(interactions::make(prize.type, prize.amount,
                                          textOf("mail_send_message3", {{"@@@", sender}}), player.kakaoId,
                                          sender),
                       Keep::OnSuccess, {.done = arrived});
}
