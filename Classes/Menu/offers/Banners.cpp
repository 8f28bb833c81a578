/*
 * Reads the server's list of banners and finds a picture for each, from a saved file or else by
 * download. load asks for the list, call_Sprite looks for one picture, and each search ends in
 * give, with or without a picture. give counts these answers and calls ready once, so a path that
 * skipped it could leave the owner waiting.
 */
#include "Classes/Menu/offers/Banners.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "engine/scene/Sprite.h"
#include "engine/system/Files.h"

using namespace engine;

// The first line of each record is passed over. An incomplete record at the end is dropped: 7
// lines in records of 3 give two banners. The size must be at least 3, as the third line is read
// unchecked.
std::vector<Banner> Banner::read(std::string_view answer, size_t size) {
    const auto lines = splitLines(answer);
    std::vector<Banner> banners;
    for (size_t at = 0; at + size <= lines.size(); at += size)
        banners.push_back({std::string(lines[at + 1]), std::string(lines[at + 2]),
                           size > 3 ? std::string(lines[at + 3]) : ""});
    return banners;
}

std::string Banner::pictureName() const {
    // Without a "/", rfind gives npos, and adding 1 wraps to 0, so the whole address is the name.
    const std::string name = address.substr(address.rfind('/') + 1);
    return name == "." || name == ".." ? "" : name; // folders
}

// In the format that the name says, and not at all when it says none. A PNG that came as one is not encoded
// again, which would stall the game for a moment.
static void keep(const std::string& name, const std::string& bytes, const Frame& picture) {
    // The small letters serve only the test, so "A.PNG" counts as a PNG but is saved under its own
    // spelling.
    std::string small = name;
    for (char& letter : small) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    const bool png = small.find(".png") != small.npos;
    if (png && bytes.starts_with("\x89PNG"))
        files().write(name, bytes);
    else if (png || small.find(".jpg") != small.npos)
        StoreVal::saveFile_Sprite(*make<Sprite>(picture), name);
}

void Banners::load(Counted* owner, Source source, Calls calls) {
    owner_ = owner;
    source_ = std::move(source);
    calls_ = std::move(calls);
    source_.list.send({.guard = source_.guard,
                       .owner = owner_,
                       .done =
                           [this](const std::string& answer) {
                               // The list is stored before listed is called, because owners read
                               // all() there. The pictures come after it, since a saved one
                               // answers at once and may call ready within this loop.
                               all_ = Banner::read(answer, source_.lines);
                               calls_.listed();
                               for (size_t index = 0; index < all_.size(); ++index) call_Sprite(index);
                           },
                       .failed = calls_.failed});
}

// A saved file that can't be read is fetched again.
void Banners::call_Sprite(size_t index) {
    // A banner without a usable name still counts as answered.
    const std::string name = all_[index].pictureName();
    if (name.empty()) return give(index, {});
    // The bare name may find one of the game's own files; with the folder in front, only a
    // downloaded one will do.
    if (const auto saved = files().read(source_.ownFiles ? name : files().writable() + name))
        if (const Frame picture = pictures().decode(*saved)) return give(index, picture);

    Query("", all_[index].address)
        .send({.guard = source_.guard,
               .owner = owner_,
               .done =
                   [this, index, name](const std::string& bytes) {
                       const Frame picture = pictures().decode(bytes);
                       if (picture) keep(name, bytes, picture);
                       give(index, picture);
                   },
               .failed = [this, index] { give(index, {}); }});
}

// With pages, the first banner's own picture is awaited: if the second of three arrives first,
// ready waits, whereas without pages it comes at once. When all have answered, it comes even
// without a picture.
void Banners::give(size_t index, const Frame& picture) {
    if (picture) std::ranges::find(all_, all_[index].pictureName(), &Banner::pictureName)->picture = picture;
    if (!first_) first_ = picture;
    ++answered_;
    const Frame& awaited = source_.paged ? all_.front().picture : first_;
    // Emptying the function before the call keeps later answers from calling it again.
    if ((awaited || answered_ == all_.size()) && calls_.ready) std::exchange(calls_.ready, nullptr)();
}
