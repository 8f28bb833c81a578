// What a figure wears: clothes, hats and colours, and the rules of the wardrobe.

#include "Classes/StoreVal.h"
#include "Classes/avatar/HairTones.h"
#include "Classes/avatar/Outfit.h"
#include "Classes/avatar/Person.h"
#include "engine/system/Log.h"

using namespace engine;

// --- Clothes

static_assert(int(ClothingKind::Top) == slotTop && int(ClothingKind::Bottoms) == slotBottoms &&
              int(ClothingKind::Shoes) == slotShoes && int(ClothingKind::Face) == slotFace);

std::string setOf(const Look& look) {
    return StoreVal::getSetTag_shoesTag(look.gender, look.items[slotShoes]);
}

// Without a set every slot is added up. With one, only hair and face count by themselves, and the
// set's own entry replaces top, bottoms and shoes. Ids that the catalogue doesn't find are
// skipped.
OutfitWorth worthOf(const Look& look) {
    OutfitWorth worth;
    const auto add = [&](ClothingKind kind, std::string_view id) {
        const auto* item = catalogueOf(kind).find(id);
        if (!item) return;
        worth.pulling += item->pulling;
        worth.spending += item->spending;
    };
    const std::string set = setOf(look);
    for (int slot = 0; slot < avatarSlots; ++slot)
        if (set.empty() || slot == slotHair || slot == slotFace)
            add(static_cast<ClothingKind>(slot), look.items[slot]);
    if (!set.empty()) add(ClothingKind::Set, set);
    return worth;
}

// Dresses the figure slot by slot, then colours it and works out what the outfit is worth. The
// sums and `setId` are set here only; a later `wear` of a single item does not update them.
void Person::createAvatar(const Look& look) {
    for (int slot = 0; slot < avatarSlots; ++slot) wear(static_cast<ClothingKind>(slot), look.items[slot]);
    changedSkinColor(look.skin);
    changedHairColor(look.hairColor);
    Look dressed = look;
    // The figure's gender is fixed, so the set is looked up by it even if the look names another.
    dressed.gender = gender;
    setId = setOf(dressed);
    const OutfitWorth worth = worthOf(dressed);
    pulling = worth.pulling;
    spending = worth.spending;
    // Comes last because a hat hides the hair that is on at that moment. With an empty `setId` it
    // just removes an earlier hat.
    wearHat(setId);
}

// Reads the remembered ids, not the pieces, so clothes that were taken off are still part of the
// look.
Look Person::look() const {
    Look look;
    look.gender = gender;
    for (int slot = 0; slot < avatarSlots; ++slot) look.items[slot] = worn_[slot].id;
    look.skin = skinColor_;
    look.hairColor = hairColor_;
    return look;
}

// A set is split into its pieces, each worn as a single item. Where the set names no piece, the
// one already worn stays. Nothing is stored under `ClothingKind::Set`; `setOf` later recognises
// the set by its shoes.
void Person::wear(ClothingKind kind, std::string_view id) {
    if (kind != ClothingKind::Set) return wear(clothesFromShop(kind, gender, id));
    const std::string pieces[] = {StoreVal::getTopNum_setTag(gender, id),
                                  StoreVal::getBottomsNum_setTag(gender, id),
                                  StoreVal::getShoesNum_setTag(gender, id)};
    const ClothingKind kinds[] = {ClothingKind::Top, ClothingKind::Bottoms, ClothingKind::Shoes};
    for (int i = 0; i < 3; ++i)
        if (!pieces[i].empty()) wear(kinds[i], pieces[i]);
    wearHat(id);
}

// Both ways of dressing end here. The old pieces leave the limbs, the new ones are remembered and
// hung up, and hair and face get their extra care. On a figure without gender the clothes are
// remembered but not hung.
void Person::wear(Clothes clothes) {
    // Copied out because `clothes` is moved from further down.
    const ClothingKind kind = clothes.kind;
    // Only an empty id keeps the old hair. An unknown one goes on, has no pieces, and leaves the
    // head bare.
    if (kind == ClothingKind::Hair && clothes.id.empty()) return;
    if (kind == ClothingKind::Face && !clothes.on(Limb::Head)) return;
    // Must come before the assignment, which would drop the references while the old nodes still
    // hung on the limbs.
    takeOff(kind);
    worn_[static_cast<int>(kind)] = std::move(clothes);
    if (hasGender())
        for (int i = 0; i < limbCount; ++i) limbs_[i]->add(worn(kind).pieces[i]);

    if (kind == ClothingKind::Hair) {
        log("createHairSprite _frontHair %s", worn(kind).id.c_str());
        // New hair comes in its default colours, so the figure's current colour is applied again.
        changedHairColor(hairColor_);
    }
    if (kind == ClothingKind::Face) {
        const Size head = limb(Limb::Head)->size();
        face()->setPosition(head.w / 2, head.h / 2);
        // A blink belonged to the old face. The flag is cleared first, then the wink is started
        // again for the new one.
        if (std::exchange(isBlinking_, false)) setWinkFace();
    }
}

void Person::takeOff(ClothingKind kind) {
    // `std::exchange` empties the entry and holds the node until `remove` is done.
    for (auto& piece : worn_[static_cast<int>(kind)].pieces)
        if (piece) std::exchange(piece, nullptr)->remove();
}

// Works only where a piece already hangs; otherwise nothing changes. Not for hair or face:
// `frontHair`, `backHair` and `face` cast what they find there, and a plain sprite would be taken
// for the wrong type.
void Person::replacePiece(ClothingKind kind, Limb on, Sprite* picture, Vec2 place) {
    auto& piece = worn_[static_cast<int>(kind)].pieces[static_cast<int>(on)];
    if (!piece || !picture) return;
    picture->setPosition(place);
    // The new picture takes over the depth of the old one, which must be read before that is let
    // go.
    limb(on)->add(picture, piece->z());
    piece->remove();
    // From now on `takeOff` removes the replacement.
    piece = picture;
}

