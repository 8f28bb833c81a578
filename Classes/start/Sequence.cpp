#include "Classes/start/Sequence.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/Request.h"
#include "Classes/platform/Addresses.h"
#include "Classes/start/PreLogin.h"
#include "Classes/start/Traces.h"
#include "Classes/start/Words.h"
#include "Classes/ui/FunctionManager.h"
#include "Classes/ui/widgets/DebugBox.h"
#include "engine/Loop.h"
#include "engine/system/Files.h"
#include "engine/system/Http.h"

using namespace engine;

namespace {

constexpr float preLoginWaitLimit = 5; // seconds for each try
constexpr int preLoginTriesLimit = 3;

constexpr Words noConnection{"인터넷 접속이 불안하거나 연결되지 않았습니다.",
                             "Internet is unstable or disconnected."};
constexpr Words noData{"초기화 데이터를 가져올 수 없습니다.", "Unable to get the initialization data."};
constexpr Words noServer{"서버에 연결 할 수 없습니다.", "network error."};

void showNoServer() { DebugBox::show(DebugBox::errorStart, noServer.orKorean()); }

// In a café, the sign-in page of its network may come in place of any answer.
bool isCountry(std::string_view code) {
    return code.size() == 2 && std::ranges::all_of(code, [](char c) { return c >= 'a' && c <= 'z'; });
}

} // namespace

void StartSequence::begin() {
    StoreVal& store = *StoreVal::shared();
    const bool onFile = store.getFileLanguage();
    if (onFile && isCountry(store.country_code)) {
        step_ = Step::LanguageKnown;
        return;
    }
    // The player may have chosen his language while the country was unknown.
    const bool chosen = onFile && store.country_code.empty();
    http().setReadTimeout(20);
    Query("country_code", preLoginAddress)
        .send({.owner = &layer_,
               .refusal = Refusal::AnyLine,
               .done = [this, chosen](const std::string& code) { getLanguage(code, chosen); },
               .failed =
                   [this, chosen] {
                       if (chosen) return getLanguage("", true);
                       DebugBox::show(DebugBox::errorStart, "Country code fail.");
                   }});
}

void StartSequence::getLanguage(const std::string& answer, bool chosen) {
    const std::string country =
        FunctionManager::ToLower_String(answer.substr(0, answer.find_last_not_of("\r\n") + 1));
    StoreVal& store = *StoreVal::shared();
    if (isCountry(country)) {
        if (!chosen) Cabinet::shared()->remove_language_text(), store.clear_UIText();
        store.setFileLanguage(country, chosen ? "" : country, country);
    } else { // not on file: the next start asks again
        store.country_code.clear();
        if (!chosen) store.setDeviceLanguage("en");
        store.setServerLanguage("en");
    }
    step_ = Step::LanguageKnown;
}

void StartSequence::tick(float dt) {
    if (step_ == Step::LanguageKnown) {
        step_ = Step::AskingServers;
        view_.setStatus(Words{"선택된 언어 : 한국어", "select language : English"}.orNone());
        preLogin();
    } else if (step_ == Step::AskingServers) {
        if (preLoginWaited_ < preLoginWaitLimit)
            preLoginWaited_ += dt;
        else
            retryPreLogin();
    }
}

// --- Where the servers are

void StartSequence::preLogin() {
    const std::string& country = StoreVal::shared()->country_code;
    Query query("prelogin_info?", preLoginAddress);
    query.add("os", "android").add("country", country.empty() ? "en" : country).add("version", clientVersion);
    if (const auto player = savedText("preId.txt")) query.add("user_id", *player);
    query.send({.owner = &layer_,
                .done = [this](const std::string& answer) { prelogin_info(answer); },
                .failed = [] { DebugBox::show(DebugBox::errorStart, noData.orKorean()); }});
    http().setReadTimeout(int(preLoginWaitLimit));
}

