#include "Classes/start/Maintenance.h"

#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/platform/Addresses.h"
#include "engine/system/Files.h"
#include "engine/system/Http.h"
#include "engine/system/Log.h"

using namespace engine;

static constexpr const char* errorFile = "error.txt";

static std::optional<std::string> errorLog() { return files().read(files().writable() + errorFile); }

static void wipeCache() {
    Cabinet::shared()->removeAllFile();
    log("Remove Cabinet File");
}

static void showErrorLog() {
    const std::string file = errorLog().value_or("");
    std::string text;
    for (const auto line : splitLines(file)) log("%s", (text += line).c_str());
}

static void deleteErrorLog() {
    files().remove(errorFile);
    log("Remove Error File");
}

void maintain(Vec2 touch) {
    static constexpr struct {
        Rect place;
        void (*act)();
    } corners[] = {
        {{0, 0, 90, 90}, wipeCache}, {{0, 630, 90, 90}, showErrorLog}, {{550, 630, 180, 90}, deleteErrorLog}};
    for (const auto& [place, act] : corners)
        if (place.contains(touch)) return act();
}

void sendErrorLog() {
    const auto text = errorLog();
    if (!text) return;
    std::string joined;
    for (const auto line : splitLines(*text)) {
        log("%s", std::string(line).c_str());
        joined += line;
    }
    http().send({.url = preLoginAddress + std::string("error"), .post = true, .body = joined});
    files().remove(errorFile);
}
