/*
 * Assembles shop tiles from child nodes at fixed places on a face picture. The constructor lays
 * down what each tile has; offer() and owned() choose the face and then add a price with its lock
 * or sale marks, or a count. markNew() and markPlaced() add to a finished tile. The free functions
 * at the end build controls that swap between the pictures ending in 1.png and 2.png as they are
 * pressed, and join two of them into the storey selector.
 */
#include "Classes/Menu/shop/ItemTile.h"

#include "Classes/Menu/parts/ItemIcon.h"
#include "Classes/Menu/shop/Catalogue.h"
#include "Classes/StoreVal.h"
#include "Classes/data/design/Foods.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/floors/furniture/FurniturePurchase.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

// Lies above the tile's other parts, which stand at 3 to 10, so that plates, the lock and the sale
// arrow cover them.
constexpr int markZ = 31;

// All stands of a line share a picture of their own here, but for the coffee machines.
static Node* pictureOf(const ItemData& item) {
    const std::string food = getFoodTagByCode(getFoodCode(item.tag));
    // Copied into a string of its own, because the Food is a temporary that ends with this
    // statement.
    const std::string line(Food{.tag = food}.line());
    // Animated items and the doughnut_4 line keep their own icon, and so does an item without a
    // food, which has no line to name a picture by.
    if (item.anim || food.empty() || line == "doughnut_4") return itemIcon(item);
    return Sprite::file("Furniture/normal_floor_" + line + ".png");
}

ItemTile::ItemTile(const ItemData& item, const char* face) : Sprite(pictures().frame(face)) {
    setName(item.tag);
    put(pictureOf(item), {.at = {116, 188}, .z = 3});
    // Kept in name_, since markNew() may have to wrap it later.
    name_ = put(styledLabel(item.nick, outlined(24, brownInk, white, 2).centred(215)),
                {.at = {117.5f, 330}, .z = 6});
    addWorth("Icon_Fascination.png", 50, 70, item.attraction);
    addWorth("Icon_Purchasing_power.png", 141, 165, item.spending);
}

ItemTile* ItemTile::owned(const ItemData& item, int count) {
    auto* tile = make<ItemTile>(item, "MainInven_ItemTab.png");
    tile->addAmount("x" + std::to_string(count));
    return tile;
}

ItemTile* ItemTile::offer(const ItemData& item) {
    // One that has both prices is paid in diamonds, and never reduced.
    const Price taken = piecePrice(item), listed = listPriceOf(item);
    // The currencies differ only for an item with both prices. Listed at 500 gold but taken at 5
    // diamonds, it shows 5 on the cash face; if both are in gold, the list price is shown.
    const bool both = taken.diamonds != listed.diamonds;
    const auto [amount, diamonds] = both ? taken : listed;
    // The cash face also needs an amount above 0, so an item listed at 0 diamonds gets the gold
    // one.
    auto* tile = make<ItemTile>(item, diamonds && amount > 0 ? "MainStore_ItemTab_Cash_2.png"
                                                             : "MainStore_ItemTab_Gold_2.png");
    if (const std::string lock = catalogue::lockText(item); !lock.empty()) tile->addLock(lock);
    // The sale shows from the item's level on: an item of level 10 has its plain price at level 9
    // and the reduced one at level 10.
    if (item.sell_base > 0 && !both && item.level <= StoreVal::shared()->Level)
        tile->addSale(item);
    else
        tile->addAmount(std::to_string(amount));
    return tile;
}

void ItemTile::addWorth(const char* icon, float iconX, float x, int value) {
    put(Sprite::frame(icon), {.at = {iconX, 120}, .z = 4, .scale = 1.5f});
    put(styledLabel("+" + std::to_string(value), brownText(20)), {.at = {x, 117}, .anchor = byLeft, .z = 6});
}

Label* ItemTile::addAmount(const std::string& text) {
    // Anchored at its right edge, so a longer amount grows to the left. The label is handed back
    // for addSale() to recolour.
    return put(styledLabel(text, {.color = brownInk}), {.at = {205, 40}, .anchor = byRight, .z = 4});
}

void ItemTile::addPlate(const std::string& text, float y, Color letters, Color outline) {
    Sprite* plate = put(sprite("Temp/Frame_Count.png"), {.at = {size().w / 2, y}, .z = markZ});
    // A child of the plate, so the text is placed by the plate's own size and not by the tile's.
    plate->put(styledLabel(text, {.size = 26, .color = letters, .outline = outline, .outlineWidth = 2.6f}),
               {.at = middleOf(*plate)});
}

