/*
 * Wipes cached records and managers by table, keeps interface texts and card nicknames in both
 * places, and decides which tables of texts are due again. A wipe picks its rows by flags, acts on
 * the cache at once and a second time at the end of the frame, when the managers follow. For the
 * texts, set_version_check compares the server's versions with those on file and raises flags in
 * StoreVal; recordTextVersions then writes a version down only once its flag is off.
 */
#include "Classes/data/cache/Cabinet.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/ErrorLog.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/records/RankingDataManager.h"
#include "engine/Loop.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

using namespace engine;

Cabinet::Cabinet() : store_("Cabinet_data.tch", reportStorageError) {
    log("Open Cabinet");
    log("Close Cabinet");
}

std::string Cabinet::getValue_Cabinet(std::string_view key) const {
    const std::string* value = store_.get(key);
    return value ? *value : "";
}

void Cabinet::delete_Cabinet(std::string_view prefix) {
    store_.removeAll(prefix);
    store_.commit();
}

bool Cabinet::is_accessed_Key_card_data(std::string_view uuid) const {
    return store_.has("card_key_" + std::string(uuid));
}
bool Cabinet::is_accessed_Key_furniture_data(std::string_view uuid) const {
    return store_.has("furniture_key_" + std::string(uuid));
}
bool Cabinet::is_accessed_Key_interaction_data(std::string_view uuid) const {
    return store_.has("interaction_key_" + std::string(uuid));
}

// --- Wipes

enum Wipe { whole = 1, language = 2, owner = 4 };
// It shares the bits of Wipe but starts no wipe itself: it is passed as `kept`, to spare the rows
// that carry it.
constexpr int needed = 8; // to go on when the server can't give it again

// A row goes with each wipe whose bit it has. "card_key_" has 1 | 4 = 5, so a wipe of the owner
// (4) takes it and one of the language (2) does not.
static constexpr struct {
    std::string_view prefix;
    int wipes;
} records[] = {
    {"shop_key_", whole | language | needed},
    {"furniture_key_", whole | owner},
    {"card_key_", whole | owner},
    {"card_attribute_key_", whole | language | needed},
    {"floor_shop_key_", whole | owner},
    {"interaction_key_", whole | owner},
    {"friend_key_", whole | needed},
    {"quest_key_", whole},
    {"consumer_key_", whole | owner},
    {"ingredient_key_", whole},
    {"new_alarm_key_", whole},
    {"ranking_key_", whole},
    {"collection_card_key_", whole},
    {"quest_title_key_", whole | language | needed},
    {"quest_cond_key_", whole | language | needed},
    {"quest_npc_key_", whole | language},
    {"quest_story_key_", whole | language | needed},
    {"quest_script_key_", whole | language | needed},
    {"ui_text_key_", whole | language | needed},
    {"card_nick_key_", whole | language},
};

// No row has `language`, so such a wipe removes records from the cache and leaves the managers as
// they are. `kept` isn't looked at here either.
static constexpr struct {
    void (*empty)();
    int wipes;
} managers[] = {
    {InterActionDataManager::deleteInstance, whole | owner},
    {Friends_InterActionDataManager::deleteInstance, whole},
    {RemovedInteractions::deleteInstance, whole},
    {ItemDataManager::deleteInstance, whole},
    {ItemDataManager::deleteInstance_to_friend, owner},
    {QuestDataManager::deleteInstance, whole},
    {RankingDataManager::deleteInstance, whole},
    {CardManager::deleteInstance, whole | owner},
    {FriendDataManager::deleteInstance, whole},
    {FloorDataManager::deleteInstance, whole | owner},
    {[] { StoreVal::shared()->visited = {}; }, whole | owner}, // or the player would count as away for good
};

static void wipe(Wipe which, int kept = 0) {
    // Captured by value, as it runs again at the end of the frame, when the arguments of wipe are
    // gone.
    const auto removeRecords = [=] {
        for (const auto& [prefix, wipes] : records)
            if (wipes & which && !(wipes & kept)) Cabinet::shared()->delete_Cabinet(prefix);
    };
    removeRecords();
    loop().atFrameEnd([=] {
        removeRecords(); // once more: until now the screens went on writing single ones
        for (const auto& [empty, wipes] : managers)
            if (wipes & which) empty();
    });
}

void Cabinet::removeAllFile() {
    removeTCH();
    wipe(whole);
}
// Reads the needed records out before the store starts anew, then puts them back and commits once.
// The wipe that follows has to be told to keep them, or its two passes would remove them again:
// "shop_key_" has 1 | 2 | 8 = 11, and 11 & 8 spares it.
void Cabinet::removeAllButNeeded() {
    std::map<std::string, std::string> texts;
    for (const auto& [prefix, wipes] : records)
        if (wipes & needed)
            for (const std::string& key : store_.keys(prefix)) texts[key] = *store_.get(key);
    removeTCH();
    for (const auto& [key, text] : texts) store_.put(key, text);
    store_.commit();
    wipe(whole, needed);
}
void Cabinet::remove_language_text() { wipe(language); }
void Cabinet::f_removeAllFile() { wipe(owner); }

