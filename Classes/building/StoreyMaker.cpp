/*
 * Chooses the class of a storey by the kind in its record and makes it, with a shop for every kind
 * that has no case of its own.
 */
#include "Classes/building/StoreyMaker.h"

#include "Classes/floors/growth/EmptyFloor.h"
#include "Classes/floors/shop/Clerk.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/minigames/sports/Baseball.h"
#include "Classes/minigames/sports/Bowling.h"
#include "Classes/minigames/sports/Golf.h"
#include "Classes/minigames/sports/Swimming.h"

using engine::make;

Floor* makeStorey(const FloorData& record) {
    switch (record.floor_kind) {
    case emptyFloor:
        return make<EmptyFloor>(record.floor_num);
    case baseballFloor:
        return make<Baseball>(record);
    case swimmingFloor:
        return make<Swimming>(record);
    case golfFloor:
        return make<Golf>(record);
    case bowlingFloor:
        return make<Bowling>(record);
    case 103: // sports that were never opened
    case 105:
        // Without these cases the default would make shops of such records. Callers have to expect
        // null here.
        return nullptr;
    default:
        auto* shop = make<VozaziFloor>(record);
        createVozaziCounter(*shop);
        return shop;
    }
}
