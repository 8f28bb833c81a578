#pragma once

// The local copy of the server's tables, so that a building can start without loading them all again.

#include "Classes/data/Singleton.h"
#include "Classes/data/cache/KeyValueFile.h"

struct Card;
struct Consumer;
struct FloorData;
struct FriendData;
struct Ingredient;
struct InterActionData;
struct ItemData;
struct RankingData;

// Each table is in memory with its manager or in StoreVal, and in the cache under its prefix. `set_` takes it
// from a server's answer into both, `get_` rebuilds memory from the cache; `update_`, `insert_` and `delete_`
// change one record in both.
class Cabinet : public Singleton<Cabinet> {
public:
    Cabinet();

    // --- The records in the cache
    bool check_Cabinet(std::string_view prefix) const { return store_.any(prefix); }
    std::string getValue_Cabinet(std::string_view key) const; // empty without one
    void delete_Cabinet(std::string_view prefix);             // on file, too, when it returns
    bool is_accessed_Key_card_data(std::string_view uuid) const;
    bool is_accessed_Key_furniture_data(std::string_view uuid) const;
    bool is_accessed_Key_interaction_data(std::string_view uuid) const;

    // --- Wipes. The records go at once, what the managers hold with the screens at the end of the frame.
    void removeAllFile();
    void removeAllButNeeded();   // what the next start may not get again
    void remove_language_text(); // what the server sends in the player's language
    void f_removeAllFile();      // of the building that is shown, before another player's
    // Into "error.txt"; the cache may be the reason, so all of it goes.
    void writeErrorLog(const std::string& message);

    // --- The player. `own` is false for the record of a player who is visited.
    void set_user_data(std::string_view answer, bool own);
    void update_user_data(); // and reports it
    void set_ingredient_data(std::string_view answer);
    void update_ingredient_data(const Ingredient& stock);
    void set_new_alarm_data(std::string_view answer);
    void update_new_alarm_data(int badge, bool on); // in memory alone
    void update_option_data();
    void set_ad_regentime(int seconds);
    void get_ad_regentime();

    // --- The building
    void set_card_data(std::string_view answer);
    void get_card_data();
    void update_card_data(const Card& card);
    void insert_card_data(const Card& card);
    void delete_card_data(std::string uuid);
    void set_furniture_data(std::string_view answer);
    void update_furniture_data(const ItemData& item);
    void insert_furniture_data(ItemData item);
    void delete_furniture_data(std::string uuid, int stage);
    void set_interaction_data(std::string_view answer);
    void update_interaction_data(const InterActionData& record);
    void insert_interaction_data(const InterActionData& record);
    void delete_interaction_data(std::string uuid);
    void set_consumer_data(std::string_view answer);
    void get_consumer_data();
    void update_consumer_data(const Consumer& slot);

    // --- Other players
    void get_friend_data();
    void update_friend_data(const FriendData& user);
    void insert_friend_data(const FriendData& user);
    void delete_friend_data(FriendData user); // and all of its name from memory
    void set_ranking_data(std::string_view answer);
    void insert_ranking_data(const RankingData& row);
    // The player's helps in other buildings, up to 100 a day; -1 until the interactions have been loaded.
    int get_friend_help_count() const { return friend_help_count; }
    void set_friend_help_count(); // one more

    // --- Catalogues and texts
    void set_shop_data(std::string_view answer);
    void get_shop_data();
    void set_card_attribute_data(std::string_view answer);
    void get_card_attribute_data();
    void set_collection_card_data(std::string_view answer);
    void get_collection_card_data();
    void set_UIText_data(std::string_view answer);
    bool get_UIText_data(); // always true, like the next one
    void set_CardNickName(std::string_view answer);
    bool get_CardNickName();
    // Tells which tables of texts have changed on the server since they were cached.
    void set_version_check(std::string_view answer);
    // On file a version counts when its texts are there. Until then the old ones will do.
    void recordTextVersions();
    // All texts are due.
    void forgetTextVersions();

    // --- Quests
    void set_quest_data(std::string_view answer);
    void get_quest_data();
    // Something has happened that quests may count, or has reached a value.
    void update_quest_data(int condition, int value, bool add);
    void update_quest_data2(int quest); // its record in the quest table has changed
    void set_quest_title(std::string_view answer);
    void get_quest_title();
    void set_quest_cond(std::string_view answer);
    void get_quest_cond();
    void set_quest_story(std::string_view answer);
    void get_quest_story();
    void set_quest_npc(std::string_view answer);
    void get_quest_npc();
    void set_quest_script(std::string_view answer);
    void get_quest_script();

    // --- For callers outside this project: the game itself uses none of these
    bool get_user_data();
    void get_ingredient_data();
    void get_new_alarm_data();
    void set_option_data(const std::string& user); // the defaults
    bool get_option_data();
    void update_floor_data(const FloorData& floor);
    void set_floor_shop_data(std::string_view answer);
    void remove_floor_shop_data() {}
    void get_furniture_data();
    void get_interaction_data();
    void insert_consumer_data(const Consumer&) {}
    void set_friend_data(std::string_view answer);
    void get_ranking_data();
    void update_ranking_data(const RankingData& row);
    void delete_ranking_data(int key);
    void set_friend_help_count(int count) { friend_help_count = count; }

private:
    void removeTCH() { store_.startAnew(); }

    KeyValueFile store_;
    std::string textVersions_; // on the server
    int friend_help_count = -1;
};
