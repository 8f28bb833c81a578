/*
 * Tells from the text of a server request what effect it has and which record it concerns. A
 * request is a name ending in '?', followed by arguments joined with '&'. operationOf looks the
 * name up in a table, where some rows also ask for a certain argument; recordOf then uses the row
 * it found to name the single record, so that requests about the same thing can be matched.
 * withFiguresOf brings an older report up to date with the values of a newer one. The figures of a
 * player's report are scrambled as one last argument, so they are unscrambled before they are
 * compared and scrambled again afterwards.
 */
#include "Classes/data/net/Operations.h"

#include "Classes/data/net/Scramble.h"

#include <algorithm>
#include <optional>

using enum Effect;

// Gives a name to the bare true that ends a row; the reads of the collection and of the events
// have it.
static constexpr bool mayBeEmpty = true;

// All others only ask.
static constexpr Operation operations[] = {
    {"get_time_stamp?", AsksClock},
    {"user_login?", SignsIn},

    {"interaction?", AsksOwn, "interaction"},
    {"friends_info?", AsksOwn, "friends"},
    {"check_friends?", AsksOwn, "friends"},
    {"info_facebook_friends?", AsksOwn},
    {"get_npc_counts?", AsksOwn, "courier"},
    {"ingredient_info?", AsksOwn},
    {"alarm_info?", AsksOwn},
    {"get_quest?", AsksOwn},
    {"quest_prc?", AsksOwn},
    {"ranking_info?", AsksOwn, "ranking"},
    {"get_collection?", AsksOwn, "collection", {}, {}, mayBeEmpty},
    {"get_attend_check?", AsksOwn, "attendance"},
    {"get_daily_reset?", AsksOwn},
    {"get_current_event_data?", AsksOwn, "event", {}, {}, mayBeEmpty},
    {"get_event_christmas?", AsksOwn, "event", {}, {}, mayBeEmpty},
    {"get_event_cleanup?", AsksOwn, "event", {}, {}, mayBeEmpty},

    {"send_log?", Tells},
    {"insert_user_buying?", Tells},
    {"insert_user_buying_cash?", Tells},
    {"insert_user_account?", Tells},
    {"update_user_account?", Tells},
    {"insert_facebook_friends?", Tells},
    {"update_facebook_friends?", Tells},
    {"update_visitor_plus?", Tells},
    {"update_user_info_plus?", Tells, {}, {}, "visitor_count"},
    {"update_plus_ranking?", Tells},
    {"update_plus_floor?", Tells},
    {"update_floor?", Tells, {}, {}, "high_money"},
    {"set_ad_regentime?", Tells},
    {"update_daily_reset?", Tells},
    {"visit_community?", Tells},
    {"warm_up?", Tells},
    {"cache_friend_data?", Tells},

    {"interactuuid?", Reports, "player"},
    {"update_ranking?", Reports, "ranking", {}, "whole_best_score"},

    {"update_user_info?", States, "profile"},
    {"update_user_info_plus?", States, {}, {}, "previous_rank_reward"},
    {"insert_inventory?", States, "inventory", "uuid="},
    {"update_inventory?", States, "inventory", "uuid="},
    {"delete_inventory?", States, "inventory", "uuid="},
    {"insert_interaction?", States, "interaction", "uuid="},
    {"update_interaction?", States, "interaction", "uuid="},
    {"delete_interaction?", States, "interaction", "uuid="},
    {"delete_interaction_message?", States},
    {"insert_user_card?", States, "card", "uuid="},
    {"update_user_card?", States, "card", "uuid="},
    {"delete_user_card?", States, "card", "uuid="},
    {"insert_floor?", States},
    {"update_floor?", States, "storey"},
    {"unique_update_floor?", States, "floor", "uuid="},
    {"create_default_floor?", States},
    {"expand_floor?", States},
    {"update_customer?", States, "regular"},
    {"update_ingredient_card?", States},
    {"update_ranking?", States},
    {"update_quest?", States, "quest", "Q"},
    {"insert_quest_prc?", States, "quest", "quest_num="},
    {"update_quest_prc?", States, "quest", "quest_num="},
    {"delete_quest_prc?", States, "quest", "quest_num="},
    {"update_collection?", States, "collection"},
    {"update_alarm?", States, "mark"},
    {"update_attend_check?", States, "attendance"},
    {"update_current_event_data?", States, "event"},
    {"update_event_christmas?", States, "event"},
    {"update_event_cleanup?", States, "event"},
    {"insert_friends?", States, "friends"},
    {"update_friends?", States, "friends"},
    {"delete_friends?", States, "friends"},
    {"update_visitor?", States},
    {"insert_visitor?", States},
    {"insert_daily_reset?", States},
    {"insert_user_info?", States},
    {"create_user_environment?", States},
    {"brand_new_user_creation?", States},

    {"update_ingredient_count?", Adds, "stock"},
    {"update_beauty_data?", Adds, "stock"},
    {"update_npc_counts_minus?", Adds, "courier"},
    {"update_npc_counts_plus?", Adds, "courier"},
    {"update_user_info_plus_secure?", Adds},
    {"update_user_info_plus?", Adds},
    {"plus_current_event_data?", Adds, "event"},
    {"plus_event_christmas?", Adds, "event"},
    {"plus_event_cleanup?", Adds, "event"},

    {"new_normal_card4?", Draws},
    {"new_normal_card10?", Draws},
    {"new_premium_card4?", Draws},
    {"new_premium_card10?", Draws},
    {"new_gift_card?", Draws},
    {"use_coupon?", Draws},
    {"purchase_package_startup?", Draws},
    {"purchase_package_monthly?", Draws},
    {"buy_all_floor?", Draws},
    {"restore_all_floor?", Draws},
    {"create_new_user_uuid?", Draws},
    {"receive_mailbox_items?", Draws},
};

