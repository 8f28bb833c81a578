#pragma once

#include "Classes/ui/widgets/TapPopup.h"

struct QuestData;

// What a quest or an achievement has brought. It pays nothing, and only its button closes it.
class RewardBox : public TapPopup {
public:
    explicit RewardBox(const QuestData& quest);

protected:
    void backPressed() override {}
};

// The quest's item, if any: into the inventory or the stock, or by mail.
void giveQuestItem(const QuestData& quest);
