/*
 * Shows storeys and whole buildings, and holds stand(), which shows of other pages use as well.
 * stand() puts a building on the stage for some seconds and brings a storey into view; a show then
 * takes a floor from it and works on that. Values of the shared StoreVal, such as the level, are
 * set before the building is made. The building and all that was added to it leave together, so
 * references into it hold only for those seconds.
 */
#include "Classes/Menu/food/FoodStandLayer.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/ItemData.h"
#include "Classes/floors/growth/EmptyFloor.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/minigames/sports/Swimming.h"
#include "Classes/ui/Screens.h"
#include "desktop/gallery/Gallery.h"
#include "engine/actions/Action.h"
#include "tests/floors/StoreyedBuilding.h"

using namespace engine;

namespace gallery {

StoreyedBuilding& stand(Node& stage, const std::vector<int>& kinds, int storey, float seconds, float zoom) {
    auto* shown = make<StoreyedBuilding>(kinds);
    // The sky, at -1 to lie behind the storeys.
    shown->add(make<ColorLayer>(Color{68, 176, 237}), -1);
    stage.add(shown);
    // Counts from now on and takes the building away with all its children, so a show needn't
    // clean up.
    shown->run(act::sequence({act::delay(seconds), act::removeSelf()}));
    shown->all.bringIntoView(storey, zoom);
    return *shown;
}

// The building of a player of this level, seen from so far away with this storey at the bottom.
static Show building(std::string name, int level, std::vector<int> kinds, int storey, float zoom) {
    return {std::move(name), [=](Node& stage) {
                // Level and event state come before stand(), so that the building is made with
                // them. The storey asked for only decides the view: the hearts always rise from
                // storey 1.
                StoreVal::shared()->Level = level;
                StoreVal::shared()->eventState = 0;
                stand(stage, kinds, storey, 5, zoom).all.at(1)->heart_anim();
            }};
}

static void emptyStand(Node& stage) {
    // Everything waits for the cards, as the seller is made from the first of them.
    loadCards(stage, [&stage] {
        // A copy, so the new uuid doesn't change the card of the collection.
        Card seller = *CardManager::shared()->getCollectionCard(0);
        seller.uuid = "seller";
        CardManager::shared()->addCardData(seller);
        StoreyedBuilding& shown = stand(stage, {doughnutShop}, 1, 5);
        // The uuid ties the floor to the card added above; both have to carry the same one.
        FloorDataManager::shared()->getFloorData_level(1)->shop_card_id = seller.uuid;
        const ItemData sugar{.tag = "normal_floor_doughnut_1_sugardoughnut"};
        // The cast holds because the only storey is a doughnut shop; with another kind in the list
        // it would have to change.
        shown.add(
            make<FoodStandLayer>(*static_cast<VozaziFloor*>(shown.all.at(1)), sugar, screen::FoodStand{}),
            100);
    });
}

static void buttonsOfKinds(Node& stage) {
    // The list must contain an emptyFloor, or there is no empty storey to take the buttons from.
    Node* buttons = stand(stage, {doughnutShop, emptyFloor}, 2, 5).all.emptyStorey()->setStoreBuyButton();
    buttons->setVisible(true);
    // Each button is switched on by itself, so that kinds which would otherwise be hidden show
    // too.
    for (const auto& button : buttons->children()) button->setVisible(true);
}

static void roundThePool(Node& stage) {
    auto& pool = *static_cast<Swimming*>(stand(stage, {swimmingFloor}, 1, 12).all.at(1));
    // Starts at the cell 7, 7 and is sent to 10, 8 below, once it stands in the pool's layer at
    // its storey size.
    Person* guest = pool.objectLayer()->put(somePerson(1), {.at = Cell{7, 7}.walkPoint(), .z = 100});
    guest->rootNode()->setScale(storeyScale);
    pool.move_Avatar(*guest, {10, 8});
}

static const Page storeys{
    "Storeys",
    {
        building("first shop", 1, {doughnutShop}, 1, 5 / 6.0f),
        building("from the street", 10, {doughnutShop, swimmingFloor, emptyFloor}, 0, 0.25f),
        building("roof, level 1", 1, {doughnutShop}, 1, 0.55f),
        building("roof, level 12", 12, {doughnutShop}, 1, 0.55f),
        building("roof, level 27", 27, {doughnutShop}, 1, 0.55f),
        {"an empty stand", emptyStand},
        {"buttons of the kinds", buttonsOfKinds},
        {"round the pool", roundThePool},
    }};

} // namespace gallery
