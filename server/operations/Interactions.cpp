#include "server/Rows.h"
#include "server/operations/Rooms.h"

namespace server {

// A visitor sees the work that is under way there, and the greetings and helps that he has left himself.
static bool isShownTo(const std::string& visitor, const Record& record) {
    const std::string type = std::to_string(number(record, "type"));
    const auto from = record.find("from_id");
    return isAmong(type, "2 4 13 14") ||
           (isAmong(type, "5 6 7 8") && from != record.end() && from->second == visitor);
}

static std::string interactions(Call& call) {
    Player& owner = call.player();
    const bool isVisit = call.arguments.has("from_id");
    if (!isVisit) payMonthly(call); // the game may have been open overnight
    std::string answer;
    int count = 0;
    for (const auto& [uuid, record] : owner.tables["interactions"]) {
        if (isVisit && !isShownTo(call.arguments["from_id"], record)) continue;
        answer += row(record, "- uuid") + row(owner.figures, "user_id") +
                  row(record, "from_id type flag content message");
        ++count;
    }
    return std::to_string(count) + "\n" + answer;
}

static std::string deleteAlike(Call& call) {
    const auto isNamed = [&](const auto& record) {
        return std::ranges::all_of(std::array{"from_id", "message", "type"}, [&](const char* field) {
            return row(record.second, field) == call.arguments[field] + "\n";
        });
    };
    return std::erase_if(call.player().tables["interactions"], isNamed) > 0 ? "OK" : "Fail";
}

// What needs a show of its own stays: cards and boxes.
static std::string receiveGifts(Call& call) {
    std::erase_if(call.player().tables["interactions"], [](const auto& entry) {
        return isAmong(std::to_string(number(entry.second, "type")), "19 20 21 22 23 24 25 27 29");
    });
    return "OK";
}

// One that comes already used is only for the books: no mailbox shows it. That of the week's reward tells
// that it is paid, even if the game's own word of it gets lost.
static std::string insert(Call& call) {
    const std::string answer = insertInto("interactions")(call);
    if (call.arguments["isused"] != "1") return answer;
    call.player().tables["interactions"].erase(call.arguments["uuid"]);
    if (call.arguments["message"] == "주간보상") call.player().figures["previous_rank_reward"] = "1";
    return answer;
}

static const std::string interactionFields = "uuid user_id from_id type flag content message isused";

static const Answers answers{Kind::Game,
                             {
                                 {"interaction? user_id from_id send_log lotype", interactions},
                                 {"insert_interaction? " + interactionFields, insert},
                                 {"update_interaction? " + interactionFields, updateIn("interactions")},
                                 {"delete_interaction? uuid", deleteFrom("interactions")},
                                 {"delete_interaction_message? user_id from_id message type", deleteAlike},
                                 {"receive_mailbox_items? user_id", receiveGifts},
                             }};

} // namespace server
