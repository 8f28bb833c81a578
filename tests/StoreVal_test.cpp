/*
 * Sets the public fields of the player's store by hand, calls its methods and checks both the new
 * values and whoever is told of them. Effects beyond the store are read back from the server's
 * requests, the calls into Java, the log and the chat. Reading requests and Java calls uses them
 * up, so each expected list covers what happened since the last reading, while quest events pile
 * up for the whole test. The last test checks the scrambling by which reports() reads its lines,
 * and the escaping of addresses.
 */
#include "Classes/StoreVal.h"

#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/Scramble.h"
#include "Classes/data/rules/Chat.h"
#include "Classes/data/rules/Hearts.h"
#include "engine/scene/Sprite.h"
#include "engine/system/Device.h"
#include "engine/system/Files.h"
#include "engine/system/Java.h"
#include "engine/system/Log.h"
#include "server/Chat.h"
#include "tests/data/Game.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The store is one shared object, not a member. The reference is bound after the constructor of
// GameTest has run, since a base class is built before the members.
struct StoreValTest : GameTest {
    StoreVal& store = *StoreVal::shared();
};

// Reads what the store reports.
struct StoreValReports : OnlineTest {
    StoreVal& store = *StoreVal::shared();

    // Returns the reports sent since the last call, in plain text. It takes the last word of each
    // request and unscrambles it, which works because scrambled text is made of letters and digits
    // and so holds no space.
    std::vector<std::string> reports() {
        std::vector<std::string> all;
        for (const std::string& line : sent()) {
            // The expected beginning ends with a space, so a line that passes here has a last word
            // for rfind to cut out. The test goes on after a failure, and a line without any space
            // would then be unscrambled whole.
            EXPECT_TRUE(line.starts_with("interactuuid? user_id=7 nickname=7 ")) << line;
            all.push_back(decryptURL2(line.substr(line.rfind(' ') + 1)));
        }
        return all;
    }
};

// Writes each Java call as one line of method, signature and arguments, for example
// "setFoodAlert(I)V 0", and then forgets the calls so that the next reading starts empty.
std::vector<std::string> javaCalls() {
    std::vector<std::string> all;
    for (const JavaCall& call : java().table().calls()) {
        EXPECT_EQ(call.className, "com/keldor/velonix/AppActivity");
        std::string line = call.method + call.signature;
        for (const JavaValue& value : call.arguments) {
            const auto* text = std::get_if<std::string>(&value);
            // Arguments are strings or ints here; std::get throws for any other type, which fails
            // the test.
            line += " " + (text ? *text : std::to_string(std::get<int>(value)));
        }
        all.push_back(line);
    }
    java().table().forgetCalls();
    return all;
}

} // namespace

TEST_F(StoreValReports, experience_raises_levels_and_each_level_is_reported) {
    // Level 1 needs 300, and only more than that raises it. In the third case 1300 - 300 leaves
    // 1000 at level 2, which needs 900, so level 3 starts with 100 and both steps are reported.
    // The fifth case, 4000000000 - 796804300 = 3203195700, does not fit into 32 bits with a sign.
    // At level 50 a gain is dropped without a report.
    struct {
        int level;
        int64_t exp, gain;
        int newLevel;
        int64_t newExp;
        std::vector<std::string> reports;
    } cases[] = {
        {1, 250, 50, 1, 300, {}}, // as much as the level needs is not enough
        {1, 300, 1, 2, 1, {"level=2&exp=1"}},
        {1, 0, 1300, 3, 100, {"level=2&exp=1000", "level=3&exp=100"}},
        {49, 796804300, 5, 50, 5, {"level=50&exp=5"}},
        {49, 0, 4000000000, 50, 3203195700, {"level=50&exp=3203195700"}},
        {50, 5, 1000, 50, 5, {}},
    };
    for (const auto& c : cases) {
        store.Level = c.level;
        store.NowExp = c.exp;
        // The cases jump between levels, so the need is set again to match the level before any
        // experience is taken.
        store.setNeedExp(c.level);
        store.takeExp(c.gain);
        EXPECT_EQ(store.Level, c.newLevel);
        EXPECT_EQ(store.NowExp, c.newExp);
        EXPECT_EQ(reports(), c.reports);
    }
}

