/*
 * Supplies a looping particle effect steered by timed tracks, and a pulsing scale action, for the
 * building shows to share.
 */
#include "Classes/floors/growth/ShowParts.h"

#include "engine/scene/Particles.h"

using namespace engine;
using namespace act;

Node* putParticles(Node& parent, const std::string& file, const Placing& placing,
                   const std::vector<Steps>& tracks) {
    Particles* particles = Particles::file(file);
    if (particles) particles->setDuration(-1);
    Node* effect = parent.put(particles ? particles : make<Node>(), placing);
    effect->setVisible(false);
    // Each track is an action of its own: tracks run side by side, the steps within one in turn.
    for (const Steps& track : tracks) effect->run(sequence(track));
    return effect;
}

Action throb() {
    return repeat(sequence({ease::backOut(scaleTo(2_f, 0.9f)), ease::sineOut(scaleTo(2_f, 1.1f))}), 3);
}
