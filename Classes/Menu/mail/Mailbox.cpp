/*
 * Lists the player's mail records as two sorted-out sets of copies, hearts and gifts, and takes
 * them one by one or all together. setInteractionItems fills the lists, and the other methods then
 * work on the copies and bring records, server and lists in line with each other. Taking begins
 * with a check that the mail is still in the cache, and a failed check leaves that mail as it is.
 * Hearts may be taken in part, since places are limited, while a gift is taken whole. Erasing from
 * a list invalidates references and iterators into it, which decides the order of steps in several
 * methods.
 */
#include "Classes/Menu/mail/Mailbox.h"

#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/Hearts.h"
#include "Classes/data/rules/Session.h"
#include "engine/system/Log.h"

#include <algorithm>

namespace {

using Mail = InterActionData;

constexpr int mostItems = 1000; // each is delivered by itself

// Relies on the numbering of the types: a new kind of gift must lie between these two, or list()
// drops its mail.
bool isGift(const Mail& record) { return record.type >= giftPremiumCard && record.type <= giftExperience; }
bool isGrantable(const Mail& mail) { return Reward::ofMail(mail).grantable(); }
bool isBought(const Mail& mail) { return mail.message == occasion::bought; }

// What was paid for or won waits for ever, and so does what the game and its operators owe.
bool neverExpires(const Mail& mail) {
    if (isBought(mail) || mail.message == occasion::gacha || mail.from_id == sender::operators) return true;
    if (!isGift(mail)) return false;
    // These kinds wait whoever sent them. Other gifts, such as gold, wait only as a ranking reward
    // or when the game itself is the sender, and hearts only by the first test.
    const bool undated = mail.type == giftItem || mail.type == giftIngredients || mail.type == giftCard;
    return undated || mail.content == occasion::rankingReward || mail.from_id == sender::game;
}

std::vector<Mail>::iterator find(std::vector<Mail>& mails, const std::string& uuid) {
    return std::ranges::find(mails, uuid, &Mail::uuid);
}

} // namespace

// --- The lists

void Mailbox::setInteractionItems() {
    heartList.clear();
    giftList.clear();
    InterActionDataManager& records = *InterActionDataManager::shared();
    for (int i = 0; i < records.processedCount(); ++i) list(*records.getData(i));
    heartItemSort();
}

// The list gets its copy before the record is marked, so the copy still says whether the mail is
// new, while the record is saved as seen. Amounts are limited in the copy alone: a flag of -5
// becomes 0, and an item's 5000 becomes 1000.
void Mailbox::list(Mail record) {
    if (record.type != interactionHearts && !isGift(record)) return;
    Mail& mail = (isGift(record) ? giftList : heartList).emplace_back(record);
    // The servers take a mail with any amount from anybody.
    mail.flag = std::max(mail.flag, 0);
    if (mail.type == giftItem) mail.flag = std::min(mail.flag, mostItems);
    if (!std::exchange(record.seen, true)) Cabinet::shared()->update_interaction_data(record);
}

// Each reason swaps on its own, and a later one may undo an earlier: together they are no key to sort by.
void Mailbox::heartItemSort() {
    // As many passes as there are mails: the fixed number ends the sorting even where the reasons
    // contradict each other and would swap for ever.
    for (size_t pass = 0; pass < heartList.size(); ++pass) {
        for (size_t i = 0; i + 1 < heartList.size(); ++i) {
            Mail &a = heartList[i], &b = heartList[i + 1];
            if (toNumber(b.content) < toNumber(a.content)) std::swap(a, b);
            // a and b name places and not mails, so each test sees the result of the swap before
            // it. A mail from one of these senders sinks below its neighbour, and
            // getAllHeartReceive, which takes from the front, comes to it later.
            for (const char* first : {sender::operators, occasion::gacha})
                if (a.from_id == first && b.from_id != first) std::swap(a, b);
            // Bought hearts sink as well, and among themselves the smaller amount comes first: 5
            // before 3 becomes 3 before 5.
            if (isBought(a) && (!isBought(b) || b.flag < a.flag)) std::swap(a, b);
            if (a.seen && !b.seen) std::swap(a, b);
        }
    }
}

void Mailbox::expiration_Check() {
    for (std::vector<Mail>* mails : {&heartList, &giftList}) {
        // Runs over a copy, because erasing from the list itself would invalidate the loop's
        // iterators.
        for (const Mail& mail : std::vector(*mails)) {
            if (!interactions::isOutdated(mail) || neverExpires(mail)) continue;
            // One failure ends the whole check, for the gifts too; the mails not yet reached stay
            // listed.
            if (!interactions::end(mail.uuid)) return;
            engine::log(isGift(mail) ? "지우는 iadata_3day_gift_id %s " : "지우는 iadata_3day_heart.._id %s ",
                        mail.uuid.c_str());
            mails->erase(find(*mails, mail.uuid));
        }
    }
}