TEST_F(StoreValReports, gold_and_diamonds_are_reported_and_move_quests) {
    clearLog();
    // Only 100 + 50 count, which gives the weekmoney=150 of the reports below. The -1 is left out,
    // as are the floor above maxfloor and the floor that does not exist.
    store.inputWeekMoney(100, 1);
    store.inputWeekMoney(-1, 2);
    store.inputWeekMoney(50, 3);
    store.inputWeekMoney(7, 4); // of a higher building, shown before
    store.maxfloor = 3;
    store.inputWeekMoney(1, 51); // no such floor

    store.TotalMoney = 499999;
    store.takeMoney(1);
    // One gain of gold moves four quests, each by 1, the amount gained.
    EXPECT_THAT(questEvents(), ElementsAre("552710+1", "558232+1", "552712+1", "552711+1"));
    store.Cash = 50;
    store.takeCash(10);
    // Gaining diamonds moves no quest, spending them does, and the event carries the negative
    // amount.
    EXPECT_EQ(questEvents().size(), 4u);
    store.takeCash(-30);
    EXPECT_EQ(questEvents().back(), "553520+-30");
    EXPECT_THAT(reports(), ElementsAre("totalmoney=500000&weekmoney=150", "cash=60", "cash=30"));

    // Spending more than there is gets logged but is still carried out: 50 - 100 = -50 is
    // reported, and the number of quest events stays at five.
    store.TotalMoney = 50;
    store.takeMoney(-100);
    EXPECT_TRUE(logged("function:takeMoney"));
    EXPECT_THAT(reports(), ElementsAre("totalmoney=-50&weekmoney=150"));
    EXPECT_EQ(questEvents().size(), 5u);
    // The sum stops at INT_MAX instead of overflowing.
    store.TotalMoney = INT_MAX;
    store.takeMoney(1);
    EXPECT_EQ(store.TotalMoney, INT_MAX);
}

TEST_F(StoreValReports, hearts_start_and_stop_their_clock_and_the_phone_tells_when_they_are_full) {
    store.setUIText("notification_title1", "Hearts");
    store.setUIText("notification_body2", "full");
    // Level 25 gives four places, so four hearts are full and the clock stands still until one is
    // spent.
    store.Level = 25;
    store.ticket = 4;
    store.CurrentTime = 1000.75;
    // Setting the alarm is two calls in this order: the old alarm is cancelled, then the new one
    // is set with its texts and the seconds to wait.
    const auto alarm = [](const std::string& seconds) {
        return ElementsAre(
            "cancelAlarm(Ljava/lang/String;)V 7heart",
            "maxHeart(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;I)V 7heart Hearts full " +
                seconds);
    };

    // The first heart spent starts the clock at 1000, the time without its fraction, and one
    // missing heart takes 1800 seconds.
    hearts::addTicket(-1, true, true);
    EXPECT_THAT(javaCalls(), alarm("1800"));
    // The clock already runs, so its start stays 1000 although the time is now 2000. Two missing
    // hearts make 2 * 1800 = 3600 seconds.
    store.CurrentTime = 2000;
    hearts::addTicket(-1, true, true);
    EXPECT_THAT(javaCalls(), alarm("3600"));
    // Adding nothing sends nothing, and neither does a change whose last argument is false. These
    // two calls are missing from the reports at the end.
    hearts::addTicket(0, true, true);
    hearts::addTicket(1, true, false);
    // The count before the heart was added, 2, is kept here; the store itself now has 3.
    EXPECT_EQ(store.mi_ticket_before, 2);
    // 3 + 5 = 8 goes beyond the four places of the level. With false as the second argument the
    // new count is also kept as the one before, the highest count follows it, and the clock goes
    // back to 0.
    hearts::addTicket(5, false, true);
    EXPECT_EQ(store.mi_ticket_before, 8);
    EXPECT_EQ(hearts::getMaxTicket(), 8);
    EXPECT_THAT(javaCalls(), IsEmpty());
    EXPECT_THAT(reports(), ElementsAre("ticket=3&regen_ticket=1000", "ticket=2&regen_ticket=1000",
                                       "ticket=8&regen_ticket=0"));
}

