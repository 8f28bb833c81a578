/*
 * Shows the number of the new level over turning to what it opens, in a row that can be scrolled.
 * One LevelNews is worked out in the constructor and serves both the list and the badges. The
 * state that called for this greeting is cleared in confirm(), not when the layer appears.
 */
#include "Classes/Menu/growth/LevelUp.h"

#include "Classes/Menu/growth/LevelNews.h"
#include "Classes/Menu/parts/Fanfare.h"
#include "Classes/Menu/parts/ItemIcon.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/quests/QuestLife.h"
#include "Classes/data/records/ItemData.h"
#include "Classes/data/rules/Session.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "Classes/ui/widgets/ClippedList.h"

using namespace engine;

LevelUp::LevelUp(int level) {
    add(makeRays(178));
    dialog_ = put(sprite("UI/Dialog/LevelUp/Levelup_BG_1.png"), {.at = screenMiddle});
    dialog_->put(make<DigitLabel>(std::to_string(level), "UI/Dialog/LevelUp/Levelup_Font.png", Size{56, 76}),
                 {.at = {640, 535}, .anchor = Vec2{0.5f, 0.5f}, .z = 3});

    controls
        .add(captionedButton(*dialog_, "UI/Dialog/Button_Green_1_",
                             textLabel("general_confirm", rimmed(40, greenInk)),
                             {.at = {640, 145}, .z = 3, .scale = 0.8f}, [this] { confirm(); }))
        .sound = sounds::confirm;

    const LevelNews news(level);
    addList(news);
    news.mark();
    QuestDataManager::shared()->level_up_check();
    createEffect();
}

void LevelUp::addList(const LevelNews& news) {
    const auto texts = news.texts();
    // With nothing to show there is one line of text and no list, and the heading is left out too.
    if (news.furniture.empty() && texts.empty()) {
        dialog_->put(textLabel("luxury_title_curtain_result", rimmed(44, brownInk)), {.at = {640, 270}});
        return;
    }
    dialog_->put(textLabel("level_up_info", {.size = 20, .color = white}), {.at = {640, 365}});
    // A window of 600 at a pitch of 180 shows three entries whole and part of a fourth, which
    // hints that the row goes on. The first centre, 90, is half a pitch.
    auto* list = make<ClippedList>(ClippedList::Layout{.window = {340, 195, 600, 150},
                                                       .axis = ClippedList::Axis::Horizontal,
                                                       .pitch = {180, 150},
                                                       .first = {90, 75}});
    dialog_->add(list, 3);
    for (const ItemData* item : news.furniture) {
        // The empty node marks the middle of the entry, so that picture and name can be placed
        // around it. The name grows upward from its lower edge, so a second line doesn't leave the
        // window.
        Node* entry = list->append(make<Node>());
        entry->put(itemIcon(*item, 0.8f), {.at = {0, 10}});
        entry->put(styledLabel(item->nick, rimmed(18, brownInk).centred(170)),
                   {.at = {0, -68}, .anchor = Vec2{0.5f, 0}});
    }
    for (const char* tag : texts) list->append(textLabel(tag, rimmed(28, brownInk).centred(170)));
}

void LevelUp::createEffect() {
    // At scale 0 the dialog can't be seen until something scales it up again.
    dialog_->setScale(0);
    playFanfare(*dialog_);
}

// Clearing the level-up state and making the quest offers due both wait for this tap.
void LevelUp::confirm() {
    session().startPopupTurn = 0;
    StoreVal::shared()->setLevelUpState(false);
    quests::Desk::shared()->offersDue = true;
    close(modeBuilding);
}
