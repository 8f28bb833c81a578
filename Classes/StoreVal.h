#pragma once

// The player's state. Every screen, loader and request reads and changes it through the one StoreVal.

#include "Classes/data/Singleton.h"
#include "Classes/data/records/ClothingCatalogue.h"
#include "Classes/data/records/EventInfo.h"
#include "Classes/data/records/UserData.h"

#include <ctime>
#include <map>
#include <optional>
#include <queue>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {
class NineSlice;
class Sprite;
struct Size;
} // namespace engine

// The inherited record is the player's own, also while another's building is shown. Values without a rule are
// plain fields; whoever sets one with a rule calls the operation of its name.
class StoreVal : public UserData, public Singleton<StoreVal> {
public:
    // --- Who plays, and where the servers are
    std::string google_id; // empty without a Google account
    std::string ms_sessionID;
    std::string server_url; // a request is this address, its name, "?" and the values
    std::string CDN_url, chatServer_url;
    std::tm getFirstLoginTime() const { return readTime(mt_firstLoginTime); }
    // "2016-05-10 13:45:20"; what the text does not give is 0.
    static std::tm readTime(const std::string& text);

    UserData visited; // whose building is being visited
    int maxfloor = 0; // storeys of the building that is shown

    Ingredient m_Ingredient;
    static std::string getIngredientColumnName(int type); // the server's; by eIngredientType

    // --- Gold, diamonds, experience
    int64_t NeedExp = 0; // of the level; 0 until it is known
    bool isLevelUp = false;
    // Counts as 1 until the server says more.
    float cardOfMonthMultiplier = 1;
    int getStat(int priceType) const;
    int64_t setNeedExp(int level);
    void takeExp(int64_t amount);
    void setLevelUpState(bool levelUp);
    void takeMoney(int amount); // below 0 to spend
    void takeCash(int amount);
    void send_goldInfo();
    void send_cashInfo();
    // The server took the last report not at all, so there nothing was paid.
    bool reportRefused = false;

    // What the floors of the player's own building earned: floor 1 is entry 0.
    using FloorMoney = std::array<int, 50>;
    FloorMoney WeekMoney{}, HighMoney{}, FloorTotalMoney{};
    void inputWeekMoney(int value, int floor) { inputMoney(WeekMoney, value, floor); }
    void inputHighMoney(int value, int floor) { inputMoney(HighMoney, value, floor); }
    void inputFloorTotalMoney(int value, int floor) { inputMoney(FloorTotalMoney, value, floor); }
    int getWeekMoney(int floor) const { return moneyOf(WeekMoney, floor); }
    int getHighMoney(int floor) const { return moneyOf(HighMoney, floor); }
    int getFloorTotalMoney(int floor) const { return moneyOf(FloorTotalMoney, floor); }
    int get_All_WeekMoney() const;
    // Book what a floor earned and report it, again later if that fails. They give the new value.
    int setWeekMoney(int money, int floor);
    int setHighMoney(int money, int floor);

    // --- Hearts, for `data/rules/Hearts.h`
    int mi_ticket_before = 0;   // what the head-up display showed last
    int mi_heartChargeTime = 0; // the period as the server tunes it; 0 until it has told

    // --- The game clock: seconds since 1970, UTC, as the server counts them; 0 until it has told
    double CurrentTime = 0;
    double get_CurrentTime(bool exact = false) const; // otherwise whole seconds
    void load_current_time_session();

    // --- Ids of new records
    int64_t client_uuid = 0;     // the player's number, the end of each id
    int64_t last_event_time = 0; // the front part of the last one: they only grow
    // The server may number `following` more records upward from this one.
    std::string get_client_uuid(int following = 0);

    // --- Texts. The first of a tag counts.
    void setUIText(std::string tag, std::string text) { uiTexts_.emplace(std::move(tag), std::move(text)); }
    void setCardNick(std::string id, std::string name) { cardNicks_.emplace(std::move(id), std::move(name)); }
    void clear_UIText();
    std::string getUITextByTag(std::string_view tag) const;
    std::string getCardNickById(std::string_view id) const;
    static std::string checkNextLine(std::string_view text);
    static std::string filterUIText(std::string_view text, std::string_view marker, std::string_view value);

