/*
 * Turns a piece of clothing's id into pictures and places them on the limbs. An id is first
 * reduced to a running number, which selects a frame name through the grades of the wardrobe and a
 * position through its rows. makeClothes() uses both to build the sprites, iconFrame() and
 * pieceFrame() give names only, and hair and faces are built by classes of their own.
 */
#include "Classes/avatar/Clothes.h"

#include "Classes/avatar/Fittings.h"
#include "Classes/data/Lines.h"
#include "Classes/data/design/Gender.h"
#include "Classes/ui/FunctionManager.h"

using namespace engine;
using namespace fittings;

static const Kind& kindOf(ClothingKind kind) { return kinds[static_cast<int>(kind)]; }

// Gender 1 takes the first wardrobe and gender 2 the second. Null comes back for any other gender
// and for kinds without wardrobes, so callers test it before use.
static const Wardrobe* wardrobeOf(ClothingKind kind, int gender) {
    const Wardrobe* both = kindOf(kind).wardrobes;
    return both && (gender == genderMale || gender == genderFemale) ? both + gender - 1 : nullptr;
}

// After the kind's prefix come exactly three digits: the first is 0 for men and 1 for women, the
// other two are the number. A man's "009" gives 9 and a woman's "112" gives 12. Whatever does not
// fit gives 0, which therefore means no item.
int clothesNumber(ClothingKind kind, int gender, std::string_view id) {
    const std::string_view start = kindOf(kind).id;
    if (!id.starts_with(start) || id.size() != start.size() + 3) return 0;
    id.remove_prefix(start.size());
    const bool fits =
        id[0] == (gender == genderMale ? '0' : '1') && id.find_first_not_of("0123456789") == id.npos;
    return fits ? toNumber(id.substr(1)) : 0;
}

// "m-top-basic2_1-icon.png" for the icon of a man's ninth top; empty past the last item.
static std::string frameName(ClothingKind kind, int gender, int number, std::string_view piece) {
    std::string name = gender == genderMale ? "m-" : "w-";
    name += kindOf(kind).picture;
    // The wardrobe is not tested here; callers must have found one already.
    for (const Grade& grade : wardrobeOf(kind, gender)->grades)
        for (size_t series = 0; series < grade.sizes.size(); ++series) {
            // Each character of sizes is the number of items in one series, and the running number
            // counts on through series and grades. With sizes "35", number 4 is past the first 3,
            // so 1 remains and the name gets "2_1".
            const int size = grade.sizes[series] - '0';
            if (number <= size)
                return name.append(grade.name)
                    .append(std::to_string(series + 1) + "_" + std::to_string(number) + "-")
                    .append(piece)
                    .append(".png");
            number -= size;
        }
    return {};
}

std::string iconFrame(ClothingKind kind, int gender, std::string_view id) {
    const Wardrobe* wardrobe = wardrobeOf(kind, gender);
    const int number = wardrobe ? clothesNumber(kind, gender, id) : 0;
    // Only the first items of a wardrobe have icons, up to its icons count, although later ones
    // may still have pieces to wear.
    return number > 0 && number <= wardrobe->icons ? frameName(kind, gender, number, "icon") : "";
}

// Whose picture an item's sleeve shows.
static int lenderOf(int gender, int number, Limb sleeve) {
    const bool lower = sleeve == Limb::LeftLowerArm || sleeve == Limb::RightLowerArm;
    // A lower sleeve is borrowed only if the loan says so; otherwise it keeps the item's own
    // number. Loans are not followed further: the lender's own number is used as it is.
    for (const Loan& loan : loans)
        if (loan.gender == gender && loan.number == number && (!lower || loan.lowerToo)) return loan.from;
    return number;
}

namespace {
struct Fitting {
    std::string frame; // empty where the item has no such piece
    Spot spot;
};
} // namespace

