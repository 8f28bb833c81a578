/*
 * Puts up small buildings from lists of floor kinds and checks how the storeys are stacked, shown,
 * ticked and darkened, what a storey is worth, who comes to it, and how the player's figure walks
 * through them. A test sets records in the shared managers, calls the building or one storey, and
 * reads the result from positions, flags or sent requests. Where the calls themselves count,
 * build() is given the factory `probe`, whose storeys note calls instead of acting on them. Storey
 * numbers start with the ground shop at 0 and end with the roof.
 */
#include "Classes/avatar/Person.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/Consumer.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/floors/RooftopFloor.h"
#include "engine/scene/Label.h"
#include "tests/floors/Storeyed.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// Counts what the building asks of it.
struct Probe : GameFloor {
    using GameFloor::GameFloor;
    // ticks may be put back to 0 between two readings; the other two run on from the making of the
    // storey.
    int ticks = 0, trashTicks = 0, cleared = 0;
    std::vector<Guest> guests;
    void tick(float) override { ++ticks; }
    void trashtick(float) override { ++trashTicks; }
    void TrashClear() override { ++cleared; }
    // Guests are kept here instead of being let in, so that a test can count them and look at
    // their figures.
    void saveAvatar(Guest guest) override { guests.push_back(std::move(guest)); }
};
Floor* probe(const FloorData& record) { return make<Probe>(record); }
// The cast is unchecked, so the storey of that number must have been made by probe().
Probe& probeAt(Storeys& storeys, int number) { return static_cast<Probe&>(*storeys.at(number)); }

// The numbers of those, from the ground shop to the roof, of which this is true.
template<class Test> std::vector<int> where(Storeys& storeys, Test test) {
    std::vector<int> numbers;
    for (int number = 0; number <= storeys.roof()->getLevel(); ++number)
        if (Floor* storey = storeys.standingAt(number); storey && test(*storey)) numbers.push_back(number);
    return numbers;
}

// The uuid is the count of placed pieces with this one included, so the first piece is "1", the
// second "2".
ItemData& place(const char* atlas, Cell cell, int floor = 1) {
    auto& placed = ItemDataManager::shared()->placedList;
    ItemData& item = placed.add({});
    item.uuid = std::to_string(placed.all().size());
    item.atlas = std::string("Furniture/") + atlas + "_atlas";
    item.category = categoryFloor, item.width = 1;
    item.stage = floor, item.posx = cell.column, item.posy = cell.row;
    return item;
}

Card& own(const char* uuid, int cardId = 1001) {
    Card& card = CardManager::shared()->cards.emplace_back();
    card.uuid = uuid, card.cardId = cardId, card.gender = 1;
    return card;
}

// Each bought storey lifts the roof by 480: it is at 810 with none, at 1770 with two and at 2730
// with four. Kind 0, the storey not yet bought, does not count for top(), yet takes its place: it
// lifts the roof by 481 and the height by 480.
TEST_F(StoreysTest, AssemblesTheBuilding) {
    const struct {
        std::vector<int> kinds;
        bool own;
        int top;
        float roof, height;
        // A storey's start button is held by its upper neighbour, so {2, 5} means that storeys 1
        // and 4 have one and that kinds 102 and 103 between them have none. On a visit there are
        // no start buttons.
        std::vector<int> buttonsOn;
    } cases[] = {
        {{1, 101, 0}, true, 2, 2251, 2580, {2, 3}},
        {{1, 101}, true, 2, 1770, 2100, {2, 3}},
        {{1, 102, 103, 106}, true, 4, 2730, 3060, {2, 5}},
        {{}, true, 0, 810, 1140, {}},
        {{1, 2}, false, 2, 1770, 2100, {}},
    };
    for (const auto& each : cases) {
        session().isOwner = each.own;
        // Left over from an earlier game: building the player's own house must clear it, while a
        // visit must leave it alone.
        StoreVal::shared()->inputWeekMoney(70, 9);
        Storeys& storeys = build(each.kinds);
        EXPECT_EQ(StoreVal::shared()->getWeekMoney(9), each.own ? 0 : 70) << "of the player before";
        EXPECT_EQ(storeys.top(), each.top);
        EXPECT_EQ(storeys.roof()->position(), (Vec2{1100, each.roof}));
        EXPECT_EQ(storeys.view().size().h, each.height);
        EXPECT_NEAR(storeys.view().box().bottom(), -230, 0.01f);
        EXPECT_EQ(where(storeys, [](Floor& storey) { return storey.startButtonBelow(); }), each.buttonsOn);
    }
}

TEST_F(StoreysTest, ABoughtStoreyTakesThePlaceOfTheEmptyOne) {
    Storeys& storeys = build({1, 0});
    // The records start with storey 1, so index 1 is storey 2, the one still empty. The changed
    // record goes in by setStand() first, and relayout() then places what stands.
    FloorData& record = FloorDataManager::shared()->floors[1];
    record.floor_kind = bowlingFloor;
    storeys.setStand(record);
    storeys.relayout();
    EXPECT_FALSE(storeys.emptyStorey());
    EXPECT_EQ(storeys.top(), 2);
    EXPECT_TRUE(storeys.startButtonOf(1) && storeys.startButtonOf(2));
}

