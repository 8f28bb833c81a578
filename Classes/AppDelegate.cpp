/*
 * Starts the game and carries it through the phone's pauses. Launch registers listeners and the
 * scene maker before the first scene is made. Leaving stops the loop and notes the uptime in
 * leftAt; coming back moves the game's time on by the difference, and only then announces the
 * checks that scenes answer.
 */
#include "Classes/AppDelegate.h"

#include "Classes/StartScene.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/GameClock.h"
#include "Classes/data/rules/Diamonds.h"
#include "Classes/data/rules/Packages.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/platform/JavaEvents.h"
#include "Classes/ui/Restart.h"
#include "Classes/ui/widgets/DebugBox.h"
#include "engine/Loop.h"
#include "engine/scene/Events.h"
#include "engine/system/Device.h"
#include "engine/system/Http.h"
#include "engine/system/Log.h"
#include "engine/system/Sound.h"
#include "engine/system/VideoAds.h"

#include <optional>

using namespace engine;

static std::function<void(Scene&)> resigning;
static std::optional<double> leftAt;

bool AppDelegate::launch() {
    videoAds().initialise("velonix", {"v4vc"});
    DebugBox::handleErrors();
    diamonds::listenToStore();
    packages::listenToStore();
    // Must follow both listenToStore calls: a report is wiped once it has been announced, so with
    // no listener yet it would be lost.
    hearPurchases();
    loop().leaving = playerRecord::flush;
    restartWith(StartScene::scene);
    restartGame();
    return true;
}

void AppDelegate::enterBackground() {
    log("the app entered the background");
    loop().stop();
    leftAt = deviceClock().uptime();
    sound().pauseEffects();
    sound().pauseMusic();
    events().announce("vozazi_pause");
    if (http().isLineHeld()) gameClock().load_current_time_session(); // no other try comes while he is away
    loop().hearOut();
}

void AppDelegate::enterForeground() {
    log("the app enters the foreground");
    loop().start();
    // What is begun before the server has told the time must not count as begun before the player left.
    if (double& time = StoreVal::shared()->CurrentTime; leftAt && time > 0)
        time += deviceClock().uptime() - *leftAt;
    // With uptime 500 on leaving and 530 on return, a time of 1000 has become 1030. The reset
    // keeps a second call without a new departure from adding the span again.
    leftAt.reset();
    sound().resumeEffects();
    sound().resumeMusic();
    events().announce("time_check");
    events().announce("chat_check");
    log("resume check.. get_time_stamp!!!");
}

void AppDelegate::resignActive() {
    if (resigning && loop().scene()) resigning(*loop().scene());
}

void AppDelegate::onResignActive(std::function<void(Scene&)> call) { resigning = std::move(call); }
