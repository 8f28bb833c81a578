// What the characters say about a quest, and how they stand there.

#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/records/RecordList.h"
#include "engine/system/Log.h"

using namespace engine;

static constexpr QuestGiver givers[] = {
    {Ethan, 1, "NPC/Ethan_Stand.png", "UI/Dialog/Quest/Quest_Icon_Ethan_1.png"},
    {Albert, 2, "NPC/Albert_Stand.png", "UI/Dialog/Quest/Quest_Icon_Albert_1.png"},
    {Raymond, 3, "NPC/Raymond_Stand.png", "UI/Dialog/Quest/Quest_Icon_Raymond_1.png"},
    {Anna, 5, "NPC/Anna_Stand.png", "UI/Dialog/Quest/Quest_Icon_Anna_1.png"},
    {Erica, 6, "NPC/Erica_Stand.png", "UI/Dialog/Quest/Quest_Icon_Erica_1.png"},
    {Rachel, 7, "NPC/Rachel_Stand.png", "UI/Dialog/Quest/Quest_Icon_Rachel_1.png"},
};

// The key is the member to search by, so one search serves both codes and talk numbers. An unknown
// value leads to a second search for Anna; her row must stay in the table, or this would never
// end.
template<class Key> static const QuestGiver& giver(int value, Key key) {
    const auto found = std::ranges::find(givers, value, key);
    return found == std::end(givers) ? giver(Anna, &QuestGiver::npcCode) : *found;
}

const QuestGiver& questGiver(int npcCode) { return giver(npcCode, &QuestGiver::npcCode); }

std::string_view QuestDataManager::getQuestTalkImage(int npcNumber) {
    // Has to be asked before the search, which would give Anna's picture for 4 and 8, as they have
    // no row.
    const bool unseen = npcNumber == 4 || npcNumber == 8;
    return unseen ? "" : giver(npcNumber, &QuestGiver::talkNumber).standing;
}

Vec2 QuestDataManager::getQuestTalkPos(int quest, int page) {
    // Their first pages are spoken from the left.
    static constexpr struct { int quest, pages; } left[] = {{4, 3}, {5, 4}, {6, 3}, {8, 3}};
    // Quest 5, for example, has its pages 1 to 4 at 360 and everything from page 5 on at 920.
    for (const auto& [id, pages] : left)
        if (quest == id && page >= 1 && page <= pages) return {360, 0};
    return {920, 0};
}

std::string QuestDataManager::getQuestNPC(int position) const {
    // Positions follow the order of the setQuestNPC calls, from 0.
    const bool known = position >= 0 && position < int(questNPC.size());
    return known ? questNPC[position] : "NULL NPC(VECTOR OUT OF RANGE)";
}

// --- Scripts

// The quests that begin with a tutorial have a fixed number of pages; the tutorial shows the others.
void QuestDataManager::set_quest_page(int quest, int pages) {
    static constexpr struct {
        int quest, pages;
    } fixed[] = {{300, 2},  {600, 2},  {2500, 7}, {2501, 2}, {2502, 3}, {2503, 3}, {2504, 1},
                 {2505, 4}, {2506, 2}, {2507, 4}, {2508, 4}, {2509, 6}, {2510, 3}};
    // The vector must have its size before the scripts come: an id beyond it is dropped here, and
    // getQuestTalkNum then gives 0.
    if (quest < 0 || quest >= int(quest_page.size())) return;
    const auto found = std::ranges::find_if(fixed, [quest](const auto& row) { return row.quest == quest; });
    quest_page[quest] = found == std::end(fixed) ? pages : found->pages;
}

int QuestDataManager::getQuestTalkNum(int quest) const {
    return quest >= 0 && quest < int(quest_page.size()) ? quest_page[quest] : 0;
}

void QuestDataManager::setQuestScript(int quest, std::vector<int> npcNumbers,
                                      std::vector<std::string> lines) {
    // The lines are counted before the next statement moves them away.
    set_quest_page(quest, int(lines.size()));
    questScript.push_back({quest, std::move(npcNumbers), std::move(lines)});
}

// The first one that came counts.
const QuestDataManager::quest_script_struct* QuestDataManager::scriptOf(int quest) const {
    return firstWith(questScript, &quest_script_struct::quest_num, quest);
}

std::string QuestDataManager::getQuestScript_Script(int quest, int line) const {
    const auto* script = scriptOf(quest);
    // The error text comes back like a normal line, so callers that must tell them apart ask
    // getQuestScript_Bool first.
    if (!script || line < 0 || line >= int(script->script.size())) return "SCRIPT OUT OF RANGE ERROR";
    return script->script[line];
}

bool QuestDataManager::getQuestScript_Bool(int quest, int line) const {
    const auto* script = scriptOf(quest);
    // False for a quest without a script, for a line outside it and for an empty line.
    return script && line >= 0 && line < int(script->script.size()) && !script->script[line].empty();
}

int QuestDataManager::getQuestScript_NPC(int quest, int line) const {
    const auto* script = scriptOf(quest);
    if (!script) return 0;
    // Checked against the list of speakers itself, since nothing makes it as long as the list of
    // lines. A line without a speaker is logged and gives 0, while a quest without a script gives
    // 0 silently.
    if (line >= 0 && line < int(script->npc_num.size())) return script->npc_num[line];
    log("NPC OUT OF RANGE ERROR");
    return 0;
}
