#pragma once

class Building;

// Opens the place where this condition of a quest is worked on, if it has one.
void button_go_there_Event(Building& building, int quest, int slot);
