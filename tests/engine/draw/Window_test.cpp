/*
 * Runs a real Window on SDL's offscreen driver and checks what passes through it in both
 * directions. Input is pushed into SDL's queue, fetched by pump(), and heard by the scene's
 * listeners when the loop runs a frame, which is why the tests push first and call frame() after.
 * In the other direction, scenes are drawn to the canvas, presented and saved, with and without a
 * window.
 */
#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/draw/Window.h"
#include "engine/scene/Menu.h"
#include "engine/scene/ScrollView.h"
#include "engine/scene/Sprite.h"
#include "engine/system/Files.h"

#include <SDL.h>
#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

// The event starts zeroed, so what fill leaves out is 0. SDL copies the event into its queue,
// where it waits for the next pump.
void push(
    uint32_t type, const std::function<void(SDL_Event&)>& fill = [](SDL_Event&) {}) {
    SDL_Event event{};
    event.type = type;
    fill(event);
    SDL_PushEvent(&event);
}

// Motion and button events are different members of SDL's union, so the position has to be written
// to the one that fits the type.
void pushMouse(uint32_t type, int x, int y) {
    push(type, [&](SDL_Event& event) {
        if (type == SDL_MOUSEMOTION)
            event.motion.x = x, event.motion.y = y;
        else
            event.button.button = SDL_BUTTON_LEFT, event.button.x = x, event.button.y = y;
    });
}

// A window on a display that nobody sees.
struct WindowTest : testing::Test {
    Engine engine;
    // The canvas's renderer before a window exists, kept to check that the canvas returns to it
    // once the last window is gone.
    SDL_Renderer* hidden = canvas().renderer();
    Ref<Scene> scene = make<Scene>();
    std::unique_ptr<Window> window;

    WindowTest() {
        // Has to be set before the window is made, since SDL chooses its driver when video starts.
        SDL_setenv("SDL_VIDEODRIVER", "offscreen", 1);
        // Neither the size nor the shape of the design space of 1280x720. One window pixel is 2
        // units across and 4 down, so a mix-up of the axes shows in the results.
        window = std::make_unique<Window>("test", 640, 180);
        window->pump();
        loop().show(scene);
    }
    ~WindowTest() { unsetenv("SDL_VIDEODRIVER"); }
    void frame() {
        window->pump();
        loop().frame();
    }
};

} // namespace

TEST_F(WindowTest, InputComesInTheDesignSpace) {
    std::vector<std::string> heard;
    auto note = [&](const char* what) {
        return [&heard, what](const Touches& touches) {
            for (const auto& touch : touches)
                heard.push_back(what + std::to_string(touch->id()) + " " +
                                std::to_string(std::lround(touch->at().x)) + "," +
                                std::to_string(std::lround(touch->at().y)));
        };
    };
    scene->listen(TouchListener{note("down"), note("move"), note("up"), note("lost")});
    scene->listenBack([&] { heard.push_back("back"); });

    pushMouse(SDL_MOUSEMOTION, 5, 5); // without a button down
    pushMouse(SDL_MOUSEBUTTONDOWN, 320, 45);
    // SDL gives a finger's place as a fraction of the window: 0.25 of 1280 is 320, and the y left
    // at 0 is the top edge, 720. The listeners hear of id 1, not 77.
    push(SDL_FINGERDOWN, [](SDL_Event& event) { event.tfinger.fingerId = 77, event.tfinger.x = 0.25f; });
    pushMouse(SDL_MOUSEMOTION, 330, 45);
    pushMouse(SDL_MOUSEBUTTONUP, 330, 45);
    push(SDL_KEYDOWN, [](SDL_Event& event) { event.key.keysym.sym = SDLK_ESCAPE; });
    frame();
    // The mouse at 320,45 arrives at x 320 * 2 = 640 and y 720 - 45 * 4 = 540, as y grows upwards
    // here. The motion before the press is not heard, nor is the key going down.
    EXPECT_THAT(heard, ElementsAre("down0 640,540", "down1 320,720", "move0 660,540", "up0 660,540"));

    heard.clear();
    std::vector<bool> front;
    window->onFocus = [&](bool foreground) { front.push_back(foreground); };
    // Losing the focus and being minimized are both ways into the background, but onFocus must be
    // told once. The finger that is still down is cancelled on the way.
    for (uint8_t change :
         {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_FOCUS_GAINED})
        push(SDL_WINDOWEVENT, [&](SDL_Event& event) { event.window.event = change; });
    push(SDL_KEYUP, [](SDL_Event& event) { event.key.keysym.sym = SDLK_ESCAPE; });
    // The events pushed so far are only queued. The window closes when the frame below pumps the
    // quit.
    EXPECT_FALSE(window->closed());
    push(SDL_QUIT);
    frame();
    EXPECT_THAT(heard, ElementsAre("lost1 320,720", "back"));
    EXPECT_THAT(front, ElementsAre(false, true));
    EXPECT_TRUE(window->closed());
}

