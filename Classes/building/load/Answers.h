#pragma once

// The readers of those answers at a building's start that are no table of the cache.

#include <string>
#include <string_view>

// Whether the server says here that it has failed. Asked only of lines that hold no text of a record: a
// player may write the word, too.
inline bool saysFail(std::string_view line) { return line.find("Fail") != line.npos; }

// --- Each may queue a start popup
void readDailyReset(std::string_view answer);
void readAttendance(std::string_view answer);
void readMonthlyPackage(std::string_view answer);
void offerStartUpPackage();
void offerRankings();

void readCardNicks(std::string_view answer);
void readRanking(std::string_view answer);
void readQuestProgress(std::string_view answer);
// What of the collection book stands in the building, and the sets that were completed before.
void readCollection(std::string_view answer);

// Takes the chat icon from the account's record, and tells the server of this device.
void check_account(std::string_view answer);
void readBonusEvents(std::string_view answer);
// Hands the notifications of coming events to the phone, or takes them back.
void readEventAlarms(std::string_view answer);
