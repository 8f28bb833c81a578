/*
 * Flushes the player record before unloading it, then shows the scene that makeFirst builds, which
 * is a plain Scene until restartWith puts another function there.
 */
#include "Classes/ui/Restart.h"

#include "Classes/data/net/Request.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/ui/Building.h"
#include "engine/Loop.h"

using namespace engine;

static std::function<Scene*()> makeFirst = [] { return make<Scene>(); };

void restartWith(std::function<Scene*()> first) { makeFirst = std::move(first); }

void restartGame() {
    playerRecord::flush();
    playerRecord::unload();
    if (Building* building = runningBuilding()) building->goStartScene();
    gameRestarted();
    loop().show(makeFirst());
}
