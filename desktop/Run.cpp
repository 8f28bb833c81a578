#include "desktop/Run.h"

#include "desktop/Player.h"
#include "desktop/pictures/StandIns.h"
#include "desktop/sounds/StandInSounds.h"

#include <iostream>

namespace desktop {

// Asked before anything starts, as sound and servers would have their say first.
static bool canShowWindow() {
    return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY") || std::getenv("SDL_VIDEODRIVER");
}

// Returns which line of the script did not hold, or nothing.
static std::string play(Options options, const Launch& other) {
    if (!options.headless && !canShowWindow())
        throw std::runtime_error("there is no display; a script needs none: "
                                 "./run --headless --play tests/play/first.play");
    // Read before the program is built, so that a faulty script is reported without starting
    // engine or servers.
    const Script script = options.play.empty() ? Script{} : readScriptFile(options.play);
    if (options.live() && !other) {
        if (options.home.empty()) options.home = usualHome(options);
        std::cout << "Your game is kept in " << options.home << std::endl;
    }
    Home(options.home).takeLog();
    Program program(options);
    const auto launch = [&] { other ? other(program, options) : program.launch(); };
    if (options.live()) {
        launch();
        while (!program.ended()) program.frame();
        program.leave();
        return {};
    }
    std::string failure = Player(program).play(script, launch);
    // These come out whether or not the script held, and don't change the exit code.
    std::cerr << program.remarks();
    return failure;
}

int run(const std::vector<std::string>& words, const Launch& other) {
    useStandInPictures();
    engine::setSoundSource(standInSounds);
    try {
        const Options options = readOptions(words);
        if (options.help) return std::cout << help(), 0;
        const std::string failure = play(options, other);
        if (failure.empty()) return 0;
        std::cerr << failure << std::endl;
        return 1;
    } catch (const WrongOption& wrong) {
        // A wrong command line gives 2, which a caller can tell from a run that failed with 1.
        std::cerr << "velonix: " << wrong.what() << std::endl;
        return 2;
    } catch (const std::exception& error) {
        std::cerr << "velonix: " << error.what() << std::endl;
        return 1;
    }
}

} // namespace desktop
