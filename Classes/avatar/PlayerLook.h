#pragma once

// Figures as they stand in the building: the player's, and anybody's.

#include "Classes/avatar/Look.h"

class Person;

// Of a figure's body on a storey. Below 0 it looks to the right.
inline constexpr float storeyScale = 0.55f;

Look playerLook();

Person* dressedFigure(const Look& look, float scale = -storeyScale);
// The same figure in other clothes.
void redress(Person& figure, const Look& look);

// With the nickname over the head.
Person* playerFigure(float scale = -storeyScale);
// The owner of a building that is being visited, with the id over the head.
Person* hostFigure(const Look& look, const std::string& userId);
