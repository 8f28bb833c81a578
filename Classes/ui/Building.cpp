/*
 * Finds the building for code that holds no reference to it, from the running scene or up a node's
 * parents, and tells when something may open unasked.
 */
#include "Classes/ui/Building.h"

#include "engine/Loop.h"

using namespace engine;

Building* runningBuilding() {
    const Scene* scene = loop().scene();
    return scene ? scene->child<Building>(Building::name) : nullptr;
}

bool mayOpenByItself(Building& building) {
    return building.mode() == modeBuilding && building.gate().isClear() && !building.guide();
}

Building* buildingOf(const Node* popup) {
    // Begins with the parent: the node itself is not considered.
    for (Node* node = popup->parent(); node; node = node->parent())
        if (auto* building = dynamic_cast<Building*>(node)) return building;
    return nullptr;
}
