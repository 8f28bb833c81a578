#include "server/Home.h"
#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Rooms.h"

#include <ctime>

namespace server {

namespace {

constexpr int most = 3000;

// What the player does is kept from 1 on; the texts are numbered from 0.
std::string numberOf(int id) { return std::to_string(id + 1); }

using Quests = std::map<std::string, Record>;

std::string stateOf(const Quests& quests, int id) {
    const auto quest = quests.find(numberOf(id));
    return quest == quests.end() ? "0\n" : row(quest->second, {"state"});
}

// Who never signed up has the tutorial behind him, and may choose among what follows it.
void finishTutorial(Quests& quests) {
    for (int id = 2500; id <= 2508; ++id) quests[numberOf(id)]["state"] = "3";
    for (const int id : {0,    1899, 2000, 2010, 2020, 2030, 2040, 2050, 2060, 2070, 2080,
                         2090, 2100, 2120, 2140, 2160, 2180, 2190, 2200, 2210, 2511})
        quests[numberOf(id)]["state"] = "10";
}

// Eight small ones come back every day; the first is there to be taken.
void renewDaily(Record& figures, Quests& quests, double now) {
    const std::string today = std::to_string(std::time_t(now) / (24 * 60 * 60));
    if (figures["quest_day"] == today || stateOf(quests, 2508) != "3\n") return;
    figures["quest_day"] = today;
    for (int id = 1899; id <= 1906; ++id) quests.erase(numberOf(id));
    quests[numberOf(1899)]["state"] = "10";
}

Quests& questsOf(Call& call) {
    Player& player = home(call);
    Quests& quests = player.tables["quests"];
    if (quests.empty() && player.figures.contains("floors")) finishTutorial(quests);
    renewDaily(player.figures, quests, call.now);
    return quests;
}

} // namespace

std::string questStates(Call& call) {
    const Quests& quests = questsOf(call);
    std::string answer = "0\n0\n";
    for (int id = 0; id < most; ++id) answer += stateOf(quests, id);
    return answer;
}

std::string questProgress(Call& call) {
    std::string answer;
    for (const auto& [number, quest] : questsOf(call))
        if (quest.contains("quest_num"))
            answer += row(quest, {"", "", "", "quest_num", "cond1", "cond2", "cond3"});
    return answer;
}

static const Answers states{Kind::Game, "get_quest", questStates};
static const Answers progress{Kind::Game, "quest_prc", questProgress};

static const Answers update{Kind::Game, "update_quest", [](Call& call) { // such as Q0001=3
                                Quests& quests = questsOf(call);
                                for (const auto& [name, value] : call.arguments.all())
                                    if (name.starts_with('Q'))
                                        quests[std::to_string(std::atoi(name.c_str() + 1))]["state"] = value;
                                return "OK";
                            }};

static const Answers begin{Kind::Game, "insert_quest_prc", [](Call& call) {
                               Record& quest = questsOf(call)[call.arguments["quest_num"]];
                               if (quest.contains("quest_num")) return "Fail";
                               put(quest, call.arguments);
                               return "OK";
                           }};

static const Answers count{Kind::Game, "update_quest_prc", [](Call& call) {
                               put(questsOf(call)[call.arguments["quest_num"]], call.arguments);
                               return "OK";
                           }};

// --- The texts

static const std::string& condition(const Record& quest, const char* slot, std::string_view language) {
    static const auto texts = [] {
        std::map<std::string, Record> all{{"0", {{"kr", ""}, {"en", ""}}}};
        for (const Record& one : records("server/conditions.txt")) all[one.at("id")] = one;
        return all;
    }();
    return texts.at(quest.at(slot)).find(language)->second;
}

static const Answers names{Kind::Game, "get_quest_name", [](Call& call) {
                               std::string answer;
                               for (const Record& quest : records("server/quests.txt"))
                                   answer += "###" + row(quest, {"id", language(call)});
                               return answer;
                           }};

// The game has Korean stories of its own.
static const Answers stories{Kind::Game, "get_quest_story", [](Call& call) {
                                 std::string answer;
                                 if (language(call) == "kr") return answer;
                                 for (const Record& quest : records("server/quests.txt")) {
                                     answer +=
                                         "###" + quest.at("id") + "\n" + condition(quest, "cond1", "en");
                                     for (const char* slot : {"cond2", "cond3"})
                                         if (quest.at(slot) != "0")
                                             answer += ", " + condition(quest, slot, "en");
                                     answer += "\n";
                                 }
                                 return answer;
                             }};

static const Answers conditions{
    Kind::Game, "get_quest_cond", [](Call& call) {
        std::string answer;
        for (const Record& quest : records("server/quests.txt")) {
            answer += "###" + quest.at("id") + "\n";
            for (const char slot : {'1', '2', '3'})
                answer += std::string("##") + slot + "\n" +
                          condition(quest, (std::string("cond") + slot).c_str(), language(call)) + "\n";
        }
        // A quest is read when the next one begins.
        return answer + "###" + std::to_string(most) + "\n";
    }};

static const Answers people{Kind::Game, "get_quest_npc", [](Call& call) {
                                std::string answer;
                                for (const Record& person : records("server/people.txt"))
                                    answer += "##\n" + row(person, {language(call)});
                                return answer;
                            }};

static const Answers talks{Kind::Game, "get_script_str", [](Call& call) {
                               std::string answer;
                               std::string quest;
                               for (const Record& page : records("server/talks.txt")) {
                                   if (page.at("quest") != quest)
                                       answer += "###" + (quest = page.at("quest")) + "\n";
                                   answer += "&" + row(page, {"speaker", language(call)});
                               }
                               return answer + "###3001"; // the end, without a line break
                           }};

} // namespace server