TEST_F(StoreysTest, OnlyThoseNearTheViewAreShownAndTick) {
    Storeys& storeys = build(std::vector(7, 1), probe);
    // Reading takes the count away, so that each zoom is judged by its own tick and not by those
    // before it.
    const auto ticked = [](Floor& storey) {
        auto* probe = dynamic_cast<Probe*>(&storey);
        return probe && std::exchange(probe->ticks, 0) && probe->visible();
    };
    storeys.setInView(2);
    // The smaller the zoom, the more storeys fit around storey 2: up to number 6 at the first, but
    // only up to 4 at 1.35. The storey just above the highest must be hidden.
    for (const auto& [zoom, highest] : {std::pair{16 / 65.0f, 6}, {0.35f, 5}, {0.75f, 5}, {1.35f, 4}}) {
        storeys.view().setScale(zoom);
        storeys.tick(0.1f);
        EXPECT_EQ(where(storeys, ticked).back(), highest) << zoom;
        EXPECT_FALSE(storeys.at(highest + 1)->visible());
    }
    // In this mode no storey gets tick(), but trashtick() still reaches storey 7, which is far
    // from the view. Its count of 1 also proves that the four ticks before brought it none.
    building->setMode(modeFull);
    storeys.tick(0.1f);
    EXPECT_THAT(where(storeys, ticked), ElementsAre());
    EXPECT_EQ(probeAt(storeys, 7).trashTicks, 1);
}

TEST_F(StoreysTest, WorkOnOneStoreyDarkensTheOthers) {
    Storeys& storeys = build({1, 102, 2}, probe);
    const auto dark = [&] { return where(storeys, [](Floor& storey) { return storey.isCurtained(); }); };

    storeys.at(1)->moveToInterior();
    EXPECT_EQ(building->mode(), modeInterior);
    // The storey worked on stays bright, and so does the roof, which has number 4 here.
    EXPECT_THAT(dark(), ElementsAre(0, 2, 3));
    EXPECT_EQ(probeAt(storeys, 1).cleared, 1);
    // Storey 2, of kind 102, keeps its objects in the dark, while storey 3 loses sight of both its
    // objects and its start button.
    EXPECT_TRUE(storeys.at(2)->objectsVisible());
    EXPECT_FALSE(storeys.at(3)->objectsVisible() || storeys.startButtonOf(3)->visible());
    EXPECT_FALSE(storeys.standingAt(0)->touchEnabled());

    // Work passes straight from storey 1 to storey 3; the same call on the storey already worked
    // on ends the work.
    storeys.at(3)->moveToInterior();
    EXPECT_THAT(dark(), ElementsAre(0, 1, 2));
    storeys.at(3)->moveToInterior();
    EXPECT_EQ(building->mode(), modeBuilding);
    EXPECT_EQ(storeys.inView(), 3);

    storeys.at(1)->displayStateCheck();
    EXPECT_EQ(building->mode(), modeDisplay);
    storeys.tick(0.1f);
    // The other storeys go on ticking in display mode, unlike in full mode.
    EXPECT_EQ(probeAt(storeys, 3).ticks, 1);

    // Going back by the mode alone must undo what the storey's own call has set: curtains, display
    // state, touch and buttons.
    building->setMode(modeBuilding);
    EXPECT_THAT(dark(), ElementsAre());
    EXPECT_FALSE(storeys.at(1)->displayState());
    EXPECT_TRUE(storeys.standingAt(0)->touchEnabled() && storeys.startButtonOf(3)->visible());
}

TEST_F(StoreysTest, AStoreyIsWorthItsCardsFurnitureAndTheOutfit) {
    GameFloor& shop = *build({1, 2}).at(1);
    Card& card = own("9");
    card.pulling = 100, card.pullingBonus = 20;
    FloorData& record = FloorDataManager::shared()->floors[0];
    // No card "sold" is owned, so this second place adds nothing instead of failing.
    record.shop_card_id = "9", record.vozazi_card_id = "sold";
    place("table", {7, 1}).attraction = 3;
    place("table", {7, 1}, 2).attraction = 50;
    StoreVal::shared()->pulling = 4000;
    // The outfit's 4000, the card's 100 + 20 and the table's 3 make 4123; the table worth 50 is on
    // storey 2 and does not count.
    EXPECT_EQ(shop.getPulling(), 4123);
}

TEST_F(StoreysTest, AChairWithoutATableSeatsNobody) {
    GameFloor& shop = *build({1}).at(1);
    // With the table in column 7, the chairs in columns 6 and 8 touch it. The one in column 9 does
    // not, so loadOrder() takes its in_use away.
    for (const int column : {6, 8, 9}) place("chair", {column, 1}).in_use = true;
    place("table", {7, 1});
    shop.loadOrder();
    const auto& placed = ItemDataManager::shared()->placedList.all();
    EXPECT_TRUE(placed[0].in_use && placed[1].in_use);
    EXPECT_FALSE(placed[2].in_use);
}

