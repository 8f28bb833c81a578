#pragma once

// Nodes that show a picture.

#include "engine/draw/Picture.h"
#include "engine/scene/Node.h"

#include <memory>

namespace engine {

// A picture, or without one a holder for others. It stands by its middle.
class Sprite : public Node {
public:
    Sprite() : Sprite(Frame{}) {}
    explicit Sprite(Frame frame);

    // From a file's name. None for a missing file; an empty name gives an empty sprite.
    static Sprite* file(std::string_view name);
    // From a frame of the loaded atlases, or none.
    static Sprite* frame(std::string_view name);
    // From downloaded bytes, or none.
    static Sprite* decode(std::string_view bytes);

    const Frame& picture() const { return frame_; }
    // A new picture with its own size. A missing name changes nothing.
    void setFile(std::string_view name);
    void setFrame(std::string_view name);
    void setPicture(Frame frame);
    // Another's picture, drawn whole and stretched to the size that this sprite has. None changes nothing.
    void takeTexture(const Sprite* other);
    void takeTexture(const Frame& frame);

    void draw(Canvas& canvas) override;

private:
    Frame frame_;
};

// A picture whose corners keep their size when it is stretched. `centre` counts from the upper-left corner;
// without one it is the middle third.
class NineSlice : public Sprite {
public:
    explicit NineSlice(Frame frame, Rect centre = {});
    static NineSlice* file(std::string_view name, Rect centre = {});
    void draw(Canvas& canvas) override;

private:
    Rect centre_;
};

// Pictures shown one after another, from atlas frames or from cut rectangles of files. A frame may be empty.
struct FrameAnimation {
    std::vector<Frame> frames;
    float seconds = 0; // for each frame
    int loops = 1;
};

// Shows its children only inside a polygon.
class ClipNode : public Node {
public:
    explicit ClipNode(std::vector<Vec2> polygon) : polygon_(std::move(polygon)) {}
    const std::vector<Vec2>& polygon() const { return polygon_; }
    void visit(Canvas& canvas, const Transform& parent, Color tint) override;

private:
    std::vector<Vec2> polygon_;
};

// Lines and filled polygons.
class DrawNode : public Node {
public:
    void line(Vec2 from, Vec2 to, float width, Color color);
    // Filled, with an outline when its width is above 0. May be concave.
    void polygon(std::vector<Vec2> corners, Color fill, float outline = 0, Color outlineColor = black);
    void clear() { shapes_.clear(); }
    void draw(Canvas& canvas) override;

private:
    struct Shape {
        std::vector<Vec2> corners;
        Color color;
        float width; // of a line; 0 is a filled shape
    };
    std::vector<Shape> shapes_;
};

} // namespace engine
