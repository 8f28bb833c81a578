#pragma once

#include <string>

// A box without a title of its own is headed by the word on its button. In English that is no heading.
inline std::string asHeading(const std::string& title) { return title == "OK" ? "Notice" : title; }
