/*
 * Builds the steps and nodes that need more than one line: picture paths, frame animations and
 * endless particles.
 */
#include "Classes/Menu/cards/ShowSteps.h"

#include "engine/scene/Particles.h"

namespace steps {

std::string effect(std::string_view name, int number) {
    return "Card/Effect/" + std::string(name) + std::to_string(number) + ".png";
}

Action pictures(std::string_view name, int first, int last, float secondsEach) {
    engine::FrameAnimation animation{.frames = {}, .seconds = secondsEach};
    // Both ends count, so 1 to 3 gives three pictures, and a first number above the last gives
    // none.
    for (int number = first; number <= last; ++number)
        animation.frames.push_back(pictureNamed(effect(name, number)));
    return engine::act::frames(std::move(animation));
}

engine::Node* particles(std::string_view file) {
    auto* system = engine::Particles::file(file);
    if (!system) return engine::make<engine::Node>();
    system->setDuration(-1);
    return system;
}

} // namespace steps