TEST_F(WindowTest, TheWheelScrollsWithoutTappingAndWithCtrlPinches) {
    auto* list = scene->put(make<ScrollView>(Loop::design, nullptr, ScrollView::Axis::Horizontal), {});
    list->setContentSize({5000, 720});
    // The item fails the test if it is ever chosen. The menu doesn't swallow touches, so the list
    // behind it can still scroll.
    auto* menu =
        make<Menu>(std::vector{make<MenuItem>(make<Layer>(), nullptr, [](MenuItem&) { ADD_FAILURE(); })});
    menu->setSwallows(false);
    list->content()->add(menu);
    const auto turn = [&](float notches) {
        push(SDL_MOUSEWHEEL, [&](SDL_Event& event) { event.wheel.preciseY = notches; });
        // Gives the scrolling or pinching 60 frames to run its course before the result is read.
        for (int i = 0; i < 60; ++i) frame();
    };
    turn(-2);
    EXPECT_NEAR(list->offset().x, -180, 1);

    float gap = 0;
    // With Ctrl held, the wheel arrives as two touches, and gap keeps their last distance. at()
    // throws if a move carries just one of them.
    scene->listen(
        TouchListener{.moved = [&](const Touches& two) { gap = length(two.at(0)->at() - two.at(1)->at()); }});
    SDL_SetModState(KMOD_LCTRL);
    turn(1);
    SDL_SetModState(KMOD_NONE);
    EXPECT_NEAR(gap, 230, 1);
}

TEST_F(WindowTest, PicturesAreDrawnInEveryWindowAndAfterIt) {
    pictures().addStandIns("\"white.png\" 1280x720 plain", "test.txt");
    Sprite* sprite = Sprite::file("white.png");
    sprite->setPosition(640, 360);
    scene->add(sprite);
    const std::string path = files().writable() + "shot.png";
    std::vector<std::string> shots;
    // The same scene is drawn in the first window, in a second one of another size and with none
    // at all. Each window is destroyed before the next is made, and the sprite's picture has to
    // survive each change of renderer.
    for (int i = 0; i < 3; ++i) {
        canvas().draw(*scene);
        if (window) window->present();
        EXPECT_TRUE(canvas().save(path));
        shots.push_back(*files().read(path));
        window.reset();
        if (i == 0) window = std::make_unique<Window>("again", 300, 300);
    }
    EXPECT_EQ(canvas().renderer(), hidden);
    EXPECT_EQ(shots[0], shots[1]);
    EXPECT_EQ(shots[0], shots[2]);
    EXPECT_EQ(pictures().decode(shots[0]).size(), Loop::design) << "whatever the window's size";
}

TEST(Window, WithoutADisplayItSaysSo) {
    Engine engine;
    // Takes away what would let SDL find a display, so that opening the window must fail with an
    // exception.
    for (const char* name : {"SDL_VIDEODRIVER", "DISPLAY", "WAYLAND_DISPLAY"}) unsetenv(name);
    EXPECT_THROW(Window("test", 100, 100), std::runtime_error);
}
