#pragma once

// The building looks around now and then for what the player should hear of, by a badge or an alert.

namespace news {

void checkFriendRequests();
// A villager who has come by bus leaves a gift in the mailbox.
void checkBus();
// Hearts and gifts that are unread and have not run out.
void checkMail();
// The first that has arrived is announced, at each look until it is taken in.
void checkDeliveries();
// One whose reward can be claimed.
void checkAchievements();

} // namespace news
