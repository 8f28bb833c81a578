/*
 * Serves the game's interface texts in the language of the call, and the versions of its text
 * tables.
 */
#include "server/Lists.h"

namespace server {

static std::string texts(Call& call) {
    // Column 0 is the text's name, 1 the Korean; every other language gets column 2. A line
    // without that column makes at() throw.
    const size_t column = language(call) == "kr" ? 1 : 2;
    std::string answer;
    for (const auto& text : list("texts")) answer += "###" + text.at(0) + "\n" + text.at(column) + "\n";
    return answer;
}

// A device keeps the texts until these change.
static const Figure uiText{"ui_text", "1"};
static const Figure questName{"quest_name", "1"};
static const Figure questCond{"quest_cond", "1"};
static const Figure questStory{"quest_story", "1"};
static const Figure questScript{"quest_script", "1"};

static std::string versions(Call& call) {
    std::string answer;
    // Each name here must have its figure above.
    for (const char* table : {"ui_text", "quest_script", "quest_cond", "quest_name", "quest_story"})
        answer += std::string("###") + table + "\n" + call.world.figures[table] + "\n";
    return answer;
}

static const Answers answers{Kind::Game, {{"get_ui_text? lang", texts}, {"get_version_check?", versions}}};

} // namespace server
