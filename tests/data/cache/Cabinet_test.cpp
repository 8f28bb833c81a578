/*
 * Checks the cache that keeps the server's tables on the phone, together with the managers that
 * hold them in memory. Most tests send an answer through a setter, look at memory, restart the
 * singletons and load the same table from the cache, which must give the same result. The list
 * from readers() serves several tests and has to be read in its order and as a whole, since some
 * tables complete others. Other tests cover garbled and oversized answers, single changes, wipes,
 * text versions, settings and a file that cannot be opened.
 */
#include "tests/data/Game.h"

#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/Tables.h"
#include "Classes/data/net/Scramble.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/records/RankingDataManager.h"
#include "engine/system/Files.h"
#include "engine/system/Java.h"
#include "engine/system/Log.h"

#include <random>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The singleton is asked for at each call and not kept in a reference, because restart() ends it
// in the middle of a test.
Cabinet& cabinet() { return *Cabinet::shared(); }
StoreVal& state() { return *StoreVal::shared(); }

// An answer of the server, with "|" for its line breaks.
std::string answer(std::string text) {
    std::ranges::replace(text, '|', '\n');
    // The closing line break makes the last field a whole line, also when it is empty: "###empty|"
    // ends in an empty line, which is a text, and not in a tag without one.
    return text + "\n";
}

constexpr int now = 1462060800; // the first of May 2016

// The experience, 5000000000, does not fit into 32 bits, so a reader that took it for an int would
// fail the comparison with mina().
const std::string user =
    answer("-|7|Mina|-|1000|20|3|2|12|5000000000|1462060000|1461974399|5|14|1|19900102|17|Hello|"
           "1|20|2|22|3|24|25|26|27|28|10|30|1|hair_101|hair|34|35|top_102|top|bottoms_103|"
           "bottom|shoes_147|shoes|face_104|face|2016-05-10 13:45:20|-|-");

// What `user` becomes when read as the player's own login at `now`. The record says 5 logins and
// here it is 6, and last_login_time is `now` while LastLoginTime keeps the record's value. The
// "f3" beside hair_101 is not in the record either: it is the key of that piece in the furniture
// answer, so this comparison holds only once the furniture has been read too.
UserData mina() {
    return {.kakaoId = "7",
            .nickname = "Mina",
            .gender = 2,
            .TotalMoney = 1000,
            .Cash = 20,
            .Level = 12,
            .NowExp = 5000000000,
            .ticket = 3,
            .regen_ticket = 1462060000,
            .heart_open = 1,
            .LastLoginTime = 1461974399, // the evening before the last
            .last_login_time = now,
            .login_count = 6,
            .mt_firstLoginTime = "2016-05-10 13:45:20",
            .visitor_count = 14,
            .profile_gender = 1,
            .profile_year_month_day = 19900102,
            .profile_name = 17,
            .profile_info = "Hello",
            .patron_time = 20,
            .anna_grade = 2,
            .anna_time = 22,
            .ethan_grade = 3,
            .ethan_time = 24,
            .mi_beauty_ticket = {25, 26, 27, 28},
            .ms_startUp_package = "10",
            .Halloween_Event = 30,
            .Ranking_Complete = 1,
            .avatar = {{{"hair_101", "hair", "f3"},
                        {"top_102", "top", ""},
                        {"bottoms_103", "bottom", ""},
                        {"shoes_147", "shoes", ""},
                        {"face_104", "face", ""}}},
            .skin_index = 34,
            .hair_color_index = 35};
}

// A table of the server: an answer, the ways into memory, and what is there afterwards.
struct Reader {
    std::string answer;
    // Takes the answer as if it had just come from the server; it fills memory and the cache.
    std::function<void(std::string_view)> set;
    // Loads the table from the cache alone, which is what a later start of the game does.
    std::function<void()> get;
    // Compares memory with the answer. It is empty for the readers that no_answer_breaks_a_reader
    // adds, so only those from readers() may be checked; calling an empty std::function throws.
    std::function<void()> check;
};
template<class Get>
Reader reader(std::string text, void (Cabinet::*set)(std::string_view), Get get,
              std::function<void()> check) {
    // The text is moved and the member pointers are copied into the lambdas, so a Reader does not
    // depend on the arguments it was made from.
    return {std::move(text), [=](std::string_view body) { (cabinet().*set)(body); },
            [=] { (cabinet().*get)(); }, std::move(check)};
}

