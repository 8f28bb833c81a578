/*
 * Records failures in the log and in "error.txt", and shows one of them to the player. Storage
 * errors are put into one message and take the same way as other messages through writeErrorLog.
 * The box is separate and writes nothing.
 */
#include "Classes/data/cache/ErrorLog.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Hooks.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/player/Texts.h"
#include "Classes/platform/Platform.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

using namespace engine;

void writeErrorLog(const std::string& message) {
    const std::tm utc = gameDate();
    std::ostringstream entry;
    entry << utc.tm_year + 1900 << "년 " << utc.tm_mon + 1 << "월 " << utc.tm_mday << "일 " << utc.tm_hour
          << "시 " << utc.tm_min << "분 " << utc.tm_sec << "초\n"
          << message;
    log("%s", entry.str().c_str());
    entry << '\n';
    // If the device gives no answer, the entry is still written, with the time and the message
    // alone.
    if (const auto device = askActivity("getDeviceInfo", {message})) entry << *device << '\n';
    files().append("error.txt", entry.str());
}

void reportStorageError(const std::string& call, const std::string& why) {
    writeErrorLog((call == "open" ? "real_path" : "") + call + " error = " + why +
                  "user_id = " + StoreVal::shared()->kakaoId);
}

void showCacheError() {
    static constexpr int cacheError = 3;
    hooks().showError(cacheError, textOf("debugbox_error2"));
}
