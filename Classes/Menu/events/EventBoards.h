#pragma once

// How each seasonal event lays out its count and its rewards. Backgrounds are as large as the screen.

#include "Classes/data/rules/SeasonalEvents.h"
#include "Classes/ui/widgets/Style.h"

#include <optional>
#include <vector>

struct EventBoard {
    // A caption and the number behind it, which stand around this middle together.
    struct CountLine {
        const char* caption;
        engine::Vec2 middle;
        float size;
    };
    // Of one reward.
    struct Cell {
        engine::Placing picture;
        engine::Vec2 threshold, stamp;
        std::optional<engine::Placing> amount = {};
    };
    struct Line {
        const char* text;
        TextStyle style;
        engine::Placing placing;
    };

    const char* background;
    engine::Vec2 cross;
    CountLine count;
    std::vector<Cell> cells;
    const char* beforeAmount = "";
    TextStyle amountStyle = {};
    const char* afterThreshold; // an interface text
    TextStyle thresholdStyle;
    float stampScale;
    std::array<Line, 2> lines;
    // What grows with the steps that are reached, if anything does.
    void (*showProgress)(engine::Node& background, int reached) = nullptr;

    static EventBoard of(const SeasonalEvent& event);
};

inline constexpr engine::Color eventYellow{254, 216, 67};

// The two fountains of petals in the middle of the screen, turned by so many degrees.
void addPetals(engine::Node& on, float rightTurn, float leftTurn);
