/*
 * Looks up the title, condition and rewards of an achievement in fixed tables; each getter lets
 * find() choose the entry and returns one field of it as a string.
 */
#include "Classes/data/records/AchievementSingleton.h"

namespace {
struct Achievement {
    const char *title, *condition, *gold, *diamonds, *experience;
};
} // namespace

static constexpr Achievement unknown{"업적 이름", "업적 이름\n\n", "5000", "5", "1000"};
static constexpr Achievement achievements[] = {
    {"와플의 달인", "와플을 1000개 이상 판매\n\n", "5000", "5", "500"},
    {"라면의 달인", "라면을 1000개 이상 판매\n\n", "7000", "5", "1500"},
    {"분식의 달인", "분식을 1000개 이상 판매\n\n", "10000", "7", "4000"},
};
static constexpr const char* placeholders[] = {"(건물)업적 이름", "(타이쿤)업적 이름", "(소셜)업적 이름"};

// The category is checked first, so one outside 0 to 2 gives the general entry whatever the index.
// Any index but 1 to 3 keeps the general condition and rewards and changes only the title: index 4
// in category 1 still pays 5000, 5 and 1000.
static Achievement find(int index, int category) {
    if (category < 0 || category > 2) return unknown;
    if (index >= 1 && index <= 3) return achievements[index - 1];
    Achievement placeholder = unknown;
    placeholder.title = placeholders[category];
    return placeholder;
}

std::string AchievementSingleton::getAchievementTitle(int index, int category) const {
    return find(index, category).title;
}
std::string AchievementSingleton::getAchievementCondition(int index, int category) const {
    return find(index, category).condition;
}
std::string AchievementSingleton::getAchievementResultMoney(int index, int category) const {
    return find(index, category).gold;
}
std::string AchievementSingleton::getAchievementResultCash(int index, int category) const {
    return find(index, category).diamonds;
}
std::string AchievementSingleton::getAchievementResultExp(int index, int category) const {
    return find(index, category).experience;
}
