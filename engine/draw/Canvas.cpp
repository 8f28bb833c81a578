/*
 * Turns the drawing calls of a tree of nodes into recorded triangles and plays the record to a
 * renderer afterwards. Each shape is led to screen coordinates and handed to add(), which drops it
 * if the current clip hides it, cuts it if need be and appends it to a run of the current order.
 * record() has to come first, because it sets up the clips that add() reads. Playing goes either
 * to the window or to a texture whose pixels are read back. A frame swaps two recordings, so that
 * the previous one can stay on show while pictures are still being painted.
 */
#include "engine/draw/Canvas.h"

#include "engine/Loop.h"
#include "engine/draw/Polygon.h"
#include "engine/draw/Sheets.h"
#include "engine/scene/Node.h"
#include "engine/system/Log.h"

#include <SDL.h>
#include <SDL_image.h>

#include <map>
#include <span>

namespace engine {

// Fractions of a size are cut off. The result is empty when SDL can't make the surface, so callers
// test it.
Canvas::Surface Canvas::makeSurface(Size size) {
    return {SDL_CreateRGBSurfaceWithFormat(0, static_cast<int>(size.w), static_cast<int>(size.h), 32,
                                           SDL_PIXELFORMAT_ARGB8888),
            SDL_FreeSurface};
}

// --- What is drawn

// Triangles by their order, in the order in which they came. They are kept until the next drawing, so that a
// picture of the last one can be saved at any time.
struct Canvas::Recording {
    // Neighbouring shapes from one picture share a run. It stores only its beginning; its end is
    // where the next run begins, or the end of the lists.
    struct Run {
        Ref<Picture> picture; // none for plain colours
        size_t firstCorner, firstIndex;
    };
    struct Order {
        std::vector<SDL_Vertex> corners;
        std::vector<int> indices; // count from the run's first corner
        std::vector<Run> runs;
    };

    explicit Recording(Size itsSize) : size(itsSize) {}
    void clear();
    void play(Easel& easel, SDL_Renderer* renderer);
    // The pictures that are too large for a sheet.
    std::set<const Picture*> grounds() const;

    Size size;
    // The map is sorted by order, so playing it from the front puts higher orders on top.
    std::map<float, Order> orders;
    // Stays valid while orders are added, because a map doesn't move its elements. It needs the
    // map to be declared before it.
    Order* order = &orders[0];
    // What is not painted yet: of that which shows, and of that which may scroll or fade in next.
    std::vector<Patch> lacking, near;
};

// Keeps the memory for the next frame, which will need as much.
void Canvas::Recording::clear() {
    for (auto& [z, list] : orders) {
        list.corners.clear();
        list.indices.clear();
        list.runs.clear();
    }
    order = &orders[0];
    lacking.clear();
    near.clear();
}

void Canvas::Recording::play(Easel& easel, SDL_Renderer* renderer) {
    // The textures are asked for below, so what is lacking has to be painted first. Taking the
    // list out keeps a second playing of the same record from painting it again.
    easel.paint(std::exchange(lacking, {}), renderer);
    // This counts for the plain colours; a texture brings its own blend mode.
    SDL_SetRenderDrawBlendMode(renderer, SDL_BLENDMODE_BLEND);
    for (const auto& [z, list] : orders) {
        for (size_t i = 0; i < list.runs.size(); ++i) {
            const auto& [picture, corner, index] = list.runs[i];
            bool last = i + 1 == list.runs.size();
            // With 12 corners and runs that begin at 0 and 8, the first run has 8 corners and the
            // last has 4.
            size_t corners = (last ? list.corners.size() : list.runs[i + 1].firstCorner) - corner;
            size_t indices = (last ? list.indices.size() : list.runs[i + 1].firstIndex) - index;
            SDL_Texture* texture = picture ? picture->texture() : nullptr;
            // Without this, SDL would take the missing texture for a plain run and fill the shape
            // with its colour.
            if (picture && !texture) continue;
            SDL_RenderGeometry(renderer, texture, &list.corners[corner], static_cast<int>(corners),
                               &list.indices[index], static_cast<int>(indices));
        }
    }
}

// A set, because drawFrame() compares two of these with std::ranges::includes, which needs both
// sorted in the same way.
std::set<const Picture*> Canvas::Recording::grounds() const {
    std::set<const Picture*> found;
    for (const auto& [z, list] : orders)
        for (const Run& run : list.runs)
            if (run.picture && run.picture->piece(Picture::all).paint && !Sheets::takes(run.picture->size()))
                found.insert(run.picture);
    return found;
}

// Within it shows what is drawn while it is the last one. The first is the whole picture.
struct Canvas::Clip {
    std::vector<Polygon> pieces; // convex ones; none when nothing can show
    Rect box;                    // around what shows
    bool isBox;                  // all of the box shows: the clips around it are boxes too, and taken in

