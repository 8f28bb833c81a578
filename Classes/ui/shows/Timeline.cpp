#include "Classes/ui/shows/Timeline.h"

using namespace engine;

Frame pictureNamed(std::string_view name) {
    return name.find('/') == name.npos ? pictures().frame(name) : pictures().file(name);
}

static Sprite* playPart(Node& stage, const ShowPart& part) {
    auto* sprite = make<Sprite>(pictureNamed(part.picture));
    sprite->setAnchor(part.anchor);
    sprite->setPosition(part.place);
    sprite->setScale(part.scale);
    sprite->setRotation(part.turn);
    sprite->setOpacity(part.opacity);
    stage.add(sprite, part.z, part.tag);
    for (const act::Steps& track : part.tracks) sprite->run(act::sequence(track));
    return sprite;
}

std::vector<Ref<Sprite>> playShow(Node& stage, const std::vector<ShowPart>& parts) {
    std::vector<Ref<Sprite>> sprites;
    for (const ShowPart& part : parts) sprites.push_back(playPart(stage, part));
    return sprites;
}
