#pragma once

namespace engine {
class Node;
}

// A panel as large as the screen springs up, a burst goes off in its middle, and confetti falls behind it.
void playFanfare(engine::Node& panel);
