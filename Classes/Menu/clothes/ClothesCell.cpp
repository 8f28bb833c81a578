/*
 * Puts together one cell of the clothes grid, for a garment on offer or an owned item. Both
 * factories start with the constructor, which lays down background, name and worth, and then add
 * picture and amount. Layers are kept apart by z: the picture at 11, the texts and icons mostly at
 * 20 and 21, the dimming at 25 and its caption at 26.
 */
#include "Classes/Menu/clothes/ClothesCell.h"

#include "Classes/Menu/clothes/Fitting.h"
#include "Classes/Menu/parts/ItemIcon.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/Clothes.h"
#include "Classes/avatar/Outfit.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

constexpr TextStyle nameStyle = outlined(18, brownInk, white, 2, true).centred(160);

// Hair and faces are drawn for the player's gender, read anew at each call; other kinds need only
// the tag.
Node* clothesPicture(const ClothesPart& part, const std::string& tag) {
    const int gender = StoreVal::shared()->gender;
    if (part.kind == ClothingKind::Hair) return Hair::create(gender, tag, Hair::Front);
    if (part.kind == ClothingKind::Face) return Face::create(gender, tag);
    return itemIcon(tag);
}

ClothesCell::ClothesCell(const std::string& name, const OutfitWorth& worth)
    : Sprite(pictures().frame("MainInven_ItemTab_2.png")) {
    put(styledLabel(name, nameStyle), {.at = {87, 200}, .z = 20});
    addWorth("Icon_Fascination.png", 40, worth.pulling);
    addWorth("Icon_Purchasing_power.png", 105, worth.spending);
}

// The price goes on before the picture, so a garment without a picture still shows it, but then
// gets neither dimming nor caption.
ClothesCell* ClothesCell::offer(const Garment& garment) {
    const auto& sold = garment.record;
    auto* cell = make<ClothesCell>(sold.name, OutfitWorth{sold.pulling, sold.spending});
    const auto [amount, diamonds] = garment.price();
    cell->addAmount(std::to_string(amount), 24);
    cell->put(sprite(diamonds ? "UI/Dialog/UnderGroundingShop/Icon_Cash.png" : "Coin.png"),
              {.at = {30, 30}, .z = 20, .scale = 0.6f});
    if (!cell->addPicture(*garment.part, sold.tag, garment.part->kind == ClothingKind::Set ? 120 : 135))
        return cell;

    // Opacity 127 of 255 lets about half of the cell through. A limited garment gets its caption
    // above this layer, so it stays readable.
    if (garment.owned() || garment.limited())
        cell->put(sprite("UI/Dialog/MainShop/MainStore_ItemTab_Non_2.png"), {.at = middleOf(*cell), .z = 25})
            ->setOpacity(127);
    if (garment.limited()) cell->put(textLabel("limited_item", nameStyle), {.at = {87, 115}, .z = 26});
    return cell;
}

ClothesCell* ClothesCell::owned(const ClothesPart& part, const ItemData& item, const std::string& count) {
    auto* cell = make<ClothesCell>(item.nick, OutfitWorth{item.attraction, item.spending});
    cell->addPicture(part, item.tag);
    cell->addAmount(count, 20);
    return cell;
}

// Eyes and mouth alone would float, so a face is put in the middle of a head. The head takes place
// and scale, and the face on it is scaled along. The result lets offer stop early when there is no
// picture.
bool ClothesCell::addPicture(const ClothesPart& part, const std::string& tag, float y) {
    const Placing placing{.at = {85, y}, .z = 11, .scale = part.cellScale};
    Node* picture = clothesPicture(part, tag);
    if (part.kind != ClothingKind::Face) return put(picture, placing);
    Sprite* head = put(make<Sprite>(pictures().frame("Head.png")), placing);
    return head->put(picture, {.at = middleOf(*head)});
}

void ClothesCell::addWorth(const char* icon, float x, int value) {
    put(Sprite::frame(icon), {.at = {x, 70}, .z = 20, .scale = 1.25f});
    put(styledLabel("+" + std::to_string(value), brownText(18)), {.at = {x + 30, 70}, .z = 21});
}

// Anchored at its right end, so longer numbers grow to the left and stay within the cell.
void ClothesCell::addAmount(const std::string& text, float size) {
    put(styledLabel(text, {.size = size, .color = brownInk}),
        {.at = {147.5f, 30}, .anchor = byRight, .z = 6});
}
