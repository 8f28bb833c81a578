/*
 * Answers requests for pictures out of lists: each entry gives a size and perhaps a shape or a
 * sketch, and the answer is that size with a function that paints later. addList fills the tables,
 * and the lookups for files and frames hand their entry to painting(). The functions made there
 * hold a shared pointer to this object, so it has to be owned by a shared_ptr, as it is when made
 * by useStandInPictures.
 */
#include "desktop/pictures/StandIns.h"

#include "desktop/pictures/StandInShape.h"
#include "engine/draw/PictureSource.h"

using namespace engine;

namespace desktop {

namespace {

class StandIns : public PictureSource, public std::enable_shared_from_this<StandIns> {
public:
    void addList(std::string_view text, std::string_view listName) override;

    std::optional<Painting> file(std::string_view name) const override {
        const StandIn* entry = files_.find(name);
        return entry ? std::optional(painting(std::string(name), *entry)) : std::nullopt;
    }
    bool hasAtlas(std::string_view atlas) const override { return atlases_.contains(atlas); }
    std::optional<Painting> frame(std::string_view atlas, std::string_view name,
                                  bool byPattern) const override;
    Painting shape(std::string_view name, Size size) const override {
        return {size, [name = std::string(name), size] { return paintStandIn(name, {size, Shape::Icon}); }};
    }

private:
    using Entries = NameTable<StandIn>;
    Painting painting(std::string name, const StandIn& entry) const;

    Entries files_;
    std::map<std::string, Entries, std::less<>> atlases_;
    Sketches sketches_;
};

void StandIns::addList(std::string_view text, std::string_view listName) {
    Entries* entries = &files_;
    readList(text, listName, [&](ListLine& line) {
        if (sketches_.read(line)) return true;
        if (line.take("atlas")) {
            auto name = line.quoted();
            // A map keeps its elements in place, so the pointer holds while more atlases are
            // added. Naming an atlas again goes on filling the same table.
            entries = &atlases_[name.value_or("")];
            return name && line.atEnd();
        }
        // An entry that isn't indented ends the atlas before it. An indented one with no atlas
        // above it in this list is a file too.
        if (!line.indented()) entries = &files_;
        auto name = line.quoted();
        auto size = line.size();
        auto sketch = Sketches::readEntry(line);
        std::string word = line.word();
        auto shape = shapeNamed(word);
        // An absent and an unknown shape word both leave `shape` empty. Only the unknown one
        // spoils the line, hence the look at `word`.
        if (!name || !size || !sketch || (!shape && !word.empty()) || !line.atEnd()) return false;
        entries->add(*name, {*size, shape, std::move(*sketch)});
        return true;
    });
}

std::optional<PictureSource::Painting> StandIns::frame(std::string_view atlas, std::string_view name,
                                                       bool byPattern) const {
    const auto list = atlases_.find(atlas);
    if (list == atlases_.end()) return {};
    const StandIn* entry = byPattern ? list->second.find(name) : list->second.exact(name);
    // The atlas goes into the name, and so into the colours: "top_001.png" in two atlases is
    // painted as two different pictures.
    return entry ? std::optional(painting(list->first + "/" + std::string(name), *entry)) : std::nullopt;
}

// The picture keeps the lists that its entry is in.
PictureSource::Painting StandIns::painting(std::string name, const StandIn& entry) const {
    const bool drawn = !entry.sketch.drawings.empty();
    const auto paint = [lists = shared_from_this(), name = std::move(name), &entry, drawn] {
        return drawn ? lists->sketches_.paint(name, entry.size, entry.sketch) : paintStandIn(name, entry);
    };
    return {entry.size, paint, drawn};
}

} // namespace

void useStandInPictures() {
    // A function is handed over, not a source, so each call of it makes a new source with empty
    // tables.
    setPictureSource([]() -> std::shared_ptr<PictureSource> { return std::make_shared<StandIns>(); });
}

} // namespace desktop
