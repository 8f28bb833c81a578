#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Rooms.h"
#include "server/world/Calendar.h"

namespace server {

static constexpr int most = 3000;

// What the player does is kept from 1 on; the texts are numbered from 0. A quest has counters once its
// record holds its "quest_num".
static std::string numberOf(int id) { return std::to_string(id + 1); }

static std::string stateOf(const Records& quests, int id) {
    const auto quest = quests.find(numberOf(id));
    return quest == quests.end() ? "0\n" : row(quest->second, "state");
}

// Eight small ones come back every day; the first is there to be taken.
static Records& questsOf(Call& call) {
    Player& player = call.player();
    Records& quests = player.tables["quests"];
    if (stateOf(quests, 2508) != "3\n") return quests;
    const std::string today = dayOf(call.now);
    if (std::exchange(player.figures["quest_day"], today) == today) return quests;
    for (int id = 1899; id <= 1906; ++id) quests.erase(numberOf(id));
    setQuest(player, 1899, "10");
    return quests;
}

void setQuest(Player& player, int id, const std::string& state) {
    Record& quest = player.tables["quests"][numberOf(id)] = {{"state", state}};
    if (state == "1" || state == "2") quest["quest_num"] = numberOf(id);
}

std::string questStates(Call& call) {
    const Records& quests = questsOf(call);
    std::string answer = "0\n0\n";
    for (int id = 0; id < most; ++id) answer += stateOf(quests, id);
    return answer;
}

std::string questProgress(Call& call) {
    std::string answer;
    for (const auto& [number, quest] : questsOf(call))
        if (quest.contains("quest_num")) answer += row(quest, "- - - quest_num cond1 cond2 cond3");
    return answer;
}

// Such as Q0001=3.
static std::string updateStates(Call& call) {
    Records& quests = questsOf(call);
    for (const auto& [name, value] : call.arguments.all())
        if (name.starts_with('Q')) quests[std::to_string(std::atoi(name.c_str() + 1))]["state"] = value;
    return "OK";
}

static std::string count(Call& call) {
    put(questsOf(call)[call.arguments["quest_num"]], call.arguments);
    return "OK";
}

static std::string begin(Call& call) {
    return questsOf(call)[call.arguments["quest_num"]].contains("quest_num") ? "Fail" : count(call);
}

static std::string forget(Call& call) {
    Record& quest = questsOf(call)[call.arguments["quest_num"]];
    std::erase_if(quest, [](const auto& field) { return field.first != "state"; });
    return "OK";
}

// --- The texts

static const std::string& condition(const Record& quest, const char* slot, std::string_view language) {
    static const auto texts = [] {
        std::map<std::string, Record> all{{"0", {{"kr", ""}, {"en", ""}}}};
        for (const Record& one : records("server/conditions.txt")) all[one.at("id")] = one;
        return all;
    }();
    return texts.at(quest.at(slot)).find(language)->second;
}

static std::string names(Call& call) {
    std::string answer;
    for (const Record& quest : records("server/quests.txt"))
        answer += "###" + row(quest, "id " + language(call));
    return answer;
}

// The game has Korean stories of its own. Those of the sushi shop and of these quests are mere notes, or call
// a hairstyle by another name than our shop does.
static bool needsKoreanStory(int quest) {
    static constexpr int others[] = {43,   62,   63,   72,   84,   92,   93,   636,  1382, 1390, 1398,
                                     1400, 1517, 1525, 1553, 1666, 1668, 1684, 1685, 1705, 2515};
    return (quest > 300 && quest < 600) || std::ranges::count(others, quest);
}

static std::string stories(Call& call) {
    const std::string tongue = language(call);
    std::string answer;
    for (const Record& quest : records("server/quests.txt")) {
        if (tongue == "kr" && !needsKoreanStory(std::stoi(quest.at("id")))) continue;
        answer += "###" + quest.at("id") + "\n";
        for (const char* slot : {"cond1", "cond2", "cond3"})
            if (quest.at(slot) != "0") answer += condition(quest, slot, tongue) + ". ";
        answer.back() = '\n';
    }
    return answer;
}

static std::string conditions(Call& call) {
    std::string answer;
    for (const Record& quest : records("server/quests.txt")) {
        answer += "###" + quest.at("id") + "\n";
        for (const std::string slot : {"1", "2", "3"})
            answer += "##" + slot + "\n" + condition(quest, ("cond" + slot).c_str(), language(call)) + "\n";
    }
    // A quest is read when the next one begins.
    return answer + "###" + std::to_string(most) + "\n";
}

static std::string people(Call& call) {
    std::string answer;
    for (const Record& person : records("server/people.txt")) answer += "##\n" + row(person, language(call));
    return answer;
}

// The talk of a quest that has none written for it.
static std::string errand(const Record& quest, const std::string& language) {
    for (const Record& person : records("server/people.txt")) {
        if (person.at("speaker") != quest.at("speaker")) continue;
        std::string page = person.at("asks_" + language);
        for (const char* slot : {"cond1", "cond2", "cond3"})
            if (quest.at(slot) != "0") page += "_- " + condition(quest, slot, language);
        return "###" + quest.at("id") + "\n&" + person.at("speaker") + "\n" + page + "\n";
    }
    return "";
}

static std::string talks(Call& call) {
    std::string answer;
    std::string quest;
    for (const Record& page : records("server/talks.txt")) {
        if (page.at("quest") != quest) answer += "###" + (quest = page.at("quest")) + "\n";
        answer += "&" + row(page, "speaker " + language(call));
    }
    for (const Record& one : records("server/quests.txt"))
        if (answer.find("###" + one.at("id") + "\n") == answer.npos) answer += errand(one, language(call));
    return answer + "###3001"; // the end, without a line break
}

static const Answers answers{Kind::Game,
                             {
                                 {"get_quest? user_id", questStates},
                                 {"update_quest? user_id Q#", updateStates},
                                 {"quest_prc? user_id", questProgress},
                                 {"insert_quest_prc? user_id quest_num cond1 cond2 cond3", begin},
                                 {"update_quest_prc? user_id quest_num cond1 cond2 cond3", count},
                                 {"delete_quest_prc? user_id quest_num", forget},
                                 {"get_quest_name? from to lang", names},
                                 {"get_quest_story? from to lang", stories},
                                 {"get_quest_cond? from to lang", conditions},
                                 {"get_quest_npc? lang", people},
                                 {"get_script_str? from to lang", talks},
                             }};

} // namespace server
