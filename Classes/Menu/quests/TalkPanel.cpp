#include "Classes/Menu/quests/TalkPanel.h"

#include "Classes/StoreVal.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "engine/actions/Action.h"

using namespace engine;

TalkPanel::Page TalkPanel::Page::ofScript(int quest, int line) {
    QuestDataManager& table = *QuestDataManager::shared();
    const QuestData* record = table.getquestData_Num(quest);
    return {record ? record->title : "", table.getQuestScript_Script(quest, line),
            table.getQuestScript_NPC(quest, line)};
}

static std::string nameOf(int speaker) {
    static constexpr int named[] = {1, 2, 3, 5, 6, 7};
    const auto found = std::ranges::find(named, speaker);
    return found == std::end(named) ? "" : QuestDataManager::shared()->getQuestNPC(int(found - named));
}

TalkPanel::TalkPanel(const Page& page) : ColorLayer(Color{0, 0, 0, 120}) {
    const bool right = page.onTheRight;
    put(Sprite::file("UI/Dialog/Quest/Talk_BG_1.png"), {.at = {640, 360}});
    frame_ = put(make<Sprite>(pictures().file("Temp/Frame_Talk.png")), {.at = {right ? 580.f : 700.f, 150}});
    put(Sprite::file(QuestDataManager::getQuestTalkImage(page.speaker)),
        {.at = {right             ? 920.f
                : page.ofTutorial ? 0.f
                                  : 360.f,
                0},
         .anchor = Vec2{right || page.ofTutorial ? 0.f : 1.f, 0},
         .z = 5,
         .scale = page.ofTutorial ? 1 : 0.95f});

    const float x = right ? 30 : page.ofTutorial ? 220 : 230;
    constexpr Vec2 left{0, 0.5f};
    TextStyle title = rimmed(32, white, true);
    title.color = page.ofTutorial ? black : brownInk;
    frame_->put(styledLabel(page.title, title), {.at = {x, 245}, .anchor = left, .z = 5});
    frame_->put(styledLabel(nameOf(page.speaker), rimmed(32, brownInk, true)),
                {.at = {x, 195}, .anchor = left, .z = 5});
    frame_
        ->put(styledLabel(StoreVal::filterUIText(page.text, "_", "\n"), {.size = 28, .color = brownInk}),
              {.at = {x, 163}, .anchor = Vec2{0, 1}, .z = 5})
        ->setBox({750, 200});

    const Vec2 hint = right ? Vec2{792.5f, 70} : page.ofTutorial ? Vec2{963, 70} : Vec2{922.5f, 60};
    frame_->put(make<Sprite>(pictures().file("UI/Dialog/Quest/Button_Touch.png")), {.at = hint, .z = 10})
        ->run(act::forever(
            act::sequence({ease::sineIn(act::moveBy(0.6f, {0, -15})), act::moveBy(0.6f, {0, 15})})));
}

QuestTalk::QuestTalk(std::function<void()> next, std::function<void()> skip) : next_(std::move(next)) {
    const std::string normal = "UI/Dialog/Quest/Button_Skip_1.png";
    controls.add({put(make<Sprite>(pictures().file(normal)), {.at = {1183, 670}, .z = 3}), normal,
                  "UI/Dialog/Quest/Button_Skip_2.png", std::move(skip)});
}

void QuestTalk::show(const TalkPanel::Page& page) {
    if (panel_) panel_->remove();
    add(panel_ = make<TalkPanel>(page));
    controls.add({.picture = panel_->frame(), .tapped = next_});
}
