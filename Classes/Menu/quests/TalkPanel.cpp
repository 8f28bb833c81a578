/*
 * Builds the picture of one page of talk: a darkened screen, the frame, the speaker's portrait and
 * name, the title and the text. A Page carries what is to be shown, and the TalkPanel constructor
 * turns it into nodes once. QuestTalk adds a skip button and swaps in a new panel for each page;
 * which page comes next is left to the function that its owner hands in.
 */
#include "Classes/Menu/quests/TalkPanel.h"

#include "Classes/StoreVal.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "engine/actions/Action.h"

using namespace engine;

// A quest without a record gets an empty title, while text and speaker are still looked up. The
// side stays at its default, the right, and the page is not one of the tutorial.
TalkPanel::Page TalkPanel::Page::ofScript(int quest, int line) {
    QuestDataManager& table = *QuestDataManager::shared();
    const QuestData* record = table.getquestData_Num(quest);
    return {record ? record->title : "", table.getQuestScript_Script(quest, line),
            table.getQuestScript_NPC(quest, line)};
}

// Names are asked for by position in this list, not by speaker number: the list skips 4, so
// speaker 5 stands at position 3. A number that is not listed gives an empty name.
static std::string nameOf(int speaker) {
    static constexpr int named[] = {1, 2, 3, 5, 6, 7};
    const auto found = std::ranges::find(named, speaker);
    return found == std::end(named) ? "" : QuestDataManager::shared()->getQuestNPC(int(found - named));
}

TalkPanel::TalkPanel(const Page& page) : ColorLayer(Color{0, 0, 0, 120}) {
    const bool right = page.onTheRight;
    put(sprite("UI/Dialog/Quest/Talk_BG_1.png"), {.at = screenMiddle});
    frame_ = put(sprite("Temp/Frame_Talk.png"), {.at = {right ? 580.f : 700.f, 150}});
    // The portrait's x goes with the anchor below: its left edge stands at 920 or 0, but in the
    // remaining case its right edge stands at 360.
    const float speakerX = right ? 920.f : page.ofTutorial ? 0.f : 360.f;
    put(sprite(QuestDataManager::getQuestTalkImage(page.speaker)),
        {.at = {speakerX, 0},
         .anchor = Vec2{right || page.ofTutorial ? 0.f : 1.f, 0},
         .z = 5,
         .scale = page.ofTutorial ? 1 : 0.95f});

    const float x = right ? 30 : page.ofTutorial ? 220 : 230;
    const TextStyle title = outlined(32, page.ofTutorial ? black : brownInk, white, 3, true);
    frame_->put(fitted(styledLabel(page.title, title), 750), {.at = {x, 245}, .anchor = byLeft, .z = 5});
    frame_->put(styledLabel(nameOf(page.speaker), rimmed(32, brownInk, true)),
                {.at = {x, 195}, .anchor = byLeft, .z = 5});
    frame_
        ->put(styledLabel(StoreVal::filterUIText(page.text, "_", "\n"), {.size = 28, .color = brownInk}),
              {.at = {x, 163}, .anchor = Vec2{0, 1}, .z = 5})
        ->setBox({750, 200});

    const Vec2 hint = right ? Vec2{792.5f, 70} : page.ofTutorial ? Vec2{963, 70} : Vec2{922.5f, 60};
    // The two moves cancel out, 15 down and 15 up, so the hint does not drift however long it
    // repeats.
    frame_->put(sprite("UI/Dialog/Quest/Button_Touch.png"), {.at = hint, .z = 10})
        ->run(act::forever(
            act::sequence({ease::sineIn(act::moveBy(0.6f, {0, -15})), act::moveBy(0.6f, {0, 15})})));
}

QuestTalk::QuestTalk(std::function<void()> next, std::function<void()> skip) : next_(std::move(next)) {
    controls.add(captionedButton(*this, "UI/Dialog/Quest/Button_Skip_", nullptr, {.at = {1183, 670}, .z = 3},
                                 std::move(skip)));
}

// The tap belongs to the frame, and a new page brings a new frame, so the control is added again
// here. It gets a copy of next_, which must stay filled for the pages after it.
void QuestTalk::show(const TalkPanel::Page& page) {
    if (panel_) panel_->remove();
    add(panel_ = make<TalkPanel>(page));
    controls.add({.picture = panel_->frame(), .tapped = next_});
}
