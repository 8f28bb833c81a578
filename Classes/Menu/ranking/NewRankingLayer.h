#pragma once

#include "Classes/Menu/ranking/Board.h"
#include "Classes/Menu/ranking/Boxes.h"
#include "Classes/Menu/ranking/RankingPopup.h"
#include "Classes/Menu/ranking/Week.h"

class TabBar;

// The weekly ranking: a board of all users and one of the friends, to whom hearts are sent from here. It
// shows nothing until it has the player's rank, the first page and the friends' scores. Boxes, reward tables
// and the card panel are popups over it.
class NewRankingLayer : public ranking::RankingPopup {
protected:
    void onEnter() override;
    void onExit() override;
    void touchEnded(const engine::Touch& touch) override;
    void backPressed() override;

private:
    enum Tab { friendsTab, totalTab };
    using Next = std::function<void()>;

    // --- Loading. Each waits, and goes on with `next` unless it fails.
    void get_my_rank(int start, Next next);
    void load_ranking_user_data(ranking::Page page, Next next);
    void load_ranking_user_data_friend(Next next);
    RequestOptions loading(std::function<void(const std::string&)> done);

    // --- The frame and its boards
    void setUI();
    bool mayChange(int lock);
    void changeLayer(Tab tab);
    void changeTap(int game);
    void show(ranking::Board* board);
    void Ranking_Data_start_end_reset(int start);
    void exitRankView();

    // --- What the rows and buttons do
    void showCard(const std::string& userId, int rank);
    void setInfoBoxUI(ranking::Box kind, const std::string& userId);
    void All_heart_send();
    void sendHeart(const std::string& userId);
    void sendRequest(const std::string& userId);
    void goToFriendBuilding(const RankingData& user);

    ranking::Page page_;
    TabBar* tabs_ = nullptr; // none while it loads
    engine::Ref<ranking::Board> board_;
    int game_ = 1;
};
