/*
 * Sorts the clothes of one kind into lists by gender and keeps a record for each tag. The gender
 * is read from the tag, and setData() fills in both it and the place in the list. A reload calls
 * clearItem() and then setData() for each piece; the records outlive the clearing, so find() still
 * answers in between.
 */
#include "Classes/data/records/ClothingCatalogue.h"
#include "Classes/data/design/Gender.h"

namespace {
// How the pieces of a kind are told from the other items of the shop.
struct Mark {
    std::string male, female; // in their tags
    std::string_view maleAtlas, femaleAtlas;
};
} // namespace

static const Mark& markOf(ClothingKind kind) {
    // Indexed by the value of the enum, so the rows have to stay in the order of ClothingKind.
    static const Mark marks[] = {
        {"hair_0", "hair_1", "Avatar/hair_atlas", "Avatar/hair_atlas"},
        {"top_0", "top_1", "Avatar/top_atlas", "Avatar/top_atlas"},
        {"bottoms_0", "bottoms_1", "Avatar/bottom_atlas", "Avatar/bottom_atlas"},
        {"shoes_0", "shoes_1", "Avatar/shoes_atlas", "Avatar/shoes_atlas"},
        {"face_0", "face_1", "Avatar/8.Face/M_Face.plist", "Avatar/8.Face/W_Face.plist"},
        {"set_0", "set_1", "Avatar/set_atlas", "Avatar/set_atlas"},
    };
    return marks[static_cast<int>(kind)];
}

// The first digit after the kind decides: "top_001" is male, "top_101" female, and "top_201" has
// neither mark and gives 0.
int ClothingCatalogue::genderOf(std::string_view tag) const {
    const Mark& mark = markOf(kind_);
    if (tag.find(mark.male) != tag.npos) return genderMale;
    return tag.find(mark.female) != tag.npos ? genderFemale : 0;
}

bool ClothingCatalogue::takes(std::string_view tag, std::string_view atlas) const {
    const int gender = genderOf(tag);
    return gender != 0 &&
           atlas == (gender == genderMale ? markOf(kind_).maleAtlas : markOf(kind_).femaleAtlas);
}

void ClothingCatalogue::setData(dataStructure piece) {
    piece.genderCode = genderOf(piece.tag);
    auto& list = tags_[piece.genderCode];
    piece.index = int(list.size());

    // A record whose place in the list is another's, or not there, is from an earlier load.
    const dataStructure* held = find(piece.tag);
    // After clearItem() a record with index 3 meets an empty list, so the new piece replaces it.
    // If the tag is already in the list, the first record stays, but the tag is listed once more.
    const bool loaded = held && held->index < piece.index && list[held->index] == piece.tag;
    list.push_back(piece.tag);
    if (!loaded) records_[piece.tag] = std::move(piece);
}

void ClothingCatalogue::clearItem() {
    for (auto& list : tags_) list.clear();
}

const ClothingCatalogue::dataStructure* ClothingCatalogue::find(std::string_view tag) const {
    const auto found = records_.find(tag);
    return found == records_.end() ? nullptr : &found->second;
}

const std::vector<std::string>& ClothingCatalogue::tags(int genderCode) const {
    static const std::vector<std::string> none;
    return genderCode >= 0 && genderCode < int(tags_.size()) ? tags_[genderCode] : none;
}

std::string ClothingCatalogue::getTag(int genderCode, int position) const {
    const auto& list = tags(genderCode);
    return position >= 0 && position < int(list.size()) ? list[position] : std::string();
}

int ClothingCatalogue::getIndex(int genderCode, std::string_view tag) const {
    const auto& list = tags(genderCode);
    const auto found = std::ranges::find(list, tag);
    return found == list.end() ? -1 : int(found - list.begin());
}
