/*
 * Drives the loading of a building against test servers and checks which requests go out, in which
 * order, and what becomes of the building when one goes wrong. Two tables hold the expected
 * chains, one for the player's own building and one for a visit. A test first tells the servers
 * how to misbehave, then opens a scene whose cover hides the building, lets time pass frame by
 * frame until the cover is gone, and compares what the servers saw since that opening with the
 * tables. A second start goes through openWithCache, which leaves stored answers in place.
 */
#include "Classes/BuildingScene.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Badges.h"
#include "Classes/data/rules/SeasonalEvents.h"
#include "Classes/data/rules/Session.h"
#include "Classes/minigames/cooking/Result.h"
#include "Classes/minigames/cooking/Round.h"
#include "Classes/ui/widgets/DebugBox.h"
#include "desktop/Program.h"
#include "engine/scene/Label.h"
#include "tests/data/Game.h"

using namespace engine;
using namespace testing;

namespace {

// A request that its chain waits for, and the percentage that shows meanwhile.
struct Step {
    std::string request;
    // Compared for the player's own chain alone, so the steps of a visit leave it at 0.
    int percent = 0;
    bool cached = false; // at a second start
    // Cuts at the question mark, so "shop_info? lang=en" gives "shop_info", the name by which the
    // servers are told what to fail, delay or leave unanswered.
    std::string operation() const { return request.substr(0, request.find('?')); }
    // Without these there is no game; whatever else has failed once is asked for again.
    bool needed() const {
        static const std::set<std::string> needed{
            "shop_info", "user_login",      "interaction",    "get_quest_name", "get_quest_cond",
            "card_attr", "get_quest_story", "get_script_str", "user_info",      "user_card",
            "floor",     "get_customer",    "inventory_all"};
        return needed.contains(operation());
    }
};

// The order matters, as the tests compare it line by line. Of the twenty steps eight are needed
// and nine are cached.
const std::vector<Step> ownSteps = {
    {"get_time_stamp?"},
    {"get_version_check?"},
    {"get_ui_text? lang=en", 0, true},
    {"get_daily_reset? user_id=veteran", 5},
    {"get_card_nickname? lang=en", 10, true},
    {"friends_info? user_id=veteran", 15},
    {"get_attend_check? user_id=veteran", 21},
    {"shop_info? lang=en", 26},
    {"user_login? user_id=veteran lang=en", 31},
    {"get_subscription_status? user_id=veteran", 36},
    {"collection_card?", 36, true},
    {"get_collection? user_id=veteran", 42},
    {"ranking_info? user_id=veteran", 52},
    {"interaction? user_id=veteran send_log=AAA lotype=1", 57},
    {"get_quest_name? from=0 to=3000 lang=en", 63, true},
    {"get_quest_cond? from=0 to=3000 lang=en", 68, true},
    {"get_quest_story? from=0 to=3000 lang=en", 73, true},
    {"get_quest_npc? lang=en", 78, true},
    {"get_script_str? from=0 to=3000 lang=en", 84, true},
    {"card_attr? lang=en lotype=1", 89, true},
};

// Apart from the clock each of these is needed, so a visit ends at the first of the other six that
// fails.
const std::vector<Step> visitSteps = {
    {"get_time_stamp?"},
    {"user_info? user_id=수영하는은비 lotype=1"},
    {"interaction? user_id=수영하는은비 from_id=veteran send_log=AAA lotype=1"},
    {"user_card? user_id=수영하는은비 lotype=1"},
    {"floor? user_id=수영하는은비 lotype=1"},
    {"get_customer? user_id=수영하는은비 lotype=1"},
    {"inventory_all? user_id=수영하는은비"},
};

std::vector<std::string> requests(std::span<const Step> steps) {
    std::vector<std::string> lines;
    for (const Step& step : steps) lines.push_back(step.request);
    return lines;
}

struct Chain : Test {
    // Declared first because the servers below are a reference into it.
    desktop::Program program{{.headless = true, .player = "veteran"}}; // not launched
    server::Servers& servers = program.servers();
    StoreVal& store = *StoreVal::shared();
    engine::Ref<BuildingScene> building;
    engine::Ref<Label> label;
    std::vector<int> boxes;

