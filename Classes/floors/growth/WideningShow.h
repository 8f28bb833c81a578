#pragma once

class GameFloor;

// The price flies from the display to both sides of the storey, and the barriers there give way by a column.
void playWideningShow(GameFloor& storey, bool diamonds);
