#pragma once

// Of a figure, a card or an item, as records and servers have it; 0 is none.
enum : int { genderMale = 1, genderFemale = 2 };
