#pragma once

// Dyeing and tanning as they are seen. Each is a list of moments; both end with the same flourish.

#include "Classes/data/rules/Beauty.h"

#include <functional>

class Boutique;
class Person;

// Of the figure, in front of the furnishings.
inline constexpr int strollingZ = 200;

struct Sitting {
    const Boutique& boutique;
    Person& guest; // in the chair, or beside the booth
    beauty::Color color;
    std::function<void()> finished;
};

void playDyeing(const Sitting& sitting);
void playTanning(const Sitting& sitting);