TEST_F(StoreValTest, places_for_hearts_come_with_levels_and_are_never_more_than_ten) {
    // Each case is level, places bought and the expected limit. In the last one the level and the
    // six bought places would give more than ten.
    for (const auto& [level, bought, most] : {std::array{19, 0, 3}, {20, 0, 4}, {30, 0, 5}, {35, 6, 10}}) {
        store.Level = level;
        store.heart_open = bought;
        EXPECT_EQ(hearts::getMaxTicket(), most);
    }
    // The store still has the level and the places of the last case, so ten is the limit that cuts
    // the 12.
    hearts::setTicket(12, false);
    EXPECT_EQ(store.ticket, 10);
}

TEST(RecordIds, are_the_time_and_the_players_number_and_only_grow) {
    // The engine is made by hand, without a fixture, to fix the device's clock. Its fraction gives
    // the 789 in the ids below.
    Engine engine({.startTime = 1462900000.789});
    StoreVal store;
    store.client_uuid = 123456;
    store.CurrentTime = 1462883696.5; // 10 May 2016, 12:34:56
    // An id is the server's time as yymmddhhmmss, three digits that start from the device's
    // milliseconds, and the player's number: 160510123456, 789, 123456.
    EXPECT_EQ(store.get_client_uuid(), "160510123456789123456");
    // The clock has not moved, so the three digits are counted up to 790. Ids for friends and for
    // the player share this count.
    EXPECT_EQ(store.get_friend_uuid(77), "16051012345679077");
    // The argument reserves further ids: this one is 791, the next 66 are passed over, and the
    // following id gets 791 + 1 + 66 = 858.
    EXPECT_EQ(store.get_client_uuid(66), "160510123456791123456");
    EXPECT_EQ(store.get_client_uuid(), "160510123456858123456");
    store.CurrentTime = 0; // as if the server had not told it yet: the device's counts
    // The device's time is later than the server's was, so the id still grows although its three
    // digits fall back from 858 to 789.
    EXPECT_EQ(store.get_client_uuid(), "160510170640789123456");
}

TEST_F(StoreValTest, texts_are_found_by_their_tag_and_filled_in) {
    // The first text of a tag stays, a later one is ignored, and ^n^ stands for a line break.
    store.setUIText("a", "one^n^two^n^");
    store.setUIText("a", "later");
    EXPECT_EQ(store.getUITextByTag("a"), "one\ntwo\n");
    // This text is found although the test never set it, and finding it logs no complaint. An
    // unknown tag gives a fixed text and a line in the log.
    EXPECT_EQ(store.getUITextByTag("general_machine_max_3"), "That's the limit\nfor one floor.");
    EXPECT_FALSE(logged("No Match TEXT... Check Please :  general_machine_max_3"));
    EXPECT_EQ(store.getUITextByTag("b"), "No Match TEXT");
    EXPECT_TRUE(logged("No Match TEXT... Check Please :  b"));
    EXPECT_EQ(store.getCardNickById("12"), "No Name");

    EXPECT_EQ(StoreVal::filterUIText("@@@ and @@@", "@@@", "5"), "5 and 5");
    // What was filled in is not searched again, otherwise a replacement that contains the mark
    // would be replaced without end.
    EXPECT_EQ(StoreVal::filterUIText("@@@!", "@@@", "a@@@b"), "a@@@b!");
    // An empty mark would match everywhere, so the text comes back unchanged.
    EXPECT_EQ(StoreVal::filterUIText("text", "", "x"), "text");
}

