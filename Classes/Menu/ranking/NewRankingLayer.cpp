/*
 * Loads the player's rank, then a page of all users, then the friends' rows, one request after the
 * other, and only then builds the frame. The frame holds one board at a time. A change of tab,
 * game or page, and an answered heart or friend request, replaces that whole board instead of
 * altering its rows. page_ is written only when a page has arrived, so a failed request leaves the
 * shown one intact. The loading requests hold the popup's wait, which keeps touches off until they
 * are answered.
 */
#include "Classes/Menu/ranking/NewRankingLayer.h"

#include "Classes/Menu/ranking/CardPanel.h"
#include "Classes/Menu/ranking/FriendBoard.h"
#include "Classes/Menu/ranking/RewardTable.h"
#include "Classes/Menu/ranking/TotalBoard.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/Visit.h"
#include "Classes/data/Lines.h"
#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/RankingDataManager.h"
#include "Classes/data/rules/Friendship.h"
#include "Classes/floors/Storeys.h"
#include "Classes/platform/Platform.h"
#include "Classes/ui/Guide.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/ClippedList.h"
#include "Classes/ui/widgets/TabBar.h"
#include "engine/actions/Action.h"

using namespace engine;
using namespace ranking;

// Boards lie over the two backgrounds and the tabs (0 to 2) and under the title and the cross (6);
// popups lie over all of these.
static constexpr int boardZ = 3, viewZ = 10;
// Tags for the delays in mayChange. With a tag of its own, choosing a game isn't refused because a
// tab was changed just before.
enum Lock { boardLock = 1, gameLock };

static const std::string& playerId() { return StoreVal::shared()->kakaoId; }

// setUI must come last: it builds the boards from what the three requests have stored.
void NewRankingLayer::onEnter() {
    RankingPopup::onEnter();
    StoreVal::shared()->load_current_time_session();
    get_my_rank(0, [this] { load_ranking_user_data_friend([this] { setUI(); }); });
    // A list would hear a finger through whatever lies over it.
    schedule("scrolling", 0, [this](float) {
        // Checked at every frame, but the list is told only when the answer changes.
        const bool scrolls = popups().top() == this && !waiting();
        if (board_ && board_->list().touchEnabled() != scrolls) board_->list().setTouchEnabled(scrolls);
    });
}

// The friends' rows are gathered anew at each opening, so they are dropped here.
void NewRankingLayer::onExit() {
    RankingPopup::onExit();
    RankingDataManager::shared()->eraseData_Friend_All();
}

// --- Loading

RequestOptions NewRankingLayer::loading(std::function<void(const std::string&)> done) {
    // The wait begins as soon as these options are made, and lasts while the `failed` callback
    // that carries it is kept. Without tabs_ nothing has been built yet, so a failure then ends in
    // cantLoad; later the board stays under an error message.
    return {.owner = this, .done = std::move(done), .failed = [this, held = wait()] {
                tabs_ ? showNetworkError() : cantLoad();
            }};
}

// Every page asks for it anew: its length follows from the number of those who are ranked.
void NewRankingLayer::get_my_rank(int start, Next next) {
    Query("get_my_rank?").user().send(loading([=, this](const std::string& body) {
        Page page{.start = start, .ownRank = page_.ownRank, .ranked = page_.ranked};
        LineReader lines(body);
        // The answer's first line is the player's rank, the second the number of ranked users. A
        // missing line keeps the figure known before, and a negative one becomes 0.
        for (int* figure : {&page.ownRank, &page.ranked})
            if (const auto line = lines.next()) *figure = std::max(toNumber(*line), 0);
        load_ranking_user_data(std::move(page), next);
    }));
}

void NewRankingLayer::load_ranking_user_data(Page page, Next next) {
    // What goes out as `end` is the page's length, not a position: the next page starts at start +
    // size().
    Query("get_ranking_user_data?")
        .add("start", page.start)
        .add("end", page.size())
        .send(loading([=, this](const std::string& body) {
            // A negative size is raised to 0 first, since as a size_t it would become a huge
            // limit.
            auto rows = readRankers(body, size_t(std::max(page.size(), 0)));
            // Where nobody stands any more, the page before stays.
            if (!rows.empty() || !tabs_) {
                page_ = page;
                page_.rows = std::move(rows);
            }
            // Runs even if the old page stayed, so the caller then redraws that one.
            next();
        }));
}

void NewRankingLayer::load_ranking_user_data_friend(Next next) {
    // Here `start` carries the player's id instead of a number, and the rows go to the shared
    // manager, not to page_.
    Query("get_ranking_user_data?")
        .add("start", playerId())
        .add("end", "hrhuywq_hjrbe_ydhxvw_dsdihq")
        .send(loading([next](const std::string& body) {
            for (RankingData& row : readRankers(body))
                RankingDataManager::shared()->addData_Friend(std::move(row));
            next();
        }));
}

