/*
 * Keeps a player's progress in quests and serves the texts that go with them. Progress lives in
 * the player's "quests" table, and the functions that answer calls about it reach it through
 * questsOf, which first brings back the daily quests when a new day has begun. The texts are put
 * together from the lists of quests, conditions, people and talks in the caller's language, in
 * sections headed by lines of number signs.
 */
#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Rooms.h"
#include "server/world/Calendar.h"

namespace server {

static constexpr int most = 3000;

// What the player does is kept from 1 on; the texts are numbered from 0. A quest has counters once its
// record holds its "quest_num".
static std::string numberOf(int id) { return std::to_string(id + 1); }

// A quest without a record counts as state 0. The answer carries its line break, which is why
// questsOf compares with "3\n".
static std::string stateOf(const Records& quests, int id) {
    const auto quest = quests.find(numberOf(id));
    return quest == quests.end() ? "0\n" : row(quest->second, "state");
}

// Eight small ones come back every day; the first is there to be taken.
static Records& questsOf(Call& call) {
    Player& player = call.player();
    Records& quests = player.tables["quests"];
    // Tested before the day is noted, so the first call after quest 2508 reaches state 3 brings
    // out the daily ones at once, without waiting for the next day.
    if (stateOf(quests, 2508) != "3\n") return quests;
    const std::string today = dayOf(call.now);
    if (std::exchange(player.figures["quest_day"], today) == today) return quests;
    // These ids are stored under the keys 1900 to 1907. Erasing takes their counters along with
    // their states.
    for (int id = 1899; id <= 1906; ++id) quests.erase(numberOf(id));
    setQuest(player, 1899, "10");
    return quests;
}

// The assignment replaces the whole record, so old counters go. In the states 1 and 2 the quest
// gets its "quest_num" and with it a row in questProgress.
void setQuest(Player& player, int id, const std::string& state) {
    Record& quest = player.tables["quests"][numberOf(id)] = {{"state", state}};
    if (state == "1" || state == "2") quest["quest_num"] = numberOf(id);
}

std::string questStates(Call& call) {
    const Records& quests = questsOf(call);
    std::string answer = "0\n0\n";
    // One line for each id from 0 to 2999, known or not: the lines carry no id, so a skipped one
    // would shift those after it.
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
    // atoi drops the leading zeros, so that Q0001 lands on the key "1", which numberOf makes for
    // id 0. Other arguments, such as user_id, are passed over, and counters stay as they are.
    for (const auto& [name, value] : call.arguments.all())
        if (name.starts_with('Q')) quests[std::to_string(std::atoi(name.c_str() + 1))]["state"] = value;
    return "OK";
}

static std::string count(Call& call) {
    // "quest_num" is itself among the arguments, so storing them also marks the quest as one with
    // counters.
    put(questsOf(call)[call.arguments["quest_num"]], call.arguments);
    return "OK";
}

static std::string begin(Call& call) {
    return questsOf(call)[call.arguments["quest_num"]].contains("quest_num") ? "Fail" : count(call);
}

static std::string forget(Call& call) {
    Record& quest = questsOf(call)[call.arguments["quest_num"]];
    // With "quest_num" gone, begin accepts the quest again.
    std::erase_if(quest, [](const auto& field) { return field.first != "state"; });
    return "OK";
}

// --- The texts

static const Record& goal(const Record& quest, const std::string& slot) {
    // Read once and kept. Condition "0" has an empty text in both languages, so a slot that is not
    // used needs no test of its own; an id that is not in the map makes at throw.
    static const auto goals = [] {
        std::map<std::string, Record> all{{"0", {{"kr", ""}, {"en", ""}}}};
        for (const Record& one : records("server/conditions.txt")) all[one.at("id")] = one;
        return all;
    }();
    return goals.at(quest.at("cond" + slot));
}

static std::string withFloor(const Record& goal, const std::string& language) {
    const std::string& text = goal.at(language);
    const auto floor = goal.find("floor_" + language);
    if (floor == goal.end()) return text;
    return language == "kr" ? floor->second + " " + text : text + " " + floor->second;
}

// Each without its floor, or they outgrow their place.
static std::string goals(const Record& quest, const std::string& language, std::string_view before,
                         std::string_view after) {
    std::string all;
    for (const char* slot : {"1", "2", "3"})
        if (const std::string& text = goal(quest, slot).at(language); !text.empty())
            all.append(before).append(text).append(after);
    return all;
}

static std::string names(Call& call) {
    std::string answer;
    for (const Record& quest : records("server/quests.txt")) {
        const std::string& title = quest.at(language(call));
        // A quest without a title goes by its first condition.
        answer += "###" + quest.at("id") + "\n" +
                  (title.empty() ? withFloor(goal(quest, "1"), language(call)) : title) + "\n";
    }
    return answer;
}

// What a guest says ends its sentence with a mark of its own.
static std::string inSentences(const Record& quest, const std::string& language) {
    std::string text = goals(quest, language, "", ". ");
    // goals puts ". " after each text, so one that ends in a quoted sentence would get a second
    // full stop. The erase takes out just that one and leaves the space: 'Hello!'. becomes
    // 'Hello!' again. Each pass removes a match, so the search comes to an end.
    for (const std::string said : {".'", "!'", "?'"})
        for (size_t at; (at = text.find(said + ". ")) != text.npos;) text.erase(at + said.size(), 1);
    return text;
}

// The game's own are notes of its makers, and some are untrue.
static std::string stories(Call& call) {
    std::string answer;
    for (const Record& quest : records("server/quests.txt"))
        answer += "###" + quest.at("id") + "\n" + inSentences(quest, language(call)) + "\n";
    return answer;
}

static std::string conditions(Call& call) {
    std::string answer;
    for (const Record& quest : records("server/quests.txt")) {
        answer += "###" + quest.at("id") + "\n";
        // An empty slot still gets its heading and a blank line.
        for (const char* slot : {"1", "2", "3"})
            answer += "##" + std::string(slot) + "\n" + withFloor(goal(quest, slot), language(call)) + "\n";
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
    // The first person with the quest's speaker does the asking. If there is none, the answer is
    // empty and the quest stays without a talk.
    for (const Record& person : records("server/people.txt")) {
        if (person.at("speaker") != quest.at("speaker")) continue;
        return "###" + quest.at("id") + "\n&" + person.at("speaker") + "\n" + person.at("asks_" + language) +
               goals(quest, language, "_- ", "") + "\n";
    }
    return "";
}

static std::string talks(Call& call) {
    std::string answer;
    std::string quest;
    for (const Record& page : records("server/talks.txt")) {
        // A heading is written when the quest changes, so the pages of one quest have to stand
        // together in the list.
        if (page.at("quest") != quest) answer += "###" + (quest = page.at("quest")) + "\n";
        answer += "&" + row(page, "speaker " + language(call));
    }
    // The line break belongs to what is searched for: without it "###12" would be found in
    // "###123", and quest 12 would go without its errand.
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
