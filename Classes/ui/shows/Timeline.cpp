/*
 * Builds a node for each row of a show, sets it up from the row and puts it on the stage. Each
 * track then starts as a sequence of its own, so all tracks of a row count from the same moment.
 * Rows, flipbooks and flashes find their pictures through the same lookup by name.
 */
#include "Classes/ui/shows/Timeline.h"

using namespace engine;

Frame pictureNamed(std::string_view name) {
    return name.find('/') == name.npos ? pictures().frame(name) : pictures().file(name);
}

Action flipbook(const std::string& stem, std::string_view digits, float seconds, const char* ending) {
    FrameAnimation animation{.seconds = seconds};
    // One character makes one frame: stem "Star" with digits "121" shows Star1.png, Star2.png and
    // Star1.png again.
    for (const char digit : digits) animation.frames.push_back(pictureNamed(stem + digit + ending));
    return act::frames(std::move(animation));
}

void flash(Node& on, const std::string& stem, std::string_view digits, float seconds,
           const Placing& placing) {
    on.put(make<Sprite>(pictureNamed(stem + "1.png")), placing)
        ->run(act::sequence({flipbook(stem, digits, seconds), act::removeSelf()}));
}

Action later(float seconds, std::function<void()> function) {
    return act::sequence({act::delay(seconds), act::call(std::move(function))});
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
    // A null for other nodes keeps the list in step with the rows.
    return dynamic_cast<Sprite*>(node);
}

std::vector<Ref<Sprite>> playShow(Node& stage, const std::vector<ShowPart>& parts) {
    std::vector<Ref<Sprite>> sprites;
    for (const ShowPart& part : parts) sprites.push_back(playPart(stage, part));
    return sprites;
}
