#pragma once

class Floor;
namespace engine {
class Node;
}

// A diamond flies from its counter on the display to a stand, and bursts there. It is only a show, of 2 s.
void instant_complete_display(Floor& storey, const engine::Node& stand);