void StartSequence::retryPreLogin() {
    http().dropQuestions();
    if (preLoginTries_ == preLoginTriesLimit) {
        step_ = Step::AskingLanguage;
        return DebugBox::show(DebugBox::errorNetwork, noConnection.orEnglish());
    }
    view_.setStatus(Words{"초기 설정을 재시도 합니다.", "retry initialize."}.orEnglish());
    ++preLoginTries_;
    preLoginWaited_ = 0;
    preLogin();
}

static void keep(const PreLogin& info) {
    StoreVal& store = *StoreVal::shared();
    store.eventState = info.event;
    store.isAddmob = info.advertisements;
    if (info.wipesCache) Cabinet::shared()->removeAllFile();
    store.server_url = info.gameServer;
    store.chatServer_url = info.chatServer;
    store.CDN_url = info.contentServer;
    store.linkPage = info.linkPage;
}

void StartSequence::prelogin_info(const std::string& answer) {
    view_.setStatus(Words{"초기 설정 중.", "Initializing"}.orNone());
    const auto info = PreLogin::read(answer);
    if (!info) return; // the next try may do better
    step_ = Step::ServersKnown;
    keep(*info);
    Query("send_log?" + info->inWords(savedText("preId.txt").value_or("NOFILE")), preLoginAddress).send();

    const bool silent = info->notice == "none";
    switch (info->service) {
    case PreLogin::open:
        return check_Folder_Version();
    case PreLogin::closed:
        return DebugBox::show(DebugBox::errorService,
                              silent ? StoreVal::shared()->country_code + ", Not Available in Your Country"
                                     : info->notice);
    case PreLogin::needsUpdate:
        return DebugBox::show(DebugBox::errorUpdate, info->notice);
    default:
        return DebugBox::show(DebugBox::errorStart, noData.orKorean());
    }
}

// --- What belongs to this version, and the texts

// With what an earlier start has left, the game can do without the answer.
std::function<void()> StartSequence::unlessPlayed(void (StartSequence::*next)()) {
    return
        [this, next] { Cabinet::shared()->check_Cabinet("ui_text_key_") ? (this->*next)() : showNoServer(); };
}

void StartSequence::check_Folder_Version() {
    Query("get_cdn_parentdir?")
        .add("version", clientVersion)
        .send({.owner = &layer_,
               .done =
                   [this](const std::string& answer) {
                       view_.setStatus(Words{"리소스 경로 검사 중.", "Check resource path."}.orNone());
                       contentFolder_ = answer.substr(0, answer.find('\n'));
                       check_UIText_Version();
                   },
               .failed = unlessPlayed(&StartSequence::check_UIText_Version)});
}

void StartSequence::check_UIText_Version() {
    Query("get_version_check?")
        .send({.owner = &layer_,
               .done =
                   [this](const std::string& answer) {
                       view_.setStatus(Words{"텍스트 버전 확인 중.", "Check text version."}.orNone());
                       Cabinet::shared()->set_version_check(answer);
                       loadUIText();
                   },
               .failed = unlessPlayed(&StartSequence::loadUIText)});
}

// The old texts will do until the new ones are there; only then their version counts.
void StartSequence::loadUIText() {
    const auto useKnown = [this] {
        Cabinet::shared()->get_UIText_data();
        step_ = Step::TextsReady;
    };
    const bool known = Cabinet::shared()->check_Cabinet("ui_text_key_");
    if (known && !StoreVal::shared()->updateUIText) return useKnown();
    Query("get_ui_text?&")
        .add("lang", StoreVal::shared()->device_language)
        .send({.owner = &layer_,
               .refusal = Refusal::NoCatalogue,
               .done =
                   [this](const std::string& answer) {
                       view_.setStatus(Words{"텍스트 확인 중.", "Check text."}.orNone());
                       Cabinet::shared()->set_UIText_data(answer);
                       StoreVal::shared()->updateUIText = false;
                       loop().atFrameEnd([] { Cabinet::shared()->recordTextVersions(); });
                       step_ = Step::TextsReady;
                   },
               .failed = known ? std::function<void()>(useKnown) : showNetworkError});
}
