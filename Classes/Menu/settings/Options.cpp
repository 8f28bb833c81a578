/*
 * Keeps the player's settings in StoreVal, puts volumes into force and writes the options out.
 * Changing the language and quitting are here too, each as a fixed order of steps that ends the
 * running game.
 */
#include "Classes/Menu/settings/Options.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/player/OptionFile.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/ui/Restart.h"
#include "engine/Loop.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"
#include "engine/system/Sound.h"

using namespace engine;

namespace options {

// Returns a reference, so one choice of field serves both reading and writing.
static int& stored(Volume which) {
    return which == Volume::music ? StoreVal::shared()->bgSound : StoreVal::shared()->effectSound;
}

int volume(Volume which) { return stored(which); }

void setVolume(Volume which, int percent) {
    // Stores the new value and compares the old one in one step. An unchanged volume causes
    // neither a call to the sound nor a save.
    if (std::exchange(stored(which), percent) == percent) return;
    const float share = float(percent) / 100;
    which == Volume::music ? sound().setMusicVolume(share) : sound().setEffectsVolume(share);
    save();
}

void save() {
    option_txt_check(get_option_txt());
    Cabinet::shared()->update_option_data();
}

void changeLanguage(const std::string& code) {
    StoreVal& store = *StoreVal::shared();
    // The new language is stored and saved before anything is cleared, and the restart comes after
    // all of it, so the next start finds the new code.
    store.setFileLanguage(store.country_code, code, store.server_language);
    save();
    Cabinet::shared()->forgetTextVersions();
    // The old texts will do until the new ones can be had.
    store.clear_UIText();
    Cabinet::shared()->removeAllButNeeded();
    restartGame();
    log("change_language");
}

void exitGame() {
    log("log out ....");
    playerRecord::flush();
    StoreVal::shared()->clear_MyAvatar();
    loop().quit();
}

} // namespace options
