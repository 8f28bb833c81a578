#pragma once

// What a script's "server set" does. A name is one of the world's figures, one of a player's (Fields.h; the
// game's "totalmoney", "cash" and "ticket" are gold, diamonds and hearts here), or one of these:
//
//   floors "1 102 2"             the kinds of the storeys from the lowest up, furnished; 0 is an empty one
//   width "STOREY LEVEL"         how far a storey is widened
//   widening "STOREY LEVEL"      its widening from that level waits for the last tap
//   item "TAG STOREY X Y"        adds furniture, on storey 0 to the inventory; tiles and wallpaper replace
//   mail "TYPE FLAG [CONTENT]"   adds a mail from a neighbour
//   stand_help STOREY            the first neighbour has helped there; likewise trash_help, sport_help
//   greeting 1                   has left a greeting
//   friends N                    adds "friend7" and so on, until there are so many
//   visitor ID                   was the last to visit
//   regular CARD                 gives a card, in the first of the guests' places
//   quest "ID STATE"             by the game's id, with its counters at 0; "1651 1653-1656 3" are five
//   session ID                   the player has signed in on another phone
//   account ID                   makes a player who signed up earlier
//   google_link "ACCOUNT ID"     likewise, linked to that account of the phone
//   device_code "CODE ID"        likewise, with the code that takes him to another phone

#include "server/Server.h"

namespace server {

// False when there is no such name, or the value doesn't fit it. What is meant for a player waits until one
// has signed in.
bool applySetting(Call& call, const std::string& name, const std::string& value);
void applyWaitingSettings(Call& call);

// What a figure is now, "floors" included; nothing for another name, or while there is no player.
std::optional<std::string> readSetting(World& world, const std::string& name);

} // namespace server
