// How somebody becomes a player.

#include "server/Rows.h"
#include "server/operations/Fields.h"
#include "server/world/Players.h"

namespace server {

// The first rule broken decides the answer: words, then length, then characters. Whether the name
// is taken is not asked here but in `open`.
static std::string judge(Call& call) {
    const std::string& name = call.arguments["user_id"];
    for (const char* word : {"바보", "멍청", "stupid", "idiot"})
        if (name.find(word) != name.npos) return "Badword";
    // Sizes are in bytes. A Korean syllable has three in UTF-8, so two make 6 and pass, while six
    // make 18 and are "2Long".
    if (name.size() < 6) return "2Short";
    if (name.size() > 15) return "2Long";
    // Letters of Latin and Korean, and digits.
    for (const unsigned char c : name)
        if (c < 0x80 && !std::isalnum(c)) return "Invalid";
    return "Ok";
}

// A taken id must not get as far as `newcomer`, because opening an account assigns to the id's
// place among the players and would replace who is there.
static std::string open(Call& call) {
    const std::string& id = call.arguments["user_id"];
    return id.empty() || call.world.find(id) ? "Fail" : row(newcomer(call, id).figures, "number");
}

// The first two who work there.
static std::string workers(Call& call) {
    // Where takeOnce gives no card, that worker is skipped; the answer is "OK" all the same.
    for (const auto& [argument, guest] : {std::pair("uuid1", "1000008"), std::pair("uuid2", "1000010")})
        if (Record* card = takeOnce(call.player(), "cards", call.arguments[argument]))
            (*card)["card_id"] = guest;
    return "OK";
}

static const Answers answers{
    Kind::Game,
    {
        {"new_id_validation? user_id", judge},
        {"create_new_user_uuid? user_id", open},
        {"insert_user_info? user_id " + lookFields, putFigures},
        {"brand_new_user_creation? uuid1 uuid2 user_id", workers},
        {"create_user_environment? user_id uuid_start", done}, // the account came with its storey
    }};

} // namespace server
