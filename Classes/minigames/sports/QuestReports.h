#pragma once

// What the sports tell the quests, in this order.

#include "Classes/data/quests/QuestReport.h"

#include <string_view>
#include <vector>

struct Card;

namespace sports {

// --- Bowling
QuestReports ownThrowReports(std::string_view hair, int zone, int pins);
QuestReports visitorThrowReports(const Card& guest, int zone, int pins);
QuestReports bowlingResultReports(int zone);
QuestReports bowlerReports(const Card& guest);

QuestReports golferReports(const Card& guest);
QuestReports swimmerReports(const Card& guest); // who was tapped

} // namespace sports
