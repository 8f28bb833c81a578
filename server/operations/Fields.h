#pragma once

// The figures of a player that requests may name, by the table that shows them. Each list ends in a blank, so
// that they can be joined.

#include <string>

namespace server {

inline const std::string lookFields = "gender hair face top_wear bottom_wear shoes skin hair_color ";
inline const std::string ticketFields = "normal_dyeing premium_dyeing normal_tanning premium_tanning ";
inline const std::string userFields =
    lookFields + "level exp weekmoney regen_ticket heart_open last_login_time login_count visitor_count "
                 "profile_gender profile_year_month_day profile_name profile_info patron_time anna_grade "
                 "anna_time ethan_grade ethan_time event_halloween previous_rank_reward ";
inline const std::string stockFields = "bread egg seafood rice coffee vegetable meat fruit sauce dairy ";
inline const std::string badgeFields =
    "new_quest new_mail new_shop new_card new_ranking new_collection "
    "new_achievement new_ingredient new_friend new_bus new_refresh_shop new_event ";
inline const std::string scoreFields =
    "doughnut_best_score doughnut_week_score doughnut_week_times kb_best_score kb_week_score kb_week_times "
    "sushi_best_score sushi_week_score sushi_week_times toast_best_score toast_week_score toast_week_times "
    "whole_best_score card_doughnut card_kb card_sushi card_toast ";
inline const std::string dailyFields = "event_nomore_show startup_package_nomore_show ";
inline const std::string eventFields = "materials purchased collected cleaning ";

} // namespace server
