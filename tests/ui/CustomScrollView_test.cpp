/*
 * Drives fingers over a building of named storeys and checks which storey hears what, then checks
 * the outline, the sides and the drifting things the view adds. BuildingView puts a
 * CustomScrollView into a FakeBuilding, and its storeys all write into one shared string. heard()
 * turns short words into touch events, runs a frame after each and returns that string. The gate
 * and the view keep state between touches, so the table of cases calls rebuild() before each row.
 */
#include "Classes/ui/CustomScrollView.h"

#include "engine/scene/Events.h"
#include "tests/data/Game.h"
#include "tests/ui/FakeBuilding.h"

using namespace engine;

namespace {

// Writes its name and a mark for each call: + for a press, ~ for a move, - for an end, x for a
// cancel.
struct Storey : Layer, StoreyTouch {
    Storey(std::string name, std::string& notes) : notes_(notes) { setName(std::move(name)); }
    void getTouchBegan(Vec2) override { notes_ += name() + "+ "; }
    void getTouchMoved(Vec2, bool left) override { notes_ += name() + (left ? "~left " : "~ "); }
    void getTouchEnded(Vec2) override { notes_ += name() + "- "; }
    void getTouchCancelled() override { notes_ += name() + "x "; }

private:
    std::string& notes_;
};

// Six storeys between the ground shop and the roof, and what the storeys hear.
struct BuildingView : GameTest {
    // Declared before building and view so that it is destroyed after them, as the storeys hold a
    // reference to it.
    std::string notes;
    Ref<FakeBuilding> building = make<FakeBuilding>();
    Ref<CustomScrollView> view;

    BuildingView() {
        auto* scene = make<Scene>();
        scene->add(building);
        loop().show(scene);
        rebuild();
    }
    void rebuild() {
        if (view) view->remove();
        // A fresh gate drops the mode and the carried furniture of the last case. That resets the
        // state as well, so it is set again.
        building->touchGate = {};
        building->touchGate.state = TouchGate::State::standing;
        view = make<CustomScrollView>();
        view->setSize({2200, 480});
        view->maxFloor = 6;
        building->add(view, 0);
        for (int i = 1; i <= 6; ++i) addStorey(std::to_string(i), i);
        addStorey("shop", CustomScrollView::groundShop);
        addStorey("roof", CustomScrollView::roof);
    }
    void addStorey(std::string name, int tag) { view->add(make<Storey>(std::move(name), notes), 3, tag); }

    // "+3 ~4 -4": a press on storey 3, a move to 4 and the release there; "+3&4" is a press of two fingers.
    std::string heard(const std::string& touches) {
        // Only the notes start afresh; a press left open goes on into the next call.
        notes.clear();
        float nudge = 0; // a move that goes nowhere is none
        std::istringstream words(touches);
        for (std::string word; words >> word;) {
            const auto phase = word[0] == '+'   ? Events::Phase::Began
                               : word[0] == '~' ? Events::Phase::Moved
                               : word[0] == '-' ? Events::Phase::Ended
                                                : Events::Phase::Cancelled;
            std::vector<Events::Finger> fingers;
            for (size_t at = 1; at < word.size(); at += 2) {
                // The half puts the finger in the middle of its storey: "+3" lands 3.5 × 480 =
                // 1680 above the view's bottom, or 840 at scale 0.5.
                const float storeys = float(word[at] - '0') + 0.5f;
                fingers.push_back(
                    {int(at), {640 + nudge, view->box().bottom() + storeys * 480 * view->scale()}});
            }
            events().touch(phase, fingers);
            ++nudge;
            loop().frame();
        }
        return notes;
    }
};

} // namespace