    // An empty box has no pieces, which is how add() knows that nothing can show. The order of the
    // corners matters: cut() keeps the side of each edge where turn() is not negative.
    static Clip ofBox(const Rect& r) {
        if (r.w <= 0 || r.h <= 0) return {{}, {}, true};
        return {
            {{{r.left(), r.bottom()}, {r.right(), r.bottom()}, {r.right(), r.top()}, {r.left(), r.top()}}},
            r,
            true};
    }
};

// --- Where it goes

static SDL_Renderer* openHidden() {
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    // The window's size is of no account, since everything without a window of its own is drawn
    // into a target texture.
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 16, 16, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
    SDL_Renderer* renderer = window ? SDL_CreateRenderer(window, -1, SDL_RENDERER_TARGETTEXTURE) : nullptr;
    // The hints are meant for this window alone, so they are taken back before another one is
    // opened.
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    SDL_ResetHint(SDL_HINT_RENDER_DRIVER);
    if (renderer) return renderer;
    log("Pictures are drawn without OpenGL: %s", SDL_GetError());
    // The renderer draws into this surface without owning it, so the surface has to stay for as
    // long as the renderer does.
    return SDL_CreateSoftwareRenderer(
        SDL_CreateRGBSurfaceWithFormat(0, 16, 16, 32, SDL_PIXELFORMAT_ARGB8888));
}

SDL_Renderer* Canvas::renderer() {
    if (window_) return window_;
    // One for the whole process: it takes long to open, and drivers leave memory behind when they close.
    static SDL_Renderer* const hidden = openHidden();
    return hidden;
}

// Textures belong to the renderer that made them, so they and the work under way are given up
// before the change. The record is emptied as well: until the next drawing there is nothing to
// save. A null renderer leads back to the hidden one.
void Canvas::useWindow(SDL_Renderer* renderer) {
    Picture::forgetTextures();
    recording_->clear();
    easel_.drop();
    window_ = renderer;
}

Canvas::~Canvas() {
    if (window_) Picture::forgetTextures(); // they go with the window
}

// Gives an empty surface when the pixels, the texture or the change of target fails. The texture
// is destroyed either way.
Canvas::Surface Canvas::paint(Recording& recording, Color ground) {
    SDL_Renderer* const drawn = renderer();
    Surface pixels = makeSurface(recording.size);
    SDL_Texture* target =
        SDL_CreateTexture(drawn, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET,
                          static_cast<int>(recording.size.w), static_cast<int>(recording.size.h));
    if (!pixels || !target || SDL_SetRenderTarget(drawn, target) != 0) {
        log("No picture of %g x %g can be drawn: %s", recording.size.w, recording.size.h, SDL_GetError());
        pixels.reset();
    } else {
        SDL_SetRenderDrawColor(drawn, ground.r, ground.g, ground.b, ground.a);
        SDL_RenderClear(drawn);
        recording.play(easel_, drawn);
        // Reads from the current target, so it must come after the playing and before the target
        // is set back.
        SDL_RenderReadPixels(drawn, nullptr, SDL_PIXELFORMAT_ARGB8888, pixels->pixels, pixels->pitch);
        SDL_SetRenderTarget(drawn, nullptr);
    }
    if (target) SDL_DestroyTexture(target);
    return pixels;
}

// --- Whole pictures

Canvas::Canvas()
    : recording_(std::make_unique<Recording>(Loop::design)),
      before_(std::make_unique<Recording>(Loop::design)) {}

void Canvas::record(Node& node, const Transform& parent) {
    recording_->clear();
    // The outermost clip is the whole picture, and the list is never empty while nodes draw.
    clips_.assign(1, Clip::ofBox({0, 0, recording_->size.w, recording_->size.h}));
    node.visit(*this, parent, white);
}

void Canvas::draw(Node& root) {
    // Unlike a frame, this waits for the painting under way, so that the record can count on it.
    easel_.finish(window_);
    record(root, {});
    if (window_) present(); // otherwise it is painted when someone wants to see it
}

void Canvas::drawFrame(Node& root) {
    easel_.deliver(window_);
    std::swap(recording_, before_);
    // Only while this is set does quad() note pictures just out of sight, and only then does
    // paintAhead() do anything.
    inFrame_ = true;
    record(root, {});
    inFrame_ = false;
    // Where a screen has made way for the one that is being painted, it stays in the picture until then.
    if (keepsWaiting() && !std::ranges::includes(recording_->grounds(), before_->grounds()))
        std::swap(recording_, before_);
    // Whichever record lost is emptied here. If the old screen showed A and the new one shows A
    // and B, the new one goes out; if it shows only B while a node is awaited, the old one is
    // shown once more.
    before_->clear();
    present();
    // Work for later starts only when the easel has nothing else to do, so it doesn't hold up what
    // is awaited.
    if (!easel_.busy() && !recording_->near.empty()) easel_.begin(std::exchange(recording_->near, {}));
}

std::optional<std::weak_ptr<void>> Canvas::paintAhead(const std::function<void()>& visit) {
    if (!inFrame_ || ahead_) return {};
    // From here on add() records nothing and only tells whether a shape could show, while quad()
    // collects the pictures.
    ahead_.emplace();
    visit();
    // Ends the looking before the painting begins, so that later shapes are recorded again.
    std::vector<Patch> drawn = *std::exchange(ahead_, std::nullopt);
    if (drawn.empty()) return {};
    const auto painting = easel_.begin(std::move(drawn));
    // One that has expired already leaves nothing to wait for, and must not displace an earlier
    // one that is still running.
    if (!painting.expired()) awaited_ = painting;
    return painting;
}

void Canvas::present() {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(window_, &width, &height);
    SDL_SetRenderDrawColor(window_, 0, 0, 0, 255);
    SDL_RenderClear(window_);
    // Width and height are scaled apart, so the record fills the window whatever its proportions.
    // A record 800 wide in a window of 1600 is drawn at twice its width.
    SDL_RenderSetScale(window_, static_cast<float>(width) / recording_->size.w,
                       static_cast<float>(height) / recording_->size.h);
    recording_->play(easel_, window_);
}

size_t Canvas::calls() const {
    size_t calls = 0;
    for (const auto& [z, list] : recording_->orders) calls += list.runs.size();
    return calls;
}

static bool isJpeg(std::string path) {
    // The path is a copy, so the caller's keeps its case. The unsigned char matters, since
    // std::tolower is undefined for negative values.
    std::ranges::transform(path, path.begin(), [](unsigned char c) { return std::tolower(c); });
    return path.ends_with(".jpg") || path.ends_with(".jpeg");
}

static bool write(SDL_Surface* pixels, const std::string& path) {
    // Missing pixels count as a failed writing, so callers may pass on what paint() gave them
    // untested. Both functions of SDL_image return 0 on success.
    bool written = pixels && (isJpeg(path) ? IMG_SaveJPG(pixels, path.c_str(), 90)
                                           : IMG_SavePNG(pixels, path.c_str())) == 0;
    if (!written) log("The picture %s can't be written: %s", path.c_str(), SDL_GetError());
    return written;
}

bool Canvas::save(const std::string& path) {
    // Plays the kept record again, into a texture, so this works with and without a window.
    Surface pixels = paint(*recording_, black);
    // Without alpha, which means nothing here.
    if (pixels) pixels.reset(SDL_ConvertSurfaceFormat(pixels.get(), SDL_PIXELFORMAT_RGB24, 0));
    return write(pixels.get(), path);
}

// What is drawn on a clear ground has colours multiplied by their alpha; pictures have them plain.
static void divideByAlpha(SDL_Surface& pixels) {
    for (int y = 0; y < pixels.h; ++y) {
        // Rows are found by the pitch, since SDL may pad them beyond four bytes a pixel.
        auto* row = static_cast<uint8_t*>(pixels.pixels) + y * pixels.pitch;
        for (int x = 0; x < pixels.w * 4; x += 4) {
            int alpha = row[x + 3];
            // Alpha 0 would divide by zero, and 255 changes nothing. A picture on an opaque ground
            // therefore passes through as it is.
            if (alpha == 0 || alpha == 255) continue;
            // Half the alpha is added to round to the nearest: 64 at alpha 128 becomes (16320 +
            // 64) / 128 = 128. The limit catches a channel that blending has rounded above its
            // alpha.
            for (int i = 0; i < 3; ++i)
                row[x + i] = static_cast<uint8_t>(std::min(255, (row[x + i] * 255 + alpha / 2) / alpha));
        }
    }
}

Canvas::Surface Canvas::paintOffScreen(Node& node, Size size, Color ground) {
    // The record, the clips and the space of the drawing around this one are set aside and put
    // back at the end. The size is made whole because toScreen() measures from its height, which
    // has to match the rows of the surface.
    auto screen =
        std::exchange(recording_, std::make_unique<Recording>(Size{std::floor(size.w), std::floor(size.h)}));
    auto clips = std::exchange(clips_, {});
    Transform space = space_;
    // The inverse cancels the node's own place, turn and scale, so its own coordinates start at
    // the lower-left corner of the picture.
    record(node, node.toParentSpace().inverse());
    Surface pixels = paint(*recording_, ground);
    if (pixels) divideByAlpha(*pixels);
    recording_ = std::move(screen);
    clips_ = std::move(clips);
    space_ = space;
    return pixels;
}

Ref<Picture> Canvas::drawOffScreen(Node& node, Size size) {
    Surface pixels = paintOffScreen(node, size, {0, 0, 0, 0});
    return pixels ? make<Picture>(pixels.release()) : nullptr;
}

bool Canvas::saveOffScreen(Node& node, Size size, const std::string& path, Color background) {
    // The ground must be opaque, or its own alpha would end up in a file that can't hold any.
    background.a = 255;
    const Color ground = isJpeg(path) ? background : Color{0, 0, 0, 0};
    return write(paintOffScreen(node, size, ground).get(), path);
}

// --- Shapes

void Canvas::setOrder(float order) { recording_->order = &recording_->orders[order]; }

// The screen's places count from its upper-left corner.
Vec2 Canvas::toScreen(Vec2 inNode) const {
    Vec2 at = space_.apply(inNode);
    return {at.x, recording_->size.h - at.y};
}

void Canvas::quad(const Frame& frame, const Rect& where, Color color) {
    if (!frame) return;
    const auto [width, height] = frame.picture->size();
    const Rect& part = frame.part;
    // Pixels become shares of the picture: a part at 32 that is 32 wide, in a picture of 128, runs
    // from 0.25 to 0.5. Rows count downwards there, so the bottom has the larger share.
    const float left = part.x / width, right = (part.x + part.w) / width;
    const float top = part.y / height, bottom = (part.y + part.h) / height;
    Corner corners[] = {{toScreen({where.left(), where.bottom()}), {left, bottom}},
                        {toScreen({where.right(), where.bottom()}), {right, bottom}},
                        {toScreen({where.right(), where.top()}), {right, top}},
                        {toScreen({where.left(), where.top()}), {left, top}}};
    const bool shows = add(frame.picture, corners, std::size(corners), color);
    // While looking ahead, each picture that could show is listed, painted or not. Otherwise only
    // unpainted ones are: as lacking when they show, and as near when they don't but a frame is
    // being drawn.
    if (ahead_ && shows)
        ahead_->push_back({frame.picture, frame.piece});
    else if (!ahead_ && (shows || inFrame_) && !frame.picture->painted(frame.piece))
        (shows ? recording_->lacking : recording_->near).push_back({frame.picture, frame.piece});
}

void Canvas::fill(const Rect& where, Color color) {
    Corner corners[] = {{toScreen({where.left(), where.bottom()}), {}},
                        {toScreen({where.right(), where.bottom()}), {}},
                        {toScreen({where.right(), where.top()}), {}},
                        {toScreen({where.left(), where.top()}), {}}};
    add(nullptr, corners, std::size(corners), color);
}

void Canvas::polygon(const std::vector<Vec2>& corners, Color color) {
    Corners onScreen;
    for (Vec2 corner : corners) onScreen.push_back({toScreen(corner), {}});
    // Fewer than three corners enclose nothing, and add() reads the first one without a test.
    if (onScreen.size() > 2) add(nullptr, onScreen.data(), onScreen.size(), color);
}

void Canvas::line(Vec2 from, Vec2 to, float width, Color color) {
    Vec2 way = to - from;
    float distance = length(way);
    if (distance == 0) return;
    // Stands at right angles to the line and is half its width long. From (0, 0) to (10, 0) with
    // width 2 it is (0, 1). A line without length has left above, since this divides by the
    // distance.
    Vec2 aside = Vec2{-way.y, way.x} * (width / 2 / distance);
    polygon({from + aside, from - aside, to - aside, to + aside}, color);
}

bool Canvas::add(Picture* picture, const Corner* corners, size_t count, Color color) {
    // What is about to appear may fade or slide in; only a clip keeps a part of it out of sight.
    if (ahead_ && clips_.size() == 1) return true;
    // What is clear now may still fade in, so it counts when looking ahead.
    if (color.a == 0 && !ahead_) return false;
    Vec2 low = corners[0].screen, high = low;
    for (size_t i = 1; i < count; ++i) {
        const Vec2 at = corners[i].screen;
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    const Clip& clip = clips_.back();
    // Compares only the boxes around shape and clip, so a shape may pass here and still lose
    // everything in the cutting.
    if (clip.pieces.empty() || !clip.box.meets({low.x, low.y, high.x - low.x, high.y - low.y})) return false;
    if (ahead_) return true;
    // A shape whose surrounding box lies in a box clip needs no cutting and goes straight into the
    // record.
    bool whole = clips_.size() == 1 || (clip.isBox && clip.box.contains(low) && clip.box.contains(high));
    if (whole)
        append(picture, corners, count, color);
    else
        addClipped(clips_.size(), picture, {corners, corners + count}, color);
    return true;
}

void Canvas::append(Picture* picture, const Corner* corners, size_t count, Color color) {
    auto& list = *recording_->order;
    // A run ends as soon as the picture changes, even if an earlier run used the same one: joining
    // them would change what lies on top.
    if (list.runs.empty() || list.runs.back().picture != picture)
        list.runs.push_back({picture, list.corners.size(), list.indices.size()});
    // Indices count from the run's first corner, because play() hands SDL a pointer to that
    // corner.
    int first = static_cast<int>(list.corners.size() - list.runs.back().firstCorner);
    // SDL refuses all triangles when one corner lies outside the picture, be it by rounding.
    auto within = [](float share) { return std::clamp(share, 0.0f, 1.0f); };
    for (const auto& [screen, inPicture] : std::span(corners, count))
        list.corners.push_back({{screen.x, screen.y},
                                {color.r, color.g, color.b, color.a},
                                {within(inPicture.x), within(inPicture.y)}});
    // A fan around the first corner, which is right only for convex shapes. A quad gives 0, 1, 2
    // and 0, 2, 3; the next one in the same run begins at 4.
    for (int i = 2; i < static_cast<int>(count); ++i)
        list.indices.insert(list.indices.end(), {first, first + i - 1, first + i});
}

// --- Clips

// What of the shape lies in a convex piece.
Canvas::Corners Canvas::cut(Corners shape, const Polygon& piece) {
    // Each edge of the piece cuts away what lies beyond it, and the next edge works on what is
    // left. An empty rest ends the loop early.
    for (size_t edge = 0; edge < piece.size() && !shape.empty(); ++edge) {
        Vec2 a = piece[edge], b = piece[(edge + 1) % piece.size()];
        Corners inside;
        for (size_t i = 0; i < shape.size(); ++i) {
            const Corner &from = shape[i], &to = shape[(i + 1) % shape.size()];
            float start = turn(a, b, from.screen), end = turn(a, b, to.screen);
            if (start >= 0) inside.push_back(from);
            // Both ends lie on the same side, so the edge isn't crossed. Past this line the signs
            // differ and the division can't be by zero.
            if ((start >= 0) == (end >= 0)) continue;
            // The crossing's share of the way: 3 inside and 1 outside gives 3 / (3 + 1) = 0.75.
            // The place in the picture moves by the same share, so the image isn't distorted.
            float share = start / (start - end);
            inside.push_back({from.screen + (to.screen - from.screen) * share,
                              from.picture + (to.picture - from.picture) * share});
        }
        shape = std::move(inside);
    }
    return shape;
}

// Works from the innermost clip outwards; the number tells how many are still to be applied. A
// concave clip has several pieces, and each sends on its own part of the shape.
void Canvas::addClipped(size_t clips, Picture* picture, const Corners& shape, Color color) {
    if (clips == 0) return append(picture, shape.data(), shape.size(), color);
    const Clip& clip = clips_[clips - 1];
    for (const Polygon& piece : clip.pieces) {
        Corners inside = cut(shape, piece);
        // A box has already taken in the clips around it, so the rest can be skipped.
        if (inside.size() > 2) addClipped(clip.isBox ? 0 : clips - 1, picture, inside, color);
    }
}

// Needs at least one corner; pushClip() asks only when there are pieces.
static Rect boxAround(const Polygon& corners) {
    auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
    auto [low, high] = std::ranges::minmax(corners, {}, &Vec2::y);
    return {left.x, low.y, right.x - left.x, high.y - low.y};
}

static bool isBox(const Polygon& p) {
    // Compared exactly, so a box that is turned, even slightly, takes the general way through its
    // pieces.
    for (size_t i = 0; i < p.size(); ++i)
        if (p[i].x != p[(i + 1) % p.size()].x && p[i].y != p[(i + 1) % p.size()].y) return false;
    return p.size() == 4;
}

// Where the two don't meet, the width or height comes out negative, which Clip::ofBox takes for
// empty.
static Rect common(const Rect& a, const Rect& b) {
    float left = std::max(a.left(), b.left()), low = std::max(a.bottom(), b.bottom());
    return {left, low, std::min(a.right(), b.right()) - left, std::min(a.top(), b.top()) - low};
}

void Canvas::pushClip(const std::vector<Vec2>& polygon) {
    Polygon corners;
    // The corners are fixed on the screen now, so a later setSpace() doesn't move the clip.
    for (Vec2 corner : polygon) corners.push_back(toScreen(corner));
    const Clip& around = clips_.back();
    Clip clip{convexPieces(corners), {}, false};
    if (!clip.pieces.empty()) clip.box = common(boxAround(corners), around.box);
    // Only a box within a box stays one, cut down to what both share. Any other clip keeps its
    // pieces uncut, and addClipped() goes on to the clips around it.
    clips_.push_back(isBox(corners) && around.isBox ? Clip::ofBox(clip.box) : clip);
}

// Goes with one pushClip(). The first clip has to stay, since add() reads the last one without a
// test.
void Canvas::popClip() { clips_.pop_back(); }

} // namespace engine