    Chain() {
        store.server_url = servers.address(server::Kind::Game);
        store.kakaoId = "veteran";
        store.device_language = "en";
        // The troubles are timed around these 20 seconds: after 18 a silent request is still
        // waited for, an answer delayed by 19 still counts, and after 18 + 30 = 48 the silence has
        // run out.
        http().setReadTimeout(20);
        hooks().showError = [this](int kind, const std::string&) { boxes.push_back(kind); };
    }
    // The hook set above captures this fixture, so it has to go before the fixture does.
    ~Chain() override { hooks() = {}; }

    // As the start-up screen does it, which lies over the building until that stands.
    void open(const std::string& owner = "veteran") {
        loop().show(nullptr);
        gameRestarted();
        // With a filled cabinet the cached steps would be skipped and the own chain would come out
        // shorter than ownSteps.
        if (owner == "veteran")
            Cabinet::shared()->removeAllFile();
        else
            Cabinet::shared()->f_removeAllFile();
        loop().frame();
        openWithCache(owner);
    }
    void openWithCache(const std::string& owner = "veteran") {
        // Starts the servers' record and the list of boxes afresh, so that a test which opens
        // several times judges each opening by itself.
        servers.mark();
        boxes.clear();
        auto* scene = make<Scene>();
        auto* cover = make<Layer>();
        // The name is what stands() looks for: as long as the scene has a child called so, the
        // building is still loading.
        cover->setName("StartScene");
        // Held by a Ref, so the text can be read whether or not the cover is still in the scene.
        label = make<Label>("(0%)", "", 20);
        label->setName("alertLabel");
        cover->add(label);
        scene->add(cover, 2, 2);
        scene->add(building = BuildingScene::create(owner, owner == "veteran"), 1, 1);
        loop().show(scene);
    }
    static bool stands() { return !loop().scene()->child("StartScene"); }
    // Until the building stands, for so many seconds at most.
    static void run(float seconds = 60) {
        // Time goes on in quarters of a second, so 18 seconds are at most 72 frames, and a
        // building that stands ends the loop early.
        for (float passed = 0; passed < seconds && !stands(); passed += 0.25f) loop().frame(0.25f);
        loop().frame(); // for the last requests to go out
    }
    // Those of the steps' operations that were asked for. The time is asked for again at the end.
    std::vector<std::string> asked(const std::vector<Step>& steps) {
        std::vector<std::string> lines;
        for (const auto& seen : servers.seen())
            if (seen.line().find("session_id") == std::string::npos &&
                std::ranges::count(steps, seen.operation.substr(0, seen.operation.find('?')),
                                   &Step::operation))
                lines.push_back(seen.line());
        return lines;
    }
};

enum class Trouble { failing, silent, late };
struct ChainInTrouble : Chain, WithParamInterface<std::tuple<bool, Trouble>> {};

} // namespace

TEST_P(ChainInTrouble, waits_at_each_step_and_goes_on_or_shows_the_box) {
    // Six instances run this, own building or visit times three troubles, and each goes through
    // its whole table with one step in trouble at a time.
    const auto [own, trouble] = GetParam();
    const auto& steps = own ? ownSteps : visitSteps;
    // A visit sets out from a game that has already loaded the player's own building.
    if (!own) open(), run();
    for (size_t at = 0; at < steps.size(); ++at) {
        const Step& step = steps[at];
        SCOPED_TRACE(step.request);
        if (trouble == Trouble::failing) servers.fail(step.operation());
        if (trouble == Trouble::silent) servers.beSilent(step.operation());
        if (trouble == Trouble::late) servers.delay(step.operation(), 19);
        open(own ? "veteran" : "수영하는은비");
        run(18);
        // A step that fails but is not needed is passed over at once, so nothing is left standing
        // at 18 seconds to compare. In the other cases the chain has stopped there: with trouble
        // at shop_info, the eighth step, exactly eight requests have gone out and the label ends
        // in "(26%)".
        if (trouble != Trouble::failing || step.needed()) {
            EXPECT_EQ(asked(steps), requests(std::span(steps).first(at + 1)));
            if (own) {
                EXPECT_THAT(label->text(), EndsWith("(" + std::to_string(step.percent) + "%)"));
            }
        }

        run(30);
        // A late answer arrives at 19 seconds, before the timeout, and counts as a good one. An
        // assertion that ends the test is used because a wrong outcome here would make the counts
        // below meaningless.
        ASSERT_EQ(stands(), trouble == Trouble::late || !step.needed());
        // After a silence only the clock has asked again by now.
        const bool twice = trouble == Trouble::failing || (trouble == Trouble::silent && at == 0);
        EXPECT_EQ(asked(steps).size(), stands() ? steps.size() + twice : at + 1);
        // A chain that stops shows exactly one box, and one that goes on shows none.
        EXPECT_EQ(boxes, stands() ? std::vector<int>{} : std::vector<int>{DebugBox::errorNetwork});
    }
}

