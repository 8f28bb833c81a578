#pragma once

#include "Classes/data/Singleton.h"

#include <string>

// The first achievements, by their index from 1 up and a category: 0 building, 1 cooking games, 2 social. All
// of it is there for callers outside this project.
class AchievementSingleton : public Singleton<AchievementSingleton> {
public:
    int getAchievementNum() const { return 10; }
    std::string getAchievementTitle(int index, int category) const;
    std::string getAchievementCondition(int index, int category) const;
    // The rewards in gold, diamonds and experience
    std::string getAchievementResultMoney(int index, int category) const;
    std::string getAchievementResultCash(int index, int category) const;
    std::string getAchievementResultExp(int index, int category) const;
    std::string getAchievementResultSign(int, int) const { return "Menu/sign.png"; }
};