// --- The frame and its boards

// To the phone's own leaderboards: a shop's best score, a sport floor's money.
static void set_leaderboard(int kind) {
    // Without a row of the player's own there is nothing to report. A kind that earns no weekly
    // money gives 0 and is skipped as well, so the caller may pass every floor kind.
    const auto own = RankingDataManager::shared()->getDataUsename(playerId());
    if (!own) return;
    const int score = isCookingShop(kind) ? own->scores[RankingData::bestOf(kind)] : weekMoney(*own, kind);
    if (score > 0) callActivity("vozaziPlayEnd", {kind, score});
}

void NewRankingLayer::setUI() {
    appearAnew();
    const StoreVal& store = *StoreVal::shared();
    put(sprite("UI/Dialog/NewRanking/Rank_BG_1.png"), {.at = screenMiddle, .z = 0});
    put(sprite("UI/Dialog/NewRanking/Rank_BG_2.png"), {.at = screenMiddle, .z = 1});
    put(sprite(inLanguage("UI/Dialog/NewRanking/Title_Rank")),
        {.at = {290, store.device_language == "kr" ? 645.0f : 638.0f}, .anchor = byLeft, .z = 6});
    addCross(*this, {.at = {1005, 650}, .z = 6}, pressedGrey, [this] { exitRankView(); });
    const auto touched = [this](int tab) {
        if (mayChange(boardLock)) changeLayer(Tab(tab));
    };
    const std::vector<TabBar::Tab> tabs{{"rank_friends"}, {"rank_total"}};
    // tabs_ must be set before `touched` is called, because changeLayer reads it. From here on it
    // also marks the loading as done for `loading` and load_ranking_user_data.
    tabs_ = put(make<TabBar>(controls, TabBar::pages, tabs, touched), {.at = {355, 552}, .z = 2});
    // Opens the friends' board by the same way as a tap, so the lock starts too and a tap on a tab
    // in the first 0.2 s is dropped.
    touched(friendsTab);

    // In a tutorial step this popup takes no touches, and backPressed does nothing either; the
    // guide goes on from here.
    if (Building* stage = building(); stage && stage->guide() && stage->gate().tutorialStep) {
        setTouchEnabled(false);
        stage->guide()->advance();
    }
    for (const FloorKindData& floor : floorKinds) set_leaderboard(floor.kind);
}

// Not within 0.2 s of the last time.
bool NewRankingLayer::mayChange(int lock) {
    // The delay does nothing but run under the tag, as a timer. A refused tap doesn't lengthen it.
    if (acting(lock)) return false;
    run(act::delay(0.2f), lock);
    return true;
}

// The board that is shown already is built anew, with its list where it was.
void NewRankingLayer::changeLayer(Tab tab) {
    // Must be read before show(tab), which changes the marked tab, and before the old board with
    // its list is replaced. A tab may be marked only while there is a board.
    const auto kept = tabs_->marked() == tab ? std::optional(board_->list().offset()) : std::nullopt;
    tabs_->show(tab);
    if (tab == friendsTab) {
        // The friends' tab begins with the doughnut shop each time, also when it is rebuilt after
        // a heart or a closed card.
        changeTap(doughnutShop);
    } else {
        const TotalBoard::Actions actions{
            .showRewards = [this] { add(RewardTable::ofAllUsers(), viewZ); },
            .turnTo = [this](int start) { Ranking_Data_start_end_reset(start); },
            .visit = [this](const RankingData& user) { goToFriendBuilding(user); }};
        show(make<TotalBoard>(page_, controls, actions));
    }
    if (kept) board_->list().setOffset(*kept);
}

void NewRankingLayer::changeTap(int game) {
    const auto showRewards = [this] {
        // The cast holds because only a FriendBoard gets this callback, and board_ is that board
        // while its button can be pressed. The number of friends is asked at the press, not when
        // the board is built.
        add(RewardTable::ofFriends(static_cast<FriendBoard&>(*board_).get_week_friend_num()), viewZ);
    };
    const auto chooseGame = [this](int chosen) {
        if (mayChange(gameLock)) changeTap(chosen);
    };
    game_ = game;
    show(make<FriendBoard>(game, controls,
                           FriendBoard::Actions{showRewards, chooseGame,
                                                std::bind_front(&NewRankingLayer::setInfoBoxUI, this),
                                                std::bind_front(&NewRankingLayer::showCard, this)}));
}

void NewRankingLayer::show(Board* board) {
    if (board_) board_->remove();
    add(board, boardZ);
    board_ = board;
}

