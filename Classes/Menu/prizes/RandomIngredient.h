#pragma once

#include "Classes/data/rules/Reward.h"

class Storeys;

// The ingredients that boxes and the calendar offer to a building with these kinds of storeys, by
// eIngredientType, each once. All ten to one without a shop.
std::vector<int> offeredIngredients(std::span<const int> kinds);
// One of them, each as likely as another.
Reward randomIngredient(const Storeys& storeys, int amount);
