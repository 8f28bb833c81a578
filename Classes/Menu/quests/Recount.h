#pragma once

#include <functional>

class Storeys;
struct QuestData;

// Counts anew what these quests ask of the state of the building, if it is the player's own.
void questAllCheck(Storeys& storeys, const std::function<bool(const QuestData&)>& which);
