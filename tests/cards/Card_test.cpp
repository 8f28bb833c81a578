#include "Classes/cards/CardView.h"
#include "Classes/cards/FoodRows.h"
#include "Classes/data/records/CardManager.h"
#include "engine/scene/Label.h"
#include "engine/scene/ScrollView.h"
#include "server/Checkout.h"
#include "tests/avatar/Figures.h"

using namespace engine;

namespace {

// "350 [doughnut 313] 325 -" are three rows, the first one with its icon, the last one left out; "235 ~258"
// has a line above it.
std::string written(const std::array<FoodRow, 7>& rows) {
    std::string text;
    for (const FoodRow& row : rows) {
        if (!text.empty()) text += ' ';
        text += row.food ? std::to_string(row.y) : "-";
        if (row.lineY) text += " ~" + std::to_string(row.lineY);
        if (row.icon.empty()) continue;
        // Drops six characters in front and four behind, so a picture name of 18 characters leaves
        // the 8 of "doughnut".
        const std::string_view kind = row.icon.substr(6, row.icon.size() - 10);
        text += " [" + std::string(kind) + " " + std::to_string(row.iconY) + "]";
    }
    return text;
}

TEST(FoodRows, kinds_stand_apart_with_their_icons) {
    // The borders of a kind lie at the half thousands: 501 has the doughnut's icon but 500 has
    // none, 4499 still counts as toast and 4500 does not. An empty place shows no food yet keeps
    // its room among the rows.
    const struct {
        std::array<int, 7> groups; // ids without their leading digits
        const char* rows;
        // Set for one case, where the whole block sits 20 higher on a copy: 330 in place of 310,
        // and so on down.
        const char* copy = nullptr; // where it differs
    } cases[] = {
        {{1001, 1002, 1003, 1004, 1005, 1006, 1007}, "350 [doughnut 313] 325 300 265 240 215 190"},
        {{1001, 1002, 1003, 2001}, "330 [doughnut 300] 305 280 235 ~258 [kb 210] - - -"},
        {{1001, 1002}, "320 [doughnut 290] 295 - - - - -"},
        {{1001, 1002, 2001}, "310 [doughnut 273] 285 260 - - - -", "330 [doughnut 293] 305 280 - - - -"},
        {{3001, 0, 3003, 3004, 3005}, "340 [sushi 310] - 290 265 240 - -"},
        {{1001, 1002, 1003, 1004, 1005}, "340 [doughnut 303] 315 290 265 240 - -"},
        {{1001, 1002, 1003, 2001, 2002}, "330 [doughnut 300] 305 280 235 ~258 [kb 210] 210 - -"},
        {{1001, 1002, 1003, 1004, 3001}, "350 [doughnut 313] 325 300 265 230 ~248 [sushi 202] - -"},
        {{1001, 1002, 1003, 2001, 3001},
         "330 [doughnut 300] 305 280 235 ~258 [kb 235] 200 ~230 [sushi 180] - -"},
        {{1001, 1002, 1003, 0, 2001}, "330 [doughnut 300] 305 280 - 220 ~250 [kb 200] - -"},
        {{1001, 1002, 1003, 4001, 4002, 4003, 4004},
         "340 [doughnut 310] 315 290 250 ~268 [toast 210] 225 200 175"},
        {{1001, 1002, 1003, 1004, 3001, 3002, 3003},
         "340 [doughnut 303] 315 290 265 230 ~248 [sushi 202] 205 180"},
        {{500, 0, 1100, 1200, 1301}, "340 - 290 265 230 ~248 [doughnut 200] - -"}, // 100 apart is no break
        {{4499, 0, 0, 0, 0, 0, 4500}, "340 [toast 310] - - - - - 190"},
        {{1500}, "320 - - - - - -"},
        {{501}, "320 [doughnut 290] - - - - - -"},
    };
    for (const auto& c : cases) {
        std::array<int, 7> foods{};
        // An empty place must stay 0, as adding the leading digits would make a food of it.
        for (int i = 0; i < 7; ++i) foods[i] = c.groups[i] ? 2100000 + c.groups[i] : 0;
        EXPECT_EQ(written(foodRows(foods, false)), c.rows);
        EXPECT_EQ(written(foodRows(foods, true)), c.copy ? c.copy : c.rows);
    }
    // The result is not looked at. Neighbours this far apart overflow an int when subtracted
    // plainly, so the call is there to show that extreme ids are coped with.
    foodRows({INT_MIN, INT_MAX, INT_MIN, INT_MAX, INT_MIN, INT_MAX, INT_MIN},
             false); // whatever a server sends
}

struct CardTest : FigureTest {
    CardTest() {
        pictures().addStandIns(*files().read(inCheckout("resources/pictures/cards.txt")), "cards.txt");
        pictures().loadAtlas("Card/CardLayout/CardAtlas.plist");
        for (const auto& [tag, text] : {std::pair{"general_pulling", "pulls"},
                                        {"general_spending", "spends"},
                                        {"general_store", "shop"},
                                        {"general_vozazi", "game"},
                                        {"card_recipe", "foods"},
                                        {"card_used", "in use"},
                                        {"card_skill6", "sells"},
                                        {"card_skill11", "slow"},
                                        {"card_of_month_effect", "a_month"}})
            StoreVal::shared()->setUIText(tag, text);
        // Makes the effect of the card of the month easy to see in the figures: 80 becomes 120.
        StoreVal::shared()->cardOfMonthMultiplier = 1.5f;
        // The sample card also names attribute 2101002, which is left out here on purpose: its
        // title then comes out empty and its value as (0).
        CardManager::shared()->attributes = {{.id = 1001001, .title = "bowls"},
                                             {.id = 2101001, .title = "ring", .baseValue = 2}};
    }

