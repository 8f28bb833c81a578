#pragma once

class Building;

// Asks whether to pay so many diamonds for the widening of this floor to be over, or with 0 the new storey.
void askToFinish(Building& building, int floor, int diamonds);
