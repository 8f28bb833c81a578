/*
 * Sends a player's figures to the game in several selections and takes changes to them back. The
 * reading functions lay out named columns with row; the writing ones either replace figures or add
 * to them. Two of these first undo a disguise on what the game sends, and then check the names
 * they find against the list that the plain updates allow.
 */
#include "server/Rows.h"
#include "server/Scramble.h"
#include "server/operations/Fields.h"
#include "server/operations/Rooms.h"

namespace server {

// Works on a copy of the figures, since the atlas paths are made up for this answer and must not
// end up among the stored ones.
std::string userInfo(Call& call) {
    Record user = call.player().figures;
    for (const char* part : {"hair", "top", "bottom", "shoes"})
        user[std::string(part) + "_atlas"] = "Avatar/" + std::string(part) + "_atlas";
    user["face_atlas"] =
        number(user, "gender") == 2 ? "Avatar/8.Face/W_Face.plist" : "Avatar/8.Face/M_Face.plist";
    return row(user,
               "- user_id nickname - gold diamonds hearts gender level exp regen_ticket last_login_time "
               "login_count visitor_count profile_gender profile_year_month_day profile_name profile_info "
               "heart_open patron_time anna_grade anna_time ethan_grade ethan_time normal_dyeing "
               "premium_dyeing normal_tanning premium_tanning startup_package event_halloween "
               "previous_rank_reward hair hair_atlas skin hair_color top_wear top_atlas bottom_wear "
               "bottom_atlas shoes shoes_atlas face face_atlas first_login - -");
}

// Last week's reward is taken or not, however often that is told.
static std::string addToUser(Call& call) {
    // The sum is made first and then cut back: a 1 that is told once more gives 2, which becomes 1
    // again.
    const std::string answer = addFigures(call);
    Record& user = call.player().figures;
    if (number(user, "previous_rank_reward") > 1) user["previous_rank_reward"] = "1";
    return answer;
}

// Each item is followed by its atlas, which the game does not read.
static std::string avatarInfo(Call& call) {
    return row(call.player().figures,
               "user_id nickname gender hair - face - top_wear - bottom_wear - shoes -");
}

std::string ingredients(Call& call) {
    return row(call.player().figures,
               "- user_id " + stockFields +
                   "card_slot_1 card_slot_2 card_slot_3 card_slot_4 card_slot_5 card_slot_6 card_slot_7");
}

std::string badges(Call& call) { return row(call.player().figures, "- user_id " + badgeFields); }

// Besides the two plain updates, report and reward hold their decoded names against this list, so
// a name added here is opened to all four.
static const std::string ownFields = "user_id totalmoney cash ticket " + userFields;

// The disguised part is an argument without a name.
static std::string report(Call& call) {
    // The names come to light only after unscramble, so they are checked here, before anything is
    // stored. put replaces the figures that are named, where reward adds to them.
    const Arguments figures(unscramble(call.arguments[""]));
    allowOnly(figures, ownFields);
    put(call.player().figures, figures);
    return "OK";
}

// Here the names are disguised, too.
static std::string reward(Call& call) {
    // Escapes are undone first and the disguise after them, over the whole query. The player is
    // named inside it as well, so the figures go to that one and not to call.player().
    const Arguments figures(turnBack(unescape(call.arguments.query())));
    allowOnly(figures, ownFields);
    add(call.player(figures["user_id"]).figures, figures);
    return "OK";
}

static std::string adWait(Call& call) {
    return "###ad_regentime\n" + row(call.player().figures, "ad_regentime");
}

static const Answers answers{Kind::Game,
                             {
                                 {"user_info? user_id lotype", userInfo},
                                 {"user_avatar_info? user_id", avatarInfo},
                                 {"update_user_info? " + ownFields, putFigures},
                                 {"update_user_info_plus? " + ownFields, addToUser},
                                 {"update_user_info_plus_secure? *", reward},
                                 {"interactuuid? user_id nickname _", report},
                                 {"ingredient_info? user_id", ingredients},
                                 {"update_ingredient_card? user_id card_slot_#", putFigures},
                                 {"alarm_info? user_id", badges},
                                 {"update_alarm? user_id " + badgeFields, putFigures},
                                 {"update_beauty_data? user_id " + ticketFields, addFigures},
                                 {"get_ad_regentime? user_id", adWait},
                                 {"set_ad_regentime? user_id ad_regentime", putFigures},
                             }};

} // namespace server
