// The ground shop: its machines and its sale list.

#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Rooms.h"

namespace server {

// Seeds a fresh generator from the number of draws in this world, raised by one and stored at each
// call, and from the whole days in call.now. Two draws on one day thus get different seeds, while
// the same pair of numbers gives the same luck again.
std::mt19937 nextLuck(Call& call) {
    constexpr int day = 24 * 60 * 60;
    const long long draw = number(call.world.figures, "draws") + 1;
    call.world.figures["draws"] = std::to_string(draw);
    std::seed_seq seed{draw, static_cast<long long>(call.now) / day};
    return std::mt19937(seed);
}

static std::string prices(Call&) { return "##1\n1\n5000\n##2\n2\n20\n"; }

static std::string prizes(Call& call) {
    const std::string columns = "kind tag " + language(call) + " amount grade";
    std::vector<std::string> rows;
    std::vector<double> chances;
    std::string answer;
    for (const Record& prize : records("server/gacha.txt")) {
        if (prize.at("machine") != call.arguments["gatcha_type"]) continue;
        rows.push_back(row(prize, columns));
        // A weight, not a percentage: chances of 1 and 3 draw the second prize three times in
        // four. It shares its index with rows, so both must grow together.
        chances.push_back(double(number(prize, "chance")));
        answer += "##" + std::to_string(rows.size()) + "\n" + rows.back();
    }
    // Comes before nextLuck, so that a refused call uses up no draw and the pick below has at
    // least one row.
    if (rows.empty()) throw Refused{};
    std::mt19937 luck = nextLuck(call);
    return answer + "##itempick\n" +
           rows[std::discrete_distribution<size_t>(chances.begin(), chances.end())(luck)];
}

static std::string saleList(Call&) { return "1\n1\ntop_004\n0\n0\n2\n4\nnormal_floor_flower005\n0\n0\n"; }

static const Answers answers{Kind::Game,
                             {
                                 {"gatcha_price_all?", prices},
                                 {"gatcha_item_all? gatcha_type", prizes},
                                 {"get_my_shop_list?", saleList},
                             }};

} // namespace server
