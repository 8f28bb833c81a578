/*
 * Makes, changes and deletes interaction records by sending a request and bringing the local
 * copies in line. A new record may still wait in the session's queue, so lookups and deletions
 * look there as well as in the manager or the cache. `send` inserts, `update` changes one field,
 * and the deletions share `forget` for the local part. Changes and deletions by uuid go out with
 * `insist`, while insertions use a plain `send`.
 */
#include "Classes/data/rules/Interactions.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/ErrorLog.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/Session.h"

namespace interactions {

static int mails = 0;

// The content is the game clock as text. `age` reads it back as a number, so replacing the content
// also changes the record's age.
InterActionData make(int type, int flag, std::string message, std::string user, std::string from) {
    return {.uuid = StoreVal::shared()->get_client_uuid(),
            .from_id = std::move(from),
            .user_id = std::move(user),
            .type = type,
            .flag = flag,
            .content = std::to_string(gameTime()),
            .message = std::move(message)};
}

InterActionData own(int type, int flag, std::string message) {
    const std::string& player = StoreVal::shared()->kakaoId;
    return make(type, flag, std::move(message), player, player);
}

InterActionData mail(int type, int amount, std::string message) {
    return make(type, amount, std::move(message), StoreVal::shared()->kakaoId, sender::game);
}

int64_t age(const InterActionData& record) { return gameTime() - toNumber(record.content); }

// A mail of 250000 seconds has 259200 - 250000 = 9200 left. After three days the result is
// negative, which `isOutdated` covers.
int64_t mailSecondsLeft(const InterActionData& mail) { return 3 * secondsPerDay - age(mail); }

// All that the mailbox lists: whatever its kind, it was promised.
static bool isMailToPlayer(const InterActionData& record) {
    // The range includes both ends and relies on the order of the type constants: a new kind of
    // gift has to lie between them to be counted and sent again.
    const bool gift = record.type >= giftPremiumCard && record.type <= giftExperience;
    return (gift || record.type == interactionHearts) && record.user_id == StoreVal::shared()->kakaoId;
}

static Query insertion(const InterActionData& record) {
    return Query("insert_interaction?")
        .add("uuid", record.uuid)
        .add("user_id", record.user_id)
        .add("from_id", record.from_id)
        .add("type", record.type)
        .add("flag", record.flag)
        .add("content", record.content)
        .add("message", record.message);
}

// With `Keep::Now` the record is stored before the request goes out, with `Keep::OnSuccess` when
// the answer comes, and with `Keep::Never` it goes to the server alone.
void send(const InterActionData& record, Keep keep, RequestOptions options) {
    if (keep == Keep::Now) session().insert_interaction_data(record);
    if (keep == Keep::OnSuccess) {
        options.ofBuilding = true;
        // The caller's `done` is moved into the new function before that takes its place, and runs
        // once the record is stored.
        options.done = [record, done = std::move(options.done)](const std::string& body) {
            session().insert_interaction_data(record);
            if (done) done(body);
        };
    }
    // Counted on sending, whatever the answer will be; a second try isn't counted again.
    if (isMailToPlayer(record)) ++mails;
    // A caller's own `refused` takes precedence over this second try. `again` is copied after
    // `done` was wrapped, so a late success still stores the record, and before `refused` is set,
    // so there is one repetition and no endless loop. The uuid stays the same.
    if (isMailToPlayer(record) && !options.refused) {
        // What the player was promised isn't given up at once.
        RequestOptions again = options;
        again.guard = false;
        options.refused = [record, again] { insertion(record).send(again); };
    }
    insertion(record).send(std::move(options));
}

int mailsSent() { return mails; }

// Stores nothing here and doesn't count as a mail sent.
void sendUsed(const InterActionData& record, RequestOptions options) {
    insertion(record).add("isused", 1).send(std::move(options));
}

InterActionData* find(std::string_view uuid) {
    if (InterActionData* stored = InterActionDataManager::shared()->getDataUseOid(uuid)) return stored;
    for (InterActionData& record : session().interactionSaveQueue)
        if (record.uuid == uuid) return &record;
    return nullptr;
}

// The pointer to member names the field that belongs to `name`, so flag and content share one
// path. The request goes out even when no record is found here. `uuid` is a reference, and must
// not be the record's own; the callers hold it by value.
template<class Value>
static void update(const std::string& uuid, const char* name, Value InterActionData::*field,
                   const Value& value, RequestOptions options) {
    Query("update_interaction?").add("uuid", uuid).add(name, value).insist(std::move(options));
    InterActionData* record = find(uuid);
    if (!record) return;
    record->*field = value;
    // The `Cabinet` gets a copy, not a reference to the very record that it is to update.
    Cabinet::shared()->update_interaction_data(InterActionData(*record));
}

void setFlag(std::string uuid, int flag, RequestOptions options) {
    update(uuid, "flag", &InterActionData::flag, flag, std::move(options));
}

void setContent(std::string uuid, const std::string& content, RequestOptions options) {
    update(uuid, "content", &InterActionData::content, content, std::move(options));
}

// A record that was made a moment ago must not pass for a cache that is out of step.
bool cached(std::string_view uuid) {
    const auto queued = [&](const InterActionData& record) { return record.uuid == uuid; };
    if (Cabinet::shared()->is_accessed_Key_interaction_data(uuid)) return true;
    if (std::ranges::any_of(session().interactionSaveQueue, queued)) return true;
    showCacheError();
    return false;
}

// Both places must be cleared: a record left in the queue would still be found by `find` and pass
// as `cached`.
void forget(std::string uuid) {
    std::erase_if(session().interactionSaveQueue, [&](const auto& record) { return record.uuid == uuid; });
    Cabinet::shared()->delete_interaction_data(uuid);
}

// The record disappears here at once, so it can't be picked a second time, but the server keeps it
// until the returned function is called. A caller whose booking fails simply doesn't call it.
std::function<void()> redeem(std::string uuid) {
    forget(uuid);
    return [uuid] { Query("delete_interaction?").add("uuid", uuid).insist(); };
}

bool end(std::string uuid, RequestOptions options) {
    if (!cached(uuid)) return false;
    drop(std::move(uuid), std::move(options));
    return true;
}

// Unlike `end`, this also serves records that the cache doesn't have, such as the old hearts that
// `heartWait` meets.
void drop(std::string uuid, RequestOptions options) {
    Query("delete_interaction?").add("uuid", uuid).insist(std::move(options));
    forget(uuid);
}

// The record is taken by value because `forget` may remove the original. Locally it is still the
// uuid that decides what goes.
bool endByMessage(InterActionData record, RequestOptions options) {
    if (!cached(record.uuid)) return false;
    Query("delete_interaction_message?")
        .add("user_id", record.user_id)
        .add("from_id", record.from_id)
        .add("message", record.message)
        .add("type", record.type)
        .send(std::move(options));
    forget(record.uuid);
    return true;
}

} // namespace interactions
