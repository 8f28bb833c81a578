/*
 * Tests the clothes shop from trying on to paying and wearing. Garments go into a Fitting, its
 * changes become the rows of a BuyList, and buyClothes pays for the ticked ones; the fixture's
 * buy() runs this chain. The outcome is read from the player's look as a short text, from the
 * money in the store and from the requests sent. A purchase shows in the look only after settle()
 * or requests(), so checks of what is worn have to come behind one of them.
 */
#include "Classes/Menu/clothes/ClothesPurchase.h"
#include "Classes/Menu/clothes/Fitting.h"
#include "Classes/Menu/clothes/Wardrobe.h"
#include "Classes/avatar/Clothes.h"
#include "Classes/avatar/Outfit.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/rules/Items.h"
#include "tests/data/Game.h"

#include <regex>

namespace {

using testing::UnorderedElementsAreArray;
using Tags = std::vector<std::string>;

// A man in "hair_001 top_002 bottoms_001 shoes_001 face_001", whose basic top is "top_001".
struct ClothesShopTest : OnlineTest {
    StoreVal& store = *StoreVal::shared();

    ClothesShopTest() {
        store.gender = 1;
        store.TotalMoney = 1000;
        store.Cash = 100;
        // A cur_val of 100 marks a basic piece, which comes back when nothing else fills its
        // place; bought ones have 0.
        for (const char* tag : {"hair_001", "top_001", "bottoms_001", "shoes_001", "face_001"}) own(tag, 100);
        own("top_002", 0);
        wardrobe::applyCharacter(with({"hair_001", "top_002", "bottoms_001", "shoes_001", "face_001"}));
        // Drops the requests made so far, so that a test sees only its own.
        sent();
    }