TEST_F(StoreValTest, the_language_outlives_the_run) {
    // Without a saved language the answer is false, which tells the caller that none was chosen
    // yet.
    EXPECT_FALSE(store.getFileLanguage());
    store.setFileLanguage("jp", "jp", "jp");
    // The file has one line each for country, device and server; for "jp" the server's language is
    // written as "en".
    EXPECT_EQ(files().read("language.dat"), "jp\njp\nen\n");
    EXPECT_EQ(store.selected_font_B, "Fonts/NotoSansCJKkr-Bold.otf");

    // A second store stands for the next run: it knows only what the file tells.
    StoreVal next;
    EXPECT_TRUE(next.getFileLanguage());
    EXPECT_EQ(next.country_code + next.device_language + next.server_language, "jpjpen");
    EXPECT_EQ(next.getSpritelanguage("Font"), "Font_EN.png");
    next.setFileLanguage("", "kr", "");
    EXPECT_EQ(next.getSpritelanguage("Font"), "Font.png");

    // Longer and other codes are turned into those in use, "kor" into "ko" and "us" into "en", and
    // the missing third line becomes "en".
    files().write("language.dat", "kor\nus");
    EXPECT_TRUE(next.getFileLanguage());
    EXPECT_EQ(next.country_code + next.device_language + next.server_language, "koenen");

    files().write("language.dat", "");
    EXPECT_FALSE(next.getFileLanguage());
    // With language.dat empty, the language comes from the seventh line of option.txt.
    files().write("option.txt", "100\n100\n1\n1\n1\n1\nkr\n");
    EXPECT_TRUE(next.getFileLanguage());
    EXPECT_EQ(next.country_code + next.device_language, "kr");
}

TEST_F(StoreValReports, clothes_add_up_and_the_shoes_of_a_set_stand_for_all_of_it) {
    const std::string worn[avatarSlots] = {"hair_101", "top_167", "bottoms_135", "shoes_101", "face_101"};
    store.gender = 2;
    // Each slot has its own decimal place, so a sum shows which pieces were counted: 11111 is all
    // five once, and 11112 has the second hair.
    store.hairC.setData({.tag = "hair_101", .pulling = 1, .spending = 2});
    store.hairC.setData({.tag = "hair_102", .pulling = 2, .spending = 4});
    store.topC.setData({.tag = "top_167", .pulling = 10, .spending = 20});
    store.bottomsC.setData({.tag = "bottoms_135", .pulling = 100, .spending = 200});
    store.shoesC.setData({.tag = "shoes_101", .pulling = 1000, .spending = 2000});
    store.faceC.setData({.tag = "face_101", .pulling = 10000, .spending = 20000});
    store.setC.setData({.tag = "set_101", .pulling = 500000, .spending = 700000});
    for (int slot = 0; slot < avatarSlots; ++slot) store.setAvatarTag(slot, worn[slot], true);
    EXPECT_EQ(store.pulling, 11111);
    store.setAvatarTag(slotHair, "hair_102", false);
    EXPECT_EQ(store.pulling, 11112);
    EXPECT_EQ(store.spending, 11112 * 2);

    // These shoes stand for set_101. The set's worth replaces that of top, bottoms and shoes,
    // while hair and face still count: 2 + 10000 + 500000.
    store.setAvatarTag(slotShoes, "shoes_147", false);
    store.init_pulling_spending();
    EXPECT_EQ(store.getSetItemTag(), "set_101");
    EXPECT_EQ(store.pulling, 2 + 10000 + 500000);

    store.setMyAvatar({.gender = 2, .hairTag = "hair_102", .setTag = "set_101"});
    EXPECT_EQ(store.m_MyAvatar->hairTag, "hair_102");
    // The tag of the set is not kept. The single report of this test names the shoes instead, from
    // which the set can be found again.
    EXPECT_EQ(store.m_MyAvatar->setTag, "");
    EXPECT_THAT(reports(),
                ElementsAre("gender=2&hair=hair_102&top_wear=top_167&bottom_wear=bottoms_135&shoes=shoes_147&"
                            "face=face_101&skin=0&hair_color=0"));
}

TEST_F(StoreValTest, sets_belong_to_a_gender) {
    EXPECT_EQ(StoreVal::getShoesNum_setTag(1, StoreVal::getSetTag_shoesTag(1, "shoes_051")), "shoes_051");
    EXPECT_EQ(StoreVal::getBottomsNum_setTag(2, "set_109"), "bottoms_143");
    EXPECT_EQ(StoreVal::getTopNum_setTag(2, "set_001"), "");
    store.gender = 1;
    // These shoes belong to a set of gender 2. isEquipSetItem still says yes for gender 1, but no
    // tag of a set is found.
    store.setAvatarTag(slotShoes, "shoes_150", true);
    EXPECT_TRUE(store.isEquipSetItem());
    EXPECT_EQ(store.getSetItemTag(), "");
    // The id counts from 0 within each hundred: 65 gives 64, 100 gives 99, 101 starts again at 0
    // and 175 gives 74.
    for (const auto& [tag, id] :
         {std::pair{"top_065", 64}, {"top_100", 99}, {"top_101", 0}, {"top_175", 74}}) {
        store.avatar[slotTop].tag = tag;
        EXPECT_EQ(store.getAvatarId(slotTop), id);
    }
}

