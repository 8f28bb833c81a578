#pragma once

// The real window: it turns the system's input into touches and keys, and shows what the canvas draws.

#include "engine/draw/Canvas.h"

#include <functional>
#include <memory>
#include <string>

namespace engine {

class Window {
public:
    // Throws std::runtime_error with one clear line when there is no display.
    Window(const std::string& title, int width, int height);
    ~Window();

    SDL_Renderer* renderer() const;
    // Hands all waiting input to the events. The design space is stretched to the window in both directions.
    void pump();
    bool closed() const { return closed_; }
    bool minimised() const { return minimised_; }
    void present();
    // Told when the app leaves and comes back: when the window is minimised, and when it is restored.
    std::function<void(bool foreground)> onFocus;

private:
    void setMinimised(bool minimised);

    struct Screen;
    std::unique_ptr<Screen> screen_;
    bool closed_ = false, minimised_ = false;
};

} // namespace engine
