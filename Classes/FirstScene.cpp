/*
 * Builds a scene that holds nothing but one label, centred on the point 640, 360.
 */
#include "Classes/FirstScene.h"

#include "engine/Label.h"

using namespace engine;

Scene* firstScene() {
    auto* scene = make<Scene>();
    auto* name = make<Label>("Velonix", "Fonts/GodoB.otf", 80);
    name->setAnchor(0.5f, 0.5f);
    name->setPosition(640, 360);
    scene->add(name);
    return scene;
}
