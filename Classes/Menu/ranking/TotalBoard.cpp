/*
 * Shows one page of all users, with the player's own row apart from it and rows at the ends of the
 * list that turn the page. The board loads no pages itself: turning, visiting and the reward table
 * go out through the actions it was given. The player's weekly money is gathered by kind of floor
 * while the board is built, and the two score buttons later read it from there. The frame they
 * open is closed from outside, through closeScores.
 */
#include "Classes/Menu/ranking/TotalBoard.h"

#include "Classes/Menu/ranking/RankingPopup.h"
#include "Classes/Menu/ranking/Week.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/Lines.h"
#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/ui/widgets/ClippedList.h"

using namespace engine;

namespace ranking {

const Board::Layout TotalBoard::layout{.picture = "UI/Dialog/NewRanking/Rank_BG_2_2.png",
                                       .ownRow = "UI/Dialog/NewRanking/Frame_MyRank_2.png",
                                       .line = "UI/Dialog/NewRanking/Rank_Line_2.png",
                                       .titleX = 303,
                                       .ownPlace = {639, 408},
                                       .window = {282, 66, 702, 288},
                                       .rowX = 13.5f,
                                       .ownRankSize = 35,
                                       .rankSize = 38,
                                       .portraitScale = 0.8f,
                                       .boldNames = false};

TotalBoard::TotalBoard(const Page& page, Controls& controls, const Actions& actions)
    : Board(layout, controls, actions.showRewards) {
    int64_t ownMoney = 0;
    for (const FloorData& storey : FloorDataManager::shared()->floors)
        ownMoney += weekMoney_[storey.floor_kind] = storey.week_money;
    // From rank listedRanks on, the player's place is written as a percentage; without money this
    // week that is 100%.
    addOwnRow(rankText(page.ownRank, page.ranked, ownMoney > 0, listedRanks - 1), ownMoney);

    const ButtonLook small{"UI/Dialog/Button_Orange_5_", orangeInk};
    addButton(*this, {760, 552}, small, "rank_vozazi_score", [this] { showVozaziBoard(); });
    addButton(*this, {920, 552}, small, "rank_minigame_score", [this] { showMinigameBoard(); });

    // bind copies the callback, so the rows don't depend on `actions`, which needn't outlive the
    // constructor.
    const auto turnTo = [&](int start) { return std::bind(actions.turnTo, start); };
    // The way back goes a full page up, but not above the top: if `longest` were 50, a page
    // starting at 30 would lead to 0.
    if (page.start > 0) addPageRow(true, turnTo(std::max(page.start - Page::longest, 0)));
    // `start` counts from 0 and ranks from 1, so a page that starts at 50 opens with rank 51.
    for (int rank = page.start + 1; const RankingData& user : page.rows) {
        const bool own = user.userName == StoreVal::shared()->kakaoId;
        // The fields are evaluated in their order, so the text gets the rank before `leading`
        // raises it for the next row. The player's own row is given no look and no visit button.
        Sprite* row = addRow({.rank = rankText(rank, page.ranked),
                              .name = user.userName,
                              .level = std::to_string(user.extraNumber),
                              .score = weekMoney(user),
                              .look = own ? std::nullopt : std::optional(Look(user)),
                              .leading = rank++ <= trophyRanks});
        if (!own)
            addButton(*row, {626, 56}, {"UI/Dialog/Button_Blue_4_", tealInk}, "friend_visit2",
                      std::bind(actions.visit, user));
    }
    if (!page.isLast()) addPageRow(false, turnTo(page.start + page.size()));
    // A page opens at its first rank, with the way back above it.
    if (page.start > 0)
        list().setOffset({0, std::min(list().offset().y + rowHeight, list().highestOffset().y)});
}

void TotalBoard::addPageRow(bool previous, std::function<void()> turn) {
    Sprite* row = addLine();
    // Only the way back keeps the picture of its line; the row for the next page hides it.
    if (!previous) row->setOpacity(0);
    Sprite* arrow = row->put(sprite("UI/Dialog/Quest/Button_Touch.png"), {.at = {335, 56}});
    if (previous) arrow->setRotation(180);
    // The touched area is smaller than the row, and a press greys the arrow alone. The callback
    // holds a reference to the arrow, so it can't outlive it.
    addArea(*row, {280, 28.5f, 110, 55}, std::move(turn)).look = [arrow = Ref(arrow)](Node&, bool pressed) {
        arrow->setColor(pressed ? Color{127, 127, 127} : white);
    };
}

void TotalBoard::showVozaziBoard() {
    static constexpr ScoreLine shops[] = {{"rank_donut_vozazi", doughnutShop},
                                          {"rank_gimbap_vozazi", gimbapShop},
                                          {"rank_sushi_vozazi", sushiShop},
                                          {"rank_toast_vozazi", toastShop}};
    showScores(415, shops);
}

void TotalBoard::showMinigameBoard() {
    static constexpr ScoreLine sports[] = {{"rank_swim", swimmingFloor},
                                           {"rank_bowling", bowlingFloor},
                                           {"rank_golf", golfFloor},
                                           {"rank_baseball", baseballFloor}};
    showScores(280, sports);
}

bool TotalBoard::closeScores() {
    // The result tells the layer whether this touch was spent on closing. The layer calls this
    // before it ends the touch for the controls, so the release that opens the frame doesn't shut
    // it at once.
    if (!scores_) return false;
    scores_->remove();
    return true;
}

void TotalBoard::showScores(float y, std::span<const ScoreLine> lines) {
    Node* frame =
        put(sprite("UI/Dialog/Ranking/Frame_info.png"), {.at = {965, y}, .anchor = byRight, .z = 2});
    scores_ = frame;
    constexpr TextStyle style = plain(25, plumInk);
    // Four lines stand at 180, 135, 90 and 45, from the top down.
    for (float lineY = 180; const auto& [name, kind] : lines) {
        frame->put(styledLabel("•" + textOf(name), style), {.at = {15, lineY}, .anchor = byLeft});
        // A kind of which the player has no floor isn't in the map; the lookup adds it with 0, and
        // 0 is shown.
        frame->put(styledLabel(std::to_string(weekMoney_[kind]), style),
                   {.at = {350, lineY}, .anchor = byRight});
        lineY -= 45;
    }
}

void TotalBoard::total_Change_Avatar(const RankingData* row) { stand(row ? Look(*row) : playerLook()); }

void TotalBoard::load_user_Avatar(const std::string& userId) {
    const auto done = [this](const std::string& body) {
        std::vector<std::string_view> lines = splitLines(body);
        // A short answer is filled up with empty lines, so the fixed line numbers below, up to 15,
        // never reach past the end.
        lines.resize(17);
        Look look;
        look.gender = toNumber(lines[2]);
        for (const auto& [slot, line] :
             {std::pair(slotHair, 3), {slotTop, 9}, {slotBottoms, 11}, {slotShoes, 13}, {slotFace, 15}})
            look.items[slot] = lines[line];
        stand(look);
    };
    Query("ranking_user_avatar_info?")
        .add("user_id", userId)
        .send({.owner = this, .done = done, .dispensable = true});
}

void TotalBoard::stand(const Look& look) {
    // There is one figure at a time, so the old one goes before the new one is put in its place.
    if (figure_) figure_->remove();
    figure_ = put(dressedFigure(look, 0.7f), {.at = {795, 190}, .z = 1});
}

} // namespace ranking
