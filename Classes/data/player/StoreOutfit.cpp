// The player's clothes and what they add to the game.

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/net/ServerSenderManager.h"

namespace {
// One row ties the tags of a set to its pieces. piece() can search any of these columns and return
// any other.
struct Set {
    int gender;
    std::string_view set, shoes, top, bottoms;
};
} // namespace

// Who wears the shoes of a set wears the set.
static constexpr Set sets[] = {
    {1, "set_001", "shoes_047", "top_065", "bottoms_047"},
    {1, "set_002", "shoes_048", "top_066", "bottoms_048"},
    {1, "set_003", "shoes_049", "top_067", "bottoms_049"},
    {1, "set_004", "shoes_050", "top_068", "bottoms_050"},
    {1, "set_005", "shoes_051", "top_069", "bottoms_051"},
    {1, "set_006", "shoes_052", "top_070", "bottoms_052"},
    {1, "set_007", "shoes_053", "top_071", "bottoms_053"},
    {1, "set_008", "shoes_054", "top_072", "bottoms_054"},
    {1, "set_009", "shoes_055", "top_073", "bottoms_055"},
    {2, "set_101", "shoes_147", "top_167", "bottoms_135"},
    {2, "set_102", "shoes_148", "top_168", "bottoms_136"},
    {2, "set_103", "shoes_149", "top_169", "bottoms_137"},
    {2, "set_104", "shoes_150", "top_170", "bottoms_138"},
    {2, "set_105", "shoes_151", "top_171", "bottoms_139"},
    {2, "set_106", "shoes_152", "top_172", "bottoms_140"},
    {2, "set_107", "shoes_153", "top_173", "bottoms_141"},
    {2, "set_108", "shoes_154", "top_174", "bottoms_142"},
    {2, "set_109", "shoes_155", "top_175", "bottoms_143"},
};

// One piece of the set that has another.
static std::string piece(int gender, std::string_view Set::*known, std::string_view tag,
                         std::string_view Set::*wanted) {
    // `known` and `wanted` are pointers to members and choose the column to search and the column
    // to return. Gender must match as well as the tag; without a match the result is empty.
    for (const Set& set : sets)
        if (set.gender == gender && set.*known == tag) return std::string(set.*wanted);
    return {};
}

// For gender 1, "shoes_047" gives "set_001", from which getTopNum_setTag() finds "top_065" and
// getBottomsNum_setTag() "bottoms_047".
std::string StoreVal::getSetTag_shoesTag(int gender, std::string_view shoesTag) {
    return piece(gender, &Set::shoes, shoesTag, &Set::set);
}
std::string StoreVal::getTopNum_setTag(int gender, std::string_view setTag) {
    return piece(gender, &Set::set, setTag, &Set::top);
}
std::string StoreVal::getBottomsNum_setTag(int gender, std::string_view setTag) {
    return piece(gender, &Set::set, setTag, &Set::bottoms);
}
std::string StoreVal::getShoesNum_setTag(int gender, std::string_view setTag) {
    return piece(gender, &Set::set, setTag, &Set::shoes);
}

// Gender needn't be compared, because no two rows share a shoes tag. Top and bottoms aren't looked
// at.
bool StoreVal::isEquipSetItem() const {
    const auto& shoes = avatar[slotShoes].tag;
    return std::ranges::any_of(sets, [&](const Set& set) { return set.shoes == shoes; });
}

// `times` is 1 to add what a piece brings and -1 to take it off again. A tag that the catalogue
// doesn't have changes nothing.
void StoreVal::count(ClothingKind kind, std::string_view tag, int times) {
    if (const auto* piece = catalogueOf(kind).find(tag)) {
        pulling += times * piece->pulling;
        spending += times * piece->spending;
    }
}

// The order of this array must follow ClothingKind, whose value is the index. The result refers to
// the catalogue inside StoreVal, not to a copy.
ClothingCatalogue& catalogueOf(ClothingKind kind) {
    StoreVal& store = *StoreVal::shared();
    ClothingCatalogue* all[] = {&store.hairC,  &store.topC,  &store.bottomsC,
                                &store.shoesC, &store.faceC, &store.setC};
    return *all[int(kind)];
}

// Keeps the two sums in step without a full recount: the old piece is taken off, the new one
// added. While loading, the old piece isn't taken off.
void StoreVal::setAvatarTag(int slot, std::string tag, bool loading) {
    std::string& worn = avatar[slot].tag;
    // Has to come before the new tag is moved into `worn`, which still names the old piece here.
    if (!loading) count(ClothingKind(slot), worn, -1);
    count(ClothingKind(slot), tag, 1);
    worn = std::move(tag);
}

int StoreVal::getAvatarId(int slot) const {
    const std::string& tag = avatar[slot].tag; // "top_167" is 66 for women as "top_067" is for men
    // Without an underscore, find() gives npos, and adding 1 wraps it to 0, so the whole tag is
    // read.
    const int number = toNumber(std::string_view(tag).substr(tag.find('_') + 1));
    // Numbers up to 100 lose 1, higher ones 101, so that both ranges begin at 0: 1 and 101 each
    // give 0.
    return number <= 100 ? number - 1 : number - 101;
}

// Counts the whole outfit afresh from zero, so calling it again does no harm to the sums.
void StoreVal::init_pulling_spending() {
    pulling = spending = 0;
    const bool set = isEquipSetItem();
    if (set) count(ClothingKind::Set, getSetItemTag(), 1);
    // A set stands in for top, bottoms and shoes, which then don't count one by one. Hair and face
    // aren't part of it and count either way.
    for (const int slot : {slotHair, slotFace, slotTop, slotBottoms, slotShoes})
        if (!set || slot == slotHair || slot == slotFace) count(ClothingKind(slot), avatar[slot].tag, 1);
}

void StoreVal::setMyAvatar(const MyAvatar& look) {
    m_MyAvatar = look;
    m_MyAvatar->setTag.clear(); // the shoes tell
    send_avatarInfo();
}

void StoreVal::send_avatarInfo() {
    std::string values = "gender=" + std::to_string(gender);
    // These names are indexed by slot, so their order must be that of the slots; otherwise a tag
    // would be sent under another piece's name.
    static constexpr const char* names[avatarSlots] = {"hair", "top_wear", "bottom_wear", "shoes", "face"};
    for (int slot = 0; slot < avatarSlots; ++slot)
        values += "&" + std::string(names[slot]) + "=" + avatar[slot].tag;
    ServerSenderManager::sharedManager()->send_interactuuid(
        values + "&skin=" + std::to_string(skin_index) + "&hair_color=" + std::to_string(hair_color_index));
}