    static Card card(int grade = 1) {
        Card card;
        card.uuid = "7";
        card.cardId = 1001;
        card.name = "Ann";
        card.gender = 2;
        card.hair = "hair_101", card.top = "top_101", card.bottoms = "bottoms_101", card.shoes = "shoes_101";
        card.grade = grade;
        // The back shows pulling and its bonus as one sum, 120 + 15 = 135.
        card.pulling = 120, card.pullingBonus = 15, card.spending = 80;
        card.titleAttribute = 1001001;
        card.attributeSlots = {2101001, 2101002};
        return card;
    }
    // All labels that show, in drawing order.
    static std::vector<Label*> labels(const Node& node) {
        std::vector<Label*> found;
        for (const auto& child : node.children()) {
            // A hidden node is skipped with everything below it, as its children do not show
            // either.
            if (!child->visible()) continue;
            // The label itself comes before those inside it, so the order is that of a walk from
            // parent to child.
            if (auto* label = dynamic_cast<Label*>(child.get())) found.push_back(label);
            std::ranges::copy(labels(*child), std::back_inserter(found));
        }
        return found;
    }
    static std::vector<std::string> texts(const Node& node) {
        std::vector<std::string> found;
        for (const Label* label : labels(node)) found.emplace_back(label->text());
        return found;
    }
    static int stars(const Node& front) {
        int count = 0;
        while (front.child(1001 + count)) ++count;
        return count;
    }
};

TEST_F(CardTest, each_grade_has_its_frames_and_an_unknown_one_those_of_the_first) {
    // 103 and 104 get the frames of gold and VIP, while 0, 6 and negative grades fall back to the
    // first.
    const std::pair<int, const char*> grades[] = {{1, "Normal"}, {2, "Silver"}, {103, "Gold"},
                                                  {104, "VIP"},  {5, "Royal"},  {0, "Normal"},
                                                  {6, "Normal"}, {-7, "Normal"}};
    for (const auto& [grade, name] : grades) {
        const std::string picture = name;
        EXPECT_EQ(cloneFrontPlane(card(grade))->picture().picture,
                  pictures().frame(picture + "_F.png").picture);
        EXPECT_EQ(cloneBackPlane(card(grade))->picture().picture,
                  pictures().frame(picture + "_B.png").picture);
    }
    // Without the atlas the plane is still made, but with no size.
    pictures().unloadAtlas("Card/CardLayout/CardAtlas.plist");
    EXPECT_EQ(cloneFrontPlane(card())->size(), Size());
}

TEST_F(CardTest, the_front_has_a_star_for_each_level) {
    Card one = card();
    // Five stars are the most, however high the level; the largest int checks that the loop is
    // bounded by the cap and not by the level.
    for (const auto& [level, count] : {std::pair{0, 0}, {3, 3}, {5, 5}, {INT_MAX, 5}}) {
        one.strengthenNum = level;
        const Node* front = cloneFrontPlane(one);
        EXPECT_EQ(stars(*front), count);
        EXPECT_THAT(texts(*front), testing::ElementsAre("Ann"));
        if (count == 5) {
            EXPECT_EQ(front->child(1005)->position(), (Vec2{308, 150}));
        }
    }
}

TEST_F(CardTest, the_back_says_what_the_card_is_worth) {
    using testing::ElementsAre;
    Card one = card();
    EXPECT_THAT(texts(*cloneBackPlane(one)),
                ElementsAre("Ann", "pulls 135", "spends 80", "bowls", "foods", "ring", "(2)", "", "(0)"));
    one.skillId = 11;
    one.strengthenNum = 3;
    one.isCardOfMonth = true;
    // 135 times 1.5 is 202.5 and shows as 202, so the fraction is cut off. The underscore in the
    // text for the month becomes a line break.
    EXPECT_THAT(texts(*cloneBackPlane(one)),
                ElementsAre("Ann", "pulls 202", "spends 120", "bowls", "foods", "ring", "(4)", "", "(0)",
                            "slow", "game", "a\nmonth"));
    EXPECT_THAT(texts(*cloneFrontPlane(one)), ElementsAre("Ann", "a\nmonth"));
    one.skillId = 6;
    one.isCardOfMonth = false;
    // Without attributes their lines vanish altogether. The level is still 3, yet pulling is back
    // at 135, so the rise above came from the month and not from the level.
    one.attributeSlots = {};
    EXPECT_THAT(texts(*cloneBackPlane(one)),
                ElementsAre("Ann", "pulls 135", "spends 80", "bowls", "foods", "sells", "shop"));
}

TEST_F(CardTest, a_copy_of_a_card_without_a_guest_is_laid_out_differently) {
    const struct {
        int cardId;
        CardSide side;
        float nameSize, nameY, headingX;
    } cases[] = {{1000, CardSide::OfView, 32, 515, 94},
                 {1000, CardSide::Copy, 38, 521, 88},
                 {1001, CardSide::OfView, 38, 521, 94},
                 {1001, CardSide::Copy, 38, 521, 94}};
    for (const auto& c : cases) {
        Card one = card();
        one.cardId = c.cardId;
        // Gives the back a skill, so that the last label found is the heading whose position is
        // compared.
        one.skillId = 6;
        const auto found = labels(*makeBackPlane(one, c.side));
        EXPECT_EQ(found.front()->fontSize(), c.nameSize);
        EXPECT_EQ(found.front()->position().y, c.nameY);
        EXPECT_EQ(found.back()->position().x, c.headingX);
    }
}

TEST_F(CardTest, a_long_name_gets_smaller_to_fit) {
    Card one = card();
    one.name = "Bartholomew the Unpronounceable";
    for (Sprite* plane : {cloneFrontPlane(one), cloneBackPlane(one)}) {
        // The name is the first label on either side. Its box is measured as shown, so it has to
        // lie between the plane's edges whatever font size was chosen.
        const Rect name = labels(*plane).front()->box();
        EXPECT_GT(name.left(), 0);
        EXPECT_LT(name.right(), plane->size().w);
    }
}

TEST_F(CardTest, a_list_builds_only_the_sides_that_come_into_view) {
    const Ref<Scene> scene = make<Scene>();
    loop().show(scene);
    auto* list = make<ScrollView>(Size{1280, 720}, nullptr, ScrollView::Axis::Vertical);
    // Room for 100 views at 600 each.
    list->setContentSize({1280, 60000});
    // Plain pointers for looking at the views; the list's content holds them as children.
    std::vector<CardView*> views;
    for (int i = 0; i < 100; ++i) {
        views.push_back(make<CardView>(card()));
        views.back()->setPosition(0, 600 * static_cast<float>(i) + 5);
        list->content()->add(views.back());
    }
    scene->add(list);
    const auto built = [&] {
        return std::ranges::count_if(views, [](auto* view) { return view->childCount() > 0; });
    };
    loop().frame();
    // The window is 720 high, so the views at 5 and 605 reach into it and the one at 1205 does
    // not.
    EXPECT_EQ(built(), 2);

    list->setOffset({0, -30000});
    loop().frame();
    // Now the views at 30005 and 30605 are in sight, numbers 50 and 51. The first two keep what
    // they have built, which makes four.
    EXPECT_EQ(built(), 4);

    CardView& seen = *views[50];
    seen.turnCard(true);
    // Turning does not build the back at once. That waits for the next frame, and until then the
    // front is the single child.
    EXPECT_EQ(seen.childCount(), 1u);
    loop().frame();
    EXPECT_EQ(seen.childCount(), 2u);
    EXPECT_FALSE(seen.frontPlane()->visible());
    EXPECT_TRUE(seen.backPlane()->visible());
    // Both sides exist by now, so turning back takes effect without a frame.
    seen.turnCard(false);
    EXPECT_TRUE(seen.frontPlane()->visible());
    EXPECT_FALSE(seen.backPlane()->visible());

    // A hidden view waits until it shows.
    CardView& hidden = *views[51];
    // Number 51 had its front built already. A new card throws that away, and being hidden keeps
    // the view empty until it shows again.
    hidden.setPlane(card());
    hidden.setVisible(false);
    loop().frame();
    EXPECT_EQ(hidden.childCount(), 0u);
    hidden.setVisible(true);
    loop().frame();
    EXPECT_EQ(hidden.childCount(), 1u);
}

TEST_F(CardTest, a_view_shows_the_changed_card_and_keeps_its_marks) {
    CardManager::shared()->addCardData(card());
    // An unknown id and an index past the end both give nothing, which callers have to check for.
    EXPECT_FALSE(cloneCard_uId("8"));
    EXPECT_FALSE(cloneCard_Index(1));
    EXPECT_EQ(cloneCard_Index(0)->card(), card());

    const Ref<CardView> view = cloneCard_uId("7");
    view->showNewMark(true);
    view->showUsedMark(true);
    // No frame has run since the view was made, yet its front can already be looked at.
    EXPECT_EQ(stars(*view->frontPlane()), 0);
    EXPECT_TRUE(view->frontPlane()->child("new")->visible());
    EXPECT_THAT(texts(*view), testing::ElementsAre("Ann", "in use"));

    // The first number is the new level, which the two stars below confirm.
    CardManager::shared()->setCard("7", 2, 0, 3, 0);
    // The manager's change does not reach the view by itself; it has to be handed the card again.
    // The front is then rebuilt, and the mark for a new card must be put back on it.
    view->setPlane(*CardManager::shared()->getCard_uId("7"));
    EXPECT_EQ(stars(*view->frontPlane()), 2);
    EXPECT_TRUE(view->frontPlane()->child("new")->visible());
    // One front and the mark for a card in use: neither a leftover of the old front nor a second
    // mark may remain.
    EXPECT_EQ(view->childCount(), 2u);

    view->showNewMark(false);
    view->showUsedMark(false);
    EXPECT_FALSE(view->frontPlane()->child("new")->visible());
    EXPECT_THAT(texts(*view), testing::ElementsAre("Ann"));
}

} // namespace
