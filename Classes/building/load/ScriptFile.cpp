/*
 * Collects talks into the last script of a list: a line with "&" gives the speaker, the line after
 * it the words, and "###" with a number above 0 closes the script and opens the next.
 */
#include "Classes/building/load/ScriptFile.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

std::vector<QuestDataManager::quest_script_struct> read_Script_File(const std::string& path) {
    const auto text = engine::files().read(path);
    if (!text) {
        engine::log("[ ERROR ] Cannot load file:%s", path.c_str());
        return {};
    }
    std::vector<QuestDataManager::quest_script_struct> scripts(1); // the last one is still open
    LineReader lines(*text);
    while (const auto line = lines.next()) {
        // Fetched anew for each line, since adding a script may move the others.
        auto& open = scripts.back();
        if (line->starts_with('&')) {
            open.npc_num.push_back(toNumber(unmarked(*line, '&')));
            std::string& said = open.script.emplace_back(lines.next().value_or(""));
            if (const size_t name = said.find("@@@"); name != said.npos)
                said.replace(name, 3, StoreVal::shared()->kakaoId);
        } else if (const int number = line->starts_with("###") ? toNumber(unmarked(*line)) : 0; number > 0) {
            // Counted from 0 here: "###5" gives 4.
            open.quest_num = number - 1;
            scripts.emplace_back();
        }
    }
    // What follows the last closing line has no number and is dropped; a file without such a line
    // gives an empty list.
    scripts.pop_back();
    return scripts;
}
