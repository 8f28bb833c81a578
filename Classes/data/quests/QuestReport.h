#pragma once

#include <vector>

// What a rule has to tell the quests, as data: a condition goes up by the value, or has reached it.
struct QuestReport {
    QuestReport(int id, int amount = 1, bool adds = true) : condition(id), value(amount), add(adds) {}
    int condition, value;
    bool add;
    bool operator==(const QuestReport&) const = default;
};
using QuestReports = std::vector<QuestReport>;

// In this order.
void tellQuests(const QuestReports& reports);
