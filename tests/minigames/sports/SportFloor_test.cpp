/*
 * Plays the four sports on a whole storey: visitors are admitted, tapped and given time, and then
 * the gold, the figures left on the floor and the messages sent are compared with what is due.
 * Sports builds the storey and finds or taps its figures; a tapped Person gives way to an Athlete,
 * which is gone when the game is over. Session, cards, tickets and gold are shared state, so the
 * tests set them before the step that reads them. Time moves on just when a test says so, through
 * pass() or by stepping the loop by hand.
 */
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/minigames/sports/Athlete.h"
#include "Classes/minigames/sports/SportFloor.h"
#include "engine/actions/Action.h"
#include "engine/scene/SceneFile.h"
#include "tests/floors/Storeyed.h"

using namespace testing;
using engine::Vec2;

namespace {

constexpr int sportKinds[] = {baseballFloor, bowlingFloor, golfFloor, swimmingFloor};

// One storey, to which the guest of one card comes, who has a purchasing power of 10.
struct Sports : StoreysTest {
    // Set by the maker inside open(), so it is null until a test has opened a storey and points to
    // the newest one afterwards.
    SportFloor* floor = nullptr;

    Sports() {
        const auto listed = [](const std::string& file) {
            return engine::files().read(inCheckout("resources/" + file)).value();
        };
        for (const std::string list :
             {"floors.txt", "avatar.txt", "sports_baseball.txt", "sports_bowling.txt"})
            engine::pictures().addStandIns(listed("pictures/" + list), list);
        engine::pictures().loadAtlas("miniGame/Baseball/BaseballAtlas.plist");
        engine::sceneFiles().addStandIns(listed("scenes/stands.txt"), "stands.txt");
        StoreVal::shared()->CurrentTime = 1'000'000;
        StoreVal::shared()->client_uuid = 7;
        CardManager::shared()->addCardData(
            {.uuid = "1", .cardId = 1000001, .gender = 1, .grade = 1, .spending = 10});
    }
    // Sets the gold to zero after the building, so that gold() tells what came in since the storey
    // was opened. A test may call it again for its next case.
    void open(int kind, int width) {
        build({kind}, [=, this](FloorData record) {
            record.expansion = std::to_string(width);
            return floor = static_cast<SportFloor*>(makeStorey(record));
        });
        StoreVal::shared()->TotalMoney = 0;
    }
    static int gold() { return int(StoreVal::shared()->TotalMoney); }

    // Looks at the direct children of the object layer and takes derived types too. The pointers
    // do not keep their nodes alive, so use them before any more time passes.
    template<class Kind> std::vector<Kind*> shown() const {
        std::vector<Kind*> found;
        for (const auto& node : floor->objectLayer()->children())
            if (auto* one = dynamic_cast<Kind*>(node.get())) found.push_back(one);
        return found;
    }
    // The bubble that asks for a tap is known by its depth: a child with z 100 means that the
    // visitor can be tapped.
    static bool isReady(const Person* figure) {
        return std::ranges::count(figure->children(), 100, [](const auto& node) { return node->z(); });
    }
    // So many who wait for a tap, a step apart; whoever else comes is passed over.
    std::vector<engine::Ref<Person>> admit(size_t count) {
        std::vector<engine::Ref<Person>> ready;
        while (ready.size() < count) {
            const size_t before = floor->avatarArray.size();
            // Raised before each attempt, so that the limit on customers cannot keep the loop
            // waiting for a visitor who is never let in.
            floor->maxCustomer = 99;
            floor->createPerson();
            if (floor->avatarArray.size() == before || !isReady(floor->avatarArray.back())) continue;
            ready.push_back(floor->avatarArray.back());
            // The first moves by 150, the second by 300, the third by 450. Visitors who came in at
            // the same place thus no longer cover each other when one is tapped.
            ready.back()->setX(ready.back()->position().x + 150 * float(ready.size()));
        }
        return ready;
    }
    void tapAt(Vec2 onScreen) { floor->getTouchBegan(onScreen), floor->getTouchEnded(onScreen); }
    // Aims 189 above the figure's own origin and converts the point at the moment of the tap, so
    // it also fits a figure that has moved.
    void tapOn(const Person* figure) { tapAt(figure->toWorld({0, 189})); }
    void tapStart() { tapAt(floor->gameStartButton()->toWorld({5, 5})); }
};

} // namespace

