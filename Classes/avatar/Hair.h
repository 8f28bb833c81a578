#pragma once

#include "engine/scene/Sprite.h"

#include <array>
#include <string_view>

// One side of a hair style, made of layers that each have a colour of their own.
class Hair : public engine::Node {
public:
    enum Side { Front, Back }; // before the head and behind it
    // From the bottom up.
    enum Layer { FrontBg, FrontTone, FrontLight, FrontLine, BackBg, BackLine };
    static constexpr int layerCount = 6;
    using Tones = std::array<engine::Color, layerCount>;

    // None for an id that the gender has not, and where the style has no such side.
    static Hair* create(int gender, std::string_view id, Side side);
    void tint(const Tones& tones);
    // Back to where it belongs.
    void rest();
    // None for a layer of the other side.
    engine::Sprite* layer(Layer which) const { return layers_[which]; }
    // Whether it falls over the shoulders.
    bool isLong() const;

private:
    std::array<engine::Sprite*, layerCount> layers_{}; // held as children
    engine::Vec2 place_;
};
