#include "Classes/data/net/AsyncNetwork.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/ErrorLog.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/net/Scramble.h"

static const std::string underWay = "0_", failed = "1_";

// The request up to the storey; the amount follows.
static std::string storeyOf(const char* operation, int floor) {
    return Query(operation).user().add("floor_num", floor).text() + "&";
}

// The server adds up the money of the week, and takes a best as it is.
static bool addsUp(const std::string& storey) { return storey.starts_with("update_plus_floor?"); }

static std::string withAmount(const std::string& storey, int64_t amount) {
    Query query(storey);
    if (addsUp(storey))
        query.add("week_money", amount).add("orders", amount);
    else
        query.add("high_money", amount);
    return query.text();
}

static int64_t numberBehind(std::string_view name, std::string_view query) {
    const size_t at = query.find(name);
    return at == query.npos ? 0 : toNumber64(query.substr(at + name.size()));
}
static int64_t amountIn(std::string_view query) { return numberBehind("_money=", query); }
static int floorIn(std::string_view query) { return int(numberBehind("floor_num=", query)); }

// Above what memory has, which only knows the player's own.
static bool isNewBest(const std::string& storey, int64_t amount) {
    const int floor = floorIn(storey);
    const bool own = urldecode(storey) == urldecode(storeyOf("update_floor?", floor));
    return own && amount > StoreVal::shared()->getHighMoney(floor);
}

// What was under way when the last run ended may have arrived, and no amount may count twice.
AsyncNetwork::AsyncNetwork() : store_("AsyncNetwork_data.tch", reportStorageError) {
    store_.removeAll(underWay);
}

std::string AsyncNetwork::get_newtwork_data(std::string_view key) const {
    const std::string* query = store_.get(key);
    return query ? *query : "";
}

void AsyncNetwork::set_update_plus_floor_network_data(int floor, int money) {
    send(storeyOf("update_plus_floor?", floor), money, true);
}

void AsyncNetwork::set_update_floor_network_data(int floor, int money) {
    send(storeyOf("update_floor?", floor), money, true);
}

void AsyncNetwork::set_update_ranking_network_data(int score) {
    Query("update_ranking?")
        .user()
        .add("whole_best_score", score)
        .send({
            .done = [this](const std::string&) { send_query_network_data(); },
            .dispensable = true,
        });
}

void AsyncNetwork::send_query_network_data() {
    for (const std::string& key : store_.keys(failed)) {
        const std::string query = get_newtwork_data(key);
        const int64_t amount = amountIn(query);
        std::string storey = key.substr(failed.size());
        store_.remove(key);
        if (!storey.ends_with('&')) { // an earlier version's, as "update_floor?3"
            storey = query.substr(0, query.rfind('&', query.find("_money=")) + 1);
            // It kept what was earned last, which may be less than the best.
            if (!addsUp(storey) && !isNewBest(storey, amount)) continue;
        }
        send(storey, amount, false);
    }
}

void AsyncNetwork::send(const std::string& storey, int64_t amount, bool first) {
    if (!addsUp(storey)) amount = std::max(amount, takeOlder(storey));
    // The next best comes from memory, and must not take back this one.
    if (isNewBest(storey, amount)) StoreVal::shared()->inputHighMoney(int(amount), floorIn(storey));
    const std::string key = underWay + storey + std::to_string(++sent_);
    const std::string query = withAmount(storey, amount);
    store_.put(key, query);
    store_.commit(); // first, so that the amount does not go out again whenever the process ends
    Query(query).send({
        .done =
            [=, this](const std::string&) {
                store_.remove(key);
                if (first) send_query_network_data();
            },
        .failed =
            [=, this] {
                if (!store_.has(key)) return; // a newer best has taken its place
                store_.remove(key);
                const std::string again = failed + storey;
                store_.put(again, withAmount(storey, amount + amountIn(get_newtwork_data(again))));
                store_.commit(); // or the next start would take it for one that may have arrived
            },
    });
}

// A newer best replaces the older ones, which must not arrive after it.
int64_t AsyncNetwork::takeOlder(const std::string& storey) {
    int64_t best = 0;
    for (const std::string& state : {underWay, failed})
        for (const std::string& key : store_.keys(state + storey)) {
            best = std::max(best, amountIn(get_newtwork_data(key)));
            store_.remove(key);
        }
    return best;
}
