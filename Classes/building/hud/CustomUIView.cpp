/*
 * Assembles the head-up display and passes the game's values on to its pieces. The session decides
 * in the constructor between the player's own display, with counters, chat strip, hearts and
 * banner, and that of a visit, with VisitControls. Pointers of the other kind stay null, and the
 * methods test for them or for own_. Values are read from StoreVal when a method is called, so a
 * change shows only after the next call. Listening for touches starts in onEnter.
 */
#include "Classes/building/hud/CustomUIView.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Portrait.h"
#include "Classes/building/hud/AlertBanner.h"
#include "Classes/building/hud/ChatStrip.h"
#include "Classes/building/hud/Counter.h"
#include "Classes/building/hud/HeartBar.h"
#include "Classes/building/hud/HudTouches.h"
#include "Classes/building/hud/QuestBubble.h"
#include "Classes/building/hud/VisitControls.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/rules/Session.h"
#include "Classes/ui/widgets/Layout.h"

using namespace engine;

CustomUIView::CustomUIView(Building& building)
    : own_(session().isOwner), status_(*this, session().userId, own_), buttons_(*this, own_) {
    // Larger than the 1280 by 720 area that takes touches, and at z 5 above the bars at 2 and 3
    // but under the main menu at 100.
    dimLayer_ = put(make<ColorLayer>(Color{0, 0, 0, 100}, Size{1300, 800}), {.at = {}, .z = 5});
    dimLayer_->setVisible(false);
    if (own_) {
        gold_ = put(make<Counter>("UI/MainUI/GoldBar.png", 100'000),
                    {.at = {315, 680}, .anchor = byLeft, .z = 2});
        cash_ =
            put(make<Counter>("UI/MainUI/CashBar.png", 100), {.at = {521, 680}, .anchor = byLeft, .z = 2});
        // Adopted sprites sit in the same array as the buttons, so that one search by place finds
        // them too.
        buttons_.adopt(HudControl::goldBar, gold_);
        buttons_.adopt(HudControl::cashBar, cash_);
        buttons_.adopt(HudControl::profileFrame, status_.profileFrame());
        chatFrame_ = put(make<ChatStrip>(), {.at = {1020, 620}, .z = 2});
        hearts_ = std::make_unique<HeartBar>(*this);
        add(banner_ = make<AlertBanner>(), 1000);
    } else {
        const FriendData* owner = FriendDataManager::shared()->getFriendData(session().userId);
        if (owner) status_.showProfileLine(*owner);
        visit_ = std::make_unique<VisitControls>(*this, owner);
    }
    // Comes last, since it keeps references to the status corner and the buttons, and bare
    // pointers to the heart plate and the visit controls, which must exist by now.
    touches_ = std::make_unique<HudTouches>(
        building, *this,
        HudTouches::Parts{status_, buttons_, hearts_ ? hearts_->plate() : nullptr, visit_.get()});
}

// Defined here because the unique_ptr members need the complete types, which the header only
// declares.
CustomUIView::~CustomUIView() = default;

void CustomUIView::onEnter() {
    Layer::onEnter();
    touches_->listen();
}

void CustomUIView::showMode(int mode) {
    if (mode < modeBuilding || mode > modeQuest) return;
    const bool covered = mode == modePopup || mode == modeFull;
    // Quest mode leaves the dimming as the mode before it set it.
    if (mode != modeQuest) dimLayer_->setVisible(covered);
    // These modes only fold the menu away; the side buttons and the furniture bar keep their
    // state.
    if (covered || mode == modeQuest) return mainMenuAction(false);
    buttons_.showSides(mode == modeBuilding);
    buttons_.showFurnitureBar(mode == modeInterior);
}

void CustomUIView::showPlayer() {
    showLevel();
    make_profile_image();
    if (!own_) return;
    gold_->show(StoreVal::shared()->TotalMoney);
    cash_->show(StoreVal::shared()->Cash);
    check_ticketUI();
}

void CustomUIView::make_profile_image() {
    const StoreVal& store = *StoreVal::shared();
    status_.showPortrait(own_ ? portrait(Look(store), {.mirrored = true})
                              : portrait(Look(store.visited), {.mirrored = true, .x = 51}));
}

void CustomUIView::showLevel() {
    StoreVal& store = *StoreVal::shared();
    status_.showLevel(own_ ? store.Level : store.visited.Level);
    if (own_) status_.showExperience(store.NowExp, store.setNeedExp(store.Level));
}

void CustomUIView::countMoney() {
    if (!own_) return;
    cash_->stepTowards(StoreVal::shared()->Cash);
    gold_->stepTowards(StoreVal::shared()->TotalMoney);
}

void CustomUIView::tick_checkHeartUI() {
    if (hearts_) hearts_->tick_checkHeartUI();
}

void CustomUIView::check_ticketUI() {
    if (hearts_) hearts_->check_ticketUI();
}

void CustomUIView::showHeartCountdown(std::string text) {
    if (hearts_) hearts_->showCountdown(std::move(text));
}

bool CustomUIView::bannerAtRest() const { return banner_ && banner_->atRest(); }

void CustomUIView::showAlert(std::string text) {
    if (banner_) banner_->show(std::move(text));
}

void CustomUIView::showChatNews() {
    // takeNews is called on a visit too, where the items are passed over for want of a strip.
    for (const Chat::News& news : chat().takeNews())
        if (chatFrame_) chatFrame_->show(news);
}

void CustomUIView::quest_bubble_check(const QuestData& quest) {
    showQuestBubble(*this, quest, QuestDataManager::shared()->questData_check_cond);
}
