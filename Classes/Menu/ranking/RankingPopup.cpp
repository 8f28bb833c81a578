/*
 * Gives the ranking's popups a common click on release and one spinner that any number of
 * overlapping waits share.
 */
#include "Classes/Menu/ranking/RankingPopup.h"

#include "Classes/StoreVal.h"
#include "Classes/ui/widgets/Spinner.h"

using namespace engine;

namespace ranking {

int64_t now() { return int64_t(StoreVal::shared()->get_CurrentTime()); }

void RankingPopup::touchEnded(const Touch& touch) {
    click();
    controls.ended(touch);
}

Hold RankingPopup::wait() {
    if (!spinner_) {
        spinner_ = put(make<Spinner>(), {.at = screenMiddle, .z = 9999});
        spinner_->setOpacity(255);
    }
    // Only a weak reference is kept here, so the spinner stops when the last caller drops its
    // hold. A wait begun meanwhile joins the running one.
    Hold both = waiting_.lock();
    if (!both) waiting_ = both = std::make_shared<std::pair<Hold, Spinner::Turn>>(hold(), spinner_->turn());
    return both;
}

} // namespace ranking