// In the order in which a building loads them.
std::vector<Reader> readers() {
    // The values differ where they can, so that two swapped fields show. In the answer the cash
    // price 30 comes before the gold price 500, the other way round than here.
    const ItemData chair{.tag = "chair_1",
                         .atlas = "Furniture/chair_atlas",
                         .nick = "의자",
                         .category = 4,
                         .theme = 2,
                         .width = 1,
                         .anim = 1,
                         .attraction = 7,
                         .spending = 8,
                         .gold_price = 500,
                         .cash_price = 30,
                         .sell_base = 100,
                         .level = 12,
                         .unlocked = true,
                         .on_sale = 1};
    const ItemData top{.tag = "top_105",
                       .atlas = "Avatar/top_atlas",
                       .nick = "Blue shirt",
                       .category = 3,
                       .attraction = 12,
                       .spending = 7,
                       .gold_price = 500,
                       .cash_price = 30,
                       .level = 13};
    // The part that a card of the player and a card of the collection have in common. The test of
    // the player's card copies it and adds the fields that only an owned card has.
    const Card guest{.cardId = 12,
                     .name = "Anna",
                     .gender = 2,
                     .hair = "hair_101",
                     .top = "top_101",
                     .bottoms = "bottoms_101",
                     .shoes = "shoes_101",
                     .face = "face_101",
                     .skinColor = 1,
                     .hairColor = 2,
                     .grade = 3,
                     .pulling = 15,
                     .spending = 16,
                     .titleAttribute = 1001001,
                     .titleAttribute2 = 1001002,
                     .attributeSlots = {21, 22, 23, 24, 25, 26, 27},
                     .skillId = 11,
                     .reserved1 = 31,
                     .reserved2 = 32,
                     .reservedValues = {1, 2, 3, 4, 5, 6, 7, 8}};
    const std::string guestLines =
        "2|hair_101|top_101|bottoms_101|shoes_101|face_101|1|2|3|15|16|1001001|1001002|21|22|"
        "23|24|25|26|27|11|31|32|1|2|3|4|5|6|7|8";

    return {
        {user, [](std::string_view body) { cabinet().set_user_data(body, true); },
         [] { cabinet().get_user_data(); }, [] { EXPECT_EQ(static_cast<UserData&>(state()), mina()); }},

        reader(answer("###shop_title|Shop|###empty|"), &Cabinet::set_UIText_data, &Cabinet::get_UIText_data,
               [] {
                   EXPECT_EQ(state().getUITextByTag("shop_title"), "Shop");
                   EXPECT_EQ(state().getUITextByTag("empty"), "");
               }),

        reader(answer("###12|Anna|###13|Ethan"), &Cabinet::set_CardNickName, &Cabinet::get_CardNickName,
               [] { EXPECT_EQ(state().getCardNickById("13"), "Ethan"); }),

        reader(answer("-|chair_1|의자|4|30|500|100|7|8|12|2|1|Furniture/chair_atlas|-|-|-|-|1|1|"
                      "-|top_105|Blue shirt|3|30|500|0|12|7|13|0|0|Avatar/top_atlas|-|-|-|-|0|0"),
               &Cabinet::set_shop_data, &Cabinet::get_shop_data,
               [=] {
                   EXPECT_THAT(ItemDataManager::shared()->allList, ElementsAre(chair, top));
                   const auto* piece = state().topC.find("top_105");
                   ASSERT_TRUE(piece);
                   // The attraction 12 of the shop's item is the `pulling` of the same piece in
                   // the wardrobe.
                   EXPECT_EQ(piece->pulling, 12);
                   EXPECT_EQ(piece->cash, 30);
                   EXPECT_THAT(state().topC.tags(2), ElementsAre("top_105"));
               }),

        reader(
            answer("-|-|1|2|3|4|5|6|7|8|9|10|a|b|c|d|e|f|g"), &Cabinet::set_ingredient_data,
            &Cabinet::get_ingredient_data,
            [] {
                // The answer counts from 1 to 10, so this list shows where each number goes: the
                // first of the answer lands in the second place, and the fourth in the first.
                const Ingredient stock{{4, 1, 8, 5, 6, 3, 7, 2, 10, 9}, {"a", "b", "c", "d", "e", "f", "g"}};
                EXPECT_EQ(state().m_Ingredient, stock);
            }),

        reader(answer("-|-|1|0|0|1|0|0|0|2|yes||5|-1"), &Cabinet::set_new_alarm_data,
               &Cabinet::get_new_alarm_data,
               [] {
                   // Of the twelve fields, 2 and -1 count as set, while "yes" and the empty one
                   // count as 0. The eleventh, 5, is no flag: it goes to new_refresh and leaves a
                   // 0 in its place.
                   EXPECT_THAT(state().new_alarm, ElementsAre(1, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0, 1));
                   EXPECT_EQ(state().new_refresh, 5);
               }),

        reader(answer("-|c1|3|4|1|60|1|12|Anna|" + guestLines + "|1"), &Cabinet::set_card_data,
               &Cabinet::get_card_data,
               [=] {
                   // The answer has the uuid, both bonuses, the strengthening and the use in front
                   // of the common lines, and the mark for the card of the month as a last line
                   // behind them.
                   Card card = guest;
                   card.uuid = "c1";
                   card.pullingBonus = 3;
                   card.spendingBonus = 4;
                   card.strengthenNum = 1;
                   card.strengthenExp = 60;
                   card.used = 1;
                   card.isCardOfMonth = true;
                   EXPECT_THAT(CardManager::shared()->cards, ElementsAre(card));
                   EXPECT_EQ(CardManager::shared()->getCard_Index(0)->uuid, "c1");
               }),

        reader(answer("-|12|Another name|" + guestLines), &Cabinet::set_collection_card_data,
               &Cabinet::get_collection_card_data,
               [=] { EXPECT_THAT(CardManager::shared()->collection_cards, ElementsAre(guest)); }),

        reader(answer("-|1001001|1|Doughnut lover|5|-|007|2|Shy|x"), &Cabinet::set_card_attribute_data,
               &Cabinet::get_card_attribute_data,
               [] {
                   // "007" is read as the number 7, and the "x" where a number belongs as 0.
                   EXPECT_THAT(CardManager::shared()->attributes,
                               ElementsAre(CardAttribute{1001001, 1, "Doughnut lover", 5},
                                           CardAttribute{7, 2, "Shy", 0}));
               }),

        reader(answer("-|-|-|c1|0|c2"), &Cabinet::set_consumer_data, &Cabinet::get_consumer_data,
               [] {
                   const auto& slots = ConsumerManager::shared()->slots;
                   // There are twelve slots however few the answer names. It fills the first and
                   // the third; an empty slot holds the card "0".
                   ASSERT_EQ(slots.size(), 12u);
                   EXPECT_EQ(slots[0], (Consumer{0, 0, "c1", 1, true}));
                   EXPECT_EQ(slots[2], (Consumer{2, 0, "c2", 3, false})); // without any floor
                   EXPECT_EQ(slots[11], (Consumer{11, 0, "0", 12, false}));
               }),

        reader(answer("-|f1|-|chair_1|2|3|4|5|1|9|10|f2|12|Furniture/chair_atlas|4|2|7|8|의자|"
                      "-|f3|-|hair_101|1|0|0|0|0|0|0|100|0|Avatar/hair_atlas|1|0|1|2|Long"),
               &Cabinet::set_furniture_data, &Cabinet::get_furniture_data,
               [] {
                   // The furniture record has no fields for `anim` and `on_sale`; the shop's
                   // chair_1 has them, so the shop must be read before the furniture. The width is
                   // the record's own 2 and not the shop's 1.
                   const ItemData placed{.tag = "chair_1",
                                         .atlas = "Furniture/chair_atlas",
                                         .nick = "의자",
                                         .uuid = "f1",
                                         .category = 4,
                                         .theme = 2,
                                         .width = 2,
                                         .anim = 1,
                                         .attraction = 7,
                                         .spending = 8,
                                         .on_sale = 1,
                                         .num = 2,
                                         .stage = 3,
                                         .posx = 4,
                                         .posy = 5,
                                         .flip = 1,
                                         .cur_val = 10,
                                         .max_val = "f2",
                                         .comp_time = 12,
                                         .wish_list = 9};
                   EXPECT_THAT(ItemDataManager::shared()->placedList.all(), ElementsAre(placed));
                   ASSERT_EQ(ItemDataManager::shared()->invenList.size(), 1u);
                   EXPECT_EQ(ItemDataManager::shared()->invenList[0].nick, "Long");
                   // The index of a tab holds positions in invenList and not items: the hair is
                   // the only piece there, at position 0.
                   EXPECT_THAT(ItemDataManager::shared()->invenIndex[tabHair], ElementsAre(0));
               }),

        reader(answer("2|-|i1|7|8|3|1|1462000000|Anna|-|i12|8|7|10|0|1462000000|Help"),
               &Cabinet::set_interaction_data, &Cabinet::get_interaction_data,
               [] {
                   // The two players stand in the answer in the other order: 7 and then 8 become
                   // "8" and then "7".
                   const InterActionData hearts{"i1", "8", "7", 3, 1, "1462000000", "Anna"};
                   const InterActionData help{"i12", "7", "8", 10, 0, "1462000000", "Help"};
                   auto* manager = InterActionDataManager::shared();
                   ASSERT_EQ(manager->processedCount(), 2);
                   EXPECT_EQ(*manager->getData(0), hearts);
                   EXPECT_EQ(*manager->getData(1), help);
               }),

        reader(answer("-|r1|2|0|8|anna|6|2|12|2|10|11|19900102|Hi|hair_101|15|16|top_101|bottoms_101|shoes_"
                      "147|face_101"),
               &Cabinet::set_friend_data, &Cabinet::get_friend_data,
               [] {
                   const FriendData anna{
                       .recordKey = "r1",
                       .heartTime = 2,
                       .listMark = "0",
                       .friendId = "8",
                       .userName = "anna",
                       .levelText = "12",
                       .heartCount = "6",
                       .state = FriendData::accepted,
                       .gender = 2,
                       .profileGender = 11,
                       .birthday = 19900102,
                       .profileText = "Hi",
                       .lastLoginTime = 10,
                       .avatar = {"hair_101", "top_101", "bottoms_101", "shoes_147", "face_101"},
                       .skinIndex = 15,
                       .hairColorIndex = 16};
                   // The assertion comes first because the next line dereferences the result,
                   // which is null when the friend was not read.
                   ASSERT_TRUE(FriendDataManager::shared()->get_isFriendData_All(0));
                   EXPECT_EQ(*FriendDataManager::shared()->get_isFriendData_All(0), anna);
               }),

        reader(answer("##0|17|8|1|2|3|4|5|6|7|8|9|10|11|12|13|14|15|16|17|18|19|20|21|2|h|t|b|s|f|30|31|c1|"
                      "c2|c3|c4"),
               &Cabinet::set_ranking_data, &Cabinet::get_ranking_data,
               [] {
                   RankingData row{.rowKey = 17,
                                   .userName = "8",
                                   .avatarTags = {"h", "t", "b", "s", "f"},
                                   .skinIndex = 30,
                                   .hairColorIndex = 31,
                                   .extraTexts = {"c1", "c2", "c3", "c4"}};
                   // Counts 1, 2, 3 and so on through all scores. The answer goes up to 21 and
                   // then has a 2, so the last score is set apart.
                   std::iota(row.scores.begin(), row.scores.end(), 1);
                   row.scores.back() = 2;
                   EXPECT_THAT(RankingDataManager::shared()->worldRows, ElementsAre(row));
               }),

        reader(
            answer("1|2|shop|4|5|6|7|8|9"), &Cabinet::set_floor_shop_data, &Cabinet::remove_floor_shop_data,
            [] {
                // This table is checked as the raw text in the cache, under the third line of the
                // answer, "shop". After the restart remove_floor_shop_data stands in the place of
                // a getter, and the entry must still be there when it has run.
                EXPECT_EQ(cabinet().getValue_Cabinet("floor_shop_key_shop"), answer("1|2|shop|4|5|6|7|8|9"));
            }),
    };
}

