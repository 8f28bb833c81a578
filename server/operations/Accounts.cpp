#include "server/Rows.h"
#include "server/operations/Rooms.h"

namespace server {

void linkTo(World& world, Player& player, const std::string& google) {
    for (auto& [id, other] : world.players)
        if (other.figures["gmail"] == google) other.figures.erase("gmail");
    player.figures["gmail"] = google;
}

// The player one of whose figures is this text.
static Record& holderOf(Call& call, const char* figure, const std::string& value) {
    for (auto& [id, player] : call.world.players)
        if (!value.empty() && player.figures[figure] == value) return player.figures;
    throw Refused{};
}

static std::string accountRow(const Record& figures) {
    return row(figures, "- - - user_id - - - - - - chat_icon chat_icon_date chat_icon_days");
}

// There is none until a phone has told of itself.
static std::string account(Call& call) {
    const Record& figures = call.player().figures;
    return figures.contains("os") ? accountRow(figures) : "Fail";
}

static std::string linkedAccount(Call& call) {
    return accountRow(holderOf(call, "gmail", call.arguments["gmail"]));
}

static std::string putPhone(Call& call) {
    if (call.arguments.has("gmail")) linkTo(call.world, call.player(), call.arguments["gmail"]);
    return putFigures(call);
}

static std::string accountNumber(Call& call) { return row(call.player().figures, "number"); }

// "OK" says that the id is free.
static std::string isTaken(Call& call) { return call.world.find(call.arguments["user_id"]) ? "Exist" : "OK"; }

static std::string byCode(Call& call) {
    return holderOf(call, "user_code", call.arguments["user_code"])["user_id"];
}

static const std::string phoneFields = "user_id os device version gmail registration";

static const Answers answers{Kind::Game,
                             {
                                 {"user_exist? user_id", accountNumber},
                                 {"get_user_exist? user_id", isTaken},
                                 {"info_user_account? user_id", account},
                                 {"info_user_account_gmail? gmail", linkedAccount},
                                 {"insert_user_account? " + phoneFields, putPhone},
                                 {"update_user_account? " + phoneFields, putPhone},
                                 {"get_user_id_by_code? user_code", byCode},
                             }};

} // namespace server
