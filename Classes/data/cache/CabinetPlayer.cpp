// The tables with one record a player.

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/Tables.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/rules/Hearts.h"
#include "engine/system/Log.h"

// --- The player's record

static bool sameDay(std::time_t a, std::time_t b) {
    const std::tm first = dateOf(a), second = dateOf(b);
    return first.tm_mon == second.tm_mon && first.tm_mday == second.tm_mday;
}

// The player's own record, as of a login now.
static void logIn(UserData user, bool keepHeartsBefore) {
    // The server or the cache supplies the record, but parts of it must give way to what the state
    // already holds. Those parts are moved into the record first, because the assignment further
    // down overwrites the whole UserData part of the state.
    StoreVal& state = *StoreVal::shared();
    user.kakaoId = state.kakaoId;
    user.last_login_time = int(gameTime());
    // LastLoginTime is the login before this one, and zero means there was none. With a count of 6
    // and a last login on 3 May, a login on 4 May makes it 7, and a second one whose LastLoginTime
    // is also 4 May leaves it at 7. At INT_MAX the count stays, since one more would overflow.
    if (user.LastLoginTime == 0)
        user.login_count = 1;
    else if (!sameDay(user.LastLoginTime, user.last_login_time) && user.login_count < INT_MAX)
        ++user.login_count;
    for (int slot = 0; slot < avatarSlots; ++slot) user.avatar[slot].uuid = state.avatar[slot].uuid;
    // The record takes the state's present ticket, so the assignment below leaves that value
    // unchanged. The record's own number waits in held and goes through hearts::setTicket once the
    // rest is in place.
    const int held = std::exchange(user.ticket, state.ticket);
    static_cast<UserData&>(state) = std::move(user);
    hearts::setTicket(held, keepHeartsBefore);
    state.init_pulling_spending();
}

// Reads the time and the count from the state, so logIn has to run first.
static void reportLogin() {
    const StoreVal& state = *StoreVal::shared();
    Query("update_user_info?")
        .user()
        .add("last_login_time", state.last_login_time)
        .add("login_count", state.login_count)
        .send({.dispensable = true});
}

static MyAvatar look(const StoreVal& state) {
    const auto& worn = state.avatar;
    return {state.gender,           worn[slotHair].tag,   worn[slotTop].tag, worn[slotBottoms].tag,
            worn[slotShoes].tag,    worn[slotFace].tag,   state.kakaoId,     state.skin_index,
            state.hair_color_index, state.getSetItemTag()};
}

// Another player's record only replaces state.visited: it counts as no login, and nothing is
// reported for it.
void Cabinet::set_user_data(std::string_view answer, bool own) {
    loadTable(tables::users, store_, answer, [&](UserData user) {
        StoreVal& state = *StoreVal::shared();
        if (!own) {
            state.visited = std::move(user);
            return;
        }
        logIn(std::move(user), false);
        // look reads the state, so the avatar can only be built after logIn. One that exists
        // already is kept.
        if (!state.m_MyAvatar) state.setMyAvatar(look(state));
        reportLogin();
    });
}

// False when the cache has only another player's.
bool Cabinet::get_user_data() {
    UserData user;
    const std::string* value = store_.get("user_key_" + StoreVal::shared()->kakaoId);
    // True does not prove that a record was loaded: with no user record at all the result is true
    // as well, and the state stays as it was.
    if (!value) return !check_Cabinet("user_key_");
    tables::users.decode(*value, user);
    logIn(std::move(user), true);
    reportLogin();
    return true;
}

void Cabinet::update_user_data() {
    const StoreVal& state = *StoreVal::shared();
    UserData user = state;
    user.LastLoginTime = state.last_login_time; // for the next login
    // Only a record that the cache already has is renewed. Without one, the server is not told
    // either.
    if (!store_.has(tables::users.key(user))) return;
    storeRecord(tables::users, store_, user);
    ServerSenderManager::sharedManager()->send_interactuuid(
        "level=" + std::to_string(state.Level) + "&exp=" + std::to_string(state.NowExp) +
        "&last_login_time=" + std::to_string(state.last_login_time) + "&login_count=" +
        std::to_string(state.login_count) + "&patron_time=" + std::to_string(state.patron_time));
}

// --- Ingredients

static void setIngredient(Ingredient stock) { StoreVal::shared()->m_Ingredient = std::move(stock); }

void Cabinet::set_ingredient_data(std::string_view answer) {
    loadTable(tables::ingredients, store_, answer, setIngredient);
}
void Cabinet::get_ingredient_data() { rebuildTable(tables::ingredients, store_, setIngredient); }
// Writes to the cache only. The stock in StoreVal is the caller's to change.
void Cabinet::update_ingredient_data(const Ingredient& stock) {
    storeRecord(tables::ingredients, store_, stock);
}

// --- "New" marks

static void setNewAlarms(const NewAlarms& alarms) {
    // The value at index 10 is a number and goes to new_refresh, so new_alarm[10] is not touched
    // here. The other values keep their index and become flags, any nonzero value being on.
    static constexpr size_t refresh = 10;
    StoreVal& state = *StoreVal::shared();
    for (size_t i = 0; i < alarms.values.size(); ++i)
        if (i == refresh)
            state.new_refresh = alarms.values[i];
        else
            state.new_alarm[i] = alarms.values[i] != 0;
}

void Cabinet::set_new_alarm_data(std::string_view answer) {
    loadTable(tables::alarms, store_, answer, setNewAlarms);
}
void Cabinet::get_new_alarm_data() { rebuildTable(tables::alarms, store_, setNewAlarms); }

// Changes the mark in memory alone and ignores a badge outside the array.
void Cabinet::update_new_alarm_data(int badge, bool on) {
    auto& marks = StoreVal::shared()->new_alarm;
    if (badge >= 0 && badge < int(marks.size())) marks[badge] = on;
}

// --- Options

void Cabinet::set_option_data(const std::string& user) {
    const OptionData defaults{.language = StoreVal::shared()->device_language};
    defaults.apply();
    store_.put("option_key_" + user, tables::options.encode(defaults));
}

// The callback runs only for a record that was found, so false means that no options were applied
// and the caller still needs defaults, such as those of set_option_data.
bool Cabinet::get_option_data() {
    bool found = false;
    rebuildTable(tables::options, store_, [&](const OptionData& options) {
        options.apply();
        found = true;
    });
    engine::log("get_option_data %s ", found ? "On" : "Off");
    return found;
}

void Cabinet::update_option_data() { storeRecord(tables::options, store_, OptionData::current()); }

// --- The wait for the next advertisement

void Cabinet::set_ad_regentime(int seconds) {
    store_.put("ad_regentime_key_" + StoreVal::shared()->kakaoId, std::to_string(seconds));
}

void Cabinet::get_ad_regentime() {
    StoreVal& state = *StoreVal::shared();
    const std::string* cached = store_.get("ad_regentime_key_" + state.kakaoId);
    // A stored -1 counts the same as no entry. In both cases 300 seconds are set and also written
    // to the cache, so that the next call finds them there.
    const int seconds = cached ? toNumber(*cached) : -1;
    if (seconds != -1) return state.set_ad_regentime(seconds);
    state.set_ad_regentime(300);
    set_ad_regentime(300);
}
