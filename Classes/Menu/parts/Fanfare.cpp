/*
 * Plays the entrance of a panel together with a burst and two showers of confetti. All start at
 * once and are matched only by their delays, so a change to the panel's timing has to be carried
 * over to the others.
 */
#include "Classes/Menu/parts/Fanfare.h"

#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/scene/Particles.h"

using namespace engine;
using namespace act;

// Numbers have two digits in the file names: 1 becomes pang_01, 11 stays pang_11.
static std::string burstPicture(int number) {
    return (number < 10 ? "Effect/LevelUp/pang_0" : "Effect/LevelUp/pang_") + std::to_string(number) + ".png";
}

void playFanfare(Node& panel) {
    // Drops to a fifth, shoots past full size to 1.125 and settles at 1. The steps take 1 + 10 + 3
    // = 14 frames.
    panel.run(
        sequence({scaleTo(1_f, 0.2f), ease::backOut(scaleTo(10_f, 1.125f)), ease::backOut(scaleTo(3_f, 1))}));

    // Starts at 2 because picture 1 is the one the burst is created with.
    FrameAnimation burst{.seconds = 0.1f};
    for (int number = 2; number <= 11; ++number)
        burst.frames.push_back(pictures().file(burstPicture(number)));
    // Falls from the middle of the upper edge, starting when the panel has settled; the negative
    // `z` puts it behind.
    const auto confetti = [&](const char* file, int z) {
        return ShowPart{.place = {panel.size().w / 2, panel.size().h},
                        .scale = 0.7f,
                        .z = z,
                        .tracks = {{delay(14_f), show(), scaleTo(0.5f, 1.4f)}},
                        .hidden = true,
                        .node = Particles::file(file)};
    };
    playShow(panel, {{.picture = burstPicture(1),
                      .place = middleOf(panel),
                      .z = 1,
                      .tracks = {{delay(13_f), show(), frames(burst), fadeOut(0.5f)}},
                      .hidden = true},
                     confetti("Effect/LevelUp/particle_1.plist", -1),
                     confetti("Effect/LevelUp/particle_2.plist", -2)});
}