TEST_F(Sports, ATappedVisitorPlaysAndPays) {
    // Equal bounds ask for an exact sum. Where they differ the pay may vary, as with batting at
    // width 6, which brings 66 to 68.
    const struct {
        int kind, width, hobby, least, most;
    } cases[] = {{baseballFloor, 0, 0, 30, 30},      {baseballFloor, 2, 1004001, 60, 60},
                 {baseballFloor, 6, 0, 66, 68},      {bowlingFloor, 0, 0, 25, 27},
                 {bowlingFloor, 6, 1001001, 64, 67}, {golfFloor, 0, 0, 25, 25},
                 {golfFloor, 6, 1002001, 73, 73},    {swimmingFloor, 0, 1001001, 15, 15},
                 {swimmingFloor, 6, 1003001, 40, 40}};
    for (const auto& [kind, width, hobby, least, most] : cases) {
        // The hobby belongs to the shared card, so it has to be set anew in each round and before
        // the visitor is created.
        CardManager::shared()->getCard_uId("1")->titleAttribute2 = hobby;
        open(kind, width);
        const auto visitor = admit(1).front();
        tapOn(visitor);
        // A swimmer needs more time than the others. The Ref from admit() keeps the visitor alive
        // meanwhile, so that its parent can still be asked for.
        pass(kind == swimmingFloor ? 16 : 5);
        EXPECT_THAT(gold(), AllOf(Ge(least), Le(most))) << kind << " at " << width;
        EXPECT_FALSE(visitor->parent());
        EXPECT_THAT(shown<Athlete>(), IsEmpty());
    }
}

TEST_F(Sports, WhoFindsLaneOrGreenTakenPlaysInTurn) {
    for (const auto& [kind, seconds] : {std::pair{bowlingFloor, 2.6f}, {golfFloor, 3.0f}}) {
        open(kind, 0);
        engine::clearLog();
        const auto visitors = admit(3);
        // Visitors who were passed over by admit() may be on the floor too, so the checks below
        // look at how far this count falls, not at its value.
        const int count = floor->visitorCount();
        // The second tap must change nothing: it may neither queue a visitor twice nor report a
        // second quest event, which the exact 3 at the end would show.
        for (const auto& visitor : visitors) tapOn(visitor), tapOn(visitor);
        pass(seconds + 0.1f);
        // After one turn the first visitor is gone. The second has left its place to play but is
        // still counted, hence one less and not two, and the third still stands waiting.
        EXPECT_FALSE(visitors[1]->parent());
        EXPECT_TRUE(visitors[2]->parent());
        EXPECT_EQ(floor->visitorCount(), count - 1);
        pass(2 * seconds);
        EXPECT_EQ(floor->visitorCount(), count - 3);
        const std::string byAnybody = kind == bowlingFloor ? "557557+1" : "553430+1";
        EXPECT_EQ(std::ranges::count(questEvents(), byAnybody), 3);
    }
}

TEST_F(Sports, GolfersAreHiddenWithTheStoreyAndPlayOn) {
    open(golfFloor, 3);
    for (const auto& visitor : admit(6)) tapOn(visitor);
    const auto allVisible = [this](bool visible) {
        for (const Person* one : shown<Person>()) EXPECT_EQ(one->visible(), visible);
        for (const Athlete* one : shown<Athlete>()) EXPECT_EQ(one->visible(), visible);
    };
    // Hidden before any time passes, so the athletes who appear during the next seconds must take
    // over the hidden state, not just the persons who were already there.
    floor->setVisibleObject(false);
    pass(6.5f); // two have been called to the tees, and one to the green
    allVisible(false);
    floor->setVisibleObject(true);
    allVisible(true);
    pass(12);
    EXPECT_THAT(shown<Athlete>(), IsEmpty());
}

