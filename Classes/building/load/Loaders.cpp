/*
 * Describes every question to the server as a Loader: its operation, arguments, reader, and the
 * cached table that may stand in for it. Loader::load takes the table from the cache if that will
 * do, or else sends the query and reads the answer. When no usable answer comes, it tries the
 * cache once more, and then shows the error box or, for what the building can do without, leaves
 * it to askAgain. `done` is called when the table is there, or when the start should no longer
 * wait for it.
 */
#include "Classes/building/load/Loaders.h"

#include "Classes/StoreVal.h"
#include "Classes/building/hud/CustomUIView.h"
#include "Classes/building/load/Answers.h"
#include "Classes/building/load/Restore.h"
#include "Classes/building/load/Sections.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/FriendList.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/rules/Session.h"
#include "Classes/ui/Building.h"
#include "Classes/ui/shows/Timeline.h"
#include "engine/Loop.h"
#include "engine/system/Device.h"
#include "engine/system/Log.h"

using enum Loader::Argument;

// `owner` is whoever's building is shown and `player` the one who plays; they differ on a visit.
// `visitor` adds its field on a visit only, and a missing country is sent as "en".
static void add(Query& query, Loader::Argument argument) {
    const StoreVal& store = *StoreVal::shared();
    switch (argument) {
    case owner:
        query.add("user_id", session().userId);
        break;
    case player:
        query.user();
        break;
    case visitor:
        if (!session().isOwner) query.add("from_id", store.kakaoId);
        break;
    case language:
        query.add("lang", store.device_language);
        break;
    case country:
        query.add("country", store.country_code.empty() ? "en" : store.country_code);
        break;
    case allQuests:
        query.add("from", 0).add("to", questMax);
        break;
    case sendLog:
        query.add("send_log", "AAA");
        break;
    case loadType:
        query.add("lotype", 1);
        break;
    }
}

// The same text, name and seconds run together, goes to the log and to the server.
static void reportTime(const char* name, double seconds) {
    std::ostringstream entry;
    entry << name << seconds;
    engine::log("%s", entry.str().c_str());
    Query("send_log?").raw(entry.str()).send({.dispensable = true});
}

void Loader::askAgain(Site site, std::function<void()> done, double waitedFor) const {
    // A first silence that came within 3 s is asked again after a moment, with `done` still
    // pending. A slower one, or a second for the same operation, lets the start go on at once and
    // moves the question to the background. The operation is entered in `unanswered` in either
    // case, as the insertion comes first in the condition.
    static constexpr double quick = 3;
    engine::Node& building = *site.building.node();
    // The start doesn't wait for a second silence.
    if (session().unanswered.insert(operation).second && waitedFor < quick) {
        building.run(later(aMoment, [=, this] { load(site, done); }));
        return;
    }
    // Not below a popup or a game, which may show or book what the answer changes; but as soon as it has
    // gone, or whoever leaves then loses what waits for the answer.
    building.schedule(operation, aMoment, [=, this, &building, waited = 0.f](float dt) mutable {
        waited += dt;
        // Looks again every moment until enough time has gone by and the building is free.
        if (waited < aWhile || !mayOpenByItself(site.building)) return;
        // Comes before the load, which may schedule the same name again if it fails.
        building.unschedule(operation);
        // Without `done`, which has been called already and must not move the chain twice.
        load(site);
    });
    // The caller goes on as if the table had come, so whatever is dispensable must be able to be
    // missing.
    if (done) done();
}

