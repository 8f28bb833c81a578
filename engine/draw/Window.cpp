/*
 * Opens the SDL window and its renderer, lends the renderer to the canvas, and turns SDL's events
 * into touches, keys and text. pump empties the event queue through Screen::input; touch gives
 * each pressed finger a small number and a place in the design space, and dropFingers cancels
 * those that are down. The wheel's touches make way for real ones. pump also follows the window's
 * state, which setMinimised reports only when it changes.
 */
#include "engine/draw/Window.h"

#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/draw/Wheel.h"
#include "engine/scene/Events.h"

#include <SDL.h>

#include <stdexcept>

namespace engine {

struct Window::Screen {
    ~Screen();
    bool open(const std::string& title, int width, int height);
    void close();
    void touch(Events::Phase phase, SDL_FingerID finger, Vec2 share);
    void input(const SDL_Event& event);
    void turn(const SDL_MouseWheelEvent& event);
    void dropFingers();
    Vec2 shareOf(int x, int y) const;

    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    // By SDL's number for the source; the Finger inside carries the engine's own id.
    std::map<SDL_FingerID, Events::Finger> fingers; // those that are down
    Wheel wheel;
    Vec2 pointer{0.5f, 0.5f}; // in shares of the window
};

static constexpr SDL_FingerID mouse = -1;

// The video system stays open for the next one: drivers leave memory behind when they close.
Window::Screen::~Screen() { close(); }

// The constructor calls it after a failed open and the destructor again, so both pointers are left
// null. The renderer goes first, as it belongs to the window.
void Window::Screen::close() {
    if (renderer) SDL_DestroyRenderer(std::exchange(renderer, nullptr));
    if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
}

// Only with OpenGL: SDL's own renderer reads and writes beside large pictures.
bool Window::Screen::open(const std::string& title, int width, int height) {
    // Hidden at first: a renderer may make the window anew, which would look like leaving and coming back.
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (window)
        renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    return renderer;
}

// Without a display SDL would complain in lines of its own, and then draw where nobody sees it.
static bool openDisplay() {
    // A driver that is named outright is tried without looking for a display.
    if (SDL_getenv("SDL_VIDEODRIVER")) return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    if (!SDL_getenv("DISPLAY") && !SDL_getenv("WAYLAND_DISPLAY")) return false;
    return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 &&
           std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen";
}

// Some X servers begin anew when their only client leaves, and turn him away meanwhile.
static bool openDisplayAnew() {
    // Twenty tries with 50 ms after each failed one make about a second of waiting.
    for (int tries = 20; tries > 0; --tries) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        if (openDisplay()) return true;
        SDL_Delay(50);
    }
    return false;
}

// When the body throws, screen_ is already built, and its destructor closes what was opened.
Window::Window(const std::string& title, int width, int height) : screen_(std::make_unique<Screen>()) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // or each touch would come twice
    if (!openDisplay())
        throw std::runtime_error("There is no display to open a window on; a headless run needs none.");
    if (!screen_->open(title, width, height)) {
        // An X server without GLX gives it by EGL.
        screen_->close();
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
        if (!openDisplayAnew() || !screen_->open(title, width, height))
            throw std::runtime_error(std::string("The display has no OpenGL: ") + SDL_GetError());
    }
    SDL_ShowWindow(screen_->window);
    canvas().useWindow(screen_->renderer);
}

Window::~Window() {
    // This runs before screen_ is destroyed, so the canvas lets go of the renderer while it still
    // exists.
    if (Engine::running()) canvas().useWindow(nullptr);
}

SDL_Renderer* Window::renderer() const { return screen_->renderer; }

void Window::present() { SDL_RenderPresent(screen_->renderer); }

// Shares of the window count from its upper-left corner.
static Vec2 inDesign(Vec2 share) { return {share.x * Loop::design.w, (1 - share.y) * Loop::design.h}; }

Vec2 Window::Screen::shareOf(int x, int y) const {
    int width = 1, height = 1;
    // In window units like the mouse events, not in pixels, which differ on a dense display.
    SDL_GetWindowSize(window, &width, &height);
    return {float(x) / float(width), float(y) / float(height)};
}

