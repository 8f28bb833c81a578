/*
 * Plays one sequence of a scene file, either for the caller to place or on a stage for just as
 * long as it lasts.
 */
#include "Classes/ui/shows/SceneShow.h"

#include "engine/actions/Action.h"
#include "engine/scene/SceneFile.h"

using namespace engine;

SceneShow playScene(std::string_view file, std::string_view sequence) {
    SceneReader reader(file);
    if (!reader.node()) return {};
    reader.node()->setAnchor(0.5f, 0.5f);
    reader.play(sequence);
    return {reader.node(), reader.length(sequence)};
}

SceneShow playSceneOnce(Node& stage, std::string_view file, std::string_view sequence, Vec2 place, int z) {
    const SceneShow show = playScene(file, sequence);
    // Without a node there is nothing to place or time, so the caller gets the empty show.
    if (!show.node) return show;
    stage.put(show.node, {.at = place, .z = z});
    show.node->run(act::sequence({act::delay(show.seconds), act::removeSelf()}));
    return show;
}