TEST_F(Sports, TheOnlyTeeTakesOneAtATimeAndAHelpIsNotSpentOnIt) {
    open(baseballFloor, 0);
    session().isOwner = false;
    session().canHelp = true;
    for (const auto& visitor : admit(2)) tapOn(visitor);
    EXPECT_THAT(shown<Athlete>(), SizeIs(1));
    // The second tap finds the tee taken and raises an alert instead of a second athlete. The help
    // count must stand where a single served visitor leaves it.
    EXPECT_THAT(session().alertQueue, SizeIs(1));
    EXPECT_EQ(session().helpCount, 2);
}

TEST_F(Sports, TheLastHelpServesOneVisitorAndEndsTheBubbles) {
    session().isOwner = false;
    session().canHelp = true;
    for (const int kind : sportKinds) {
        open(kind, 6);
        // Set after open() and in each round, because the round before has used up its help.
        session().helpCount = 1;
        const auto visitors = admit(2);
        // Both visitors now stand on one spot, so the tap hits the two at once. The single message
        // shows that one help is not given twice.
        visitors[1]->setPosition(visitors[0]->position());
        tapOn(visitors[0]);
        EXPECT_TRUE(isReady(visitors[1]));
        EXPECT_THAT(sent(), Contains(HasSubstr("type=8 flag=2")).Times(1));
        // The other bubble outlasts the tap and goes with the next tick, even one in which no time
        // passes.
        floor->tick(0);
        EXPECT_FALSE(isReady(visitors[1]));
        pass(7);
        // Helping in somebody else's building brings the helper no gold, even when the game has
        // been played to its end.
        EXPECT_EQ(gold(), 0);
    }
}

TEST_F(Sports, AFriendsHelpIsCarriedByOneVisitorUntilItIsCollected) {
    FriendDataManager::shared()->addFriendData_All({.friendId = "8"});
    // Baseball stands last on purpose: the carrier of the last round is watched further after the
    // loop.
    const std::pair<int, int> cases[] = {
        {bowlingFloor, 4}, {golfFloor, 7}, {swimmingFloor, 2}, {baseballFloor, 5}};
    engine::Ref<Person> carrier;
    for (const auto& [kind, due] : cases) {
        open(kind, 3);
        InterActionDataManager::shared()->addData(interactions::make(interactionHelpSport, 0, "1", "7", "8"));
        floor->createPerson();
        // The help must outlive its carrier. Once the first is gone, the next visitor to come has
        // to take it up, or the tap below would collect nothing.
        floor->widened(); // takes the first carrier away
        while (floor->avatarArray.empty()) floor->createPerson();
        carrier = floor->avatarArray.front();
        tapOn(carrier);
        // No time has passed since the tap, so the help pays at once. The visitor keeps a bubble
        // afterwards and can still be tapped for a game of its own.
        EXPECT_EQ(gold(), due);
        EXPECT_THAT(sent(), Contains(StartsWith("update_interaction?")).Times(1));
        EXPECT_TRUE(isReady(carrier));
    }
    // In the cage it soon practises by itself.
    pass(30);
    EXPECT_EQ(carrier->position().y, 162);
}

TEST_F(Sports, AStrangersHelpIsDeletedAndItsVisitorLeaves) {
    for (const int kind : sportKinds) {
        open(kind, 0);
        // The help comes from "9", who is not among the friends, unlike "8" in the test before.
        Cabinet::shared()->insert_interaction_data(
            interactions::make(interactionHelpSport, 0, "1", "7", "9"));
        while (floor->avatarArray.empty()) floor->createPerson();
        const engine::Ref<Person> visitor = floor->avatarArray.front();
        EXPECT_FALSE(isReady(visitor));
        // The request goes out as the visitor arrives, without a tap. It has no bubble, so it must
        // find its own way out within the 42 seconds.
        EXPECT_THAT(sent(), Contains(StartsWith("delete_interaction?")).Times(1));
        EXPECT_EQ(InterActionDataManager::shared()->processedCount(), 0);
        pass(42);
        EXPECT_FALSE(visitor->parent()) << kind;
    }
}

