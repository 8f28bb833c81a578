#pragma once

#include "Classes/avatar/Hair.h"

// Of a hair colour, from 1 to 12; none for another number.
const Hair::Tones* hairTones(int color);
