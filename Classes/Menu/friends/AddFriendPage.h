#pragma once

#include "Classes/Menu/friends/FriendParts.h"
#include "Classes/data/records/FriendData.h"

class ClippedList;
namespace engine {
class TextBox;
}

// The second page of the friends popup. One tab has the requests that the player has received beside the
// search and the users whom the server recommends, the other one those that the player has sent.
class AddFriendPage : public TapPopup {
public:
    // `leave` closes the popup, with the mode for the building.
    explicit AddFriendPage(std::function<void(int)> leave);

protected:
    void onEnter() override;
    void backPressed() override { leave_(modeReturn); }

private:
    enum Tab { adding, managing };
    struct Button {
        const char *pictures, *caption;
        TextStyle style;
        Tapped tapped;
    };

    void addTab(Tab tab, const char* caption, const char* background, Tapped pressed);
    void addSearch();
    void selectState(Tab tab);
    // Asks for other recommended users, and then shows all lists anew.
    void update_Layer(Tab tab);

    void showSent();
    void showReceived();
    void showStrangers(const std::vector<FriendData>& users);
    engine::Node* userRow(const FriendData& user, Button left, Button right);
    void addRowButton(engine::Node& row, engine::Vec2 place, Button button);

    void search();
    void say(const std::string& message);
    // Runs `then` unless one of the two has as many friends as there may be.
    void friend_count_check(const std::string& userId, std::function<void()> then);
    void ask(const FriendData& user);
    void end(const std::string& userId, Tab tab);

    std::function<void(int)> leave_;
    struct {
        engine::Sprite* tab;
        engine::Node* sheet;
    } tabs_[2]{};
    ClippedList *sent_ = nullptr, *received_ = nullptr, *strangers_ = nullptr;
    engine::TextBox* searchBox_ = nullptr;
    engine::Label* message_ = nullptr;
};
