#pragma once

#include "Classes/data/Singleton.h"
#include "Classes/data/net/Request.h"

struct InterActionData;

// The loading guard, and the requests that several screens share.
class ServerSenderManager : public Singleton<ServerSenderManager> {
public:
    // --- While a hold is open, no touch, key or custom event reaches the game. The building shows that by
    // the events "schedule_rotate_load" and "unschedule_rotate_load".
    void schedule_rotate_load();
    void un_schedule_rotate_load();
    // Forgets all requests under way, and nothing waits for them any more.
    void dropRequests();

    // The player's own values, as "level=3&exp=20". Nobody hears of a lost one.
    void send_interactuuid(std::string_view values, std::function<void()> answered = {});

    // --- Quests, by their id
    void update_quest(int quest);
    void insert_quest_prc(int quest);
    void insert_quest_prc_tutorial_end(int quest);

    // --- Interactions and cards. The screen that asks gets the answer for as long as it is there.
    using Answered = std::function<void(const std::string& body)>;
    // Puts them into the cache and their manager first.
    void getInteractionFromServer(engine::Counted& screen, std::function<void()> loaded);
    void getCardDataFromServer(engine::Counted& screen, std::string_view user, std::string_view uuid,
                               Answered answered);
    void delete_card(std::string_view uuid, std::string event = {}); // on the server alone

    // --- Single values
    void update_attend_check(int day, int state);
    void getChatSrvStatus();
    void setAdRegentime();
    void getAdRegentime();

    // --- For callers outside this project: the game itself uses none of these
    // Their answers only tell whether they arrived.
    void HttpRequestCreate_to_AfterAction(const Query& query, std::string event = {}); // under the guard
    void HttpRequestCreate_Non_schedule(const Query& query);
    void HttpRequestCheckFail(const Query& query); // the server may refuse it
    void addInteractionData(const InterActionData& record);
    void userInfoCachingRequest(std::string_view user);
    void friendInfoCachingRequest(std::string_view user);
    void updateBeautyItem(int ticket, int change); // by eBEAUTY_TICKET

private:
    int rotate_load_count = 0;
};
