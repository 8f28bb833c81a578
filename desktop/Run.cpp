#include "desktop/Run.h"

#include "desktop/Player.h"
#include "desktop/pictures/StandIns.h"

#include <iostream>

namespace desktop {

// Asked before anything starts, as sound and servers would have their say first.
static bool canShowWindow() {
    return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY") || std::getenv("SDL_VIDEODRIVER");
}

// Returns which line of the script did not hold, or nothing.
static std::string play(const Options& options, const Launch& launch) {
    if (!options.headless && !canShowWindow())
        throw std::runtime_error("there is no display; a script needs none: "
                                 "./run --headless --play tests/play/first.play");
    const Script script = options.play.empty() ? Script{} : readScriptFile(options.play);
    Program program(options);
    if (options.play.empty()) {
        launch(program, options);
        while (!program.ended()) program.frame();
        return {};
    }
    std::string failure = Player(program).play(script, [&] { launch(program, options); });
    if (options.headless) std::cerr << program.missing();
    return failure;
}

int run(const std::vector<std::string>& words, const Launch& launch) {
    useStandInPictures();
    try {
        const std::string failure = play(readOptions(words), launch);
        if (failure.empty()) return 0;
        std::cerr << failure << std::endl;
        return 1;
    } catch (const WrongOption& wrong) {
        std::cerr << "velonix: " << wrong.what() << std::endl;
        return 2;
    } catch (const std::exception& error) {
        std::cerr << "velonix: " << error.what() << std::endl;
        return 1;
    }
}

} // namespace desktop
