/*
 * Asks the server about an id and sorts its answer into one of four results. An accepted player's
 * number is stored before the callback runs, so the callback can already use it. A failed request
 * ends in the same callback.
 */
#include "Classes/start/UserCheck.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/net/Request.h"

using namespace engine;

UserCheck readUserCheck(std::string_view answer, int64_t& number) {
    for (const char* refusal : {"Badword", "Invalid", "2Short", "2Long"})
        if (answer == refusal) return UserCheck::Refused;
    if (answer.find("Fail") != answer.npos) return UserCheck::Unknown;
    // "2Short" with a line break is no number, although it begins like one.
    const std::string_view line = answer.substr(0, answer.find('\n'));
    // Only the first line counts, and a carriage return may stand in it. "12a" gives 0 and so
    // Failed, as does a plain 0.
    number = line.find_first_not_of("0123456789\r") == line.npos ? toNumber64(line) : 0;
    return number > 0 ? UserCheck::Accepted : UserCheck::Failed;
}

void checkUser(const std::string& id, Counted& screen, std::function<void(UserCheck)> answered) {
    Query("user_exist?")
        .add("user_id", id)
        .send({.owner = &screen,
               .done =
                   [answered](const std::string& body) {
                       int64_t number = 0;
                       const UserCheck result = readUserCheck(body, number);
                       if (result == UserCheck::Accepted) StoreVal::shared()->client_uuid = number;
                       answered(result);
                   },
               .failed = [answered] { answered(UserCheck::Failed); }});
}
