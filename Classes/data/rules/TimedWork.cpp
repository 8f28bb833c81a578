#include "Classes/data/rules/TimedWork.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/records/InterActionDataManager.h"

const InterActionData* buildingWork(int floor) {
    auto* records = InterActionDataManager::shared();
    for (int i = 0; i < records->processedCount(); ++i) {
        const InterActionData& record = *records->getData(i);
        const bool asked = floor
                               ? record.type == interactionExtension && toNumber(record.message) / 10 == floor
                               : record.type == interactionNewFloor;
        if (asked && record.flag == 1) return &record;
    }
    return nullptr;
}

bool finishWork(InterActionData work, int diamonds) {
    StoreVal& store = *StoreVal::shared();
    if (store.Cash - diamonds <= 0) return false;
    store.takeCash(-diamonds);
    work.content = "0";
    Query("update_interaction?").add("uuid", work.uuid).add("content", work.content).send({.guard = true});
    Cabinet::shared()->update_interaction_data(work);
    return true;
}
