/*
 * Holds some of StoreVal's small helpers: names of server columns, picture bytes and banners kept
 * as files, and the check whether the cache belongs to the current player.
 */
#include "Classes/StoreVal.h"

#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/design/Ingredients.h"
#include "engine/Loop.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Sprite.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

using namespace engine;

bool StoreVal::inBuilding() { return loop().scene() && loop().scene()->child("building"); }

// An index outside the list gives an empty name instead of reading past it.
static std::string nameAt(std::initializer_list<const char*> names, int index) {
    return index >= 0 && index < int(names.size()) ? names.begin()[index] : "";
}

std::string StoreVal::getIngredientColumnName(int type) {
    const IngredientKind* kind = ingredientKind(type);
    return kind ? std::string(kind->column) : "";
}

std::string StoreVal::get_beautyColumnName(int ticket) {
    return nameAt({"normal_dyeing", "premium_dyeing", "normal_tanning", "premium_tanning"}, ticket);
}

void StoreVal::setRawData(std::string bytes) {
    rawData = std::move(bytes);
    log("save rawData : %zu bytes", rawData.size());
}

void StoreVal::saveFile_Sprite(Sprite& sprite, std::string_view fileName) {
    const Size size = sprite.size();
    // Centres the sprite on a canvas of its own size: one of 200 by 100 moves to (100, 50). The
    // caller's sprite stays there afterwards.
    sprite.setPosition(size.w / 2, size.h / 2);
    canvas().saveOffScreen(sprite, size, files().writable() + std::string(fileName), {252, 242, 237});
}

// Without a file, nothing is wiped and the mark is just written. A file that cannot be read counts
// as empty.
void StoreVal::txt_check(std::string_view fileName, const std::string& expected) {
    const std::string file = files().writable() + std::string(fileName);
    if (files().exists(file)) {
        std::string saved = files().read(file).value_or("");
        // A line break at the end of the file must not make equal marks differ.
        std::erase(saved, '\n');
        log("saved_ss = %s", saved.c_str());
        log("_ss = %s", expected.c_str());
        if (saved == expected) return log("Go!!!!");
        // After a friend's building the rest is still the player's.
        fileName == "login.txt" ? Cabinet::shared()->removeAllButNeeded()
                                : Cabinet::shared()->removeAllFile();
        log("remove Cabinet!!");
    }
    // Written after the wipe: if the game stops in between, the old mark still differs and the
    // next start wipes again.
    files().write(file, expected);
}
