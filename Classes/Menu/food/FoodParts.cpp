#include "Classes/Menu/food/FoodParts.h"

#include "Classes/data/design/Foods.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/floors/Floor.h"

using namespace engine;

Sprite* foodPicture(int food) {
    return foodAt(food) ? storeyPicture("Display/display_" + getFoodTagByIndex(food) + ".png")
                        : make<Sprite>();
}

std::string foodName(int food) { return CardManager::shared()->getTitle(getFoodTagByIndex_Type(food)); }

std::vector<Sprite*> putStars(Node& panel, int count, Vec2 middle) {
    count = std::min(count, 5);
    std::vector<Sprite*> stars;
    for (int i = 0; i < count; ++i)
        stars.push_back(panel.put(storeyPicture("Display/UI/Upgrade_Star.png"),
                                  {.at = middle + Vec2{float(40 * i - 20 * (count - 1)), 0}, .z = 2}));
    return stars;
}

Control putButton(Node& panel, const std::string& picture, Vec2 place, Label* caption) {
    Sprite* button = panel.put(storeyPicture(picture + "1.png"), {.at = place, .z = 3});
    button->put(caption, {.at = {button->size().w / 2, button->size().h / 2}});
    return {.picture = button, .normal = picture + "1.png", .pressed = picture + "2.png"};
}

Control putCloseButton(Node& panel, Vec2 place) {
    return {.picture = panel.put(storeyPicture("UI/Dialog/Button_End.png"), {.at = place, .z = 2}),
            .look = [](Node& button, bool pressed) {
                button.setColor(pressed ? Color{200, 200, 200} : white);
            }};
}
