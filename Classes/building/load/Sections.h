#pragma once

// Answers that bring many tables at once, each behind a line like "###floor". False when the server says that
// it has failed; what came before stays read.

#include "Classes/building/load/Loaders.h"

// Nearly all that is the player's own. False as well without its end, or without the player's record.
bool readSignIn(Site site, std::string_view answer);
// Another player's building.
bool readWholeVisit(Site site, std::string_view answer);
