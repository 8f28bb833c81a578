#pragma once

#include <string>

// The settings in force, as "option.txt" has them: the two volumes, the four alerts and the language, each
// with a line break.
std::string get_option_txt();

// Puts the settings of the file in force, but for the language; a missing file is made with the defaults. A
// text is stored first, and brings its language.
void option_txt_check(const std::string& text = {});
