#include "Classes/Menu/account/NewPlayer.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Look.h"
#include "Classes/data/Lines.h"
#include "Classes/data/net/Request.h"
#include "Classes/start/LoginRoad.h"

using namespace engine;

namespace {

struct Part {
    AvatarSlot slot;
    const char* name; // at the server
};
constexpr Part parts[] = {{slotHair, "hair"},
                          {slotFace, "face"},
                          {slotTop, "top_wear"},
                          {slotBottoms, "bottom_wear"},
                          {slotShoes, "shoes"}};

// The tiles and the wallpaper of the first storey, which the server numbers itself.
constexpr int firstStorey = 67;

std::string newId(int following = 0) { return StoreVal::shared()->get_client_uuid(following); }

void insertLook(const Look& look) {
    Query info("insert_user_info?");
    info.user().add("gender", look.gender);
    for (const Part& part : parts) info.add(part.name, look.items[part.slot]);
    info.add("skin", look.skin).add("hair_color", look.hairColor).send();

    for (const Part& part : parts)
        Query("insert_inventory?")
            .add("uuid", newId())
            .user()
            .add("tag", look.items[part.slot])
            .add("num", 1)
            .add("stage", 0)
            .add("posx", 0)
            .add("posy", 0)
            .add("flip", 0)
            .add("cur_val", 100)
            .add("max_val", 100)
            .send();
}

// One after another, so the answer to the last tells that there is a new player.
void insertAll(const Look& look, const Weak<Counted>& screen, std::function<void()> created) {
    Query("insert_visitor?").user().send();
    Query("insert_daily_reset?").user().send();
    insertLook(look);
    Query("create_user_environment?").user().add("uuid_start", newId(firstStorey)).send();
    Query creation("brand_new_user_creation?");
    creation.add("uuid1", newId());
    creation.add("uuid2", newId());
    creation.user().send({.done = [screen, created](const std::string&) {
        if (screen && !screen->gone()) created();
    }});
}

// The number ends the ids of all that the player will ever have.
void take(const std::string& answer, const Look& look, const Weak<Counted>& screen,
          std::function<void()> created) {
    const int64_t number = toNumber64(answer);
    if (number <= 0) return showNetworkError();
    StoreVal::shared()->client_uuid = number;
    insertAll(look, screen, std::move(created));
}

} // namespace

void createNewPlayer(const Look& look, Counted& screen, std::function<void()> created) {
    const auto answered = [look, self = Weak(&screen), created](const std::string& answer) {
        take(answer, look, self, created);
    };
    // After a silence the name may be the player's all the same, but not if a phone has it already.
    const auto silent = [answered] {
        Query("info_user_account?").user().send({.done = [answered](const std::string& account) {
            if (readLinkedAccount(account)) return showNetworkError();
            Query("user_exist?").user().send({.done = answered});
        }});
    };
    const auto refused = std::make_shared<bool>(false);
    Query("create_new_user_uuid?")
        .user()
        .send({.done = answered,
               .failed = [=] { *refused ? showNetworkError() : silent(); },
               .refused = [=] { *refused = true; }});
}