void Loader::load(Site site, std::function<void()> done) const {
    // `outdated` points to a flag in StoreVal; without one, a table on file counts as current
    // unless asksFirst is set.
    const bool outdated = cache.asksFirst || (cache.outdated && StoreVal::shared()->*cache.outdated);
    // Gives false without calling `done` if the loader has no cached form or nothing is on file
    // under its prefix.
    const auto fromCache = [this, done] {
        Cabinet& cabinet = *Cabinet::shared();
        if (!cache.rebuild || !cabinet.check_Cabinet(cache.prefix)) return false;
        cache.rebuild(cabinet);
        if (done) done();
        return true;
    };
    // A current table on file means that no request is sent at all.
    if (!outdated && fromCache()) return;
    Query query(operation);
    for (const Argument argument : arguments) add(query, argument);
    // Even an outdated table is better than none, so the cache is tried again here. For a needed
    // loader the error box comes and `done` is left uncalled, which stops the chain. The waiting
    // time is measured from here for askAgain.
    const auto missing = [=, this, asked = engine::loop().time()] {
        if (fromCache()) return;
        needed ? showNetworkError() : askAgain(site, done, engine::loop().time() - asked);
    };
    const auto answered = [=, this, sent = engine::deviceClock().now()](const std::string& answer) {
        if (timedAs) reportTime(timedAs, engine::deviceClock().now() - sent);
        // A reader that rejects the answer is treated just like silence.
        if (!read(site, answer)) return missing();
        // Stays behind the reader, as readAttendance looks for its operation in this set.
        session().unanswered.erase(operation);
        // The flag is cleared only after a good answer, so after a failure the next load asks
        // again.
        if (cache.outdated && std::exchange(StoreVal::shared()->*cache.outdated, false)) {
            // Once the texts themselves are on file.
            engine::loop().atFrameEnd([] { Cabinet::shared()->recordTextVersions(); });
        }
        if (done) done();
    };
    // What is the same for all players is a catalogue.
    const bool ofPlayer =
        std::ranges::any_of(arguments, [](Argument a) { return a == owner || a == player; });
    // A question about the owner or the player passes Refusal::None unless the loader is marked
    // neverEmpty; a catalogue such as the shop passes NoCatalogue. `furniture` is of the first
    // kind, `friends` of the second.
    query.send({.owner = site.building.node(),
                .ofBuilding = true,
                .refusal = ofPlayer && !neverEmpty ? Refusal::None : Refusal::NoCatalogue,
                .done = answered,
                .failed = missing});
}

// Most readers take whatever comes.
static Loader::Reader by(void (*read)(Site, std::string_view)) {
    // The comma runs the reader and then gives true, so such an answer is never taken for a
    // missing one. readSignIn and readWholeVisit are used without this wrapper and give their own
    // verdict.
    return [=](Site site, std::string_view answer) { return read(site, answer), true; };
}
static Loader::Reader by(void (*read)(std::string_view)) {
    return [=](Site, std::string_view answer) { return read(answer), true; };
}
static Loader::Reader by(void (Cabinet::*set)(std::string_view)) {
    return [=](Site, std::string_view answer) { return (Cabinet::shared()->*set)(answer), true; };
}

// The building can stand without it.
static Loader dispensable(Loader loader) {
    // Works on a copy, so the loader passed in keeps its own setting; readPackage relies on this
    // for `interactions`.
    loader.needed = false;
    return loader;
}
static Loader neverEmpty(Loader loader) {
    // Includes dispensable, so a silence here leads to askAgain and not to the error box.
    loader.neverEmpty = true;
    return dispensable(std::move(loader));
}

static void readPackage(Site site, std::string_view answer) {
    readMonthlyPackage(answer);
    // Shown after the reader, which brings the number of days up to date.
    site.display.showPackageDays(StoreVal::shared()->d_dayMonthlyPackage);
    // The question brings the day's diamonds by mail, which a building that stands has asked for before.
    static const Loader mail = dispensable(loaders::interactions);
    // During the start the chain asks for the interactions itself, in a step after this one. Only
    // a building that already stands needs the extra question.
    if (site.building.gate().state == TouchGate::State::standing) mail.load(site);
}

static void readQuestStates(Site site, std::string_view answer) {
    // Static, because load() keeps `this` in its callbacks until the answer comes; a local loader
    // would be gone by then. The quests are stored before the request, as readQuestProgress writes
    // its counts into them.
    static const Loader progress{"quest_prc?", {player}, by(readQuestProgress)};
    Cabinet::shared()->set_quest_data(answer);
    progress.load(site);
}

