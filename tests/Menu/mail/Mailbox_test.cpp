/*
 * Checks how mail is sorted into hearts and gifts, when it expires, how it is taken and what its
 * row says. Mails go into the cache through arrives, setInteractionItems builds heartList and
 * giftList, and then the method in question is called. Results are read from the lists, from the
 * records behind interactions::find and from the requests sent. The last test needs no lists and
 * hands its mails straight to wordsOf.
 */
#include "Classes/Menu/mail/Mailbox.h"

#include "Classes/Menu/mail/MailRow.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "tests/data/rules/Rules.h"

using namespace testing;

struct MailboxTest : RulesTest {
    static constexpr int day = 86400;
    Mailbox mailbox;

    static std::string ago(int seconds) { return std::to_string(now - seconds); }
    // From a friend, a moment ago, unless it says otherwise.
    static InterActionData arrives(InterActionData mail) {
        mail.user_id = "7";
        if (mail.from_id.empty()) mail.from_id = "mina";
        if (mail.content.empty()) mail.content = ago(0);
        Cabinet::shared()->insert_interaction_data(mail);
        return mail;
    }
    static std::vector<std::string> uuids(const std::vector<InterActionData>& mails) {
        std::vector<std::string> all;
        for (const InterActionData& mail : mails) all.push_back(mail.uuid);
        return all;
    }
    void hasHearts(int count) { player.Level = 30, player.heart_open = 0, player.ticket = count; } // of five
};

TEST_F(MailboxTest, MailExpiresInItsLastMinuteUnlessItIsKeptForGood) {
    const std::string old = ago(9 * day);
    // Mail lives three days from the time in content and goes once less than a minute is left:
    // sent 3 days less 60 seconds ago it stays, less 59 seconds it goes. A content that is no
    // time, like "soon", goes too, unless it has a known form such as ranking_reward or top_005.
    // GM hearts, bought hearts and NPC gold stay even after nine days.
    const std::pair<InterActionData, bool> stays[] = {
        {{.type = interactionHearts, .content = ago(3 * day - 60)}, true},
        {{.type = interactionHearts, .content = ago(3 * day - 59)}, false},
        {{.type = giftGold, .content = ago(3 * day - 60)}, true},
        {{.type = giftRandomBox, .content = ago(3 * day - 59)}, false},
        {{.type = giftGold, .content = "soon"}, false},
        {{.from_id = "NPC", .type = interactionHearts, .content = old}, false},
        {{.from_id = "NPC", .type = giftGold, .content = old}, true},
        {{.from_id = "GM", .type = interactionHearts, .content = old}, true},
        {{.type = interactionHearts, .content = old, .message = "구매아이템"}, true},
        {{.type = giftNormalCard, .content = old, .message = "가챠"}, true},
        {{.type = giftDiamonds, .content = "ranking_reward"}, true},
        {{.type = giftItem, .content = "top_005"}, true},
        {{.type = giftIngredients, .content = "재료_빵"}, true},
        {{.type = giftCard, .content = "1000001"}, true},
        {{.type = interactionJob, .content = old}, true},
    };
    int number = 0;
    for (auto [mail, kept] : stays) {
        mail.uuid = std::to_string(++number);
        arrives(mail);
        mailbox.setInteractionItems();
        mailbox.expiration_Check();
        EXPECT_EQ(interactions::find(mail.uuid) != nullptr, kept) << number;
        EXPECT_EQ(std::ranges::count(sentTo("delete_interaction?"), "uuid=" + mail.uuid), !kept) << number;
    }
    // Eleven of the fifteen cases stay in the cache, but one of them is listed neither as hearts
    // nor as a gift, so the lists hold ten.
    EXPECT_EQ(mailbox.heartList.size() + mailbox.giftList.size(), 10u);
}

TEST_F(MailboxTest, NewHeartsComeFirstAndBoughtOnesLast) {
    arrives({.uuid = "seen", .type = interactionHearts, .content = ago(900), .seen = true});
    arrives({.uuid = "three",
             .type = interactionHearts,
             .flag = 3,
             .content = ago(800),
             .message = "구매아이템"});
    arrives({.uuid = "one", .type = interactionHearts, .flag = 1, .message = "구매아이템"});
    arrives({.uuid = "young", .type = interactionHearts, .content = ago(10)});
    arrives({.uuid = "old", .type = interactionHearts, .content = ago(500)});
    mailbox.setInteractionItems();
    // Unseen hearts from friends lead, the oldest first (500 seconds before 10). Bought ones
    // follow by amount, 1 before 3, although the 3 was sent earlier. What has been seen comes
    // last.
    EXPECT_THAT(uuids(mailbox.heartList), ElementsAre("old", "young", "one", "three", "seen"));
    // Building the list marks the records as seen but leaves its own copies as they were, so the
    // list still tells which mail is new.
    EXPECT_FALSE(mailbox.heartList.front().seen);
    EXPECT_TRUE(interactions::find("old")->seen);
}