// The `::` picks the free function; without it the method would call itself without end.
void Cabinet::writeErrorLog(const std::string& message) {
    ::writeErrorLog(message);
    removeAllFile();
}

// --- Texts

void Cabinet::set_UIText_data(std::string_view answer) {
    for (const auto& [tag, text] : readPairs(answer)) {
        StoreVal::shared()->setUIText(std::string(tag), std::string(text));
        store_.put("ui_text_key_" + std::string(tag), std::string(text));
    }
}

bool Cabinet::get_UIText_data() {
    store_.each("ui_text_key_", [](std::string_view tag, const std::string& text) {
        StoreVal::shared()->setUIText(std::string(tag), text);
    });
    return true;
}

void Cabinet::set_CardNickName(std::string_view answer) {
    for (const auto& [card, name] : readPairs(answer)) {
        StoreVal::shared()->setCardNick(std::string(card), std::string(name));
        store_.put("card_nick_key_" + std::string(card), std::string(name));
    }
}

bool Cabinet::get_CardNickName() {
    store_.each("card_nick_key_", [](std::string_view card, const std::string& name) {
        StoreVal::shared()->setCardNick(std::string(card), name);
    });
    return true;
}

// Joins the name of a table in the version list to the flag in StoreVal that says its texts are
// due.
static constexpr struct {
    std::string_view table;
    bool StoreVal::*changed;
} texts[] = {
    {"ui_text", &StoreVal::updateUIText},         {"quest_name", &StoreVal::updateQuestName},
    {"quest_cond", &StoreVal::updateQuestCond},   {"quest_script", &StoreVal::updateQuestScript},
    {"quest_story", &StoreVal::updateQuestStory}, {"card_attr", &StoreVal::isChangeLanguage},
};
static constexpr const char* versionFile = "version_check.txt";

// Empty for a table that isn't there.
static std::string_view versionOf(std::string_view table, std::string_view pairs) {
    for (const auto& [name, version] : readPairs(pairs))
        if (name == table) return version;
    return {};
}

// Notes the server's versions and raises the flag of each table that differs from the file. With
// ui_text at 5 on file and 6 in the answer, updateUIText is set. Flags are only raised here, not
// taken back.
void Cabinet::set_version_check(std::string_view answer) {
    LineWriter lines;
    for (const auto& [name, version] : readPairs(answer)) lines.add(name).add(version);
    // The server counts no versions of the cards' texts: these change with the language.
    textVersions_ = lines.add("card_attr").add(StoreVal::shared()->device_language).take();
    // Read before recordTextVersions rewrites it, as the old versions are what the answer is
    // compared with.
    const std::string file = files().read(versionFile).value_or("");
    // What an earlier start has loaded in another language would stay.
    const std::string_view language = versionOf("card_attr", file);
    // An empty language means that the file records none, as on a first start; then there is no
    // change to react to.
    if (!language.empty() && language != StoreVal::shared()->device_language) remove_language_text();
    // Another number of tables makes all the flags go up. Without a file there are 0 pairs against
    // at least the one of card_attr, so a first start asks for everything.
    const bool otherTables = readPairs(file).size() != readPairs(textVersions_).size();
    for (const auto& [table, changed] : texts) {
        const std::string_view version = versionOf(table, textVersions_);
        // When the number is the same, a table the server doesn't name is left alone.
        if (!otherTables && (version.empty() || version == versionOf(table, file))) continue;
        log("update->%s", std::string(table).c_str());
        StoreVal::shared()->*changed = true;
    }
    recordTextVersions();
}

// While a flag is up, the version from the file is written again, so a start that ends before the
// texts arrive still finds a difference. With 5 on file and 6 on the server, 5 stays until the
// flag is down and this is called once more. A table not yet on file gets an empty version, which
// differs from 6 just as well.
void Cabinet::recordTextVersions() {
    // Before set_version_check, or after forgetTextVersions, there is nothing to record, and
    // writing would replace the file with an empty one.
    if (textVersions_.empty()) return;
    const std::string file = files().read(versionFile).value_or("");
    LineWriter lines;
    // The pair is a copy, so `version` can be changed; its views point into textVersions_ and
    // `file`, which both outlast the loop.
    for (auto [name, version] : readPairs(textVersions_)) {
        for (const auto& [table, changed] : texts)
            if (table == name && StoreVal::shared()->*changed) version = versionOf(name, file);
        lines.add(name).add(version);
    }
    files().write(versionFile, lines.take());
}

// Both have to go: with the file alone removed, the next recordTextVersions would write it again
// from memory.
void Cabinet::forgetTextVersions() {
    files().remove(versionFile);
    textVersions_.clear();
}

// --- What happens in the game

void Cabinet::update_quest_data(int condition, int value, bool add) {
    QuestDataManager::shared()->checkQuest(condition, value, add);
}

// One help counts towards two quest conditions.
void Cabinet::set_friend_help_count() {
    ++friend_help_count;
    quests::count(condition::npcHelped);
    quests::count(condition::friendHelped);
}