INSTANTIATE_TEST_SUITE_P(Both, ChainInTrouble,
                         Combine(Bool(), Values(Trouble::failing, Trouble::silent, Trouble::late)));

TEST_F(Chain, requests_that_no_step_waits_for_may_fail) {
    // None of these is in ownSteps, so their failure must neither hold up the chain nor raise a
    // box.
    for (const char* operation : {"info_user_account", "get_event_client", "report_chatsrv_status",
                                  "get_default_value", "make_session", "get_event_alarm"})
        servers.fail(operation);
    open(), run();
    EXPECT_TRUE(stands());
    EXPECT_THAT(boxes, IsEmpty());
}

// What a cooking game earns meanwhile is added to it.
TEST_F(Chain, what_fails_more_than_once_is_asked_for_until_it_comes) {
    for (const auto& [name, value] : {std::pair{"event_state", "4"},
                                      {"purchased", "7"},
                                      {"doughnut_week_times", "19"},
                                      {"doughnut_best_score", "50"},
                                      {"doughnut_week_score", "50"}})
        servers.set(name, value);
    store.eventState = 4;
    std::vector<Step> lacking(ownSteps.begin() + 1, ownSteps.end()); // the clock asks by itself
    // Eleven steps remain, and the event's own request makes twelve.
    std::erase_if(lacking, [](const Step& step) { return step.needed(); });
    lacking.push_back({"get_event_christmas? user_id=veteran"});
    // Three failures for each, so the fourth request is the first to be answered.
    for (const Step& step : lacking) servers.fail(step.operation(), 3);
    open(), run();
    ASSERT_TRUE(stands());

    cooking::Stage stage;
    cooking::Round round(cooking::rulesOf(doughnutShop), nullptr, 0, stage);
    // The play is booked after the building stands but before the refused figures have arrived, so
    // what comes from the servers later has to be joined with it and must not overwrite it.
    round.money = 100;
    cooking::countPlay(round.rules);
    const cooking::Result result = cooking::bookResult(round, "0", 1);

    session().startPopupList.clear();
    // A hundred seconds of game time, enough for the repeated requests to come round.
    for (int i = 0; i < 1000; ++i) loop().frame(0.1f);
    // Three refusals and one answer for each of the twelve, which makes 48 requests.
    EXPECT_EQ(asked(lacking).size(), 4 * lacking.size());
    EXPECT_NE(CardManager::shared()->cards[0].name, "No Name");
    // The servers' 7 and the points of the play add up. Likewise 19 plays become 20 and the week's
    // 50 grows by the money earned, whereas the best score is replaced.
    EXPECT_EQ(runningEvent()->counter(), 7 + result.eventPoints);
    EXPECT_EQ(servers.figure("doughnut_week_times"), "20");
    EXPECT_EQ(servers.figure("doughnut_best_score"), std::to_string(result.money));
    EXPECT_EQ(servers.figure("doughnut_week_score"), std::to_string(50 + result.money));
}

TEST_F(Chain, a_page_in_place_of_a_catalogue_is_not_kept) {
    for (const char* operation : {"get_card_nickname", "get_quest_npc"})
        servers.answer(operation, "<html>\nPlease sign in.\n", 2);
    open(), run();
    // Both operations are cached steps, so a second start would leave them out if the page had
    // been stored as their catalogue.
    openWithCache(), run();
    EXPECT_THAT(asked(ownSteps), IsSupersetOf({"get_card_nickname? lang=en", "get_quest_npc? lang=en"}));
}

