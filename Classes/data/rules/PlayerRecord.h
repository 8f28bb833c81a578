#pragma once

// When the player's record (level, experience, logins) goes back to the cache and the server. It is written
// only if the session has marked it as changed, in the player's own building, and under the id that it was
// loaded for.

namespace playerRecord {

// The player's own record has been read. Paid diamonds that it lacks are credited now.
void loaded();
// It is about to be read anew, the building is left, or the session is lost: nothing is written any more.
void unload();
bool isLoaded();

// The building's periodic check, with the time of the tick that runs it.
void check(float tickTime);
// Without waiting. `Session::begin`, `restartGame` and going to the background do it; who wipes the cache
// does it first, since only a cached record is written.
void flush();

} // namespace playerRecord
