/*
 * Takes the touch from the building, then fills the price box for the floor and its diamonds.
 */
#include "Classes/floors/growth/FinishAtOnce.h"

#include "Classes/ui/widgets/InfoBox.h"

void askToFinish(Building& building, int floor, int diamonds) {
    building.gate().takeTouch();
    InfoBox& box = InfoBox::over(building, 100);
    box.setFloor(floor);
    box.SetUI_Cash(diamonds);
    box.restoreMode = modeBuilding;
}