// What follows an argument's name, or the first part of one.
static std::optional<std::string_view> after(std::string_view request, std::string_view name) {
    // Looks only right behind '?' and each '&', so "uuid=" is not found inside a longer name such
    // as "interactuuid=". The result runs on to the end of the request: "uuid=" in
    // "insert_inventory?uuid=7&n=1" gives "7&n=1", and the caller has to cut it.
    for (size_t at = request.find('?'); at < request.size(); at = request.find('&', at + 1))
        if (const auto rest = request.substr(at + 1); rest.starts_with(name)) return rest.substr(name.size());
    return {};
}

// The fallback is static because a reference to it is returned, so the result is valid for any
// request, known or not.
const Operation& operationOf(std::string_view request) {
    static constexpr Operation any{};
    // The '?' stays part of the name, as in the table. Without one, npos + 1 wraps to 0, the name
    // is empty and no row fits.
    const std::string_view name = request.substr(0, request.find('?') + 1);
    // The first row that fits wins, so a row that asks for an argument must stand above the plain
    // row of the same name. "update_floor?" with high_money is found as Tells; were the plain row
    // first, it would be taken for States.
    const auto row = std::ranges::find_if(operations, [&](const Operation& operation) {
        return operation.name == name && (operation.with.empty() || after(request, operation.with));
    });
    return row == std::end(operations) ? any : *row;
}

// By name. The player's own are scrambled as a whole.
using Figures = std::vector<std::pair<std::string, std::string>>;
static Figures figuresIn(std::string_view request) {
    Figures figures;
    // The figures are all that follows the last '&' of the request, and only once unscrambled do
    // they show their own '&' between them.
    std::istringstream fields(decryptURL2(request.substr(request.rfind('&') + 1)));
    for (std::string field; std::getline(fields, field, '&');) {
        // The '=' stays with the value, so "a=5" becomes "a" and "=5", and name and value can
        // simply be joined again. A field without '=' becomes a name with an empty value; without
        // the min, substr would throw at npos.
        const size_t end = std::min(field.find('='), field.size());
        figures.emplace_back(field.substr(0, end), field.substr(end));
    }
    return figures;
}

std::string withFiguresOf(const std::string& report, const std::string& newer) {
    // All before the last '&' has to be the same, which leaves only the figures to differ.
    const auto addressOf = [](const std::string& text) { return text.substr(0, text.rfind('&')); };
    if (addressOf(report) != addressOf(newer)) return report; // another player's
    // Those of the ranking are open, and always the same.
    if (report.find("interactuuid?") == report.npos) return newer;
    // The older report decides which figures there are and in what order, the newer only their
    // values: "a=1&b=2" with a newer "b=5&c=9" becomes "a=1&b=5". As the names stay, recordOf
    // gives the same record for the result as for the older report.
    const Figures latest = figuresIn(newer);
    std::string text;
    for (const auto& [name, value] : figuresIn(report)) {
        const auto known = std::ranges::find(latest, name, &Figures::value_type::first);
        text += (text.empty() ? "" : "&") + name + (known == latest.end() ? value : known->second);
    }
    return report.substr(0, report.rfind('&') + 1) + encryptURL2(text);
}

std::string recordOf(const Operation& operation, std::string_view request) {
    // Such a report is known by the names of its figures without their values: "a=1&b=2" gives
    // "a&b&". Reports with the same names in the same order therefore share a record, whatever
    // their amounts.
    if (operation.effect == Reports && operation.with.empty()) {
        std::string names;
        for (const auto& [name, value] : figuresIn(request)) names += name + "&";
        return names;
    }
    if (operation.record.empty()) return {};
    // A missing argument gives an empty record, and so does a value made of zeros alone, since
    // leading zeros are dropped below.
    std::string_view record = after(request, operation.record).value_or("");
    // The cut at '=' is for names that carry the number themselves, as "Q0012=3"; the cut at '&'
    // is for plain values, as "quest_num=12&".
    record = record.substr(0, record.find_first_of("=&"));
    // "Q0012" is the quest that others call "12".
    return std::string(record.substr(std::min(record.find_first_not_of('0'), record.size())));
}
