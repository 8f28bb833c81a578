#pragma once

namespace engine {
class Sprite;
}

namespace ranking {

struct LastWeek;

// As large as the screen: the player's place beside the first three, and what each game among friends pays.
engine::Sprite* lastWeekScreen(const LastWeek& week);

} // namespace ranking
