/*
 * Lets the player help in other people's buildings, and pays both sides. `give` pays the visitor
 * at once and writes two records, one for the owner and one for the visitor; the owner's share
 * comes only when `thank` answers the first of them. The visitor's own records limit the helps per
 * building in `leftFor`, while `countEarlierHelps` takes those found in the visited building off
 * the session's `helpCount`. `nextWaiting` finds the owner the next help to answer, and clears
 * away those whose sender is unknown.
 */
#include "Classes/data/rules/FriendHelp.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/net/Scramble.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Reward.h"
#include "Classes/data/rules/Session.h"
#include "engine/system/Device.h"
#include "engine/system/Log.h"

namespace friendHelp {
namespace {

constexpr int boxChance = 10; // percent
// Matches whatever floor the help was given on, in `payFor`.
constexpr int anyFloor = -1;
// From a help's type to that of the visitor's own record of it.
constexpr int toOwnRecord = interactionGreeted - interactionGreeting;

// What one help brings to each side. Help at a sushi stand, for example, has 26 and 10 for the
// visitor, 13 and 5 for the owner.
struct Pay {
    int type, floorKind;
    Earnings visitor, owner;
};
constexpr Pay pays[] = {
    {interactionGreeting, anyFloor, {30, 30}, {20, 20}},
    {interactionHelpStand, doughnutShop, {20, 4}, {10, 2}},
    {interactionHelpStand, gimbapShop, {24, 8}, {12, 4}},
    {interactionHelpStand, sushiShop, {26, 10}, {13, 5}},
    {interactionHelpStand, toastShop, {30, 14}, {15, 7}},
    {interactionHelpTrash, anyFloor, {18, 4}, {9, 2}},
    {interactionHelpSport, baseballFloor, {10, 26}, {5, 13}},
    {interactionHelpSport, bowlingFloor, {8, 24}, {4, 12}},
    {interactionHelpSport, golfFloor, {14, 30}, {7, 15}},
    {interactionHelpSport, swimmingFloor, {4, 20}, {2, 10}},
};

// The first row that fits wins. A type and floor without a row pay nothing to either side.
Pay payFor(int type, int floorKind) {
    for (const Pay& pay : pays)
        if (pay.type == type && (pay.floorKind == anyFloor || pay.floorKind == floorKind)) return pay;
    return {};
}

// Only the sport floors wait for the lesser requests, and hear of their failure.
RequestOptions lesserRequest(int type) {
    return type == interactionHelpSport ? RequestOptions{.guard = true} : RequestOptions{.dispensable = true};
}

// Sends the gain rather than a new total. If the request is refused, the same gold and experience
// go to the player as two mailed rewards.
void getRewardFromHelp(Earnings earnings) {
    const std::string values = "user_id=" + StoreVal::shared()->kakaoId +
                               "&totalmoney=" + std::to_string(earnings.gold) +
                               "&exp=" + std::to_string(earnings.exp);
    engine::log("ss_user_data = %s", values.c_str());
    Query("update_user_info_plus_secure?")
        .raw(encryptURL(values))
        .send({.dispensable = true, .refused = [earnings] {
                   Reward{giftGold, earnings.gold}.mail(occasion::sentAgain, Keep::Never);
                   Reward{giftExperience, earnings.exp}.mail(occasion::sentAgain, Keep::Never);
               }});
}

void giveRandomBox() {
    interactions::send(interactions::make(giftRandomBox, 1, occasion::friendHelped,
                                          StoreVal::shared()->kakaoId, session().userId),
                       Keep::Never);
}

// Anew each time: a day ends while the game runs.
bool helpsAreLeftToday() {
    return Friends_InterActionDataManager::shared()->first_set_friend_help_count() < perDay;
}

void useOneHelp() { session().helpCount = std::max(session().helpCount - 1, 0); }

// `give` writes the player's id as the message of a greeting, but the subject of the help for
// other types. So a greeting is known by its message and the rest by their sender.
bool isByPlayer(const InterActionData& record) {
    const std::string& player = StoreVal::shared()->kakaoId;
    if (record.type == interactionGreeting)
        return (record.flag == 0 || record.flag == answered) && record.message == player;
    return record.type >= interactionHelpStand && record.type <= interactionHelpSport && record.flag >= 0 &&
           record.flag <= answered && record.from_id == player;
}

} // namespace

bool allowedAt(std::string_view owner) {
    FriendDataManager& users = *FriendDataManager::shared();
    const FriendData* user = users.getFriendData(owner);
    if (!user || owner == StoreVal::shared()->kakaoId) return false;
    // The first of all is the game's own neighbour, who is everyone's friend.
    return (user->state == FriendData::accepted || user == users.getFriendData_All(0)) && helpsAreLeftToday();
}

// Counts the player's own records, in which the owner of the visited building stands as the
// sender. Each one younger than a day takes one off, and once the day's limit is reached there are
// none left for any building.
int leftFor(std::string_view userId) {
    if (!helpsAreLeftToday()) return 0;
    int left = perBuilding;
    for (const InterActionData& record : Friends_InterActionDataManager::shared()->all()) {
        left -= record.from_id == userId && record.type >= interactionGreeted &&
                record.type <= interactionHelpedSport && record.flag >= 0 && record.flag <= answered &&
                interactions::age(record) < secondsPerDay;
    }
    return std::max(left, 0);
}

// Takes one off `helpCount` for each help of the last day, so it must run only once for a count
// that was freshly set. The result tells whether a greeting was among them, and is empty when an
// outdated record could not be ended.
std::optional<bool> countEarlierHelps() {
    InterActionDataManager& records = *InterActionDataManager::shared();
    bool greeted = false;
    for (int i = 0; i < records.processedCount(); ++i) {
        const InterActionData& record = *records.getData(i);
        if (!isByPlayer(record)) continue;
        if (interactions::age(record) < secondsPerDay) {
            greeted |= record.type == interactionGreeting;
            useOneHelp();
        } else if (interactions::end(record.uuid)) {
            // The ended record has left the list and the next one has moved to its index, which
            // would otherwise be skipped.
            --i;
        } else {
            return {};
        }
    }
    return greeted;
}

Given give(Help help) {
    const std::string &player = StoreVal::shared()->kakaoId, &owner = session().userId;
    // The roll is from 0 to 99, so 0 to 9 win the box.
    Given given{payFor(help.type, help.floorKind).visitor, engine::dice().below(100) < boxChance, {}};
    getRewardFromHelp(given.earnings);
    if (given.randomBox) giveRandomBox();

    const bool greeting = help.type == interactionGreeting;
    // Numbers the helps in this building from 0: with all of them left it is 0, after one it is 1.
    // It has to be worked out before `useOneHelp` lowers the count. A greeting has 0 whenever it
    // comes.
    const int ordinal = greeting ? 0 : std::clamp(perBuilding - session().helpCount, 0, perBuilding - 1);
    const std::string& message = greeting ? player : help.subject;
    given.record = interactions::make(help.type, ordinal, message, owner, player);
    given.record.seen = help.type == interactionHelpTrash; // its bubble shows at once
    // The visitor's copy has the shifted type, and owner and player change places. This is the
    // record that `leftFor` counts.
    interactions::send(interactions::make(help.type + toOwnRecord, ordinal, message, player, owner),
                       Keep::Now, lesserRequest(help.type));
    interactions::send(given.record, Keep::OnSuccess, endingWith(std::move(help.ended)));

    useOneHelp();
    Cabinet::shared()->set_friend_help_count();
    return given;
}

// While the player is at home and the request for the friends' data is unanswered, a missing
// sender proves nothing. `nextWaiting` would then end helps that are still good.
bool sendersUnknown() { return session().isOwner && session().unanswered.contains("friends_info?"); }

// Returns the gold that was added, or 0 if the record is gone or answered already, so a second
// call for the same help pays nothing.
int thank(std::string uuid, int floorKind) {
    InterActionData* record = interactions::find(uuid);
    if (!record || record->flag >= answered) return 0;
    const int type = record->type;
    record->seen = false;
    interactions::setFlag(std::move(uuid), answered, lesserRequest(type));
    const int gold = payFor(type, floorKind).owner.gold;
    session().updateLabel(gold);
    return gold;
}

// A greeting is looked up by type alone, other helps also by their subject. Each pass either
// returns or ends one record from an unknown sender; if that record can't be ended the search
// stops, as it would be found again for ever.
InterActionData* nextWaiting(int type, std::string_view subject) {
    if (sendersUnknown()) return nullptr;
    InterActionDataManager& records = *InterActionDataManager::shared();
    for (;;) {
        InterActionData* next = type == interactionGreeting ? records.getData_type_flag(type, 0)
                                                            : records.getData_type_under_flag(type, subject);
        if (!next || FriendDataManager::shared()->getFriendData(next->from_id)) return next;
        if (!interactions::end(next->uuid)) return nullptr;
    }
}

} // namespace friendHelp
