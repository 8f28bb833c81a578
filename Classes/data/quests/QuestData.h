#pragma once

#include <array>
#include <string>

// The character who gives a quest.
enum QuestNpc {
    NoNpc = 0, // an achievement
    Ethan = 440001,
    Albert = 440002,
    Raymond = 440003,
    Anna = 440101,
    Erica = 440102,
    Rachel = 440103,
};

enum QuestState {
    questClosed = 0,
    questOpen = 10, // offered from its level on
    questAccepted = 1,
    questMet = 2, // its reward waits
    questRewarded = 3,
};

// Stays with the record that it was set on: a copy begins without it, an assignment takes it over.
class NewMark {
public:
    NewMark(bool on = false) : on_(on) {}
    NewMark(const NewMark&) {}
    NewMark& operator=(const NewMark&) = default;
    operator bool() const { return on_; }

private:
    bool on_ = false;
};

// A quest: what it asks for, how far the player is, and what it pays. Entry k of each array belongs to its
// k-th condition.
struct QuestData {
    int questId = 0;         // its place in the quest table; the server counts from 1
    int requiredLevel = 999; // of the player
    std::array<int, 3> preQuest{999, 999, 999};
    int state = questClosed;
    int npcCode = 999999;
    std::string title = "00";
    std::array<std::string, 3> condText;
    std::array<int, 3> condId{559999, 0, 0}; // 0 for none
    std::array<int, 3> condTarget{999, 0, 0};
    std::array<int, 3> condCount{};
    int rewardFlags = 0; // its digits: gold, experience, diamonds, an item
    std::string rewardGold = "0", rewardExp = "0", rewardCash = "0";
    std::string rewardItem; // as `Reward::ofWord` reads it
    std::string story;
    std::array<int, 3> instantPrice{999, 999, 999}; // diamonds, to have a condition met at once
    NewMark isNew;

    bool paysItem() const { return !rewardItem.empty() && rewardItem != "0"; }
    // All that it asks for is reached.
    bool met() const {
        for (size_t i = 0; i < condTarget.size(); ++i)
            if (condTarget[i] != 0 && condCount[i] < condTarget[i]) return false;
        return condTarget[0] != 0;
    }
    bool operator==(const QuestData&) const = default;
};
