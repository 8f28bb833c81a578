/*
 * Makes the parts that show a food: its picture, its title and a centred row of stars.
 */
#include "Classes/Menu/food/FoodParts.h"

#include "Classes/data/design/Foods.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/ui/widgets/Layout.h"

using namespace engine;

// An unknown food gives an empty sprite rather than null, so callers can go on to tint it.
Sprite* foodPicture(int food) {
    return foodAt(food) ? sprite("Display/display_" + getFoodTagByIndex(food) + ".png") : make<Sprite>();
}

std::string foodName(int food) { return CardManager::shared()->getTitle(getFoodTagByIndex_Type(food)); }

std::vector<Sprite*> putStars(Node& panel, int count, Vec2 middle) {
    count = std::min(count, 5);
    std::vector<Sprite*> stars;
    // Three stars sit at -40, 0 and 40 from the middle.
    for (int i = 0; i < count; ++i)
        stars.push_back(panel.put(sprite("Display/UI/Upgrade_Star.png"),
                                  {.at = middle + Vec2{float(40 * i - 20 * (count - 1)), 0}, .z = 2}));
    return stars;
}
