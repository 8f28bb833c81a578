#include "Classes/building/load/Restore.h"

#include "Classes/StoreVal.h"
#include "Classes/building/hud/CustomUIView.h"
#include "Classes/building/load/Answers.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Storeys.h"

void readUser(Site site, std::string_view answer) {
    Cabinet::shared()->set_user_data(answer, session().isOwner);
    if (session().isOwner) {
        offerStartUpPackage();
        session().recordChanged();
    }
    site.display.showPlayer();
}

void readFloors(Site site, std::string_view answer) {
    FloorDataManager& records = *FloorDataManager::shared();
    records.floors.clear();
    records.setFloorData(answer);
    if (session().isOwner)
        for (const FloorData& floor : records.floors) {
            StoreVal& store = *StoreVal::shared();
            store.inputWeekMoney(floor.week_money, floor.floor_num);
            store.inputHighMoney(floor.high_money, floor.floor_num);
            store.inputFloorTotalMoney(floor.total_money, floor.floor_num);
        }
    site.building.storeys().assemble(session().isOwner);
}

void readFurniture(Site, std::string_view answer) { Cabinet::shared()->set_furniture_data(answer); }
