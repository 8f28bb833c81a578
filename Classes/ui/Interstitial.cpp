/*
 * Queues the platform's activity call as an action on the building's node, but only while isAddmob
 * is set.
 */
#include "Classes/ui/Interstitial.h"

#include "Classes/StoreVal.h"
#include "Classes/platform/Platform.h"
#include "Classes/ui/Building.h"
#include "engine/actions/Action.h"

void call_displayInterstitial(Building& building) {
    if (StoreVal::shared()->isAddmob)
        building.node()->run(engine::act::call([] { callActivity("displayInterstitial"); }));
}