TEST_F(Chain, a_second_start_asks_only_for_what_is_not_cached_or_has_changed) {
    open(), run();
    // One figure or text from each of several catalogues, taken before the restart and again after
    // it, to show that the stored answers are read back to the same content.
    const auto held = [] {
        const CardManager& cards = *CardManager::shared();
        return std::tuple(cards.attributes.size(), cards.collection_cards.size(),
                          FriendDataManager::shared()->processedCount_All(),
                          QuestDataManager::shared()->getquestData_Num(300)->title,
                          QuestDataManager::shared()->getQuestScript_Script(300, 0));
    };
    const auto first = held();
    // The scene goes before the managers are deleted, and they are deleted so that nothing held in
    // memory can pass for something read from the cabinet.
    loop().show(nullptr);
    for (auto forget : {CardManager::deleteInstance, FriendDataManager::deleteInstance,
                        QuestDataManager::deleteInstance, ItemDataManager::deleteInstance})
        forget();

    // A changed version makes this one catalogue stale. Eight of the nine cached steps then drop
    // out of the expected list and twelve remain, in their old order.
    servers.set("quest_story", "2");
    openWithCache(), run();
    std::vector<Step> expected = ownSteps;
    std::erase_if(expected, [](auto& step) { return step.cached && step.operation() != "get_quest_story"; });
    EXPECT_EQ(asked(ownSteps), requests(expected));
    EXPECT_EQ(held(), first);
    EXPECT_THAT(servers.unknown(), IsEmpty());
}

TEST_F(Chain, the_sign_in_fails_in_part_or_by_the_servers_word_and_not_by_a_players) {
    // The nickname begins with the very word by which the servers refuse, so a search for "Fail"
    // anywhere in the answer would turn this player away.
    const std::string user = "1\nveteran\nFailure\n" + std::string(43, '\n');
    // The second answer alone is complete. The others lack the user's fields, are empty or cut off
    // before the end mark, or have "Fail" as a line of its own, even behind the end mark.
    const std::pair<std::string, bool> cases[] = {
        {"###user_info\n1\n###ingredient_info\n###end\n", false},
        {"###user_info\n" + user + "###ingredient_info\n###end\n", true},
        {"", false},
        {"###user_info\n" + user + "###ingredient_info\n1\n", false},
        {"Fail", false},
        {"###user_info\nFail\n###ingredient_info\n###end\n", false},
        {"###user_info\n" + user + "###ingredient_info\n###end\nx\nFail\n", false},
    };
    for (const auto& [answer, goesOn] : cases) {
        servers.answer("user_login", answer);
        open(), run();
        EXPECT_EQ(stands(), goesOn) << answer;
        EXPECT_EQ(boxes.empty(), goesOn) << answer;
    }
    EXPECT_EQ(store.nickname, "Failure");
}

TEST_F(Chain, answers_for_a_building_that_was_left_reach_no_other) {
    open(), run();
    const int level = store.Level;
    // A copy, because the manager's own list is filled anew further down.
    const auto storeys = FloorDataManager::shared()->floors;
    servers.delay("floor", 19);
    // Ten seconds in, the visited building's storeys are still on their way, while its owner is
    // already known and the player's own level is untouched.
    open("수영하는은비"), run(10);
    EXPECT_EQ(store.visited.kakaoId, "수영하는은비");
    EXPECT_EQ(store.Level, level);

    Cabinet::shared()->removeAllFile();
    // The same building node is turned back to its owner while the delayed answer is outstanding.
    building->init("veteran", true);
    run();
    // Twenty more seconds outlast the delay of 19, so the late answer has come in before the
    // storeys are compared.
    for (int i = 0; i < 20; ++i) loop().frame(1);
    EXPECT_EQ(FloorDataManager::shared()->floors, storeys);
    EXPECT_THAT(boxes, IsEmpty());
}

TEST_F(Chain, the_tick_begins_and_tells_of_an_achievement_and_of_what_was_gathered) {
    open(), run();
    QuestDataManager& quests = *QuestDataManager::shared();
    // Brings the first condition of each quest without a character to its target, so that the tick
    // finds achievements to begin.
    for (QuestData& quest : quests.questDataVector)
        if (quest.npcCode == NoNpc) quest.condCount[0] = quest.condTarget[0];
    session().startPopupList.clear();
    store.eventState = 4;
    runningEvent()->load();
    while (http().pending()) loop().frame();
    store.set_chrismas_event(0, 42);
    // Marks the counter as changed, which is what the tick goes by when it reports.
    session().changed.eventCounter = true;
    servers.mark();
    for (int i = 0; i < 30; ++i) loop().frame(0.1f);
    // Three seconds hold many ticks, yet each message may go out once and no more.
    EXPECT_THAT(asked({{"update_event_christmas?"}, {"update_alarm?"}}),
                UnorderedElementsAre("update_event_christmas? user_id=veteran purchased=42 collected=0",
                                     "update_alarm? user_id=veteran new_achievement=1"));
    EXPECT_TRUE(badges::has(Badge::Achievement));
}