void ItemTile::addLock(const std::string& text) {
    const auto [w, h] = size();
    put(Sprite::file("Floor/ExtendFloor/Frame_Lock.png"), {.at = {w / 2, h / 2 + 70}, .z = markZ});
    put(fitted(styledLabel(text, outlined(24, brownInk, white, 2, true)), 150),
        {.at = {w / 2 + 22.5f, 247}, .z = markZ + 1});
}

void ItemTile::addSale(const ItemData& item) {
    // The reduced amount takes the place where the price otherwise stands; the old price goes
    // above it.
    addAmount(std::to_string(item.sell_base))->setTextColor({255, 74, 46});
    put(Sprite::file("Icon_SaleArrow.png"), {.at = {68.5f, 41.5f}, .anchor = byLeft, .z = markZ});
    const int listed = listPriceOf(item).amount;
    // Without a list price above 0 there is nothing to strike out, so the tile ends with the
    // amount and the arrow.
    if (listed < 1) return;
    const Placing old{.at = {55, 78}, .anchor = byLeft, .z = 4};
    const float width = put(styledLabel(std::to_string(listed), {.color = brownInk}), old)->size().w;
    // The bar shares the old price's place and left edge and is stretched to its width: a label 60
    // wide over a bar picture 40 wide gives a scale of 1.5.
    if (Sprite* bar = put(Sprite::file("Icon_SaleBar.png"), old)) bar->setScaleX(width / bar->size().w);
    addPlate(catalogue::saleText(item), size().h / 2 + 65, brownInk, white);
}

void ItemTile::markNew() {
    put(Sprite::file("UI/MainUI/Info_New.png"), {.at = {25, size().h - 10}, .z = 10});
    // A name that already runs over several lines keeps its width.
    if (name_->lineCount() == 1) name_->setWrapWidth(140); // beside the mark
}

void ItemTile::markPlaced(int count) {
    // The count replaces @@@ in the text; 0 or less leaves the tile without a plate.
    if (count > 0) addPlate(textOf("shop_maker_count", {{"@@@", count}}), size().h / 2, white, black);
}

// The look callback keeps a bare pointer to the button, which is a child of parent, so the control
// must not be used once the button is gone.
Control addItemButton(Node& parent, const std::string& picture, const char* caption, Color outline,
                      Vec2 place, std::function<void()> tapped) {
    Sprite* button = parent.put(sprite(picture + "1.png"), {.at = place});
    // They stand no further apart than this.
    button->setSize({std::min(button->size().w, 200.0f), button->size().h});
    // Added after the resize, so that the caption is centred on the final width of at most 200.
    button->put(textLabel(caption, rimmed(40, outline)), {.at = middleOf(*button)});
    return {.picture = button,
            .tapped = std::move(tapped),
            .tapLimit = tapLimit,
            .look = [button, picture](Node&, bool pressed) {
                button->takeTexture(pictures().file(picture + (pressed ? "2.png" : "1.png")));
            }};
}

Control addArrow(Node& parent, const std::string& frame, Vec2 place, std::function<void()> tapped) {
    Sprite* arrow = parent.put(make<Sprite>(pictures().frame(frame + "1.png")), {.at = place});
    return {.picture = arrow,
            .tapped = std::move(tapped),
            .tapLimit = tapLimit,
            .look = [arrow, frame](Node&, bool pressed) {
                arrow->setFrame(frame + (pressed ? "2.png" : "1.png"));
            }};
}

Label* addStoreySelector(Node& page, Controls& controls, std::function<void(int)> step,
                         std::function<bool()> enabled) {
    // The arrows come to stand at x 620 and 380, level with the number between them.
    constexpr Vec2 place{500, 685}, reach{120, 0};
    page.put(Sprite::frame("Frame_FloorNumber.png"), {.at = place});
    controls.add(addArrow(page, "Arrow_Up_", place + reach, [step] { step(1); })).enabled = enabled;
    controls.add(addArrow(page, "Arrow_Down_", place - reach, [step] { step(-1); })).enabled = enabled;
    // Starts out empty; the page writes the number into the label it gets back.
    return page.put(styledLabel("", {.size = 32, .color = white, .bold = true}), {.at = place});
}
