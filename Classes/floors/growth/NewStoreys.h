#pragma once

// A storey is bought twice: first empty, and then as a shop or a sport floor.

#include "Classes/data/net/Request.h"
#include "Classes/data/records/FloorData.h"
#include "Classes/data/rules/Purchase.h"

class Storeys;

// Asks the server for an empty storey above the top one. It stands in the building when `done` runs.
void insertFloor(Storeys& storeys, RequestOptions options);

// Gives the storey's record its kind, here and on the server.
void chooseKind(int floor, int kind);

// The empty storey becomes one of this kind at once. It is paid for when it has its tiles and wallpaper, and
// then `done` runs.
void moveUpFloor(Storeys& storeys, int kind, const Purchase& purchase, std::function<void()> done);
