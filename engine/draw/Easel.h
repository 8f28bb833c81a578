#pragma once

// Paints the pictures that a drawing lacks, on all cores, and hands their pixels to the renderer.

#include "engine/draw/Picture.h"

namespace engine {

// What is painted in one go.
struct Patch {
    Ref<Picture> picture;
    int piece = Picture::all;
    float area() const { return picture->piece(piece).where.w * picture->piece(piece).where.h; }
};

class Easel {
public:
    // Returns when they can be drawn. A patch may be named twice, or be painted already.
    void paint(std::vector<Patch> patches, SDL_Renderer* renderer);

    // Paints them while the frames go on. What it gives lasts until `deliver` has handed over the last one.
    // So few that a frame has the time for them are left to that frame.
    std::weak_ptr<void> begin(std::vector<Patch> patches);
    bool busy() const { return !begun_.empty(); }
    // Hands over what is painted by now, as far as a part of one frame's time allows.
    void deliver(SDL_Renderer* renderer);
    // Waits for all that was begun, and hands it over.
    void finish(SDL_Renderer* renderer);
    // Lets go of it instead.
    void drop() { begun_.clear(); }

private:
    struct Batch;
    std::vector<std::shared_ptr<Batch>> begun_;
};

} // namespace engine
