#include "Classes/start/LoginRoad.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"

bool isNewGoogle(const Known& known) { return known.google && known.google != known.lastGoogle; }

bool forgetsPlayer(const Known& known) { return isNewGoogle(known) && known.lastGoogle; }

LoginStep nextStep(const Known& known) {
    if (!known.player || forgetsPlayer(known))
        return known.google ? LoginStep::FindAccount : LoginStep::GuestNotice;
    if (known.player->empty()) return LoginStep::GuestNotice;
    return known.google ? LoginStep::CompareAccounts : LoginStep::CheckPlayer;
}

std::optional<LinkedAccount> readLinkedAccount(std::string_view answer) {
    const auto lines = splitLines(answer);
    // A longer one is a record, in which a player's own texts stand.
    if (lines.size() < 4 && answer.find("Fail") != answer.npos) return {};
    LinkedAccount account;
    if (lines.size() > 3) account.player = lines[3];
    if (lines.size() > 10) account.chatIcon = lines[10];
    if (lines.size() > 12) account.chatIconDate = lines[11], account.chatIconDays = toNumber(lines[12]);
    return account;
}

void LinkedAccount::takeChatIcon() const {
    StoreVal& store = *StoreVal::shared();
    if (chatIcon) store.chatIcon.tag = *chatIcon;
    if (chatIconDate) store.setChatIconDateInfo(*chatIconDate, *chatIconDays);
}

LoginStep afterLookup(const std::optional<std::string>& player, const std::optional<LinkedAccount>& linked) {
    if (!player) return linked ? LoginStep::CheckPlayer : LoginStep::CreateAccount;
    return !linked || linked->player == player ? LoginStep::CheckPlayer : LoginStep::ChooseAccount;
}
