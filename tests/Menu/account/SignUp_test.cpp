/*
 * Takes signing up through its steps: judging a nickname, reading the server's answer about it,
 * choosing a figure by taps and creating the new player's records. The first two are plain tables
 * of input and expected result. The taps all go to one AvatarMaker, so each row starts from the
 * look that the row before it left. The last test compares the requests in full and in order, once
 * the ids, which contain times, are cut out.
 */
#include "Classes/Menu/account/AvatarMaker.h"
#include "Classes/Menu/account/NewPlayer.h"
#include "Classes/Menu/account/NicknameRules.h"
#include "server/Checkout.h"
#include "tests/avatar/Figures.h"

using namespace engine;
using testing::ElementsAre;

// The length counts UTF-8 bytes: a Korean syllable has 3, so two of them make 6, five make 15, and
// six are too long with 18. Blanks are looked for first: "a b" is also too short, but is refused
// for its space.
TEST(Nickname, needs_no_blanks_and_6_to_15_bytes) {
    const struct {
        const char *name, *reason;
    } cases[] = {{"kim cook", "start_validation_space"},
                 {"a b", "start_validation_space"},
                 {"kimcook\n", "start_validation_space"},
                 {"kimco", "start_length_id"},
                 {"kimcoo", nullptr},
                 {"kimcookkimcookk", nullptr},
                 {"kimcookkimcookki", "start_length_id"},
                 {"가", "start_length_id"},
                 {"가나", nullptr},
                 {"가나다라마", nullptr},
                 {"가나다라마바", "start_length_id"}};
    // Two null pointers are equal to STREQ, while null and an empty text are not, so an accepted
    // name must give null.
    for (const auto& [name, reason] : cases) EXPECT_STREQ(refusalOf(name), reason) << name;
}

// What is not understood counts as taken, an empty answer included, and "Ok" has to match to the
// last byte. A bad word outweighs a "Fail" in the same answer.
TEST(Nickname, is_allowed_and_free_only_in_the_servers_own_words) {
    using enum NicknameAnswer::Kind;
    const struct {
        const char* answer;
        NicknameAnswer::Kind kind;
        const char* reason;
    } cases[] = {{"Ok", Allowed, nullptr},
                 {"Ok\n", Taken, nullptr},
                 {"a Badword, Fail", Refused, "start_validation_badword"},
                 {"Invalid", Refused, "start_validation_invalid"},
                 {"2Short", Refused, "start_length_id"},
                 {"2Long", Refused, "start_length_id"},
                 {"###Fail\n", Free, nullptr},
                 {"1007\n", Taken, nullptr},
                 {"", Taken, nullptr}};
    for (const auto& [answer, kind, reason] : cases) {
        EXPECT_EQ(readNicknameAnswer(answer).kind, kind) << answer;
        EXPECT_STREQ(readNicknameAnswer(answer).reason, reason) << answer;
    }
}

struct AvatarMakerTest : FigureTest {
    AvatarMakerTest() {
        pictures().addStandIns(*files().read(inCheckout("resources/pictures/signup.txt")), "signup.txt");
    }
};

// The columns lie 210 apart, from 490 to 1120, and y grows upwards: in the outfit column 220 picks
// the second tile and 50 the third. A change of gender puts hair colour, face and outfit back to
// the first ones of the new gender; a tap on the present gender leaves them alone.
TEST_F(AvatarMakerTest, a_tap_on_a_tile_changes_the_figure) {
    const Ref<AvatarMaker> maker = make<AvatarMaker>();
    // Gender, hair colour, face and outfit after each tap
    const struct {
        Vec2 place;
        const char* look;
    } taps[] = {{{595, 220}, "1 1 face_001 top_001"}, // between two columns
                {{700, 220}, "1 2 face_001 top_001"},
                {{910, 220}, "1 2 face_002 top_001"},
                {{1120, 220}, "1 2 face_002 top_002"},
                {{1120, 50}, "1 2 face_002 top_003"}, // the lowest place that counts
                {{1120, 49.5f}, "1 2 face_002 top_003"},
                {{490, 420}, "1 2 face_002 top_003"}, // it is a man already
                {{490, 220}, "2 1 face_101 top_101"}};
    for (const auto& [place, expected] : taps) {
        maker->tapped(place);
        const Look look = maker->look();
        std::ostringstream seen;
        seen << look.gender << ' ' << look.hairColor << ' ' << look.items[slotFace] << ' '
             << look.items[slotTop];
        EXPECT_EQ(seen.str(), expected) << place.x << ' ' << place.y;
    }
}

using NewPlayerTest = OnlineTest;

TEST_F(NewPlayerTest, a_new_players_records_are_made_in_order) {
    const Ref<Scene> scene = make<Scene>();
    loop().show(scene);
    StoreVal::shared()->kakaoId = "8";
    bool created = false;
    // Choices count from 1 and become tags of the chosen gender: here face 2 is face_102, and
    // outfit 3 gives top, bottoms and shoes the number 103.
    createNewPlayer(StarterChoice{.gender = 2, .hairColor = 2, .face = 2, .outfit = 3}.look(), *scene,
                    [&] { created = true; });
    std::vector<int64_t> times;
    std::vector<std::string> requests;
    for (std::string line : sent()) {
        // The front parts of the new ids; behind them stands the player's number.
        for (const char* id : {"uuid=", "uuid_start=", "uuid1=", "uuid2="})
            if (const size_t at = line.find(id); at != line.npos) {
                // An id is 15 digits of time and 4 of the player's number. All 19 characters
                // become "*", so that the rest can be compared as text.
                const size_t start = at + std::strlen(id);
                times.push_back(std::stoll(line.substr(start, 15)));
                EXPECT_EQ(line.substr(start + 15, 4), "1002");
                line.replace(start, 19, "*");
            }
        requests.push_back(line);
    }
    const std::string item = "insert_inventory? uuid=* user_id=8 tag=",
                      rest = " num=1 stage=0 posx=0 posy=0 flip=0 cur_val=100 max_val=100";
    EXPECT_THAT(requests,
                ElementsAre("create_new_user_uuid? user_id=8", "insert_visitor? user_id=8",
                            "insert_daily_reset? user_id=8",
                            "insert_user_info? user_id=8 gender=2 hair=hair_101 face=face_102 "
                            "top_wear=top_103 bottom_wear=bottoms_103 shoes=shoes_103 skin=1 hair_color=2",
                            item + "hair_101" + rest, item + "face_102" + rest, item + "top_103" + rest,
                            item + "bottoms_103" + rest, item + "shoes_103" + rest,
                            "create_user_environment? user_id=8 uuid_start=*",
                            "brand_new_user_creation? uuid1=* uuid2=* user_id=8"));
    // With less_equal as the order, two equal times count as unsorted too, so this asks for
    // strictly rising times.
    EXPECT_TRUE(std::ranges::is_sorted(times, std::less_equal()));
    ASSERT_EQ(times.size(), 8);
    // The five items fill times 0 to 4; 5 comes from uuid_start and 6 from uuid1, so this is the
    // room left behind uuid_start.
    EXPECT_GE(times[6] - times[5], 68); // the server numbers the first storey itself
    EXPECT_TRUE(created);
}
