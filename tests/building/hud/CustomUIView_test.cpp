/*
 * Tests the display that lies over the building, together with two helpers: the counter that runs
 * towards a value and the shortening of quest texts. The display tests set up StoreVal, put the
 * display into a fake building with stand(), then tap, drag or let frames pass. Results are read
 * from the display's children and from the list of screens the building was asked to open.
 */
#include "Classes/building/hud/CustomUIView.h"

#include "Classes/StoreVal.h"
#include "Classes/building/hud/Counter.h"
#include "Classes/building/hud/QuestBubble.h"
#include "Classes/data/rules/Hearts.h"
#include "Classes/data/rules/SeasonalEvents.h"
#include "Classes/data/rules/Session.h"
#include "engine/scene/Particles.h"
#include "tests/ui/Screen.h"

using namespace engine;

TEST(Counter, ArrivesExactlyInStepsThatGrowWithTheDistance) {
    // Steps are powers of ten below the distance left, up to the largest allowed. From 0 to 250
    // that makes two of 100, four of 10 and ten of 1, so 16. It works downwards and across zero as
    // well.
    const struct {
        int from, to, largest, steps;
    } cases[] = {{0, 1'000'000, 100'000, 55}, {0, 250, 100, 16}, {1500, 0, 100, 33}, {5, -5, 100, 10}};
    for (const auto& [from, to, largest, expected] : cases) {
        int steps = 0;
        // The limit of 100 ends the loop if the value never arrives, and the count then fails the
        // comparison.
        for (int shown = from; shown != to && steps < 100; ++steps) shown = countTowards(shown, to, largest);
        EXPECT_EQ(steps, expected) << from << " to " << to;
    }
}

TEST(QuestBubble, CutsLongTextsButNoCharacter) {
    // A Korean letter takes three bytes in UTF-8, so a cut by bytes could split one. The limit
    // does not act as a plain count of characters: 17 Latin ones stay whole, while five Korean
    // ones lose the last.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"Sell", "Sell"},
        {"Sell 10 doughnuts", "Sell 10 doughnuts"},
        {"Sell ten doughnuts at the stand", "Sell ten doughnuts ..."},
        {"가나다라마바사아자차", "가나다라마바사아자..."},
        {"가나다 라마바 사아자", "가나다 라마바 사아..."},
        {"가나다라마", "가나다라..."},
        {"Sell ten of the 도넛들", "Sell ten of the 도..."},
        {"Sell ten of them 도넛들", "Sell ten of them ..."},
    };
    for (const auto& [text, cut] : cases) EXPECT_EQ(cutCharacters(text, 11), cut);
}

namespace {

struct DisplayTest : ScreenTest {
    StoreVal& store = *StoreVal::shared();
    CustomUIView* display = nullptr;

    DisplayTest() {
        for (const char* list : {"hud", "cards", "signup", "effects"})
            pictures().addStandIns(
                files().read(inCheckout(std::string("resources/pictures/") + list + ".txt")).value(), list);
        particleFiles().addStandIns(files().read(inCheckout("resources/particles/effects.txt")).value(),
                                    "effects");
        store.Level = 1;
    }
    // Kept out of the constructor so that a test can set hearts or the state of events before the
    // display is made. The building takes the display in; the pointer is there for the tests to
    // call it.
    void stand() {
        session().begin("me", true);
        building->add(display = make<CustomUIView>(*building));
    }
    static void pass(float seconds) {
        // Sixty frames make a second, so half a second is 30.
        for (int frame = 0; frame < seconds * 60; ++frame) loop().frame();
    }
    // How many things of the display are shown at this place.
    int shownAt(Vec2 place) const {
        return static_cast<int>(std::ranges::count_if(display->children(), [&](const auto& child) {
            return child->visible() && length(child->position() - place) < 0.01f;
        }));
    }
    bool shows(std::string_view text) const {
        // Looks at the children of the display's children and no deeper.
        for (const auto& child : display->children())
            for (const auto& label : child->children())
                if (label->shown() && label->text() == text) return true;
        return false;
    }
    template<class Screen> bool opened() {
        // Takes the list and leaves an empty one, so a second call in a row gives false. More than
        // one opened screen is a failure too.
        const auto all = std::exchange(building->opened, {});
        return all.size() == 1 && std::holds_alternative<Screen>(all[0]);
    }
};

constexpr Vec2 menu{65, 60}, quests{60, 540}, cards{530, 63}, nowhere{640, 360};

} // namespace

TEST_F(DisplayTest, ATapOpensItsScreenAndADragDoesNot) {
    stand();
    // A tap may wander by 30 along each axis: 31 sideways is a drag, while (30, -30) still counts
    // although it is 42 long.
    drag(quests, quests + Vec2{31, 0});
    EXPECT_TRUE(building->opened.empty());
    drag(quests, quests + Vec2{30, -30});
    EXPECT_TRUE(opened<screen::Quests>());

    tap({600, 680});
    EXPECT_EQ(std::get<screen::Shop>(building->opened.at(0)).tab, screen::Shop::diamonds);
    building->opened.clear();
    // The gate and the display are told of the mode separately, so both calls are needed.
    building->touchGate.setMode(modeInterior), display->showMode(modeInterior);
    for (const Vec2 place : {quests, Vec2{600, 680}, Vec2{1240, 679}}) tap(place);
    EXPECT_TRUE(building->opened.empty());
}

TEST_F(DisplayTest, TheMenusButtonsAnswerOnlyWhileItIsOpen) {
    stand();
    tap(cards);
    EXPECT_TRUE(building->opened.empty());
    // Three ways to close the menu: a tap beside it, on its own button and on one of its entries.
    // The list of opened screens is not emptied in between, so the check after the loop also shows
    // that the first two opened nothing.
    for (const Vec2 place : {nowhere, menu, cards}) {
        tap(menu), pass(0.5f);
        EXPECT_TRUE(display->menuOpened());
        tap(place), pass(0.5f);
        EXPECT_FALSE(display->menuOpened());
    }
    EXPECT_TRUE(opened<screen::Cards>());
}

TEST_F(DisplayTest, ATapOnThePlateIsNoneForWhatLiesBehind) {
    stand();
    bool heard = false;
    // Asks the gate as a storey would, to learn whether the press is still free for what lies
    // behind.
    building->listen(TouchListener{.began = [&](const Touches& touches) {
        heard = building->touchGate.hearsPress(Hearer::storeys, *touches.front());
    }});
    // The second only closes what the first has opened.
    for (const auto& [place, behind] :
         {std::pair{Vec2{200, 700}, false}, {nowhere, false}, {nowhere, true}}) {
        tap(place);
        EXPECT_EQ(heard, behind) << place.x;
    }
}

TEST_F(DisplayTest, HeartsComeAndGoAndPlacesOpen) {
    constexpr Vec2 second{768.55f, 683}, fourth{849.65f, 683};
    // Set before stand(), so the display begins with two hearts.
    hearts::setTicket(2, false);
    stand();
    display->check_ticketUI();
    EXPECT_EQ(shownAt(fourth), 1) << "a lock";
    // The count to come back to: a flying heart left behind, or a second one put in the same
    // place, would raise it.
    const size_t parts = display->childCount();

    hearts::setTicket(1, true), display->tick_checkHeartUI(), pass(1);
    EXPECT_EQ(shownAt(second), 0);
    // Gained, spent and gained again before it has landed.
    for (const int count : {2, 1, 2})
        hearts::setTicket(count, true), display->tick_checkHeartUI(), pass(0.1f);
    // At this level the fourth place is open. Its lock goes, and with two hearts nothing takes its
    // place.
    store.Level = 20, display->tick_checkHeartUI(), pass(1);
    EXPECT_EQ(shownAt(second), 1);
    EXPECT_EQ(shownAt(fourth), 0);
    EXPECT_EQ(display->childCount(), parts);
}

TEST_F(DisplayTest, TheBannerDropsWhatComesWhileItIsOut) {
    stand();
    // The banner is still out after 4.7 seconds and gone after 5.2. An alert in between neither
    // replaces it nor waits its turn, but one after that is shown.
    display->showAlert("first"), pass(4.7f);
    display->showAlert("second");
    EXPECT_TRUE(shows("first"));
    pass(0.5f);
    EXPECT_FALSE(shows("first"));
    display->showAlert("third"), pass(0.1f);
    EXPECT_TRUE(shows("third"));
}

TEST_F(DisplayTest, AnEventsButtonStaysAwayOnceTheEventIsClosed) {
    const SeasonalEvent& christmas = seasonalEvent(SeasonalEvent::Christmas);
    store.eventState = 4;
    stand();
    christmas.setCounter(0, 42), display->showEventCounter();
    EXPECT_TRUE(shows("42"));
    display->closeEvent(christmas);
    // Showing the mode again must not bring back the button that was closed.
    display->showMode(modeBuilding);
    EXPECT_FALSE(shows("42"));
}
