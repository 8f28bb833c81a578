#include "Classes/ui/shows/Timeline.h"

using namespace engine;

Frame pictureNamed(std::string_view name) {
    return name.find('/') == name.npos ? pictures().frame(name) : pictures().file(name);
}

static Sprite* playPart(Node& stage, const ShowPart& part) {
    Node* node = part.node ? part.node : make<Sprite>(pictureNamed(part.picture));
    node->setAnchor(part.anchor);
    node->setPosition(part.place);
    node->setScale(part.scale);
    node->setRotation(part.turn);
    node->setOpacity(part.opacity);
    node->setVisible(!part.hidden);
    stage.add(node, part.z, part.tag);
    for (const act::Steps& track : part.tracks) node->run(act::sequence(track));
    return dynamic_cast<Sprite*>(node);
}

std::vector<Ref<Sprite>> playShow(Node& stage, const std::vector<ShowPart>& parts) {
    std::vector<Ref<Sprite>> sprites;
    for (const ShowPart& part : parts) sprites.push_back(playPart(stage, part));
    return sprites;
}
