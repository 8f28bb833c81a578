/*
 * Turns a failure into a box over the running scene, or only into an entry in the log when a box
 * at least as grave is already open. show() makes that choice, create() writes the entry and
 * builds the box, and onEnter() freezes what runs below and claims the touches. confirm() then
 * flushes the player's record, clears cached files, and restarts, quits or opens the update page.
 * The title and that ending both come from one table indexed by ErrorType, so its rows must keep
 * the order of the enum.
 */
#include "Classes/ui/widgets/DebugBox.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Hooks.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/platform/Platform.h"
#include "Classes/ui/Building.h"
#include "Classes/ui/FunctionManager.h"
#include "Classes/ui/Restart.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "engine/Loop.h"
#include "engine/system/Device.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

using namespace engine;

namespace {

constexpr const char* boxName = "DebugBox";

// What confirm() does last. gravity() reads it too: whatever is not Restart counts as gravest.
enum class After { Restart, Quit, Update };

// One row per kind of error. A row that names no ending restarts the game.
struct Kind {
    const char *korean, *english;
    After after = After::Restart;
};

// By ErrorType.
constexpr Kind kinds[] = {
    {"", ""},
    {"파일 에러", "File Error"},
    {"네트워크 에러", "Network Connection Error"},
    {"캐비넷 에러", "Cabinet Error"},
    {"채팅 에러", "Chatting Error"},
    {"구글 로그인 에러", "Google login Error"},
    {"세션 에러", "Session Error", After::Quit},
    {"네트워크 에러", "Network Connection Error"},
    {"서비스 체크", "Service Check"},
    {"업데이트 체크", "Update Check", After::Update},
    {"데이터 에러", "Data Error"},
    {"리소스 다운 완료", "Resource download complete", After::Quit},
};

// A number outside the table gets row 0, which has no title and restarts the game, so callers may
// pass any int.
Kind kindOf(int number) { return number >= 0 && number < int(std::size(kinds)) ? kinds[number] : kinds[0]; }

// A failed request is often only the consequence of the others, and a new start mends neither a lost session
// nor an old version.
int gravity(int kind) {
    // Gives 2 for the session, update and download kinds, 0 for the two network kinds, and 1 for
    // the rest, unknown numbers included.
    if (kindOf(kind).after != After::Restart) return 2;
    return kind == DebugBox::errorNetwork || kind == DebugBox::errorStart ? 0 : 1;
}

bool isEnglish() { return StoreVal::shared()->device_language == "en"; }

std::string titleOf(int kind) { return isEnglish() ? kindOf(kind).english : kindOf(kind).korean; }

// Those of the start-up screen, for which there may be no texts yet.
bool isOfStart(int kind) {
    return kind == DebugBox::errorStart || kind == DebugBox::errorService || kind == DebugBox::errorUpdate;
}

std::string startCaption() { return isEnglish() ? "confirm" : "확인"; }

std::string confirmCaption(int kind) { return isOfStart(kind) ? startCaption() : textOf("general_confirm"); }

// The next start sends the file to the server.
void writeLog(const std::string& message) {
    // The tm fields count years from 1900 and months from 0, so 124 and 0 are written as 2024 and
    // 1.
    const std::tm utc = gameDate();
    std::ostringstream entry;
    entry << utc.tm_year + 1900 << textOf("profile_yrs") << ' ' << utc.tm_mon + 1 << textOf("profile_m")
          << ' ' << utc.tm_mday << textOf("profile_day") << ' ' << utc.tm_hour << ": " << utc.tm_min << ": "
          << utc.tm_sec << ": \n\n";
    // The message is handed to the platform call, and its answer follows the date. Without an
    // answer the entry is the date alone.
    if (const auto device = askActivity("getDeviceInfo", {message})) entry << *device << '\n';
    files().append("error.txt", entry.str());
}

void stopRest() {
    events().setEnabled(true); // a request may wait for its answer
    if (Building* building = runningBuilding()) building->freeze();
    // The start screen is found by its node name and its timer by its key. If either is renamed
    // there, it would run on below the box.
    if (Node* start = loop().scene() ? loop().scene()->child("StartScene") : nullptr) {
        start->stopActions();
        start->unschedule("tick");
    }
}

} // namespace

