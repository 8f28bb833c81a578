#include "server/Home.h"
#include "server/Rows.h"

namespace server {

static const Answers all{
    Kind::Game, "interaction", [](Call& call) {
        const auto& table = home(call).tables["interactions"];
        std::string answer = std::to_string(table.size()) + "\n";
        for (const auto& [uuid, record] : table)
            answer += row(record, {"", "uuid", "user_id", "from_id", "type", "flag", "content", "message"});
        return answer;
    }};
static const Answers insert{Kind::Game, "insert_interaction", insertInto("interactions")};
static const Answers update{Kind::Game, "update_interaction", updateIn("interactions")};
static const Answers remove{Kind::Game, "delete_interaction", deleteFrom("interactions")};

} // namespace server
