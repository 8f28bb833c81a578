#include "Classes/Menu/growth/LevelUp.h"

#include "Classes/Menu/growth/LevelNews.h"
#include "Classes/Menu/parts/ItemIcon.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/quests/QuestLife.h"
#include "Classes/data/records/ItemData.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Floor.h"
#include "Classes/ui/FunctionManager.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/ClippedList.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/scene/Particles.h"

using namespace engine;
using namespace act;

static TextStyle entryStyle(float size, float wrap) {
    return {.size = size,
            .color = white,
            .outline = brownInk,
            .outlineWidth = 3,
            .wrap = wrap,
            .align = Align::Middle};
}

LevelUp::LevelUp(int level) {
    Sprite* glow = put(storeyPicture("UI/Dialog/LevelUp/Levelup_BG_2.png"), {.at = {640, 360}});
    glow->setOpacity(178);
    glow->run(forever(turnBy(10, 720)));
    dialog_ = put(storeyPicture("UI/Dialog/LevelUp/Levelup_BG_1.png"), {.at = {640, 360}});
    dialog_->put(textLabel("level_up_info", {.size = 20, .color = white}), {.at = {640, 365}});
    dialog_->put(make<DigitLabel>(std::to_string(level), "UI/Dialog/LevelUp/Levelup_Font.png", Size{56, 76}),
                 {.at = {640, 535}, .anchor = Vec2{0.5f, 0.5f}, .z = 3});

    Sprite* button = dialog_->put(storeyPicture("UI/Dialog/Button_Green_1_1.png"),
                                  {.at = {640, 145}, .z = 3, .scale = 0.8f});
    button->put(
        textLabel("general_confirm", {.size = 40, .color = white, .outline = greenInk, .outlineWidth = 3}),
        {.at = {button->size().w / 2, button->size().h / 2}});
    controls.add({.picture = button,
                  .normal = "UI/Dialog/Button_Green_1_1.png",
                  .pressed = "UI/Dialog/Button_Green_1_2.png",
                  .tapped = [this] { confirm(); },
                  .sound = sounds::confirm});

    const LevelNews news(level);
    addList(news);
    news.mark();
    QuestDataManager::shared()->level_up_check();
    createEffect();
}

void LevelUp::addList(const LevelNews& news) {
    auto* list = make<ClippedList>(ClippedList::Layout{.window = {340, 195, 600, 150},
                                                       .axis = ClippedList::Axis::Horizontal,
                                                       .pitch = {180, 150},
                                                       .first = {90, 75}});
    dialog_->add(list, 3);
    for (const ItemData* item : news.furniture) {
        Node* entry = list->append(make<Node>());
        entry->put(itemIcon(*item, 0.8f), {.at = {0, 10}});
        entry->put(styledLabel(item->nick, entryStyle(18, 170)), {.at = {0, -68}, .anchor = Vec2{0.5f, 0}});
    }
    for (const char* tag : news.texts()) list->append(textLabel(tag, entryStyle(28, 170)));
}

void LevelUp::createEffect() {
    const auto [w, h] = dialog_->size();
    dialog_->setScale(0);
    dialog_->run(
        sequence({scaleTo(1_f, 0.2f), ease::backOut(scaleTo(10_f, 1.125f)), ease::backOut(scaleTo(3_f, 1))}));

    FrameAnimation burst{.frames = {}, .seconds = 0.1f};
    for (int i = 2; i <= 11; ++i)
        burst.frames.push_back(pictures().file((i < 10 ? "Effect/LevelUp/pang_0" : "Effect/LevelUp/pang_") +
                                               std::to_string(i) + ".png"));
    playShow(*dialog_, {{.picture = "Effect/LevelUp/pang_01.png",
                         .place = {w / 2, h / 2},
                         .z = 1,
                         .tracks = {{hide(), delay(13_f), show(), frames(burst), fadeOut(0.5f)}}}});
    int z = 0;
    for (const char* file : {"Effect/LevelUp/particle_1.plist", "Effect/LevelUp/particle_2.plist"})
        if (Node* sparks = dialog_->put(Particles::file(file), {.at = {w / 2, h}, .z = --z, .scale = 0.7f}))
            sparks->run(sequence({hide(), delay(14_f), show(), scaleTo(0.5f, 1.4f)}));
}

void LevelUp::confirm() {
    session().startPopupTurn = 0;
    StoreVal::shared()->setLevelUpState(false);
    quests::Desk::shared()->offersDue = true;
    close(modeBuilding);
}

void LevelUp::onExit() {
    FunctionManager::removeSpriteFrame_Furniture_icon();
    UpperLayer::onExit();
}
