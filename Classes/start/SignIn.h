#pragma once

// Signs in who plays on this device: from the phone's report about its Google account to the door of the
// building, or to the making of an account.

#include "Classes/start/LoginRoad.h"
#include "Classes/start/StartView.h"
#include "Classes/start/UserCheck.h"

#include <functional>
#include <optional>
#include <string>

class SignIn {
public:
    // Where the road ends.
    struct Ends {
        std::function<void()> createAccount, enterBuilding;
    };
    SignIn(engine::Node& layer, StartView& view, Ends ends)
        : layer_(layer), view_(view), ends_(std::move(ends)) {}

    // "empty" when the phone has no account. Another report counts only while no answer is awaited.
    void getGmail(const std::string& report);
    // An account of the phone has been found.
    bool hasAnswer() const { return hasAnswer_; }

private:
    void follow(LoginStep step);
    void lookUp();
    void check_account(const std::string& answer);
    void lookUpFailed();
    void load_userdata();
    void checked(UserCheck result);
    void showGuestNotice();
    void chooseAccount();
    void keep(const std::string& player, const std::string& other);
    void unlink(const std::string& player) const;

    engine::Node& layer_;
    StartView& view_;
    Ends ends_;
    std::optional<std::string> saved_; // who was here last
    std::string googleLinkedUserId_;
    std::string givenUp_; // of two accounts
    bool loginInProgress_ = false, hasAnswer_ = false, lookUpFailed_ = false;
};
