#pragma once

// "error.txt": what went wrong with the game's own files. The next start sends it to the server.

#include <string>

// Adds the game clock's time, the message and what the device tells of itself.
void writeErrorLog(const std::string& message);
// The box that says that the cache lacks a record which the game has.
void showCacheError();
// What a KeyValueFile calls after an error.
void reportStorageError(const std::string& call, const std::string& why);
