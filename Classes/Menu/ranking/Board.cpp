/*
 * Draws what the ranking boards have in common and leaves the choice of rows to the derived
 * boards. The constructor sets the header and an empty list; derived classes then call addOwnRow,
 * addRow, addButton and addArea to fill them. Places, pictures and sizes come from the Layout, and
 * taps are registered in the Controls that the caller passes in, so the board itself handles no
 * touches.
 */
#include "Classes/Menu/ranking/Board.h"

#include "Classes/Menu/ranking/RankingPopup.h"
#include "Classes/Menu/ranking/Week.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/avatar/Portrait.h"
#include "Classes/data/player/Texts.h"
#include "Classes/platform/Platform.h"
#include "Classes/ui/widgets/ClippedList.h"

using namespace engine;

namespace ranking {

static constexpr TextStyle levelStyle = outlined(30, darkInk, levelRim, 2),
                           scoreStyle = rimmed(40, plumInk, true);
// The room for a rank: a long number is fitted to it so that it does not run into the portrait.
static constexpr float rankRoom = 72;

// Layout and controls are kept as references, so both must outlive the board. A temporary Layout
// must not be passed.
Board::Board(const Layout& layout, Controls& controls, std::function<void()> showRewards)
    : Sprite(pictures().file(layout.picture)), controls_(controls), layout_(layout),
      list_(make<ClippedList>(ClippedList::Layout{.window = layout.window,
                                                  .pitch = {layout.window.w, rowHeight},
                                                  .first = {layout.rowX, rowHeight}})) {
    setPosition(screenMiddle);
    addHeader(std::move(showRewards));
    add(list_, 1);
}

// The countdown begins 7 after the title and is fitted to what is left before the rewards button.
// With the title at 430 and 100 wide, x is 537 and 318 remain. Its text is made once and does not
// tick.
void Board::addHeader(std::function<void()> showRewards) {
    constexpr float y = 485, rewardsLeft = 855;
    const Label* title = put(textLabel("rank_rank", rimmed(35, plumInk)),
                             {.at = {layout_.titleX, y}, .anchor = byLeft, .z = 1});
    const float x = layout_.titleX + title->size().w + 7;
    const std::string countdown = "  " + textOf("rank_remain_time") + " : " + countdownText(now());
    put(fitted(styledLabel(countdown, plain(24)), rewardsLeft - x), {.at = {x, y}, .anchor = byLeft, .z = 1});

    Control& rewards = addButton(*this, {921.5f, y}, {"UI/Dialog/Button_Green_6_", leafInk, 3, 24},
                                 "rank_reward", std::move(showRewards));
    // Overrides the limit that addButton has just set, so this must come after the call.
    rewards.acts = Acts::onRelease, rewards.tapLimit = 0;

    const std::string link = "UI/Dialog/leaderboard_Link_5.png";
    controls_.add({.picture = put(sprite(link), {.at = {920, 405}, .z = 2}),
                   .normal = link,
                   .pressed = "UI/Dialog/leaderboard_Link_6.png",
                   .tapped = [] { callActivity("leaderboardButtonClicked"); },
                   .tapLimit = tapLimit});
}

// Rank and score are shown as the caller gives them; level, name and portrait are read from the
// player. The row is returned so that the caller can make it tappable.
Sprite* Board::addOwnRow(std::string rank, int64_t score) {
    const StoreVal& player = *StoreVal::shared();
    Sprite* row = put(sprite(layout_.ownRow), {.at = layout_.ownPlace, .z = 1});
    row->put(fitted(styledLabel(rank, plain(layout_.ownRankSize, plumInk, true)), rankRoom),
             {.at = {41, 48}});
    row->put(portrait(playerLook(), {.framed = true}), {.at = {125, 48}, .scale = layout_.portraitScale});
    row->put(styledLabel(std::to_string(player.Level), levelStyle), {.at = {170, 20}});
    row->put(styledLabel(player.kakaoId, plain(24, plumInk, true)), {.at = {207, 76.5f}, .anchor = byLeft});
    row->put(styledLabel(std::to_string(score), scoreStyle), {.at = {207, 31.5f}, .anchor = byLeft});
    return row;
}

// The anchor is the upper left corner, so the line is placed by its top edge.
Sprite* Board::addLine() {
    Sprite* line = sprite(layout_.line);
    line->setAnchor(0, 1);
    return list_->append(line);
}

// An entry without a look gets the player's own portrait. The coordinates count from the lower
// left corner of the line's picture, and the row is returned for buttons and touch areas.
Sprite* Board::addRow(const Entry& entry) {
    Sprite* row = addLine();
    const TextStyle rankStyle =
        entry.leading ? rimmed(layout_.rankSize, {255, 0, 0}, true) : plain(layout_.rankSize, plumInk, true);
    row->put(fitted(styledLabel(entry.rank, rankStyle), rankRoom), {.at = {35, 53}});
    row->put(portrait(entry.look.value_or(playerLook()), {.framed = true}),
             {.at = {120, 56}, .scale = layout_.portraitScale});
    row->put(styledLabel(entry.level, levelStyle), {.at = {165, 25}});
    row->put(styledLabel(entry.name, plain(24, plumInk, layout_.boldNames)),
             {.at = {200, 85}, .anchor = byLeft});
    row->put(styledLabel(std::to_string(entry.score), scoreStyle), {.at = {200, 40}, .anchor = byLeft});
    return row;
}

// Hands back the registered control, so a caller can still change how and when it acts, as
// addHeader does for the rewards.
Control& Board::addButton(Node& on, Vec2 place, const ButtonLook& look, const std::string& caption,
                          std::function<void()> tapped) {
    Control& control =
        controls_.add(captionedButton(on, look.pictures, nullptr, {.at = place, .z = 1}, std::move(tapped)));
    control.tapLimit = tapLimit;
    Node* button = control.picture;
    const auto [w, h] = button->size();
    Label* label = textLabel(caption, outlined(look.size, white, look.rim, look.rimWidth));
    // Beside an icon the caption keeps to the right half: on a button 140 wide it starts at 65 and
    // may take 70, ending at 135. Otherwise it is centred with at least 10 free on both sides.
    if (look.besideIcon)
        button->put(fitted(label, w / 2), {.at = {w / 2 - 5, h / 2 + 1}, .anchor = byLeft});
    else
        button->put(fitted(label, w - 20), {.at = {w / 2, h / 2 + 1}});
    return control;
}

Control& Board::addArea(Node& on, Rect area, std::function<void()> tapped) {
    return controls_.add({.picture = touchArea(on, area), .tapped = std::move(tapped), .tapLimit = tapLimit});
}

} // namespace ranking
