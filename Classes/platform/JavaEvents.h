#pragma once

// What the phone's Java side reports reaches the game as a notification on the frame loop, from whatever
// thread it comes and also when the app is still in the background:
//
//   "getgmail"              std::string   the Google account, or "empty"
//   "getcash"               int           diamonds that were paid for
//   "getpackage"            int           the start-up package that was paid for
//   "getmonthlypackage"     int           the monthly package that was paid for
//   "setFacebookId"         std::string   the player's own
//   "setFriendList"         std::string   Facebook ids of friends who play, joined by "-"
//   "inviteFacebookFriend"  std::string   the Facebook id of an invited friend

#include <any>
#include <string>

void reportFromJava(std::string notification, std::any value);
// What was paid for with real money stays on file until the game has heard of it: the phone may end the game
// in the background.
void reportPurchase(const std::string& notification, int goods);
void hearPurchases();