TEST_F(StoreysTest, GuestsComeOfCards) {
    Probe& shop = probeAt(build({1}, probe), 1);
    const auto come = [&](void (GameFloor::*create)()) {
        shop.guests.clear();
        for (int i = 0; i < 100; ++i) (shop.*create)();
        return int(shop.guests.size());
    };
    own("1", 1000).skillId = 3;
    CardManager::shared()->collection_cards.resize(14);
    // About one call in five brings a guest. For 100 calls the standard deviation is the root of
    // 100 * 0.2 * 0.8, which is 4, so 12 leaves room for three of them.
    EXPECT_NEAR(come(&GameFloor::createPerson), 20, 12); // of the book only
    session().isOwner = false;
    EXPECT_EQ(come(&GameFloor::createPerson), 0);

    auto& slots = ConsumerManager::shared()->slots;
    slots.resize(5);
    // Neither slot brings anybody: the card of the first is not owned, and the fifth does not
    // count even with an owned card. Once the fourth slot holds that card, each call brings a
    // guest with the card's skill.
    slots[0].cardUuid = "sold", slots[4].cardUuid = "1";
    EXPECT_EQ(come(&GameFloor::createConsumer), 0);
    slots[3].cardUuid = "1";
    ASSERT_EQ(come(&GameFloor::createConsumer), 100);
    EXPECT_EQ(shop.guests[0].figure->skill1, 3);
}

TEST_F(StoreysTest, ThePlayerWalksWhereThereIsRoomAndIsOnOneStoreyOnly) {
    Storeys& storeys = build({1, 2});
    PlayerFigure& player = storeys.player;
    // Two cells wide, the table also covers (8, 1), so the first walk below must not even begin.
    place("table", {7, 1}).width = 2;
    player.loadUserAvatar();
    EXPECT_EQ(player.figure()->position(), (Vec2{670, 0}));

    player.goTo(*storeys.at(1), {8, 1});
    EXPECT_FALSE(player.figure()->acting());
    player.goTo(*storeys.at(1), {8, 3});
    pass(1.5f);
    // The goal changes after 1.5 seconds, and the figure must end at the new one, not at (8, 3).
    player.goTo(*storeys.at(1), {9, 2});
    pass(7);
    EXPECT_LT(length(player.figure()->position() - Cell{9, 2}.walkPoint()), 0.01f);

    // The reference keeps the old figure alive, so that it can still be asked for its parent after
    // the change of storey.
    const Ref<Person> before = player.figure();
    player.goTo(*storeys.at(2), {7, 0});
    EXPECT_EQ(player.storey(), storeys.at(2));
    EXPECT_FALSE(before->parent());
}

TEST_F(StoreysTest, ThePlayerCarriesAFriendsGreetingAndDropsAStrangers) {
    Storeys& storeys = build({1});
    PlayerFigure& player = storeys.player;
    FriendData albert;
    albert.friendId = "npc";
    FriendDataManager::shared()->addFriendData_All(albert);
    StoreVal::shared()->setUIText("npc_albert", "Albert");
    // The order matters, since each walk takes up one greeting: the first finds the stranger's and
    // has it deleted, the second shows the friend's, and the third leaves that bubble as it is.
    for (const char* from : {"stranger", "npc"})
        Cabinet::shared()->insert_interaction_data({.uuid = from,
                                                    .from_id = from,
                                                    .user_id = "7",
                                                    .type = interactionGreeting,
                                                    .content = "1",
                                                    .message = from});

    player.goTo(*storeys.at(1), {7, 0});
    EXPECT_FALSE(player.greetingBubble());
    EXPECT_THAT(sent(), ElementsAre("delete_interaction? uuid=stranger"));
    player.goTo(*storeys.at(1), {8, 0});
    const Node* bubble = player.greetingBubble();
    EXPECT_EQ(player.greetingUuid(), "npc");
    // The name must be the bubble's last child; the cast to a reference throws if that child is no
    // Label.
    EXPECT_EQ(dynamic_cast<Label&>(*bubble->children().back()).text(), "Albert");
    player.goTo(*storeys.at(1), {10, 0});
    EXPECT_TRUE(bubble && player.greetingBubble() == bubble);
}

TEST_F(StoreysTest, TheRoofGrowsWithTheLevelAndKeepsItsButton) {
    for (const auto& [level, stage] :
         {std::pair{1, 1}, {2, 2}, {3, 2}, {8, 4}, {9, 5}, {26, 9}, {27, 10}, {50, 10}})
        EXPECT_EQ(roofStage(level), stage) << level;

    // Level 8 has stage 4 and level 9 stage 5, so this one step up must furnish the roof anew.
    StoreVal::shared()->Level = 8;
    Storeys& storeys = build({1});
    const size_t things = storeys.roof()->objectLayer()->childCount();
    StoreVal::shared()->Level = 9;
    storeys.levelChanged();
    // Two benches go, a table and two chairs come.
    EXPECT_EQ(storeys.roof()->objectLayer()->childCount(), things + 1);
    // The button of storey 1 hangs on the roof here and must outlive the exchange of the roof's
    // things.
    EXPECT_TRUE(storeys.startButtonOf(1)->inScene());
}

} // namespace
