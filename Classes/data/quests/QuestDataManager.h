#pragma once

// All quests of the game, how far the player is with them, and what the characters say about them.

#include "Classes/data/Singleton.h"
#include "Classes/data/quests/QuestData.h"
#include "engine/Geometry.h"

#include <map>
#include <string_view>
#include <vector>

inline constexpr int questMax = 3000;

// Quests that are treated alike, by their ids.
enum class QuestBand { None, Story, Daily, Event, Achievement, Tutorial, Main };
QuestBand questBand(int quest);

// A character, by the code in the quests and by the number in the talks. Anna stands in for unknown ones.
struct QuestGiver {
    int npcCode, talkNumber;
    std::string_view standing, icon; // pictures
};
const QuestGiver& questGiver(int npcCode);

class QuestDataManager : public Singleton<QuestDataManager> {
public:
    // --- The quest table: a record for each id, once it is built
    std::vector<QuestData> questDataVector;
    std::vector<int> achievementQuestVector;
    void setQuest(); // builds it anew, without progress
    static QuestData createQuest(int id);
    QuestData* getquestData_Num(int quest); // none outside the table
    // What has its reward stays as it is, and what is met does not fall back. Tells whether the record was
    // taken.
    bool update_Quest_Data(const QuestData& quest);

    // --- Progress
    // Something has happened, or has reached a value. Tells whether a quest has counted it.
    bool checkQuest(int condition, int value, bool add);
    bool preQuestClearCheck(int quest) const;
    // The condition of an accepted quest that went up last.
    int questData_check = 0, questData_check_cond = 0;
    void level_up_check();
    void stat_check();

    // --- Quests that are accepted or met, in the order in which they came here
    std::vector<int> processingQuestVector;
    void addProcessingVector(int quest);
    void deleteProcessingVector(int quest);

    // --- Completion
    void rewardQuest(int quest); // gold, experience and diamonds
    void complete_Quest_Data(int quest);
    void sort_Complete(); // achievements that can be claimed come first

    // --- Talks. Lines count from 0, pages from 1. The characters have numbers of their own there.
    void setQuestNPC(std::string name) { questNPC.push_back(std::move(name)); }
    std::string getQuestNPC(int position) const;
    struct quest_script_struct {
        int quest_num = 0;
        std::vector<int> npc_num;        // who speaks each line
        std::vector<std::string> script; // the lines
    };
    void setQuestScript(int quest, std::vector<int> npcNumbers, std::vector<std::string> lines);
    std::string getQuestScript_Script(int quest, int line) const;
    bool getQuestScript_Bool(int quest, int line) const; // whether there is something to say
    int getQuestScript_NPC(int quest, int line) const;
    void set_quest_page(int quest, int pages);
    int getQuestTalkNum(int quest) const; // its pages
    static std::string_view getQuestTalkImage(int npcNumber);
    static engine::Vec2 getQuestTalkPos(int quest, int page);

    // --- Scripted tutorials: where on the screen each touch belongs. Steps count from 1.
    static engine::Rect getTutoButtonRect(int tutorial, int step);

    // --- For callers outside this project: the game itself uses none of these
    // A condition in words, as the designers call it; empty for 0.
    static std::string_view getQuestCondString(int condition);
    static int getTutoTouchNum(int tutorial); // how many touches it has

private:
    bool count(QuestData& quest, size_t slot, int value, bool add);
    const quest_script_struct* scriptOf(int quest) const;

    std::map<int, std::vector<int>> quest_condition_v; // condition -> the quests that wait for it
    std::vector<std::string> questNPC;
    std::vector<quest_script_struct> questScript;
    std::vector<int> quest_page;
};
