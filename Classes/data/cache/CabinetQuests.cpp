// The quests in the cache: the player's progress, and what the server says about them in the player's
// language.

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/Table.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "engine/system/Log.h"

using namespace engine;

static const Table<QuestData> quests{
    .prefix = "quest_key_",
    .lines = 29,
    .columns = from<QuestData>(
        1, &QuestData::questId, &QuestData::requiredLevel, &QuestData::preQuest, &QuestData::state,
        &QuestData::npcCode, &QuestData::title, entry(&QuestData::condText, 0), entry(&QuestData::condId, 0),
        entry(&QuestData::condTarget, 0), entry(&QuestData::condCount, 0), entry(&QuestData::condText, 1),
        entry(&QuestData::condId, 1), entry(&QuestData::condTarget, 1), entry(&QuestData::condCount, 1),
        entry(&QuestData::condText, 2), entry(&QuestData::condId, 2), entry(&QuestData::condTarget, 2),
        entry(&QuestData::condCount, 2), &QuestData::rewardFlags, &QuestData::rewardGold,
        &QuestData::rewardExp, &QuestData::rewardCash, &QuestData::rewardItem, &QuestData::story,
        &QuestData::instantPrice),
    .id = [](const QuestData& quest) { return std::to_string(quest.questId); },
};

// Only adds quests. Taking one off the list again is left to update_quest_data2.
static void followProgress(const QuestData& quest) {
    if (quest.state == questAccepted || quest.state == questMet)
        QuestDataManager::shared()->addProcessingVector(quest.questId);
}

// --- Progress

// Two lines, then the state of each quest. The counters come by themselves.
void Cabinet::set_quest_data(std::string_view answer) {
    auto* manager = QuestDataManager::shared();
    manager->setQuest();
    const auto lines = splitLines(answer);
    for (size_t i = 2; i < lines.size() && i < questMax + 2; ++i) {
        QuestData& quest = manager->questDataVector[i - 2];
        quest.state = toNumber(lines[i]);
        followProgress(quest);
        storeRecord(quests, store_, quest);
    }
    log("set_quest_data number = %zu", lines.size());
}

// setQuest comes first, as the cached records are laid over the quests it prepares. A record that
// update_Quest_Data turns down is not followed.
void Cabinet::get_quest_data() {
    QuestDataManager::shared()->setQuest();
    store_.each(quests.prefix, [](auto, const std::string& value) {
        quests.parse(value, [](const QuestData& quest, auto) {
            if (QuestDataManager::shared()->update_Quest_Data(quest)) followProgress(quest);
        });
    });
}

// Takes the quest's id and saves what the manager holds, so the new state must be set there before
// the call. An unknown id does nothing.
void Cabinet::update_quest_data2(int quest) {
    auto* manager = QuestDataManager::shared();
    const QuestData* record = manager->getquestData_Num(quest);
    if (!record) return;
    followProgress(*record);
    if (record->state == questRewarded) manager->deleteProcessingVector(quest);
    storeRecord(quests, store_, *record);
}

// --- Titles and stories: a line with the quest's id, then its text

static void applyTexts(std::string_view lines, std::string QuestData::*field) {
    // A text whose id the manager does not know is skipped.
    for (const auto& [id, text] : readPairs(lines))
        if (QuestData* quest = QuestDataManager::shared()->getquestData_Num(toNumber(id)))
            quest->*field = text;
}

static void loadTexts(KeyValueFile& store, std::string_view prefix, std::string_view answer,
                      std::string QuestData::*field) {
    applyTexts(answer, field);
    for (const auto& [id, text] : readPairs(answer)) {
        const int quest = toNumber(id);
        // The cached value has the same form as the answer, the id and then the text, so
        // applyTexts can read both. It is stored even if the manager has no such quest.
        store.put(std::string(prefix) + std::to_string(quest), LineWriter().add(quest).add(text).take());
    }
}

static void rebuildTexts(const KeyValueFile& store, std::string_view prefix, std::string QuestData::*field) {
    store.each(prefix, [field](auto, const std::string& value) { applyTexts(value, field); });
}

void Cabinet::set_quest_title(std::string_view answer) {
    loadTexts(store_, "quest_title_key_", answer, &QuestData::title);
}
void Cabinet::get_quest_title() { rebuildTexts(store_, "quest_title_key_", &QuestData::title); }

void Cabinet::set_quest_story(std::string_view answer) {
    loadTexts(store_, "quest_story_key_", answer, &QuestData::story);
}
void Cabinet::get_quest_story() { rebuildTexts(store_, "quest_story_key_", &QuestData::story); }

// --- Texts of the conditions: "###" and the quest's id, then "##1" to "##3", each before its text

using CondTexts = std::array<std::string, 3>;

// Replaces all three texts together, so the caller must pass the full set, with empty strings for
// conditions that have none.
static void applyConditions(int id, const CondTexts& texts) {
    QuestData* quest = QuestDataManager::shared()->getquestData_Num(id);
    if (!quest) return;
    quest->condText = texts; // of a rewarded one too: the list of completed achievements shows them
    quest->isNew = false;
}

