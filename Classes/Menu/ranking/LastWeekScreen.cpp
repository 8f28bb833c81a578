/*
 * Lays out last week's result as one picture: on the left the player and the leaders among all
 * users, on the right the reward for each game among friends. lastWeekScreen makes the background
 * and passes it to the helpers, which put their labels straight onto it. It only reads the
 * LastWeek it is given and pays nothing.
 */
#include "Classes/Menu/ranking/LastWeekScreen.h"

#include "Classes/Menu/ranking/RankingPopup.h"
#include "Classes/Menu/ranking/Week.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/avatar/Portrait.h"
#include "Classes/data/player/Texts.h"

using namespace engine;

namespace ranking {

static std::string both(const char* first, const char* second) {
    return textOf(first) + " " + textOf(second);
}

// The rank comes as a finished label because its style differs: red for the player, dark for the
// leaders. The other parts are placed relative to y, the height of the rank, which is fitted to a
// width of 76.
static void addRow(Node& screen, float y, Label* rank, const Look& look, int level, const std::string& name,
                   int score) {
    screen.put(portrait(look, {.framed = true}), {.at = {350, y + 2}, .scale = 0.65f});
    screen.put(fitted(rank, 76), {.at = {275, y}});
    screen.put(styledLabel(std::to_string(level), outlined(35, darkInk, levelRim, 3, true)),
               {.at = {384, y - 20}});
    screen.put(styledLabel(name, rimmed(22, darkInk)), {.at = {418, y + 20}, .anchor = byLeft});
    screen.put(styledLabel(std::to_string(score), rimmed(31, darkInk, true)),
               {.at = {418, y - 13}, .anchor = byLeft});
}

static void addAllUsers(Node& screen, const LastWeek& week) {
    const StoreVal& player = *StoreVal::shared();
    screen.put(textLabel("weekly_info_overall", plain(38)), {.at = {233, 573}, .anchor = byLeft});
    screen.put(textLabel("weekly_info_3", plain(20)), {.at = {460, 425}});
    // The player's row takes level and name from the present player data, but rank and score from
    // last week.
    addRow(screen, 490,
           styledLabel(rankText(week.rank, week.ranked, week.score > 0), rimmed(38, {204, 33, 29}, true)),
           playerLook(), player.Level, player.kakaoId, week.score);
    // The rows go down by 90, from 357 to 267 and 177. week.top must hold at least trophyRanks
    // users, as nothing is checked here.
    for (int i = 0; i < trophyRanks; ++i) {
        const RankingData& user = week.top[i];
        // For these users extraNumber is what gets drawn in the place of the level.
        addRow(screen, 357 - 90 * float(i), styledLabel(std::to_string(i + 1), plain(38, darkInk, true)),
               Look(user), user.extraNumber, user.userName, user.scores[RankingData::bestOfBuilding]);
    }
}

// The caption is put before the reward is looked at, so a game that brought nothing still shows
// its name with an empty space below.
static void addGame(Node& screen, float y, const char* name, Standing standing) {
    screen.put(styledLabel(both(name, "general_get_reward2"), plain(20)), {.at = {888, y + 60}});
    const int diamonds = friendReward(standing);
    if (diamonds == 0) return;
    Sprite* icon = screen.put(sprite("UI/Dialog/Quest/Quest_Cash.png"), {.at = {813, y}, .scale = 0.8f});
    icon->put(styledLabel("x" + std::to_string(diamonds), outlined(32, white, brownInk, 4)),
              {.at = {icon->size().w / 2, 20}});
    screen.put(textLabel("new_ranking_friend_num", brownText(18)), {.at = {963, y + 20}});
    // The number of friends comes from the same Standing that decides the diamonds.
    screen.put(styledLabel(std::to_string(standing.friends) + textOf("friend_people"), brownText(32)),
               {.at = {963, y - 10}});
}

// The picture is returned without a parent, already set to the middle of the screen; the caller
// has to add it. Its background depends on the language.
Sprite* lastWeekScreen(const LastWeek& week) {
    Sprite* screen = sprite(inLanguage("UI/Dialog/NewRanking/Weeklyreward_BG"));
    screen->setPosition(screenMiddle);
    addAllUsers(*screen, week);
    screen->put(styledLabel(both("rank_friends", "menu_rank"), plain(38)),
                {.at = {725, 573}, .anchor = byLeft});
    // The names must stand in the same order as week.games, since one index serves both. The
    // heights are 450, 320 and 190.
    static constexpr const char* games[rankedGames] = {"general_donut", "general_gimbap", "general_sushi"};
    for (int i = 0; i < rankedGames; ++i) addGame(*screen, 450 - 130 * float(i), games[i], week.games[i]);
    screen->put(textLabel("weekly_info_1", rimmed(24, darkInk)), {.at = {222, 95}, .anchor = byLeft});
    screen->put(textLabel("attendance_notice2", outlined(24, {255, 0, 0}, white, 3)),
                {.at = {222, 60}, .anchor = byLeft});
    return screen;
}

} // namespace ranking
