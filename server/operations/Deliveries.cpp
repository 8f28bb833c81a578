// The ingredient store: the stock, and the two couriers with the deliveries that each has left today.

#include "server/Rows.h"
#include "server/operations/Fields.h"
#include "server/world/Calendar.h"

#include <algorithm>

namespace server {

// A new day fills a courier up to this number but takes nothing from one who has more.
static constexpr long long deliveriesADay = 5;

// The request's numbers count this many times.
static Operation couriers(int times) {
    // With 0 the request's numbers have no effect and the answer only tells what is left, though
    // the change of day still happens. With -1 they are taken off, with 1 added.
    return [times](Call& call) {
        Record& figures = call.player().figures;
        const std::string today = dayOf(call.now), last = std::exchange(figures["courier_day"], today);
        for (const char* name : {"anna_time", "ethan_time"}) {
            long long left = number(figures, name);
            // On a new day 2 left become 5, while 7 stay 7. A player without a stored day isn't
            // filled up.
            if (!last.empty() && last != today) left = std::max(left, deliveriesADay);
            // Never below zero: taking 3 from 1 leaves 0.
            figures[name] = std::to_string(std::max(left + times * call.arguments.number(name), 0LL));
        }
        return row(figures, "user_id anna_grade anna_time ethan_grade ethan_time -");
    };
}

static const Answers answers{Kind::Game,
                             {
                                 {"update_ingredient_count? user_id " + stockFields, addFigures},
                                 {"get_npc_counts? user_id", couriers(0)},
                                 {"update_npc_counts_minus? user_id anna_time ethan_time", couriers(-1)},
                                 {"update_npc_counts_plus? user_id anna_time ethan_time", couriers(1)},
                             }};

} // namespace server
