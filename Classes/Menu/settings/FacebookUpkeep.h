#pragma once

#include "engine/scene/Node.h"

#include <string>

// Takes what the phone's Java side reports of Facebook to the server, for as long as it is in the scene: the
// player's own id, the friends who play, and those who were invited and don't yet. It shows nothing.
class FacebookUpkeep : public engine::Node {
protected:
    void onEnter() override;
    void onExit() override;

private:
    struct Report;
    static const Report reports[3];

    void setFacebookId(const std::string& id);
    void check_facebook2(const std::string& account);

    void setFriendList(const std::string& ids);
    void inviteFacebookFriend(const std::string& id);
    void updateInviteId(const std::string& record);
    void check_facebook(const std::string& record);
    // True when the record has a list of invitations, which then stand before those made here.
    bool takeInvitations(const std::string& record);
    void compare_friends();
    void sendInvitations() const;

    void ask(const char* operation, void (FacebookUpkeep::*read)(const std::string&), bool guard = false);

    std::string facebookId_;
    std::string friendList_, inviteList_; // ids with "-" between them
};
