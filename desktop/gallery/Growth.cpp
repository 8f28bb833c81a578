/*
 * Shows of a building that grows: a storey widened, a new one built, the order changed and a game
 * opened. Most of them put up a short-lived building with stand(), take the storey they need from
 * it and start the show there. The building removes itself after the seconds given, so whatever a
 * show plays has to fit into that time.
 */
#include "Classes/Menu/growth/MoveFloor.h"
#include "Classes/Menu/growth/OpenFloor.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/growth/BuildSite.h"
#include "Classes/floors/growth/EmptyFloor.h"
#include "Classes/floors/growth/WideningShow.h"
#include "Classes/floors/growth/WorkSigns.h"
#include "desktop/gallery/Gallery.h"
#include "engine/actions/Action.h"
#include "tests/floors/StoreyedBuilding.h"

using namespace engine;

namespace gallery {

static Show widening(std::string name, bool diamonds) {
    return {std::move(name), [=](Node& stage) {
                GameFloor& storey = *stand(stage, {doughnutShop}, 1, 4).all.at(1);
                playWideningShow(storey, diamonds);
                WorkSigns(*storey.objectLayer(), 0).dropIn(diamonds);
            }};
}

static Show newStorey(std::string name, bool diamonds) {
    return {std::move(name), [=](Node& stage) {
                EmptyFloor& storey = *stand(stage, {doughnutShop, emptyFloor}, 2, 9).all.emptyStorey();
                // The actions below hold copies of this pointer, which keep the site alive after
                // the show's function has returned.
                const auto site = std::make_shared<BuildSite>(storey, diamonds);
                site->playShow();
                if (!diamonds) site->showRemaining(8 * 3600);
                // Finished after 5 seconds and opened 2 later, at 7, which leaves 2 of the
                // building's 9 seconds to see the open storey.
                storey.run(act::sequence({act::delay(5), act::call([site] { site->showFinished(); }),
                                          act::delay(2), act::call([site] { site->open([] {}); })}));
            }};
}

static const Page growth{
    "Growth",
    {
        widening("widening for gold", false),
        widening("widening for diamonds", true),
        newStorey("storey for gold", false),
        newStorey("storey for diamonds", true),
        {"order of storeys",
         [](Node& stage) {
             // The view becomes a child of the building, above it at 100, and so disappears with
             // it after 10 seconds.
             auto* view = make<MoveFloor>(gimbapShop);
             stand(stage, {doughnutShop, swimmingFloor, gimbapShop}, 1, 10).add(view, 100);
             view->load_floor(makeStorey);
         }},
        {"game opened", [](Node& stage) { stage.add(make<OpenFloor>(gimbapShop)); }},
    }};

} // namespace gallery
