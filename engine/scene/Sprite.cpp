/*
 * Makes sprites from frames and keeps picture and size together or apart: setPicture() takes over
 * the frame's size, takeTexture() leaves the node's, and draw() stretches whatever frame there is
 * to the node's size.
 */
#include "engine/scene/Sprite.h"

#include "engine/draw/Canvas.h"

namespace engine {

Sprite::Sprite(Frame frame) {
    setAnchor(0.5f, 0.5f);
    setPicture(std::move(frame));
}

// A frame without a picture gives null, not an empty sprite, so the result needs a check.
static Sprite* spriteOf(const Frame& frame) { return frame ? make<Sprite>(frame) : nullptr; }

Sprite* Sprite::file(std::string_view name) {
    return name.empty() ? make<Sprite>() : spriteOf(pictures().file(name));
}
Sprite* Sprite::frame(std::string_view name) { return spriteOf(pictures().frame(name)); }
Sprite* Sprite::decode(std::string_view bytes) { return spriteOf(pictures().decode(bytes)); }

void Sprite::setFile(std::string_view name) {
    if (Frame found = pictures().file(name)) setPicture(std::move(found));
}

void Sprite::setFrame(std::string_view name) {
    if (Frame found = pictures().frame(name)) setPicture(std::move(found));
}

void Sprite::setPicture(Frame frame) {
    frame_ = std::move(frame);
    // Read from the member, as the parameter has been moved away.
    setSize(frame_.size());
}

void Sprite::takeTexture(const Sprite* other) {
    if (other) takeTexture(other->frame_);
}
void Sprite::takeTexture(const Frame& frame) { frame_ = frame; }

void Sprite::draw(Canvas& canvas) { canvas.quad(frame_, {0, 0, size().w, size().h}, tint()); }

} // namespace engine
