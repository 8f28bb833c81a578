/*
 * Asks for last week's result on entering, shows it, and on the button mails the rewards and
 * closes. A failed request and an unreadable answer end the same way, in cantLoad. The layer stays
 * open until all the mails sent have been answered.
 */
#include "Classes/Menu/ranking/LastWeekRankingResultLayer.h"

#include "Classes/Menu/ranking/LastWeekScreen.h"
#include "Classes/Menu/ranking/Week.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Calendar.h"

using namespace engine;
using namespace ranking;

void LastWeekRankingResultLayer::onEnter() {
    RankingPopup::onEnter();
    get_Top_Ranker();
}

void LastWeekRankingResultLayer::get_Top_Ranker() {
    const auto failed = [this] { cantLoad(); };
    // The hold lives inside the callback, so it lasts as long as the request keeps that callback.
    const auto done = [this, failed, held = wait()](const std::string& body) {
        const auto week = LastWeek::read(body);
        week ? setUI(*week) : failed();
    };
    Query("get_previous_ranking_user_data?")
        .user()
        .add("start", 1)
        .add("end", trophyRanks)
        .send({.owner = this, .done = done, .failed = failed});
}

void LastWeekRankingResultLayer::setUI(const LastWeek& week) {
    appearAnew();
    add(lastWeekScreen(week), 1);
    // The week is copied, as the reference ends with the answer's handler. The week number is
    // noted now, to be compared when the button is tapped.
    addButton(*this, "UI/Dialog/Button_Green_1_",
              textLabel("general_confirm", outlined(32, white, leafInk, 2)), {.at = {960, 78}, .z = 2},
              [this, week, shownIn = rankingWeek()] { insert_ranking_reward(week, shownIn); });
}

void LastWeekRankingResultLayer::insert_ranking_reward(const LastWeek& week, int64_t shownIn) {
    const std::vector<Reward> rewards = week.rewards(now());
    sending_ = wait();
    // One more than the rewards, for the closing mail: two rewards make 3. It is set before
    // anything is sent, so early answers cannot bring it to 0 too soon.
    mailsUnderWay_ = int(rewards.size()) + 1;
    const RequestOptions counted{.done = [self = Weak(this)](const std::string&) {
        if (self && --self->mailsUnderWay_ == 0) self->close(modeBuilding);
    }};
    for (const Reward& reward : rewards) reward.mail(occasion::weekEnded, Keep::OnSuccess, counted);
    // Another week has ended since, and its reward would count as taken.
    if (rankingWeek() != shownIn) return counted.done({});
    // Closes the week in the servers' books, also when nothing was won.
    interactions::sendUsed(Reward{giftDiamonds, 1}.asMail(occasion::weekEnded), counted);

    Query("update_user_info_plus?").user().add("previous_rank_reward", 1).send({.guard = true});
    StoreVal::shared()->Ranking_Complete = 1;
}
