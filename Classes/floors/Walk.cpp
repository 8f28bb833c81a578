/*
 * Turns a path of cells into timed moves and plays them on a figure. walkSteps() reads the path
 * from its back, where the figure stands, to its front, the goal, and fits the first step to the
 * figure's real position. walk() then runs the moves on the figure and the turns on its root node,
 * side by side.
 */
#include "Classes/floors/Walk.h"

#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "engine/actions/Action.h"

using namespace engine;

static constexpr float speed = 100;

std::vector<WalkStep> walkSteps(const Path& path, Vec2 from) {
    std::vector<WalkStep> steps;
    for (int i = int(path.size()) - 2; i >= 0; --i) {
        const Vec2 move = path[i].corner() - path[i + 1].corner();
        steps.push_back({move, length(move) / speed});
    }
    if (steps.empty()) return steps;
    WalkStep& first = steps.front();
    const Vec2 correction = path.back().walkPoint() - from;
    first.move += correction;
    // A correction along the step adds time, one against it saves some: 50 to the right with 20
    // more is 70 in 0.7 s, with 20 back it is 30 in 0.3 s.
    first.seconds += (first.move.x * correction.x > 0 ? 1 : -1) * length(correction) / speed;
    // A long way back onto the grid would leave no time for the step.
    if (first.seconds <= 0) first.seconds = length(first.move) / speed;
    return steps;
}

float secondsOf(const std::vector<WalkStep>& steps) {
    float seconds = 0;
    for (const WalkStep& step : steps) seconds += step.seconds;
    return seconds;
}

WayOut wayOut(Vec2 from, int extension) {
    const float x = Cell{Cell::firstOpen(extension), Cell::ofFigure(from).row}.corner().x;
    // A figure that is already at the exit or left of it gets 0.001 s, so the time stays above
    // zero.
    return {{x, from.y}, std::max((from.x - x) / speed, 0.001f)};
}

// A negative x scale mirrors the figure for steps to the right; a step with no sideways movement
// faces as one to the left.
static float facing(const WalkStep& step) { return step.move.x > 0 ? -storeyScale : storeyScale; }

void walk(Person& figure, const std::vector<WalkStep>& steps, float swing) {
    act::Steps moves, turns;
    for (const WalkStep& step : steps) {
        moves.push_back(ease::sineInOut(act::moveBy(step.seconds, step.move)));
        turns.push_back(act::scaleTo(0.001f, facing(step), storeyScale));
        turns.push_back(act::delay(step.seconds));
    }
    moves.push_back(act::call([&figure] { figure.setStopAnim(); }));
    figure.run(act::sequence(std::move(moves)));
    if (!steps.empty()) {
        figure.rootNode()->setScaleX(facing(steps.front()));
        figure.rootNode()->run(act::sequence(std::move(turns)));
    }
    figure.setWalkAction(swing);
}
