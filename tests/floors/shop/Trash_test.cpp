/*
 * Covers litter and what people do about it: it falls by the clock and for the time away, the
 * owner sweeps it for pay, and friends leave a mark that must be thanked before it goes. Helpers
 * and greetings are put in as interaction records and answered by taps, and the requests sent show
 * how each record was settled. The last two tests turn to the player's figure and to the clerk
 * behind the counter.
 */
#include "Classes/floors/shop/Trash.h"

#include "Classes/data/records/FriendDataManager.h"
#include "Classes/floors/FigureTaps.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "tests/floors/shop/Peopled.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct TrashTest : PeopledTest {
    Trash& trash = shop.trash();

    // From one of two friends, or from a stranger.
    static void helped(int type, const std::string& from, const std::string& message) {
        FriendData user;
        user.friendId = from;
        // Being in the friend list is all that sets a friend apart. The record takes the sender's
        // name as its uuid, so it can be found by name.
        if (from != "stranger") FriendDataManager::shared()->addFriendData_All(user);
        Cabinet::shared()->insert_interaction_data({from, from, "7", type, 0, "1", message});
    }
};

TEST_F(TrashTest, FallsOnFreeCellsByTheClockAndForTheTimeAway) {
    // Half an hour must be exceeded before the first piece falls, and even a whole day brings no
    // more than five.
    for (const auto& [away, pieces] : {std::pair{1800, 0}, {1801, 1}, {3600, 2}, {86400, 5}}) {
        trash.TrashClear();
        player.LastLoginTime = now - away;
        trash.createTrash_login();
        EXPECT_EQ(trash.pieces().size(), size_t(pieces)) << away;
    }
    placeSeat(5);
    trash.TrashClear();
    trash.lay({6, 1});
    // Six columns by five rows, less the table, the chair and the piece just laid.
    EXPECT_EQ(trash.trashCheck().size(), 6u * 5 - 3);
    for (const auto& [seconds, pieces] :
         {std::pair{30.0f, 1}, {0.1f, 2}, {29.0f, 2}, {99, 3}, {31, 4}, {31, 5}, {31, 5}}) {
        shop.trashtick(seconds);
        trash.createTrash();
        EXPECT_EQ(trash.pieces().size(), size_t(pieces)) << seconds;
    }
}

TEST_F(TrashTest, ATapSweepsItUpAndPaysByTheExtension) {
    shop.setExtending("3");
    player.eventState = 5;
    // Kept as a copy, so the sprite can still be asked for its parent after the sweep has dropped
    // the piece from the list.
    const Trash::Piece piece = trash.lay({4, 1});
    EXPECT_EQ(piece.sprite->position(), Vec2(510, 21));
    // 67 above the piece, though its picture is 60 high: the tappable area is larger than the
    // picture.
    tapAt({510 + 32 + 19, 21 + 48 + 19});
    const int pay = player.getWeekMoney(1);
    // The pay is drawn from a range, so the quest is compared with what was really paid.
    EXPECT_TRUE(pay >= 17 && pay <= 21) << pay;
    EXPECT_THAT(questEvents(), testing::IsSupersetOf(std::vector<std::string>{
                                   "551215+" + std::to_string(pay), "550310+1",
                                   std::to_string(550310 + piece.picture) + "+1", "550399+1"}));
    EXPECT_THAT(sent(), testing::Contains("update_event_cleanup? user_id=7 cleaning=1"));
    EXPECT_EQ(building->storeys().playerFigure()->position(), Vec2(560, 21));
    pass(1.1f);
    EXPECT_FALSE(piece.sprite->parent());
}

