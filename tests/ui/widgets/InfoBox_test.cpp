/*
 * Fills boxes through their builders, answers them by tap or back key and checks what an answer
 * leaves behind: modes and screens noted by the building, requests, the diamonds left. A box that
 * is looked at after its answer is held by a Ref, because answering takes it off the display.
 * Texts, diamonds and interaction records live in shared objects, so the tests put in what they
 * need before a box is filled.
 */
#include "Classes/ui/widgets/InfoBox.h"

#include "Classes/data/records/InterActionDataManager.h"
#include "tests/ui/Screen.h"

using namespace engine;

namespace {

struct InfoBoxTest : ScreenTest {
    // On the display, filled by a builder.
    InfoBox* open(const std::function<void(InfoBox&)>& fill) {
        InfoBox* box = InfoBox::create();
        fill(*box);
        building->hud->add(box);
        return box;
    }
    // Walks the tree depth first, a node's own text before those of its children. Nodes without
    // text leave no separator: "poor", an empty node and "yes" give "poor|yes".
    static std::string textsOf(const Node& node) {
        std::string texts(node.text());
        for (const auto& child : node.children()) {
            const std::string below = textsOf(*child);
            texts += (texts.empty() || below.empty() ? "" : "|") + below;
        }
        return texts;
    }
};

} // namespace

TEST_F(InfoBoxTest, an_answer_ends_the_mode_of_a_screen_but_neither_decorating_nor_setting_out_food) {
    const struct {
        const char* what;
        std::function<void(InfoBox&)> fill;
        Vec2 button;
        int before;
        // The modes the building is told after the answer, in order. What was set before decides:
        // two from modeBuilding, one from modePopup, none while decorating or setting out food,
        // which must go on undisturbed.
        std::vector<int> modes;
    } cases[] = {
        {"a notice", [](auto& box) { box.SetUI_Card_Over(); }, loneButton, modeBuilding, {3, 1}},
        {"a question", [](auto& box) { box.SetUI_Gold(); }, cancelButton, modeBuilding, {3, 1}},
        {"the prize's button stands lower",
         [](auto& box) { box.SetUI_MyShopResult_Overlap(true); },
         {640, 185},
         modeBuilding,
         {3, 1}},
        {"a popup has just gone", [](auto& box) { box.SetUI_Cash(); }, cancelButton, modePopup, {1}},
        {"decorating", [](auto& box) { box.SetUI_Gold(); }, confirmButton, modeInterior, {}},
        {"setting out food", [](auto& box) { box.SetUI_ingredient(); }, cancelButton, modeDisplay, {}},
    };
    for (const auto& c : cases) {
        building->modes.clear();
        // Set before the box opens, so that it finds the building in the mode of the case.
        building->touchGate.setMode(c.before);
        const Ref<InfoBox> box = &InfoBox::over(*building);
        c.fill(*box);
        tap(c.button);
        EXPECT_FALSE(box->parent()) << c.what;
        EXPECT_EQ(building->modes, c.modes) << c.what;
    }
}

TEST_F(InfoBoxTest, texts_hold_their_prices_and_line_breaks) {
    const std::pair<const char*, const char*> texts[] = {{"general_confirm", "yes"},
                                                         {"general_cancel", "no"},
                                                         {"general_lack_gold", "a_b__c"},
                                                         {"general_game_exit", "leave"},
                                                         {"general_exit_notice", "a_b"},
                                                         {"general_use_gold", "@@@Gold."},
                                                         {"general_use_diamond", "@@@ Diamonds."},
                                                         {"general_no_gold", "poor"},
                                                         {"building_add_complete", "new"},
                                                         {"building_extend_complete", "wide"},
                                                         {"luxury_refresh", "fresh"},
                                                         {"luxury_notice_refresh", "all"}};
    for (const auto& [tag, text] : texts) StoreVal::shared()->setUIText(tag, text);
    const struct {
        std::function<void(InfoBox&)> fill;
        const char* shown;
    } cases[] = {
        {[](auto& box) { box.SetUI_Gold(); }, "poor|a\nb\n\nc|yes|no"},
        {[](auto& box) { box.SetUI_End(); }, "leave|a\nb|yes|no"},
        {[](auto& box) { box.SetUI_Cash(12); }, "yes|12|Diamonds.\nnew|yes|no"},
        {[](auto& box) { box.setFloor(5), box.SetUI_Cash(12); }, "yes|12|Diamonds.\nwide|yes|no"},
        {[](auto& box) { box.SetUI_Refresh(true); }, "fresh|10000|Gold.\nall|yes|no"},
        {[](auto& box) { box.SetUI_Refresh(false); }, "fresh|5|Diamonds.\nall|yes|no"},
        {[](auto& box) { box.setUI_getItem("gift", "for you", 25, 1); }, "gift|for you|x1|yes"},
    };
    for (const auto& [fill, shown] : cases) {
        InfoBox* box = open(fill);
        EXPECT_EQ(textsOf(*box), shown);
        box->remove();
    }
}

