/*
 * Plays a tutorial as a walk along a table of steps. `start` picks the script, the shop and the
 * first line of talk, and `getTutorial` then puts up one step: highlight, talk, action. A tap
 * inside the target or a call from a screen leads to `advance`, which takes the highlight down,
 * counts on and calls `getTutorial` again. At the last step `script_` becomes null, which is what
 * ends `running`; `lesson_` stays, because that step's action still works on it.
 */
#include "Classes/tutorials/Tutorials.h"

#include "Classes/Menu/quests/TalkPanel.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/DebugBox.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/actions/Action.h"

using namespace engine;
using namespace tutorial;

static const Script* scriptOf(int id) {
    for (const auto scripts : {furnishingScripts(), cardScripts(), shopScripts(), cookingScripts()})
        for (const Script& script : scripts)
            if (script.id == id) return &script;
    return nullptr;
}

bool Tutorials::start(int id) {
    const Script* script = scriptOf(id);
    // A storey of another class fails the cast and counts as no shop.
    auto* shop = script ? dynamic_cast<VozaziFloor*>(building_.storeys().ofKind(script->shopKind)) : nullptr;
    if (!shop || running()) return false;
    script_ = script;
    // A new lesson each time, so `tycoonBefore` is empty again whatever the tutorial before has
    // left in it.
    lesson_.emplace(Lesson{building_, *this, *shop});
    tutoStep = 1;
    // Tutorial 301 speaks the lines of quest 300: the quest's number is one less throughout.
    line_ = QuestDataManager::shared()->getQuestTalkNum(id - 1);
    building_.gate().talkShowing = true;
    building_.storeys().bringIntoView(shop->getLevel());
    getTutorial();
    return true;
}

void Tutorials::advance() {
    if (!running()) return;
    // The layer's tap listener and its timers belong to the step that is over, so they go before
    // the count changes.
    discard(tutoLayer);
    ++tutoStep;
    getTutorial();
}

// The step's own action comes last: a screen may advance the tutorial from within it.
void Tutorials::getTutorial() {
    // Steps count from 1, the table from 0.
    const Step& step = script_->steps[tutoStep - 1];
    const int quest = script_->id - 1;
    const bool last = tutoStep == int(script_->steps.size());
    TouchGate& gate = building_.gate();
    gate.tutorialStep = !last;
    hush();
    if (last) {
        // From here `running` is false, so an `advance` out of the last action does nothing.
        script_ = nullptr;
        // The first ones keep the building until their quests have led to the next.
        const QuestData* record = QuestDataManager::shared()->getquestData_Num(quest);
        // After quest 2509, for one, the building is free at once, since `startsTutorial` ends at
        // 2508.
        gate.talkShowing = questBand(quest) == QuestBand::Tutorial && startsTutorial(quest) && record &&
                           record->state != questRewarded;
    } else {
        // Drawn before the talk, because `showTalk` hides the highlight that it finds.
        drawHighlight(step);
    }
    if (step.talk != silent) {
        auto page = TalkPanel::Page::ofScript(quest, line_++);
        page.onTheRight = step.talk == fromRight, page.ofTutorial = true;
        showTalk(make<TalkPanel>(page));
    }
    if (step.act) step.act(*lesson_);
}

// --- The highlight

static Action bobbing(Vec2 dip) {
    using namespace act;
    // The way back undoes the dip, so the arrow stays in place however often this repeats; with
    // the pause a round takes 1.2 seconds.
    return forever(
        sequence({together({ease::cubicOut(moveBy(0.4f, dip)), scaleTo(0.4f, 0.7f, 0.5f)}),
                  together({ease::cubicOut(moveBy(0.4f, Vec2{} - dip)), scaleTo(0.4f, 0.6f)}), delay(0.4f)}));
}

void Tutorials::drawHighlight(const Step& step) {
    const Vec2 middle = QuestDataManager::getTutoButtonRect(script_->id, tutoStep).middle();
    tutoLayer = building_.node()->put(make<Node>(), {.at = {}, .z = 999});
    tutoBackground =
        tutoLayer->put(sprite("UI/Tutorial_BG_2.png"), {.at = middle + step.nudge, .scale = 100});
    tutoBackground->setOpacity(150);
    // The spotlight closes in on its place, from scale 100 down to 2.
    tutoBackground->run(act::scaleTo(0.7f, 2));
    tutoArrow = tutoLayer->put(sprite("arrow.png"), {.at = middle + step.arrow.offset, .scale = 0.6f});
    if (step.arrow.diagonal) tutoArrow->setRotation(-135);
    tutoArrow->run(bobbing(step.arrow.diagonal ? Vec2{25, 25} : Vec2{0, -25}));

    delayTuto = true;
    tutoLayer->setVisible(!step.waits);
    // Leaves `delayTuto` set, so `target` stays empty and only a screen can advance this step.
    if (step.waits) return;
    tutoLayer->run(later(step.block, [this] { delayTuto = false; }));
    tutoLayer->listen(TouchListener{.ended = [this](const Touches& touches) {
        // `advance` removes the very layer that listens here, so nothing may follow it.
        const Touch& touch = *touches.front();
        if (const auto place = target(); place && place->contains(touch.at()) && !touch.byWheel()) advance();
    }});
}

std::optional<Rect> Tutorials::target() const {
    if (!running() || delayTuto || DebugBox::isOpen()) return {};
    return QuestDataManager::getTutoButtonRect(script_->id, tutoStep);
}

void Tutorials::slideHighlight(Vec2 spotlight, Vec2 arrow, const Action& way) {
    // Both offsets count from the spotlight's middle; the arrow's own offset from the step no
    // longer matters.
    const Vec2 middle = tutoBackground->position();
    tutoBackground->setPosition(middle + spotlight);
    tutoArrow->setPosition(middle + arrow);
    tutoBackground->run(way);
    tutoArrow->run(way);
}

void Tutorials::dim(float seconds) {
    for (Node* part : {tutoBackground.get(), tutoArrow.get()})
        part->run(act::sequence({act::hide(), act::delay(seconds), act::show()}));
    Sprite* veil =
        tutoLayer->put(Sprite::file("UI/Tutorial_BG_0.png"), {.at = screenMiddle, .z = -1, .scale = 2});
    veil->setOpacity(150);
    veil->run(act::sequence({act::delay(seconds), act::removeSelf()}));
}

void Tutorials::after(float seconds, void (*action)(Lesson&)) {
    // The timer hangs on the highlight's layer and goes with it, so this needs a step that has
    // one; the last has none.
    tutoLayer->run(later(seconds, [this, action] { action(*lesson_); }));
}

// --- Talk

void Tutorials::showTalk(Node* panel) {
    hush();
    talk_ = building_.node()->put(panel, {.at = {}, .z = 100});
    if (tutoLayer) tutoLayer->setVisible(false);
}

// The lines "quest_sushi_ethan0" and so on have the title "quest_sushi_detail".
void Tutorials::say(const std::string& textTag) {
    // Without an underscore `rfind` finds nothing, and the whole tag is kept before "_detail".
    const std::string title = textOf(textTag.substr(0, textTag.rfind('_')) + "_detail");
    showTalk(make<TalkPanel>(TalkPanel::Page{.title = title, .text = textOf(textTag), .ofTutorial = true}));
}

void Tutorials::hush() {
    // With no talk to end, the layer is left alone, so a step that waits stays hidden.
    if (!talk_) return;
    discard(talk_);
    if (tutoLayer) tutoLayer->setVisible(true);
}