void NewRankingLayer::Ranking_Data_start_end_reset(int start) {
    get_my_rank(start, [this] {
        // No tab has the number -1, so changeLayer finds no offset to keep.
        tabs_->show(-1); // so that the list begins at the page's first rank
        changeLayer(totalTab);
    });
}

void NewRankingLayer::touchEnded(const Touch& touch) {
    // Closing the scores uses up the touch: the controls are cancelled before the base class ends
    // it, so a button under the finger doesn't fire too. Before there is a board, the cast gives
    // null and this is passed over.
    if (auto* total = dynamic_cast<TotalBoard*>(board_.get()); total && total->closeScores())
        controls.cancelled();
    RankingPopup::touchEnded(touch);
}

void NewRankingLayer::backPressed() {
    if (!building() || !building()->gate().tutorialStep) exitRankView();
}

void NewRankingLayer::exitRankView() {
    const bool decorating = building() && building()->storeys().modes.work() == StoreyModes::interior;
    close(decorating ? modeInterior : modeReturn);
}

// --- What the rows and buttons do

void NewRankingLayer::showCard(const std::string& userId, int rank) {
    const RankingDataManager& rows = *RankingDataManager::shared();
    const bool own = userId == playerId();
    // The player's row comes as a copy, which has to live in ownRow as long as `row` points to it.
    // A friend's row is pointed to directly. Either may be missing, and the panel is then made
    // with a null row.
    const auto ownRow = own ? rows.getDataUsename(userId) : std::nullopt;
    const RankingData* row = !own ? rows.getDataUsename_Friend(userId) : ownRow ? &*ownRow : nullptr;

    auto* panel = make<CardPanel>(userId, game_, rank, row);
    panel->closed = [this] { changeLayer(friendsTab); };
    add(panel, viewZ);
    // The player's card is at hand through the own shop, while a friend's is fetched by the id in
    // the row, where "0" means no card. Games count from 1 and the texts from 0, so game 1 reads
    // extraTexts[0].
    if (const FloorData* shop = own ? ownShop(game_) : nullptr)
        panel->showCard(CardManager::shared()->getCard_uId(shop->vozazi_card_id));
    else if (!own && row && row->extraTexts[game_ - 1] != "0")
        panel->fetchCard(userId, row->extraTexts[game_ - 1]);
}

void NewRankingLayer::setInfoBoxUI(Box kind, const std::string& userId) {
    // The wait may have ended since the board was built.
    if (kind == Box::heartWaits && friendship::heartWait(userId) == 0) kind = Box::heart;
    // The callback copies `kind` after the correction above, so a wait that has run out leads to a
    // heart being sent. Kinds not named here only inform.
    askBox(*this, kind, userId, [=, this] {
        if (kind == Box::heart) sendHeart(userId);
        if (kind == Box::request) sendRequest(userId);
        if (kind == Box::allHearts) All_heart_send();
    });
}

void NewRankingLayer::sendHeart(const std::string& userId) {
    // The answer may come when the popup is closing or gone, hence the weak reference. Showing the
    // marked tab again keeps the list's place.
    friendship::sendHeart(userId, loading([self = Weak(this)](const std::string&) {
                              if (self && !self->gone()) self->changeLayer(Tab(self->tabs_->marked()));
                          }));
}

// The popup waits for the last heart; the guard does for the others.
void NewRankingLayer::All_heart_send() {
    const auto receivers = friendship::heartReceivers();
    if (receivers.empty()) return setInfoBoxUI(Box::allSent, "");
    // With three receivers, 0 and 1 are sent here and 2 below, whose answer redraws the board. The
    // early return above matters, as an empty list has no back().
    for (size_t i = 0; i + 1 < receivers.size(); ++i) friendship::sendHeart(receivers[i]);
    sendHeart(receivers.back());
}

void NewRankingLayer::sendRequest(const std::string& userId) {
    // The request needs the user's row for the level and the looks, so only someone on the loaded
    // page can be asked. Otherwise, or with the friends full, nothing happens.
    const auto row = std::ranges::find(page_.rows, userId, &RankingData::userName);
    if (friendship::full() || row == page_.rows.end()) return;
    RankingDataManager::shared()->addData_Friend(*row);
    friendship::ask({.friendId = userId,
                     .userName = userId,
                     .levelText = std::to_string(row->extraNumber),
                     .gender = row->scores[RankingData::gender],
                     .avatar = row->avatarTags,
                     .skinIndex = row->skinIndex,
                     .hairColorIndex = row->hairColorIndex},
                    this, [this, held = wait()] { changeLayer(Tab(tabs_->marked())); });
}

void NewRankingLayer::goToFriendBuilding(const RankingData& user) {
    if (Building* stage = building()) stage->goTo({.userId = user.userName, .look = Look(user)});
}
