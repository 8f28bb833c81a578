#pragma once

class Building;

// Asks the phone for a full-screen advertisement in the next frame, where advertisements are shown at all.
void call_displayInterstitial(Building& building);
