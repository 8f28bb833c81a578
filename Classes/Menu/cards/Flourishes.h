#pragma once

// What could adorn a card's strengthening. No screen plays them.

namespace engine {
class Node;
}

namespace flourishes {

void CreateExplosion(engine::Node& stage);
// Four stars rise along the top edge.
void LevelUpTwinkle(engine::Node& stage);
// A scrap of confetti on each side, which flutters down and goes.
void createPaper(engine::Node& stage);

} // namespace flourishes
