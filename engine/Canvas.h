#pragma once

// Draws pictures and polygons through SDL's renderer. What follows each other from one picture goes out in one
// call, whatever its place, turn and colour.

#include "engine/Geometry.h"
#include "engine/Picture.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

struct SDL_Renderer;
struct SDL_Window;

namespace engine {

class Node;

class Canvas {
public:
    Canvas();
    ~Canvas();
    Canvas(const Canvas&) = delete;

    // Draws into a window from now on. Without one, a hidden one is made when something is first drawn.
    void useWindow(SDL_Renderer* renderer);
    SDL_Renderer* renderer();

    // Draws a whole scene.
    void draw(Node& root);
    // The picture last drawn, as a PNG file.
    bool save(const std::string& path);
    // A node and all below it, drawn on a transparent picture of its size.
    Ref<Picture> drawOffScreen(Node& node, Size size);
    bool saveOffScreen(Node& node, Size size, const std::string& path);

    // --- For nodes that draw themselves. Coordinates are the node's own, which `space` leads to the screen.
    void setSpace(const Transform& space) { space_ = space; }
    const Transform& space() const { return space_; }
    void quad(const Frame& frame, const Rect& where, Color color, bool flipX = false, bool flipY = false);
    void fill(const Rect& where, Color color);
    // A convex polygon of one colour.
    void polygon(const std::vector<Vec2>& corners, Color color);
    void line(Vec2 from, Vec2 to, float width, Color color);

    // Until the pop, nothing shows outside the polygon, which may be concave. Clips nest.
    void pushClip(const std::vector<Vec2>& polygon);
    void popClip();
    // What follows is drawn over everything of a lower order.
    void setOrder(float order);

private:
    struct Batch;
    struct Clip;
    struct Output;
    void flush();
    void triangles(Picture* picture, const Vec2* places, const Vec2* texture, int count, Color color);

    std::unique_ptr<Output> output_;
    Transform space_;
    std::map<float, std::vector<Batch>> orders_;
    std::vector<Batch>* batches_ = nullptr;
    std::vector<Clip> clips_;
};

Canvas& canvas();

} // namespace engine