// Takes the text behind a mark.
static void readCondition(std::string_view mark, LineReader& lines, CondTexts& texts) {
    // The digit picks the place: "##2" fills texts[1]. A "###" line is turned away too, because
    // its third character is no digit from 1 to 3.
    if (!mark.starts_with("##") || mark.size() < 3 || mark[2] < '1' || mark[2] > '3') return;
    // Takes the following line from the caller's reader, so the caller's loop never sees the text.
    // If the input ends after the mark, the old text stays.
    if (const auto text = lines.next()) texts[mark[2] - '1'] = *text;
}

// The texts of a quest are complete when the next one begins. They stay for the next one where that has none.
void Cabinet::set_quest_cond(std::string_view answer) {
    CondTexts texts;
    // Wider than int so that last + 1 below cannot overflow after the largest id.
    int64_t last = 0;
    LineReader lines(answer);
    while (const auto line = lines.next()) {
        if (!line->starts_with("###")) {
            readCondition(*line, lines, texts);
            continue;
        }
        const int next = toNumber(unmarked(*line));
        if (next == 0) continue;
        // The texts collected so far belong to the mark before this one. With "###4" and then
        // "###7", the second mark gives min(4, 7) = 4, and last becomes 7. A mark that does not
        // rise gives its own number: "###5" after that yields 5, and last becomes 8. The very
        // first mark closes number 0, with whatever stood before it. Texts behind the last mark
        // are not stored, so a closing mark has to follow them.
        const int quest = int(std::min<int64_t>(last, next));
        last = next > last ? next : last + 1;

        applyConditions(quest, texts);
        LineWriter value;
        value.add("###" + std::to_string(quest));
        for (int i = 0; i < 3; ++i) value.add("##" + std::to_string(i + 1)).add(texts[i]);
        store_.put("quest_cond_key_" + std::to_string(quest), value.take());
    }
}

void Cabinet::get_quest_cond() {
    // The quest's id comes from the end of the key. The "###" line in the value is passed over by
    // readCondition, and each value starts with empty texts, so nothing carries over between
    // quests here.
    store_.each("quest_cond_key_", [](std::string_view id, const std::string& value) {
        CondTexts texts;
        LineReader lines(value);
        while (const auto line = lines.next()) readCondition(*line, lines, texts);
        applyConditions(toNumber(id), texts);
    });
}

// --- The characters' names: each second line

void Cabinet::set_quest_npc(std::string_view answer) {
    const auto lines = splitLines(answer);
    for (size_t i = 1; i < lines.size(); i += 2) {
        QuestDataManager::shared()->setQuestNPC(std::string(lines[i]));
        store_.put("quest_npc_key_" + std::to_string(i), LineWriter().add(lines[i]).take());
    }
}

void Cabinet::get_quest_npc() {
    store_.each("quest_npc_key_", [](auto, const std::string& value) {
        for (const auto name : splitLines(value)) QuestDataManager::shared()->setQuestNPC(std::string(name));
    });
}

// --- What they say: "###" and the quest's id, then for each line "&" and who speaks, and the words

static constexpr std::string_view endOfScripts = "###3001";

// Calls `each` for every script that a next "###" ends.
template<class Each> static void readScripts(std::string_view text, Each each) {
    // No quest is open until the first "###", so lines spoken before it gather under -1 and are
    // passed on only if the manager knows a quest of that number.
    QuestDataManager::quest_script_struct script{.quest_num = -1};
    LineReader lines(text);
    while (const auto line = lines.next()) {
        if (line->starts_with("###")) {
            // A script without lines, or for a quest the manager does not know, is dropped.
            if (!script.script.empty() && QuestDataManager::shared()->getquestData_Num(script.quest_num))
                each(script);
            script = {.quest_num = toNumber(unmarked(*line))};
        } else if (line->starts_with("&")) {
            // The words are fetched before the speaker is added, so npc_num and script keep the
            // same length, which the writer in set_quest_script relies on. An answer cut off after
            // a speaker ends the reading, and the script that was open is not passed on.
            const auto words = lines.next();
            if (!words) return;
            script.npc_num.push_back(toNumber(unmarked(*line, '&')));
            std::string& said = script.script.emplace_back(*words);
            // Only the first "@@@" of a line gives way to the player's id. As this happens before
            // the script is stored, the cache holds the text with the id already in it.
            if (const size_t name = said.find("@@@"); name != said.npos)
                said.replace(name, 3, StoreVal::shared()->kakaoId);
        }
    }
}

void Cabinet::set_quest_script(std::string_view answer) {
    readScripts(answer, [this](const auto& script) {
        QuestDataManager::shared()->setQuestScript(script.quest_num, script.npc_num, script.script);
        const std::string id = std::to_string(script.quest_num);
        LineWriter value;
        value.add("###" + id);
        for (size_t i = 0; i < script.script.size(); ++i)
            value.add("&" + std::to_string(script.npc_num[i])).add(script.script[i]);
        store_.put("quest_script_key_" + id, value.take());
    });
    // Marks the table as cached, also without a script.
    if (answer.substr(answer.rfind('\n') + 1).find(endOfScripts) != answer.npos)
        store_.put("quest_script_key_3001", LineWriter().add(endOfScripts).take());
}

void Cabinet::get_quest_script() {
    store_.each("quest_script_key_", [](auto, const std::string& value) {
        // A cached value holds one script and no mark behind it. Without the added one,
        // readScripts would reach the end and never pass the script on.
        readScripts(value + std::string(endOfScripts), [](const auto& script) {
            QuestDataManager::shared()->setQuestScript(script.quest_num, script.npc_num, script.script);
        });
    });
}
