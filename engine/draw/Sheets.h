#pragma once

#include "engine/draw/Picture.h"

namespace engine {

// Large pictures on which small ones stand side by side, whatever file or atlas they are of, so that they can
// be drawn in one go. A place is kept for good, and costs no pixels until it is drawn.
class Sheets {
public:
    // A larger one would waste more than the one call that it saves.
    static bool takes(Size size) { return size.w <= 1024 && size.h <= 512 && size.w * size.h <= 400 * 400; }

    Frame place(Size size, Picture::Paint paint);
    // One that is too large stays by itself. The latest of them are kept, or a popup's ground would be
    // painted anew each time that it opens.
    void keep(Picture& large);
    // Makes the textures of this sheet and the next: that takes long, and would hold up a frame.
    void prepare(SDL_Renderer* renderer);

private:
    // Pictures of about one height, from left to right.
    struct Row {
        Ref<Picture> sheet;
        float y, height, used = 0;
    };
    Row& rowFor(Size room);

    Picture& open();

    std::vector<Row> rows_;
    std::vector<Ref<Picture>> kept_; // the latest last
    Ref<Picture> open_, next_;       // the one that is being filled, and the one after it
    float usedHeight_ = 0;           // of the open one
};

} // namespace engine
