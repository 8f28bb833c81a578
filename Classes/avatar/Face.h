#pragma once

#include "engine/scene/Sprite.h"

#include <string_view>

// Eyes and mouth. Both are moved and hidden while a figure blinks or shows a mood.
class Face : public engine::Node {
public:
    // None for an id that the gender has not.
    static Face* create(int gender, std::string_view id);
    // None where their picture is missing.
    engine::Sprite* eyes() const { return eyes_.sprite; }
    engine::Sprite* mouth() const { return mouth_.sprite; }
    // Puts both back to where they belong, open and still.
    void rest();

private:
    struct Feature {
        engine::Sprite* sprite = nullptr; // held as a child
        engine::Frame picture;
        engine::Vec2 place;
        void rest();
    };
    Feature place(std::string_view frame, engine::Vec2 where, int z);

    Feature eyes_, mouth_;
};