void Window::Screen::touch(Events::Phase phase, SDL_FingerID finger, Vec2 share) {
    // SDL's y grows downwards and the design space's upwards: the share (0, 0) becomes (0,
    // design.h).
    const Vec2 at = inDesign(share);
    if (phase == Events::Phase::Began) {
        wheel.stop();
        auto taken = [this](int id) {
            return std::ranges::any_of(fingers, [id](auto& f) { return f.second.id == id; });
        };
        // The lowest free number: with 0 and 2 down, the new finger gets 1.
        int id = 0;
        while (taken(id)) ++id;
        fingers[finger] = {id, at};
    }
    const auto known = fingers.find(finger);
    // This passes over the mouse moving with no button held.
    if (known == fingers.end()) return;
    known->second.at = at;
    events().touch(phase, {known->second});
    if (phase == Events::Phase::Ended) fingers.erase(known);
}

void Window::Screen::turn(const SDL_MouseWheelEvent& event) {
    // While something is pressed the wheel does nothing, or its fingers would join the real ones.
    if (!fingers.empty()) return;
    const Vec2 notches{event.preciseX, event.preciseY};
    // Ctrl zooms. Shift turns a notch towards the user, y = -1, into one to the right, x = 1.
    if (SDL_GetModState() & KMOD_CTRL)
        wheel.zoom(notches.y, inDesign(pointer));
    else
        wheel.scroll(SDL_GetModState() & KMOD_SHIFT ? Vec2{-notches.y, 0} : notches, inDesign(pointer));
}

// For when nobody will tell that they have gone.
void Window::Screen::dropFingers() {
    wheel.stop();
    std::vector<Events::Finger> down;
    // The map is emptied first, so a release that comes later finds no finger.
    for (const auto& [source, finger] : std::exchange(fingers, {})) down.push_back(finger);
    if (!down.empty()) events().touch(Events::Phase::Cancelled, std::move(down));
}

void Window::Screen::input(const SDL_Event& event) {
    using enum Events::Phase;
    const auto& finger = event.tfinger;
    switch (event.type) {
    case SDL_FINGERDOWN:
        return touch(Began, finger.fingerId, {finger.x, finger.y});
    case SDL_FINGERMOTION:
        return touch(Moved, finger.fingerId, {finger.x, finger.y});
    case SDL_FINGERUP:
        return touch(Ended, finger.fingerId, {finger.x, finger.y});
    case SDL_MOUSEMOTION:
        // The pointer is noted with every motion, pressed or not, as the wheel acts there.
        return touch(Moved, mouse, pointer = shareOf(event.motion.x, event.motion.y));
    case SDL_MOUSEWHEEL:
        return turn(event.wheel);
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT)
            touch(event.type == SDL_MOUSEBUTTONDOWN ? Began : Ended, mouse,
                  shareOf(event.button.x, event.button.y));
        return;
    case SDL_TEXTINPUT:
        return events().typed(event.text.text);
    case SDL_KEYDOWN:
        // These act on the press, which SDL repeats while a key is held; Back acts on the release,
        // which comes once.
        if (event.key.keysym.sym == SDLK_BACKSPACE) events().key(Events::Key::Backspace);
        if (event.key.keysym.sym == SDLK_RETURN || event.key.keysym.sym == SDLK_KP_ENTER)
            events().key(Events::Key::Return);
        return;
    case SDL_KEYUP:
        if (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK)
            events().key(Events::Key::Back);
        return;
    }
}

void Window::pump() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        screen_->input(event);
        if (event.type == SDL_QUIT) closed_ = true;
        if (event.type == SDL_RENDER_DEVICE_RESET)
            canvas().useWindow(screen_->renderer); // its textures are lost
        if (event.type != SDL_WINDOWEVENT) continue;
        switch (event.window.event) {
        case SDL_WINDOWEVENT_FOCUS_LOST:
            // The release may go to another window, and the finger would stay down.
            screen_->dropFingers();
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN:
            setMinimised(true);
            break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_MAXIMIZED:
        case SDL_WINDOWEVENT_SHOWN:
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            setMinimised(false);
            break;
        }
    }
    // After the queue is empty, so that new notches count at once. The glide takes one step for
    // each pump, so its speed depends on pump being called once a frame.
    screen_->wheel.step();
}

void Window::setMinimised(bool minimised) {
    // Restoring can bring several of the events that pump looks for; only the first one passes.
    if (std::exchange(minimised_, minimised) == minimised) return;
    screen_->dropFingers();
    if (onFocus) onFocus(!minimised);
}

} // namespace engine
