#include "Classes/data/rules/PlayerRecord.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/rules/Diamonds.h"
#include "Classes/data/rules/Session.h"

namespace playerRecord {
namespace {

// Of tick times, which add up far more slowly than the clock: about 40 seconds.
constexpr float writeAfter = 5;

struct State : Singleton<State> {
    std::optional<std::string> loadedFor;
    float user_data_time = 0;
};

// What a visit earns is added on the server, and the values here would overwrite it.
bool due() { return isLoaded() && session().isOwner && session().changed.record; }

} // namespace

void loaded() {
    State::shared()->loadedFor = StoreVal::shared()->kakaoId;
    diamonds::creditKept();
}

void unload() { State::deleteInstance(); }

bool isLoaded() { return State::shared()->loadedFor == StoreVal::shared()->kakaoId; }

void check(float tickTime) {
    if (!due()) return;
    float& waited = State::shared()->user_data_time;
    if (waited > writeAfter) return flush();
    waited += tickTime;
}

void flush() {
    if (!due()) return;
    State::shared()->user_data_time = 0;
    session().changed.record = false;
    Cabinet::shared()->update_user_data();
}

} // namespace playerRecord