// Going from 3 to 4, the old storey hears the move with the left mark, but coming from the ground
// shop it is storey 1 that hears it. With maxFloor 6 the roof answers at 7 and 8 and nothing does
// at 9; an empty storey takes 7 for itself. Carried furniture sends the whole drag to its own
// storey 2, wherever the finger is.
TEST_F(BuildingView, GivesATouchToTheStoreyUnderIt) {
    const struct {
        const char* what;
        std::function<void()> given;
        const char *touches, *heard;
    } cases[] = {
        {"a tap", {}, "+3 -3", "3+ 3- "},
        {"a drag over two storeys", {}, "+3 ~3 ~4 ~4 -4", "3+ 3~ 3~left 4~ 4- "},
        {"a drag from the ground shop", {}, "+0 ~0 ~1 -1", "shop+ 1~left 1- "},
        {"over the storeys", {}, "+7 -7 +8 -8 +9 -9", "roof+ roof- roof+ roof- "},
        {"over an empty storey", [&] { addStorey("empty", CustomScrollView::emptyStorey); }, "+7 -7 +8 -8",
         "empty+ empty- roof+ roof- "},
        {"two fingers at once", {}, "+3&4 ~3&4 -3&4", ""},
        {"a cancelled touch", {}, "+3 x3", "3+ 3x "},
        {"touches are off", [&] { building->touchGate.setMode(modePopup); }, "+3 ~4 -4", ""},
        {"one storey holds the touches", [&] { view->blockTouch(5); }, "+5 ~5 -5 +6 ~6 -6 +4 ~4 -4",
         "5+ 5~ 5- "},
        {"it holds them no longer", [&] { view->blockTouch(5), view->resetTouch(); }, "+6 -6", "6+ 6- "},
        {"beside a small building", [&] { view->setScale(0.5f), view->setX(3000); }, "+3 ~3 -3", ""},
        {"on a small building", [&] { view->setScale(0.5f), view->setX(-460); }, "+3 -3", "3+ 3- "},
        {"furniture of another storey is carried",
         [&] { building->touchGate.editor = {.storey = 2, .carrying = true}; }, "+4 ~4 ~5 -5",
         "2+ 2~ 2~ 2- "},
    };
    for (const auto& [what, given, touches, expected] : cases) {
        SCOPED_TRACE(what);
        rebuild();
        if (given) given();
        EXPECT_EQ(heard(touches), expected);
    }
}

// The storey gets one cancel and no end for the touch it lost, and hears the next press as usual.
TEST_F(BuildingView, KeepsWhatAnotherPartOfTheScreenHasTaken) {
    EXPECT_EQ(heard("+3"), "3+ ");
    building->touchGate.takeTouch();
    EXPECT_EQ(heard("~3 -3"), "3x ");
    EXPECT_EQ(heard("+3 -3"), "3+ 3- ");
}

// Seven is the ground shop and six storeys: 480 × 7 + 229.6667 = 3589.6667. An empty storey adds
// 480 and one more child to the fullest piece. The single top after the second call also shows
// that createLineBG() replaces its earlier outline.
TEST_F(BuildingView, OutlinesTheBuildingAsHighAsItIs) {
    const auto outline = [&] {
        std::vector<float> tops;
        view->createLineBG();
        const auto pieces = view->children();
        for (const auto& piece : pieces)
            if (piece->anchor() == Vec2{0, 1}) tops.push_back(piece->position().y);
        size_t walls = 0;
        for (const auto& piece : pieces) walls = std::max(walls, piece->childCount());
        return std::pair(tops, walls);
    };
    using testing::ElementsAre;
    using testing::FloatEq;
    using testing::Pair;
    EXPECT_THAT(outline(), Pair(ElementsAre(FloatEq(480 * 7 + 229.6667f)), 5));
    addStorey("empty", CustomScrollView::emptyStorey);
    EXPECT_THAT(outline(), Pair(ElementsAre(FloatEq(480 * 8 + 229.6667f)), 6));
}

TEST_F(BuildingView, ShowsTheSidesFromFarAndWhatDriftsBySeason) {
    // The limit lies between 0.43, where four opaque nodes show at z 13, and 0.44, where none
    // does.
    const auto opaque = [&](float scale) {
        view->setScale(scale);
        view->setViewMode();
        return std::ranges::count_if(
            view->children(), [](const auto& node) { return node->z() == 13 && node->opacity() == 255; });
    };
    EXPECT_EQ(opaque(0.43f), 4);
    EXPECT_EQ(opaque(0.44f), 0);

    // Counts what create() adds, then runs 3000 frames and expects it all to have removed itself,
    // so the next case starts from the same view.
    const auto added = [&](int eventState, auto create) {
        StoreVal::shared()->eventState = eventState;
        const size_t before = view->childCount();
        create();
        const size_t drifting = view->childCount() - before;
        for (int i = 0; i < 60 * 50; ++i) loop().frame();
        EXPECT_EQ(view->childCount(), before);
        return drifting;
    };
    const auto cloud = [&] { view->createCloud(); };
    const auto petals = [&] { view->createSnow(); };
    EXPECT_EQ(added(0, cloud), 1);
    EXPECT_EQ(added(0, petals), 0);
    EXPECT_EQ(added(2, cloud), 11);
    EXPECT_EQ(added(4, cloud), 1);
    EXPECT_EQ(added(4, petals), 3);
}
