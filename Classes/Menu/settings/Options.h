#pragma once

// The player's settings, apart from any screen. Each change is in force and on file at once.

#include <string>

namespace options {

enum class Volume { music, effects };
int volume(Volume which); // percent
void setVolume(Volume which, int percent);

void save();

// Starts the game anew, without anything that it has kept in the old language.
void changeLanguage(const std::string& code);
void exitGame();

} // namespace options
