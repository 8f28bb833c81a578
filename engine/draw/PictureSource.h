#pragma once

#include "engine/draw/Picture.h"

namespace engine {

// Supplies the pictures for which there is no real file. A phone has none; the desktop program brings one.
class PictureSource {
public:
    struct Painting {
        Size size;
        Picture::Paint paint;
        bool drawn = false; // shows the thing itself, not a plain shape
    };

    virtual ~PictureSource() = default;
    virtual void addList(std::string_view text, std::string_view listName) = 0;

    virtual std::optional<Painting> file(std::string_view name) const = 0;
    virtual bool hasAtlas(std::string_view atlas) const = 0;
    // Without `byPattern` only a frame that is listed by its very name.
    virtual std::optional<Painting> frame(std::string_view atlas, std::string_view name,
                                          bool byPattern) const = 0;
    // A plain shape for something that is no picture.
    virtual Painting shape(std::string_view name, Size size) const = 0;
};

// Each engine that starts from now on gets its source from this function.
void setPictureSource(std::shared_ptr<PictureSource> (*make)());

} // namespace engine
