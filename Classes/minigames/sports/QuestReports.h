#pragma once

// What the sports tell the quests, in this order.

#include "Classes/data/quests/QuestReport.h"

#include <string_view>
#include <vector>

struct Card;

namespace sports {

// --- Bowling. A visitor who was called from the queue has no card.
QuestReports ownThrowReports(std::string_view hair, int zone, int pins);
QuestReports visitorThrowReports(int gender, const Card* guest, int zone, int pins);
QuestReports bowlingResultReports(int zone);
QuestReports bowlerReports(const Card& guest);

QuestReports golferReports(const Card& guest);
QuestReports swimmerReports(const Card& guest); // who was tapped

} // namespace sports
