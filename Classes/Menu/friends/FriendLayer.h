#pragma once

#include "Classes/Menu/friends/FriendParts.h"

class ClippedList;

// The friends popup: a strip with a card for each friend, at the foot of the building. It shows nothing until
// it has the list anew from the server. Requests and strangers are on its second page, `AddFriendPage`.
class FriendLayer : public TapPopup {
protected:
    void onEnter() override;
    void touchBegan(const engine::Touch& touch) override;

private:
    void setUI();
    void addSortList();
    void addSetupButton();
    void addNpcCard();
    engine::Sprite* friendCard(const FriendData& user);
    void showFriends();

    void showSortList(bool open);
    void set_sort_UI(int mode);
    void edit_friends_UI(bool on);
    void cardTapped(const std::string& userId);
    void openAddFriendPage();

    int sortMode_ = 1; // FriendDataManager::SortMode
    bool isEditMode_ = false;

    // Its children; the page goes when the second one opens.
    engine::Node* page_ = nullptr;
    ClippedList* strip_ = nullptr;
    engine::Node* sortList_ = nullptr;
    engine::Sprite* sortButton_ = nullptr;
    engine::Label *sortCaption_ = nullptr, *count_ = nullptr;
    std::vector<engine::Ref<engine::Node>> deleteMarks_;
};