namespace loaders {

using C = Cabinet;

// clang-format off
const Loader account         = dispensable({"info_user_account?",       {owner}, by(check_account)});
const Loader bonusEvents     = dispensable({"get_event_client?",        {owner}, by(readBonusEvents)});
// Has no cached table, so it is asked for each time.
const Loader interactions    {"interaction?",             {owner, visitor, sendLog, loadType}, by(&C::set_interaction_data)};
// Asked for again after a change of language; otherwise the table on file will do.
const Loader cardAttributes  {"card_attr?",               {language, loadType}, by(&C::set_card_attribute_data),
                              {"card_attribute_key_", &C::get_card_attribute_data, &StoreVal::isChangeLanguage}};

const Loader versionCheck    = dispensable({"get_version_check?",       {}, by(&C::set_version_check)});
// There is no flag to outdate these texts: once on file, they are taken from there until the table
// is gone.
const Loader uiText          = dispensable({"get_ui_text?&",            {language}, by(&C::set_UIText_data),
                              {"ui_text_key_", &C::get_UIText_data}});
const Loader dailyReset      = dispensable({"get_daily_reset?",         {player}, by(readDailyReset)});
const Loader cardNicks       = dispensable({"get_card_nickname?",       {language}, by(readCardNicks),
                              {"card_nick_key_", &C::get_CardNickName}});
// Without a cached form here; the chain restores the last list itself before asking.
const Loader friends         = neverEmpty({"friends_info?",            {player}, by(readFriendList)});
const Loader attendance      = neverEmpty({"get_attend_check?",        {player}, by(readAttendance)});
// The server is asked even when a table is on file, which serves only if the answer fails.
const Loader shop            {"shop_info?",               {language}, by(&C::set_shop_data),
                              {.prefix = "shop_key_", .rebuild = &C::get_shop_data, .asksFirst = true}};
// The empty braces mean no cache; the last text makes load() report how long the answer took.
const Loader signIn          {"user_login?",              {player, language}, readSignIn, {}, "login_time:"};
// No step of its own: the chain asks for it once the sign-in has been answered.
const Loader eventAlarms     = dispensable({"get_event_alarm?",         {country, player}, by(readEventAlarms)});
const Loader monthlyPackage  = neverEmpty({"get_subscription_status?", {player}, by(readPackage)});
const Loader collectionCards = dispensable({"collection_card?",         {}, by(&C::set_collection_card_data),
                              {"collection_card_key_", &C::get_collection_card_data}});
const Loader collectionItems = neverEmpty({"get_collection?",          {player}, by(readCollection)});
const Loader ranking         = neverEmpty({"ranking_info?",            {owner}, by(readRanking)});
// Titles, conditions, stories and scripts each have their own flag, so a change to one makes only
// that one be asked for again.
const Loader questTitles     {"get_quest_name?",          {allQuests, language}, by(&C::set_quest_title),
                              {"quest_title_key_", &C::get_quest_title, &StoreVal::updateQuestName}};
const Loader questConditions {"get_quest_cond?",          {allQuests, language}, by(&C::set_quest_cond),
                              {"quest_cond_key_", &C::get_quest_cond, &StoreVal::updateQuestCond}};
const Loader questStories    {"get_quest_story?",         {allQuests, language}, by(&C::set_quest_story),
                              {"quest_story_key_", &C::get_quest_story, &StoreVal::updateQuestStory}};
const Loader questNpcs       = dispensable({"get_quest_npc?",           {language}, by(&C::set_quest_npc),
                              {"quest_npc_key_", &C::get_quest_npc}});
const Loader questScripts    {"get_script_str?",          {allQuests, language}, by(&C::set_quest_script),
                              {"quest_script_key_", &C::get_quest_script, &StoreVal::updateQuestScript}};

const Loader userInformation {"user_info?",               {owner, loadType}, by(readUser)};
// Cards and consumers come from the cabinet if it has them, so whoever changes the building shown
// must have cleared the former owner's tables.
const Loader cards           {"user_card?",               {owner, loadType}, by(&C::set_card_data),
                              {"card_key_", &C::get_card_data}};
const Loader floors          {"floor?",                   {owner, loadType}, by(readFloors)};
const Loader consumers       {"get_customer?",            {owner, loadType}, by(&C::set_consumer_data),
                              {"consumer_key_", &C::get_consumer_data}};
const Loader furniture       {"inventory_all?",           {owner}, by(readFurniture)};

// This loader and those below are no steps of either chain.
const Loader ingredients     {"ingredient_info?",         {owner}, by(&C::set_ingredient_data)};
const Loader newAlarms       {"alarm_info?",              {owner}, by(&C::set_new_alarm_data)};
// When the quests come from the cache, readQuestStates doesn't run and the progress isn't asked
// for.
const Loader quests          {"get_quest?",               {owner}, by(readQuestStates),
                              {"quest_key_", &C::get_quest_data}};
const Loader friendInformation {"get_friend_data?",       {owner, language}, readWholeVisit};
// clang-format on

} // namespace loaders
