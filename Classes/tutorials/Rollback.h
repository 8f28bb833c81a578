#pragma once

class Building;

// A tutorial whose quest is still accepted when the building opens has been broken off. What it had done is
// undone, and the quest is on offer again.
void rollBackTutorials(Building& building);