TEST_F(StoreValTest, the_phone_hears_of_each_alert_switch) {
    store.setAlertCook(false);
    store.setAlertIngredient(true);
    store.setAlertHeartRecieved(false);
    store.setAlertHeartMax(true);
    EXPECT_THAT(javaCalls(), ElementsAre("setFoodAlert(I)V 0", "setIngredAlert(I)V 1",
                                         "setHeartReceiveAlert(I)V 0", "setHeartMaxAlert(I)V 1"));
    EXPECT_FALSE(store.cookAlarm);
}

TEST_F(StoreValTest, the_start_up_package_is_offered_for_seven_days) {
    // The last hour inside the seven days is 6 * 24 + 23 = 167; at 168 hours the offer has ended.
    for (const auto& [hours, possible] : {std::pair{6 * 24 + 23, true}, {7 * 24, false}}) {
        const auto first = static_cast<std::time_t>(deviceClock().now()) - hours * 3600;
        char text[32];
        // The first login is written in local time here, while the chat icon below has its start
        // in UTC. Mixing them would move the limit by the offset of the time zone.
        std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", std::localtime(&first));
        store.mt_firstLoginTime = text;
        EXPECT_EQ(store.isPossiblePurchaseStartUp(), possible);
    }
    // Each character of the text is the switch of one package, so "01" is the second alone. A text
    // that is too short counts as not bought.
    struct {
        const char* package;
        bool first, second, all;
    } cases[] = {{"", false, false, false},
                 {"1", true, false, false},
                 {"01", false, true, false},
                 {"11", true, true, true}};
    for (const auto& [package, first, second, all] : cases) {
        store.ms_startUp_package = package;
        EXPECT_EQ(store.is_startPackage_buy_1(), first);
        EXPECT_EQ(store.is_startPackage_buy_2(), second);
        EXPECT_EQ(store.is_startPackage_buy_all(), all);
    }
}

TEST_F(StoreValReports, the_wait_for_an_advertisement_ends_once) {
    store.set_ad_regentime(5);
    store.update_ad_regentime(200); // more than is left changes nothing
    EXPECT_EQ(store.ad_regentime, 5);
    store.update_ad_regentime(5);
    // Nothing is left to wait for, so 1 is more than the rest and changes nothing. That is why
    // only one request is sent.
    store.update_ad_regentime(1);
    EXPECT_TRUE(store.adAvailable);
    EXPECT_THAT(sent(), ElementsAre("set_ad_regentime? user_id=7 ad_regentime=0"));
}

TEST_F(StoreValTest, luck_is_told_in_the_chat_of_the_building) {
    server::ChatServer channels;
    store.chatServer_url = channels.host();
    store.chatServer.port = channels.port(0);
    // The greeting is set before connecting, since it is the first line of the chat.
    store.setUIText("chat_connected", "hello");
    chat().reconnectChattingServer();
    store.kakaoId = "me";
    store.setUIText("card_chatting_pick_royal", "@@@ drew $$$");
    store.setUIText("gacha_chatting_rare", "@@@ won ### $$$");
    store.setUIText("limited", "one of few");

    // No scene with a building is shown yet, so even a rare card is not told.
    store.chatting_alarm_card_pick(105, "Kim");
    EXPECT_THAT(channels.lines(), IsEmpty());
    auto* scene = make<Scene>();
    scene->add(make<Node>(), 0, "building");
    loop().show(scene);
    // In the building it depends on the card: number 3 is not told, number 105 is.
    store.chatting_alarm_card_pick(3, "Kim");
    EXPECT_THAT(channels.lines(), IsEmpty());
    store.chatting_alarm_card_pick(105, "Kim");
    // Grade 4 puts the text "limited", followed by ^R^, in place of ###.
    store.chatting_alarm_gacha_pick("a chair", 4);
    EXPECT_THAT(channels.lines(), ElementsAre("me drew Kim", "me won one of few^R^ a chair"));
    chat().leave();
    // After leaving, the message does not go out; the player's own chat shows a line saying that
    // writing failed.
    store.chatting_alarm_gacha_pick("a chair", 4);
    EXPECT_THAT(chat().lines(), ElementsAre("hello", "me drew Kim", "me won one of few^R^ a chair",
                                            "쓰기에 실패하였습니다.\n"));
}

