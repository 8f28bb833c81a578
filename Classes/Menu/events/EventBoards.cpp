/*
 * Describes the board of each seasonal event: its pictures, places and text styles. EventBoard::of
 * picks a builder by the event's kind and returns a new board by value. CountingEventLayer draws
 * it and pairs the cells with the reward steps by index, so their order matters. The wreath and
 * Christmas boards also bring a function that draws the progress on the background; the clean-up
 * has none.
 */
#include "Classes/Menu/events/EventBoards.h"

#include "Classes/data/rules/Seasons.h"
#include "Classes/ui/shows/SceneShow.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/scene/Particles.h"
#include "engine/system/Log.h"

using namespace engine;

void addPetals(Node& on, float rightTurn, float leftTurn) {
    // The fountains stand 60 to either side of x 640; the right one comes first.
    for (const auto& [x, turn] : {std::pair{700.0f, rightTurn}, {580.0f, leftTurn}}) {
        Particles* petals = Particles::file("UI/Dialog/Event/Event_wreath1.plist");
        // Both fountains use the same file, so if the first can't be made, the second isn't tried.
        if (!petals) return;
        petals->setDuration(-1);
        petals->setRotation(turn);
        on.put(petals, {.at = {x, 360}, .z = 10});
    }
}

namespace {

// Anchors a picture at the middle of its lower edge, so that furniture of different heights stands
// on the given point.
constexpr Vec2 foot{0.5f, 0};

// --- The wreath: one picture for each step

void showWreath(Node& background, int reached) {
    // Comes before the test for zero, so the petals show even when no step is reached.
    addPetals(background, 10, 10);
    // The pictures are numbered from 1 and each shows the whole wreath so far, so only one is put
    // up: three reached steps load the picture ending in 3.
    if (reached == 0) return log("아무런 달성이없다.");
    background.put(sprite("UI/Dialog/Event/whiteDay/event_whiteDay_" + std::to_string(reached) + ".png"),
                   {.at = {650, 367}, .z = 1});
}

// The cells go down the left column, then down the right one, in the order of the steps. Only the
// two gifts of gold and the premium card have a place for an amount. The first info line depends
// on the season's pay flag at the moment the board is built.
EventBoard wreath() {
    return {
        .background = "UI/Dialog/Event/whiteDay/event_whiteDay_BG.png",
        .cross = {1053, 648},
        .count = {"event_wreath_count", {640, 170}, 22},
        .cells = {{{.at = {334, 504}}, {334, 460}, {296, 542}, Placing{{394, 538.5f}, byRight}},
                  {{.at = {334, 351}, .scale = 0.85f}, {334, 307}, {296, 389}},
                  {{.at = {334, 198}}, {334, 154}, {296, 236}},
                  {{.at = {945, 504}}, {949, 460}, {907, 542}, Placing{{1005, 538.5f}, byRight}},
                  {{.at = {945, 351}}, {949, 307}, {907, 389}, Placing{{975, 385.5f}}},
                  {{.at = {945, 198}, .scale = 0.5f}, {949, 156}, {907, 236}}},
        .beforeAmount = "x",
        .amountStyle = outlined(24, eventYellow, darkInk),
        .afterThreshold = "event_wreath_complete",
        .thresholdStyle = outlined(19, white, darkInk),
        .stampScale = 0.7f,
        .lines = {{{season().pay ? "event_wreath_info1" : "event_wreath_info4",
                    outlined(24, darkInk, white),
                    {{240, 98}, byLeft}},
                   {"event_wreath_info2", outlined(24, {255, 0, 0}, {255, 245, 241}), {{240, 65}, byLeft}}}},
        .showProgress = showWreath,
    };
}

// --- Christmas: a picture that gains a layer with each step

void showTree(Node& background, int reached) {
    const std::string pictures = "UI/Dialog/Event/Chrismas/event_christmas_";
    constexpr int layers[] = {2, 3, 4, 5, 1}; // the last one shines behind the others
    // Here the layers add up: three reached steps put F1, F2 and F3 at depths 2, 3 and 4. The step
    // indexes the table of depths, so reached may not exceed five.
    for (int step = 0; step < reached; ++step)
        background.put(sprite(pictures + "F" + std::to_string(step + 1) + ".png"),
                       {.at = {638, 357}, .z = layers[step]});
    // Lies above the tree's layers and, at depth 8, just below the count, which addCountLine puts
    // at depth 9 around the same point.
    background.put(sprite(pictures + "PointBG.png"), {.at = {381, 145}, .z = 8});
    // The animated scene is kept for the finished tree, when all five steps are reached.
    if (reached < int(std::size(layers))) return;
    background.put(playScene("Event_Christmas.scene", "Event_Christmas").node, {.at = screenMiddle, .z = 10});
}

// No cell has a place for an amount, as each of the five rewards is a single item.
EventBoard christmas() {
    return {
        .background = "UI/Dialog/Event/Chrismas/event_christmas_BG_2.png",
        .cross = {1083, 628},
        .count = {"event_christmas_count", {381, 145}, 25},
        .cells = {{{.at = {620, 360}, .anchor = foot}, {620, 324}, {584, 398}},
                  {{.at = {795, 275}, .anchor = foot}, {795, 325}, {759, 398}},
                  {{.at = {972, 300}, .anchor = foot, .scale = 0.8f}, {972, 324}, {936, 398}},
                  {{.at = {713, 205}, .anchor = foot, .scale = 0.8f}, {713, 168}, {677, 253}},
                  {{.at = {885, 215}, .anchor = foot, .scale = 0.8f}, {885, 169}, {849, 253}}},
        .afterThreshold = "event_wreath_complete",
        .thresholdStyle = outlined(24, {89, 9, 9}, white),
        .stampScale = 0.7f,
        .lines = {{{"event_christmas_info1", outlined(22, black, white), {{220, 78}, byLeft}},
                   {"event_christmas_info2", outlined(22, white, {190, 47, 47}), {{220, 45}, byLeft}}}},
        .showProgress = showTree,
    };
}

// --- The New Year clean-up: two rows of like cells

EventBoard cleanUp() {
    std::vector<EventBoard::Cell> cells;
    // The rows are the outer loop, so steps 0 to 2 fill the upper row and 3 to 5 the lower one.
    // Step 3 has its picture at 491, 269, its threshold 50 below that, and the right end of its
    // amount at 541, 249.
    for (const float y : {415.0f, 269.0f})
        for (const float x : {491.0f, 642.0f, 793.0f})
            cells.push_back(
                {{.at = {x, y}, .scale = 0.6f}, {x, y - 50}, {x, y}, Placing{{x + 50, y - 20}, byRight}});
    return {
        .background = "UI/Dialog/Event/NewYear/event_new_BG_2.png",
        .cross = {1053, 648},
        .count = {"event_newyear_count2", {632, 526}, 27},
        .cells = cells,
        .amountStyle = outlined(18, white, black, 1),
        .afterThreshold = "event_newyear_complete",
        .thresholdStyle = {.size = 18, .color = white},
        .stampScale = 0.8f,
        .lines = {{{"event_newyear_info2", outlined(24, {227, 33, 86}, white), {{640, 80}}},
                   {"event_newyear_info2_text", outlined(24, white, {188, 47, 46}), {{640, 47}}}}},
    };
}

} // namespace

EventBoard EventBoard::of(const SeasonalEvent& event) {
    // The kind is used as an index without a check, so it must be 0, 1 or 2 in this order.
    // EventRewards::of has a table in the same order; a new kind needs an entry in both.
    constexpr EventBoard (*byKind[])() = {wreath, christmas, cleanUp};
    return byKind[event.kind]();
}
