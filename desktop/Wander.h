#pragma once

// Play at random, to find what no script has thought of.

namespace desktop {

class Player;

// By the run's seed. Each step is a line of a script; when the run fails or crashes they stay behind, after
// the lines that came before, as "NAME.wandered.play" in the working folder.
void wander(Player& player, double seconds);

} // namespace desktop
