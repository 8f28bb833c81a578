/*
 * Picks the cooking game that belongs to a kind of shop and creates it, either from a ready setup
 * or from a floor of the building, whose values are first gathered into one.
 */
#include "Classes/floors/GameFloor.h"
#include "Classes/minigames/cooking/DoughnutVozazi.h"
#include "Classes/minigames/cooking/KBVozazi.h"
#include "Classes/minigames/cooking/SushiScene.h"
#include "Classes/minigames/cooking/ToastVozazi.h"

using engine::make;

namespace cooking {

CookingGame* makeGame(const Setup& setup) {
    switch (setup.kind) {
    case doughnutShop:
        return make<DoughnutVozazi>(setup);
    case gimbapShop:
        return make<KBVozazi>(setup);
    case sushiShop:
        return make<SushiScene>(setup);
    case toastShop:
        return make<ToastVozazi>(setup);
    default:
        // Any other kind gives null, also through the overload below, so callers must test the
        // result.
        return nullptr;
    }
}

CookingGame* makeGame(const GameFloor& storey, bool guided) {
    return makeGame({.kind = storey.getVozazi(),
                     .floor = storey.getLevel(),
                     .pulling = storey.getPulling(),
                     .tycoonUuid = storey.getCardVozazi(),
                     .guided = guided});
}

} // namespace cooking
