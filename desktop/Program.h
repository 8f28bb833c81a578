#pragma once

// The game with all that it needs around it on a desktop: the engine, the stand-in servers, a phone's
// services, a window unless the run is headless, and the time that passes for all of them.

#include "Classes/AppDelegate.h"
#include "desktop/Device.h"
#include "desktop/Home.h"
#include "desktop/Options.h"
#include "engine/Engine.h"
#include "engine/draw/Window.h"
#include "server/Server.h"

#include <atomic>
#include <chrono>
#include <memory>
#include <string>

namespace desktop {

class Program {
public:
    // Throws std::runtime_error with one clear line when something can't be had.
    explicit Program(const Options& options);
    ~Program();
    Program(const Program&) = delete;

    void launch() { delegate_.launch(); }
    // Lets one frame pass, also while the app is in the background. A window shows it, and waits for its real
    // time.
    void frame();
    // The game has ended itself, or the player has closed the window.
    bool ended() const;
    bool closed() const { return window_ && window_->closed(); }
    // After the end: what the game has still to say gets to the servers.
    void leave();
    // Ends the process on the spot, as the phone may. The game hears nothing of it.
    [[noreturn]] void kill();
    // Seconds of all frames so far, those in the background included.
    double time() const { return now_ - start_; }

    const Options& options() const { return options_; }
    AppDelegate& delegate() { return delegate_; }
    server::Servers& servers() { return servers_; }
    Device& device() { return device_; }
    // The pictures, frames, sounds, scene and particle files that the game asked for and that are on no list.
    std::vector<std::string> missing() const;
    // These, and the operations that no server answers, a line each.
    std::string remarks() const;

private:
    double firstMoment() const;
    server::Options serverOptions();
    float nextFrame();

    const Options options_;
    Home home_;
    double start_;
    std::atomic<double> now_; // the servers' threads read it too
    double kept_ = 0;
    std::chrono::steady_clock::time_point shown_, planned_; // the last frame, and the next one
    server::Servers servers_;
    engine::Engine engine_;
    Device device_;
    AppDelegate delegate_;
    std::unique_ptr<engine::Window> window_;
};

} // namespace desktop
