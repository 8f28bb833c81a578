/*
 * Carries Facebook ids from three named events to the server. Each handler keeps what it was told,
 * asks for the record that the server already has, and lets the answer decide what is written
 * back. The account goes by way of `check_facebook2`; friends and invitations meet in
 * `friendList_` and `inviteList_`, where invitations on record are merged with those made here and
 * friends are struck out.
 */
#include "Classes/Menu/settings/FacebookUpkeep.h"

#include "Classes/data/Lines.h"
#include "Classes/data/net/Request.h"
#include "Classes/platform/Platform.h"
#include "Classes/start/LoginRoad.h"
#include "engine/scene/Events.h"
#include "engine/system/Log.h"

using namespace engine;

// Empty pieces are skipped, so hyphens at the end or in a row do no harm: "12--34-" gives "12" and
// "34". Without a last hyphen the rest of the text is the last id.
static std::vector<std::string> idsOf(const std::string& list) {
    std::vector<std::string> ids;
    for (size_t from = 0, to; from < list.size(); from = to + 1) {
        to = std::min(list.find('-', from), list.size());
        if (to > from) ids.push_back(list.substr(from, to - from));
    }
    return ids;
}

// The hyphens around both make whole ids match only: "12" is not found in "-123-".
static bool holds(const std::string& list, const std::string& id) {
    return ("-" + list + "-").find("-" + id + "-") != std::string::npos;
}

// Leaves a hyphen at the end: "12" put into an empty list gives "12-", and "34" after it "12-34-".
// A list that comes without the last hyphen gets it first.
static void append(std::string& list, const std::string& id) {
    if (!list.empty() && !list.ends_with('-')) list += '-';
    list += id + '-';
}

static bool isMissing(const std::string& record) { return record.find("Fail") != record.npos; }

// Nobody reads the answer.
static void write(const Query& query) { query.send({.dispensable = true}); }

struct FacebookUpkeep::Report {
    const char* name;
    void (FacebookUpkeep::*hear)(const std::string&);
};
const FacebookUpkeep::Report FacebookUpkeep::reports[] = {
    {"inviteFacebookFriend", &FacebookUpkeep::inviteFacebookFriend},
    {"setFacebookId", &FacebookUpkeep::setFacebookId},
    {"setFriendList", &FacebookUpkeep::setFriendList},
};

void FacebookUpkeep::onEnter() {
    Node::onEnter();
    // The callbacks keep a reference to an entry of the static table, which outlives them. What is
    // sent must hold a std::string, or the any_cast throws.
    for (const Report& report : reports)
        events().observe(this, report.name, [this, &report](const std::any& text) {
            (this->*report.hear)(std::any_cast<std::string>(text));
        });
}

void FacebookUpkeep::onExit() {
    // The observers hold a bare `this`, so each one registered in `onEnter` is taken back here by
    // the same name.
    for (const Report& report : reports) events().stopObserving(this, report.name);
    Node::onExit();
}

void FacebookUpkeep::ask(const char* operation, void (FacebookUpkeep::*read)(const std::string&),
                         bool guard) {
    Query(operation).user().send({.guard = guard, .owner = this, .done = std::bind_front(read, this)});
}

// --- The account

void FacebookUpkeep::setFacebookId(const std::string& id) {
    facebookId_ = id;
    log("user_account facebookId : %s", id.c_str());
    ask("info_user_account?", &FacebookUpkeep::check_facebook2);
}

void FacebookUpkeep::check_facebook2(const std::string& account) {
    // An account that is already linked is updated, otherwise a new one is inserted. Details that
    // the phone does not give are sent as empty text.
    write(Query(readLinkedAccount(account) ? "update_user_account?" : "insert_user_account?")
              .user()
              .add("facebook_id", facebookId_)
              .add("os", 1)
              .add("device", askActivity("getDeviceType").value_or(""))
              .add("version", askActivity("getDeviceOSVersion").value_or(""))
              .add("registration", askActivity("getDeviceRegistrationId").value_or("")));
}

// --- Friends and invitations

void FacebookUpkeep::setFriendList(const std::string& ids) {
    friendList_ = ids;
    write(Query("update_facebook_friends?").user().add("friends_id", friendList_));
    ask("info_facebook_friends?", &FacebookUpkeep::updateInviteId, true);
}

void FacebookUpkeep::updateInviteId(const std::string& record) {
    // This writes the merged list before friends are struck from it. The round through
    // `check_facebook` then reads the record again, strikes them and writes the result.
    if (takeInvitations(record)) sendInvitations();
    compare_friends();
    ask("info_facebook_friends?", &FacebookUpkeep::check_facebook);
}

void FacebookUpkeep::inviteFacebookFriend(const std::string& id) {
    // An id that is a friend or already invited is not added twice, but the record is still asked
    // for and brought up to date.
    if (!holds(friendList_, id) && !holds(inviteList_, id)) append(inviteList_, id);
    ask("info_facebook_friends?", &FacebookUpkeep::check_facebook);
}

void FacebookUpkeep::check_facebook(const std::string& record) {
    if (isMissing(record))
        return write(Query("insert_facebook_friends?").user().add("friends_id", 0).add("invite_id", 0));
    takeInvitations(record);
    compare_friends();
    sendInvitations();
}

// The list on record is the fifth line. It replaces the local one, whose ids are then appended if
// they are new: "5-7-" on record and "7-9-" here give "5-7-9-". A shorter record leaves the local
// list as it was.
bool FacebookUpkeep::takeInvitations(const std::string& record) {
    constexpr size_t invitations = 4;
    const auto lines = splitLines(record);
    if (lines.size() <= invitations) return false;
    for (const std::string& id : idsOf(std::exchange(inviteList_, lines[invitations])))
        if (!holds(inviteList_, id)) append(inviteList_, id);
    return true;
}

// Who plays by now needs no invitation.
void FacebookUpkeep::compare_friends() {
    // Empties the list and refills it with those who are not friends: with "5-" as friends, "5-7-"
    // becomes "7-".
    for (const std::string& id : idsOf(std::exchange(inviteList_, {})))
        if (!holds(friendList_, id)) append(inviteList_, id);
}

void FacebookUpkeep::sendInvitations() const {
    write(Query("update_facebook_friends?").user().add("invite_id", inviteList_));
}
