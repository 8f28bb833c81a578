#pragma once

// Many small pictures that are born, fly, change and go.

#include "engine/Device.h"
#include "engine/Sprite.h"

namespace engine {

// A value with the width of its random spread to both sides.
struct Spread {
    float value = 0, spread = 0;
};

struct ParticleStyle {
    std::string picture;
    int most = 100;      // alive at once
    float duration = -1; // seconds of births; below 0 for ever
    float rate = 0;      // births a second; 0 keeps the number at `most`
    // Seconds, the direction of flight (0 is to the right, 90 up), widths and turns of the picture.
    Spread life{1}, angle{90}, speed, startSize{32}, endSize{32}, startTurn, endTurn;
    Vec2 area; // half the sides of the box of births
    Vec2 gravity;
    Spread outward, sideways; // acceleration away from and around the node
    Color start = white, end = white;
    bool stayBehind = false; // a particle does not follow when the node moves
};

// A hidden system's time stands still.
class Particles : public Node {
public:
    explicit Particles(ParticleStyle style);
    ~Particles() override;
    // No more births; the last particles run out.
    void stop() { births_ = false; }
    void removeWhenFinished() { removesItself_ = true; }
    bool finished() const;
    size_t alive() const;
    void draw(Canvas& canvas) override;

protected:
    void onEnter() override;

private:
    struct Particle;
    void step(float dt);
    bool bearing() const;
    void bear();
    float roll(Spread range);

    ParticleStyle style_;
    Frame picture_;
    std::vector<Particle> particles_;
    Dice dice_{1}; // its own, as a show must not change what the game rolls
    float time_ = 0, owed_ = 0;
    bool births_ = true, removesItself_ = false;
};

} // namespace engine
