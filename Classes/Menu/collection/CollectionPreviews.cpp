/*
 * Fills a container with a grid of sample pictures. Each loader gives fill a count and a function
 * that makes one picture; fill clears the container and draws lots for each cell, so two calls can
 * show different gaps.
 */
#include "Classes/Menu/collection/CollectionPreviews.h"

#include "Classes/data/records/ItemDataManager.h"
#include "Classes/floors/furniture/Furniture.h"
#include "engine/scene/Sprite.h"
#include "engine/system/Device.h"

#include <algorithm>

using namespace engine;

static constexpr int columns = 5, cells = 20 * columns;

static void fill(Node& container, int count, Sprite* (*picture)(int cell, bool missing)) {
    container.removeAll();
    // Row 0 stands at 5265 in the container, so this offset brings it to 405 and row 1 to 135.
    // Lower rows come into view as the container moves up.
    container.setPosition(container.position().x, -4860);
    for (int cell = 0; cell < count; ++cell)
        container.put(picture(cell, dice().below(4) == 0),
                      {.at = {180 * float(cell % columns) + 100, 5265 - 270 * float(cell / columns)}});
}

void load_collection_item(Node& pageContainer) {
    const int count = std::min(cells, int(ItemDataManager::shared()->shopList.size()));
    fill(pageContainer, count, [](int cell, bool missing) {
        const ItemData& item = *ItemDataManager::shared()->getItemData_Shop(cell);
        Sprite* picture = Furniture::create(item.tag, item.atlas, Furniture::full);
        // Shrinks a picture to fit 150 by 240 but doesn't enlarge it: one of 300 by 240 gets 0.5,
        // one of 100 by 100 keeps 1.
        picture->setScale(std::min({1.f, 150 / picture->size().w, 240 / picture->size().h}));
        if (missing) picture->setColor({90, 90, 90});
        return picture;
    });
}

void load_collection_card(Node& pageContainer) {
    fill(pageContainer, cells, [](int, bool missing) {
        auto* picture = make<Sprite>(missing ? pictures().file("Card/UI/Gacha/Card_Bonus.png")
                                             : pictures().frame("Royal_F.png"));
        picture->setScale(0.4f);
        return picture;
    });
}