struct CabinetTest : OnlineTest {
    CabinetTest() { start(); }

    // Sets again what ending the singletons has cleared: the address, the player and the time. The
    // time is fixed, as the count of logins and the age of helps depend on it.
    void start() {
        state().server_url = servers.address(server::Kind::Game);
        state().kakaoId = "7";
        state().CurrentTime = now;
    }
    void restart() {
        // Requests under way get their answers first, so that none arrives for a singleton that
        // has gone. The engine and its folder stay, and so the cache file is there for the next
        // start.
        settle();
        endSingletons();
        start();
    }
    // An entry with an empty text counts as not cached.
    static bool cached(const std::string& key) { return !cabinet().getValue_Cabinet(key).empty(); }
};

} // namespace

TEST_F(CabinetTest, a_second_start_finds_what_the_servers_sent) {
    const auto all = readers();
    // All answers go in before the first check, because tables complete each other: the player's
    // hair gets its key from the furniture and the cards get their names from the nicknames.
    for (const Reader& table : all) table.set(table.answer);
    for (const Reader& table : all) table.check();
    restart();
    for (const Reader& table : all) table.get();
    for (const Reader& table : all) table.check();
}

TEST_F(CabinetTest, no_answer_breaks_a_reader) {
    // The seed is fixed, and the standard lays down the numbers of this generator. Taking the
    // remainder instead of a library distribution keeps the texts alike on every platform, so a
    // failure can be repeated.
    std::mt19937 random(1);
    // An end of 0 is treated as 1, so an emptied text gives position 0 and no division by zero.
    const auto below = [&](size_t end) { return random() % std::max<size_t>(end, 1); };
    auto all = readers();
    // The same record once more, read as that of another player; this way has no getter and
    // nothing to check.
    all.push_back({user, [](std::string_view body) { cabinet().set_user_data(body, false); }, [] {}, {}});
    all.push_back({answer("###ui_text|1|###quest_cond|2"),
                   [](std::string_view body) { cabinet().set_version_check(body); },
                   [] {},
                   {}});
    all.push_back({answer("1|-|f|7|1|1|t|w|0|1|s|1|2|0|0|5|6|7|1|2|3|4|5|6|7|8|9|10|11|12"),
                   [](std::string_view body) { FloorDataManager::shared()->setFloorData(body); },
                   [] {},
                   {}});
    // The quest tables take part with setter and getter but without a check, so they are in `all`
    // and not in readWhole.
    const std::tuple<std::string, void (Cabinet::*)(std::string_view), void (Cabinet::*)()> quests[] = {
        {"-|-|1|2|0|3", &Cabinet::set_quest_data, &Cabinet::get_quest_data},
        {"###1|Title|###2|Title", &Cabinet::set_quest_title, &Cabinet::get_quest_title},
        {"###1|Story", &Cabinet::set_quest_story, &Cabinet::get_quest_story},
        {"###1|##1|a|##2|b|##3|c|###2", &Cabinet::set_quest_cond, &Cabinet::get_quest_cond},
        {"-|Anna|-|Ethan", &Cabinet::set_quest_npc, &Cabinet::get_quest_npc},
        {"###1|&1|Hello @@@|&2|Hi|###3001", &Cabinet::set_quest_script, &Cabinet::get_quest_script},
    };
    for (const auto& [text, set, get] : quests) all.push_back(reader(answer(text), set, get, {}));
    const auto readWhole = [sound = readers()] {
        for (const Reader& table : sound) table.set(table.answer);
        for (const Reader& table : sound) table.check();
    };
    readWhole(); // the first name that comes for a card counts
    showLog(false);
    for (int round = 0; round < 40; ++round) {
        for (const Reader& table : all) {
            // In front of the table's own answer, given twice so that every key is a duplicate,
            // comes one that may belong to another table. In every third round below(1) is 0,
            // which makes it the player's record.
            std::string text = all[below(round % 3 ? all.size() : 1)].answer + table.answer + table.answer;
            // Between no change and five, so that some texts arrive whole.
            for (size_t changes = below(6); changes > 0; --changes) {
                const size_t at = below(text.size());
                switch (below(4)) {
                case 0:
                    text.resize(at);
                    break;
                case 1:
                    text.erase(at, below(20));
                    break;
                case 2:
                    // Repeats one of six characters up to twelve times: twelve nines overflow an
                    // int, line breaks make empty fields, "#" makes false headings, and the zero
                    // byte and 0xff belong to no proper text.
                    text.insert(at, std::string(1 + below(12), "9-#\n\0\xff"[below(6)]));
                    break;
                case 3:
                    // The text then begins in the middle of a record and its start follows behind
                    // the end.
                    std::rotate(text.begin(), text.begin() + at, text.end());
                    break;
                }
            }
            table.set(text);
        }
        // Loads what the garbled answers have left in the cache. Nothing is compared here; the
        // round is passed when every reader comes back.
        for (const Reader& table : all) table.get();
        cabinet().update_user_data();
        // Reading a player's record sends requests. They are dropped, so that they neither pile up
        // nor answer into a later round.
        engine::http().dropAll();
        // Rounds 9, 19, 29 and 39 end with a wipe, and memory follows only in the frame below. As
        // 39 is the last round, the closing readWhole starts from nothing, which its comparisons
        // of whole lists need.
        if (round % 10 == 9) cabinet().removeAllFile();
        loop().frame();
    }
    showLog(true);
    readWhole();
}

