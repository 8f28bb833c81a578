/*
 * Shows achievements on two tabs and lets the player claim the reached ones. changeLayer rebuilds
 * the list from the quest table for the chosen tab, addRow lays out one achievement, and addState
 * ends the row with a badge, a grey plate or a claim button. A claim goes to achievementComplete,
 * which opens a RewardBox and rebuilds the list. The rows are not updated in place, so a changed
 * quest shows up after the next changeLayer.
 */
#include "Classes/Menu/quests/AchievementLayer.h"

#include "Classes/Menu/quests/Recount.h"
#include "Classes/Menu/quests/RewardBox.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/quests/QuestLife.h"
#include "Classes/platform/Platform.h"
#include "Classes/ui/widgets/ClippedList.h"
#include "Classes/ui/widgets/TabBar.h"

using namespace engine;

static constexpr float rowHeight = 122;

AchievementLayer::AchievementLayer() {
    put(sprite("UI/Dialog/Achievement/Achievement_BG_1.png"), {.at = {640, 350}});
    put(sprite("UI/Dialog/Achievement/Achievement_BG_2.png"), {.at = {640, 350}, .z = 5});
    put(sprite(inLanguage("UI/Dialog/Achievement/Achievement_Title")),
        {.at = {160, 650}, .anchor = byLeft, .z = 6});
    const std::string link = "UI/Dialog/leaderboard_Link_3.png";
    controls.add({put(sprite(link), {.at = {1065, 570}, .z = 5}), link, "UI/Dialog/leaderboard_Link_4.png",
                  [] { callActivity("achievementButtonClicked"); }});
    addCross(*this, {.at = {1135, 665}, .z = 5}, 200, [this] { close(modeBuilding); });

    const std::vector<TabBar::Tab> tabs{{"general_continue"}, {"general_complete"}};
    tabs_ = put(make<TabBar>(controls, TabBar::pages, tabs, [this](int tab) { changeLayer(tab); }),
                {.at = {240, 562}, .z = 1});
    add(list_ = make<ClippedList>(
            ClippedList::Layout{.window = {170, 60, 970, 450}, .pitch = {970, rowHeight}, .first = {56, 65}}),
        10);
    // Must come last, since changeLayer uses both tabs_ and list_.
    changeLayer(underWay);
}

void AchievementLayer::changeLayer(int tab) {
    QuestDataManager& table = *QuestDataManager::shared();
    tabs_->show(tab);
    list_->clear();
    if (tab == underWay) table.sort_Complete();
    for (const int id : table.achievementQuestVector) {
        const QuestData& quest = *quests::find(id);
        // The two comparisons have to agree: a rewarded achievement passes on the completed tab,
        // one in another state on the tab under way.
        if (quest.npcCode == NoNpc && quests::isUnlocked(quest) &&
            (quest.state == questRewarded) == (tab == completed))
            addRow(quest);
    }
}

void AchievementLayer::addRow(const QuestData& quest) {
    Node& row = *list_->append(make<Node>());
    const auto write = [&](const std::string& text, float size, Vec2 place, Vec2 anchor) {
        row.put(fitted(styledLabel(text, {.size = size, .color = brownInk, .bold = size > 24}), 500),
                {.at = place, .anchor = anchor});
    };
    const int target = quest.condTarget[0];
    // An achievement is measured by its first condition alone. A count beyond the target is cut,
    // so 12 of 10 reads [10 / 10], and a claimed one shows its full target whatever count is
    // stored.
    const int count = quest.state == questRewarded ? target : std::min(quest.condCount[0], target);
    row.put(sprite("UI/Dialog/Achievement/Achievement_Frame_list.png"), {.at = {415, 5}});
    write(quest.title, 32, {-30, 20}, byLeft);
    write(quest.condText[0] + " [" + std::to_string(count) + " / " + std::to_string(target) + "] ", 24,
          {-30, -15}, byLeft);

    // Integer division: flags 10 to 19 show the diamonds, others, such as 21, the gold. The row
    // has room for one of the two.
    const bool diamonds = quest.rewardFlags / 10 == 1;
    row.put(
        sprite(diamonds ? "UI/Dialog/Quest/Reward_Icon_Cash.png" : "UI/Dialog/Quest/Reward_Icon_Coin.png"),
        {.at = {680, 27.5f}});
    write(diamonds ? quest.rewardCash : quest.rewardGold, 24, {850, 27.5f}, byRight);
    row.put(sprite("UI/Dialog/Quest/Reward_Icon_XP.png"), {.at = {680, -15}});
    write(quest.rewardExp, 24, {850, -15}, byRight);
    addState(row, quest);
}

void AchievementLayer::addState(Node& row, const QuestData& quest) {
    constexpr Vec2 place{564, 5};
    constexpr float width = 160;
    const float size = StoreVal::shared()->device_language == "en" ? 24 : 28;
    const auto show = [&](const char* file, const char* caption, const TextStyle& style) {
        Sprite* plate = row.put(sprite(file), {.at = place});
        // A plate wider than 160 is squeezed, one of 200 to 0.8, while a narrower one keeps its
        // size. Its height stays the same.
        plate->setScaleX(std::min(1.f, width / plate->size().w));
        row.put(textLabel(caption, style), {.at = place});
        return plate;
    };
    if (quest.state == questRewarded) {
        show("UI/Dialog/Achievement/Icon_Complete.png", "general_complete",
             {.size = size, .color = {56, 146, 48}, .outline = {252, 239, 234}, .outlineWidth = 3});
    } else if (quest.condCount[0] < quest.condTarget[0]) {
        show("UI/Dialog/Button_Gray_4_1.png", "general_incomplete", rimmed(size - 2, greyInk));
    } else {
        const char* green = "UI/Dialog/Button_Green_4_1.png";
        controls
            .add({show(green, "general_receive", rimmed(size, greenInk)), green,
                  "UI/Dialog/Button_Green_4_2.png", [this, id = quest.questId] { achievementComplete(id); }})
            .tapLimit = 10;
    }
}

void AchievementLayer::achievementComplete(int id) {
    QuestData& achievement = *quests::find(id);
    // The callback recounts the quests in state questAccepted, as the claim may have changed what
    // their conditions look at.
    quests::claimAchievement(achievement, [this] {
        questAllCheck(building()->storeys(),
                      [](const QuestData& quest) { return quest.state == questAccepted; });
    });
    auto* box = make<RewardBox>(achievement);
    // The list takes no touches while the box is open, and this callback is what gives them back.
    box->closed = [this] { list_->setTouchEnabled(true); };
    list_->setTouchEnabled(false);
    add(box, 9999);
    sounds::play(sounds::questComplete);

    // changeLayer clears the list, so the scroll position is read before it and restored after it,
    // leaving the player near the row just claimed.
    const Vec2 scrolled = list_->scrolled();
    changeLayer(underWay);
    list_->setScrolled(scrolled);
}
