#pragma once

#include "Classes/Menu/ranking/RankingPopup.h"

namespace ranking {
struct LastWeek;
}

// Tells how last week's ranking ended, and on "OK" sends its rewards to the mailbox. Closed by the back key,
// it pays nothing and comes again at the next start.
class LastWeekRankingResultLayer : public ranking::RankingPopup {
protected:
    void onEnter() override;

private:
    void get_Top_Ranker();
    void setUI(const ranking::LastWeek& week);
    void insert_ranking_reward(const ranking::LastWeek& week, int64_t shownIn);

    int mailsUnderWay_ = 0;
    Hold sending_; // for good: after a failure it must not pay again
};
