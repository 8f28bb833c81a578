#include "Classes/StoreVal.h"
#include "Classes/floors/GameFloor.h"
#include "desktop/gallery/Gallery.h"
#include "engine/actions/Action.h"
#include "tests/floors/StoreyedBuilding.h"

using namespace engine;

namespace gallery {

// The building of a player of this level, seen from so far away with this storey at the bottom.
static Show building(std::string name, int level, std::vector<int> kinds, int storey, float zoom) {
    return {std::move(name), [=](Node& stage) {
                StoreVal::shared()->Level = level;
                StoreVal::shared()->eventState = 0;
                auto* shown = make<StoreyedBuilding>(kinds);
                shown->add(make<ColorLayer>(Color{68, 176, 237}), -1);
                stage.add(shown);
                shown->run(act::sequence({act::delay(5), act::removeSelf()}));
                shown->all.bringIntoView(storey, zoom);
                shown->all.at(1)->heart_anim();
            }};
}

static const Page storeys{
    "Storeys",
    {
        building("first shop", 1, {doughnutShop}, 1, 5 / 6.0f),
        building("from the street", 10, {doughnutShop, swimmingFloor, emptyFloor}, 0, 0.25f),
        building("roof, level 1", 1, {doughnutShop}, 1, 0.55f),
        building("roof, level 12", 12, {doughnutShop}, 1, 0.55f),
        building("roof, level 27", 27, {doughnutShop}, 1, 0.55f),
    }};

} // namespace gallery
