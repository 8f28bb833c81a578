#pragma once

// Shows as tables: a row for each picture, with what it does from the start of the show.
//
//   playShow(*stage, {{.picture = "Card/Effect/White.png", .place = {640, 360}, .z = 3, .opacity = 0,
//                      .tracks = {{act::delay(74_f), act::fadeTo(9_f, 255), act::removeSelf()}}}});

#include "engine/actions/Action.h"
#include "engine/scene/Sprite.h"

#include <string>
#include <vector>

// Frames of 1/30 s, in which shows are counted.
constexpr float operator""_f(unsigned long long frames) { return static_cast<float>(frames) / 30; }

struct ShowPart {
    std::string picture = {}; // as for pictureNamed; a missing one shows nothing, but its tracks run
    engine::Vec2 place;
    float scale = 1;
    int z = 0;
    int opacity = 255;
    float turn = 0;
    int tag = engine::Node::noTag;
    engine::Vec2 anchor{0.5f, 0.5f};
    std::vector<engine::act::Steps> tracks = {}; // side by side
    bool hidden = false;                         // until a track shows it
    engine::Node* node = nullptr;                // in place of a picture: particles, a card
};

// Gives the pictures in the order of the rows; none for a node that is no sprite.
std::vector<engine::Ref<engine::Sprite>> playShow(engine::Node& stage, const std::vector<ShowPart>& parts);

// A file, or for a name without a folder a frame of the loaded atlases.
engine::Frame pictureNamed(std::string_view name);

// The pictures whose names are the stem with each of the digits, for so many seconds each.
engine::Action flipbook(const std::string& stem, std::string_view digits, float seconds,
                        const char* ending = ".png");
// Shows the stem's picture 1, then these, and goes.
void flash(engine::Node& on, const std::string& stem, std::string_view digits, float seconds,
           const engine::Placing& placing);
engine::Action later(float seconds, std::function<void()> function);
