#pragma once

#include "Classes/ui/widgets/TapPopup.h"

#include <map>

struct QuestData;

// The accepted story quests: a strip of those who gave them, and the page of one with its conditions, each of
// which may offer the way there and a price for having it done.
class QuestLayer : public TapPopup {
public:
    explicit QuestLayer(int quest); // whose page is shown, if it is in the strip

protected:
    void onEnter() override;
    void closing() override;

private:
    void createQuest();
    void questLabelClicked(int id);
    void showStory(const QuestData& quest);
    void showRewards(const QuestData& quest);
    void showCondition(const QuestData& quest, int slot);
    void SetUI_instant(int slot);
    void clear(int slot);

    std::map<int, engine::Sprite*> icons_; // by quest
    engine::Node* page_;
    int selected_quest_id;
};