static Fitting fit(ClothingKind kind, size_t piece, int gender, std::string_view id) {
    const Wardrobe* wardrobe = wardrobeOf(kind, gender);
    const int number = wardrobe ? clothesNumber(kind, gender, id) : 0;
    if (number == 0) return {};
    // Takes the first row whose last number reaches the item, so the rows must be in rising order.
    // With rows ending at 4 and 9, item 6 gets the second.
    const auto row = std::ranges::find_if(wardrobe->rows, [&](const Row& r) { return number <= r.last; });
    if (row == wardrobe->rows.end() || !row->spots[piece].exists) return {};

    const Spot& spot = row->spots[piece];
    // A clear spot uses the one picture shared by the whole kind, but still at this item's
    // position.
    if (spot.clear) return {std::string(kindOf(kind).clear), spot};
    const auto& [limb, name, z] = kindOf(kind).pieces[piece];
    // Only the sleeves of tops borrow a picture. The spot returned with it remains that of the
    // item itself.
    const bool sleeve = kind == ClothingKind::Top && limb != Limb::Body;
    return {frameName(kind, gender, sleeve ? lenderOf(gender, number, limb) : number, name), spot};
}

std::string pieceFrame(ClothingKind kind, Limb limb, int gender, std::string_view id) {
    const auto pieces = kindOf(kind).pieces;
    // The index found here also selects the spot in a row, so pieces and spots must be in the same
    // order.
    const auto piece = std::ranges::find(pieces, limb, &Piece::limb);
    return piece == pieces.end() ? "" : fit(kind, piece - pieces.begin(), gender, id).frame;
}

Clothes makeClothes(ClothingKind kind, int gender, std::string_view id) {
    Clothes clothes{kind, std::string(id)};
    const auto put = [&](Limb limb, Node* piece) { clothes.pieces[static_cast<int>(limb)] = piece; };
    if (kind == ClothingKind::Hair) {
        // The front hair hangs on the head and the back hair on the body, which is why hair fills
        // two limbs.
        put(Limb::Head, Hair::create(gender, id, Hair::Front));
        put(Limb::Body, Hair::create(gender, id, Hair::Back));
    }
    if (kind == ClothingKind::Face) put(Limb::Head, Face::create(gender, id));

    const auto pieces = kindOf(kind).pieces;
    for (size_t i = 0; i < pieces.size(); ++i) {
        const auto [frame, spot] = fit(kind, i, gender, id);
        Sprite* piece = frame.empty() ? nullptr : Sprite::frame(frame);
        // A limb without a picture keeps what it had, so hair and face set above are not cleared.
        if (!piece) continue;
        piece->setPosition(spot.x, spot.y);
        // usualZ is a mark, not a depth: it means that the piece's ordinary z applies.
        piece->setZ(spot.z == Spot::usualZ ? pieces[i].z : spot.z);
        put(pieces[i].limb, piece);
    }
    return clothes;
}

Clothes clothesFromShop(ClothingKind kind, int gender, std::string_view id) {
    const auto* item = catalogueOf(kind).find(id);
    // An id that is not in the catalogue gives clothes without any pieces, though kind and id are
    // still filled in.
    if (!item) return {kind, std::string(id)};
    Clothes clothes = makeClothes(kind, gender, id);
    clothes.index = item->index;
    clothes.atlas = item->atlas;
    return clothes;
}

Node* makeIcon(ClothingKind kind, int gender, std::string_view id) {
    // Hair and faces have no icon frames here; the front hair or the face itself serves as the
    // icon.
    if (kind == ClothingKind::Hair) return Hair::create(gender, id, Hair::Front);
    if (kind == ClothingKind::Face) return Face::create(gender, id);
    // The icon frames have to be registered before Sprite::frame() looks one up by name.
    FunctionManager::addSpriteFrame_Avatar_icon();
    const std::string frame = iconFrame(kind, gender, id);
    // Null means that the item has no icon, so callers must expect it.
    return frame.empty() ? nullptr : Sprite::frame(frame);
}
