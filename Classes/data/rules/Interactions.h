#pragma once

// Interaction records (mail, helps, timed work) on the server, in memory and in the cache, in one call.

#include "Classes/data/net/Request.h"
#include "Classes/data/records/InterActionData.h"

// When a record that is sent joins those of the building that is shown.
enum class Keep { Now, OnSuccess, Never };

namespace interactions {

// --- New records, with a fresh uuid and the game clock as their content
InterActionData make(int type, int flag, std::string message, std::string user, std::string from);
InterActionData own(int type, int flag, std::string message); // from the player to the player
// From the game to the player's mailbox; the message tells the occasion.
InterActionData mail(int type, int amount, std::string message);
int64_t age(const InterActionData& record); // seconds since its content
// How long a mail with a time limit stays. In its last minute it counts as gone.
int64_t mailSecondsLeft(const InterActionData& mail);
inline bool isOutdated(const InterActionData& mail) { return mailSecondsLeft(mail) < 60; }

void send(const InterActionData& record, Keep keep, RequestOptions options = {});
int mailsSent(); // to the player, since the program began
// For the servers' books alone.
void sendUsed(const InterActionData& record, RequestOptions options = {});

// The record, also when it still waits in the session's queue. Good until one is added or goes.
InterActionData* find(std::string_view uuid);

// --- These take the uuid by value: it may be the record's own. Memory and cache change at once.
void setFlag(std::string uuid, int flag, RequestOptions options = {.guard = true});
void setContent(std::string uuid, const std::string& content, RequestOptions options = {.guard = true});
// False, with the error box, when the cache is out of step and has no such record.
bool cached(std::string_view uuid);
// Deletes it if it is `cached`, and tells whether it was.
bool end(std::string uuid, RequestOptions options = {.guard = true});
// Deletes it without asking.
void drop(std::string uuid, RequestOptions options = {.guard = true});
// Only here: the server deletes it for another reason.
void forget(std::string uuid);
// Likewise for now; the function deletes it there, once the server has what it was worth.
std::function<void()> redeem(std::string uuid);

// --- For callers outside this project: the game itself uses none of these
// As `end`, but names it to the server by its people, message and type.
bool endByMessage(InterActionData record, RequestOptions options = {.dispensable = true});

} // namespace interactions