// Logging happens here, so a box that is made without show() leaves an entry as well.
DebugBox* DebugBox::create(int kind, const std::string& message) {
    writeLog(message);
    return make<DebugBox>(kind, message);
}

void DebugBox::show(int kind, const std::string& message) {
    Scene* scene = loop().scene();
    DebugBox* open = scene ? scene->child<DebugBox>(boxName) : nullptr;
    // A tie keeps the open box. With a network error (0) open, a data error (1) replaces it, but a
    // second data error is only logged. Without a scene there is nowhere to show a box. Either way
    // one entry is written, here or in create().
    if (!scene || (open && gravity(kind) <= gravity(open->kind_))) {
        writeLog(message);
    } else {
        if (open) open->remove();
        scene->add(create(kind, message), 100);
    }
}

bool DebugBox::isOpen() { return loop().scene() && loop().scene()->child(boxName); }

bool DebugBox::endsGame() {
    // isOpen() has to come first: it makes sure of the scene and the box before both are
    // dereferenced.
    return isOpen() && kindOf(loop().scene()->child<DebugBox>(boxName)->kind_).after == After::Quit;
}

void DebugBox::handleErrors() { hooks().showError = show; }

DebugBox::DebugBox(int kind, const std::string& message) : kind_(kind) {
    setName(boxName);
    add(makeShade()); // other boxes may be open
    auto* panel = put(sprite("DebugBox/Info_BG.png"), {.at = screenMiddle, .z = 1});
    const float width = panel->size().w;

    title_ = styledLabel(titleOf(kind), {.size = 32, .color = white});
    panel->put(title_, {.at = {width / 2, 345}, .z = 1});

    message_ = styledLabel(message, {.size = 28});
    message_->setBox({std::floor(width - 100), 240});
    message_->setAlign(Align::Middle, VAlign::Middle);
    panel->put(message_, {.at = {width / 2, 240}, .z = 1});

    // Kept as a member, like the title and the message, because debugBoxChange() rewrites it
    // later.
    caption_ = styledLabel(confirmCaption(kind), {.size = 28, .color = white});
    controls_.add(captionedButton(*panel, "DebugBox/Button_Green_2_", caption_,
                                  {.at = {width / 2, 90}, .z = 1}, [this] { confirm(); }));
}

void DebugBox::onEnter() {
    Layer::onEnter();
    stopRest();
    // It can be pressed, whatever is sent meanwhile and waits for an answer.
    const auto wake = [] { events().setEnabled(true); };
    // Covers code that disables input later in this same frame. The function captures nothing, so
    // it doesn't depend on the box still being there.
    loop().atFrameEnd(wake);
    schedule("awake", 0, [wake](float) { wake(); });
    // Popups below the box would take its touches, too.
    listen(SingleTouchListener{.began =
                                   [this](Touch& touch) {
                                       // The result is ignored on purpose: a press beside the
                                       // button must be claimed too, or it would reach what lies
                                       // below.
                                       controls_.began(touch);
                                       return true;
                                   },
                               .ended = [this](Touch& touch) { controls_.ended(touch); },
                               .cancelled = [this](Touch&) { controls_.cancelled(); },
                               .swallows = true});
}

void DebugBox::confirm() {
    // Comes first, as both branches below delete files and the game may end after them.
    playerRecord::flush();
    // The network's failures are not the cache's.
    if (kind_ == errorNetwork)
        Cabinet::shared()->removeAllButNeeded();
    else
        Cabinet::shared()->removeAllFile();
    switch (kindOf(kind_).after) {
    case After::Restart:
        return restartGame();
    case After::Quit:
        return loop().quit();
    case After::Update:
        // This ending doesn't close the box, so each further press comes through here again.
        const std::string& page = StoreVal::shared()->linkPage;
        log("%s%s", isEnglish() ? "Move to update Page" : "업데이트 페이지로 이동합니다.", page.c_str());
        openAddress(page);
    }
}

void DebugBox::debugBoxChange(int kind, const std::string& message) {
    // Only the kinds of the start-up screen get a title here; for another, such as errorData, it
    // is blanked. The button gets the built-in word in either case. kind_ is left alone, and with
    // it the ending.
    FunctionManager::setString_delay(this, title_, isOfStart(kind) ? titleOf(kind) : "");
    FunctionManager::setString_delay(this, message_, message);
    FunctionManager::setString_delay(this, caption_, startCaption());
}
