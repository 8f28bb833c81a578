// What the collection book can show, but never opens.

#include "Classes/Menu/collection/CollectionCardView.h"
#include "Classes/Menu/collection/CollectionPreviews.h"
#include "Classes/cards/CardFace.h"
#include "Classes/data/records/CardManager.h"
#include "desktop/gallery/Gallery.h"
#include "engine/actions/Action.h"

using namespace engine;

namespace gallery {

// Doesn't check that there is a card, so call it after loadCards has filled the collection.
static const Card& firstCard() { return *CardManager::shared()->getCollectionCard(0); }

// It leaves the stage after a while.
static Show sheet(std::string name, void (*fill)(Node& place)) {
    // Like cards() but without a backdrop, and shifted 180 to the right. The three seconds begin
    // after fill.
    return {std::move(name), [=](Node& stage) {
                Node* place = stage.put(make<Node>(), {.at = {180, 0}});
                loadCards(*place, [=] {
                    fill(*place);
                    place->run(act::sequence({act::delay(3), act::removeSelf()}));
                });
            }};
}

static void showSizes(Node& place) {
    using enum CollectionCardView::FaceSize;
    for (const auto size : {smallPressed, small, largePressed, large}) {
        // The value of the size also gives the column: 1 lands at x = 115, 2 at 345. The face
        // starts at scale zero, so what is seen comes from scale_to.
        Node* face =
            place.put(cloneFrontPlane(firstCard()), {.at = {230 * float(size) - 115, 340}, .scale = 0});
        CollectionCardView::scale_to(size, *face);
    }
}

// No timer here, unlike the sheets: the view is put straight on the stage and nothing in this
// function takes it off.
static void showCard(Node& stage) {
    loadCards(stage, [&stage] { stage.add(make<CollectionCardView>(firstCard())); });
}

static const Page collection{"Album",
                             {
                                 {"one card", showCard},
                                 sheet("face sizes", showSizes),
                                 sheet("sheet of items", load_collection_item),
                                 sheet("sheet of cards", load_collection_card),
                             }};

} // namespace gallery
