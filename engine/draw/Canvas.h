#pragma once

// Draws pictures and polygons through SDL's renderer. What follows each other from one picture goes out in
// one call, whatever its place, turn and colour.

#include "engine/Geometry.h"
#include "engine/draw/Easel.h"

#include <cmath>
#include <memory>
#include <string>
#include <vector>

struct SDL_Renderer;
struct SDL_Surface;

namespace engine {

class Node;

inline Color mix(Color from, Color to, float share) {
    auto channel = [share](int a, int b) { return static_cast<uint8_t>(std::lround(a + (b - a) * share)); };
    return {channel(from.r, to.r), channel(from.g, to.g), channel(from.b, to.b), channel(from.a, to.a)};
}

class Canvas {
public:
    Canvas();
    ~Canvas();
    Canvas(const Canvas&) = delete;

    // Draws into a window from now on. Without one, a hidden one is made when something is first drawn.
    void useWindow(SDL_Renderer* renderer);
    bool hasWindow() const { return window_; }
    SDL_Renderer* renderer();

    // Draws a whole scene.
    void draw(Node& root);
    // The same for a frame in the window. It does not wait for what is painted ahead, and begins with what is
    // just out of sight.
    void drawFrame(Node& root);
    // Hands what was drawn last to the window, as `draw` does.
    void present();
    // How many calls of the renderer that took.
    size_t calls() const;
    // The picture last drawn, as a PNG file.
    bool save(const std::string& path);
    // A node and all below it, drawn on a transparent picture of its size; none if that can't be done.
    Ref<Picture> drawOffScreen(Node& node, Size size);
    // As PNG; a name in .jpg gives a JPEG, in which the background fills what is transparent.
    bool saveOffScreen(Node& node, Size size, const std::string& path, Color background = white);

    // --- For nodes that draw themselves. Coordinates are the node's own, which `space` leads to the screen.
    void setSpace(const Transform& space) { space_ = space; }
    const Transform& space() const { return space_; }
    void quad(const Frame& frame, const Rect& where, Color color);
    void fill(const Rect& where, Color color);
    // A convex polygon of one colour.
    void polygon(const std::vector<Vec2>& corners, Color color);
    void line(Vec2 from, Vec2 to, float width, Color color);

    // Until the pop, nothing shows outside the polygon, which may be concave. Clips nest.
    void pushClip(const std::vector<Vec2>& polygon);
    void popClip();
    // What follows is drawn over everything of a lower order.
    void setOrder(float order);

    // For a node that is about to appear. Nothing shows of what `visit` draws; the pictures that it lacks are
    // painted while the frames go on, and what this gives lasts until they are. It gives nothing while there
    // is nothing to see, and outside `drawFrame`.
    std::optional<std::weak_ptr<void>> paintAhead(const std::function<void()>& visit);
    bool keepsWaiting() const { return !awaited_.expired(); } // the latest such node
    void stopPainting() { easel_.drop(); }

private:
    struct Recording;
    struct Clip;
    struct Corner {
        Vec2 screen, picture; // both count from the upper-left corner, the second in shares of the picture
    };
    using Corners = std::vector<Corner>;
    using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
    static Surface makeSurface(Size size);
    static Corners cut(Corners shape, const std::vector<Vec2>& piece);

    Surface paint(Recording& recording, Color ground);
    void record(Node& node, const Transform& parent);
    Surface paintOffScreen(Node& node, Size size, Color ground);
    Vec2 toScreen(Vec2 inNode) const;
    // Whether it needs its picture: not when nothing of it can show.
    bool add(Picture* picture, const Corner* corners, size_t count, Color color);
    void addClipped(size_t clips, Picture* picture, const Corners& corners, Color color);
    void append(Picture* picture, const Corner* corners, size_t count, Color color);

    SDL_Renderer* window_ = nullptr;
    std::unique_ptr<Recording> recording_; // what was drawn last
    std::unique_ptr<Recording> before_;    // while the next frame is drawn
    std::vector<Clip> clips_;
    Transform space_;
    Easel easel_;
    std::weak_ptr<void> awaited_;
    bool inFrame_ = false;
    std::optional<std::vector<Patch>> ahead_; // all that is drawn while `paintAhead` looks
};

Canvas& canvas();

} // namespace engine
