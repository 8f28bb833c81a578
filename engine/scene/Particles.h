#pragma once

// Many small pictures that are born, fly, change and go.

#include "engine/draw/StandInList.h"
#include "engine/scene/Sprite.h"
#include "engine/system/Device.h"

#include <set>

namespace engine {

// A value with the width of its random spread to both sides.
struct Spread {
    float value = 0, spread = 0;
};

struct ParticleStyle {
    std::string picture;
    float most = 100;    // alive at once
    float duration = -1; // seconds of births; below 0 for ever
    float rate = 0;      // births a second; 0 keeps the number at `most`
    // Seconds, the direction of flight (0 is to the right, 90 up), widths and turns of the picture.
    Spread life{1}, angle{90}, speed, startSize{32}, endSize{32}, startTurn, endTurn;
    Size area;      // of births
    float fall = 0; // acceleration downwards
    Spread outward; // acceleration away from the middle
    Color start = white, end = white;
};

// A hidden system's time stands still.
class Particles : public Node {
public:
    explicit Particles(ParticleStyle style);
    ~Particles() override;
    // By the name that the game uses. None for a missing file.
    static Particles* file(std::string_view name);

    // Instead of the style's own.
    void setDuration(float seconds) { style_.duration = seconds; }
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

// The styles of the files that the game names. Lists beside those of the pictures have them, with a picture
// and with what differs from a plain style:
//
//   "Effect/Guest/twinkle*.plist" "Particles/Star.png" most 12 life 0.8~0.3 size 10~4 40 turn 0 90 area 80x80
//
// Values are those of a style. "~" stands before a spread; sizes, turns and colours (#ffd966, or #ffd96600
// for a clear one) may have a second value, with which the particle ends.
class ParticleFiles {
public:
    void addStandIns(std::string_view text, std::string_view listName);
    // Nothing for a name that does not exist; it is noted, once.
    const ParticleStyle* find(std::string_view name);
    const std::set<std::string>& missing() const { return missing_; }

private:
    NameTable<ParticleStyle> styles_;
    std::set<std::string> missing_;
};

ParticleFiles& particleFiles();

} // namespace engine
