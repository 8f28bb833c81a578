/*
 * Shows the grid of ingredient kinds with their stock, and the flights of goods to and from the
 * list of deliveries. The constructor fills a cell for each unlocked kind in an array indexed by
 * the kind; the cells of locked kinds keep null pointers. icon() is the test for that, and the
 * other methods and the callers go by it. The stock labels are read from the stock again by
 * update_text(), which showReceived() calls late, so that the number changes with the show.
 */
#include "Classes/Menu/food/IngredientShelves.h"

#include "Classes/data/design/Ingredients.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Deliveries.h"
#include "Classes/data/rules/Stock.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

#include <algorithm>

using namespace engine;

IngredientShelves::IngredientShelves() {
    for (const IngredientKind& kind : ingredientKinds) {
        if (!deliveries::isUnlocked(kind.type)) continue;
        // Five to a row: position 7 gives row 1, column 2, so its icon stands at x = 462 + 351 =
        // 813 and y = 420 - 234 = 186.
        const int row = kind.gridPosition / 5, column = kind.gridPosition % 5;
        const auto at = [&](float y, int z) {
            return Placing{.at = {462 + 175.5f * float(column), y - 234 * float(row)}, .z = z};
        };
        put(textLabel(kind.nameTag(), rimmed(28, brownInk)), at(486, 3));
        // The order is that of the struct's fields: icon, frame, order amount, stock. Both labels
        // start empty; the stock is filled in below, the amount by showOrderAmount().
        ingredientUI_[kind.type] = {put(sprite(kind.storagePicture), at(420, 2)),
                                    put(sprite("IngredientStorage/Storage_Frame_Number.png"), at(321.5f, 2)),
                                    put(styledLabel("", rimmed(28, brownInk)), at(375, 3)),
                                    put(styledLabel("", {.size = 24, .color = brownInk}), at(324.5f, 3))};
        update_text(kind.type);
    }
}

Sprite* IngredientShelves::icon(int kind) const {
    // The kind is looked up first, so that an unknown number is not used as an index.
    return ingredientKind(kind) ? ingredientUI_[kind].icon : nullptr;
}

void IngredientShelves::showOrderAmount(std::optional<int> amount) {
    for (const IngredientUI& kind : ingredientUI_)
        if (kind.icon) kind.orderAmountLabel->setText(amount ? "x" + std::to_string(*amount) : "");
}

void IngredientShelves::update_text(int kind) {
    if (!icon(kind)) return;
    ingredientUI_[kind].stockLabel->setText(std::to_string(std::min(stock::count(kind), stock::limit)) +
                                            textOf("ingredient_unit") + " " + textOf("ingredient_own"));
}

// A copy of the goods shrinks and fades while it rises by 25, then flies to the list and removes
// itself. The kind must be unlocked, because its icon gives the starting place.
void IngredientShelves::showOrdered(int kind, float y) {
    using namespace act;
    playShow(*this, {{.picture = std::string(ingredientKind(kind)->storagePicture),
                      .place = icon(kind)->position(),
                      .z = 100,
                      .tracks = {{scaleBy(0.3f, 0.5f)},
                                 {fadeTo(0.3f, 70)},
                                 {moveBy(0.3f, {0, 25}), moveTo(0.3f, {240, y}), removeSelf()}}}});
}

void IngredientShelves::showReceived(int kind, float y) {
    using namespace act;
    if (!icon(kind)) return;
    Sprite& count = *ingredientUI_[kind].countFrame;
    // The goods appear 100 above the height of the row and end on the frame of the kind's number.
    const Vec2 start{245, y + 100}, goal = count.position();
    // Places the two bends of the curve at a third and two thirds of the climb, both already over
    // the goal. From 260 to 321.5 a third is 20.5, so they lie at 280.5 and 301.
    const float third = (goal.y - start.y) / 3;
    playShow(*this, {{.picture = ingredientKind(kind)->displayPicture(),
                      .place = start,
                      .z = 100,
                      .tracks = {{ease::backOut(scaleTo(5_f, 0.3f)), ease::backOut(scaleTo(8_f, 0.45f))},
                                 {delay(17_f), fadeTo(10_f, 0), removeSelf()},
                                 {delay(0.5f), bezierTo(0.5f, {goal.x, start.y + third},
                                                        {goal.x, goal.y - third}, goal)}}}});
    // The frame swells after one second, when the half second of waiting and the half second of
    // flight are over.
    count.run(sequence({delay(1), ease::backOut(scaleTo(5_f, 1.2f)), scaleTo(7_f, 1)}));
    run(sequence({delay(40_f), call([this, kind] { update_text(kind); })}));
}