TEST_F(TrashTest, HelpersAreThankedOneAfterTheOtherBeforeTheirMarkIsSwept) {
    // The message names the storey, so this help belongs to another floor and must not show up
    // here.
    helped(interactionHelpTrash, "upstairs", "2");
    for (const char* from : {"mina", "stranger", "jun"}) helped(interactionHelpTrash, from, "1");
    shop.tick(0.1f), shop.tick(0.1f);
    // Three helps on this storey share a single mark.
    ASSERT_EQ(trash.pieces().size(), 1u);
    const Vec2 mark = trash.pieces()[0].sprite->position();
    tapAt(mark + Vec2{0, 90}), tapAt(mark);
    // Two taps thank the two friends. The stranger gets no thanks, and the record is deleted. Only
    // the third tap removes the mark, and it pays nothing.
    EXPECT_THAT(sent(), testing::IsSupersetOf({"update_interaction? uuid=mina flag=3",
                                               "delete_interaction? uuid=stranger",
                                               "update_interaction? uuid=jun flag=3"}));
    EXPECT_EQ(player.getWeekMoney(1), 0);
    tapAt(mark);
    EXPECT_THAT(trash.pieces(), IsEmpty());
}

TEST_F(TrashTest, AVisitorSweepsOnlyWhileHelpsAreLeft) {
    session().isOwner = false;
    session().helpCount = 1;
    const Vec2 first = trash.lay({6, 1}).sprite->position() + Vec2{0, 9};
    tapAt(first); // no friend
    EXPECT_THAT(sent(), IsEmpty());
    session().canHelp = true;
    tapAt(first);
    EXPECT_THAT(sent(), testing::Contains(testing::HasSubstr("type=7 flag=2")));
    // The help is sent, but the piece stays and gets a bubble. With the only help used up, another
    // tap sends nothing.
    ASSERT_EQ(trash.pieces().size(), 1u);
    EXPECT_TRUE(trash.pieces()[0].bubble);
    tapAt(trash.pieces()[0].sprite->position());
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(TrashTest, TheFigureWalksToTheFloorAndItsGreetingsAreTakenInTurn) {
    EXPECT_EQ(floorCellAt({1150, 90}, 0), Cell(9, 5));
    // Rows are 18 high, so 10 lies in row 0, 90 in row 5 and 175 in row 9. The left edge leans to
    // the right on its way up: 650 is on the floor at height 10 but beside it at 30.
    EXPECT_EQ(floorCellAt({650, 10}, 0), Cell(6, 0));
    EXPECT_EQ(floorCellAt({2150, 175}, 6), Cell(17, 9));
    for (const Vec2 beside : {Vec2{650, 30}, {1150, 180}, {1000, 90}, {1500, 100}})
        EXPECT_FALSE(floorCellAt(beside, 0));

    for (const char* from : {"mina", "stranger", "jun"}) helped(interactionGreeting, from, from);
    const PlayerFigure& figure = building->storeys().player;
    tapAt({1150, 90});
    // The stranger's greeting is passed over, and the bubble goes once both friends are answered.
    for (const char* from : {"mina", "jun"}) {
        EXPECT_EQ(figure.greetingUuid(), from);
        tapAt(figure.figure()->position() + Vec2{0, 189});
        EXPECT_EQ(interactions::find(from)->flag, 3);
    }
    EXPECT_FALSE(figure.greetingBubble());
}

TEST_F(TrashTest, TheClerkFollowsTheSellersCardAndALostCardFreesItsSlot) {
    const auto clerk = [](GameFloor& in) { return in.objectLayer()->child<Person>(Furnishing::clerkTag); };
    FloorData& record = FloorDataManager::shared()->floors[0];
    own("seller").gender = 2;
    record.shop_card_id = "seller";
    shop.checkUsableItem();
    EXPECT_EQ(clerk(shop)->gender, 2);

    record.shop_card_id = "lost";
    record.vozazi_card_id = "seller";
    building->storeys().setStand(record);
    // Looked up through the building again, so the check holds for whichever floor stands there
    // now. Without a card the clerk falls back to gender 1.
    EXPECT_EQ(clerk(*building->storeys().at(1))->gender, 1);
    // "0" marks the emptied slot, and the card in the other slot keeps its place.
    EXPECT_EQ(record.shop_card_id + record.vozazi_card_id, "0seller");
    EXPECT_THAT(sent(), ElementsAre("update_user_card? uuid=lost used=0",
                                    "update_floor? user_id=7 floor_num=1 card_id1=0"));
}

} // namespace
