#include "server/Rows.h"
#include "server/operations/Fields.h"

namespace server {

static std::string ranking(Call& call) {
    std::vector<const Record*> all;
    for (const auto& [id, player] : call.world.players) all.push_back(&player.figures);
    std::ranges::stable_sort(all, std::greater(),
                             [](const Record* one) { return number(*one, "whole_best_score"); });
    std::string answer;
    for (size_t i = 0; i < all.size(); ++i)
        answer += "##\n" + std::to_string(i + 1) + "\n" +
                  row(*all[i],
                      "user_id doughnut_best_score doughnut_week_score doughnut_week_times kb_best_score "
                      "kb_week_score kb_week_times sushi_best_score sushi_week_score sushi_week_times "
                      "toast_best_score toast_week_score toast_week_times whole_best_score - - - - - - - - "
                      "gender hair top_wear bottom_wear shoes face skin hair_color "
                      "card_doughnut card_kb card_sushi card_toast");
    return answer;
}

// The friends' best scores in the cooking game of one kind of shop.
static std::string friendsBest(Call& call) {
    static const Record games = {{"1", "doughnut"}, {"2", "kb"}, {"3", "sushi"}, {"4", "toast"}};
    const auto game = games.find(call.arguments["type"]);
    if (game == games.end()) return "Fail";
    const std::string score = game->second + "_best_score";
    std::vector<const Record*> friends;
    for (const auto& [id, known] : call.player().tables["friends"])
        if (number(known, "flag") == 2) friends.push_back(&call.player(id).figures);
    std::ranges::stable_sort(friends, std::greater(), [&](const Record* one) { return number(*one, score); });
    std::string answer;
    for (const Record* one : friends) answer += row(*one, "- user_id " + score);
    return answer;
}

static const Answers answers{Kind::Game,
                             {
                                 {"ranking_info? user_id", ranking},
                                 {"get_vozazi_ranking? user_id type", friendsBest},
                                 {"update_ranking? user_id " + scoreFields, putFigures},
                                 {"update_plus_ranking? user_id " + scoreFields, addFigures},
                             }};

} // namespace server
