#pragma once

#include <ctime>
#include <string>

// A bonus that the server gives for some time.
struct eventInfo {
    std::string first_text, second_text;
    std::tm start_time{}, end_time{};
    int number = 0;
    int percent = 0;
    int kind = 0; // what it raises: 1 gold, 2 diamonds, 4 experience
};