TEST_F(StoreValTest, the_chat_icon_is_worn_for_the_days_that_were_paid) {
    const auto start = static_cast<std::time_t>(deviceClock().now()) - 2 * 86400;
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", std::gmtime(&start));
    // The icon was paid for two days ago: three days still cover now, two have just run out, and
    // without a tag there is no icon to wear.
    for (const auto& [tag, days, available] :
         {std::tuple{"star", 3, true}, {"star", 2, false}, {"", 3, false}}) {
        store.chatIcon.tag = tag;
        store.setChatIconDateInfo(text, days);
        EXPECT_EQ(store.chatIcon.available, available);
    }
}

TEST_F(StoreValTest, panels_stretch_and_banners_are_kept_as_files) {
    EXPECT_EQ(StoreVal::make_UIMain({600, 400}), nullptr); // no picture
    pictures().addStandIns("\"UI/Dialog/9Sprite/9Sprite_*.png\" 120x140", "panels");
    EXPECT_EQ(StoreVal::make_UIMain({600, 400})->size(), (Size{600, 400}));

    const Ref<Sprite> banner = Sprite::file("UI/Dialog/9Sprite/9Sprite_font.png");
    StoreVal::saveFile_Sprite(*banner, "banner.png");
    const Ref<Sprite> saved = Sprite::file(files().writable() + "banner.png");
    // The next line looks into the picture, so the test must end here if the file could not be
    // read.
    ASSERT_TRUE(saved);
    EXPECT_EQ(saved->size(), (Size{120, 140}));
}

TEST_F(StoreValTest, another_account_finds_an_empty_cache) {
    const Cabinet& cache = *Cabinet::shared();
    Cabinet::shared()->set_CardNickName("###12\nKim\n");
    // The first check only notes the account. The cache filled above is still there after the
    // second one.
    StoreVal::txt_check("preId.txt", "me");
    EXPECT_EQ(files().read("preId.txt"), "me");
    // A line break at the end does not make it another account, so the cache stays; a different
    // name empties it and is written to the file.
    files().write("preId.txt", "me\n");
    StoreVal::txt_check("preId.txt", "me");
    EXPECT_TRUE(cache.check_Cabinet("card_nick_key_"));
    StoreVal::txt_check("preId.txt", "you");
    EXPECT_FALSE(cache.check_Cabinet("card_nick_key_"));
    EXPECT_EQ(files().read("preId.txt"), "you");
}

TEST(Scramble, comes_back_and_passes_through_an_address_as_it_is) {
    const std::string all(plainAlphabet), hidden = encryptURL2(all);
    EXPECT_EQ(decryptURL2(hidden), all);
    // As many different characters come out as went in, so no two share one and the text can be
    // turned back.
    EXPECT_EQ(std::set<char>(hidden.begin(), hidden.end()).size(), all.size());
    EXPECT_TRUE(std::ranges::all_of(hidden, [](char c) { return std::isalnum(c); }));

    // Letters move 13 places and become small, U to h and z to m; digits and signs stay.
    EXPECT_EQ(encryptURL("User_id=Abz9"), "hfre_vq=nom9");
    // The underscore is escaped but brackets are not, and a Korean letter becomes its three UTF-8
    // bytes in small hex digits.
    EXPECT_EQ(urlencode("a (1)_가"), "a%20(1)%5f%ea%b0%80");
    // Hex digits of either case are read, a plus stays a plus, and a percent sign without two hex
    // digits after it is kept as it stands.
    EXPECT_EQ(urldecode("%41+%ea%B0%80%4%zz%"), "A+가%4%zz%");
}
