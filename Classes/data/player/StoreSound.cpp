// Sounds, and the alerts that the phone shows while the game is closed.

#include "Classes/StoreVal.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/platform/Platform.h"
#include "engine/system/Sound.h"

using namespace engine;

void StoreVal::playEffect(std::string_view file, bool loop) { sound().playEffect(std::string(file), loop); }

void StoreVal::playBackgroundMusic() { sound().playMusic(sounds::mainMusic); }

// Defined here so that Sounds.h needn't know StoreVal.
void sounds::play(std::string_view effect) { StoreVal::playEffect(effect); }

// Starts at most one waiting effect per call, the oldest first, so effects queued together begin
// one after the other.
void StoreVal::tick_play_effect() {
    if (effects.empty()) return;
    playEffect(effects.front().file, effects.front().loop);
    effects.pop();
}

// Changes the flag and tells the phone through `method`, with 1 for on and 0 for off. "option.txt"
// isn't written here.
static void setAlert(bool& alert, bool on, const char* method) {
    alert = on;
    callActivity(method, {int{on}});
}

void StoreVal::setAlertCook(bool on) { setAlert(cookAlarm, on, "setFoodAlert"); }
void StoreVal::setAlertIngredient(bool on) { setAlert(ingredientAlarm, on, "setIngredAlert"); }
void StoreVal::setAlertHeartRecieved(bool on) { setAlert(heartRecievedAlarm, on, "setHeartReceiveAlert"); }
void StoreVal::setAlertHeartMax(bool on) { setAlert(heartMaxAlarm, on, "setHeartMaxAlert"); }