// --- Hearts

bool Mailbox::heartsFull() { return hearts::freePlaces() == 0; }

// False means that the mail isn't cached and nothing has changed. True doesn't mean that the mail
// is gone: with 3 free places, a mail of 5 gives 3 and stays with 2, and with none free it stays
// whole.
bool Mailbox::takeHearts(Mail& mail) {
    if (!interactions::cached(mail.uuid)) return false;
    const int taken = std::min(mail.flag, hearts::freePlaces());
    mail.flag -= taken;
    if (mail.flag > 0) {
        // What is left is news again at the next opening.
        if (Mail* record = interactions::find(mail.uuid)) record->seen = false;
        interactions::setFlag(mail.uuid, mail.flag);
    }
    hearts::addTicket(taken, false, true);
    receivedHeartCount += taken;
    if (mail.flag > 0) return true;
    engine::log("지우는 iadata_id %s ", mail.uuid.c_str());
    // The mail is a reference into heartList, so its uuid must be used before the erasing, and the
    // mail not at all after it.
    interactions::drop(mail.uuid);
    heartList.erase(find(heartList, mail.uuid));
    return true;
}

// Called once for each taking, however many hearts or mails it covered.
static void reportHearts() {
    quests::count(condition::heartsReceived);
    session().recordChanged();
}

bool Mailbox::getHeartReceive(std::string uuid) {
    const auto mail = find(heartList, uuid);
    if (mail == heartList.end() || !takeHearts(*mail)) return false;
    reportHearts();
    return true;
}

// While places remain, the front mail was taken whole and erased, so each round shortens the list
// and the loop ends. False can also follow after some hearts were taken, when the list ran out or
// a mail was not cached; receivedHeartCount has the sum.
bool Mailbox::getAllHeartReceive() {
    while (!heartList.empty() && takeHearts(heartList.front())) {
        if (!heartsFull()) continue;
        reportHearts();
        return true;
    }
    return false;
}

// --- Gifts

bool Mailbox::getItemReceive(std::string uuid, const items::Delivery& how) {
    const auto mail = find(giftList, uuid);
    if (mail == giftList.end() || !isGrantable(*mail) || !interactions::cached(uuid)) return false;
    engine::log("지우는 iadata_gift_id %s ", uuid.c_str());
    // The iterator found above is used again after the granting, so nothing that grant() sets off
    // may change giftList.
    Reward::ofMail(*mail).grant(how, interactions::redeem(uuid));
    giftList.erase(mail);
    return true;
}

// No value means that a mail is not cached and nothing was taken; 0 means that there was nothing
// to take. The check covers all gifts, even those that can't be granted here.
std::optional<int> Mailbox::getAllItemsReceive(const items::Delivery& how) {
    if (!std::ranges::all_of(giftList, interactions::cached, &Mail::uuid)) return {};

    std::vector<Reward> rewards;
    std::vector<std::function<void()>> deletions;
    for (const Mail& mail : giftList) {
        if (!isGrantable(mail)) continue;
        rewards.push_back(Reward::ofMail(mail));
        deletions.push_back(interactions::redeem(mail.uuid));
    }
    if (rewards.empty()) return 0;
    // Rewards and deletions match by index. Both are copied into the function, so it doesn't need
    // this mailbox or its list when it runs.
    const auto deleteSingly = [rewards, deletions](Granted granted) {
        for (size_t i = 0; i < rewards.size(); ++i)
            if (granted(rewards[i])) deletions[i]();
    };
    // The time and the count of mails are noted before the granting. If either has moved on too
    // far, or the request fails, every reward's mail is deleted by its own call instead: noted at
    // 100, the common request still goes out at 103 but not at 104.
    const auto deleteAll = [deleteSingly, since = gameTime(), mails = interactions::mailsSent()] {
        const auto failed = [deleteSingly] { deleteSingly([](const Reward&) { return true; }); };
        // The server deletes by kind whatever is there, and another mail may have come meanwhile.
        if (gameTime() > since + 3 || interactions::mailsSent() != mails) return failed();
        Query("receive_mailbox_items?").user().send({.guard = true, .failed = failed});
    };
    grantAll(rewards, how, deleteAll, deleteSingly);
    // The copies go at once, without waiting for the server: of five gifts with two that can't be
    // granted, three are erased and 3 is returned.
    return int(std::erase_if(giftList, isGrantable));
}
