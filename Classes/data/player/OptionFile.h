#pragma once

#include <string>

// Puts the settings of "option.txt" in force, but for the language; a missing file is made with the defaults.
// A text is stored first, and brings its language: the two volumes, the four alerts and the language, each
// with a line break.
void option_txt_check(const std::string& text = {});