// The front hangs on the head and the back on the body, so the back does not turn with the head.
Hair* Person::frontHair() const { return static_cast<Hair*>(piece(ClothingKind::Hair, Limb::Head)); }
Hair* Person::backHair() const { return static_cast<Hair*>(piece(ClothingKind::Hair, Limb::Body)); }
Face* Person::face() const { return static_cast<Face*>(piece(ClothingKind::Face, Limb::Head)); }

// --- Hats

namespace {
// How a set's hat sits on the head. `hidesHair` acts on the figure and `countsAsHairless` on the
// wardrobe, and they can differ: "set_009" leaves the hair visible but still bars trying on other
// hair.
struct Hat {
    std::string_view set;
    bool hidesHair;
    Vec2 share, offset; // of the head's size, and from there
    float turn = 0;
    bool countsAsHairless = false; // in the wardrobe, where no hair can be tried on with it
};
} // namespace

constexpr Hat hats[] = {{"set_002", true, {0.5f, 0.5f}, {0, 3}, 0, true},
                        {"set_003", false, {0.5f, 1}, {0, 5}},
                        {"set_006", false, {0.5f, 1}, {0, 5}},
                        {"set_007", false, {0.5f, 0.5f}, {14, -29}},
                        {"set_008", true, {0.5f, 0.5f}, {0, 3}, 0, true},
                        {"set_009", false, {0.5f, 1}, {15, -15}, 0, true},
                        {"set_101", false, {0.25f, 1}, {-5, -5}, 7.5f},
                        {"set_102", false, {0.5f, 1}, {0, 5}},
                        {"set_105", true, {0.5f, 0.5f}, {-9, 21}, 0, true},
                        {"set_106", false, {0.5f, 0.5f}, {0, 28.5f}},
                        {"set_107", false, {0.5f, 1}, {0, -43}},
                        {"set_108", true, {0.5f, 0.5f}, {0, 3}, 0, true},
                        {"set_109", false, {0.5f, 1}, {15, -15}, 0, true}};

// Null for a set without a hat, and for an empty id.
static const Hat* hatOf(std::string_view set) {
    const auto hat = std::ranges::find(hats, set, &Hat::set);
    return hat == std::end(hats) ? nullptr : hat;
}

bool coversHair(std::string_view set) {
    const Hat* hat = hatOf(set);
    return hat && hat->countsAsHairless;
}

void Person::wearHat(std::string_view set) {
    // Also shows the hair again, so that changing from a hat that hides it to one that doesn't
    // leaves no bald head.
    removeHat();
    const Hat* hat = hatOf(set);
    if (!hat) return;
    if (hat->hidesHair)
        for (Hair* hair : {frontHair(), backHair()})
            if (hair) hair->setVisible(false);

    // "Avatar/m-hat-royal2_1.png" for "set_002"
    const char* start = set[4] == '0' ? "Avatar/m-hat-royal" : "Avatar/w-hat-royal";
    // From the seventh character on only the last digit is left, so "set_109" gives
    // "Avatar/w-hat-royal9_1.png". The index and `substr` are in range because the id was found in
    // the table.
    hat_ = Sprite::file(start + std::string(set.substr(6)) + "_1.png");
    if (!hat_) return;
    const Size head = limb(Limb::Head)->size();
    // On a head of 100 by 120, "set_101" would sit at 25 - 5 = 20 and 120 - 5 = 115.
    hat_->setPosition(Vec2{head.w * hat->share.x, head.h * hat->share.y} + hat->offset);
    hat_->setRotation(hat->turn);
    // Depth 7 puts the hat over the face at 3 and the front hair at 4.
    limb(Limb::Head)->add(hat_, 7, 50);
}

// The hair is shown even if there was no hat, and it may be absent, as when the constructor calls
// this through `setAvatar`.
void Person::removeHat() {
    if (hat_) std::exchange(hat_, nullptr)->remove();
    for (Hair* hair : {frontHair(), backHair()})
        if (hair) hair->setVisible(true);
}

// --- Colours

void Person::changedSkinColor(int color) {
    static constexpr Color skins[] = {
        {230, 219, 218}, {201, 178, 176}, {255, 241, 206}, {255, 230, 167}, {239, 193, 139}, {255, 225, 236},
        {188, 130, 108}, {157, 90, 66},   {130, 100, 99},  {131, 94, 76},   {239, 177, 118}, {216, 136, 60},
        {255, 255, 255}, {252, 234, 255}, {255, 205, 223}, {237, 167, 164}, {255, 211, 198}, {218, 174, 163},
        {125, 74, 63},   {181, 126, 255}, {81, 166, 255},  {164, 174, 232}, {139, 211, 115}, {255, 114, 137}};
    if (color > 100) color = StoreVal::shared()->skin_index;
    // Checked after the player's skin was put in, so that number must be in range too. The table
    // has 24 colours, so 25 to 100 change nothing.
    if (color < 1 || color > int(std::size(skins))) return;
    skinColor_ = color;
    for (Sprite* limb : limbs_)
        if (limb) limb->setColor(skins[color - 1]);
}

void Person::changedHairColor(int color) {
    // Remembered even without hair or tones: `wear` uses it for the next hair, and `look` reports
    // it. A number without tones leaves the hair as it is.
    hairColor_ = color;
    const Hair::Tones* tones = hairTones(color);
    for (Hair* hair : {frontHair(), backHair()})
        if (hair && tones) hair->tint(*tones);
}