TEST_F(Sports, TheOwnersThrowPaysByWhereTheArrowStood) {
    // The arrow's turn from the middle of the lane: a strike, the edge, a miss.
    const std::pair<float, int> cases[] = {{0, 220}, {-90, 120}, {110, 100}};
    for (const auto& [turn, due] : cases) {
        open(bowlingFloor, 3);
        StoreVal::shared()->ticket = 1;
        tapStart();
        const auto pieces = floor->children();
        // The arrow is found by its depth of 7 among the floor's children and exists once the game
        // has started. The result of the search is used unchecked, so a changed depth breaks this
        // line.
        const auto arrow = *std::ranges::find(pieces, 7, [](const auto& node) { return node->z(); });
        // Stops the swinging first, otherwise the arrow would turn on from the angle that is set
        // here before the tap is handled.
        arrow->unscheduleAll();
        arrow->setRotation(turn);
        tap(floor->toWorld(arrow->position()));
        pass(3);
        EXPECT_EQ(gold(), due) << turn;
        EXPECT_EQ(StoreVal::shared()->ticket, 0);
    }
}

TEST_F(Sports, TheOwnersSwingCountsByItsMoment) {
    // Seconds after the pitch; the first is too early for a swing.
    const std::pair<float, int> cases[] = {{-1, 0},      {0.05f, 0},   {0.25f, 115},
                                           {0.35f, 165}, {0.41f, 215}, {0.65f, 0}};
    for (const auto& [moment, due] : cases) {
        open(baseballFloor, 3);
        StoreVal::shared()->ticket = 1;
        tapStart();
        pass(3 + moment);
        tap(floor->objectLayer()->toWorld({1000, 200}));
        pass(3);
        EXPECT_EQ(gold(), due) << moment;
        EXPECT_EQ(StoreVal::shared()->ticket, 0);
        EXPECT_THAT(shown<Athlete>(), IsEmpty());
    }
}

TEST_F(Sports, AnHourOfTapsAndAWideningLeaveNobodyBehind) {
    for (const int kind : sportKinds) {
        open(kind, 4);
        for (int second = 0; second < 3600; second += 2) {
            floor->tick(2);
            // A copy, because a tap can take visitors out of the array during the loop. The parent
            // is checked for the same reason: an earlier tap may have sent this one away.
            const auto present = floor->avatarArray;
            // For the first 60 of each 100 seconds nobody is tapped, so a crowd gathers; from 62
            // to 98 everybody present is tapped.
            if (second % 100 > 60)
                for (const auto& visitor : present)
                    if (visitor->parent()) tapOn(visitor);
            // 1862 is the first tapping second of its hundred, so the widening hits a floor on
            // which games have just begun.
            if (second == 1862) floor->setExtending("5"), floor->widened();
            // Four steps of half a second match the 2 seconds given to tick(), which keeps the
            // floor and its actions at the same time.
            for (int i = 0; i < 4; ++i) engine::actions().step(0.5f);
            engine::loop().frame();

            const int there = int(shown<Person>().size() + shown<Athlete>().size());
            ASSERT_THAT(floor->visitorCount(), AllOf(Ge(0), Le(there))) << kind << " at " << second;
        }
        // The floor's tick() is no longer called. Actions alone run on, with one tap a second for
        // whoever stands first, until nobody may be left.
        for (int second = 0; second < 150; ++second) {
            if (!floor->avatarArray.empty()) tapOn(floor->avatarArray.front());
            engine::actions().step(1);
            engine::loop().frame();
        }
        EXPECT_EQ(floor->visitorCount(), 0) << kind;
        EXPECT_THAT(shown<Person>(), IsEmpty()) << kind;
        EXPECT_GT(gold(), 0);
    }
}
