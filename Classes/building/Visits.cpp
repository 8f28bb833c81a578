#include "Classes/building/Visits.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Visit.h"
#include "Classes/building/MoveLayer.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/rules/Session.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "engine/system/Files.h"

using namespace engine;

namespace {

using Init = std::function<void(const std::string&, bool)>;

// The next start reads it, and takes no cache for the player's that may hold another's tables.
void markCache(std::string_view whose) { files().write("login.txt", whose); }

void leave(Building& building, const Visit& visit) {
    if (session().isOwner && !StoreVal::shared()->adAvailable)
        ServerSenderManager::shared()->setAdRegentime();
    // Below the error box, which has to be seen when the loading fails.
    building.node()->parent()->add(make<MoveLayer>(visit), 99);
    // These are this building's, and the servers have them. The quests are the player's, wherever that is.
    session().interactionSaveQueue.clear();
    for (QuestWriteBack& quests = session().questSaveQueue; !quests.empty();) quests.storeNext();
}

void goHome(Building& building, const Init& init) {
    leave(building, Visit::home());
    Cabinet::shared()->removeAllButNeeded();
    markCache("loading");
    init(StoreVal::shared()->kakaoId, true);
}

void goAhead(Building& building, const Visit& visit, const Init& init) {
    markCache("visitfriend");
    Query("update_visitor_plus?")
        .add("user_id", visit.userId)
        .add("visitor", StoreVal::shared()->kakaoId)
        .send();
    leave(building, visit);
    Cabinet::shared()->f_removeAllFile();
    init(visit.userId, false);
    Query("update_user_info_plus?")
        .add("user_id", visit.userId)
        .add("visitor_count", 1)
        .add("profile_name", 1)
        .send({.dispensable = true});
}

// The question is that of the sign-up, whether a name is free: "OK" means that nobody has it.
void check_user_data(Building& building, const Visit& visit, const Init& init) {
    Query("get_user_exist?")
        .add("user_id", visit.userId)
        .send({.owner = building.node(),
               .ofBuilding = true,
               .done = [&building, visit, init,
                        waiting = building.hold(Wait::turningAndDeaf)](const std::string& answer) {
                   if (building.gate().state == TouchGate::State::frozen) return;
                   if (LineReader(answer).next() == "OK")
                       return InfoBox::over(building).SetUI_Not_Exist_User();
                   quests::count(condition::friendVisited);
                   goAhead(building, visit, init);
               }});
}

} // namespace

void travel(Building& building, const Visit& visit, Init init) {
    if (building.gate().state != TouchGate::State::standing) return;
    if (visit.isHome())
        goHome(building, init);
    else if (visit.checksUser)
        check_user_data(building, visit, init);
    else
        goAhead(building, Visit(visit), init); // a copy: the caller goes with the building
}
