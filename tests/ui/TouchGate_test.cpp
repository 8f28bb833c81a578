/*
 * Checks who may hear a touch while modes, waits, popups and tutorials come and go. Gate stands
 * four listening nodes on one spot, each asking the TouchGate whether it hears the press or the
 * release and noting its letter if so. Each case sets up a state, presses, changes something under
 * the finger, releases and presses again, which shows both what becomes of the running touch and
 * what the next one finds.
 */
#include "Classes/ui/TouchGate.h"

#include "Classes/ui/UpperLayer.h"
#include "tests/data/Game.h"
#include "tests/ui/FakeBuilding.h"

using namespace engine;

namespace {

// Widget, display, storeys and the scene's scrolling, each of which notes its letter for what it hears.
struct Gate : GameTest {
    Ref<FakeBuilding> building;
    // Points into the current building, so it is null before the first rebuild() and changes with
    // each one.
    TouchGate* gate = nullptr;
    std::string notes;

    void rebuild() {
        auto* scene = make<Scene>();
        scene->add(building = make<FakeBuilding>());
        loop().show(scene);
        gate = &building->gate();
        for (const Hearer who : {Hearer::widget, Hearer::display, Hearer::storeys, Hearer::scene}) {
            const auto note = [=, this](bool heard) {
                if (heard) notes += "wdsc"[int(who)];
            };
            // The z falls from widget to scene, so the nodes hear in that order and the letters
            // come out as "wdsc".
            building->put(make<Node>(), {.at = {}, .z = 10 - int(who)})
                ->listen(TouchListener{
                    .began = [=, this](const Touches& all) { note(gate->hearsPress(who, *all.front())); },
                    .ended = [=, this](const Touches& all) { note(gate->hears(who, *all.front())); }});
        }
    }
    std::string heard(Events::Phase phase) {
        if (phase == Events::Phase::Began) // or it would belong to a double tap
            for (int i = 0; i < 30; ++i) loop().frame();
        events().touch(phase, {{1, {640, 360}}});
        loop().frame();
        return std::exchange(notes, {});
    }
};

} // namespace

// A touch that began while nobody could hear stays unheard to its end, even if the gate opens
// under the finger; only the next press gets through. Whoever takes a touch leaves it to itself
// and those in front: the storeys' taking it turns "wdsc" into "wds". Taking lasts for that touch
// alone and does nothing when no finger is down.
TEST_F(Gate, SaysWhoHearsATouch) {
    using Step = std::function<void()>;
    Hold held;
    Ref<UpperLayer> popup;
    // The number is copied, as the step runs after this call has returned. The gate is looked up
    // when the step runs, so it is the one from the latest rebuild().
    const auto mode = [&](int number) -> Step { return [=, this] { gate->setMode(number); }; };
    const Step hold = [&] { held = gate->hold(); }, letGo = [&] { held = nullptr; };
    const Step open = [&] { building->hud->add(popup = make<UpperLayer>()); },
               close = [&] { popup->close(); };
    const Step nothing = [] {};
    const struct {
        const char* what;
        Step before, meanwhile;
        const char *press, *release, *nextPress;
    } cases[] = {
        {"the normal view", nothing, nothing, "wdsc", "wdsc", "wdsc"},
        {"the interior", mode(modeInterior), nothing, "wdsc", "wdsc", "wdsc"},
        {"setting out food", mode(modeDisplay), nothing, "wdsc", "wdsc", "wdsc"},
        {"a long press leads into the interior", nothing, mode(modeInterior), "wdsc", "wdsc", "wdsc"},
        {"a full screen", mode(modeFull), nothing, "", "", ""},
        {"on the way back from a popup", mode(modePopup), mode(modeReturn), "", "", ""},
        {"back from it under the finger", mode(modePopup), mode(modeBuilding), "", "", "wdsc"},
        {"a talk outlasts its mode", mode(modeQuest), mode(modeBuilding), "", "", ""},
        {"a highlight", [&] { gate->tutorialStep = true; }, nothing, "", "", ""},
        {"a tutorial keeps the view", [&] { gate->tuto_touch = true; }, nothing, "wds", "wds", "wds"},
        {"loading", [&] { gate->state = TouchGate::State::loading; }, nothing, "", "", ""},
        {"an error", nothing, [&] { gate->state = TouchGate::State::frozen; }, "wdsc", "", ""},
        {"a wait ends under the finger", hold, letGo, "", "", "wdsc"},
        {"a wait begins", nothing, hold, "wdsc", "", ""},
        {"a popup opens", nothing, open, "wdsc", "", ""},
        {"a popup closes", open, close, "", "", "wdsc"},
        {"a widget takes it", nothing, [&] { gate->takeTouch(Hearer::widget); }, "wdsc", "w", "wdsc"},
        {"the display takes it", nothing, [&] { gate->takeTouch(); }, "wdsc", "wd", "wdsc"},
        {"a storey takes it", nothing, [&] { gate->takeTouch(Hearer::storeys); }, "wdsc", "wds", "wdsc"},
        {"there is none to take", [&] { gate->takeTouch(); }, nothing, "wdsc", "wdsc", "wdsc"},
    };
    for (const auto& [what, before, meanwhile, press, release, nextPress] : cases) {
        SCOPED_TRACE(what);
        rebuild();
        before();
        EXPECT_EQ(heard(Events::Phase::Began), press);
        meanwhile();
        EXPECT_EQ(heard(Events::Phase::Ended), release);
        EXPECT_EQ(heard(Events::Phase::Began), nextPress);
        // Ends the second press so that no finger stays down into the next case.
        heard(Events::Phase::Ended);
    }
}
