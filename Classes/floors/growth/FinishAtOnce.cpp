#include "Classes/floors/growth/FinishAtOnce.h"

#include "Classes/ui/widgets/InfoBox.h"

void askToFinish(Building& building, int floor, int diamonds) {
    InfoBox* box = InfoBox::create();
    box->setFloor(floor);
    box->SetUI_Cash(diamonds);
    box->restoreMode = modeBuilding;
    building.gate().takeTouch();
    building.display()->add(box, 100);
    building.setMode(modeFull);
}