    // --- Language
    std::string country_code;                     // "kr", "us"
    std::string device_language, server_language; // of texts and pictures; of the server's tables
    std::string selected_font_A, selected_font_B; // regular and bold
    bool isChangeLanguage = false;                // the cards' texts are still in the old one
    void setDeviceLanguage(std::string language);
    void setServerLanguage(std::string language);
    // Keeps them for the next start; an empty one stays as it was.
    void setFileLanguage(std::string country, std::string device, std::string server);
    bool getFileLanguage();
    std::string getSceneFileLanguage(std::string name) const;
    std::string getSpritelanguage(std::string name) const;

    // --- The frames of dialogs and of text boxes
    static engine::NineSlice* make_UIMain(engine::Size size);
    static engine::NineSlice* make_UIFont(engine::Size size);

    // --- Outfit. The clothes are in `avatar`, by AvatarSlot.
    HairController hairC;
    TopController topC;
    BottomsController bottomsC;
    ShoesController shoesC;
    FaceController faceC;
    SetClothController setC;
    int pulling = 0, spending = 0; // what the clothes add to attraction and purchasing power
    bool equippedSetItem = false;
    std::string setItemTag;
    std::optional<MyAvatar> m_MyAvatar; // none until the player's record was loaded
    // While the player's record is being loaded, there is nothing to take off.
    void setAvatarTag(int slot, std::string tag, bool loading);
    void init_pulling_spending();
    bool isEquipSetItem() const;
    std::string getSetItemTag() const { return getSetTag_shoesTag(gender, avatar[slotShoes].tag); }
    // Empty for what is no set of that gender.
    static std::string getSetTag_shoesTag(int gender, std::string_view shoesTag);
    static std::string getTopNum_setTag(int gender, std::string_view setTag);
    static std::string getBottomsNum_setTag(int gender, std::string_view setTag);
    static std::string getShoesNum_setTag(int gender, std::string_view setTag);
    void setMyAvatar(const MyAvatar& look); // and reports it
    void clear_MyAvatar() { m_MyAvatar.reset(); }
    void send_avatarInfo();

    // --- Sound, and the alerts that the phone shows while the game is closed
    int bgSound = 100, effectSound = 100; // percent
    bool cookAlarm = true, ingredientAlarm = true, heartRecievedAlarm = true, heartMaxAlarm = true;
    void setAlertCook(bool on);
    void setAlertIngredient(bool on);
    void setAlertHeartRecieved(bool on);
    void setAlertHeartMax(bool on);
    static void playEffect(std::string_view file, bool loop = false);
    static void playBackgroundMusic();

    // --- "New" marks: quests, mail, shop, cards, (none), collection, achievements, ingredients, friends,
    // bus, (none), events
    std::array<bool, 12> new_alarm{};
    int new_refresh = 0;
    int New_Ingredient_check = 0; // the slot that the last level opened
    int New_patron_check = -1;    // likewise
    int New_shop_check = 0;       // the level that opened new things in the shop

    // --- Seasonal events: the wreath, Christmas, the New Year clean-up
    int eventState = 0; // which one is on
    void set_current_event(int index, int value) { setCounter("current", current_event, index, value); }
    void set_chrismas_event(int index, int value) { setCounter("chrismas", chrismas_event, index, value); }
    void set_clear_event(int index, int value) { setCounter("clear", clear_event, index, value); }
    int get_current_event(int index) const { return getCounter("current", current_event, index); }
    int get_chrismas_event(int index) const { return getCounter("chrismas", chrismas_event, index); }
    int get_clear_event(int index) const { return getCounter("clear", clear_event, index); }

    std::vector<eventInfo> bonusEvents;

