#include "Classes/data/rules/News.h"

#include "Classes/StoreVal.h"
#include "Classes/data/design/Ingredients.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/quests/QuestLife.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/Badges.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Session.h"
#include "Classes/data/rules/TimedWork.h"

namespace news {
namespace {

struct Bus : Singleton<Bus> {
    std::weak_ptr<void> giftUnderWay;
};

// As a rule the kinds behind the random box come from the servers, which can raise the badge themselves.
// After three days a mail is no news, unless it was paid for.
bool isUnreadMail(const InterActionData& record) {
    const bool mail =
        record.type == interactionHearts || (record.type >= giftPremiumCard && record.type <= giftRandomBox);
    return mail && !record.seen && (!interactions::isOutdated(record) || record.message == occasion::bought);
}

bool isClaimable(const QuestData& quest) {
    return quest.npcCode == NoNpc && quests::isReal(quest) && quest.state != questRewarded &&
           quest.condCount[0] >= quest.condTarget[0] && quests::isUnlocked(quest);
}

} // namespace

void checkFriendRequests() {
    FriendDataManager& users = *FriendDataManager::shared();
    for (int i = 1; i < users.processedCount_All(); ++i) { // the first is the game's own character
        const FriendData* user = users.getFriendData_All(i);
        if (user && user->state == FriendData::asking && badges::firstNotice(Badge::Friend))
            return badges::set(Badge::Friend, true);
    }
}

// The badge is all that tells of the gift, so it stays until the server has that. While the server keeps the
// badge, the gift is due.
void checkBus() {
    if (!badges::has(Badge::Bus) || !Bus::shared()->giftUnderWay.expired()) return;
    const auto underWay = std::make_shared<char>();
    Bus::shared()->giftUnderWay = underWay;
    const InterActionData gift = interactions::mail(giftNormalCards, 1, occasion::newcomers);
    const auto arrived = [gift, underWay](const std::string&) {
        if (gift.user_id != StoreVal::shared()->kakaoId) return;
        const auto takeBack = [uuid = gift.uuid] { interactions::drop(uuid, {}); };
        Query("update_alarm?").user().add("new_bus", 0).send({.refused = takeBack});
        badges::set(Badge::Bus, false);
        if (session().isOwner) session().insert_interaction_data(gift);
    };
    interactions::send(gift, Keep::Never, {.done = arrived});
}

void checkMail() {
    if (std::ranges::none_of(InterActionDataManager::shared()->all(), isUnreadMail)) return;
    if (!badges::firstNotice(Badge::Mail)) return;
    badges::report(Badge::Mail, true);
    badges::set(Badge::Mail, true);
}

void checkDeliveries() {
    for (const Delivery& delivery : allWork<Delivery>()) {
        if (!delivery.isOver()) continue;
        std::string text = *delivery.courier + ": ";
        if (const IngredientKind* kind = ingredientKind(delivery.kind))
            text += textOf("ingredient_notice_arrive", {{"@@@", textOf(kind->nameTag())}});
        if (!badges::has(Badge::Ingredient)) badges::report(Badge::Ingredient, true);
        return session().enqueue_alert_message(text, int(Badge::Ingredient));
    }
}

void checkAchievements() {
    if (std::ranges::none_of(QuestDataManager::shared()->questDataVector, isClaimable)) return;
    if (!badges::firstNotice(Badge::Achievement)) return;
    badges::report(Badge::Achievement, true);
    session().enqueue_alert_message(textOf("acievement_complete_info"), int(Badge::Achievement));
}

} // namespace news
