#pragma once

#include "Classes/ui/widgets/TapPopup.h"

class ClippedList;
class TabBar;
struct QuestData;

// The achievements in two lists: those under way, of which the reached ones can be claimed, and those that
// have been.
class AchievementLayer : public TapPopup {
public:
    AchievementLayer();

private:
    enum Tab { underWay, completed };
    void changeLayer(int tab);
    void addRow(const QuestData& quest);
    void addState(engine::Node& row, const QuestData& quest);
    void achievementComplete(int id);

    TabBar* tabs_;
    ClippedList* list_;
};
