#pragma once

#include <string>

// What an interaction is about. The comments tell what its flag, content and message hold; the content is the
// time of its making where they don't.
enum InterActionType {
    interactionJob = 2,         // flag: 1 ingredients under way, 2 food on display
    interactionHearts = 3,      // flag: how many; message: who sent them, or where they are from
    interactionAutoCooking = 4, // message: floor kind, "_" and the pay
    interactionGreeting = 5,    // a visitor's, at the owner's; message: the visitor
    interactionHelpStand = 6,   // likewise
    interactionHelpTrash = 7,
    interactionHelpSport = 8,
    interactionGreeted = 9, // the player's own records of greetings and helps
    interactionHelpedStand = 10,
    interactionHelpedTrash = 11,
    interactionHelpedSport = 12,
    interactionExtension = 13, // message: the floor * 10 + the step
    interactionNewFloor = 14,  // message: the floor * 10 + 1
    // Gifts in the mail. Flag: how many; message: where they are from
    giftPremiumCard = 15,
    giftPremiumCards = 16, // a pack of five
    giftNormalCard = 17,
    giftNormalCards = 18,
    giftPremiumDyeing = 19,
    giftNormalDyeing = 20,
    giftPremiumTanning = 21,
    giftNormalTanning = 22,
    giftItem = 23, // content: its tag
    giftGold = 24,
    giftDiamonds = 25,
    giftRandomBox = 26,
    giftIngredients = 27, // content: "재료_빵"
    giftCard = 28,        // content: its card id
    giftExperience = 29,
    interactionHeartSent = 50, // to a friend, from the ranking
};

// What the message of a mail says of where it is from. The servers and old mails know these words.
namespace occasion {
inline constexpr const char* quest = "퀘스트";
inline constexpr const char* attendance = "출석체크";
inline constexpr const char* coupon = "쿠폰";
inline constexpr const char* randomBox = "랜덤박스";
inline constexpr const char* boxedTanning = "Normal";
inline constexpr const char* playsOfDay = "누적플레이";
inline constexpr const char* newcomers = "마을주민";
inline constexpr const char* wreath = "이벤트화환";
inline constexpr const char* christmas = "크리스마스";
inline constexpr const char* cleanup = "이벤트대청소";
inline constexpr const char* weekEnded = "주간보상";
inline constexpr const char* bought = "구매아이템";
inline constexpr const char* alreadyOwned = "이미구매";
inline constexpr const char* sentAgain = "재전송";
inline constexpr const char* notBought = "구매실패";
inline constexpr const char* gacha = "가챠";
inline constexpr const char* friendHelped = "친구도움";
inline constexpr const char* rankingReward = "ranking_reward"; // in the content instead
} // namespace occasion

// Who sends a mail that is from no player.
namespace sender {
inline constexpr const char *game = "NPC", *operators = "GM";
} // namespace sender

// Something that happened between players, a gift that waits, or a job of the player's own building.
struct InterActionData {
    std::string uuid;
    std::string from_id; // the other one
    std::string user_id; // whose list it is in
    int type = 0;        // InterActionType
    int flag = 0;
    std::string content;
    std::string message;
    bool seen = false; // the mailbox has shown it; only known here

    bool operator==(const InterActionData&) const = default;
};