TEST_F(MailboxTest, HeartsThatDoNotFitStayInTheirMail) {
    hasHearts(1);
    for (const char* uuid : {"a", "b", "c"}) arrives({.uuid = uuid, .type = interactionHearts, .flag = 3});
    mailbox.setInteractionItems();
    EXPECT_TRUE(mailbox.getAllHeartReceive());
    // One heart of five leaves room for four: a gives its three and is deleted, b gives one and
    // keeps two, c is not touched.
    EXPECT_EQ(player.ticket, 5);
    EXPECT_EQ(mailbox.receivedHeartCount, 4);
    EXPECT_THAT(uuids(mailbox.heartList), ElementsAre("b", "c"));
    EXPECT_THAT(sentTo("delete_interaction?"), ElementsAre("uuid=a"));
    EXPECT_THAT(sentTo("update_interaction?"), ElementsAre("uuid=b flag=2"));
    // The rest of b counts as unseen again, so it is listed as new the next time.
    EXPECT_THAT(*interactions::find("b"),
                AllOf(Field(&InterActionData::flag, 2), Field(&InterActionData::seen, false)));
}

TEST_F(MailboxTest, NoMailTakesAnythingAwayOrBringsItemsWithoutEnd) {
    constexpr int most = std::numeric_limits<int>::max();
    const std::pair<int, int> gifts[] = {
        {giftGold, -30000}, {giftGold, most}, {giftItem, -1}, {giftItem, most}};
    for (const auto& [type, flag] : gifts)
        arrives({.uuid = std::to_string(type * 10 + (flag > 0)), .type = type, .flag = flag});
    arrives({.uuid = "hearts", .type = interactionHearts, .flag = -50});
    mailbox.setInteractionItems();
    const auto has = [](int amount) { return Field(&InterActionData::flag, amount); };
    // Negative amounts become 0, so they can't take gold away. The largest int is left as it is
    // for gold, but an item count is cut to 1000.
    EXPECT_THAT(mailbox.giftList, ElementsAre(has(0), has(most), has(0), has(1000)));
    EXPECT_THAT(mailbox.heartList, ElementsAre(has(0)));
}

// The box's confirm loads everything anew, mail included: what had been granted by then would come twice.
TEST_F(MailboxTest, NothingIsTakenWhileTheCacheIsOutOfStep) {
    hasHearts(1);
    arrives({.uuid = "gold", .type = giftGold, .flag = 500});
    // Added to the records alone, past the Cabinet that arrives goes through, so this mail and the
    // next have no row in the cache.
    InterActionDataManager::shared()->addData({.uuid = "lost", .type = giftGold, .flag = 9, .seen = true});
    InterActionDataManager::shared()->addData(
        {.uuid = "heart", .type = interactionHearts, .flag = 1, .seen = true});
    mailbox.setInteractionItems();
    const auto gold = player.TotalMoney;
    // One mail without its row is enough to refuse the whole call, and the empty optional says so.
    // The gold mail is in order, yet its 500 isn't paid either.
    EXPECT_EQ(mailbox.getAllItemsReceive({}), std::nullopt);
    EXPECT_FALSE(mailbox.getItemReceive("lost", {}));
    EXPECT_FALSE(mailbox.getHeartReceive("heart"));
    EXPECT_THAT(errors, ElementsAre(3, 3, 3));
    EXPECT_EQ(player.TotalMoney, gold);
    EXPECT_EQ(player.ticket, 1);
}

TEST_F(MailboxTest, ARowTellsWhereItsMailIsFromAndHowLongItStays) {
    for (const auto& [tag, text] : {std::pair{"mail_send_message1", "heart of @@@"},
                                    {"mail_send_message2", "gift of @@@"},
                                    {"mail_send_message3", "for @@@"},
                                    {"mail_day", "@@@d"},
                                    {"mail_hour", "@@@h"},
                                    {"mail_minute", "@@@m"}})
        player.setUIText(tag, text);
    for (const char* tag : {"ui_quest", "mail_no_limit", "mail_purchased_item", "already_bought2",
                            "weekly_reward", "random_randombox", "ad_watch_title", "npc_albert"})
        player.setUIText(tag, tag);
    // The time left is three days less the age, and units of zero are left out: a day less 300
    // seconds after sending, it reads 2d 5m. The same message can mean different words by type:
    // 주간보상 names the weekly reward on gold, while on hearts the friend is still named.
    const std::pair<InterActionData, MailWords> cases[] = {
        {{.type = interactionHearts, .content = ago(day - 300)}, {"heart of mina", "2d 5m"}},
        {{.type = giftGold, .content = ago(day + 3600), .message = "퀘스트"}, {"for ui_quest", "1d 23h "}},
        {{.type = giftItem, .content = "top_005"}, {"gift of mina", ""}},
        {{.type = interactionHearts, .message = "구매아이템"}, {"mail_purchased_item", "mail_no_limit"}},
        {{.type = giftGold, .message = "구매아이템"}, {"gift of mina", "mail_no_limit"}},
        {{.type = giftGold, .message = "이미구매"}, {"already_bought2", ""}},
        {{.type = giftGold, .message = "주간보상"}, {"weekly_reward", "3d "}},
        {{.type = interactionHearts, .message = "주간보상"}, {"heart of mina", "3d "}},
        {{.from_id = "GM", .type = giftGold, .message = "퀘스트"}, {"퀘스트", "mail_no_limit"}},
        {{.from_id = "npc", .type = giftRandomBox, .message = "친구도움"}, {"gift of npc_albert", "3d "}},
        {{.type = giftNormalTanning, .message = "Normal"}, {"for random_randombox", "3d "}},
        {{.from_id = "ad_watch_title", .type = giftGold, .message = "for ad"}, {"for ad", "3d "}},
    };
    for (const auto& [mail, words] : cases) EXPECT_EQ(wordsOf(arrives(mail)), words) << words.sender;
}
