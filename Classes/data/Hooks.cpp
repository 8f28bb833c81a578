/*
 * Holds the program's one set of hooks, made on first call.
 */
#include "Classes/data/Hooks.h"

Hooks& hooks() {
    static Hooks all;
    return all;
}
