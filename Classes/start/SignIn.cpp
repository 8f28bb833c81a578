#include "Classes/start/SignIn.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/player/Texts.h"
#include "Classes/start/StartNotice.h"
#include "Classes/start/Traces.h"
#include "Classes/start/Words.h"
#include "Classes/ui/FunctionManager.h"
#include "engine/Loop.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

using namespace engine;

static void remember(const Known& known) {
    if (!known.google) {
        files().remove("preGoogle.txt");
        return;
    }
    StoreVal::shared()->google_id = *known.google;
    if (!isNewGoogle(known)) return;
    files().write("preGoogle.txt", *known.google);
    Cabinet::shared()->removeAllFile();
    if (!forgetsPlayer(known)) return;
    files().remove("login.txt");
    files().remove("preId.txt");
}

void SignIn::getGmail(const std::string& report) {
    if (std::exchange(loginInProgress_, true)) return log("why 2 time attempt?");
    if (StartNotice* question = StartNotice::on(layer_)) question->remove();

    Known known{.lastGoogle = savedText("preGoogle.txt"), .player = savedText("preId.txt")};
    // So Java writes the account that it doesn't have.
    if (!report.empty() && report != "empty" && report != "null") known.google = report;
    log(known.google ? "구글 로그인 하셨습니다." : "구글로그인 안하셨습니다.");
    remember(known);

    const LoginStep step = nextStep(known);
    saved_.reset();
    givenUp_.clear();
    if (step == LoginStep::CheckPlayer || step == LoginStep::CompareAccounts) {
        saved_ = StoreVal::filterUIText(*known.player, "|", "");
        StoreVal::shared()->kakaoId = *saved_;
    }
    follow(step);
}

void SignIn::follow(LoginStep step) {
    switch (step) {
    case LoginStep::GuestNotice:
        return showGuestNotice();
    case LoginStep::CheckPlayer:
        return load_userdata();
    case LoginStep::FindAccount:
    case LoginStep::CompareAccounts:
        return lookUp();
    case LoginStep::ChooseAccount:
        return chooseAccount();
    case LoginStep::CreateAccount:
        return ends_.createAccount();
    }
}

// --- The account that belongs to the phone's

void SignIn::lookUp() {
    Query("info_user_account_gmail?")
        .add("gmail", StoreVal::shared()->google_id)
        .send({.owner = &layer_,
               .done = [this](const std::string& answer) { check_account(answer); },
               .failed = [this] { lookUpFailed(); }});
}

// Who has played here before goes on without it, and the phone's account stays linked as it is.
void SignIn::lookUpFailed() {
    if (!saved_) return showNetworkError();
    lookUpFailed_ = true;
    StoreVal::shared()->google_id.clear();
    follow(LoginStep::CheckPlayer);
}

void SignIn::check_account(const std::string& answer) {
    const auto linked = readLinkedAccount(answer);
    if (linked && linked->player.empty()) return lookUpFailed();
    if (linked) {
        googleLinkedUserId_ = linked->player;
        linked->takeChatIcon();
        if (!saved_) StoreVal::shared()->kakaoId = linked->player;
        hasAnswer_ = true;
    }
    const LoginStep step = afterLookup(saved_, linked);
    if (step == LoginStep::ChooseAccount && savedText("takenOver.txt") == saved_)
        return keep(*saved_, googleLinkedUserId_);
    follow(step);
}

// --- Whether the player has an account

void SignIn::load_userdata() {
    std::string id = StoreVal::shared()->kakaoId;
    if (saved_) id = FunctionManager::ToLower_String(id);
    view_.setPlayer(id);
    view_.showWaiting(true);
    checkUser(id, layer_, [this](UserCheck result) { checked(result); });
}

void SignIn::checked(UserCheck result) {
    view_.showWaiting(false);
    switch (result) {
    case UserCheck::Accepted:
        if (!givenUp_.empty())
            unlink(givenUp_);
        else if (!lookUpFailed_)
            files().remove("takenOver.txt");
        return ends_.enterBuilding();
    case UserCheck::Refused:
        return view_.alert(textOf("start_refused_id", {{"@@@", view_.player()}}), showNetworkError);
    case UserCheck::Unknown:
        Cabinet::shared()->writeErrorLog(
            "구글아이디 & user_id는 디비에 있는데 유저아이디가 없는 아이디들어옴!!: " +
            StoreVal::shared()->kakaoId);
        // The id stays saved, as the fault may be the server's; the box leads to another try.
        return view_.alert(view_.player() + textOf("start_not_exist_id"), showNetworkError);
    case UserCheck::Failed:
        return showNetworkError();
    }
}

// --- Questions

void SignIn::showGuestNotice() {
    loginInProgress_ = false;
    StartNotice::show(
        layer_, StartNotice::guestNotice,
        {.title = "Information",
         .text =
             Words{"게스트 계정으로 로그인을 합니다. "
                   "데이터는 게임을 삭제하면 없어집니다. "
                   "데이터를 안전하게 유지하기 위해서는 구글 플레이 계정에 연결하시길 바랍니다.",
                   "You are about to log in with the guest account. "
                   "The data will only be saved in this device and will be erased if you delete the game. "
                   "Please link to your google play account to keep the data safe."}
                 .orEnglish(),
         .green = {Words{"계속하기", "continue"}.orEnglish(),
                   [this] {
                       loginInProgress_ = true;
                       files().remove("preGoogle.txt");
                       ends_.createAccount();
                   }},
         .grey = {Words{"종료하기", "quit"}.orEnglish(), [] { loop().quit(); }}});
}

void SignIn::chooseAccount() {
    loginInProgress_ = false;
    const std::string guest = *saved_, google = googleLinkedUserId_;
    const Words guestWords{"사용중인 게스트 계정 ID : ", "Your Guest account ID : "};
    const Words googleWords{"구글과 연동된 계정 ID : ", "Your Google play account ID : "};
    const Words question{"두 계정 중 하나만 선택 가능합니다 , 선택하지 않은 데이터는 사라집니다.",
                         "Which account will you use? If you choose one, the other account’s save data will "
                         "be entirely removed."};
    StartNotice::show(layer_, StartNotice::accountSelection,
                      {.title = "Select",
                       .text = guestWords.orEnglish() + guest + " . " + googleWords.orEnglish() + google +
                               " . " + question.orEnglish(),
                       .green = {google, [=, this] { keep(google, guest); }},
                       .grey = {guest, [=, this] { keep(guest, google); }}});
}

void SignIn::keep(const std::string& player, const std::string& other) {
    loginInProgress_ = true;
    StoreVal::shared()->kakaoId = player;
    givenUp_ = other;
    load_userdata();
}

// Until the server has heard of it, each start tells it again without another question.
void SignIn::unlink(const std::string& player) const {
    files().write("takenOver.txt", StoreVal::shared()->kakaoId);
    Query("update_user_account?")
        .add("user_id", player)
        .add("os", 1)
        .add("device", "disconnected")
        .add("version", "disconnected")
        .add("gmail", "disconnected_" + StoreVal::shared()->google_id)
        .send({.refusal = Refusal::FirstLine,
               .done = [](const std::string&) { files().remove("takenOver.txt"); }});
}