    // Faces cost 5 diamonds, sets 60 and all else 100 gold; the attraction is the number in the tag.
    static Garment garment(const std::string& tag) {
        static constexpr const char* atlases[] = {"hair_atlas",   "8.Face/M_Face.plist", "top_atlas",
                                                  "bottom_atlas", "shoes_atlas",         "set_atlas"};
        // A part's tags begin with its caption less the first seven characters. The part's index
        // also picks the atlas, so the atlases must stand in the order of clothesParts.
        const auto* part = std::ranges::find_if(clothesParts, [&](const ClothesPart& each) {
            return tag.starts_with(std::string(each.caption).substr(7));
        });
        ClothingCatalogue& catalogue = catalogueOf(part->kind);
        if (!catalogue.find(tag))
            catalogue.setData({.tag = tag,
                               .atlas = std::string("Avatar/") + atlases[part - clothesParts],
                               .cash = tag.starts_with("face")  ? 5
                                       : tag.starts_with("set") ? 60
                                                                : 0,
                               .gold = 100,
                               .pulling = std::stoi(tag.substr(tag.size() - 3))});
        return {part, *catalogue.find(tag)};
    }
    // Its uuid is its tag, with a suffix for a second copy.
    void own(const std::string& tag, int basic, const std::string& copy = "") {
        items::insert({.tag = tag,
                       .atlas = garment(tag).record.atlas,
                       .uuid = tag + copy,
                       .num = numAvatar,
                       .cur_val = basic});
        settle();
    }
    // Takes the tags in the order hair, top, bottoms, shoes, face; all else in the look stays as
    // the player has it.
    static Look with(const std::array<std::string, avatarSlots>& items) {
        Look look = playerLook();
        look.items = items;
        return look;
    }
    static Fitting trying(const Tags& tags) {
        Fitting fitting;
        for (const std::string& tag : tags) fitting.tryOn(garment(tag));
        return fitting;
    }
    // The last two digits for each slot, then the set: top_065, bottoms_047 and shoes_047 from a
    // set read "65 47 47". Without a set the text ends in a blank.
    static std::string text(const Look& look) {
        std::string tags;
        for (const std::string& tag : look.items) tags += tag.substr(tag.size() - 2) + " ";
        return tags + setOf(look);
    }
    // Without what is the same in all of them, and without the reports of money.
    Tags requests() {
        // A uuid is cut only if it does not begin with a small letter: "uuid=top_002" from the
        // fixture stays, while one that begins with a digit goes.
        static const std::regex noise(
            R"( (user_id|date|item_uuid|num|stage|pos.|flip|wish_list|comp_time)=\S*| uuid=[^a-z ]\S*)");
        Tags lines;
        for (const std::string& line : sent())
            if (!line.starts_with("interactuuid")) lines.push_back(std::regex_replace(line, noise, ""));
        return lines;
    }
    // Unticked rows count the fitting's changes, not the tags given: "set_001" and "hair_002" make
    // the hair row 0 and the set row 1.
    void buy(const Tags& tags, const std::vector<int>& unticked = {}) {
        BuyList list(trying(tags).changes());
        for (const int row : unticked) list.toggleRow(row);
        buyClothes(list, nullptr);
    }
};

TEST_F(ClothesShopTest, WhatIsTriedOnIsShownAndListed) {
    // A second top replaces the first, and trying on "top_001", which is owned, changes nothing. A
    // set tried on after hair takes the hair off the list, though it stays in view; hair tried on
    // after "set_001" is listed beside it. Shoes end a set and bring back the clothes worn before
    // it, and hair does the same to "set_002". "set_007" and "set_009" are not put on here at all.
    const struct {
        Tags tried;
        const char* shown; // hair, top, bottoms, shoes, face
        Tags listed;
    } cases[] = {
        {{"top_004", "hair_002", "top_005", "top_001"}, "02 05 01 01 01 ", {"hair_002", "top_005"}},
        {{"hair_002", "top_004", "set_001", "face_002"}, "02 65 47 47 02 set_001", {"face_002", "set_001"}},
        {{"set_001", "shoes_004"}, "01 02 01 04 01 ", {"shoes_004"}},
        {{"set_001", "hair_002"}, "02 65 47 47 01 set_001", {"hair_002", "set_001"}},
        {{"set_002", "hair_002"}, "02 02 01 01 01 ", {"hair_002"}},
        {{"set_001", "set_007", "set_009"}, "01 65 47 47 01 set_001", {"set_001"}},
    };
    for (const auto& [tried, shown, listed] : cases) {
        const Fitting fitting = trying(tried);
        Tags changes;
        for (const Garment& change : fitting.changes()) changes.push_back(change.record.tag);
        EXPECT_EQ(text(fitting.look()), shown);
        EXPECT_EQ(changes, listed);
    }
    // In this state "set_007" can be tried on, but "set_009" still cannot replace it.
    store.eventState = 2;
    EXPECT_EQ(setOf(trying({"set_007", "set_009"}).look()), "set_007");
}

TEST_F(ClothesShopTest, TheTotalsAreThoseOfTheTickedRows) {
    // A set counts in diamonds even at a price of 0: its 100 gold must not show in the totals
    // below, where the only gold is the hair's.
    Garment freeSet = garment("set_001");
    freeSet.record.cash = 0;
    BuyList list({garment("hair_002"), garment("face_002"), freeSet});
    const auto totals = [&] {
        return std::tuple(list.gold().amount, list.diamonds().amount, list.allSelected());
    };
    EXPECT_EQ(totals(), std::tuple(100, 5, true));
    list.toggleRow(2);
    list.toggleRow(1);
    EXPECT_EQ(totals(), std::tuple(100, 0, false));
    list.toggleSelectAll();
    EXPECT_EQ(totals(), std::tuple(100, 5, true));

    // The list costs 100 gold and 5 diamonds. When both are short, diamonds are named first;
    // having exactly the price is enough.
    store.TotalMoney = 99, store.Cash = 4;
    EXPECT_EQ(lackFor(list), Lack::Diamonds);
    store.Cash = 5;
    EXPECT_EQ(lackFor(list), Lack::Gold);
    list.toggleSelectAll();
    EXPECT_EQ(totals(), std::tuple(0, 0, false));
}

TEST_F(ClothesShopTest, OnlyWhatIsPaidForIsWornAndCounts) {
    engine::clearLog();
    buy({"set_001", "hair_002"}, {1});
    settle();
    buy({"top_004", "shoes_009"}, {1});
    EXPECT_THAT(questEvents(), testing::IsSupersetOf({"553810+1", "553811+1"}));
    // The hair from the first purchase is on, but the new top waits for the settle() below.
    EXPECT_EQ(text(playerLook()), "02 02 01 01 01 ");
    settle();
    EXPECT_EQ(text(playerLook()), "02 04 01 01 01 ");
    // Hair 2, top 4 and 1 each for bottoms, shoes and face; what was left unticked adds nothing.
    EXPECT_EQ(store.pulling, 9);
    EXPECT_FALSE(garment("set_001").owned() || garment("shoes_009").owned());
    EXPECT_EQ(store.TotalMoney, 800);
    EXPECT_EQ(store.Cash, 100);
}

TEST_F(ClothesShopTest, ASetGoesOnAndComesOffAgain) {
    buy({"hair_002", "set_001"});
    // A max_val of 100 marks what is worn and 0 what is not. "hair_002" is missing because the
    // set, tried on after it, took it off the list.
    EXPECT_THAT(requests(), UnorderedElementsAreArray({
                                "update_inventory? uuid=top_002 max_val=0",
                                "update_inventory? uuid=bottoms_001 max_val=0",
                                "update_inventory? uuid=shoes_001 max_val=0",
                                "insert_inventory? tag=set_001 cur_val=0 max_val=100",
                                "insert_user_buying? type=diamond_60 item_tag=set_001_buy_start",
                                "update_user_info? top_wear=top_065 bottom_wear=bottoms_047 shoes=shoes_047",
                                "insert_user_buying? type=diamond_60 item_tag=set_001_buy_end",
                            }));
    EXPECT_EQ(text(playerLook()), "01 65 47 47 01 set_001");
    // Hair, face and set count 1 each; the pieces that the set shows add nothing.
    EXPECT_EQ(store.pulling, 3);

    buy({"hair_003", "top_004", "shoes_004"}, {1});
    // The update without a uuid is the set's, whose id was cut as noise. The top was not bought,
    // so the basic "top_001" returns, not the "top_002" worn before the set.
    EXPECT_THAT(requests(), UnorderedElementsAreArray({
                                "update_inventory? max_val=0",
                                "update_inventory? uuid=hair_001 max_val=0",
                                "insert_inventory? tag=hair_003 cur_val=0 max_val=100",
                                "insert_user_buying? type=gold_100 item_tag=hair_003_buy_start",
                                "update_inventory? uuid=top_001 max_val=100",
                                "update_inventory? uuid=bottoms_001 max_val=100",
                                "insert_inventory? tag=shoes_004 cur_val=0 max_val=100",
                                "insert_user_buying? type=gold_100 item_tag=shoes_004_buy_start",
                                "update_user_info? hair=hair_003 shoes=shoes_004",
                                "insert_user_buying? type=gold_100 item_tag=hair_003_buy_end",
                                "insert_user_buying? type=gold_100 item_tag=shoes_004_buy_end",
                            }));
    EXPECT_EQ(text(playerLook()), "03 01 01 04 01 ");
    // Hair 3, shoes 4, and 1 each for top, bottoms and face.
    EXPECT_EQ(store.pulling, 10);
}

TEST_F(ClothesShopTest, CopiesShareACellAndTheirMark) {
    own("top_001", 0, "b");
    own("top_002", 0, "b");
    Tags cells;
    for (const auto& [item, count] : wardrobe::stacksOf(partOf(ClothingKind::Top)))
        cells.push_back(item.uuid + " x" + std::to_string(count));
    // The first copy's uuid stands for its whole stack.
    EXPECT_EQ(cells, (Tags{"top_001 x2", "top_002 x2"}));

    sent();
    wardrobe::applyCharacter(with({"hair_001", "top_001", "bottoms_001", "shoes_001", "face_001"}));
    // All copies of a tag change together, and pieces whose mark stays the same send nothing.
    EXPECT_THAT(requests(), UnorderedElementsAreArray({
                                "update_inventory? uuid=top_001 max_val=100",
                                "update_inventory? uuid=top_001b max_val=100",
                                "update_inventory? uuid=top_002 max_val=0",
                                "update_inventory? uuid=top_002b max_val=0",
                            }));
}

} // namespace
