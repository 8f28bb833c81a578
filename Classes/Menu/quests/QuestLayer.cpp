/*
 * Shows the accepted quests as a strip of icons beside a page for the selected one. The
 * constructor fills the strip, and onEnter picks the first page. From then on questLabelClicked is
 * the one way to draw a page: it recounts the quest, empties page_ and has the story, the rewards
 * and the conditions drawn again. A condition's buttons lead away through button_go_there_Event
 * or, by way of SetUI_instant and clear, have it done for diamonds. icons_ and selected_quest_id
 * tie the strip to the page.
 */
#include "Classes/Menu/quests/QuestLayer.h"

#include "Classes/Menu/quests/GoThere.h"
#include "Classes/Menu/quests/Recount.h"
#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/quests/QuestLife.h"
#include "Classes/data/rules/Session.h"
#include "Classes/ui/widgets/ClippedList.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "engine/system/Log.h"

#include <ranges>

using namespace engine;

namespace {

constexpr TextStyle dark(float size, float wrap = 0) {
    return {.size = size, .color = brownInk, .wrap = wrap};
}

// A half-open range of condition ids: {551100, 551276} holds 551275 but not 551276, and {554835,
// 554836} holds a single id.
struct Conditions {
    int from, below;
};
// These happen in the building itself, whatever place their quest names.
constexpr Conditions withoutShortcut[] = {
    {550100, 550400}, {551100, 551276}, {554835, 554836}, {557450, 557535}, {557550, 557593},
    {557701, 557801}, {557810, 557835}, {557900, 557979}, {558040, 558146}, {558211, 558237}};
// These get no price button even if the quest table names a price. The ranges overlap those above:
// condition 551230 is in both lists and so has neither button.
constexpr Conditions withoutPrice[] = {{551200, 551276}, {551800, 552100}, {552800, 552811},
                                       {554200, 554300}, {555911, 556073}, {556111, 556172}};

bool among(std::span<const Conditions> ranges, int id) {
    return std::ranges::any_of(ranges,
                               [id](Conditions range) { return id >= range.from && id < range.below; });
}

std::string iconOf(int quest, bool selected) {
    std::string file(questGiver(quests::find(quest)->npcCode).icon);
    // Swaps the character before the extension, so a name ending in _1.png becomes one ending in
    // _2.png. This relies on a three-letter extension and a single digit before it.
    return selected ? file.replace(file.size() - 5, 1, "2") : file;
}

// Being seen ends a quest's newness.
const char* takeMark(QuestData& quest) {
    // Daily and event quests keep their mark at each visit and leave isNew as it is; for the
    // others the mark for new shows once.
    if (questBand(quest.questId) == QuestBand::Daily) return "UI/Dialog/Quest/Info_Today.png";
    if (questBand(quest.questId) == QuestBand::Event) return "UI/Dialog/Quest/Info_Event.png";
    if (!quest.isNew) return nullptr;
    quest.isNew = false;
    return "UI/MainUI/Info_New.png";
}

} // namespace

QuestLayer::QuestLayer(int quest) : page_(make<Node>()), selected_quest_id(quest) {
    put(sprite(inLanguage("UI/Dialog/Quest/Quest_BG")), {.at = screenMiddle});
    addCross(*this, {.at = {970, 676}, .z = 3}, 200, [this] { close(modeBuilding); });
    add(page_, 1);
    // Stands in until questLabelClicked empties page_, and remains if the strip has no quest to
    // select.
    page_->put(sprite("NPC/Anna_Stand.png"), {.at = {1140, -10}, .anchor = Vec2{0.5f, 0}});
    createQuest();
}

void QuestLayer::onEnter() {
    TapPopup::onEnter();
    StoreVal::shared()->load_current_time_session();
    if (icons_.empty()) return;
    // If the wanted quest has no icon, the highest id is taken, as the map is sorted by id: with
    // 7, 301 and 2514 in the strip, asking for 40 shows 2514.
    questLabelClicked(icons_.contains(selected_quest_id) ? selected_quest_id : icons_.rbegin()->first);
}

void QuestLayer::createQuest() {
    auto* strip = make<ClippedList>(ClippedList::Layout{
        .window = {52.5f, 58, 107.5f, 542.4f}, .pitch = {107.5f, 113}, .first = {53.75f, 59}});
    add(strip, 1);
    // Goes from the end of the table to its start. The reference can't be const, because takeMark
    // changes isNew.
    for (QuestData& quest : QuestDataManager::shared()->questDataVector | std::views::reverse) {
        using enum QuestBand;
        const int id = quest.questId;
        const QuestBand band = questBand(id);
        if (quest.npcCode == NoNpc || quest.state != questAccepted) continue;
        if (band == None || band == Achievement || band == Tutorial) continue;
        Sprite* icon = icons_[id] = strip->append(sprite(iconOf(id, false)));
        if (const char* mark = takeMark(quest)) icon->put(sprite(mark), {.at = {40, 95}, .z = 1});
        // A tap also notes the quest at the Desk, which the page chosen by onEnter doesn't do.
        controls.add({.picture = icon, .tapped = [this, id] {
                          quests::Desk::shared()->now_quest_number = id;
                          questLabelClicked(id);
                      }});
    }
    log("QUEST_NUM = %zu", icons_.size());
}

// --- The page

void QuestLayer::questLabelClicked(int id) {
    selected_quest_id = id;
    // The recount comes before the page is drawn, so that the progress shown is current.
    questAllCheck(building()->storeys(), [id](const QuestData& quest) { return quest.questId == id; });
    for (const auto& [other, icon] : icons_) icon->setFile(iconOf(other, other == id));

    const QuestData& quest = *quests::find(id);
    page_->removeAll();
    page_->put(sprite(questGiver(quest.npcCode).standing), {.at = {1120, -10}, .anchor = Vec2{0.5f, 0}});
    showStory(quest);
    showRewards(quest);
    for (int slot = 0; slot < 3; ++slot)
        if (quest.condTarget[slot] != 0) showCondition(quest, slot);
}

