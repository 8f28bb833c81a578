#include "server/Rows.h"
#include "server/world/Calendar.h"

namespace server {

namespace {

// A seasonal event has seven counters: what was gathered, which are figures of the player, and then the
// rewards that were taken, which all events name alike.
struct Event {
    std::string name; // in its operations
    std::string gathered, rewards;

    // Each year begins with nothing.
    std::string counters(Call& call) const {
        Player& player = call.player();
        Record& given = player.tables["events"][name];
        const std::string year = dateOf(call.now, "%Y");
        if (given.emplace("year", year).first->second != year) {
            given = {{"year", year}};
            for (const std::string& figure : words(gathered)) player.figures.erase(figure);
        }
        return row(player.figures, gathered) + row(given, rewards);
    }

    std::string update(Call& call) const {
        Player& player = call.player();
        const long long collected = collectedAfter(call.arguments, player.figures);
        for (const auto& [counter, value] : call.arguments.all()) {
            if (isAmong(counter, gathered)) player.figures[counter] = value;
            if (isAmong(counter, rewards)) player.tables["events"][name][counter] = value;
        }
        if (isAmong("collected", gathered)) player.figures["collected"] = std::to_string(collected);
        return "OK";
    }

    // Of the snowflakes that were ever collected a device only repeats what it was told: each rise of its
    // balance counts here.
    static long long collectedAfter(const Arguments& sent, const Record& figures) {
        const long long gained = std::max(sent.number("purchased") - number(figures, "purchased"), 0LL);
        return std::max(number(figures, "collected") + gained, sent.number("collected"));
    }

    std::string gatherOne(Call& call) const {
        add(call.player().figures, Arguments(words(gathered).front() + "=1"));
        return "OK";
    }

    Answers answers() const {
        return {Kind::Game,
                {{"get_" + name + "? user_id", std::bind_front(&Event::counters, *this)},
                 {"update_" + name + "? user_id " + gathered + " " + rewards,
                  std::bind_front(&Event::update, *this)},
                 {"plus_" + name + "? user_id", std::bind_front(&Event::gatherOne, *this)}}};
    }
};

const std::string fiveRewards = "reward1 reward2 reward3 reward4 reward5";
const Answers wreath = Event{"current_event_data", "materials", fiveRewards + " reward6"}.answers();
const Answers christmas = Event{"event_christmas", "purchased collected", fiveRewards}.answers();
const Answers cleanUp = Event{"event_cleanup", "cleaning", fiveRewards + " reward6"}.answers();

// There are no bonuses at the moment, and nothing that a phone should announce.
std::string none(Call&) { return ""; }

} // namespace

static const Answers answers{Kind::Game,
                             {
                                 {"get_event_client? user_id", none},
                                 {"get_event_alarm? country user_id", none},
                             }};

} // namespace server
