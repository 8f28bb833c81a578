#pragma once

class Building;

// Opens the place where this condition of a quest is worked on. Not each has one.
bool canGoThere(int quest, int slot);
void button_go_there_Event(Building& building, int quest, int slot);
