/*
 * Describes the opening of a random box as parts with timed tracks, which playShow runs on a node.
 * Times are in frames, 30 to the second, and each part counts its own from the start, so the parts
 * meet only because their waits add up. The box hops until frame 44, the flash is at its brightest
 * then, and the prize starts to grow at 43, under cover of the white. A change to one wait has to
 * be matched in the others.
 */
#include "Classes/Menu/prizes/BoxShow.h"

#include "Classes/Menu/cards/ShowSteps.h"
#include "Classes/ui/widgets/Layout.h"

using namespace steps;
using engine::Node, engine::act::Steps;

namespace {

constexpr Vec2 boxPlace{641, 347};
constexpr const char *box = "Temp/Randombox_1.png", *glow = "Temp/Randombox_2.png";

// Three hops from frame 18 to 44: down and flat, then up and tall.
template<class Step> Action hops(Step step) {
    // The six steps take 5 + 4 + 4 + 4 + 5 + 4 = 26 frames. The flag flips before each step, so
    // the first goes down and the last ends up.
    Steps all;
    bool down = false;
    for (const float frames : {5, 4, 4, 4, 5, 4}) all.push_back(step(down = !down, frames));
    return engine::act::sequence(std::move(all));
}

Steps bounce() {
    return {wait(18), hops([](bool down, float frames) {
                return move({641, down ? 300.f : 400.f}, frames);
            })};
}

// Shares its rhythm with bounce through hops, so the box is wide and flat when low, narrow and
// tall when high. The engine's scaleTo takes seconds, hence the division by 30.
Action squash() {
    return hops([](bool down, float frames) {
        return engine::act::scaleTo(frames / 30, down ? 1.25f : 0.85f, down ? 0.75f : 1.15f);
    });
}

// The steps before the squash take 5 + 4 + 3 + 6 = 18 frames, the same as the wait in bounce, so
// both start together.
Action popAndSquash() { return times(1, {wait(5), scale(1.25f, 4), scale(1, 3), wait(6), squash()}); }

// Fades in from frame 45 to 50 and is gone by 75, when its turn, begun at 35, ends too.
ShowPart light(int brightest) {
    return {.picture = "Temp/EF_BG_1.png",
            .place = centre,
            .z = 2,
            .opacity = 0,
            .tracks = {{wait(35), turn(90, 40)}, {wait(45), fade(brightest, 5), wait(20), fade(0, 5)}}};
}

// Seen from frame 15 to 44, the end of the hops.
ShowPart sparks(const char* file, Vec2 place, int z) {
    return {.place = place,
            .scale = 0.25f,
            .z = z,
            .tracks = {{hide(), wait(15), show(), wait(29), hide()}, {scale(1, 5)}},
            .node = particles(file)};
}

ShowPart unseen(const char* picture, Vec2 place, int z, std::vector<Steps> tracks) {
    return {.picture = picture, .place = place, .z = z, .opacity = 0, .tracks = std::move(tracks)};
}

// Full white from frame 44 to 46, gone by 49.
ShowPart flash(int z) {
    return unseen("Temp/White.png", centre, z, {{wait(41), fade(255, 3), wait(2), fade(0, 3)}});
}

} // namespace

// clang-format off
void playBoxOpening(Node& stage, std::function<void()> opened) {
    playShow(stage, {
        {.picture = "Temp/boxopen_BG_1.png", .place = centre, .z = 10, .tracks = {{scale(1.05f, 3), scale(0, 4)}}},
        unseen("Temp/Black.png", centre, 1, {{fade(255, 40), fade(0, 2)}}),
        light(175),
        {.picture = "Temp/EF_BG_2.png", .place = centre, .scale = 0.75f, .z = 3, .opacity = 0,
         .tracks = {{wait(45), scale(1.75f, 10)}, {wait(45), fade(255, 5), wait(20), fade(90, 5)}}},
        unseen(glow, boxPlace, 11, {bounce(), {wait(18), squash()}, {wait(7), fade(255, 8)}}),
        {.picture = box, .place = boxPlace, .scale = 0.465f, .z = 12, .tracks = {bounce(), {popAndSquash()}}},
        unseen(glow, boxPlace, 11, {bounce(), {wait(18), squash()}, {wait(18), fade(255, 19)}}),
        sparks("Temp/Randombox_Normal_1.plist", {640.6f, 520.9f}, 12),
        flash(20),
    });
    // The call comes at frame 45, when the hops are over.
    stage.run(times(1, {wait(45), call(std::move(opened))}));
}

// The popup stays after the show, so the box and its glows end with hide, and the dark fades out
// by frame 60.
void playCalendarBoxOpening(Node& popup, Node& panel) {
    playShow(popup, {
        unseen("Temp/Black.png", centre, 1, {{fade(255, 7), wait(43), fade(0, 10)}}),
        light(255),
        unseen(glow, boxPlace, 10, {bounce(), {wait(18), squash()}, {wait(7), fade(255, 8), hide()}}),
        {.picture = box, .place = boxPlace, .scale = 0.465f, .z = 11, .tracks = {bounce(), {popAndSquash(), hide()}}},
        unseen(glow, boxPlace, 12, {bounce(), {wait(18), squash(), hide()}, {wait(18), fade(255, 19)}}),
        flash(13),
    });
    const Vec2 middle = middleOf(panel);
    // The second particles appear at frame 47 and grow for another 180 frames, or six seconds,
    // behind the prize.
    playShow(panel, {
        sparks("Temp/Randombox_Rare_1.plist", middle, -1),
        {.place = middle, .scale = 0.25f, .z = -1, .tracks = {{hide(), wait(47), show()}, {wait(47), scale(1, 180)}},
         .node = particles("Temp/Randombox_Rare_2.plist")},
    });
}
// clang-format on

void popInAfterBox(Node& node) {
    // Starts at nothing, so that it grows from frame 43 to a little over its size at 49, and
    // settles by 51.
    node.setScale(0);
    node.run(times(1, {hide(), wait(43), show(), scale(1.1f, 6), scale(1, 2)}));
}