    // --- Offers
    bool isStartUpNoMoreShow = false, isEventNoMoreShow = false;
    int me_MonthlyPackageType = 0; // 1 is none
    int d_dayMonthlyPackage = 0;   // its days that are left
    bool is_startPackage_buy_1() const { return ms_startUp_package.substr(0, 1) == "1"; }
    bool is_startPackage_buy_2() const {
        return ms_startUp_package.size() > 1 && ms_startUp_package[1] == '1';
    }
    bool is_startPackage_buy_all() const { return is_startPackage_buy_1() && is_startPackage_buy_2(); }
    bool isPossiblePurchaseStartUp() const;

    static std::string get_beautyColumnName(int ticket); // the server's; by eBEAUTY_TICKET

    // --- Rewarded advertisements
    bool isAddmob = false; // whether advertisements are shown at all
    int ad_regentime = 0;  // seconds to the next
    bool adAvailable = false;
    void set_ad_regentime(int seconds);
    void update_ad_regentime(int elapsed);

    // --- What the servers say when the game starts
    std::string linkPage;
    float mf_magniti_card_advancement = 1; // of lucky synthesis
    // Which tables have to be loaded anew.
    bool updateUIText = false, updateQuestScript = false, updateQuestName = false, updateQuestCond = false,
         updateQuestStory = false;

    // --- Pictures: the one last picked in the gallery, and banners that are kept as files
    std::string rawData;
    void setRawData(std::string bytes);
    static void saveFile_Sprite(engine::Sprite& sprite, std::string_view fileName);

    struct facebookFriendInfo {
        std::string id, name;
    };
    std::vector<facebookFriendInfo> facebookFriends;

    // --- Chat
    struct ChatChannel {
        int port = -1; // closed
        int count = 0;
        int state = 5; // 1 idle, 2 good, 3 busy, 4 full, 0 anything else
    };
    struct ChatServer {
        std::array<ChatChannel, 5> channels;
        int port = -1; // of the channel that the player is in
    };
    ChatServer chatServer;
    int chatting_channel_num = 999;
    // A bought sign before the player's lines.
    struct chatIconInfo {
        std::string tag;
        std::tm date{}; // from when
        int days = 0;
        bool available = false;
    };
    chatIconInfo chatIcon;
    void setChatIconDateInfo(const std::string& date, int days); // after its tag
    // Tell the player's chat channel of good luck.
    void chatting_alarm_card_pick(int grade, std::string_view cardName);
    void chatting_alarm_card_advancement(int grade, std::string_view cardName);
    void chatting_alarm_gacha_pick(std::string_view prizeName, int rarity);
    void chatting_alarm_send(const std::string& text);

    // Compares a file that marks whose data the cache holds, and wipes the cache when it marks another's.
    static void txt_check(std::string_view fileName, const std::string& expected);

    // --- For callers outside this project: the game itself uses none of these
    std::string get_friend_uuid(int64_t number);
    int getAvatarId(int slot) const;
    struct st_effectSound {
        std::string file;
        bool loop;
    };
    std::queue<st_effectSound> effects;
    void tick_play_effect(); // the oldest of them
    void plus_current_event(int n) { current_event[0] += n; }
    void plus_chrismas_event(int n, int index) { chrismas_event[index] += n; }
    void plus_clear_event(int n, int index) { clear_event[index] += n; }

private:
    using EventCounters = std::array<int, 7>;
    using Texts = std::map<std::string, std::string, std::less<>>;

    static bool inBuilding();
    // Adds what a piece gives, or takes it away.
    void count(ClothingKind kind, std::string_view tag, int times);
    int64_t nextEventTime();
    static void inputMoney(FloorMoney& money, int value, int floor);
    static int moneyOf(const FloorMoney& money, int floor);
    static void setCounter(const char* event, EventCounters& counters, int index, int value);
    static int getCounter(const char* event, const EventCounters& counters, int index);

    EventCounters current_event{}, chrismas_event{}, clear_event{};
    Texts uiTexts_, cardNicks_;
};
