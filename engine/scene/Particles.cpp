/*
 * Moves and draws the particles of one system. The schedule set in onEnter() calls step() every
 * frame, which ages and moves them, drops the dead, bears new ones and then advances the time;
 * draw() only reads the result. Births depend on time_ and on owed_, the births due but not yet
 * made.
 */
#include "engine/scene/Particles.h"

#include "engine/draw/Canvas.h"

#include <numbers>

namespace engine {

static constexpr float radian = std::numbers::pi_v<float> / 180;

struct Particles::Particle {
    Vec2 offset, speed;
    float outward;
    float life, age;
    float startSize, endSize, startTurn, endTurn;
};

Particles::Particles(ParticleStyle style)
    : style_(std::move(style)), picture_(pictures().file(style_.picture)) {}
// Defined here, where Particle is complete, as the vector must destroy its elements.
Particles::~Particles() = default;

Particles* Particles::file(std::string_view name) {
    const ParticleStyle* style = particleFiles().find(name);
    return style ? make<Particles>(*style) : nullptr;
}

void Particles::onEnter() {
    Node::onEnter();
    schedule("particles", 0, [this](float dt) { step(dt); });
}

size_t Particles::alive() const { return particles_.size(); }
bool Particles::bearing() const { return births_ && (style_.duration < 0 || time_ < style_.duration); }
bool Particles::finished() const { return !bearing() && particles_.empty(); }

float Particles::roll(Spread range) { return range.value + range.spread * (2 * dice_.share() - 1); }

void Particles::bear() {
    const ParticleStyle& s = style_;
    const float angle = roll(s.angle) * radian, speed = roll(s.speed);
    // Half the area is the spread, so a width of 80 gives -40 to 40 around the node's origin.
    particles_.push_back({.offset = {roll({0, s.area.w / 2}), roll({0, s.area.h / 2})},
                          .speed = Vec2{std::cos(angle), std::sin(angle)} * speed,
                          .outward = roll(s.outward),
                          .life = std::max(roll(s.life), 0.01f),
                          .age = 0,
                          .startSize = std::max(roll(s.startSize), 0.0f),
                          .endSize = std::max(roll(s.endSize), 0.0f),
                          .startTurn = roll(s.startTurn),
                          .endTurn = roll(s.endTurn)});
}

void Particles::step(float dt) {
    if (!shown()) return;
    for (Particle& p : particles_) {
        const float distance = length(p.offset);
        const Vec2 out = distance > 0 ? p.offset * (1 / distance) : Vec2{};
        p.age += dt;
        p.speed += (out * p.outward - Vec2{0, style_.fall}) * dt;
        p.offset += p.speed * dt;
    }
    // Before the births, so that freed places can be filled in the same frame.
    std::erase_if(particles_, [](const Particle& p) { return p.age >= p.life; });

    if (bearing()) {
        const auto most = static_cast<size_t>(style_.most);
        // With rate 0, most 100 and life 1 that is 100 a second: a frame of 0.016 owes 1.6, so one
        // is born and 0.6 stays for the next. Births that find no place are dropped, not saved up.
        owed_ += dt * (style_.rate > 0 ? style_.rate : style_.most / std::max(style_.life.value, 0.01f));
        for (; owed_ >= 1; --owed_)
            if (particles_.size() < most) bear();
    }
    time_ += dt;
    // Last, as the object may not outlive its removal.
    if (removesItself_ && finished()) remove();
}

void Particles::draw(Canvas& canvas) {
    if (!picture_) return;
    const Transform space = canvas.space();
    // A picture of 64x32 gives 0.5: the quad is 1 wide and the particle's size scales it, so 32
    // means 32x16.
    const float height = picture_.part.h / picture_.part.w;
    for (const Particle& p : particles_) {
        const float share = p.age / p.life;
        const float size = std::lerp(p.startSize, p.endSize, share);
        const float turn = std::lerp(p.startTurn, p.endTurn, share) * radian;
        const float c = std::cos(turn) * size, s = std::sin(turn) * size;
        canvas.setSpace(space * Transform{c, -s, s, c, p.offset.x, p.offset.y});
        canvas.quad(picture_, {-0.5f, -height / 2, 1, height}, mix(style_.start, style_.end, share) * tint());
    }
}

} // namespace engine
