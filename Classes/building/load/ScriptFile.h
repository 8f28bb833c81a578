#pragma once

#include "Classes/data/quests/QuestDataManager.h"

// The talks of quests from a file instead of the server; none when it can't be read. Here a quest's number
// follows its lines. The start reads none.
std::vector<QuestDataManager::quest_script_struct> read_Script_File(const std::string& path);