TEST_F(InfoBoxTest, the_player_may_leave_the_game) {
    const Ref<InfoBox> question = open([](auto& box) { box.SetUI_End(); });
    // Going back answers "no": the box closes and the game runs on.
    back();
    EXPECT_FALSE(question->parent());
    EXPECT_FALSE(loop().quitting());
    open([](auto& box) { box.SetUI_End(); });
    tap(confirmButton);
    EXPECT_TRUE(loop().quitting());
}

TEST_F(InfoBoxTest, a_yes_leads_to_where_the_lack_is_mended) {
    InfoBox* box = open([](InfoBox& question) { question.SetUI_Cash(); });
    // A disabled button swallows the tap without answering, so the box stays until it is
    // cancelled, and cancelling opens no screen.
    box->setConfirmButtonEnabled(false);
    tap(confirmButton);
    EXPECT_TRUE(box->parent());
    tap(cancelButton);
    EXPECT_TRUE(building->opened.empty());
    open([](InfoBox& question) { question.SetUI_Cash(); });
    tap(confirmButton);
    ASSERT_EQ(building->opened.size(), 1u);
    const auto& shop = std::get<screen::Shop>(building->opened.front());
    // Without a price the box tells of a lack of diamonds, and "yes" leads straight to the tab
    // that sells them.
    EXPECT_EQ(std::pair(shop.page, shop.tab), std::pair(ShopPageId::charge, int(screen::Shop::diamonds)));
}

TEST_F(InfoBoxTest, paying_finishes_the_work_that_was_asked_about) {
    const InterActionData storey{
        .uuid = "new", .user_id = "7", .type = interactionNewFloor, .flag = 1, .message = "61"};
    // An extension of another floor. For floor 5 the record with message "52" is wanted, whose
    // first digit agrees, and not this one with "49".
    const InterActionData other{
        .uuid = "other", .user_id = "7", .type = interactionExtension, .flag = 1, .message = "49"};
    const InterActionData extension{
        .uuid = "wide", .user_id = "7", .type = interactionExtension, .flag = 1, .message = "52"};
    const struct {
        const char* what;
        int floor, diamonds, left;
        const char* finished;
        bool lacks;
    } cases[] = {
        {"an extension, also while a storey is being built", 5, 13, 1, "wide", false},
        {"a new storey", 0, 13, 1, "new", false},
        {"nothing under way", 6, 13, 13, "", false},
        {"the last diamond can't be spent", 5, 12, 12, "", true},
    };
    for (const auto& c : cases) {
        auto* records = InterActionDataManager::shared();
        InterActionDataManager::deleteInstance();
        // Neither the first record nor the first extension is the right one for floor 5, so both
        // type and floor have to be compared.
        for (const auto& record : {storey, other, extension}) records->addData(record);
        StoreVal::shared()->Cash = c.diamonds;
        const Ref<InfoBox> box = open([&](InfoBox& question) {
            question.setFloor(c.floor);
            question.SetUI_Cash(12);
        });
        // Drops the requests sent so far, to leave those that the tap causes.
        sent();
        pass(0.5); // or it would be a double tap
        tap(confirmButton);
        EXPECT_EQ(StoreVal::shared()->Cash, c.left) << c.what;
        EXPECT_FALSE(box->parent()) << c.what;
        // The flag serves as a number here: one box remains in the hud if diamonds are lacking,
        // otherwise none.
        EXPECT_EQ(building->hud->childCount(), c.lacks) << c.what;
        const std::string request = "update_interaction? uuid=" + std::string(c.finished) + " content=0";
        EXPECT_EQ(std::ranges::count(sent(), request), *c.finished ? 1 : 0) << c.what;
        building->hud->removeAll();
    }
}

TEST_F(InfoBoxTest, the_second_tap_of_a_double_tap_answers_none_that_has_just_opened_or_been_uncovered) {
    const auto question = [](InfoBox& box) { box.SetUI_minigame(); };
    const struct {
        const char* what;
        int taps;
        float pause;
        Vec2 last; // the place of the last tap
        bool answered;
    } cases[] = {
        {"at once", 1, 0.1f, confirmButton, false},
        {"a third one, too", 2, 0.3f, confirmButton, false},
        {"but not for ever", 5, 0.3f, confirmButton, true},
        {"0.4 s later", 1, 0.4f, confirmButton, true},
        {"another finger", 1, 0.1f, confirmButton + Vec2{-40, 0}, true},
    };
    for (const auto& c : cases)
        for (const bool uncovered : {false, true}) {
            Ref<InfoBox> box;
            // In the uncovered case the tested box lies below from the start, and the first tap
            // takes away the one above it. In the other case it opens after that tap.
            if (uncovered) box = open(question);
            open(question);
            // Separates the first tap from those of the previous case, which would otherwise make
            // it part of a double tap.
            pass(1);
            tap(confirmButton);
            if (!box) box = open(question);
            // Starts at 1 because the first tap has been made already.
            for (int i = 1; i < c.taps; ++i) pass(c.pause), tap(confirmButton);
            pass(c.pause);
            tap(c.last);
            EXPECT_EQ(!box->parent(), c.answered) << c.what << (uncovered ? ", uncovered" : ", opened");
            building->hud->removeAll();
        }
}