TEST_F(CabinetTest, numbers_that_would_overflow_are_bounded) {
    std::string huge;
    // The largest 32-bit int on every line, so that it also arrives as tag, uuid and floor. Any
    // sum with it would overflow, which is why the readers have to cut it down.
    for (int line = 0; line < 50; ++line) huge += "2147483647\n";
    cabinet().set_shop_data(huge);
    cabinet().set_furniture_data(huge);
    cabinet().set_card_data(huge);
    cabinet().set_user_data(huge, false);
    FloorDataManager::shared()->setFloorData(huge);
    // Text fields keep the number as it is, so it still works as a key here, while the numbers are
    // cut to limits that differ by field: 100000 for the attraction, 10000 for the position and
    // 1000 for the floor.
    EXPECT_EQ(ItemDataManager::shared()->getItemData_All("2147483647")->attraction, 100'000);
    EXPECT_EQ(ItemDataManager::shared()->invenList.find("2147483647")->posx, 10'000);
    EXPECT_EQ(FloorDataManager::shared()->floors.back().floor_num, 1000);
    for (const int number :
         {ItemDataManager::shared()->invenList.back().width, CardManager::shared()->getCard_Index(0)->pulling,
          StoreVal::shared()->visited.ticket, FloorDataManager::shared()->floors.back().floor_kind})
        EXPECT_EQ(number, 10'000);
}

TEST_F(CabinetTest, changes_reach_memory_and_cache) {
    // With a stage the item is placed; f2 below has none and goes to the inventory.
    ItemData item{.tag = "Casher", .uuid = "f1", .num = numFurniture, .stage = 2};
    cabinet().insert_furniture_data(item);
    item.posx = 4;
    cabinet().update_furniture_data(item);
    cabinet().insert_furniture_data({.tag = "chair_1", .uuid = "f2"});
    Card card{.uuid = "c1", .name = "Anna", .pulling = 15, .isCardOfMonth = true};
    cabinet().insert_card_data(card);
    // This uuid begins with the whole of the other one, c1. Deleting c1 later must leave c12
    // alone, and the mails i1 and i12 test the same.
    cabinet().insert_card_data({.uuid = "c12"});
    card.used = 1;
    *CardManager::shared()->getCard_uId("c1") = card;
    cabinet().update_card_data(card);
    InterActionData mail{.uuid = "i12", .user_id = "7", .type = giftGold, .flag = 5};
    cabinet().insert_interaction_data(mail);
    // The answer brings i12 a second time with flag 1. The one already there wins: it keeps its
    // flag 5 and its first place, and only i1 is added.
    cabinet().set_interaction_data(answer("-|-|i1|7|8|3|1|-|-|-|i12|7|8|3|1|-|-"));
    mail.seen = true;
    cabinet().update_interaction_data(mail);
    FriendData user8{.recordKey = "r8", .friendId = "8", .userName = "Anna", .state = FriendData::asking};
    cabinet().insert_friend_data(user8);
    user8.state = FriendData::accepted;
    cabinet().update_friend_data(user8);
    cabinet().insert_ranking_data({.rowKey = 17, .userName = "8"});
    cabinet().update_ranking_data({.rowKey = 17, .userName = "9"});
    cabinet().update_floor_data({.uuid = "s", .floor_num = 3, .week_money = -5, .extra = {0, 0, 1}});
    // Empty texts are written as empty lines and unset numbers as 0, so every field keeps its
    // place. The negative -5 is kept as it is.
    EXPECT_EQ(cabinet().getValue_Cabinet("floor_key_3"),
              answer("s||3|0||||0||-5|0|0|0|0|0|0|0|1|0|0|0|0|0|0|0|0|0|0"));
    EXPECT_TRUE(InterActionDataManager::shared()->getDataUseOid("i12")->seen);

    // The first run looks at memory as the changes have left it, the second at what a restart
    // loads from the cache. The loop is left before another restart, so that the deletions below
    // work on loaded data.
    for (int run = 0; run < 2; ++run) {
        auto* items = ItemDataManager::shared();
        EXPECT_THAT(items->placedList.all(), ElementsAre(item));
        ASSERT_EQ(items->invenList.size(), 1u);
        ASSERT_EQ(CardManager::shared()->cards.size(), 2u);
        EXPECT_EQ(CardManager::shared()->cards[0], card);
        ASSERT_EQ(InterActionDataManager::shared()->processedCount(), 2);
        EXPECT_EQ(InterActionDataManager::shared()->getData(0)->flag, 5);
        EXPECT_EQ(*FriendDataManager::shared()->get_isFriendData_All(0), user8);
        EXPECT_EQ(RankingDataManager::shared()->worldRows[0].userName, "9");
        if (run == 1) break;
        restart();
        cabinet().get_furniture_data();
        cabinet().get_card_data();
        cabinet().get_interaction_data();
        cabinet().get_friend_data();
        cabinet().get_ranking_data();
    }

    EXPECT_TRUE(cabinet().is_accessed_Key_card_data("c12"));
    // The uuid belongs to the very card that is deleted, as does the record of the friend below,
    // so these calls get an argument that lives in the list they shorten.
    cabinet().delete_card_data(CardManager::shared()->cards[0].uuid);
    cabinet().delete_furniture_data("f1", 2);
    cabinet().delete_furniture_data("f2", 0);
    cabinet().delete_interaction_data("i1");
    // Deleting what is already gone must do nothing: one mail is still counted afterwards.
    cabinet().delete_interaction_data("i1");
    cabinet().delete_friend_data(*FriendDataManager::shared()->getFriendData("8"));
    cabinet().delete_ranking_data(17);
    EXPECT_EQ(CardManager::shared()->cards[0].uuid, "c12");
    EXPECT_THAT(ItemDataManager::shared()->placedList.all(), IsEmpty());
    EXPECT_THAT(ItemDataManager::shared()->invenList, IsEmpty());
    EXPECT_EQ(InterActionDataManager::shared()->processedCount(), 1);
    EXPECT_FALSE(FriendDataManager::shared()->getFriendData("8"));
    for (const char* gone : {"card_key_c1", "furniture_key_f1", "furniture_key_f2", "interaction_key_i1",
                             "friend_key_r8", "ranking_key_17"})
        EXPECT_FALSE(cached(gone)) << gone;
    EXPECT_TRUE(cabinet().is_accessed_Key_interaction_data("i12"));
    // The cache writes this file when it cannot be opened, so its absence shows that no failure
    // was reported on the way.
    EXPECT_FALSE(files().exists("error.txt"));
}

TEST_F(CabinetTest, a_login_is_counted_once_a_day) {
    cabinet().set_user_data(user, true);
    EXPECT_THAT(
        sent(),
        ElementsAre("interactuuid? user_id=7 nickname=7 " +
                        encryptURL2("gender=2&hair=hair_101&top_wear=top_102&bottom_wear=bottoms_103&shoes="
                                    "shoes_147&face=face_104&skin=34&hair_color=35"),
                    "update_user_info? user_id=7 last_login_time=1462060800 login_count=6"));
    // The tickets of the record, as they were at the login.
    EXPECT_EQ(state().mi_ticket_before, 3);

    // The record has 5 logins. Never having logged in, "0", begins at 1; a login at `now` itself
    // is of the same day and leaves 5; one second earlier, 1462060799, is the day before and gives
    // 6.
    const std::tuple<std::string, int> logins[] = {
        {"0", 1}, {"1462060800", 5}, {"1430438400", 5}, {"1462060799", 6}};
    for (const auto& [last, count] : logins) {
        std::string record = user;
        record.replace(record.find("1461974399"), 10, last);
        cabinet().set_user_data(record, true);
        EXPECT_EQ(state().login_count, count) << last;
        EXPECT_EQ(sent().size(), 1u);
    }
}

TEST_F(CabinetTest, a_visit_leaves_the_player_alone) {
    cabinet().update_user_data(); // nothing is there yet
    cabinet().set_user_data(user, true);
    std::string other = user;
    // Position 2 is the player's id, behind "-" and a line break.
    other.replace(2, 1, "8");
    // Memory now differs from the record. The visit below brings 1000 again, which may only reach
    // `visited`.
    state().TotalMoney = 999;
    settle();
    // Forgets the requests of the player's own login, so that the empty list below speaks of the
    // visit alone.
    servers.mark();
    cabinet().set_user_data(other, false);
    EXPECT_EQ(state().visited.kakaoId, "8");
    EXPECT_EQ(state().visited.TotalMoney, 1000);
    EXPECT_EQ(state().TotalMoney, 999);
    EXPECT_THAT(sent(), IsEmpty());

    cabinet().update_user_data();
    EXPECT_THAT(sent(),
                ElementsAre("interactuuid? user_id=7 nickname=7 " +
                            encryptURL2("level=12&exp=5000000000&last_login_time=1462060800&login_count=6&"
                                        "patron_time=20")));
    std::string own = user;
    own.replace(own.find("1000"), 4, "999").replace(own.find("1461974399"), 10, "1462060800");
    // The line breaks and the 14 behind it pick out the count of logins, as the experience begins
    // with a 5 too. With the money and the time of login above, these are the three fields in
    // which the cached record differs from the first answer.
    own.replace(own.find("\n5\n14"), 3, "\n6\n");
    EXPECT_EQ(cabinet().getValue_Cabinet("user_key_7"), own);
    EXPECT_EQ(cabinet().getValue_Cabinet("user_key_8"), other);
}

TEST_F(CabinetTest, texts_that_lack_a_tag_are_not_kept_for_the_next_start) {
    // The text ends right after the tag "b", without a line for its text.
    cabinet().set_UIText_data("###a\nfirst\n###b");
    EXPECT_EQ(state().getUITextByTag("a"), "first");
    EXPECT_TRUE(cabinet().check_Cabinet("ui_text_key_"));
    // Asking for a text that is missing removes the table from the cache, so the next start cannot
    // take it for complete. The texts in memory stay usable.
    state().getUITextByTag("b");
    EXPECT_FALSE(cabinet().check_Cabinet("ui_text_key_"));
    EXPECT_EQ(state().getUITextByTag("a"), "first");
}

TEST_F(CabinetTest, wipes_take_what_they_are_for) {
    // The player's record stands last, so that the list without its end is what removeAllFile
    // takes.
    const std::string all[] = {"shop",        "furniture",       "card",     "card_attribute", "floor_shop",
                               "interaction", "friend",          "consumer", "ingredient",     "new_alarm",
                               "ranking",     "collection_card", "ui_text",  "card_nick",      "user"};
    const struct {
        void (Cabinet::*wipe)();
        std::vector<std::string> gone;
        // How much is still in memory after the frame. It can be more than the cache has:
        // remove_language_text drops the shop's table there, yet both items stay.
        int items, cards, friends;
    } cases[] = {
        {&Cabinet::remove_language_text, {"shop", "card_attribute", "ui_text", "card_nick"}, 2, 1, 1},
        {&Cabinet::f_removeAllFile, {"furniture", "card", "floor_shop", "interaction", "consumer"}, 2, 0, 1},
        {&Cabinet::removeAllFile, {std::begin(all), std::end(all) - 1}, 0, 0, 0},
    };
    for (const auto& [wipe, gone, items, cards, friends] : cases) {
        for (const Reader& table : readers()) table.set(table.answer);
        loop().frame();
        // Marks a visit under way, which must end exactly when the cards go too. The wipe is then
        // called twice, as the second call finds nothing left and must do no harm.
        state().visited.kakaoId = "8";
        (cabinet().*wipe)();
        (cabinet().*wipe)();
        for (const std::string& table : all)
            EXPECT_EQ(cabinet().check_Cabinet(table + "_key_"), std::ranges::count(gone, table) == 0)
                << table;
        // The screens are there to the end of the frame.
        ASSERT_EQ(CardManager::shared()->cards.size(), 1u);
        // A screen may still write in the frame of the wipe. This card must not bring its table
        // back, which the check after the frame shows.
        cabinet().update_card_data(CardManager::shared()->cards[0]);
        loop().frame();
        EXPECT_EQ(cabinet().check_Cabinet("card_key_"), cards == 1);
        EXPECT_EQ(CardManager::shared()->cards.size(), size_t(cards));
        EXPECT_EQ(state().visited.kakaoId.empty(), cards == 0);
        EXPECT_EQ(ItemDataManager::shared()->allList.size(), size_t(items));
        EXPECT_EQ(ItemDataManager::shared()->placedList.all().size(), size_t(cards));
        EXPECT_EQ(FriendDataManager::shared()->getFriendData("8") != nullptr, friends == 1);
        if (wipe != &Cabinet::removeAllFile)
            RankingDataManager::deleteInstance(), FriendDataManager::deleteInstance();
        // What a wipe leaves in memory is cleared by hand, so the next case does not mix its
        // answers with the old lists.
        state().visited = {};
        InterActionDataManager::deleteInstance();
        CardManager::deleteInstance();
        ItemDataManager::deleteInstance();
    }
    restart();
    EXPECT_FALSE(cabinet().check_Cabinet(""));
}

TEST_F(CabinetTest, a_text_that_has_changed_is_loaded_again_until_it_comes) {
    constexpr struct {
        const char* name;
        bool StoreVal::*changed;
    } texts[] = {{"ui ", &StoreVal::updateUIText},        {"name ", &StoreVal::updateQuestName},
                 {"cond ", &StoreVal::updateQuestCond},   {"script ", &StoreVal::updateQuestScript},
                 {"story ", &StoreVal::updateQuestStory}, {"cards", &StoreVal::isChangeLanguage}};
    const auto onFile = [] { return files().read("version_check.txt"); };
    const auto changed = [&](const std::string& file, const std::string& text) {
        files().write("version_check.txt", file);
        // `one.changed` is taken first and names the flag, which `.*` then finds in the state. The
        // flags are cleared so that the result names only what this check has raised.
        for (const auto& one : texts) state().*one.changed = false;
        cabinet().set_version_check(text);
        std::string all;
        for (const auto& one : texts)
            if (state().*one.changed) all += one.name;
        return all;
    };
    state().device_language = "kr";
    // The last pair is the language in which the card texts were loaded and not a number the
    // server sends.
    const std::string saved =
        answer("ui_text|1|quest_name|1|quest_cond|1|quest_script|1|quest_story|1|card_attr|kr");
    // The server marks its names with "###", while the file has them bare.
    const std::string same =
        answer("###ui_text|1|###quest_name|1|###quest_cond|1|###quest_script|1|###quest_story|1");
    EXPECT_EQ(changed(saved, same), "");
    EXPECT_EQ(onFile(), saved);
    EXPECT_EQ(
        changed(saved, answer("###quest_cond|01|###ui_text|2|###other|5|###quest_script|1|###quest_story|1")),
        "ui cond ");
    // The file takes the order and the names of the answer, with "other" in it and quest_name
    // gone. The changed texts keep their old version 1, so that a start which ends before they
    // have come loads them again.
    EXPECT_EQ(onFile(), answer("quest_cond|1|ui_text|1|other|5|quest_script|1|quest_story|1|card_attr|kr"));
    state().updateQuestCond = false;
    cabinet().recordTextVersions();
    // Versions are compared as texts, so "01" was a change from "1". With its flag cleared the new
    // version is written; ui_text still waits for its text and stays at 1.
    EXPECT_EQ(onFile(), answer("quest_cond|01|ui_text|1|other|5|quest_script|1|quest_story|1|card_attr|kr"));
    // A name that is not in the file counts as changed, and so does the missing language of the
    // cards.
    EXPECT_EQ(changed(answer("ui_text|1"), same), "ui name cond script story cards");
    state().device_language = "en";
    EXPECT_EQ(changed(saved, same), "cards");
    EXPECT_EQ(onFile(), saved);
}

TEST_F(CabinetTest, settings_and_the_wait_for_advertisements_are_kept) {
    cabinet().get_ad_regentime();
    // Nothing has been stored yet, and then the wait is 300.
    EXPECT_EQ(state().ad_regentime, 300);
    cabinet().set_ad_regentime(20);
    state().bgSound = 35;
    state().heartMaxAlarm = false;
    state().device_language = "kr";
    cabinet().update_option_data();
    // The sound comes first and the alarm for full hearts sixth, followed by the language. The
    // other fields show their defaults.
    EXPECT_EQ(cabinet().getValue_Cabinet("option_key_7"), answer("35|100|1|1|1|0|kr"));
    restart();
    EXPECT_TRUE(cabinet().get_option_data());
    EXPECT_EQ(OptionData::current(), (OptionData{.bgSound = 35, .heartMaxAlarm = false, .language = "kr"}));
    cabinet().get_ad_regentime();
    EXPECT_EQ(state().ad_regentime, 20);

    // A player without settings gets the defaults, written at once under the new key. Only the
    // language stays, as it belongs to the phone and not to the player.
    cabinet().set_option_data("8");
    EXPECT_EQ(OptionData::current(), OptionData{.language = "kr"});
    EXPECT_EQ(cabinet().getValue_Cabinet("option_key_8"), answer("100|100|1|1|1|1|kr"));
}

TEST_F(CabinetTest, a_broken_cache_is_reported_once_and_not_missed) {
    // This answer is the last line of the report below.
    java().table().answer("getDeviceInfo", [](const JavaValues&) { return std::string("A phone"); });
    // A thousand bytes that are no database make Tokyo Cabinet refuse the file. Memory must be
    // filled all the same, though a restart then finds nothing.
    files().write("Cabinet_data.tch", std::string(1000, 'x'));
    for (const Reader& table : readers()) table.set(table.answer);
    for (const Reader& table : readers()) table.check();
    restart();
    EXPECT_FALSE(cabinet().check_Cabinet(""));
    // The whole file is compared, so a second report would fail the test, although many tables
    // were written and the cache was opened again.
    EXPECT_EQ(files().read("error.txt"),
              "2016년 5월 1일 0시 0분 0초\nreal_pathopen error = invalid meta datauser_id = 7\nA phone\n");
}

TEST_F(CabinetTest, helps_count_for_quests) {
    // questEvents() reads the log, which may hold events from before.
    clearLog();
    // -1 says that no mails have been loaded, which differs from 0 helps.
    EXPECT_EQ(cabinet().get_friend_help_count(), -1);
    for (int loads = 0; loads < 2; ++loads) {
        // Mail a came ten seconds before `now`, and mail b 90000 seconds before, which is 25
        // hours, so only a counts. The second load brings the same mails and must not make it 2.
        cabinet().set_interaction_data(answer("-|-|a|7|8|9|0|1462060790|-|-|b|7|8|12|0|1461970800|-"));
        EXPECT_EQ(cabinet().get_friend_help_count(), 1); // of the last day
        cabinet().set_friend_help_count();
    }
    // Each call reports the one help to two conditions, and two loads make four events.
    EXPECT_THAT(questEvents(), ElementsAre("550710+1", "550720+1", "550710+1", "550720+1"));
}
