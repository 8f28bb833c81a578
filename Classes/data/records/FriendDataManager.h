#pragma once

#include "Classes/data/Singleton.h"
#include "Classes/data/records/FriendData.h"
#include "Classes/data/records/RecordList.h"

#include <string_view>

// The players that the game knows of, and those of them who are friends.
class FriendDataManager : public Singleton<FriendDataManager> {
public:
    int processedCount_All() const { return int(allUsers.size()); }
    int processedCount_All_isFriend() const { return int(friends.size()); }
    void addFriendData_All(const FriendData& user);
    // Who is no friend any more stays among them until all are loaded anew.
    void updateFriendData(const FriendData& user);
    void eraseFriendData_name(std::string_view userName);
    void eraseFriendData_All();

    // Null when there is none. Good until someone is added or goes. Who has no name is not found by position.
    FriendData* getFriendData(std::string_view friendId);
    FriendData* getFriendData_All(int position);
    FriendData* getFriendData_All(std::string_view userName);
    FriendData* get_isFriendData_All(int position); // among the friends

    // --- The friends popup's order of all users: by level, by id, by the helps that are still possible today
    enum SortMode { byLevel = 1, byName, byHelps };
    int sortMode = 0; // of the last sort
    bool sortedComplete = false;
    std::vector<int> levelOrder, nameOrder, helpOrder; // positions
    void sort_Friend(int mode);
    // The friend before or after a user in that order.
    FriendData* getFriendData_pre_post(std::string_view friendId, bool backwards);

    // --- The friends' best scores in a cooking game, from 1 up
    std::array<std::vector<int>, 4> gameRankOrder; // positions among the friends
    int sorted_friends_Rank(int game, int score);  // gives the rank of who has that score

    // --- For callers outside this project: the game itself uses none of these
    int getIndex_All(const FriendData& user) const; // by the list mark; -1 without any

private:
    RecordList<FriendData, &FriendData::recordKey, Same::All> allUsers;
    RecordList<FriendData, &FriendData::recordKey, Same::Last> friends;
};
