#pragma once

#include "Classes/data/rules/Reward.h"

#include <vector>

// What waits in the player's mailbox, as copies of its records, and the taking of it. Nothing is taken, and
// the error box shows, where the cache is out of step.
class Mailbox {
public:
    // A mail is not `seen` here if this mailbox is the first to list it.
    std::vector<InterActionData> heartList, giftList;
    int receivedHeartCount = 0; // since it was opened

    void setInteractionItems();
    // Deletes what has less than a minute left, unless it is kept for good.
    void expiration_Check();

    // --- Hearts. What doesn't fit stays in its mail.
    static bool heartsFull();
    bool getHeartReceive(std::string uuid);
    // From the top down. True when it has filled the last place.
    bool getAllHeartReceive();

    // --- Gifts. Cards and boxes have shows of their own, and are not taken here.
    bool getItemReceive(std::string uuid, const items::Delivery& how);
    // Gives the number of mails taken. The server deletes by kind whatever is there, so ask it for them
    // first.
    std::optional<int> getAllItemsReceive(const items::Delivery& how);

private:
    void list(InterActionData record);
    void heartItemSort();
    bool takeHearts(InterActionData& mail);
};
