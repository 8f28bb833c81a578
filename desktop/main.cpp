/*
 * Runs the game, passing on the words behind the program's name.
 */
#include "desktop/Run.h"

int main(int count, char** words) { return desktop::run({words + 1, words + count}); }