void QuestLayer::showStory(const QuestData& quest) {
    page_->put(fitted(styledLabel(quest.title, rimmed(28, {183, 51, 66})), 745),
               {.at = {185, 565}, .anchor = byLeft});
    // With an item to pay, the text wraps at 500 instead of 700 and ends at x 700, which leaves
    // room for the reward's box around x 825.
    Label* story = styledLabel(quest.story, dark(24, quest.paysItem() ? 500 : 700));
    story->setAnchor(0, 1);
    // The list holds the whole story as one entry as tall as its label, so a text higher than the
    // window's 90 can be scrolled.
    auto* view = make<ClippedList>(
        ClippedList::Layout{.window = {200, 445, 730, 90}, .pitch = {730, story->size().h}, .first = {}});
    page_->add(view);
    view->append(story);
}

void QuestLayer::showRewards(const QuestData& quest) {
    constexpr float y = 392;
    page_->put(textLabel("general_reward", brownText(28)), {.at = {210, y}, .anchor = byLeft});
    const auto amount = [&](const char* icon, float x, float room, const std::string& text,
                            const char* unit = "") {
        page_->put(sprite(icon), {.at = {x, y}});
        page_->put(fitted(styledLabel(std::to_string(toNumber(text)) + unit, dark(24)), room),
                   {.at = {x + 35, y}, .anchor = byLeft});
    };
    amount("UI/Dialog/Quest/Reward_Icon_Coin.png", 370, 78, quest.rewardGold);
    amount("UI/Dialog/Quest/Reward_Icon_XP.png", 510, 92, quest.rewardExp, "xp");
    amount("UI/Dialog/Quest/Reward_Icon_Cash.png", 665, 92, quest.rewardCash);
    if (!quest.paysItem()) return;
    Sprite* box = page_->put(sprite("UI/Dialog/Quest/Quest_Reward.png"), {.at = {825, 458}});
    box->put(textLabel("quest_extra_reward", rimmed(20, brownInk)),
             {.at = {box->size().w / 2, box->size().h * 5 / 6 + 2}});
}

void QuestLayer::showCondition(const QuestData& quest, int slot) {
    const float y = 300 - 93 * float(slot);
    // Each button takes x and moves it 130 to the left, and the texts use what remains. With both
    // buttons they stand at 860 and 730 and x ends at 600: the progress ends at 660 and the text
    // wraps at 450 less the progress's width. That keeps 10 between the two.
    float x = 860;
    const auto button = [&](const char* pictures, const char* caption, Color rim, Tapped tapped) {
        Sprite* added = addButton(*page_, pictures, textLabel(caption, rimmed(22, rim)), {.at = {x, y}},
                                  std::move(tapped));
        added->setScale(std::min(1.f, 124 / added->size().w));
        x -= 130;
    };
    if (quest.instantPrice[slot] > 0 && !among(withoutPrice, quest.condId[slot]))
        button("UI/Dialog/Button_Blue_6_", "quest_clear", tealInk, [this, slot] { SetUI_instant(slot); });
    if (canGoThere(quest.questId, slot) && !among(withoutShortcut, quest.condId[slot]))
        button("UI/Dialog/Button_Orange_8_", "quest_shortcut", orangeInk, [this, slot, id = quest.questId] {
            // The building is fetched before the layer closes, and afterwards just this reference
            // and the captured numbers are used.
            Building& stage = *building();
            close(modeBuilding);
            button_go_there_Event(stage, id, slot);
        });

    const int target = quest.condTarget[slot];
    const std::string progress =
        "(" + std::to_string(std::min(quest.condCount[slot], target)) + "/" + std::to_string(target) + ")";
    const Label* count =
        page_->put(styledLabel(progress, brownText(24)), {.at = {x + 60, y}, .anchor = byRight});
    page_->put(styledLabel(quest.condText[slot], dark(22, x - 150 - count->size().w)),
               {.at = {200, y}, .anchor = byLeft});
    if (slot < 2)
        page_->put(sprite("UI/Dialog/Quest/Quest_list_Line.png"),
                   {.at = {200, slot ? 160.f : 255.f}, .anchor = byLeft, .scale = 1.03f});
}

// --- Having a condition done for diamonds

void QuestLayer::SetUI_instant(int slot) {
    const QuestData& quest = *quests::find(selected_quest_id);
    // The price button is drawn for a finished condition too, so this keeps the player from paying
    // for one.
    if (quest.condCount[slot] >= quest.condTarget[slot]) {
        ConfirmBox::ask(this, {.text = "quest_already_complete", .question = false},
                        [] { sounds::play(sounds::confirm); });
        return;
    }
    ConfirmBox::ask(this,
                    DialogText::paying("quest_clear", "general_notice_instant",
                                       Price::cash(quests::instantPrice(quest, slot))),
                    [this, slot] {
                        sounds::play(sounds::confirm);
                        clear(slot);
                    });
}

void QuestLayer::clear(int slot) {
    QuestData& quest = *quests::find(selected_quest_id);
    // A refusal is reported as a lack of diamonds. After a success the layer closes if the whole
    // quest is met; otherwise the page is drawn again with the new count.
    if (quests::clearInstantly(quest, slot))
        return quest.met() ? close(modeBuilding) : questLabelClicked(selected_quest_id);
    InfoBox::showLack(*building(), Lack::Diamonds);
}

void QuestLayer::closing() {
    if (StoreVal::shared()->isLevelUp) session().recordChanged();
}
