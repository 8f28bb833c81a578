/*
 * Turns a Look into a dressed figure at a given scale and, for the player and the host, puts a
 * name over it. playerFigure() takes both look and nickname from StoreVal, while hostFigure() is
 * handed the look and finds the name through the id.
 */
#include "Classes/avatar/PlayerLook.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/data/rules/Friendship.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

Look playerLook() { return Look(*StoreVal::shared()); }

Person* dressedFigure(const Look& look, float scale) {
    auto* figure = make<Person>(look.gender);
    figure->createAvatar(look);
    // A negative scale mirrors the x axis alone: -0.55 gives (-0.55, 0.55), so the figure looks
    // the other way but stays upright.
    figure->rootNode()->setScale(scale, std::abs(scale));
    return figure;
}

void redress(Person& figure, const Look& look) {
    figure.setAvatar();
    figure.createAvatar(look);
}

static Person* named(Person* figure, const std::string& name, const TextStyle& style) {
    // The label hangs on the figure and not on the scaled root node, so mirroring the body leaves
    // the letters readable.
    figure->put(styledLabel(name, style), {.at = {0, 180}, .z = 9});
    return figure;
}

Person* playerFigure(float scale) {
    return named(dressedFigure(playerLook(), scale), StoreVal::shared()->nickname,
                 {.size = 24,
                  .color = {255, 245, 140},
                  .outline = {83, 51, 63},
                  .outlineWidth = 3,
                  .align = Align::Middle});
}

Person* hostFigure(const Look& look, const std::string& userId) {
    Person* figure =
        named(dressedFigure(look), friendship::nameOf(userId), {.size = 24, .align = Align::Middle});
    figure->setSize({100, 180});
    return figure;
}
