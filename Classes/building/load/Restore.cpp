/*
 * Hands each answer to the records and at once brings the building or its display in line with
 * them. The order of calls matters: readFloors assembles the storeys that readFurniture then works
 * on, so floors have to be read before furniture.
 */
#include "Classes/building/load/Restore.h"

#include "Classes/StoreVal.h"
#include "Classes/building/hud/CustomUIView.h"
#include "Classes/building/load/Answers.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/Tables.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/rules/Hearts.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/ShopLayer.h"
#include "Classes/floors/Storeys.h"

void readUser(Site site, std::string_view answer) {
    Cabinet::shared()->set_user_data(answer, session().isOwner);
    // On a visit the record is another player's, so hearts, the offer and experience are left
    // alone and only the display follows.
    if (session().isOwner) {
        // Without a whole record, diamonds and the write-back would go by values that are nobody's.
        if (std::ssize(splitLines(answer)) >= tables::users.lines) playerRecord::loaded();
        if (playerRecord::isLoaded()) hearts::check_HeartNum();
        offerStartUpPackage();
        session().recordChanged();
    }
    site.display.showPlayer();
    // What a visit has earned may reach the next level.
    if (session().isOwner && playerRecord::isLoaded()) StoreVal::shared()->takeExp(0);
}

void readFloors(Site site, std::string_view answer) {
    FloorDataManager& records = *FloorDataManager::shared();
    // Emptied before the new ones are read, so that no floor of a building shown earlier stays
    // among them.
    records.floors.clear();
    records.setFloorData(answer);
    Storeys& storeys = site.building.storeys();
    storeys.assemble(session().isOwner);
    storeys.groundShop()->load();
}

void readFurniture(Site site, std::string_view answer) {
    Cabinet::shared()->set_furniture_data(answer);
    site.building.storeys().restoreFurniture();
}
