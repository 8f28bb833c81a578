/*
 * Registers phones, finds accounts by a linked address or a code, and keeps the lists of Facebook
 * friends. Almost all of it lies in the figures of the player, while the friends have a table of
 * their own. Lookups by anything but the id go through holderOf, which searches all players and
 * refuses the request when nobody matches. An address and a code therefore have to point to one
 * player at most: linkTo sees to that for addresses, newCode replaces the player's former code.
 */
#include "server/Rows.h"
#include "server/operations/Rooms.h"

#include <random>

namespace server {

// The address is taken from whoever has it before the player gets it, so that holderOf can't come
// upon a former holder first. Only figures are erased in the loop, never a player, so the loop
// stays valid.
void linkTo(World& world, Player& player, const std::string& google) {
    for (auto& [id, other] : world.players)
        if (other.figures["gmail"] == google) other.figures.erase("gmail");
    player.figures["gmail"] = google;
}

// The player one of whose figures is this text.
static Record& holderOf(Call& call, const char* figure, const std::string& value) {
    // An empty text matches nobody. Without that check it would match the first player who lacks
    // the figure, since looking it up with [] makes it an empty one.
    for (auto& [id, player] : call.world.players)
        if (!value.empty() && player.figures[figure] == value) return player.figures;
    throw Refused{};
}

// One layout for both lookups, so that an account reads the same whether it was found by its id or
// by its address.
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

// The address has to leave its former holder before the figures are stored. A request without one
// skips that step.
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

// A new one each time, without the signs that are easily mistaken for each other.
static std::string newCode(Call& call) {
    // These are 31 signs: i, l, o, 0 and 1 are left out.
    constexpr std::string_view signs = "abcdefghjkmnpqrstuvwxyz23456789";
    Record& figures = call.player().figures;
    // The former code is part of the seed, so that a second request within the same second still
    // starts from another seed, although the time is cut to whole seconds.
    std::mt19937_64 luck(std::hash<std::string>()(figures["user_id"] + figures["user_code"]) +
                         size_t(call.now));
    std::string code;
    while (code.size() < 10) code += signs[luck() % signs.size()];
    // The former code is overwritten, and byCode no longer finds the player by it.
    return figures["user_code"] = code;
}

// --- The Facebook friends who play, and those who were invited

static Record& facebookLists(Call& call) {
    // The table has a single record, which newFacebookFriends makes. Until then both reading and
    // updating are refused.
    Records& lists = call.player().tables["facebook"];
    if (lists.empty()) throw Refused{};
    return lists.begin()->second;
}

static std::string facebookFriends(Call& call) {
    return row(call.player().figures, "- number user_id") + row(facebookLists(call), "friends_id invite_id");
}

static std::string putFacebookFriends(Call& call) {
    put(facebookLists(call), call.arguments);
    return "OK";
}

// try_emplace makes the record before putFacebookFriends looks for it. If there is one already,
// the answer is "Fail" and the lists stay as they were.
static std::string newFacebookFriends(Call& call) {
    return call.player().tables["facebook"].try_emplace("lists").second ? putFacebookFriends(call) : "Fail";
}

static const std::string phoneFields = "user_id os device version gmail facebook_id registration";
static const std::string facebookFields = "user_id friends_id invite_id";

static const Answers answers{Kind::Game,
                             {
                                 {"user_exist? user_id", accountNumber},
                                 {"get_user_exist? user_id", isTaken},
                                 {"info_user_account? user_id", account},
                                 {"info_user_account_gmail? gmail", linkedAccount},
                                 {"insert_user_account? " + phoneFields, putPhone},
                                 {"update_user_account? " + phoneFields, putPhone},
                                 {"get_user_id_by_code? user_code", byCode},
                                 {"get_user_code? user_id", newCode},
                                 {"info_facebook_friends? user_id", facebookFriends},
                                 {"insert_facebook_friends? " + facebookFields, newFacebookFriends},
                                 {"update_facebook_friends? " + facebookFields, putFacebookFriends},
                             }};

} // namespace server
