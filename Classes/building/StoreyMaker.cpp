#include "Classes/building/StoreyMaker.h"

#include "Classes/floors/growth/EmptyFloor.h"
#include "Classes/floors/shop/Clerk.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/minigames/sports/SportFloor.h"

using engine::make;

Floor* makeStorey(const FloorData& record) {
    switch (record.floor_kind) {
    case emptyFloor:
        return make<EmptyFloor>(record.floor_num);
    case baseballFloor:
    case swimmingFloor:
    case golfFloor:
    case bowlingFloor:
        return make<SportFloor>(record);
    case 103: // sports that were never opened
    case 105:
        return nullptr;
    default:
        auto* shop = make<VozaziFloor>(record);
        createVozaziCounter(*shop);
        return shop;
    }
}
